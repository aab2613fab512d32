// The match in a few numbers: made after every turn for the battle server, and taken over from it when this phone has
// gone wrong or has been away. Taking throws for numbers that no match could hold.
#pragma once

#include "engine/base/List.h"

namespace ZezBattle {
struct BattleTurnInfo;
struct ReconnectGameStart;
}  // namespace ZezBattle

namespace TurnSummary {

// It takes the missions' progress along, so the next one has only what is new.
Ref<ZezBattle::BattleTurnInfo> Make();
// A phone that was right takes only the pitcher's stamina.
void Take(const ZezBattle::BattleTurnInfo& summary, bool isWrong);
void TakeScore(const List<int32_t>& score);
void Restore(const ZezBattle::ReconnectGameStart& saved);

}  // namespace TurnSummary
