// What one match of the memory chapters has achieved, and who is to be named in its article.
#pragma once

#include "engine/base/Map.h"
#include "tables/modes/StageTables.h"

namespace ZezGame {
struct PomLastStage;
}

struct POMInGameData {
  void Init(const Row<QuintaroTable::StageMode>& stageMode);

  // False for a mission that the stage does not have.
  bool AddMissionProgress(E_MISSION_TYPE type, int add);
  // As the match stands.
  bool MissionClearCheck(E_MISSION_TYPE missionType, int missionValue) const;
  // Says which form each of the article's two open sentences takes, and about whom.
  void FillFinalArticle(ZezGame::PomLastStage& result) const;

  Row<QuintaroTable::StageModeBasic> basic;
  Row<QuintaroTable::StageMode> stage;
  Map<E_MISSION_TYPE, int> missionProgress;

  // Basic ids of the player's cards; 0 for nobody.
  int hrHitterBasicID = 0, firstScoreHitterBasicID = 0;
  int startingPitcherBasicID = 0, lastRelayPitcherBasicID = 0;
};
