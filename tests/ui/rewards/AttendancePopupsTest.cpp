// The daily gift and the check-in calendar, played against the local server.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/MoneyManage.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserStorageData.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/UIModelView.h"
#include "ui/rewards/AttendancePop.h"
#include "ui/rewards/LongTermAttendancePop.h"

using Zez::ItemType;

namespace {

// Fixture for what a new day brings: a gift popup, then the board of the week, and a long check-in
// calendar. Tests move the clock, wait for the popups to come by themselves, and read the marks on
// the days. Several check that the client's figures agree with the server's after a restart.
class AttendancePopupsTest : public LobbyTest {
 protected:
  void DaysPass(int days) { LetPass(TimeSpan::FromDays(days)); }
  void CloseAll() {
    UI().ClearPopup();
    RunFrames();
  }
  // The calendar comes when the day's gift has been seen.
  void CheckInAfter(int days) {
    app.clock.utc += TimeSpan::FromDays(days);
    // Waits for the gift, closes it, and lets the calendar follow. A failed ASSERT in a helper
    // ends the helper and not the test, so the caller goes on.
    ASSERT_TRUE(RunUntil([] { return UI().GetPopupCount() > 0; }));
    Settle();
    CloseAll();
    Settle();
  }

  // The days, from 1, on which the top popup shows that mark.
  std::vector<int> DaysMarked(std::string_view popup, std::string_view mark) const {
    // Walks the widgets in tree order and takes each object of that name for one day. Hidden marks
    // raise the count too, which keeps the number in step with the day: with marks shown on the
    // first and third, the result is 1, 3. A mark must carry a single Widget, or its day would
    // count twice.
    std::vector<int> days;
    int day = 0;
    for (const Ref<Widget>& widget : player.Find(popup)->GetAllBelow<Widget>()) {
      if (widget->object->name != mark) continue;
      ++day;
      if (widget->object->IsShown()) days.push_back(day);
    }
    return days;
  }
  static int64_t Gold() { return User().money->GetTotalGold(); }

