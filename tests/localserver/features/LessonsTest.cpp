/*
 * Plays the lesson course as a client would, a Begin that takes a ticket and then an End that
 * reports the game, and compares the payouts with the lesson tables. Gold is paid after each game,
 * while xp gathers in the course and reaches the batter when it ends. The course ends with a win
 * over team 13 or with a failure against team 11. Losses, tickets and time are steered through the
 * account and the app's clock, so nothing has to wait.
 */
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/modes/LessonMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

constexpr int32_t Batter = 100001;

class ServerLessonsTest : public SettledPlayerTest {
 protected:
  // Twelve losses are enough to open the lessons; with 11 the same request is refused as not
  // opened.
  ServerLessonsTest() { MyAccount()->Kept<LocalServer::LeagueStanding>()->Record->Lose = 12; }

  Ref<Zez::LessonData> State() { return phone.Ask(LessonDataGetReq())->LessonData; }
  Result Begin(int32_t team, bool isMasterClass = false) {
    LessonGameStartReq request;
    request.LessonTeamId = team;
    request.SpecialTicket = isMasterClass;
    const auto answer = phone.Ask(request);
    if (answer->Result == Result::OK) EXPECT_EQ(answer->LessonTeamData->Players.Count(), 15);
    return answer->Result;
  }
  // Reports one game with the given home runs and a single result. The server accepts it only for
  // the team last begun, and the counts in it are the client's claim.
  Ref<LessonGameEndRes> End(int32_t team, WinLoseType outcome, int32_t homeRuns = 1) {
    LessonGameEndReq request;
    request.TeamId = team;
    request.BatterBasicId = Batter;
    request.BatterPositionType = Zez::PositionType::C;
    request.LessonRecord = New<Zez::LessonRecord>();
    request.LessonRecord->XpGetCount.Add(LessonXpGetType::HR, New<Zez::LessonXp>(Zez::LessonXp{homeRuns}));
    request.LessonRecord->GoldGetCount.Add(outcome, New<Zez::LessonGold>(Zez::LessonGold{1}));
    return phone.Ask(request);
  }
  Ref<LessonGameEndRes> Play(int32_t team, WinLoseType outcome) {
    EXPECT_EQ(Begin(team), Result::OK) << team;
    return End(team, outcome);
  }
  int64_t MyGold() { return MyAccount()->Wallet->AllGold(); }

  const QuintaroTable::LessonBasic& lesson = *Tables().lessonBasicTable.Get(1);
  // The xp that one home run earns in lesson 1, so that the expected sums follow the table.
  const int perHomeRun =
      Tables().lessonXpTable.All(&QuintaroTable::LessonXp::LessonBasicId, 1).Find([](const auto& row) {
        return row->XpgetType == LessonXpGetType::HR;
      }) -> XpgetValue;
};

TEST_F(ServerLessonsTest, ACourseRunsThroughTheTeamsAndPaysTheBatterAtItsEnd) {
  const int64_t gold = MyGold();
  const int32_t copies = MyAccount()->Kept<LocalServer::Collection>()->Find(Batter)->Count;
  EXPECT_EQ(Begin(12), Result::LessonNotYetClear);
  const auto first = Play(11, WinLoseType::Win);
  EXPECT_FALSE(first->PlayerXp);
  EXPECT_EQ(first->CurrentRecord->XpGetCount[LessonXpGetType::HR]->Xp, perHomeRun);
  EXPECT_EQ(MyGold(), gold + lesson.GetGoldWin);

  EXPECT_EQ(Begin(11), Result::LessonAlreadyClear);
  EXPECT_EQ(Begin(21), Result::LessonNotOpened);
  // A loss to a later team does not end the course. Team 11 stays the last one beaten, and the
  // home run of the lost game still counts, which makes two in the sum below.
  EXPECT_FALSE(Play(12, WinLoseType::Lose)->PlayerXp);
  Restart();
  EXPECT_EQ(State()->LessonTeamId, 11);
  EXPECT_EQ(State()->SelectedBatterBasicId, Batter);
  EXPECT_EQ(State()->RewardXp, 2 * perHomeRun);
  EXPECT_EQ(State()->RewardGold, lesson.GetGoldWin + lesson.GetGoldLoss);

  Play(12, WinLoseType::Win);
  DaysPass(1);
  const auto last = Play(13, WinLoseType::Win);
  EXPECT_EQ(last->TotalRecord->GoldGetCount[WinLoseType::Win]->Count, 3);
  EXPECT_EQ(last->LessonData->SelectedBatterBasicId, Batter);
  // Four games were played with one home run each, the lost one included.
  EXPECT_EQ(last->PlayerXp->AddXp, 4 * perHomeRun);
  // Every full 100 xp become one more copy of the batter, and the rest is cut off by the integer
  // division: at 30 xp a home run, 120 / 100 would give one copy.
  EXPECT_EQ(last->PlayerXp->Count, copies + 4 * perHomeRun / 100);
  EXPECT_EQ(State()->LessonTeamId, 0);
  EXPECT_EQ(State()->RewardXp, 0);
}

