// A drill of Spring Camp. The user only bats, against a list of pitches, or only pitches, to a batter who never swings,
// until so many attempts have succeeded.
#pragma once

#include "engine/scene/App.h"
#include "match/modes/PracticeRule.h"
#include "tables/modes/OpeningMissionTables.h"

class OpeningRule : public PracticeRule {
 public:
  // Sets the match up. With GameManager::OpeningMissionId put back to 0 afterwards, no server hears of its end.
  static void OpeningDataSetting(int missionId);
  // Throws in any other match.
  static OpeningRule& Current();
  // To the lobby, which opens the list of the drills.
  static void ReturnToCamp();

  OpeningRule() : PracticeRule(BotDifficulty::VeryEasy) {}

  std::vector<Action<>> GetLoadActions() override;
  void InGameStart() override;
  void DecideComputersSwing() override {}

  // Shows how an attempt has gone, and counts it.
  void Judge(bool success);
  bool IsGoalReached() const { return missionProgress >= mission->GoalValue; }
  // The banner for so many seconds, the report to the server, and the way back.
  Sequence Co_Complete(float seconds);

  const Row<QuintaroTable::OpeningMission> mission = *missionData;
  int missionProgress = 0;

 private:
  static inline PerApp<Row<QuintaroTable::OpeningMission>> missionData;

  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
  void ChooseComputersPitch() override;
  Sequence Co_WatchBall() override;

  Sequence Co_Start();

  int pitchingCount = 0;
};
