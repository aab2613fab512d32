/*
 * Checks reward boxes, their delivery trucks and the crestmark stars by playing one settled player
 * against a running server. What a phone can ask for goes through its requests, while wins, loaded
 * boxes, stars and check-ins are put in place from the server's side. Time moves only when a test
 * shifts the clock, so arrival times, day limits and gem prices come out as exact numbers. Most
 * tests build on their own earlier steps: the order of wins, unlocks and days decides each number
 * that is expected later.
 */
#include "localserver/features/economy/Attendance.h"
#include "localserver/features/economy/Boxes.h"
#include "localserver/rules/Belongings.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServedBoxesTest : public SettledPlayerTest {
 protected:
  static constexpr int Silver = 11;  // Three hours, or 60 gems.

  // The award is made inside the server's call and copied out through the captured variable, so a
  // test can look at both the box and the ticket. Either of them may be empty.
  LocalServer::BoxOfAWin Win() {
    LocalServer::BoxOfAWin won;
    Behind([&](LocalServer::Call& call) { won = AwardBoxForAWin(call); });
    return won;
  }
  int64_t LoadBox(int basicId = Silver) {
    int64_t seq = 0;
    Behind([&](LocalServer::Call& call) { seq = LoadOnATruck(call, basicId)->Seq; });
    return seq;
  }
  Ref<RewardBoxesInfo> TheTrucks() { return phone.Ask(RewardBoxesInfoGetReq())->RewardBoxesInfo; }
  int64_t GemsHeld() { return MyAccount()->Wallet->AllGem(); }

  template <class Req>
  Result Try(int64_t seq) {
    // Returns the result code alone, so refusals can be compared directly. Where the contents of
    // an answer matter, the tests use Ask instead.
    return phone.ResultOf(With(&Req::Seq, seq));
  }
};

TEST_F(ServedBoxesTest, WinsFillTheSlotsInTheClassesOrderAndThenBringAFewTickets) {
  // Five wins fill the five slots of the first truck. The sixth and seventh then find no slot and
  // bring a ticket each, and the eighth brings nothing.
  for (const int expected : {2, 11, 2, 11, 2}) EXPECT_EQ(Win().box->BasicId, expected);
  for (const bool ticket : {true, true, false}) {
    const auto won = Win();
    EXPECT_FALSE(won.box);
    EXPECT_EQ(bool(won.ticket), ticket) << "two a day";
  }
  EXPECT_EQ(TheTrucks()->QuickDeliveryEarnedDay, 2);
  DaysPass(1);
  // Two tickets were earned and this one makes three, so the next win brings the fourth. The win
  // after that gets none, although it is only the second of the new day: here the limit on tickets
  // held applies, not the daily one.
  Give({{ItemType::QuickDeliveryTicket}});
  EXPECT_TRUE(Win().ticket);
  EXPECT_FALSE(Win().ticket) << "four are held";

  // Spends one of the four tickets and empties the slot with index 2, which is where the next box
  // must land.
  const auto opened = phone.Ask(With(&RewardBoxQuickImmediateOpenReq::Seq, TheTrucks()->NormalBoxes[2]->Seq));
  EXPECT_EQ(opened->QuickDeliveryTicket->Count, 3);
  const Ref<RewardBox> next = Win().box;
  EXPECT_EQ(next->SlotIndex, 2);
  // The five boxes ended on class 2, so class 11 is next. Had the wins without a slot moved the
  // order on, this could come out differently.
  EXPECT_EQ(next->BasicId, 11) << "the wins without a slot have used no box up";
}

