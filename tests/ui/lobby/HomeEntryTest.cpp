// The home page's entry sequence.
#include "app/common/Prices.h"
#include "app/global/LobbyHandover.h"
#include "core/settings/SaveData.h"
#include "engine/base/Format.h"
#include "engine/device/phone/Service.h"
#include "localserver/features/player/FirstSteps.h"
#include "model/account/UserRecordData.h"
#include "model/progress/Attendance.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "net/account/Account.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tables/ConstantTable.h"
#include "tests/ui/lobby/HomeTest.h"
#include "ui/lobby/HomePrompts.h"

namespace {

// The league win goes into the server's copy of the record before each test body runs, so that the
// visits made below have a daily pick among their popups.
class HomeEntryTest : public HomeTest {
 protected:
  HomeEntryTest() { WinALeagueGame(); }

  // Whether it opens a box, which is then put off.
  bool Prompts(void (*check)()) {
    // The check is a plain function, so it runs here without an entry of the page. Destroying the
    // popup presses none of its buttons, which is what puts the prompt off.
    check();
    return !ClosePopups(0.1f).empty();
  }

  const TimeSpan Day = TimeSpan::FromDays(1);
};

// The baseline for the tests below: once the fixture has arrived, nothing is pending, so popups
// that turn up later belong to the visit a test makes.
TEST_F(HomeEntryTest, TheFixtureArrivesOnAQuietPage) {
  EXPECT_FALSE(Home()->IsEntering());
  EXPECT_TRUE(WalletIsTheServers());
  EXPECT_TRUE(player.CanTap("btn_DailyPick"));
  EXPECT_THAT(ClosePopups(), IsEmpty());
}

TEST_F(HomeEntryTest, TheNewsComeInTurnAndOnceForEachVisit) {
  // A null profile serves as a marker. It is gone after the entry, which shows that a visit
  // empties the profiles kept from before.
  User().userProfiles.Set(7, nullptr);
  ComeBackAfter(Day);
  // ElementsAre fixes the order as well as the number: each of the two attendances is preceded by
  // its reward, and the daily pick and the timed gift come last.
  EXPECT_THAT(ClosePopups(), ElementsAre("AttendanceRewardPopupUI", "AttendancePopupUI", "AttendanceRewardPopupUI",
                                         "LongTimeAttendancePopupUI", "DailyPickPopupUI", "TimeGiftPopupUI"));
  EXPECT_TRUE(WalletIsTheServers());
  EXPECT_TRUE(User().userProfiles.empty());

  // Forgets the requests of the visit, so that the zeros below speak of the second showing alone.
  requests.clear();
  ShowAgain();
  EXPECT_THAT(ClosePopups(), IsEmpty());
  EXPECT_EQ(TimesHeard(Id::LobbyEnter), 0);
  EXPECT_EQ(TimesHeard(Id::LongTermAttendanceCheck), 0);
}

TEST_F(HomeEntryTest, WhoIsHereWhenADayBeginsIsCheckedInForIt) {
  // The clock passes into the next day while the page stays open. Both attendances follow, but not
  // the daily pick and the timed gift that a new visit brings.
  app.clock.utc += Day;
  EXPECT_THAT(ClosePopups(), ElementsAre("AttendanceRewardPopupUI", "AttendancePopupUI", "AttendanceRewardPopupUI",
                                         "LongTimeAttendancePopupUI"));
  EXPECT_EQ(User().longtermAttendance->checkedDay(), 2);
  EXPECT_TRUE(WalletIsTheServers());
}

TEST_F(HomeEntryTest, ThePageIsCompleteWhenItIsSeenAndDoesNotFlashUpBetweenTheNews) {
  RestartGame(Stage::Arrival::AtTheDoor);
  EXPECT_TRUE(IsShown("btn_LongtermAttendance"));

  // Three seconds without the calendar's answer open a gap in which the bare page could be drawn
  // between two popups.
  server->faults.Add(
      {.trouble = Trouble::Slow, .kind = Id::LongTermAttendanceCheck, .delay = TimeSpan::FromSeconds(3)});
  ComeBackAfter(Day);
  ASSERT_TRUE(RunUntil([] { return UI().GetPopupCount() > 0; }));
  int flashes = 0;
  // Counts the frames drawn during the entry without a popup. It is added once the first popup is
  // up, so the wait before that one does not count as a flash.
  app.During(Phase::Draw, {Nobody, [&] { flashes += Home()->IsEntering() && UI().GetPopupCount() == 0; }});
  EXPECT_THAT(ClosePopups(), Contains("LongTimeAttendancePopupUI"));
  EXPECT_EQ(flashes, 0);
}

TEST_F(HomeEntryTest, APageThatIsShownAgainWhileItsAnswerIsUnderWayWaitsForThatOne) {
  server->faults.Add({.trouble = Trouble::Slow, .kind = Id::LobbyEnter, .times = 1, .delay = TimeSpan::FromSeconds(4)});
  ComeBackAfter(Day);
  // Without a request under way the second showing would have nothing to wait for. The six seconds
  // below then outlast the delay of four.
  ASSERT_TRUE(Quintaro2WebClient::IsIndicator());
  ShowAgain();
  EXPECT_THAT(ClosePopups(6), Contains("AttendancePopupUI"));
  EXPECT_EQ(TimesHeard(Id::LobbyEnter), 1);
}

TEST_F(HomeEntryTest, ARefusedEntryIsAskedForAgainEverMoreSlowly) {
  Refuse(Id::LobbyEnter, 4);
  ComeBackAfter(Day);
  // Ten seconds leave room for three tries only, because the pauses grow. The next 25 cover the
  // fourth refusal and the try that succeeds, and the page can be used in between.
  ClosePopups(10);
  EXPECT_EQ(TimesHeard(Id::LobbyEnter), 3);
  EXPECT_TRUE(player.CanTap("btn_Option"));
  EXPECT_THAT(ClosePopups(25), Contains("DailyPickPopupUI"));
  EXPECT_FALSE(Home()->IsEntering());
  EXPECT_TRUE(WalletIsTheServers());
}

TEST_F(HomeEntryTest, ARefusedCalendarHoldsNothingUpAndIsMadeUpFor) {
  Refuse(Id::LongTermAttendanceCheck);
  ComeBackAfter(Day);
  EXPECT_THAT(ClosePopups(), Contains("DailyPickPopupUI"));
  // The one refusal is spent, so this showing fetches the calendar with its reward, and nothing
  // else is repeated.
  ShowAgain();
  EXPECT_THAT(ClosePopups(), ElementsAre("AttendanceRewardPopupUI", "LongTimeAttendancePopupUI"));
}

TEST_F(HomeEntryTest, APageThatIsShownAgainDuringTheCalendarsCheckKeepsItsReward) {
  server->faults.Add(
      {.trouble = Trouble::Slow, .kind = Id::LongTermAttendanceCheck, .times = 1, .delay = TimeSpan::FromSeconds(2)});
  ComeBackAfter(Day);
  // Goes on in steps of 0.1 seconds, at most 100 of them, until the check has been sent. The page
  // is then shown again with the answer still two seconds away.
  for (int looks = 0; looks < 100 && TimesHeard(Id::LongTermAttendanceCheck) == 0; ++looks) ClosePopups(0.1f);
  ShowAgain();
  ClosePopups(6);
  // The second showing sends a check of its own. The wallets agree only if the reward in the first
  // answer was not lost on the way.
  EXPECT_EQ(TimesHeard(Id::LongTermAttendanceCheck), 2);
  EXPECT_TRUE(WalletIsTheServers());
}

TEST_F(HomeEntryTest, TheKeyPlayersAreOfferedUntilOneIsChosenAndTheDaysGiftOutlastsTheDay) {
  // Server and client each hold a tutorial step, so both are set before the visit.
  OnServer([](LocalServer::Call& call) {
    call.account->Kept<LocalServer::Tutorial>()->Step = LocalServer::TutorialStage::KeyPlayer;
  });
  User().TutorialStep = 2;
  Refuse(Id::KeyPlayerListGet);
  server->Instead<ZezGame::SuperSurvivalEndCheckReq>([](auto&, const auto&, auto& answer) { answer.IsEnded = true; });
  ComeBackAfter(Day);
  EXPECT_THAT(ClosePopups(1), ElementsAre("SuperSurvivalResult", "DefaultPopup"));
  // The list was refused once, which gave the DefaultPopup above. This time it arrives, and the
  // pick comes up. Closing it chooses nobody, so it comes up again.
  ShowAgain();
  EXPECT_THAT(ClosePopups(1), ElementsAre("TutorialRepresentativePickUI"));
  ASSERT_TRUE(RunUntil([] { return UI().GetPopupCount() > 0; }));

  // The day changes while the pick is open, and no attendance is asked for. Once the step has
  // moved on, the attendance comes although the day began earlier.
  app.clock.utc = app.clock.utc + Day;
  RunSeconds(3);
  EXPECT_EQ(TimesHeard(Id::AttendanceCheck), 0);
  User().TutorialStep = 3;
  EXPECT_THAT(ClosePopups(), Contains("AttendancePopupUI"));
}

TEST_F(HomeEntryTest, ATutorialGoalThatIsMetAsksForTheNextStepAndLightsOnePointer) {
  struct Case {
    int step;
    const char* pointer;
    std::function<void()> meet;
  };
  User().crestmarkBoxData->starCount = 19;
  // The order matters: a goal that is met raises the step by one, from 3 to 4, then 5, then 6, and
  // so leads into the next case.
  const Case cases[] = {
      {3, "tutorialEffObj",
       [] {
         for (const auto& mission : User().openingMissionData->Missions) mission->Cleared = true;
       }},
      {4, "tutoBoxEffObj",
       [] { User().rewardBoxesData->AttendanceBoxes = {New<UserRewardBox>(New<Zez::RewardBox>())}; }},
      {5, "tutoLeagueBox", [] { User().crestmarkBoxData->starCount = 20; }},
  };
  for (const Case& one : cases) {
    for (const bool met : {false, true}) {
      SCOPED_TRACE(Format("step {0}, met {1}", one.step, met));
      if (met) one.meet();
      ShowAgain();
      Settle();
      EXPECT_EQ(User().TutorialStep, one.step + met);
      // Compares addresses, so just the pointer of the goal met in this round may be lit. In an
      // unmet round all three are dark, the one lit before included.
      for (const Case& any : cases) EXPECT_EQ(IsShown(any.pointer), met && &any == &one) << any.pointer;
    }
  }
}

TEST_F(HomeEntryTest, WhoseMatchHasOpenedTheClubsIsToldOnce) {
  User().SetTrophy(ConstantTable::Values().Contents_ClubOpenTrophy, 0, false);
  for (const bool isNews : {true, false}) {
    ShowAgain();
    Settle();
    EXPECT_EQ(player.Sees("Join a club"), isNews);
    RunSeconds(5);
    EXPECT_FALSE(player.Sees("Join a club"));
  }
}

TEST_F(HomeEntryTest, AShopPageThatWasAskedForElsewhereIsGoneToOnce) {
  // Each value is reset to None, even Max, which names no page. One request for goods after all
  // three shows that the shop was opened a single time.
  for (const auto page : {HomeEnterPage::Max, HomeEnterPage::Shop_Gem, HomeEnterPage::None}) {
    LobbyHandover::Current().homeEnterPage = page;
    ShowAgain();
    ClosePopups(0.5f);
    EXPECT_EQ(LobbyHandover::Current().homeEnterPage, HomeEnterPage::None);
  }
  EXPECT_EQ(TimesHeard(Id::ShopGoodsList), 1);
  EXPECT_EQ(Lobby().currentPage, LobbyController::Page::Shop);
}

TEST_F(HomeEntryTest, APromptComesOnceForEachMilestone) {
  struct Case {
    void (*check)();
    std::vector<int> wins, askedAt;
  };
  // Going through 3, 4, 5 asks at 4. A jump to 15 passes both 4 and 12 but asks once, and neither
  // a return to 4 nor 16 asks again.
  for (const Case& one : {Case{HomePrompts::CheckReview, {3, 4, 5, 11, 12, 13, 99}, {4, 12}},
                          Case{HomePrompts::CheckReview, {15, 4, 16}, {15}},
                          Case{HomePrompts::CheckAccountLink, {1, 2, 7, 8, 19, 20, 99}, {2, 8, 20}},
                          Case{HomePrompts::CheckAccountLink, {25, 26}, {25}}}) {
    // The store remembers between checks what has been asked, so each case begins with an empty
    // one.
    Store::Current().DeleteAll();
    std::vector<int> askedAt;
    for (const int wins : one.wins) {
      User().record->Data->Win = wins;
      if (Prompts(one.check)) askedAt.push_back(wins);
    }
    EXPECT_EQ(askedAt, one.askedAt);
  }
  // The last case left 26 wins, and the store is empty again, so a guest would be asked here. The
  // account flag alone makes the difference.
  Store::Current().DeleteAll();
  *Vastel::Account::isGuestAccount = false;
  EXPECT_FALSE(Prompts(HomePrompts::CheckAccountLink));
}

TEST_F(HomeEntryTest, ThePromptsLeadWhereTheySayAndWhoHasReviewedIsLeftAlone) {
  // Four wins reach the first milestone of the review, 4, and that of the account link, 2, so one
  // entry brings both prompts.
  server->Instead<ZezGame::GlobalRankEndCheckReq>([](auto&, const auto&, auto& answer) {
    answer.Record = New<Zez::UserRecord>();
    answer.Record->Win = 4;
  });
  SaveData::Instance()->SetGraphic(GraphicsOption::Medium);
  EXPECT_FALSE(Prompts(HomePrompts::CheckGraphicsOption)) << "before the first game";
  ComeBackAfter({});
  Settle();
  player.Back();  // The daily pick.
  Settle();
  player.Back();  // The timed gift.

  auto accept = [&](std::string_view text) {
    Settle();
    EXPECT_TRUE(player.Sees(text));
    player.Tap("OKBtn");
    Settle();
  };
  // Each prompt waits until the one before it is dealt with, so the login popup has to be closed
  // before the graphics prompt can come.
  accept("A quick review");
  EXPECT_EQ(Phone::Asked("System.OpenUrl").size(), 1);
  accept("Link an account");
  player.Tap("LoginPopupUI/btnClose");
  accept("lighter graphics");
  EXPECT_THAT(ClosePopups(), ElementsAre("OptionPopupUI"));

  // Twelve wins are the second milestone for a review, but accepting the first prompt has settled
  // the matter.
  User().record->Data->Win = 12;
  EXPECT_FALSE(Prompts(HomePrompts::CheckReview));
  EXPECT_FALSE(Prompts(HomePrompts::CheckGraphicsOption));
}

}  // namespace
