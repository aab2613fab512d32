// The clock was a year ahead for one start, in which the player began all that takes time. Nothing waits for that year.
#include "localserver/features/modes/WorldLeagues.h"
#include "protocol/club/ClubSettingMessages.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "protocol/modes/LessonMessages.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// The player visits on the right day, then again 365 days later, where everything that takes time
// is begun, and the clock goes back. The tests start from there, with an account full of dates
// that lie a year ahead.
class WrongClockTest : public NewPlayerTest {
 protected:
  WrongClockTest() {
    MakeVeteran(*server, phone.suid);
    Enter();
    DaysPass(365);
    Enter();
    BeginEverything();
    DaysPass(-365);
  }

  Ref<LobbyEnterRes> Enter() { return phone.Ask(LobbyEnterReq()); }
  int DayOfMembership() { return Enter()->ShopGoodsListRes->MembershipList[0]->Day; }

  void BeginEverything() {
    using namespace LocalServer;
    // Asking for the timed gift is what sets its wait going.
    phone.Ask(TimeGiftGetReq());
    EXPECT_TRUE(phone.Ask(LongTermAttendanceCheckReq())->Reward);
    EXPECT_EQ(phone.ResultOf(ClubAttendReq()), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&ShopMembershipBuyReq::MembershipBasicId, membership)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&LessonGameStartReq::LessonTeamId, 11)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&PomGameStartReq::PomId, 1)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&RewardBoxUnlockReq::Seq, box)), Result::OK);
    Behind([](Call& call) {
      GrantByMail(call, MailTitle::Gift, {Gold(1)});
      // Journeys already under way get a start in the wrong year and an end two hours later, as if
      // they had been sent then.
      for (const auto& league : call.account->Kept<Travels>()->Leagues) {
        if (league->Running)
          league->Running->Start = call.now, league->Running->End = call.now + TimeSpan::FromHours(2);
      }
    });
  }

  // Initialised before the constructor body runs, so this visit comes first, at the right date and
  // before the player is made a veteran.
  const int32_t membership = Enter()->ShopGoodsListRes->MembershipList[0]->MembershipBasicId;
  const int64_t box = 1;
};

TEST_F(WrongClockTest, WhatHasBegunEndsAsItWouldHave) {
  const auto trucks = phone.Ask(RewardBoxesInfoGetReq())->RewardBoxesInfo;
  const auto onItsWay = trucks->NormalBoxes.Find([&](const auto& each) { return each->Seq == box; });
  const auto tours = phone.Ask(WorldLeagueInfoGetReq())->WorldLeagueInfos;
  // Pairs each wait with the longest it could last if begun now. A date left in the wrong year
  // would show up as some 8760 hours, far above any of these limits.
  const struct {
    const char* what;
    TimeSpan left;
    double mostHours;
  } waits[] = {{"a lesson's ticket", phone.Ask(LessonDataGetReq())->LessonData->ChargeRemainTime, 2},
               {"a scrapbook's ticket", phone.Ask(PomTicketInfoGetReq())->RemainTime, 1},
               {"a box", onItsWay->RemainTime, 24},
               {"players abroad", tours[1]->RewardRemainTime, 2},
               {"the timed gift", phone.Ask(TimeGiftGetReq())->TimeGiftData->WaitingRemainTime, 1},
               {"a mail", *Enter()->MailBoxListGetRes->Mails.Last()->RemainTime, 30 * 24}};
  for (const auto& wait : waits) {
    // The wait must still be running: bringing the dates back may not finish it for free either.
    EXPECT_GT(wait.left.TotalHours(), 0) << wait.what;
    EXPECT_LE(wait.left.TotalHours(), wait.mostHours) << wait.what;
  }
}

TEST_F(WrongClockTest, TodayIsPaidForAndTomorrowPaysAsUsual) {
  // Today's attendance was already taken before the clock jumped, so it is not paid again.
  EXPECT_FALSE(Enter()->AttendanceCheckRes->Reward);
  // This one was taken only in the wrong year, and it counts as today's.
  EXPECT_FALSE(phone.Ask(LongTermAttendanceCheckReq())->Reward);
  // Bought a year ahead, the membership is on its first day today.
  EXPECT_EQ(DayOfMembership(), 1);
  // Today counted as day 1 for both the calendar and the membership, so the next two days must be
  // 2 and 3, with neither a gap nor a repeat.
  for (const int day : {2, 3}) {
    DaysPass(1);
    EXPECT_TRUE(Enter()->AttendanceCheckRes->Reward);
    const auto calendar = phone.Ask(LongTermAttendanceCheckReq());
    EXPECT_TRUE(calendar->Reward);
    EXPECT_EQ(calendar->Days, day);
    EXPECT_EQ(DayOfMembership(), day);
    EXPECT_EQ(phone.ResultOf(ClubAttendReq()), Result::OK);
  }
}

}  // namespace