TEST_F(ServerLessonsTest, ALossAgainstTheFirstTeamEndsTheCourseWithTheLeastXp) {
  Begin(11);
  // A draw is treated as a loss: it pays the gold of a loss and ends the course. With nothing
  // earned, the batter still gets the minimum xp.
  const auto answer = End(11, WinLoseType::Draw, 0);
  EXPECT_EQ(answer->PlayerXp->AddXp, lesson.GetXpMin);
  EXPECT_EQ(answer->CurrentRecord->XpGetCount[LessonXpGetType::Out]->Count, 3) << "Walks count as turns without a hit";
  EXPECT_EQ(answer->CurrentRecord->GoldGetCount[WinLoseType::Draw]->Gold, lesson.GetGoldLoss);
  EXPECT_EQ(State()->SelectedBatterBasicId, 0);
}

TEST_F(ServerLessonsTest, EachGameIsPaidForAndReportedOnce) {
  EXPECT_EQ(End(11, WinLoseType::Win)->Result, Result::LessonDataNotExists);
  Begin(11);
  // These refusals leave the game open, so the proper report after them is still accepted. That
  // one closes it, and a repeat finds no game.
  EXPECT_EQ(End(12, WinLoseType::Win)->Result, Result::LessonDataNotExists);
  EXPECT_EQ(End(11, WinLoseType::None)->Result, Result::InvalidParameter);
  EXPECT_EQ(End(11, WinLoseType::Win, -5)->Result, Result::InvalidParameter);
  EXPECT_EQ(End(11, WinLoseType::Win)->Result, Result::OK);
  EXPECT_EQ(End(11, WinLoseType::Win)->Result, Result::LessonDataNotExists);

  MyAccount()->Kept<LocalServer::LeagueStanding>()->Record->Lose = 11;
  EXPECT_EQ(Begin(12), Result::LessonNotOpened);
}

TEST_F(ServerLessonsTest, TicketsComeBackOneByOneAndThePassAddsTwo) {
  // A game can be begun again without being ended, but each start costs a ticket.
  for (int i = 0; i < 5; ++i) EXPECT_EQ(Begin(11), Result::OK);
  EXPECT_EQ(Begin(11), Result::LessonTicketNotEnough);
  // After 90 minutes there is no ticket yet and at most 30 minutes are left, so one takes up to
  // two hours. At 250 minutes in total there are two, with 10 minutes over.
  app.clock.utc += TimeSpan::FromMinutes(90);
  EXPECT_EQ(State()->LessonTicket, 0);
  EXPECT_LE(State()->ChargeRemainTime, TimeSpan::FromMinutes(30));
  app.clock.utc += TimeSpan::FromMinutes(160);
  EXPECT_EQ(State()->LessonTicket, 2);
  DaysPass(1);
  // A whole day would bring more than five, but charging stops at the limit.
  EXPECT_EQ(State()->LessonTicket, 5);

  Give({LocalServer::Gems(500)});
  ShopSuperPassGoodsBuyReq pass;
  pass.ProductId = phone.Ask(SuperPassStateGetReq())->SuperPassBasicId;
  EXPECT_EQ(phone.Ask(pass)->Result, Result::OK);
  // With the pass the limit is 7, and five hours are enough for the two tickets above 5.
  app.clock.utc += TimeSpan::FromHours(5);
  EXPECT_EQ(State()->LessonTicket, 7);
}

TEST_F(ServerLessonsTest, AMasterClassIsBoughtThreeTimesADayAndPaysDouble) {
  Give({LocalServer::Gems(200)});
  // The five usual tickets do not help here: a master class needs a special one, and it leaves the
  // usual ones untouched.
  EXPECT_EQ(Begin(11, true), Result::LessonTicketNotEnough);
  for (int i = 1; i <= 3; ++i) {
    EXPECT_EQ(phone.Ask(LessonSpecialTicketBuyReq())->RewardData->Items[0]->Type, ItemType::SpecialLessonTicket);
    EXPECT_EQ(State()->SpecialTicketBuyCount, i);
  }
  EXPECT_EQ(phone.Ask(LessonSpecialTicketBuyReq())->Result, Result::LessonBuyCountLimit);
  Begin(11, true);
  const auto answer = End(11, WinLoseType::Win);
  // The special xp comes on top of the usual xp for the same home run, which makes the double.
  EXPECT_EQ(answer->CurrentRecord->XpGetCount[LessonXpGetType::HR]->SpecialXp, perHomeRun);
  EXPECT_EQ(answer->LessonData->RewardGold, 2 * lesson.GetGoldWin);
  EXPECT_EQ(State()->LessonTicket, 5);
  DaysPass(1);
  EXPECT_EQ(phone.Ask(LessonSpecialTicketBuyReq())->Result, Result::OK);
}

}  // namespace
