/*
 * Works out a season in a league abroad from the account's id, the tour and the number of days, by
 * seeded dice, so that the same input gives the same season. The constructor fills the standings
 * with the teams of the league, plays the days and ranks the teams, then names a leader for each
 * award. The guests count twice: their ratings lift their team's strength in each game, and they
 * stand among the contenders for the awards.
 */
#include "localserver/features/modes/SeasonAbroad.h"

#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "tables/modes/WorldLeagueTables.h"

namespace LocalServer {
namespace {

const WorldLeagueRules& Rules() { return Content<WorldLeagueRules>(); }

Row<QuintaroTable::WorldLeagueTeam> RowOfTeam(int32_t id) { return Tables().worldLeagueTeamTable.Get(id); }

// If another guest has it already, the designated hitter's.
int PlaceFor(PositionType position, const List<Ref<WorldLeaguePlayer>>& roster) {
  auto placeOf = [&](PositionType wanted) {
    return roster.IndexWhere([=](const auto& one) { return one->PositionType == wanted; });
  };
  // The index holds only for the roster as it is now, so it must be looked up anew after each
  // removal.
  return placeOf(position) >= 0 ? placeOf(position) : placeOf(PositionType::DH);
}

}  // namespace

List<Ref<WorldLeaguePlayer>> RosterAbroad(const QuintaroTable::WorldLeagueTeam& team) {
  return RosterOf<WorldLeaguePlayer>(*ComputerTeam(team.TeamOvr, Dice::For("WorldLeagueTeam", team.WorldLeagueTeamId)));
}

// The tour is held by reference and must outlive this object. The number of days is not part of
// the seeds, so a longer season repeats the earlier games and adds to them. The awards have dice
// of their own, which the number of games does not shift.
SeasonAbroad::SeasonAbroad(int64_t suid, const Tour& tour, int days) : tour(tour) {
  const int32_t league = RowOfTeam(tour.TeamId)->WorldLeagueBasicId;
  for (const auto& row :
       Tables().worldLeagueTeamTable.All(&QuintaroTable::WorldLeagueTeam::WorldLeagueBasicId, league)) {
    standings.Add(New<WorldLeagueTeamResult>(WorldLeagueTeamResult{.TeamId = row->WorldLeagueTeamId}));
  }
  PlayGames(Dice::For("WorldLeagueGames", suid, tour.Number), days);
  NameLeaders(Dice::For("WorldLeagueAwards", suid, tour.Number), days);
}

const WorldLeagueTeamResult& SeasonAbroad::Ours() const {
  return *standings.Find([this](const auto& team) { return team->TeamId == tour.TeamId; });
}

// The last team stays in its place and the others move round it, so that all meet equally often.
void SeasonAbroad::PlayGames(Dice dice, int days) {
  // The number of teams must be even, or the middle place would meet itself. With six teams, day 0
  // pairs 0-5, 1-4 and 2-3, and day 1 pairs 1-5, 2-0 and 3-4. Sorting has to wait until all days
  // are played, because the pairing goes by place in the list.
  const int last = standings.Count() - 1;
  for (int day = 0; day < days; ++day) {
    auto at = [&](int place) { return standings[place == last ? last : (place + day) % last]; };
    for (int game = 0; game <= last / 2; ++game) Play(*at(game), *at(last - game), dice.Share());
  }
  // By the rate that the table shows, where ties do not count.
  auto record = [](const auto& team) {
    // The lower bound of 1 avoids dividing by zero when there are only ties. Equal rates go by
    // wins less losses, so 6-4 stands above 3-2.
    return std::pair(double(team->Win) / std::max(team->Win + team->Lose, 1), team->Win - team->Lose);
  };
  standings.Sort([&](const auto& a, const auto& b) { return record(a) > record(b); });
  for (int rank = 1; const auto& team : standings) team->Rank = rank++;
}

void SeasonAbroad::Play(WorldLeagueTeamResult& home, WorldLeagueTeamResult& away, double luck) const {
  const WorldLeagueRules& rules = Rules();
  const double edge = rules.EdgePerPoint * (StrengthOf(home) - StrengthOf(away));
  const double chance = std::clamp<double>(0.5 + edge, rules.LongestOdds, 1 - rules.LongestOdds);
  if (luck < rules.TieShare) {
    ++home.Draw;
    ++away.Draw;
  } else {
    // One draw decides both the tie and the winner, so what lies above TieShare is stretched to 0
    // to 1 again. With a TieShare of 0.1, a luck of 0.55 becomes 0.5, and the home team wins if
    // its chance is above that.
    const bool homeWins = (luck - rules.TieShare) / (1 - rules.TieShare) < chance;
    ++(homeWins ? home : away).Win;
    ++(homeWins ? away : home).Lose;
  }
}

double SeasonAbroad::StrengthOf(const WorldLeagueTeamResult& team) const {
  const auto row = RowOfTeam(team.TeamId);
  if (team.TeamId != tour.TeamId) return row->TeamOvr;
  constexpr int Percent = 100;
  return row->TeamOvr +
         double(Rules().LiftOfGuests) * WorldLeagueEx::EarnedOf(Percent, tour.RatingsInAll(), *row) / Percent;
}

// A guest takes the place of the team's own player, and the crowd's heart.
std::vector<SeasonAbroad::Contender> SeasonAbroad::Contenders() const {
  std::vector<Contender> all;
  for (const auto& team : standings) {
    const auto row = RowOfTeam(team->TeamId);
    List<Ref<WorldLeaguePlayer>> roster = RosterAbroad(*row);
    for (int i = 0; team->TeamId == tour.TeamId && i < tour.Players.Count(); ++i) {
      const int32_t id = tour.Players[i], rating = tour.Ratings[i];
      const PositionType position = FactsOf(id).position;
      roster.RemoveAt(PlaceFor(position, roster));
      // Squaring the rating favours strong players more than in proportion: 80 weighs four times
      // as much as 40.
      all.push_back({team->TeamId, id, 0, position, rating * rating * Rules().FameOfGuests});
    }
    for (const auto& one : roster) {
      // The team's own copy of a guest would win in the guest's name.
      if (team->TeamId == tour.TeamId && tour.Players.Contains(one->BasicId)) continue;
      all.push_back({team->TeamId, one->BasicId, one->BotStatusId, one->PositionType, row->TeamOvr * row->TeamOvr});
    }
  }
  return all;
}

void SeasonAbroad::NameLeaders(Dice dice, int days) {
  const std::vector<Contender> all = Contenders();
  // The kinds are counted up alongside the rules, so Awards must be in the order of
  // WorldLeagueAwardType.
  for (int kind = +WorldLeagueAwardType::Homerun; const AwardRules& award : Rules().Awards) {
    std::vector<int> weights;
    // Players in other positions get 0 instead of being left out, so that the drawn index still
    // fits the list of contenders.
    for (const Contender& one : all) weights.push_back(award.Positions.Contains(one.position) ? one.weight : 0);
    const Contender& leader = all[dice.Weighted(weights)];
    // Varies the figure from 0.9 to 1.1 times the usual. At 0.25 a game, 40 days and a form of 1,
    // the leader has 10.
    const double form = 0.9 + 0.2 * dice.Share();
    leaders.Add(New<WorldLeagueAwardPlayer>(leader.teamId, leader.basicId, leader.botStatusId,
                                            WorldLeagueAwardType(kind++), int(award.PerGame * form * days)));
  }
}

}  // namespace LocalServer