TEST_F(ServedBoxesTest, ATruckDeliversOneBoxAtATimeAlsoAcrossARestartAndEachOpensOnce) {
  const int64_t first = LoadBox(), second = LoadBox();
  EXPECT_EQ(Try<RewardBoxOpenReq>(first), Result::RewardBoxLocked);
  EXPECT_EQ(Try<RewardBoxAdCompleteReq>(first), Result::RewardBoxNotProcessing);
  // A fresh player holds no ticket, so the refusal is about payment and not about the state of the
  // box.
  EXPECT_EQ(Try<RewardBoxQuickImmediateOpenReq>(first), Result::RewardBoxInsufficientQuickDeliveryTicket);
  EXPECT_EQ(Try<RewardBoxUnlockReq>(first), Result::OK);
  EXPECT_EQ(Try<RewardBoxUnlockReq>(first), Result::RewardBoxAlreadyUnlocked);
  EXPECT_EQ(Try<RewardBoxUnlockReq>(second), Result::RewardBoxProcessing);

  // 179 of the 180 minutes leave 60 seconds. The restart in between shows that the arrival is kept
  // as a time on the clock and not as a running countdown.
  app.clock.utc += TimeSpan::FromMinutes(179);
  Restart();
  EXPECT_NEAR(TheTrucks()->NormalBoxes[0]->RemainTime.TotalSeconds(), 60, 2);
  EXPECT_EQ(Try<RewardBoxOpenReq>(first), Result::RewardBoxLocked);
  app.clock.utc += TimeSpan::FromMinutes(1);
  // The first box has not been opened yet. Its arrival alone makes the truck free for the second.
  EXPECT_EQ(Try<RewardBoxUnlockReq>(second), Result::OK) << "the first has arrived";

  const Ref<RewardBox> promise = TheTrucks()->NormalBoxes[0];
  EXPECT_EQ(promise->State, RewardBoxState::Openable);
  // Read before the box is opened, since opening changes the wallet. The bonus is multiplied in
  // before the integer division: 55 gold with 10 percent is 55 * 110 / 100 = 60, the fraction
  // being dropped.
  const int64_t gold = MyAccount()->Wallet->AllGold() + promise->GoldMin * (100 + promise->MyLeagueBonusPercent) / 100;
  EXPECT_EQ(phone.Ask(With(&RewardBoxOpenReq::Seq, first))->Reward->Money->AllGold(), gold);
  EXPECT_EQ(Try<RewardBoxOpenReq>(first), Result::RewardBoxNotExists);
  EXPECT_EQ(Try<RewardBoxImmediateOpenReq>(first), Result::RewardBoxNotExists);
}

TEST_F(ServedBoxesTest, GemsPayForTheTimeThatIsLeft) {
  const int64_t seq = LoadBox();
  ASSERT_EQ(GemsHeld(), 50);
  // The full three hours cost 60 gems and the player holds 50, so the box stays shut.
  EXPECT_EQ(Try<RewardBoxImmediateOpenReq>(seq), Result::RewardBoxOpenInsufficientPayment);
  Try<RewardBoxUnlockReq>(seq);
  // 89 of the 180 minutes are left. At three minutes a gem that is 29.67, rounded up to 30, and 50
  // - 30 leaves 20.
  app.clock.utc += TimeSpan::FromMinutes(91);
  EXPECT_EQ(phone.Ask(With(&RewardBoxImmediateOpenReq::Seq, seq))->Reward->Money->AllGem(), 20);
}

TEST_F(ServedBoxesTest, AdvertsTakeAnHourOffWithinTheLimitsOfBoxAndDay) {
  const int64_t quick = LoadBox(), slow = LoadBox(16);
  Try<RewardBoxUnlockReq>(quick);
  for (const int hours : {2, 1, 0}) {
    EXPECT_NEAR(phone.Ask(With(&RewardBoxAdCompleteReq::Seq, quick))->RemainTime.TotalHours(), hours, 0.01);
  }
  Try<RewardBoxUnlockReq>(slow);
  // The fourth advert of the day, after three for the quick box. The next one is refused by the
  // day's limit, though this box has had only one.
  EXPECT_EQ(Try<RewardBoxAdCompleteReq>(slow), Result::OK);
  EXPECT_EQ(Try<RewardBoxAdCompleteReq>(slow), Result::RewardBoxAlreadyAdViewed) << "the day's fifth";

  DaysPass(1);
  // Puts the arrival nine hours ahead. Three adverts then leave six hours, so the refusal that
  // follows comes from the box's own count of four and not from its having arrived.
  Behind([&](LocalServer::Call& call) {
    call.account->Kept<LocalServer::Trucks>()->Loads[1]->Arrival = call.now + TimeSpan::FromHours(9);
  });
  for (int i = 0; i < 3; ++i) EXPECT_EQ(Try<RewardBoxAdCompleteReq>(slow), Result::OK);
  EXPECT_EQ(Try<RewardBoxAdCompleteReq>(slow), Result::RewardBoxAlreadyAdViewed) << "the box's fifth";
  // Three of today's four adverts are used. The refused one has not been counted.
  EXPECT_EQ(TheTrucks()->AdViewableCount, 1);
}

