#include "match/opening/OpeningRule.h"

#include "app/common/Waits.h"
#include "app/global/GameMusic.h"
#include "app/global/LobbyHandover.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/Open.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/hud/UIInGame.h"
#include "match/modes/StagedMatch.h"
#include "match/opening/OpeningInGameResult.h"
#include "match/opening/OpeningInGameStart.h"
#include "match/opening/OpeningInGameTop.h"
#include "match/opening/OpeningViews.h"
#include "match/pitch/Pitcher.h"
#include "match/tutorial/TutorialRule.h"
#include "model/account/UserData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/BeginnerMessages.h"
#include "tables/TableManager.h"

namespace {

constexpr int FirstMission = 1;
constexpr int LongestWatch = 120;  // Frames of a batted ball's flight.
constexpr float LookAtLastSuccess = 1, ResultDisplayTime = 0.8f;

// The player's team without its skills, so that a drill is the same for everyone.
Ref<BattleTeamData> PlainRoster() {
  const Ref<BattleTeamData> roster = BattleTeamData::Of(*UserData::Instance());
  for (const Ref<UserPlayerData>& card : roster->AllPlayers()) card->RemoveSkills();
  roster->GetCurrentDeck()->pitcherIndex = 0;
  roster->currentPitcherId = roster->GetCurrentDeck()->GetStartingPitcherBasicID();
  return roster;
}

Ref<UserPlayerData> Recruit(BattleTeamData& roster, PlayerType type, int basicId) {
  const Ref<UserPlayerData> card = UserPlayerData::Of(type, basicId);
  card->equippedCostume = card->GetBaseCostume();
  roster.Add(card);
  return card;
}

void PutOnTheMound(BattleTeamData& roster, int basicId) {
  const auto pitcher = Recruit(roster, PlayerType::Pitcher, basicId).As<UserPitcherData>();
  pitcher->pitchAbleCount = pitcher->GetBallCountMax();
  roster.GetCurrentDeck()->pitcherOrderID[0] = roster.currentPitcherId = basicId;
}

// A batter's figure is found by his place in the field, so he needs one.
void PutAtThePlate(BattleTeamData& roster, int basicId) {
  Recruit(roster, PlayerType::Batter, basicId);
  UserDeckInfo& deck = *roster.GetCurrentDeck();
  deck.battingOrder[0] = deck.defencePos[+DefencePosition::C] = basicId;
}

void RcvClear(Ref<ZezGame::OpeningMissionClearReq> request, Ref<ZezGame::OpeningMissionClearRes>) {
  for (const auto& entry : UserData::Instance()->openingMissionData->Missions)
    entry->Cleared |= entry->MissionId == request->MissionId;
  if (request->MissionId == FirstMission) TutorialRule::ReportMilestone("training_1step");
}

}  // namespace

void OpeningRule::OpeningDataSetting(int missionId) {
  const auto mission = *missionData = Tables().openingMissionTable.Get(missionId);
  const Ref<BattleTeamData> mine = PlainRoster(), other = PlainRoster();
  PutOnTheMound(mission->UserRole ? *mine : *other, mission->PitcherBasicId);
  PutAtThePlate(mission->UserRole ? *other : *mine, mission->BatterBasicId);

  Game().GameMode = GameMode::Opening;
  Game().OpeningMissionId = missionId;
  const HomeAway mySide = mission->UserRole ? HomeAway::Away : HomeAway::Home;
  SetStagedMatch({.stadium = mission->StadiumResourceId, .mySide = mySide, .isBottom = true}, mine, other);
}

OpeningRule& OpeningRule::Current() { return *InGame().Rule.As<OpeningRule>(); }

// The start.

std::vector<Action<>> OpeningRule::GetLoadActions() {
  std::vector<Action<>> actions = PracticeRule::GetLoadActions();
  actions.push_back({Nobody, [] { Hud().OpeningUILoad(); }});
  return actions;
}

Ref<InGameStateBase> OpeningRule::GetBatterView() { return New<BatterView_Opening>(); }
Ref<InGameStateBase> OpeningRule::GetPitcherView() { return New<PitcherView_Opening>(); }

void OpeningRule::InGameStart() {
  SetUpDuel();
  Hud().openingTop->SetMission(*mission);
  GameMusic::PlayInGameBgm();
  InGame().Start(Co_Start());
}

Sequence OpeningRule::Co_Start() {
  if (mission->UserRole) {
    InGame().PitcherViewBaseCameraSet();
  } else {
    Cameras().CameraSet(VirCamType::Hitter_Stand);
  }
  Open<OpeningInGameStart>()->MissionSet(*mission);
  co_await WhileBusy();
  InGame().OnGameStart();
}

// Batting.

void OpeningRule::ChooseComputersPitch() {
  const auto script =
      Tables().openingMissionPitchingBallTable.GetMissionBallDatas(mission->OpeningMissionPitchingBallId);
  const auto next = script[pitchingCount++ % script.Count()];
  ThePitch().PitchTiming = PitchingTiming::Pitching;
  ThePitch().ballData = Tables().pitchingBallTable[next->PitchingBallId];
  InGame().pitcher->BallSpeed = next->BallSpeed;
  InGame().pitcher->GetArrivePosFromTypeInStrike(next->StrikeZone - 1);
}

Sequence OpeningRule::Co_WatchBall() {
  co_await While([] { return !HasBallLanded() && TheFlight().m_frame <= LongestWatch; });
  Judge(!TheFlight().m_bFoulAngle);
  if (!IsGoalReached()) co_return NextPitch();
  co_await Seconds(LookAtLastSuccess);
  co_await Co_Complete(ResultDisplayTime);
}

// The goal.

void OpeningRule::Judge(bool success) {
  if (!success) return Hud().openingResult->SetFail();
  Hud().openingResult->SetSuccess();
  Hud().openingTop->SetProgress(++missionProgress);
  // Leaving now would throw the drill away.
  if (IsGoalReached()) Hud().openingTop->DisablePause();
}

Sequence OpeningRule::Co_Complete(float seconds) {
  Hud().openingResult->SetComplite();
  co_await Seconds(seconds);
  BallInPlay().HideBall();
  if (Game().OpeningMissionId < FirstMission) co_return ControllerManager::Instance()->ChangeState(GameState::Lobby);

  const auto message = New<ZezGame::OpeningMissionClearReq>();
  message->MissionId = Game().OpeningMissionId;
  Quintaro2WebClient::Request(message, true, {Nobody, RcvClear});
  // For the answer, or for the box that tells of its failure, which may itself lead to the title.
  co_await WhileBusy();
  ReturnToCamp();
}

void OpeningRule::ReturnToCamp() {
  const Ref<ControllerManager> scenes = ControllerManager::Instance();
  if (!scenes->IsSceneLoad()) return;
  LobbyHandover::Current().homeEnterPopup = HomeEnterPopup::OpeningMission;
  scenes->ChangeState(GameState::Lobby);
}
