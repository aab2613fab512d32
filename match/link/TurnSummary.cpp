#include "match/link/TurnSummary.h"

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"
#include "match/hud/UIInGame.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/account/UserData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/modes/SuperSevenRecords.h"
#include "protocol/records/PlayerStatus.h"

using ZezBattle::BattleTurnInfo;

namespace {

void HandOverProgress(BattleTurnInfo& summary) {
  const UserData& user = *UserData::Instance();
  summary.SuperSevenProgresses = decltype(summary.SuperSevenProgresses)::Empty();
  for (const auto& [mission, added] : user.userSuperSeven->progressList)
    summary.SuperSevenProgresses.Add(New<Zez::SuperSevenProgress>(Zez::SuperSevenProgress{mission, int16_t(added)}));
  summary.UniqueSkillMissionProgresses = decltype(summary.UniqueSkillMissionProgresses)::Empty();
  for (const auto& [card, progress] : user.userAbilityMission->missionProgress)
    summary.UniqueSkillMissionProgresses.Add(progress);
  summary.AchievementProgresses = user.userAchievements->GetInGameProgress();

  user.userSuperSeven->ClearAddProgress();
  user.userAbilityMission->ClearAddProgress();
  user.userAchievements->ClearInGameProgress();
}

void TakeHalfInning(const BattleTurnInfo& summary) {
  PlayData& board = Game().m_data;
  const bool isSameBatter =
      board.m_rotationCount == summary.RotationCount && Game().GetNowHitterIndex() == summary.CurrentBattingOrder;
  board.m_rotationCount = summary.RotationCount;
  board.m_currentBatterIndex[Game().GetHomeAwayAttack()] = summary.CurrentBattingOrder;
  if (!isSameBatter) Game().MeetNewBatter();
  TurnSummary::TakeScore(summary.Score);
}

void TakeSituation(const BattleTurnInfo& summary) {
  PlayData& board = Game().m_data;
  ThePlay().m_sceneChangeType = summary.SceneChangeType;
  TakeHalfInning(summary);
  board.m_outCount = summary.OutCount;
  board.m_ballCount = summary.BallCount;
  board.m_strikeCount = summary.StrikeCount;
  Defence().PutRunners(summary.Base1Runner - 1, summary.Base2Runner - 1, summary.Base3Runner - 1);
}

void DemandSound(const BattleTurnInfo& summary) {
  if (!summary.IsSound()) Fail("No match stands as that summary says");
}

void RestoreSituation(const Ref<BattleTurnInfo>& summary) {
  if (summary) DemandSound(*summary);
  if (summary && summary->SceneChangeType != SceneChangeType::AttackRotation) {
    TakeSituation(*summary);
  } else {
    if (summary) TakeHalfInning(*summary);
    Defence().RunnerSetting();
  }
  // That play is long over: the next summary must not tell of its end again.
  ThePlay().m_sceneChangeType = SceneChangeType::None;
}

void RestorePitchers(HomeAway side, const List<Ref<Zez::PitcherPitchingCount>>& counts, int onTheMound) {
  BattleTeamData& team = *Game().GetTeam(side);
  for (const auto& count : counts) {
    if (const Ref<UserPitcherData> card = team.pitchers.Find(count->BasicId))
      card->pitchAbleCount = count->PitchingCount;
  }
  if (onTheMound != team.currentPitcherId && std::ranges::count(team.GetCurrentDeck()->pitcherRelayID, onTheMound) == 0)
    Fail("The team has no such pitcher");
  team.currentPitcherId = onTheMound;
}

}  // namespace

Ref<BattleTurnInfo> TurnSummary::Make() {
  GameManager& game = Game();
  const PlayData& board = game.m_data;
  const UserPitcherData& pitcher = *game.GetNowPitcher();
  if (board.IsStrikeOut()) game.strikeOutTeam = game.GetHomeAwayDefence();
  const auto summary = New<BattleTurnInfo>(
      BattleTurnInfo{.SceneChangeType = ThePlay().m_sceneChangeType,
                     .Base1Runner = board.onBase[FirstBase] + 1,
                     .Base2Runner = board.onBase[SecondBase] + 1,
                     .Base3Runner = board.onBase[ThirdBase] + 1,
                     .OutCount = board.m_outCount,
                     .BallCount = board.m_ballCount,
                     .StrikeCount = board.m_strikeCount,
                     .RotationCount = board.m_rotationCount,
                     .AttackTeam = game.GetHomeAwayAttack(),
                     .CurrentBattingOrder = game.GetNowHitterIndex(),
                     .Homerun = game.homerunTeam,
                     .StrikeOut = game.strikeOutTeam,
                     .PitchingCount = New<Zez::PitcherPitchingCount>(pitcher.basicId, pitcher.pitchAbleCount)});
  for (int runs : board.m_score) summary->Score.Add(runs);
  if (IsRealTime()) HandOverProgress(*summary);
  return summary;
}

void TurnSummary::Take(const BattleTurnInfo& summary, bool isWrong) {
  if (isWrong) DemandSound(summary);
  Game().homerunTeam = Game().strikeOutTeam = HomeAway::None;
  if (isWrong) TakeSituation(summary);
  Game().GetNowPitcher()->pitchAbleCount = summary.PitchingCount->PitchingCount;
  Hud().SetInfo();
}

void TurnSummary::TakeScore(const List<int32_t>& score) {
  constexpr int MostRuns = 1000;
  auto& cells = Game().m_data.m_score;
  for (int half = 0; half < std::ssize(cells); ++half)
    cells[half] = half < score.Count() ? std::clamp(score[half], 0, MostRuns) : 0;
}

// The match is still loading: its start puts the figures where these numbers say.
void TurnSummary::Restore(const ZezBattle::ReconnectGameStart& saved) {
  constexpr int NormalShift = 1;
  GameManager& game = Game();
  RestoreSituation(saved.BattleTurnInfo);
  RestorePitchers(HomeAway::Away, saved.AwayPitchingCounts, saved.AwayCurrentPitcherId);
  RestorePitchers(HomeAway::Home, saved.HomePitchingCounts, saved.HomeCurrentPitcherId);
  Hud().SetInfo();
  game.m_data.m_pickOffCount = saved.CurrentPickOffCount;

  BattleTeamData& defence = *game.GetDefenceTeam();
  defence.SetShift(defence.equipShiftList.Contains(saved.CurrentShiftBasicId) ? saved.CurrentShiftBasicId
                                                                              : NormalShift);
  if (game.IsMyDefence()) Hud().inGameShiftUI->Setting();
  game.InitConnect();
}
