/*
 * Checks the daily drills: which teams are open, what a match costs and pays, and what a new day
 * or week changes. A match is a Begin and then an End for the same team, and Beat() does both with
 * a win. The fixture first gives the account five league games, without which the drills stay
 * closed.
 */
#include "localserver/features/league/LeagueStanding.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// On a Monday, whose teams are 11 to 14 and whose pieces are for centre field and first base.
class ServerDrillsTest : public SettledPlayerTest {
 protected:
  ServerDrillsTest() {
    app.clock.utc = DateTime::FromParts(2030, 1, 7, 12);
    // Draws count as games played, and five are enough to open the drills.
    MyAccount()->Kept<LocalServer::LeagueStanding>()->Record->Draw = 5;
  }

  Result Begin(int team) { return phone.ResultOf(With(&SituationTrainingStartReq::SituationTrainingId, team)); }
  Ref<SituationTrainingEndRes> End(int team, bool won = true) {
    const auto report = New<SituationTrainingEndReq>();
    report->SituationTrainingId = team;
    report->IsSuccess = won;
    return phone.Ask(*report);
  }
  // The ticket goes with the win and not with the start, so a lost match can be repeated for free.
  Ref<SituationTrainingEndRes> Beat(int team) {
    EXPECT_EQ(Begin(team), Result::OK) << team;
    return End(team);
  }

  // A letter for each team, and the tickets: "oo-- 2".
  std::string Offer() {
    const auto answer = phone.Ask(SituationTrainingInfoGetReq());
    std::string letters;
    // A dash is a locked team and an o an open one, in the order of the offer.
    for (const auto& team : answer->Teams) letters += team->IsLocked ? '-' : 'o';
    return Format("{0} {1}", letters, answer->TicketCount);
  }
};

TEST_F(ServerDrillsTest, AClearCostsATicketPaysPiecesAndOpensTheNextTeam) {
  // Team 12 exists today but is locked until 11 is beaten, and 99 does not exist. Team 21 belongs
  // to another day, so the phone is told to refresh instead.
  EXPECT_EQ(Begin(12), Result::SituationTrainingWrongId);
  EXPECT_EQ(Begin(99), Result::SituationTrainingWrongId);
  EXPECT_EQ(Begin(21), Result::SituationTrainingNeedToRefresh);
  EXPECT_EQ(End(11)->Result, Result::SituationTrainingWrongId) << "it was not started";

  EXPECT_EQ(Begin(11), Result::OK);
  const auto lost = End(11, false);
  EXPECT_FALSE(lost->Reward);
  EXPECT_EQ(lost->TicketCount, 3);

  const auto won = Beat(11);
  EXPECT_EQ(won->TicketCount, 2);
  const auto piece = Tables().starPieceTable[won->Reward->Items[0]->BasicId];
  EXPECT_TRUE(piece->PositionType == +::PositionType::CF || piece->PositionType == +::PositionType::B1);
  // The win has closed the match, so a second report finds none that was started.
  EXPECT_EQ(End(11)->Result, Result::SituationTrainingWrongId) << "it is paid once";
  Restart();
  EXPECT_EQ(Offer(), "oo-- 2");

  Beat(12);
  int pieces = 0;
  const auto hard = Beat(13);
  // Other items may come with the pieces, so only the pieces are counted.
  for (const auto& item : hard->Reward->Items) pieces += item->Type == ItemType::StarPiece ? item->Count : 0;
  EXPECT_EQ(pieces, 2);
  // Three wins have used the three tickets. Team 14 is open after 13, so only the tickets stand in
  // the way.
  EXPECT_EQ(Begin(14), Result::SituationTrainingOverCount);
}

TEST_F(ServerDrillsTest, FiveLeagueGamesOpenThem) {
  MyAccount()->Kept<LocalServer::LeagueStanding>()->Record->Draw = 4;
  EXPECT_EQ(Begin(11), Result::SituationTrainingWrongId);
}

TEST_F(ServerDrillsTest, ANewDayTakesNothingFromAMatchAndNextWeekTheTeamsAreStillOpen) {
  Beat(11);
  EXPECT_EQ(Begin(12), Result::OK);
  DaysPass(1);
  const auto late = End(12);
  EXPECT_TRUE(late->Reward);
  // The match began on Monday and ended on Tuesday. It is still paid, and Tuesday's three tickets
  // stay whole.
  EXPECT_EQ(late->TicketCount, 3);
  EXPECT_EQ(Offer(), "o--- 3");
  DaysPass(6);
  // On Monday again, the wins over 11 and 12 still count, so 13 is open as well.
  EXPECT_EQ(Offer(), "ooo- 3");
}

}  // namespace
