// What the widgets around a match read of it, and the bonuses on its gold.
#pragma once

#include "protocol/battle/GameEndMessages.h"
#include "tables/match/StadiumTables.h"

enum class SysMessageType : int32_t;
class Picture;

// Of the league match that has just ended. Throws before that.
const ZezBattle::GameEndResult& LeagueResult();
// Where the match that has been set up is played.
Row<QuintaroTable::StadiumBasic> StadiumOfMatch();
// "Win Gold +10%": what a home stadium adds.
std::string HomeBonusText(SysMessageType what);
// "2.5": what the player's grade in the weekly league adds to a win's gold. Empty for nothing.
std::string GradeBonusPercent();
// That grade's picture.
Ref<Picture> GradeBonusEmblem();
