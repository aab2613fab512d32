// The home page: as it is most days, as it greets a player, and with everything going on at once.
#include "app/lobby/LobbyController.h"
#include "engine/scene/Sample.h"
#include "localserver/Server.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/progress/Attendance.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/UserAdRewardData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserSuperPassData.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "samples/Stage.h"
#include "ui/lobby/LobbyBaseUI.h"

namespace {

void RunEveryEvent(UserData& user) {
  user.userAttendance->AttendanceData->IsDailyPickAble = true;
  user.userAttendance->AttendanceData->DailyPickRate = 1.5f;
  user.userAttendance->AttendanceData->WelcomeClearGet = false;
  user.userADReward->AdReward->IsEvent = true;
  user.rewardBoxesData->rewardEvent = {New<Zez::RewardEventData>(Zez::RewardEventData{.Resource = "Event_Gold"})};

  UserSuperPassData& pass = *user.superPassData;
  pass.info->Basics = {New<Zez::SuperPassBasic>(Zez::SuperPassBasic{1, "Season1"})};
  pass.state->SuperPassBasicId = 1;
  pass.state->IsRewardedFree = {false};
  pass.SetState(pass.state);
}

void WinALeagueGame(UserData& user) {
  ZezGame::MyLeagueRankGetRes& league = *user.rankingInfo->MyLeagueRankData;
  league.Channel = New<Zez::MyLeagueChannel>();
  league.MyRank = New<Zez::MyLeagueRankInfo>(Zez::MyLeagueRankInfo{.Rank = 12});
  league.PromoteType = Zez::PromoteType::Promote;
  user.crestmarkBoxData->starCount = 14;
  user.crestmarkBoxData->AddStar(7);
  user.TutorialStep = 5;
}

}  // namespace

SAMPLE(LobbyHomeUI) { Stage::StartInLobby(Stage::Account::New); }

SAMPLE(HomeEntry) { Stage::StartInLobby(Stage::Account::New, Stage::Arrival::AtTheDoor); }

// The game three weeks on, to be played: with --data the account stays, and --days brings its next evenings.
SAMPLE(Veteran) { Stage::StartInLobby(Stage::Account::Regular, Stage::Arrival::AtTheDoor); }

SAMPLE(BusyHome) {
  Stage::StartInLobby().Instead<ZezGame::TutorialStepChangeReq>(
      [](auto&, const auto& asked, auto& answer) { answer.Step = asked.Step; });
  UserData& user = *UserData::Instance();
  user.HomeBasicStadiumID = 3;
  RunEveryEvent(user);
  WinALeagueGame(user);
  LobbyController::Instance()->playBtnUpdate.Notify();
  const Ref<LobbyBaseUI> home = LobbyController::Instance()->PageOf(LobbyController::Page::Home);
  home->object->Hide();
  home->ShowDirect();
}
