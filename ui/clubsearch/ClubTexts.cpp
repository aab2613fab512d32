/*
 * Words a club's trophy demand; anything below 1 means none.
 */
#include "ui/clubsearch/ClubTexts.h"

#include "tables/SysMessageTable.h"

std::string TrophyLimitInWords(int trophyLimit) {
  return trophyLimit < 1 ? TextOf(SysMessageType::Club_TrophyDemand_None) : ToText(trophyLimit);
}
