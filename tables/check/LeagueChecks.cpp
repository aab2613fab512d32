// Trophy classes, the weekly league, the rankings and the world league.
#include "tables/AllTables.h"
#include "tables/cards/Rating.h"
#include "tables/check/Items.h"

using QuintaroTable::Batter;
using QuintaroTable::Class;
using QuintaroTable::GlobalRanking;
using QuintaroTable::MyLeagueGrade;
using QuintaroTable::MyLeagueGradeBonus;
using QuintaroTable::RankingReward;
using QuintaroTable::RewardTrophy;
using QuintaroTable::WorldLeagueBasic;
using QuintaroTable::WorldLeagueTeam;
using QuintaroTable::WorldRanking;

namespace {

// A club's trophy limit is set in these steps, up to one below the start of a class.
constexpr int TrophyStep = 100;
// LeagueGrades demands this type in the first place of a grade's bonuses.
constexpr int GoldBonusType = 1;
// Types are numbered from 1, so this is also the highest one that a bonus row may have.
constexpr int BonusTypes = 7;
// One less than BonusTypes: as a type comes once in a grade, a grade must leave out at least one
// of them.
constexpr int MostBonusesShown = 6;
// The map of a league has places for so many teams, and the screens for so many players of the account's.
constexpr int FewestWorldLeagueTeams = 4, MostWorldLeagueTeams = 6, MostPlayersAbroad = 5;

// For rows that hold the id of a ranking reward and not the item itself. What the reward gives is
// checked once, in Rankings.
void CheckReward(Checker& check, const TableManager& tables, int rewardId) {
  check.That(bool(tables.rankingRewardTable.GetRewardFromID(rewardId)),
             Format("there is no ranking reward {0}", rewardId));
}

// Without bonus stats.
List<int> RatingsOfBatters(const TableManager& tables) {
  List<int> ratings;
  for (const Row<Batter>& card : tables.batterTable.All()) ratings.Add(int(RatingOf(*card)));
  // Ascending, because WorldLeagueTeams takes the first rating as the weakest card and the last as
  // the strongest.
  ratings.Sort(std::less());
  return ratings;
}

}  // namespace

TABLE_CHECK(Classes) {
  const auto& classes = tables.classTable;
  // The last member of the enum doubles as the number of classes, so a class added to the table or
  // to the enum alone fails here.
  REQUIRE(classes.Count() == +Zez::UserClass::SuperChamp);
  check.Numbered(classes, &Class::ClassId);
  check.Rising(classes, &Class::ClassOpenTrophy, "ClassOpenTrophy");
  check.Each(classes, [&](const Class& row) {
    // The first class is open from the start. Any other opens one above a multiple of TrophyStep,
    // so that the limit just below it is a whole step: 401 passes and leaves 400 as the limit,
    // while 400 or 450 fails.
    REQUIRE(row.ClassId == 1 ? row.ClassOpenTrophy == 0 : row.ClassOpenTrophy % TrophyStep == 1);
    // A defeat may leave both trophies and gold at 0, but a win has to pay more gold than a defeat
    // does.
    REQUIRE(row.WinTrophy > 0 && row.DefeatTrophy >= 0 && row.WinGold > row.DefeatGold && row.DefeatGold >= 0);
    for (int text : {row.ClassNumberId, row.ClassNameId, row.ClassGroupNameId}) check.HasText(text);
    check.HasPicture("Texture/LeagueEmblem/", row.ClassResource);
    check.HasPicture("Texture/LeagueEmblem/", row.ClassGroupResource);
    // Comparing each row with the first one of its group is enough to show that the whole group
    // has one name.
    REQUIRE(classes.First(&Class::ClassGroup, row.ClassGroup)->ClassGroupNameId == row.ClassGroupNameId);
    for (int box : {row.RewardBoxBasicId1, row.RewardBoxBasicId2, row.RewardBoxBasicId3, row.RewardBoxBasicId4,
                    row.RewardBoxBasicId5}) {
      CheckItem(check, Zez::ItemType::RewardBox, box);
    }
  });
}

TABLE_CHECK(TrophyRoad) {
  check.Rising(tables.rewardTrophyTable, &RewardTrophy::TrophyCount, "TrophyCount");
  check.Each(tables.rewardTrophyTable, [&](const RewardTrophy& milestone) {
    const Row<Class> next = tables.classTable.Get(milestone.ClassId + 1);
    // Together with the next condition, this holds a milestone inside its own class: if that opens
    // at 401 and the next at 801, counts from 401 to 800 pass.
    REQUIRE(milestone.TrophyCount >= tables.classTable.Get(milestone.ClassId)->ClassOpenTrophy);
    // Nobody reaches the last class: it only sets the limit of the one before.
    REQUIRE(next && milestone.TrophyCount < next->ClassOpenTrophy);
    CheckItem(check, milestone.ItemType, milestone.RewardId);
    // The sale is optional, and None marks a milestone without one, whose SaleBasicId is then not
    // looked at.
    if (milestone.SaleItemType != Zez::ItemType::None) CheckItem(check, milestone.SaleItemType, milestone.SaleBasicId);
  });
}

