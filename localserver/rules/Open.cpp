/*
 * Works out what sealed boxes and packs yield, both to open them and to tell the client beforehand
 * what they hold. Open fills in a missing class and hands the item to OpenBox or OpenPack, which
 * draw with Dice and pass what they found to Grant. RecipeOf finds the item's entry in the rules,
 * Stock turns it into the cards and odds of a class, and Filling adds the amounts of a box. The
 * promises use the same Filling as the opening, so a change there alters both alike.
 */
#include "localserver/rules/Open.h"

#include <array>
#include <cmath>
#include <numeric>

#include "engine/base/Format.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/economy/RewardBoxTables.h"
#include "tables/economy/RewardCardTables.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

constexpr int Whole = 10'000;    // Odds are in hundredths of a percent.
// OpenBox adds 1 and the rarity's index: 3 for Normal, up to 7 for Legend.
constexpr int BoxGoldBonus = 2;  // A BonusType. Those of the cards follow it, by rarity.

// From Normal to Legend.
template <class T>
using ByRarity = std::array<T, 5>;
// None has no place in these arrays; sort it out before calling.
constexpr int IndexOf(Rarity rarity) { return +rarity - +Rarity::Normal; }
constexpr Rarity RarityAt(int index) { return Rarity(index + int(Rarity::Normal)); }

// Percent counts from FromClass on; below that class the rarity is not drawn. MostPlayers limits
// how many different cards of the rarity one box holds, not how many copies.
struct RarityRule {
  Zez::Rarity Rarity{};
  float Percent{};
  int32_t FromClass{};
  int32_t MostPlayers{};
  FIELDS(Rarity, Percent, FromClass, MostPlayers)
};

// How certain items differ from the general rules. The defaults change nothing: factors of 1, no
// sure cards, and an empty Positions that admits every position.
struct Recipe {
  List<int32_t> RewardBoxBasicIds, ShopBoxBasicIds, RewardCardBasicIds;
  // 0 means the opening time in the table. Only reward boxes have such a row, so the recipe of a
  // shop box must state its hours.
  float Hours{};
  List<PositionType> Positions;
  float CardFactor = 1, GoldFactor = 1, LuckFactor = 1;
  Rarity SureRarity{};
  int32_t SureCount{};
  bool Newest{};
  bool OfPieces{};
  FIELDS(RewardBoxBasicIds, ShopBoxBasicIds, RewardCardBasicIds, Hours, Positions, CardFactor, GoldFactor, LuckFactor,
         SureRarity, SureCount, Newest, OfPieces)
};

struct BoxRules {
  static constexpr char File[] = "ServerBoxes";

  float LeastHours{};
  float CardsPerHour{};
  float MorePerClass{};
  float WinsPerHour{};
  float HoursPerPiece{};
  float PiecePercent{};
  int32_t PlayersPerPack{};
  List<RarityRule> Odds;
  List<Recipe> Recipes;
  FIELDS(LeastHours, CardsPerHour, MorePerClass, WinsPerHour, HoursPerPiece, PiecePercent, PlayersPerPack, Odds,
         Recipes)
};

// The first recipe that lists the id wins. An item without a recipe is an error in the content,
// and throws.
const Recipe& RecipeOf(const Prize& sealed) {
  for (const Recipe& recipe : Content<BoxRules>().Recipes) {
    const List<int32_t>& ids = sealed.Type == ItemType::RewardBox ? recipe.RewardBoxBasicIds
                               : sealed.Type == ItemType::ShopBox ? recipe.ShopBoxBasicIds
                                                                  : recipe.RewardCardBasicIds;
    if (ids.Contains(sealed.BasicId)) return recipe;
  }
  Fail(Format("{0} has no recipe for {1} {2}", BoxRules::File, sealed.Type, sealed.BasicId));
}

