// From the search for a match to its loading screen.
#include "app/global/LiveBattle.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingBase.h"
#include "app/scenes/LoadingManager.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "model/account/UserData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/BattleTeamData.h"
#include "samples/Stage.h"
#include "samples/clubleague/SampleLeague.h"
#include "samples/pairing/SampleMatch.h"
#include "ui/pairing/BattleMatchClubUI.h"
#include "ui/pairing/BattleMatchGains.h"
#include "ui/pairing/BattleMatchMap.h"
#include "ui/pairing/BattleMatchRewardMoney.h"
#include "ui/pairing/BattleMatchUI.h"
#include "ui/pairing/BattleMatchUser.h"
#include "ui/pairing/SuperSurvivalWinningUI.h"

namespace {

void RunSurvival(bool isBroken) {
  const auto info = New<Zez::SuperSurvivalInfo>();
  info->EndRemainTime = TimeSpan::FromHours(20);
  info->CurrentContinuousWin = 4;
  info->WinningBreak = isBroken;
  UserData::Instance()->superSurvivalData = New<SuperSurvivalData>(info);
}

}  // namespace

SAMPLE(BattleMatchUI) {
  Stage::StartInLobby();
  Open<BattleMatchUI>()->SetMatching();
}

SAMPLE(SearchDuringEvents) {
  Stage::StartInLobby();
  RunSurvival(false);
  UserData::Instance()->rewardBoxesData->rewardEvent = {
      New<Zez::RewardEventData>(Zez::RewardEventData{.Resource = "Event_Gold"})};
  Open<BattleMatchUI>()->SetMatching();
}

SAMPLE(BattleMatchClubUI) {
  constexpr int MatchDay = 3;
  OpenLeaguePage(MatchDay);
  UIManager::Instance()->ClearPopup();
  Open<BattleMatchClubUI>()->SetMatching(12);
}

// The widgets as they stand after a match.
SAMPLE(MatchCards) {
  Stage::StartInLobby();
  RunSurvival(true);
  UserData::Instance()->LeagueGrade = Zez::LeagueGrade::Gold1;
  Zez::RewardBoxesInfo& boxes = *UserData::Instance()->rewardBoxesData->info;
  boxes.QuickDeliveryEarnedDay = 2;
  boxes.QuickDeliveryMaxDay = 3;
  SetSampleResult({.MyRewardGold = 1200,
                   .MyRewardStar = 7,
                   .MyRewardTrophy = 30,
                   .OtherRewardGold = 200,
                   .OtherRewardStar = 5,
                   .MyLeagueBonusGold = 120,
                   .MyGlobalRank = 40,
                   .OtherGlobalRank = 900,
                   .EarnedQuickDeliveryTicket = New<Zez::Item>()});

  const Ref<SceneObject> screen = Open({.path = "Samples/MatchCards"});
  const auto cards = screen->GetAllBelow<BattleMatchUser>();
  cards[0]->ChangeState(BattleMatchUser::State::Win, Game().GetMyTeam(), true);
  cards[0]->SetWinningStreak(1, 2);
  cards[1]->ChangeState(BattleMatchUser::State::Lose, Game().GetOpponentTeam(), false);
  cards[1]->SetWinningStreak(3, 0);
  cards[1]->Rematch(false);
  screen->GetBelow<BattleMatchRewardMoney>()->Init(1200, "Win Gold");
  screen->GetBelow<BattleMatchRewardMoney>()->Reward({cards[0], cards[1]});
  screen->GetBelow<SuperSurvivalWinningUI>()->Setting();
  screen->GetBelow<BattleMatchAdd>()->Setting();
  screen->GetBelow<BattleQuickDeliveryGauge>()->Setting();
  screen->GetBelow<BattleQuickDeliveryGauge>()->AniStart(1);

  const Ref<EmoticonUI> emoticons = screen->GetBelow<EmoticonUI>();
  emoticons->Setting(EmoticonAnimation::ArrowDirection::Bottom);
  LiveBattle::Current().battleExistOpponent = true;
  emoticons->EmoticonView(UserData::Instance()->Suid, 3);
  emoticons->EmoticonView(Game().GetOpponentTeam()->suid, 2);
}

SAMPLE(BattleLoadingUI) {
  Stage::StartInLobby();
  SetSampleMatch(UserData::Instance()->HomeBasicStadiumID = 4);
  LoadingManager::Instance()->AddLoadinBase(New<LoadingBase>());  // It waits for this step for good.
  GameState& entered = ControllerManager::Instance()->reserveState;
  entered = GameState::InGame;  // Until it has chosen its picture.
  LoadingManager::Instance()->LoadingStart();
  entered = GameState::Lobby;
}

SAMPLE(BattleMatchMap) {
  Stage::StartInLobby();
  SetSampleMatch(UserData::Instance()->HomeBasicStadiumID = 5);
  Open<BattleMatchMap>()->Setting(Action<>());
}
