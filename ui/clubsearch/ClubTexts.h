// What several screens say of a club.
#pragma once

#include <string>

// What it asks of newcomers: "300", or "None".
std::string TrophyLimitInWords(int trophyLimit);