// What a recipe can yield in a class, and how likely each rarity is.
struct Stock {
  Stock(const Recipe& recipe, UserClass wonIn) {
    auto fits = [&](PositionType position) { return recipe.Positions.empty() || recipe.Positions.Contains(position); };
    std::vector<CardFacts> reached = CardsInPlay();
    std::erase_if(reached, [&](const CardFacts& card) { return card.fromClass > +wonIn || !fits(card.position); });
    // The highest fromClass that the class has reached, for each rarity apart. If the Major cards
    // within reach come from classes 2 and 3, a recipe with Newest keeps only those of class 3.
    ByRarity<int> newest{};
    for (const CardFacts& card : reached) {
      newest[IndexOf(card.rarity)] = std::max(newest[IndexOf(card.rarity)], card.fromClass);
    }
    for (const CardFacts& card : reached) {
      const int rarity = IndexOf(card.rarity);
      if (!recipe.Newest || card.fromClass == newest[rarity]) cards[rarity].push_back(card.Copies(1));
    }
    for (const auto& piece : Tables().starPieceTable.All()) {
      if (!fits(PositionType(piece->PositionType))) continue;
      pieces[IndexOf(Rarity(piece->Rarity))].push_back({ItemType::StarPiece, piece->BasicId});
    }
    // Pieces are gathered for all recipes, since boxes draw them besides the cards; here they take
    // the place of the cards.
    if (recipe.OfPieces) cards = pieces;

    // Normal takes what the others leave.
    for (const RarityRule& rule : Content<BoxRules>().Odds) {
      const int rarity = IndexOf(rule.Rarity);
      mostPlayers[rarity] = rule.MostPlayers;
      // Needs the cards filled in above: a rarity without cards must keep odds of 0, or a draw
      // could pick from an empty list.
      if (rule.Rarity == Rarity::Normal || +wonIn < rule.FromClass || cards[rarity].empty()) continue;
      // With 5 percent and a LuckFactor of 2, a Major gets 1000 of the 10,000, and Normal falls to
      // 9000. Luck does not touch the rarities below Major.
      odds[rarity] = std::lround(rule.Percent * (rule.Rarity >= Rarity::Major ? recipe.LuckFactor : 1) * Whole / 100);
      odds[0] -= odds[rarity];
    }
  }

  ByRarity<std::vector<Prize>> cards, pieces;
  // Only the first entry, Normal, starts at Whole; the others start at 0.
  ByRarity<int> odds{Whole};
  ByRarity<int> mostPlayers{};
};

// Each rarity's share of the cards is sure as far as it is whole. The few cards that remain are drawn by the fractions,
// so the odds hold on average and no box disappoints.
struct Filling {
  // The box must have its class by now, as growth and gold are reckoned from it.
  explicit Filling(const Prize& box) : Filling(box, RecipeOf(box), Content<BoxRules>()) {}

  Filling(const Prize& box, const Recipe& recipe, const BoxRules& rules) : stock(recipe, box.ClassId) {
    const auto row = box.Type == ItemType::RewardBox ? Tables().rewardBoxBasicTable.GetData(box.BasicId) : nullptr;
    const double stated = recipe.Hours > 0 ? recipe.Hours : TimeSpan::FromSeconds(row->OpenCoolTime).TotalHours();
    const double hours = std::max<double>(stated, rules.LeastHours);
    // Class 1 is the base. With MorePerClass at 0.1, class 3 gets 1.2 times the cards.
    const double growth = 1 + rules.MorePerClass * (+box.ClassId - 1);
    const int cards = std::lround(rules.CardsPerHour * hours * growth * recipe.CardFactor);

    const int shared = cards - recipe.SureCount;
    for (size_t i = 0; i < sure.size(); ++i) {
      // 25 shared cards at odds of 9000 and 1000 give 22 and 2 sure ones, with 5000 left over for
      // each rarity.
      sure[i] = shared * stock.odds[i] / Whole;
      fractions[i] = shared * stock.odds[i] % Whole;
    }
    // Comes after the shares, so the promised cards leave the fractions alone.
    if (recipe.SureCount > 0) sure[IndexOf(recipe.SureRarity)] += recipe.SureCount;
    // As the odds add up to Whole, this is the sum of the fractions divided by Whole. In the
    // example above, one card is left to draw at even chances.
    byChance = cards - std::reduce(sure.begin(), sure.end());

    gold = std::lround(rules.WinsPerHour * hours * Tables().classTable.Get(+box.ClassId)->WinGold * recipe.GoldFactor);
    // The shop's popup has no place to tell of a star piece.
    pieceTries = row ? int(hours / rules.HoursPerPiece) : 0;
    hasLeagueBonus = RewardBoxEx::HasLeagueBonus(row);
  }