  static constexpr char Board[] = "AttendancePopupUI", Calendar[] = "LongTimeAttendancePopupUI",
                        Gift[] = "AttendanceRewardPopupUI";
};

TEST_F(AttendancePopupsTest, AGiftIsShownOnceAndItsGoldFliesToTheWallet) {
  // Day 1 is already taken, so this leads to day 5. The sixth is passed by hand below, to catch
  // its gift while the coins fly.
  for (int day = 2; day <= 5; ++day) DaysPass(1);
  const int64_t gold = Gold();
  // Drops the sounds of the earlier days, which would blur the checks for the gold sound.
  heard.clear();
  app.clock.utc += TimeSpan::FromDays(1);
  ASSERT_TRUE(RunUntil([] { return UI().GetPopupCount() > 0; }));
  // Short enough that the coins have not arrived. The account already holds the 2500, while the
  // label in the top bar must still show the old sum.
  RunSeconds(0.3f);
  EXPECT_EQ(Gold(), gold + 2500);
  EXPECT_THAT(player.Texts(Gift), IsSupersetOf({"Daily Gift", "x2500", "Gold"}));
  EXPECT_THAT(player.Texts("TopUI/goldUI"), ElementsAre(Format("{0:n0}", gold))) << "while the coins are on their way";
  EXPECT_THAT(heard, Contains("Effect_Gold"));
  // Gold has a sound of its own, and the general one must not play with it.
  EXPECT_THAT(heard, Not(Contains("Effect_Acquire")));
  RunSeconds(3);
  EXPECT_THAT(player.Texts("TopUI/goldUI"), ElementsAre(Format("{0:n0}", gold + 2500)));

  Tap("btn_Ok");
  EXPECT_TRUE(player.Sees("Welcome, Skipper!"));
  EXPECT_THAT(DaysMarked(Board, "getObj"), ElementsAre(1, 2, 3, 4, 5, 6));
  EXPECT_THAT(DaysMarked(Board, "todayObj"), ElementsAre(6));
  EXPECT_THAT(DaysMarked(Board, "effObj"), ElementsAre(3, 7));
  Tap("btn_Ok");
  CloseAll();

  // Asks for the same gift again, first from what the client holds and then through the server.
  // Neither may open a popup or pay a second time.
  Lobby().AttendanceRewardGet();
  Lobby().RequestAttendanceCheck({.call = {&Lobby(), &LobbyController::AttendanceRewardGet}});
  Settle();
  EXPECT_EQ(UI().GetPopupCount(), 0);
  RestartGame();
  EXPECT_EQ(Gold(), gold + 2500);
}

TEST_F(AttendancePopupsTest, AnOpenBoardTurnsToTheWeekThatTheServerNames) {
  Open<AttendancePop>();
  // Seven more days lead from day 1 to day 8, the first of the second week. The board stays open
  // all the while and must change its title, ribbon and marks, with just day 1 taken.
  for (int day = 2; day <= 8; ++day) DaysPass(1);
  EXPECT_THAT(player.Texts(Board), IsSupersetOf({"Regular", "Gold\nx400"}));
  EXPECT_FALSE(player.Sees("Welcome, Skipper!"));
  EXPECT_EQ(player.Find<Sprite>("sp_LevelBar")->image, "AttendanceRibbon02");
  EXPECT_THAT(DaysMarked(Board, "getObj"), ElementsAre(1));
}

TEST_F(AttendancePopupsTest, WhatWentToTheMailboxComesFirstAndTheBoardLast) {
  const auto reward = New<Zez::RewardData>();
  // Five stacks of 1 to 5 tickets, 15 in all. The popup has four slots, so the fifth stack must be
  // counted without being shown.
  for (int count = 1; count <= 5; ++count) reward->Items.Add(New<Zez::Item>(ItemType::StatusResetTicket, 1, count));
  // The first mail has no item and must not take up a slot: the grid shows a single count and
  // name, those of the 77 gems.
  reward->MailItems = {New<Zez::MailItem>(Zez::MailItem{.Seq = 1}),
                       New<Zez::MailItem>(Zez::MailItem{.Seq = 2, .Item = New<Zez::Item>(ItemType::Gem, 0, 77)})};
  // Puts the reward into the client's data as if a check had just brought it, and flags it as not
  // yet shown. The server takes no part in this.
  User().userAttendance->AttendanceData->Reward = reward;
  User().userAttendance->isRewardGet = true;
  Lobby().AttendanceRewardGet();
  Settle();
  EXPECT_EQ(User().ResetTicket(), 15) << "also what found no slot";

  EXPECT_TRUE(player.Sees("sent to your mailbox"));
  Tap("OKBtn");
  EXPECT_THAT(player.Texts("grid"), ElementsAre("x77", "Gems"));
  Tap("btn_Ok");
  // Four slots with a count and a name each.
  EXPECT_THAT(player.Texts("grid"), SizeIs(8));
  Tap("btn_Ok");
  EXPECT_TRUE(player.CanTap("AttendancePopupUI/btn_Ok"));
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

// Every kind of prize is shown on the way, and the client must end with what the server holds.
TEST_F(AttendancePopupsTest, ThreeWeeksOfCheckInsEarnTheLastPrize) {
  for (int day = 2; day <= 22; ++day) {
    CheckInAfter(1);
    EXPECT_TRUE(player.Sees("Check-In Reward"));
    EXPECT_EQ(player.Find("lastCompleteObj")->IsShown(), day >= 21) << day;
    // Value turns the matcher into a bool, so one line demands the prize on day 21 and its absence
    // on the other days.
    EXPECT_EQ(testing::Value(player.Texts(Gift), Contains("All-Star Choice")), day == 21) << day;
    // The popups of the last day stay open, because the progress bar is read after the loop.
    if (day < 22) CloseAll();
  }
  // The full width. Day 22 of a calendar of 21 days must not make the bar any longer.
  EXPECT_EQ(player.Find<Sprite>("sp_DayCheckBar")->size.x, 405);

  // The client's own figures for what the gifts can pay. They are noted before the restart and
  // compared with what the server then sends, so a prize counted differently on the two sides
  // shows up here.
  auto belongings = [] {
    return std::vector<int64_t>{Gold(),
                                User().money->GetTotalGem(),
                                User().money->GetClover(),
                                User().SkillChangeTicket(),
                                User().GetInventoryItemCount(ItemType::Consumable, 2),
                                User().userStorageData->MailItems.Count()};
  };
  const auto seen = belongings();
  RestartGame();
  EXPECT_EQ(belongings(), seen);
}

TEST_F(AttendancePopupsTest, WhoMissesTooManyDaysMayStartOver) {
  CheckInAfter(8);  // Seven days missed are just allowed.
  EXPECT_FALSE(player.Find("btn_Reset")->IsShown());
  CloseAll();
  // Day 11, with day 10 missed as well. That makes eight missed days, one more than allowed.
  CheckInAfter(2);
  Tap("btn_Ok");
  EXPECT_THAT(DaysMarked(Calendar, "completeObj"), ElementsAre(1, 9, 11));
  EXPECT_THAT(DaysMarked(Calendar, "failObj"), ElementsAre(2, 3, 4, 5, 6, 7, 8, 10));
  EXPECT_THAT(DaysMarked(Calendar, "todayObj"), ElementsAre(11));
  // Grey because the last prize is out of reach in this run.
  EXPECT_TRUE(player.Find<Texture>("modelView")->grey);
  // The bar follows the day reached and not the days checked in: 405 * 11 / 21 is 212 and a
  // fraction, although just three days are complete.
  EXPECT_EQ(player.Find<Sprite>("sp_DayCheckBar")->size.x, 212);

  Tap("btn_Reset");
  Tap("CancelBtn");
  // Cancelling the question must leave the server unasked.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::LongTermAttendanceReset), 0);

  int told = 0;
  Lobby().longtermAttendanceUpdate.AddObserver({Nobody, [&] { ++told; }});
  Tap("btn_Reset");
  Tap("OKBtn");
  EXPECT_EQ(told, 1);
  // The whole calendar as text. The second entry has no days left to tell, as the new run has not
  // started, and the count is back at 0/21.
  EXPECT_THAT(player.Texts(Calendar), ElementsAre("Check-In Calendar", Not(HasSubstr("d ")), "All-Star Choicex1",
                                                  "0/21", HasSubstr("new calendar")));
  EXPECT_FALSE(player.Find<Texture>("modelView")->grey);
  // At zero progress the bar is switched off rather than drawn with no width.
  EXPECT_FALSE(player.Find<Sprite>("sp_DayCheckBar")->IsLive());

  RestartGame();
  EXPECT_EQ(User().longtermAttendance->AttendanceData->Days, 0);
  // The new run starts with the next check-in, which counts as its day 1 whatever the date.
  CheckInAfter(1);
  EXPECT_THAT(DaysMarked(Calendar, "completeObj"), ElementsAre(1));
}

TEST_F(AttendancePopupsTest, AFailedRunOffersNoRestartUnlessTheServerDoes) {
  User().longtermAttendance->AttendanceData->Days = 20;
  // The button follows this flag from the server, while the client works out the hopeless message
  // by itself.
  User().longtermAttendance->AttendanceData->AttendanceStartAble = false;
  Open<LongTermAttendancePop>()->SetPop();
  Settle();
  EXPECT_TRUE(player.Sees("Not enough days left"));
  EXPECT_FALSE(player.Find("btn_Reset")->IsShown());
}

TEST_F(AttendancePopupsTest, TheFeaturedPlayersTakeTurns) {
  Tap("btn_LongtermAttendance");
  const auto view = player.Find<UIModelView>("LongTimeAttendancePopupUI/modelView");
  // Returning to 0 shows that the turn wraps around after the third model. At each step exactly
  // one of the three may be visible.
  for (const int onShow : {0, 1, 2, 0}) {
    for (int i = 0; i < 3; ++i) EXPECT_EQ(view->GetModelObj(i)->IsShown(), i == onShow);
    RunSeconds(5);
  }
}

}  // namespace
