// What several screens say of a club.
#pragma once

class Label;

// What a club asks of newcomers, as a warning to a player who lacks it.
void ShowTrophyLimit(Label& label, int trophyLimit);