TEST_F(ServedBoxesTest, TheSecondTruckCostsTheCheckInsThatItLacksAndDrivesByItself) {
  EXPECT_EQ(phone.ResultOf(AttendanceBoxesSlotOpenReq()), Result::RewardBoxSlotInsufficientPayment);
  // With five check-ins already made the slot costs 40 of the 50 gems. Without any, the same
  // request was refused for lack of payment.
  Behind([](LocalServer::Call& call) { call.account->Kept<LocalServer::CheckIns>()->Count = 5; });
  EXPECT_EQ(phone.Ask(AttendanceBoxesSlotOpenReq())->Money->AllGem(), 10);
  EXPECT_EQ(phone.ResultOf(AttendanceBoxesSlotOpenReq()), Result::AttendanceSlotOpenConditionError);

  // Two trucks with five slots each take ten boxes, and the eleventh win finds no room.
  for (int i = 0; i < 10; ++i) EXPECT_TRUE(Win().box);
  EXPECT_FALSE(Win().box);
  Restart();
  const Ref<RewardBoxesInfo> trucks = TheTrucks();
  EXPECT_EQ(trucks->CurrentAttendance, trucks->TargetAttendance);
  EXPECT_EQ(Try<RewardBoxUnlockReq>(trucks->NormalBoxes[0]->Seq), Result::OK);
  // Both unlocks succeed at the same moment, so the limit of one box on the road holds for each
  // truck and not for the player.
  EXPECT_EQ(Try<RewardBoxUnlockReq>(trucks->AttendanceBoxes[0]->Seq), Result::OK);
}

TEST_F(ServedBoxesTest, StarsOpenTwoBoxesADayAndThoseThatHaveNotStay) {
  // Adds stars and then opens boxes until the server refuses. The bound of five ends the loop even
  // if the server never did.
  auto boxesAfter = [&](int stars) {
    Behind([&](LocalServer::Call& call) { AwardStars(call, stars); });
    int opened = 0;
    while (opened < 5 && phone.ResultOf(CrestmarkRewardBoxOpenReq()) == Result::OK) ++opened;
    return opened;
  };
  EXPECT_EQ(boxesAfter(19), 0);
  EXPECT_EQ(boxesAfter(1), 1);
  // 120 stars would pay for six boxes, but one was opened earlier today and two is the day's
  // limit. The count then stands at 40, the price of two boxes, and is gone the next day.
  EXPECT_EQ(boxesAfter(120), 1);
  EXPECT_EQ(phone.Ask(CrestmarkRewardBoxInfoReq())->StarCount, 40);
  DaysPass(1);
  EXPECT_EQ(phone.Ask(CrestmarkRewardBoxInfoReq())->StarCount, 0);
  // 33 stars open one box for 20 and leave 13, which are still there tomorrow. Seven more make 20
  // and open the next box, so the last day starts from 0.
  EXPECT_EQ(boxesAfter(33), 1);
  for (const int boxesLeft : {1, 0}) {
    DaysPass(1);
    const auto today = phone.Ask(CrestmarkRewardBoxInfoReq());
    EXPECT_EQ(today->OpenedBox, 0);
    EXPECT_EQ(today->StarCount, boxesLeft ? 13 : 0);
    EXPECT_EQ(boxesAfter(boxesLeft * 7), boxesLeft);
  }
  EXPECT_TRUE(phone.Ask(MailBoxListGetReq())->Mails.empty());
}

}  // namespace
