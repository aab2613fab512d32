// The entry sequence of the home page. Its steps take turns: each waits until all popups are closed.
#include "app/common/Prices.h"
#include "app/common/Waits.h"
#include "app/global/LobbyHandover.h"
#include "app/global/ProgressReports.h"
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserTimeGiftData.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/events/EventPopupUI.h"
#include "ui/events/TimeGiftPopupUI.h"
#include "ui/lobby/BasicBottomUI.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/lobby/HomePrompts.h"
#include "ui/lobby/LobbyHomeUI.h"
#include "ui/lobby/LobbyRightUI.h"
#include "ui/opening/OpeningMissionPopupUI.h"
#include "ui/ranking/SeasonResults.h"
#include "ui/rewards/DailyPickPop.h"
#include "ui/rewards/KeyPlayerSelectPop.h"
#include "ui/survival/SuperSurvivalRankEndUI.h"

namespace {

// The steps of the tutorial, each named after its goal. All but the first are taken on this page.
enum HomeTutorialStep { NoTutorialStep, PlayFirstMatch, ChooseKeyPlayer, ClearMissions, WinABox, CollectStars };

// Asks until `done`. The pauses grow, so that a server that keeps refusing leaves the player room to move.
Sequence Insist(std::function<void()> ask, std::function<bool()> done) {
  constexpr float FirstPause = 2, LongestPause = 60;
  for (float pause = FirstPause; !done(); pause = std::min(2 * pause, LongestPause)) {
    ask();
    co_await WhileBusy();
    if (done()) break;
    co_await Seconds(pause);
    co_await WhileBusy();
  }
}

void OfferKeyPlayers() {
  auto answered = [](Ref<ZezGame::KeyPlayerListGetRes> answer) {
    if (LobbyController::Instance()) Open<KeyPlayerSelectPop>()->SetPop(answer);
  };
  Quintaro2WebClient::Request(New<ZezGame::KeyPlayerListGetReq>(), true, {Nobody, answered});
}

// Whoever is here has played the first match, even if the server would not hear of it.
void LeadToKeyPlayer() {
  if (UserData::Instance()->TutorialStep == ChooseKeyPlayer) return OfferKeyPlayers();
  ProgressReports::RequestTutorialStepChange(ChooseKeyPlayer);
}

Sequence PickKeyPlayer() {
  co_await Insist(LeadToKeyPlayer, [] {
    const int step = UserData::Instance()->TutorialStep;
    return step != PlayFirstMatch && step != ChooseKeyPlayer;
  });
}

void HandOverDailyGift() {
  LobbyController::Instance()->attendanceUpdate.Notify();
  LobbyController::Instance()->AttendanceRewardGet();
}

void HandOverCalendarsGift() { LobbyController::Instance()->LongTermAttendanceRewardGet(); }

// Once on each phone.
void CheckTimeGift() {
  const Ref<UserTimeGiftData> gift = UserData::Instance()->timeGiftData;
  if (!gift || gift->ViewCheck() || gift->endRemainTime->NoTime()) return;
  Open<TimeGiftPopupUI>()->TimeAni();
  gift->SetViewCheck(true);
}

// What another scene has asked to be opened here.
void CheckHomeEnterPop() {
  const HomeEnterPopup asked = std::exchange(LobbyHandover::Current().homeEnterPopup, HomeEnterPopup::None);
  if (asked == HomeEnterPopup::OpeningMission) Open<OpeningMissionPopupUI>()->Setting();
  if (asked == HomeEnterPopup::ClubBattle) Common::EnterClub(ClubEntry::Confrontation);
}

// What fails here is logged, and costs no later step.
Sequence Turn(void (*step)()) {
  Guard(step);
  co_await WhileBusy();
}

// Only what opens a popup is waited for: the day's gift follows, and whoever leaves the page at once must have it.
Sequence TellSeasons() {
  for (const auto tell : {SeasonNews::TellWeek, SeasonNews::TellSeason, SeasonNews::TellNations,
                          SuperSurvivalRankEndUI::TellEnd, SeasonNews::TellRankUp}) {
    const int open = UIManager::Instance()->GetPopupCount();
    Guard(tell);
    if (UIManager::Instance()->GetPopupCount() > open) co_await WhileBusy();
  }
}

// After the match that has won the trophies for it.
void TellClubOpening() {
  constexpr float ToastSeconds = 4;
  if (!UserData::Instance()->TrophyContentsOpenCheck()) return;
  const std::string news = TextOf(SysMessageType::Notice_GrowthNewContentsOpen);
  UIManager::Instance()->ShowAlert(news + "\n" + TextOf(SysMessageType::Club_Main_Info), ToastSeconds);
}

bool HasMetTutorialGoal(const UserData& user) {
  switch (user.TutorialStep) {
    case ClearMissions: return user.openingMissionData->AllClear();
    case WinABox: return !user.rewardBoxesData->NormalBoxes.empty() || !user.rewardBoxesData->AttendanceBoxes.empty();
    case CollectStars: return user.crestmarkBoxData->GetCurrentStar() >= CrestmarkBoxData::OpenNeedStar;
    default: return false;
  }
}

}  // namespace

