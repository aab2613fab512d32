// The leagues abroad: their teams ask for players, who play a season there and bring home its rewards.
#include "localserver/features/modes/WorldLeagues.h"

#include <numeric>
#include <set>

#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/SeasonAbroad.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/ConstantTable.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/Rating.h"
#include "tables/economy/UniformTables.h"
#include "tables/modes/WorldLeagueTables.h"

namespace LocalServer {
namespace {

using LeagueRow = Row<QuintaroTable::WorldLeagueBasic>;
using TeamRow = Row<QuintaroTable::WorldLeagueTeam>;
using RewardMap = Map<WorldLeagueRewardType, Ref<WorldLeagueReward>>;

// The client's rating of a card: with its bonus stats and what it wears.

int WornFor(StatusType stat, const Player& card, int32_t uniformId) {
  int sum = 0;
  for (const auto& bonus : Tables().uniformStatusTable.GetUniformStatList(uniformId)) {
    if (bonus->StatusType == +stat) sum = bonus->UpStatusValue;
  }
  const auto costume = Tables().costumeBasicTable.GetData(card.EquippedCostume);
  if (!costume) return sum;
  for (const auto& bonus : Tables().costumeStatusTable.GetData(costume->CostumeStatusId)) {
    if (bonus->StatusType == +stat) sum += bonus->Value;
  }
  return sum;
}

// Each stat is the level's value from the table plus the card's bonus plus what is worn: 50, 4 and
// 3 count as 57. BenchFor and Depart both measure with this, so offers and departures use one
// scale. Type decides the cast and must agree with the card's class.
int RatingOfCard(Call& call, const Player& card) {
  using enum StatusType;
  const int32_t uniform = call.account->Kept<Profile>()->UniformId;
  auto worn = [&](StatusType stat) { return WornFor(stat, card, uniform); };
  if (card.Type == ItemType::Batter) {
    const auto level = Tables().batterTable.GetBatter(card.BasicId, card.Level);
    const BatterStatus& bonus = *static_cast<const Batter&>(card).Status;
    return int(RatingOf(BatterStatus(
        level->Power + bonus.Power + worn(Power), level->Contact + bonus.Contact + worn(Contact),
        level->Agility + bonus.Agility + worn(Agility), level->Defence + bonus.Defence + worn(BatterDefence),
        level->Throwing + bonus.Throwing + worn(Throwing))));
  }
  const auto level = Tables().pitcherTable.GetPitcher(card.BasicId, card.Level);
  const PitcherStatus& bonus = *static_cast<const Pitcher&>(card).Status;
  return int(RatingOf(PitcherStatus(
      level->Control + bonus.Control + worn(Control), level->BallPower + bonus.BallPower + worn(BallPower),
      level->BallVelocity + bonus.BallVelocity + worn(BallVelocity),
      level->BallAngle + bonus.BallAngle + worn(BallAngle), level->Defence + bonus.Defence + worn(PitcherDefence))));
}

// The leagues and their teams.

bool IsOpen(Call& call, const LeagueRow& row) {
  return row->Enable && +call.account->Kept<Career>()->Class >= row->OpenClassId;
}

LeagueRow NeedLeague(Call& call, int32_t id) {
  const LeagueRow row = Tables().worldLeagueBasicTable.Get(id);
  if (!row || !IsOpen(call, row)) Refuse(Result::WorldLeagueNotExists);
  return row;
}

// Finds the account's record of a league or adds an empty one, so the result is never null. Even a
// mere listing leaves a record behind, with DayOfOffer at -1 so that the first look at its teams
// draws them.
Ref<LeagueAbroad> StandingIn(Call& call, int32_t leagueId) {
  List<Ref<LeagueAbroad>>& leagues = call.account->Kept<Travels>()->Leagues;
  const auto known = leagues.Find([=](const auto& league) { return league->LeagueId == leagueId; });
  if (known) return known;
  leagues.Add(New<LeagueAbroad>(LeagueAbroad{.LeagueId = leagueId}));
  return leagues.Last();
}

// With its reward still to be collected.
Ref<LeagueAbroad> NeedTour(Call& call, int32_t leagueId) {
  const auto league = StandingIn(call, NeedLeague(call, leagueId)->WorldLeagueBasicId);
  if (!league->Running) Refuse(Result::WorldLeagueNotDispatched);
  return league;
}

// The full gifts, the clovers for a single award and the title's prize. What is really paid is
// worked out in ComeHome, where the clovers are multiplied by the awards won.
RewardMap RewardsOf(const QuintaroTable::WorldLeagueBasic& league) {
  // League ids count from 1 and the content list from 0, so league 3 reads entry 2. The list must
  // keep the order of the ids without gaps.
  const LeaguePrizes& prizes = Content<WorldLeagueRules>().Leagues[league.WorldLeagueBasicId - 1];
  auto reward = [](const List<Prize>& all) { return New<WorldLeagueReward>(AsItems(all)); };
  return {{WorldLeagueRewardType::Ovr, reward(prizes.Gifts)},
          {WorldLeagueRewardType::Award, reward({Clovers(league.AwardsClover)})},
          {WorldLeagueRewardType::Championship, reward({prizes.Title})}};
}

// Cards that could leave at once for such a team.
std::vector<CardFacts> BenchFor(Call& call, const QuintaroTable::WorldLeagueTeam& team) {
  std::vector<CardFacts> bench;
  auto add = [&](const auto& cards) {
    for (const auto& card : cards) {
      // The line-up and the tours in all leagues rule out a card here just as in CheckGuests. If
      // the two differed, a team could ask for players who would then be refused.
      const bool isBusy =
          call.account->Kept<LineUp>()->Has(card->BasicId) || call.account->Kept<Travels>()->Has(card->BasicId);
      if (!isBusy && RatingOfCard(call, *card) >= team.RequireOvr) bench.push_back(FactsOf(card->BasicId));
    }
  };
  add(call.account->Kept<Collection>()->Batters);
  add(call.account->Kept<Collection>()->Pitchers);
  return bench;
}

// First positions that the given cards could fill, then any. Never one twice.
List<PositionType> DrawVacancies(int count, std::vector<CardFacts> bench, Dice& dice) {
  using enum PositionType;
  auto wanted = List<PositionType>::Empty();
  // Take removes the card it draws, so the loop ends with the bench at the latest. Two shortstops
  // who bat and one pitcher give SS, DH and the pitcher's position, in whatever order they are
  // drawn; a third shortstop would add nothing.
  while (!bench.empty() && wanted.Count() < count) {
    const CardFacts card = dice.Take(bench);
    if (!wanted.Contains(card.position)) {
      wanted.Add(card.position);
    } else if (card.type == ItemType::Batter && !wanted.Contains(DH)) {
      wanted.Add(DH);
    }
  }
  // DH is missing here, so it is asked for only when a card on the bench can fill it. With an
  // empty bench there are ten positions to draw from, which bounds count.
  std::vector<PositionType> others = {C, B1, B3, B2, SS, LF, CF, RF, SP, RP};
  std::erase_if(others, [&](PositionType position) { return wanted.Contains(position); });
  while (wanted.Count() < count) wanted.Add(dice.Take(others));
  wanted.Sort(std::less());
  return wanted;
}

// Of the vacancies that DrawVacancies could make, one for each of these cards as far as they differ.
int PlacesFor(const std::vector<CardFacts>& bench) {
  // Three shortstops who bat and one pitcher make SS, DH and the pitcher's position, so 3,
  // whatever the order of the cards. The rule for DH must stay the same as in DrawVacancies, or
  // teams would count as in reach with vacancies that nobody can fill.
  std::set<PositionType> places;
  for (const CardFacts& card : bench) {
    const bool isFirst = places.insert(card.position).second;
    if (!isFirst && card.type == ItemType::Batter) places.insert(PositionType::DH);
  }
  return int(places.size());
}

std::vector<TeamRow> TeamsIn(const QuintaroTable::WorldLeagueBasic& league) {
  return Tables()
      .worldLeagueTeamTable.All(&QuintaroTable::WorldLeagueTeam::WorldLeagueBasicId, league.WorldLeagueBasicId)
      .ToVector();
}

// Those whose demands the player's bench can meet.
std::vector<TeamRow> TeamsInReach(Call& call, const QuintaroTable::WorldLeagueBasic& league) {
  std::vector<TeamRow> teams = TeamsIn(league);
  std::erase_if(teams,
                [&](const TeamRow& team) { return PlacesFor(BenchFor(call, *team)) < league.RequirePlayerCount; });
  return teams;
}

// Some of them are hiring, and the first of those asks for whom the player can spare.
void DrawTeams(Call& call, const LeagueRow& row, LeagueAbroad& league) {
  Dice dice = Dice::Of(call);
  league.DayOfOffer = Current(call, Cycle::Day).number;
  league.Teams = {};
  std::vector<TeamRow> others = TeamsIn(*row);
  const std::vector<TeamRow> inReach = TeamsInReach(call, *row);
  // While this is false, ListTeamsAbroad looks again for a team in reach and draws anew once there
  // is one, on the same day too.
  league.IsInReach = !inReach.empty();
  const TeamRow first = dice.Pick(league.IsInReach ? inReach : others);
  std::erase_if(others, [&](const TeamRow& team) { return team->WorldLeagueTeamId == first->WorldLeagueTeamId; });

  auto add = [&](const TeamRow& team, const List<PositionType>& positions) {
    league.Teams.Add(New<Vacancies>(Vacancies{.TeamId = team->WorldLeagueTeamId, .Positions = positions}));
  };
  // For a team in reach the bench alone yields enough positions, so each vacancy has a card that
  // can fill it. Otherwise the rest are drawn from any position.
  add(first, DrawVacancies(row->RequirePlayerCount, BenchFor(call, *first), dice));
  // The first team is already hiring, hence 1 less. With TeamsHiring at 3 and five others, hiring
  // runs 2, 1, 0, -1, -2: two more teams get vacancies and the remaining three are listed with
  // none, which Depart refuses.
  for (int hiring = Content<WorldLeagueRules>().TeamsHiring - 1; !others.empty(); --hiring) {
    const TeamRow team = dice.Take(others);
    add(team, hiring > 0 ? DrawVacancies(row->RequirePlayerCount, {}, dice) : List<PositionType>());
  }
  league.Teams.Sort([](const auto& a, const auto& b) { return a->TeamId < b->TeamId; });
}

List<Ref<Zez::WorldLeagueTeam>> TellTeams(const LeagueAbroad& league) {
  auto teams = List<Ref<Zez::WorldLeagueTeam>>::Empty();
  for (const auto& offer : league.Teams) {
    teams.Add(New<Zez::WorldLeagueTeam>(
        Zez::WorldLeagueTeam{.TeamId = offer->TeamId,
                             .RequiredPositions = offer->Positions.Clone(),
                             .AllPlayers = RosterAbroad(*Tables().worldLeagueTeamTable.Get(offer->TeamId)),
                             .Rewards = RewardsOf(*Tables().worldLeagueBasicTable.Get(league.LeagueId))}));
  }
  return teams;
}

void ListWorldLeagues(Call& call, const WorldLeagueInfoGetReq&, WorldLeagueInfoGetRes& answer) {
  for (const auto& row : Tables().worldLeagueBasicTable.All(&QuintaroTable::WorldLeagueBasic::Enable, true)) {
    const auto info = New<WorldLeagueInfo>(
        WorldLeagueInfo{.BasicId = row->WorldLeagueBasicId,
                        .State = IsOpen(call, row) ? WorldLeagueState::Ready : WorldLeagueState::Locked});
    // A running tour replaces Ready or Locked. From End on the state is Rewardable, the same
    // moment from which ComeHome accepts the tour.
    if (const auto tour = StandingIn(call, row->WorldLeagueBasicId)->Running) {
      info->State = tour->End > call.now ? WorldLeagueState::Dispatching : WorldLeagueState::Rewardable;
      info->RewardRemainTime = std::max(tour->End - call.now, TimeSpan::Zero());
      info->DispatchTeamId = tour->TeamId;
      info->DispatchPlayers = tour->Players.Clone();
      info->Rewards = RewardsOf(*row);
    }
    answer.WorldLeagueInfos.Add(info);
  }
}

// Each day other teams are hiring, and once more when the player has found enough players for any of them.
void ListTeamsAbroad(Call& call, const WorldLeagueDetailInfoGetReq& request, WorldLeagueDetailInfoGetRes& answer) {
  const LeagueRow row = NeedLeague(call, request.WorldLeagueBasicId);
  const auto league = StandingIn(call, row->WorldLeagueBasicId);
  // The second reason falls away once a draw has found a team in reach. It is examined only if the
  // day is the same and the flag is false, as it means rating the whole bench for each team.
  const bool isOutdated = league->DayOfOffer != Current(call, Cycle::Day).number ||
                          (!league->IsInReach && !TeamsInReach(call, *row).empty());
  if (!league->Running && isOutdated) DrawTeams(call, row, *league);
  answer.Teams = TellTeams(*league);
}

void ListOtherTeams(Call& call, const WorldLeagueRefreshGetReq& request, WorldLeagueRefreshGetRes& answer) {
  const LeagueRow row = NeedLeague(call, request.WorldLeagueBasicId);
  const auto league = StandingIn(call, row->WorldLeagueBasicId);
  // Refused before Pay, so that no advert is spent while a tour runs.
  if (league->Running) Refuse(Result::InvalidParameter);
  Pay(call, PriceType::AD, 1, Result::InvalidTime);
  DrawTeams(call, row, *league);
  answer.Teams = TellTeams(*league);
}

// Sending players, and calling them back.

// One for each vacancy, in any order. A batter who finds his own taken may bat for the pitcher.
void CheckGuests(Call& call, const QuintaroTable::WorldLeagueTeam& team, const Vacancies& vacancies, const Tour& tour) {
  // With equal numbers, a vacancy found for each guest also means a guest for each vacancy. Depart
  // has refused empty offers, so there is at least one rating, which the minimum at the end relies
  // on.
  if (tour.Players.Count() != vacancies.Positions.Count()) Refuse(Result::InvalidParameter);
  List<PositionType> open = vacancies.Positions.Clone();
  for (const int32_t id : tour.Players) {
    // The tour being checked is not yet in Running, so Has does not mistake these guests for
    // players already away.
    if (call.account->Kept<LineUp>()->Has(id) || call.account->Kept<Travels>()->Has(id) ||
        std::ranges::count(tour.Players, id) > 1) {
      Refuse(Result::InvalidParameter);
    }
    const CardFacts card = FactsOf(id);
    // His own position is tried first, and DH only if that is gone. With SS and DH open, two
    // shortstops who bat take one each, while a third finds nothing and is refused.
    const bool fits = open.Remove(card.position) || (card.type == ItemType::Batter && open.Remove(PositionType::DH));
    if (!fits) Refuse(Result::InvalidParameter);
  }
  if (std::ranges::min(tour.Ratings) < team.RequireOvr) Refuse(Result::InvalidParameter);
}

// Checks everything first and sets the tour running last. The parameter time names the column that
// holds the duration in seconds, so 3600 there ends the season an hour from now.
void Depart(Call& call, int32_t teamId, const List<int32_t>& players, int32_t QuintaroTable::WorldLeagueBasic::*time) {
  const TeamRow team = Tables().worldLeagueTeamTable.Get(teamId);
  if (!team) Refuse(Result::WorldLeagueTeamNotExists);
  const LeagueRow row = NeedLeague(call, team->WorldLeagueBasicId);
  const int games = call.account->Kept<LeagueStanding>()->GamesPlayed();
  if (games < ConstantTable::Values().ChallengeOpen_WorldLeague) Refuse(Result::WorldLeagueNotExists);
  const auto league = StandingIn(call, row->WorldLeagueBasicId);
  // Nothing is drawn here. What ListTeamsAbroad or ListOtherTeams drew last holds until one of
  // them draws again, even past the end of the day.
  const auto offer = league->Teams.Find([=](const auto& one) { return one->TeamId == teamId; });
  if (!offer || offer->Positions.empty() || league->Running) Refuse(Result::WorldLeagueTeamNotExists);

  const auto travels = call.account->Kept<Travels>();
  const auto tour = New<Tour>(Tour{.TeamId = teamId, .Players = players.Clone(), .Start = call.now});
  // The ratings are taken down now and decide the gifts in GrantGifts, so a change of uniform
  // during the season has no effect on them.
  for (const int32_t id : players) {
    const auto card = call.account->Kept<Collection>()->Find(id);
    if (!card) Refuse(Result::PlayerNotOwned);
    tour->Ratings.Add(RatingOfCard(call, *card));
  }
  CheckGuests(call, *team, *offer, *tour);
  // Counted up only after the checks, so the first tour gets number 1 and a refused one uses none.
  tour->Number = ++travels->Tours;
  tour->End = call.now + TimeSpan::FromSeconds((*row).*time);
  // From here on Travels::Has finds the guests, which keeps them out of other tours and makes
  // CardToGrow refuse them.
  league->Running = tour;
}

void SendAbroad(Call& call, const WorldLeagueDispatchReq& request, WorldLeagueDispatchRes&) {
  Depart(call, request.WorldLeagueTeamId, request.PlayerBasicIds, &QuintaroTable::WorldLeagueBasic::CoolTime);
}

void SendByAdvert(Call& call, const WorldLeagueDispatchAdReq& request, WorldLeagueDispatchAdRes&) {
  Pay(call, PriceType::AD, 1, Result::InvalidTime);
  Depart(call, request.WorldLeagueTeamId, request.PlayerBasicIds, &QuintaroTable::WorldLeagueBasic::CoolTimeAd);
}

// A season that has just ended pays.
void CallBack(Call& call, const WorldLeagueDispatchCancelReq& request, WorldLeagueDispatchCancelRes&) {
  const auto league = NeedTour(call, request.WorldLeagueBasicId);
  // The exact opposite of the test in ComeHome: at End itself the season can no longer be called
  // back but can already be collected.
  if (league->Running->End <= call.now) Refuse(Result::WorldLeagueNotDispatched);
  league->Running = {};
}

// The season and its end.

void TellSeason(Call& call, const WorldLeagueProcessingReq& request, WorldLeagueProcessingRes& answer) {
  const auto tour = NeedTour(call, request.WorldLeagueBasicId)->Running;
  const int days = Tables().worldLeagueBasicTable.Get(request.WorldLeagueBasicId)->TotalMatch;
  // The part of the time gone by is the part of the matches played: 6 hours into a season of 24
  // give 0.25, so 25 of 100 matches. At the end it would be 100, but the clamp stops at 99, and
  // ComeHome tells the full season.
  const double share = (call.now - tour->Start).TotalSeconds() / (tour->End - tour->Start).TotalSeconds();
  const SeasonAbroad season(call.account->Suid, *tour, std::clamp(int(share * days), 0, days - 1));
  const WorldLeagueTeamResult& ours = season.Ours();
  answer.ProcessingInfo = New<WorldLeagueProcessingInfo>(WorldLeagueProcessingInfo{.Rank = ours.Rank,
                                                                                   .Win = ours.Win,
                                                                                   .Draw = ours.Draw,
                                                                                   .Lose = ours.Lose,
                                                                                   .TotalMatch = days,
                                                                                   .AwardPlayers = season.leaders});
}

// The client's countdown ends a moment after ours, so this also takes a season that has just ended, for nothing.
void FinishForGems(Call& call, const WorldLeagueImmediateCommitReq& request, WorldLeagueImmediateCommitRes&) {
  const auto tour = NeedTour(call, request.WorldLeagueBasicId)->Running;
  const LeagueRow row = Tables().worldLeagueBasicTable.Get(request.WorldLeagueBasicId);
  Pay(call, Gems(WorldLeagueEx::GemsToFinish(*row, tour->End - call.now)),
      Result::WorldLeagueCommitInsufficientPayment);
  // Moves a future End to now and leaves a past one alone. The reward is not paid here; the tour
  // now meets the test of ComeHome, which collects it.
  tour->End = std::min(tour->End, call.now);
}

bool IsOurs(const Tour& tour, const WorldLeagueAwardPlayer& award) {
  return award.TeamId == tour.TeamId && tour.Players.Contains(award.BasicId);
}

// Runs when the reward is collected, so a tour that was called back reports nothing. Three players
// with the title and two awards make seven reports: one for the tour, three for positions, one for
// the title and two for awards.
void ReportTour(Call& call, const Tour& tour, const SeasonAbroad& season) {
  Report(call, AchievementType::WorldLeagueDispatch);
  for (const int32_t id : tour.Players) Report(call, WorldLeagueEx::DeedOfSending(FactsOf(id).position));
  if (season.Ours().Rank == 1) Report(call, AchievementType::WorldLeagueChapionShip);
  for (const auto& award : season.leaders) {
    if (IsOurs(tour, *award)) Report(call, WorldLeagueEx::DeedOfWinning(award->Type));
  }
}

// Packs are opened, so that the reward's own screen shows the cards.
Ref<RewardData> GrantGifts(Call& call, const Tour& tour) {
  const TeamRow team = Tables().worldLeagueTeamTable.Get(tour.TeamId);
  const auto all = New<RewardData>(RewardData{call.account->Wallet, List<Ref<Item>>::Empty(), {}, {}});
  // Each gift is a copy, so changing its count leaves the shared content as it is.
  for (Prize gift : Content<WorldLeagueRules>().Leagues[team->WorldLeagueBasicId - 1].Gifts) {
    gift.Count = WorldLeagueEx::EarnedOf(gift.Count, tour.RatingsInAll(), *team);
    if (gift.Count == 0) continue;
    const Ref<RewardData> granted = GrantOpened(call, gift);
    for (const auto& item : granted->Items) all->Items.Add(item);
  }
  return all;
}

void ComeHome(Call& call, const WorldLeagueCompleteReq& request, WorldLeagueCompleteRes& answer) {
  const auto league = NeedTour(call, request.WorldLeagueBasicId);
  // A copy, because Running is emptied below while the tour is still needed for the reports, the
  // answer and the gifts.
  const Tour tour = *league->Running;
  if (tour.End > call.now) Refuse(Result::WorldLeagueCompleteFailed);
  const LeagueRow row = Tables().worldLeagueBasicTable.Get(league->LeagueId);
  const SeasonAbroad season(call.account->Suid, tour, row->TotalMatch);
  league->Running = {};
  // Makes the next ListTeamsAbroad draw new teams, even on the day of the last draw.
  league->DayOfOffer = -1;
  ReportTour(call, tour, season);

  answer.WorldLeagueTeamId = tour.TeamId;
  answer.WorldLeagueTeamResults = season.standings;
  answer.AwardPlayers = season.leaders;
  answer.Reward = GrantGifts(call, tour);
  // Cloned before the bonuses are paid: they add to the same Items, and the entry for the gifts
  // must not show them.
  const auto gifts = New<WorldLeagueResultReward>(WorldLeagueResultReward{true, answer.Reward->Items.Clone()});

  // Counts awards and not players, so one player who leads in two of them earns the clovers twice:
  // 2 times 50 make 100.
  const int awards = std::ranges::count_if(season.leaders, [&](const auto& award) { return IsOurs(tour, *award); });
  const bool isChampion = season.Ours().Rank == 1;
  // What is earned goes into the common reward as granted, while the returned entry names the
  // prize itself. What is not earned still gets an entry, marked false and empty.
  auto bonus = [&](bool earned, const Prize& prize) {
    const auto told = New<WorldLeagueResultReward>(WorldLeagueResultReward{earned, List<Ref<Item>>::Empty()});
    if (!earned) return told;
    const Ref<RewardData> granted = Grant(call, {prize});
    for (const auto& item : granted->Items) answer.Reward->Items.Add(item);
    for (const auto& box : granted->StorageItems) answer.Reward->StorageItems.Add(box);
    told->Items.Add(prize.AsItem());
    return told;
  };
  answer.WorldLeagueRewards = {
      {WorldLeagueRewardType::Ovr, gifts},
      {WorldLeagueRewardType::Award, bonus(awards > 0, Clovers(awards * row->AwardsClover))},
      {WorldLeagueRewardType::Championship,
       bonus(isChampion, Content<WorldLeagueRules>().Leagues[row->WorldLeagueBasicId - 1].Title)}};
}

SERVE(ListWorldLeagues, ListTeamsAbroad, ListOtherTeams, SendAbroad, SendByAdvert, CallBack, TellSeason, FinishForGems,
      ComeHome)

}  // namespace

int Tour::RatingsInAll() const { return std::reduce(Ratings.begin(), Ratings.end()); }

// A season that is over but not collected still holds its players, since Running is emptied only
// by ComeHome and CallBack.
bool Travels::Has(int32_t cardId) const {
  return std::ranges::any_of(
      Leagues, [=](const auto& league) { return league->Running && league->Running->Players.Contains(cardId); });
}

}  // namespace LocalServer
