// Clubs in a ranking, and their members' records, sorted by touches.
#include "engine/base/Format.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/club/SampleClub.h"
#include "tests/support/LobbyTest.h"
#include "ui/clubleague/ClubRankItemUI.h"
#include "ui/clubleague/ConfrontationRankingUI.h"
#include "ui/clubleague/ConfrontationRecordPopupUI.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/ranking/RankListUI.h"

namespace {

// The longest, in every script, and as they were typed.
constexpr const char* Names[] = {"WWW[b]WWWWWW", "밤하늘야구단우리모두함께", "ナイターズベースボール団",
                                 "月光棒球俱樂部永遠第一名"};

class ClubRankingTest : public RichLobbyTest {
 protected:
  ClubRankingTest() { JoinSampleClub(*server); }

  // Points fall as the rank number grows, so 1 has 99 and 15 has 85. Names repeat every four
  // ranks, with the bracketed one at rank 4. Other clubs use their rank as ClubSeq, and the own
  // one takes the player's.
  Ref<Zez::ConfrontationRank> RankOf(int rank, bool isOwn = false) {
    return New<Zez::ConfrontationRank>(Zez::ConfrontationRank{.ClubSeq = isOwn ? User().myClub->Seq : rank,
                                                              .Rank = rank,
                                                              .ClubPoint = 100 - rank,
                                                              .Name = Names[rank % 4],
                                                              .Country = "JP"});
  }
  // Counts the cells in view only, since the list may keep hidden ones from an earlier filling.
  template <class T>
  int Shown() {
    return std::ranges::count_if(player.Find("list/reuseView")->GetAllBelow<T>(),
                                 [](const Ref<T>& cell) { return cell->object->IsShown(); });
  }
};

TEST_F(ClubRankingTest, TheOwnClubsNeighboursFollowTheTopAfterAGapWhereTheTopDoesNotReach) {
  const auto page = Open<ConfrontationUI>();
  const auto answer = New<ZezGame::ConfrontationInfoRes>();
  answer->Info = New<Zez::ConfrontationInfo>(Zez::ConfrontationInfo{.RemainTime = TimeSpan::FromHours(1)});
  // The page keeps this answer, and the ranking reads it through the page. That is why the loop
  // below can refill the same Info and call Setting on the ranking again.
  page->Setting(answer);
  const auto ranking = Open<ConfrontationRankingUI>();

  struct Case {
    int top, first, last, lines, gaps;
  };
  // A top of 3 with neighbours 14 and 15 makes five lines and one gap. Neighbours 4 and 5 are set
  // apart as well, though no rank is missing. Neighbours 2 to 4 overlap the top, so shared clubs
  // appear once, making four lines without a gap. A first of 0 and last of -1 add no neighbours.
  for (const auto& [top, first, last, lines, gaps] :
       {Case{3, 14, 15, 5, 1}, {3, 4, 5, 5, 1}, {3, 2, 4, 4, 0}, {2, 0, -1, 2, 0}, {0, 0, -1, 0, 0}}) {
    SCOPED_TRACE(Format("{0} above {1} to {2}", top, first, last));
    answer->Info->TopRanks = {};
    answer->Info->MyRanks = List<Ref<Zez::ConfrontationRank>>::Empty();
    for (int rank = 1; rank <= top; ++rank) answer->Info->TopRanks.Add(RankOf(rank));
    // The own club is the last of the neighbours, so its rank is the one expected in the player's
    // own line.
    for (int rank = first; rank <= last; ++rank) answer->Info->MyRanks.Add(RankOf(rank, rank == last));
    ranking->Setting(page);
    RunSeconds(0.5f);
    EXPECT_EQ(Shown<ClubRankItemUI>(), lines);
    EXPECT_EQ(Shown<MyLeagueCategory>(), gaps);
    EXPECT_THAT(player.Texts("list/myRank"), testing::Contains(first == 0 ? "No. -" : Format("No. {0}", last)));
    // From three clubs on, ranks 1 to 3 carry the three long names, which must appear uncut.
    if (top > 2) EXPECT_THAT(player.Texts("list/reuseView"), testing::IsSupersetOf({Names[1], Names[2], Names[3]}));
    EXPECT_EQ(player.Sees("No clubs are ranked yet."), lines == 0);
  }
}

TEST_F(ClubRankingTest, RecordsAreSortedByEitherFigureAndEqualOnesKeepTheServersOrder) {
  ZezGame::ConfrontationRecordRes answer;
  // Ann and Cho share a score of 3 and come from the server in that order, which makes the tie
  // visible in both directions. The Suid is the same for all, so it cannot decide the order.
  for (const auto& [name, score, games] : {std::tuple("Ann", 3, 5), {"Ben", 6, 2}, {"Cho", 3, 9}}) {
    answer.Records.Add(New<Zez::ConfrontationRecord>(
        Zez::ConfrontationRecord{.Suid = 7, .UserNickname = name, .PlayCount = games, .Score = score}));
  }
  Open<ConfrontationRecordPopupUI>()->Setting(answer);
  // Reads the order from where the cells stand, not from their order as children. Height is
  // negated so that the topmost cell sorts first, and the half second lets the list arrange
  // itself.
  const auto expectOrder = [this](const std::vector<std::string>& names) {
    RunSeconds(0.5f);
    std::vector<std::pair<float, std::string>> cells;
    for (const auto& cell : player.Find("reuseView")->GetAllBelow<ClubRecordItem>()) {
      if (cell->object->IsShown()) cells.emplace_back(-cell->object->position.y, player.Texts(cell)[0]);
    }
    std::ranges::sort(cells);
    std::vector<std::string> order;
    for (const auto& [place, name] : cells) order.push_back(name);
    EXPECT_EQ(order, names);
  };
  expectOrder({"Ben", "Ann", "Cho"});
  // The button carries the name of the present order, so tapping it turns the order round. Ann
  // must stay before Cho, which simply reversing the list would break.
  TapText("Descending");
  expectOrder({"Ann", "Cho", "Ben"});
  // Changing the figure keeps the direction: games still ascend, 2, 5, 9, until the next tap turns
  // them round.
  TapText("Games");
  expectOrder({"Ben", "Ann", "Cho"});
  TapText("Ascending");
  expectOrder({"Cho", "Ann", "Ben"});
}

}  // namespace