TABLE_CHECK(LeagueGrades) {
  // As with the classes, the value of the enum's last member is the number of rows, and the table
  // and the enum must grow together.
  REQUIRE(tables.myLeagueGradeTable.Count() == +Zez::LeagueGrade::Diamond3);
  check.Numbered(tables.myLeagueGradeTable, &MyLeagueGrade::MyLeagueGradeId);
  check.Each(tables.myLeagueGradeTable, [&](const MyLeagueGrade& grade) {
    check.HasText(grade.GradeNameId);
    check.HasPicture("Texture/RankEmblem/", grade.GradeEmblemResource);
    for (int reward : {grade.RankingRewardId1St, grade.RankingRewardId2Nd, grade.RankingRewardId3Rd,
                       grade.RankingRewardIdTop10Per, grade.RankingRewardIdTop50Per, grade.RankingRewardIdTop100Per}) {
      CheckReward(check, tables, reward);
    }
    const auto bonuses = tables.myLeagueGradeBonusTable.GetLeagueBonus(+grade.MyLeagueGradeId);
    check.InRange("the number of bonuses", bonuses.Count(), 1, MostBonusesShown);
    // Being present is not enough for the gold bonus: the order in which GetLeagueBonus gives the
    // rows counts.
    REQUIRE(bonuses[0]->BonusType == GoldBonusType);
  });
  // The pair has to be unique. A type may come back in another grade, but not twice in the same
  // one.
  check.Unique(tables.myLeagueGradeBonusTable, &MyLeagueGradeBonus::MyLeagueGradeId, &MyLeagueGradeBonus::BonusType);
  check.Each(tables.myLeagueGradeBonusTable, [&](const MyLeagueGradeBonus& bonus) {
    check.InRange("BonusType", bonus.BonusType, 1, BonusTypes);
    REQUIRE(bonus.BonusRatio >= 0 && bonus.BonusRatioRound >= 0);
  });
}

TABLE_CHECK(Rankings) {
  check.Each(tables.rankingRewardTable, [&](const RankingReward& reward) {
    CheckItem(check, reward.ItemType, reward.BasicId);
    REQUIRE(reward.Count > 0);
  });
  check.Rising(tables.globalRankingTable, &GlobalRanking::Ranking, "Ranking");
  check.Each(tables.globalRankingTable, [&](const GlobalRanking& band) {
    check.HasPicture("Texture/GlobalEmblem/", band.GlobalEmblemResource);
    CheckReward(check, tables, band.RankingRewardId);
  });
  check.Rising(tables.worldRankingTable, &WorldRanking::Ranking, "Ranking");
  check.Each(tables.worldRankingTable,
             [&](const WorldRanking& band) { CheckReward(check, tables, band.RankingRewardId); });
}

TABLE_CHECK(WorldLeagues) {
  const auto& leagues = tables.worldLeagueBasicTable;
  check.Numbered(leagues, &WorldLeagueBasic::WorldLeagueBasicId);
  // A new class announces only one.
  check.Unique(leagues, &WorldLeagueBasic::OpenClassId);
  check.Each(leagues, [&](const WorldLeagueBasic& league) {
    check.HasText(league.WorldLeagueNameId);
    check.HasPicture("Texture/WorldLeague/", league.WorldLeagueResource);
    // This prefix ends inside a file name: a league with the resource "A" needs a picture
    // RewardTrophy_A besides its own A in the folder above.
    check.HasPicture("Texture/ClassTrophy/RewardTrophy_", league.WorldLeagueResource);
    check.HasPicture("Texture/WorldFlags/", league.Nation);
    REQUIRE(tables.classTable.Get(league.OpenClassId));
    REQUIRE(league.CoolTimeAd > 0 && league.CoolTimeAd < league.CoolTime);
    REQUIRE(league.TotalMatch > 0 && league.CoolDownGem > 0 && league.AwardsClover > 0);
    // Counted from the rows of the teams, not taken from WholeTeam, so that the two tables are
    // held against each other below. With the limits and the even number, 4 and 6 teams pass and 5
    // fail.
    const int teams =
        tables.worldLeagueTeamTable.All(&WorldLeagueTeam::WorldLeagueBasicId, league.WorldLeagueBasicId).Count();
    check.InRange("WholeTeam", teams, FewestWorldLeagueTeams, MostWorldLeagueTeams);
    REQUIRE(teams == league.WholeTeam && teams % 2 == 0);  // All play on each day.
    check.InRange("RequirePlayerCount", league.RequirePlayerCount, 1, MostPlayersAbroad);
  });
}

TABLE_CHECK(WorldLeagueTeams) {
  const auto& teams = tables.worldLeagueTeamTable;
  // Worked out once for the whole table, since it rates and sorts the batters.
  const List<int> ratings = RatingsOfBatters(tables);
  // Only the bench can be sent, and a new player's holds the weakest cards.
  REQUIRE(teams[0]->RequireOvr <= ratings[0]);
  check.Unique(teams, &WorldLeagueTeam::WorldLeagueTeamId);
  check.Each(teams, [&](const WorldLeagueTeam& team) {
    for (int text : {team.TeamNameId, team.ScriptReady1, team.ScriptReady2}) check.HasTextTaking(text, 0);
    check.HasPicture("Texture/TeamLogo/Icon_Club", team.LogoResource);
    CheckItem(check, Zez::ItemType::Uniform, team.UniformBasicId);
    // The number of players to send belongs to the league, not to the team, and scales both bounds
    // of MaxRewardOvr.
    const int slots = tables.worldLeagueBasicTable.Get(team.WorldLeagueBasicId)->RequirePlayerCount;
    // A team that asked for more than the best batter's rating could be sent nobody.
    check.InRange("RequireOvr", team.RequireOvr, 1, ratings.Last());
    // This is a sum over the players sent. With 3 slots, a RequireOvr of 60 and a best batter of
    // 95, it may run from 181 to 285: above what the weakest allowed players bring, and within
    // reach of the strongest.
    check.InRange("MaxRewardOvr", team.MaxRewardOvr, slots * team.RequireOvr + 1, slots * ratings.Last());
  });
}
