// A daily drill: one bottom of the ninth, with a goal of its own.
#pragma once

#include "engine/scene/App.h"
#include "match/rules/SingleModeRule.h"
#include "model/match/PlayData.h"

namespace QuintaroTable {
struct SituationTraining;
struct SituationTrainingBasic;
}  // namespace QuintaroTable

class StModeRule : public SingleModeRule {
 public:
  // Before the match scene is entered, and again before a retry.
  static void STModeDataSetting(int trainingId, const Ref<BattleTeamData>& opponent);
  // The runs scored, batters struck out or runs allowed so far, whichever the goal counts.
  static int GetCurrentProgress();

  StModeRule();

  std::vector<Action<>> GetLoadActions() override;
  bool GameEndCheck(E_GAMEENDTYPE endType) override;
  void SetGameEnd() override;
  void AskToGiveUp() override;

  static inline PerApp<Row<QuintaroTable::SituationTraining>> trainingTable;
  static inline PerApp<Row<QuintaroTable::SituationTrainingBasic>> trainingBasic;

 private:
  Ref<InGameStateBase> GetResultView() override;

  HomeAway winHomeAway = HomeAway::None;
};
