// What several screens say of a club.
#pragma once

#include <string>

std::string TrophyLimitText(int trophyLimit);
