/*
 * Drafts a whole team for a rating: nine batters, then the starters and the relievers. Draft
 * settles the rarities that suit the rating, hands out cards that are still free, and gives each
 * the level and rung nearest to it. ComputerTeam puts the cards into fielding, batting and
 * pitching order. Both draw from the same dice, so moving one draw changes the team that a given
 * seed yields.
 */
#include "localserver/rules/ComputerTeam.h"

#include "localserver/rules/Content.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/Rating.h"
#include "tables/match/BotRosterTables.h"

namespace LocalServer {
namespace {

using QuintaroTable::BotStatus;

struct TeamTier {
  int32_t FromRating{};
  List<Zez::Rarity> Uses;
  FIELDS(FromRating, Uses)
};

struct TeamRules {
  static constexpr char File[] = "ServerTeams";

  List<TeamTier> Tiers;
  FIELDS(Tiers)
};

// Of rows that are as near, the first.
template <class T>
Row<T> NearestTo(int rating, const List<Row<T>>& rows) {
  return std::ranges::min(rows.ToVector(), {}, [&](const Row<T>& row) { return std::fabs(RatingOf(*row) - rating); });
}

class Draft {
 public:
  Draft(int rating, Dice& dice, List<int32_t> others) : rating(rating), dice(dice), others(std::move(others)) {
    for (const TeamTier& tier : Content<TeamRules>().Tiers) {
      // The last tier whose FromRating is reached wins, so the tiers must stand in rising order. A
      // rating below them all gets the first tier.
      if (rating >= tier.FromRating || rarities.empty()) rarities = tier.Uses;
    }
  }

  Ref<Batter> NextBatter(PositionType position) {
    const auto card = NewBatter(Next(position));
    const auto levels = Tables().batterTable.All(&QuintaroTable::Batter::BatterBasicId, card->BasicId);
    Train(*card, NearestTo(rating, levels)->BatterLv);
    return card;
  }

  Ref<Pitcher> NextPitcher(PositionType position) {
    const auto card = NewPitcher(Next(position));
    const auto levels = Tables().pitcherTable.All(&QuintaroTable::Pitcher::PitcherBasicId, card->BasicId);
    Train(*card, NearestTo(rating, levels)->PitcherLv);
    return card;
  }

 private:
  std::vector<int> Fitting(PositionType position, int above, bool mayBeOthers) const {
    std::vector<int> fitting;
    for (const CardFacts& card : free) {
      // A designated hitter may be a batter of any position; other places need the card's own.
      // With above = 1, a card of rarity 4 fits when the tier uses 3.
      const bool plays = position == PositionType::DH ? card.type == ItemType::Batter : card.position == position;
      if (plays && rarities.Contains(Rarity(+card.rarity - above)) && (mayBeOthers || !others.Contains(card.basicId)))
        fitting.push_back(card.basicId);
    }
    return fitting;
  }

  // When the tier's own rarities have run out, one of those above steps in.
  int Next(PositionType position) {
    // The tries go from best to least fitting: the tier's rarities without the others, then one
    // rarity higher, and at last the tier's rarities with the others. Pick fails if even that
    // leaves nobody.
    std::vector<int> fitting = Fitting(position, 0, false);
    if (fitting.empty()) fitting = Fitting(position, 1, false);
    if (fitting.empty()) fitting = Fitting(position, 0, true);
    const int chosen = dice.Pick(fitting);
    // Keeps one card from standing in the team twice.
    std::erase_if(free, [&](const CardFacts& card) { return card.basicId == chosen; });
    return chosen;
  }

  void Train(Player& card, int level) const {
    const int rarity = +FactsOf(card.BasicId).rarity;
    // With steps for this rarity at card levels 10, 20 and 30, a card at level 20 has passed one,
    // since 20 is not below 20.
    auto isPassed = [&](const QuintaroTable::Upgrade& step) { return step.Rarity == rarity && step.CardLv < level; };
    card.Level = level;
    card.Upgrade = Tables().upgradeTable.All(isPassed).Count();
    card.BotStatusId = rung;
  }

  const int rating;
  // Must stay below rating, since members are initialised in the order of their declaration.
  const int rung = NearestTo(rating, Tables().botStatusTable.All())->BotStatusId;
  Dice& dice;
  const List<int32_t> others;
  List<Rarity> rarities;
  std::vector<CardFacts> free = CardsInPlay();
};

Ref<BasicIdLevel> DeckEntry(const Player& card) { return New<BasicIdLevel>(card.BasicId, card.Level); }

}  // namespace

int RatingOfRung(int rung) {
  const auto& ladder = Tables().botStatusTable;
  // The clamp expects the ids to run from 1 to the number of rows without gaps. Rung 0 gives rung
  // 1.
  return int(RatingOf(*ladder.First(&BotStatus::BotStatusId, std::clamp(rung, 1, ladder.Count()))));
}

Ref<BattleTeam> ComputerTeam(int rating, Dice dice, const List<int32_t>& others) {
  Draft draft(rating, dice, others);
  const auto team = New<BattleTeam>(BattleTeam{.Deck = New<Deck>()});
  Deck& deck = *team->Deck;

  std::vector<Ref<Batter>> waiting;
  // The designated hitter is drafted last, after the fielders have been taken, and so ends
  // DefenderIds; RosterOf tells him by that place.
  for (int position = +PositionType::C; position <= +PositionType::DH; ++position) {
    waiting.push_back(draft.NextBatter(PositionType(position)));
    deck.DefenderIds.Add(DeckEntry(*waiting.back()));
  }
  while (!waiting.empty()) {
    team->Batters.Add(dice.Take(waiting));
    deck.BatterIds.Add(DeckEntry(*team->Batters.Last()));
  }
  deck.CaptainBasicId = dice.Pick(team->Batters)->BasicId;

  auto staff = [&](PositionType position, int count, List<Ref<BasicIdLevel>>& order) {
    while (order.Count() < count) {
      team->Pitchers.Add(draft.NextPitcher(position));
      order.Add(DeckEntry(*team->Pitchers.Last()));
    }
  };
  staff(PositionType::SP, CommonDefine::STARTPITMAX, deck.StartingPitcherIds);
  staff(PositionType::RP, CommonDefine::RELAYPITMAX, deck.RelayPitcherIds);
  return team;
}

}  // namespace LocalServer