  // In percent.
  float Bonus(LeagueGrade grade, int type) const {
    const auto row = Tables().myLeagueGradeBonusTable.GetLeagueBonus(+grade, type);
    return row && hasLeagueBonus ? row->BonusRatio : 0;
  }

  // Of at least one card beyond the sure ones.
  float ChanceOf(int rarity) const {
    // One minus the chance that every draw misses. A fraction of 5000 with two draws is a quarter
    // each time, so 1 - 0.75 * 0.75 = 0.4375. Without draws the division would be by zero.
    return byChance == 0 ? 0 : 1 - std::pow(1 - double(fractions[rarity]) / (byChance * Whole), byChance);
  }

  Stock stock;
  ByRarity<int> sure{}, fractions{};
  int byChance, gold, pieceTries;
  bool hasLeagueBonus;
};

// Shares the copies out evenly.
void Deal(std::vector<Prize> players, int copies, List<Prize>& into) {
  // Dividing by the players still left spreads the remainder: 10 copies for three players become
  // 3, 3 and 4.
  for (int left = players.size(); Prize & player : players) {
    player.Count = copies / left--;
    copies -= player.Count;
    into.Add(player);
  }
}

Opened OpenBox(Call& call, const Prize& box, Dice& dice) {
  Filling filling(box);
  Stock& stock = filling.stock;
  const LeagueGrade grade = call.account->Kept<Career>()->Grade;
  Opened opened{.bonusGold = int32_t(filling.gold * filling.Bonus(grade, BoxGoldBonus) / 100)};
  List<Prize> found = {Gold(filling.gold + opened.bonusGold)};

  ByRarity<int> counts = filling.sure;
  // The fractions serve as weights, so a rarity whose share came out whole gets no further card
  // here.
  for (int i = 0; i < filling.byChance; ++i) ++counts[dice.Weighted(filling.fractions)];
  for (int rarity = 0; rarity < std::ssize(counts); ++rarity) {
    const int bonus = dice.Round(counts[rarity] * filling.Bonus(grade, BoxGoldBonus + 1 + rarity) / 100);
    opened.bonusCards += bonus;
    const int copies = counts[rarity] + bonus;
    // Never more players than copies, so each gets at least one. Twelve copies with MostPlayers at
    // 3 and enough cards make three players of four copies.
    std::vector<Prize> players(std::min({copies, stock.mostPlayers[rarity], int(stock.cards[rarity].size())}));
    for (Prize& player : players) {
      player = dice.Take(stock.cards[rarity]);
      // Marks the cards of a rarity that the box did not promise.
      player.ByChance = filling.sure[rarity] == 0;
    }
    Deal(players, copies, found);
  }

  for (int i = 0; i < filling.pieceTries; ++i) {
    if (!dice.Happens(Content<BoxRules>().PiecePercent / 100)) continue;
    // The rarity of a piece is drawn by the same odds as the cards, luck included.
    found.Add(dice.Pick(stock.pieces[dice.Weighted(stock.odds)]));
    found.Last().ByChance = true;
  }
  opened.reward = Grant(call, found);
  return opened;
}

// A pack of one rarity has it in every class.
Stock StockOfPack(const Prize& pack) {
  // The class still decides which cards are in stock; only the odds are replaced below. A pack
  // without a rarity of its own keeps the odds of its recipe.
  Stock stock(RecipeOf(pack), pack.ClassId);
  const Rarity only = Tables().rewardCardBasicTable.GetData(pack.BasicId)->Rarity;
  if (only == Rarity::None) return stock;
  stock.odds = {};
  stock.odds[IndexOf(only)] = Whole;
  return stock;
}

int8_t PlayersIn(const Prize& pack, const Stock& stock) {
  const int commonest = std::ranges::max_element(stock.odds) - stock.odds.begin();
  // A pack that Grant has stored carries its number already, so opening it keeps to what was
  // shown.
  const int wanted = pack.CardKind > 0 ? pack.CardKind : Content<BoxRules>().PlayersPerPack;
  // Limited by the copies, so that no player comes with none, and by the cards of the likeliest
  // rarity.
  return std::min({wanted, pack.Count, int(stock.cards[commonest].size())});
}

