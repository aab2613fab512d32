// What the scrapbook's screens share, in the lobby and in the match: a stage's missions and stars, and how it begins.
#pragma once

#include <array>
#include <string>

#include "engine/scene/SceneObject.h"
#include "tables/modes/StageTables.h"

class CommonItemUI;
class Label;
class UIModelView;
class UserPieceOfMemoryData;
class UserPlayerData;

namespace ZezGame {
struct PomStage;
}

UserPieceOfMemoryData& Scrapbook();

// With the id of what its star pays.
struct StageMission {
  std::string Text() const;

  E_MISSION_TYPE type;
  int value, rewardId;
};
std::array<StageMission, 3> MissionsOf(const QuintaroTable::StageMode& stage);

// Of a result that may be absent.
int CountStars(const Ref<ZezGame::PomStage>& result);
// So many of them, whichever missions earned them.
void ShowStars(const std::array<Ref<SceneObject>, 3>& stars, int count);
void ShowStarReward(const Ref<CommonItemUI>& item, const Ref<Label>& count, int rewardId);

Ref<UserPlayerData> FirstBatterOf(const QuintaroTable::StageMode& stage);
// In the clothes of the side that he plays for.
void ShowFirstBatter(const Ref<UIModelView>& view, const QuintaroTable::StageMode& stage);

// Spends a ticket and begins the match, in the lobby or in the place of another match. The stage's opponents must be
// known.
void RequestPomGameStart(const Row<QuintaroTable::StageMode>& stage);
// From a match to the chapter that it belongs to.
void ReturnToChapter();