Sequence LobbyHomeUI::Co_HomeEnter() {
  UserData::Instance()->userProfiles.Clear();
  ShowTutorialPointer(NoTutorialStep);
  rightUI->SetStarChestUI();

  co_await Co_EnterLobby();
  Guard([this] { rightUI->SetMyLeaugeInfo(); });
  Guard([this] { rightUI->SuperPassUISet(); });
  LobbyController::Instance()->superSevenUpdate.Notify();
  if (!flowData.longtermCheckEnd) co_await Co_CheckLongTermAttendance();
  // News and stars are meant to be seen.
  co_await While([] { return LoadingManager::Instance()->IsShown() || !ScreenFadeManager::Instance()->IsFadeEnd(); });
  if (!flowData.seasonsTold) {
    flowData.seasonsTold = true;
    co_await TellSeasons();
  }
  co_await PickKeyPlayer();  // Whoever leaves the page without a choice is asked again, and misses none of the rest.
  if (!flowData.newsBegun) {
    flowData.newsBegun = true;
    co_await Co_TellNews();
  } else {
    co_await Turn(HandOverCalendarsGift);  // Its check may have failed when the news was told.
  }

  Guard(TellClubOpening);
  AdvanceTutorial();
  rightUI->StarGetAni();
  LobbyController::Instance()->topUI->UpdateUI();
  Common::MoveToPendingShopPage();
}

// An earlier showing's answer may be on its way, and a second one would not bring the day's gift again.
Sequence LobbyHomeUI::Co_EnterLobby() {
  co_await While([this] { return !flowData.homeEnter && Quintaro2WebClient::IsIndicator(); });
  const Action<> entered{this, [this] { flowData.homeEnter = true; }};
  co_await Insist([entered] { LobbyController::Instance()->RequestLobbyEnter({entered}); },
                  [this] { return flowData.homeEnter; });
}

Sequence LobbyHomeUI::Co_TellNews() {
  co_await Turn(HandOverDailyGift);
  co_await Turn(HandOverCalendarsGift);
  co_await Turn(OfferDailyPick);
  co_await Turn(CheckTimeGift);
  co_await Turn(HomePrompts::CheckReview);
  co_await Turn(HomePrompts::CheckAccountLink);
  co_await Turn(CheckHomeEnterPop);
  co_await Turn(EventPopupUI::ShowNext);
  co_await Turn(HomePrompts::CheckGraphicsOption);
}

// Asked before the page can be seen, since a button comes with it. Without an answer the sequence goes on, and the page
// asks again when it is next shown.
Sequence LobbyHomeUI::Co_CheckLongTermAttendance() {
  const auto reply = Reply::To(&LobbyController::RequestLongTermAttendanceCheck);
  co_await reply->Arrival();
  flowData.longtermCheckEnd = reply->answered;
  LongTermAttendanceUpdateUI();
  co_await WhileBusy();  // With the box that tells of its failure.
}

// For whoever is here when a day begins: once the day's gift has been seen, its place in the calendar.
Sequence LobbyHomeUI::Co_BeginDay() {
  co_await Co_CheckLongTermAttendance();
  HandOverCalendarsGift();
}

void LobbyHomeUI::OfferDailyPick() {
  const auto today = UserData::Instance()->userAttendance->AttendanceData;
  if (today && today->IsDailyPickAble) Open<DailyPickPop>()->SetPop();
}

void LobbyHomeUI::AdvanceTutorial() {
  const UserData& user = *UserData::Instance();
  if (!HasMetTutorialGoal(user)) return;
  ProgressReports::RequestTutorialStepChange(user.TutorialStep + 1);
  ShowTutorialPointer(user.TutorialStep);
}

// At what the goal of that step has opened up.
void LobbyHomeUI::ShowTutorialPointer(int step) {
  LobbyController::Instance()->bottomUI->SetTutorialEff(step == ClearMissions);
  rightUI->SetTutorialBoxEff(step == WinABox);
  rightUI->SetTutorialLeagueBoxEff(step == CollectStars);
}
