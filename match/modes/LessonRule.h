// A private lesson: nine innings, of which the user plays only one batter's turns. The rest is simulated.
#pragma once

#include "match/rules/SingleModeRule.h"
#include "model/match/PlayData.h"

class BattleTeamData;

namespace ZezGame {
struct LessonGameEndReq;
struct LessonGameEndRes;
}  // namespace ZezGame

class LessonRule : public SingleModeRule {
 public:
  // Before the match scene is entered: for the stadium, the batter and the position that the account's lesson names.
  static void LessonModeSetting(const Ref<BattleTeamData>& opponent);
  static bool IsLessonBatter(HomeAway side, int basicId);
  static bool IsLessonBatterUp();

  std::vector<Action<>> GetLoadActions() override;
  void InGameStart() override;
  // The game server hears of it first, and pays.
  void SetGameEnd() override;

 private:
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;

  void RcvLessonGameEnd(Ref<ZezGame::LessonGameEndReq> request, Ref<ZezGame::LessonGameEndRes> answer);
  void ShowResult();
};