Opened OpenPack(Call& call, const Prize& pack, Dice& dice) {
  Stock stock = StockOfPack(pack);
  std::vector<Prize> players(PlayersIn(pack, stock));
  for (Prize& player : players) {
    const int rarity = dice.Weighted(stock.odds);
    player = dice.Take(stock.cards[rarity]);
    // Once the last card of a rarity is taken, its odds go to 0 so that the next draw cannot land
    // on an empty list.
    if (stock.cards[rarity].empty()) stock.odds[rarity] = 0;
  }
  List<Prize> found;
  Deal(players, pack.Count, found);
  return {Grant(call, found)};
}

}  // namespace

Opened Open(Call& call, const Prize& sealed) {
  const bool isPack = sealed.Type == ItemType::RewardCard;
  const bool isBox = sealed.Type == ItemType::RewardBox || sealed.Type == ItemType::ShopBox;
  // The other sealed types, such as RewardCardSelection, are refused here too.
  if (!(isPack || isBox) || !CanBeGranted(sealed)) Refuse(Result::InvalidItem);
  // Filling does not look at the count, so more than one box would yield the contents of one.
  if (isBox && sealed.Count != 1) Fail("Boxes are opened one by one");

  Prize classed = sealed;
  if (classed.ClassId == UserClass::None) classed.ClassId = call.account->Kept<Career>()->Class;
  Dice dice = Dice::Of(call);
  return isPack ? OpenPack(call, classed, dice) : OpenBox(call, classed, dice);
}

Ref<RewardData> GrantOpened(Call& call, const Prize& prize) {
  // A ShopBox is not opened here: Grant puts it into the storage.
  const bool isSealed = prize.Type == ItemType::RewardBox || prize.Type == ItemType::RewardCard;
  return isSealed ? Open(call, prize).reward : Grant(call, {prize});
}

Ref<RewardBox> PromiseOfBox(int32_t basicId, UserClass wonIn, LeagueGrade grade) {
  const Filling filling({.Type = ItemType::RewardBox, .BasicId = basicId, .ClassId = wonIn});
  const auto box = New<RewardBox>(RewardBox{.ClassId = wonIn,
                                            .BasicId = basicId,
                                            .GoldMax = filling.gold,
                                            .GoldMin = filling.gold,
                                            .HasStarPiece = filling.pieceTries > 0,
                                            .MyLeagueBonusPercent = int32_t(filling.Bonus(grade, BoxGoldBonus))});
  for (int rarity = 0; rarity < std::ssize(filling.sure); ++rarity) {
    if (filling.sure[rarity] > 0) box->FixedCardCount.Add(RarityAt(rarity), filling.sure[rarity]);
    // Later rarities overwrite earlier ones, so the rarest that can be drawn remains.
    if (filling.stock.odds[rarity] > 0) box->ProbabilityCardRarity = RarityAt(rarity);
  }
  return box;
}

// Chances are told only from Major upwards, and only for cards beyond the sure ones. A rarity
// whose share comes out whole has a chance of 0, and its PerKind is false.
Ref<ShopBox> PromiseOfShopBox(int32_t basicId, UserClass buyer) {
  const Filling filling({.Type = ItemType::ShopBox, .BasicId = basicId, .ClassId = buyer});
  auto sure = [&](Rarity rarity) { return int16_t(filling.sure[IndexOf(rarity)]); };
  auto chance = [&](Rarity rarity) { return filling.ChanceOf(IndexOf(rarity)); };
  using enum Zez::Rarity;
  return New<ShopBox>(ShopBox{.ShopBoxId = basicId,
                              .AcquisitionNormal = sure(Normal),
                              .AcquisitionMinor = sure(Minor),
                              .AcquisitionMajor = sure(Major),
                              .AcquisitionAllStar = sure(AllStar),
                              .AcquisitionLegend = sure(Legend),
                              .PerKindMajor = chance(Major) > 0,
                              .PerKindAllStar = chance(AllStar) > 0,
                              .PerKindLegend = chance(Legend) > 0,
                              .PerProbabilityMajor = chance(Major),
                              .PerProbabilityAllStar = chance(AllStar),
                              .PerProbabilityLegend = chance(Legend),
                              .GoldMin = filling.gold,
                              .GoldMax = filling.gold});
}

// The pack needs its class set, as the stock depends on it.
int8_t PlayersInPack(const Prize& pack) { return PlayersIn(pack, StockOfPack(pack)); }

}  // namespace LocalServer
