/*
 * Checks that cards can be shown, raised to the top level and put into a first team. Each card is
 * held to its texts, pictures and ranges, then followed through its level rows, and the last row
 * with every bonus point is compared with the limits of its rarity. Batters and pitchers share the
 * same templates, which rely on the StatsOf overloads to turn differently named columns into one
 * array. Separate checks cover the styles and what the first class must offer.
 */
#include <algorithm>

#include "core/CommonDefine.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/StatusTables.h"
#include "tables/check/Cards.h"
#include "tables/modes/ClassTables.h"

using QuintaroTable::Batter;
using QuintaroTable::BatterBasic;
using QuintaroTable::Pitcher;
using QuintaroTable::PitcherBasic;

namespace {

// The match's curves of a stat reach their top here, and fall beyond it.
constexpr int HighestStat = 250;

// The five stats that have a bar, in one order for a level row and for its limits.
using Stats = std::array<int, 5>;

// CheckGrowth compares these with the limits by index, so a column moved here alone would be held
// against another stat's limit.
Stats StatsOf(const Batter& row) { return {row.Power, row.Contact, row.Agility, row.Defence, row.Throwing}; }
Stats StatsOf(const Pitcher& row) { return {row.Control, row.BallPower, row.BallVelocity, row.BallAngle, row.Defence}; }

Stats StatsOf(const QuintaroTable::BatterMaxStatus& row) {
  return {row.PowerMax, row.ContactMax, row.AgilityMax, row.DefenceMax, row.ThrowingMax};
}

Stats StatsOf(const QuintaroTable::PitcherMaxStatus& row) {
  return {row.ControlMax, row.BallPowerMax, row.BallVelocityMax, row.BallAngleMax, row.DefenceMax};
}

// Takes the name's id separately because batters and pitchers keep it in columns of different
// names.
template <class Card>
void CheckFace(Checker& check, const TableManager& tables, const Card& card, int nameId) {
  check.HasText(nameId);
  check.HasText(card.Story);
  check.HasPicture("Texture/CardThumbnail/", card.ResourceCardThumbnail);
  check.InRange("Rarity", card.Rarity, +Rarity::Normal, +Rarity::Legend);
  check.InRange("ThrowHand", card.ThrowHand, +ThrowHand::Right, +ThrowHand::Left);
  check.InRange("BackNumer", card.BackNumer, 0, 99);
  // The count stands in for the highest class id, which relies on classes being numbered from 1
  // without gaps.
  check.InRange("GetClass", card.GetClass, 1, tables.classTable.Count());
  REQUIRE(!card.BodyType.empty() && !card.BodyModelType.empty());
  REQUIRE(!card.ResourceHead.empty() && !card.ResourceSkinColor.empty());
  // The second pair of body names is required only when OneBody is set.
  REQUIRE(!card.OneBody || (!card.BodyType2Nd.empty() && !card.BodyModelType2Nd.empty()));
}

template <class Level>
void CheckLevelUp(Checker& check, const Level& from, const Level& to) {
  // Compares stat by stat, not by total: 50 to 50 passes, but 50 to 49 complains even if the other
  // four rise.
  check.That(std::ranges::equal(StatsOf(from), StatsOf(to), std::less_equal{}), "a stat falls");
  REQUIRE(to.BonusStatusLvUp >= from.BonusStatusLvUp && to.BonusStatusUpgrade >= from.BonusStatusUpgrade);
  // The row of the level being reached carries the price, so level 1 is never asked for one.
  REQUIRE(to.LvUpCardCount > 0 && to.LvUpGold > 0);
}

// Grows a card as far as it goes, and puts every bonus point on each stat in turn.
template <class Levels>
void CheckGrowth(Checker& check, const TableManager& tables, const Levels& levels, int basicId, int rarity,
                 const Stats& limits) {
  // A card without a row for level 1 throws at the first read below, and the enclosing At turns
  // that into a complaint.
  auto row = levels.GetLevel(basicId, 1);
  // Checking level 1 is enough, since CheckLevelUp complains of any stat that falls later.
  check.That(std::ranges::min(StatsOf(*row)) > 0, "a stat is 0");
  for (int level = 2; level <= CommonDefine::LEVELMAX; ++level) {
    const auto next = levels.GetLevel(basicId, level);
    // Stops here because the next step and the sums below need the row; going on would judge the
    // card by a level that is not its last.
    if (!next) return check.That(false, Format("there is no level {0}", level));
    check.At(Format("level {0}", level), [&] { CheckLevelUp(check, *row, *next); });
    row = next;
  }

  // The bonus columns are running totals, so only the top row counts. With 12 and 8 there and 10
  // from the highest star grade, the bonus is 30.
  const int bonus = row->BonusStatusLvUp + row->BonusStatusUpgrade +
                    tables.promoteTable.GetData(rarity, HighestStarGrade)->BonusStatus;
  // The largest bonus is the hardest to cover: if a range reaches it, that same row also covers
  // every smaller one.
  check.That(bool(tables.bonusStatusResetTable.GetData(rarity, bonus)), "its bonus points have no reroll price");
  const Stats stats = StatsOf(*row);
  for (size_t i = 0; i < stats.size(); ++i) {
    // Puts the whole bonus on one stat at a time, as rerolls could at worst. A stat of 190 with 30
    // points makes 220, which fits a limit of 230; a limit of 260 is cut to 250.
    check.InRange("a stat with every bonus point", stats[i] + bonus, 1, std::min(limits[i], HighestStat));
  }
}

void CheckStyle(Checker& check, std::string_view kind, int style, std::array<float, 5> chances,
                std::array<int, 3> mainStats, StatusType firstStat) {
  SysMessageType name{};
  // The text is found by a name built from the arguments, such as Card_Batter_Type_1, so a new
  // style needs an entry of that form in SysMessageType.
  check.That(FromText(Format("Card_{0}_Type_{1}", kind, style), name), "the style has no text");
  check.InRange("the sum of the chances", chances[0] + chances[1] + chances[2] + chances[3] + chances[4], 0.999, 1.001);
  for (int stat : mainStats) {
    // Counts on the five stats of a kind having consecutive values from firstStat on. None marks a
    // main stat that is left out.
    if (stat != +StatusType::None) check.InRange("a main stat", stat, +firstStat, +firstStat + 4);
  }
}

}  // namespace

TABLE_CHECK(Batters) {
  // Only the pair must be unique, as a card has one row for each level.
  check.Unique(tables.batterTable, &Batter::BatterBasicId, &Batter::BatterLv);
  check.Each(tables.batterBasicTable, [&](const BatterBasic& card) {
    CheckFace(check, tables, card, card.BatterNameId);
    // There are no star pieces for a designated hitter, and P marks a pitcher's card.
    check.InRange("DefencePosition", card.DefencePosition, +DefencePosition::C, +DefencePosition::RF);
    check.InRange("HittingStance", card.HittingStance, 0, 2);
    // A clash would show from either table, so the check of pitchers does not repeat this.
    check.That(!tables.pitcherBasicTable[card.BatterBasicId], "a pitcher has the same id");
    REQUIRE(tables.batterBonusStatusSelectTable.GetData(card.BatterStatusType));
    // Limits are read by rarity before the growth is followed, so a rarity without a limits row
    // ends this card's check with a complaint.
    CheckGrowth(check, tables, tables.batterTable, card.BatterBasicId, card.Rarity,
                StatsOf(*tables.batterMaxStatusTable.GetMaxStatus(card.Rarity)));
  });
}

TABLE_CHECK(Pitchers) {
  check.Unique(tables.pitcherTable, &Pitcher::PitcherBasicId, &Pitcher::PitcherLv);
  check.Each(tables.pitcherBasicTable, [&](const PitcherBasic& card) {
    CheckFace(check, tables, card, card.PitcherNameId);
    check.HasText(card.PitchingStyleTxtId);
    check.InRange("PositionType", card.PositionType, +PositionType::SP, +PositionType::RP);
    check.InRange("PitchingStyle", card.PitchingStyle, 0, 3);
    REQUIRE(card.BallCount > 0);
    REQUIRE(tables.pitcherBonusStatusSelectTable.GetData(card.PitcherStatusType));
    CheckGrowth(check, tables, tables.pitcherTable, card.PitcherBasicId, card.Rarity,
                StatsOf(*tables.pitcherMaxStatusTable.GetMaxStatus(card.Rarity)));
  });
}

// Looks only at cards of class 1: every position from C to RF needs a batter, and both pitcher
// roles need enough cards to fill their places.
TABLE_CHECK(ANewTeamCanBeMade) {
  // The tutorial and the fitting room show these three.
  REQUIRE(tables.batterBasicTable[100002] && tables.batterBasicTable[100009] && tables.pitcherBasicTable[200001]);
  for (int position = +DefencePosition::C; position <= +DefencePosition::RF; ++position) {
    check.That(bool(tables.batterBasicTable.First(&BatterBasic::DefencePosition, position, &BatterBasic::GetClass, 1)),
               Format("the first class has nobody for {0}", DefencePosition(position)));
  }
  // Counts rows, so each place can be filled by a different card.
  const auto pitchers = [&](PositionType role) {
    return tables.pitcherBasicTable.All(&PitcherBasic::PositionType, role, &PitcherBasic::GetClass, 1).Count();
  };
  REQUIRE(pitchers(PositionType::SP) >= CommonDefine::STARTPITMAX);
  REQUIRE(pitchers(PositionType::RP) >= CommonDefine::RELAYPITMAX);
}

TABLE_CHECK(Styles) {
  check.Each(tables.batterBonusStatusSelectTable, [&](const auto& row) {
    // The chances are only summed, so their order does not matter, but the last argument must name
    // the first stat of this kind.
    CheckStyle(check, "Batter", row.BatterStatusType,
               {row.PowerProbability, row.ContactProbability, row.AgilityProbability, row.DefenceProbability,
                row.ThrowingProbability},
               {row.MainStat1, row.MainStat2, row.MainStat3}, StatusType::Power);
  });
  check.Each(tables.pitcherBonusStatusSelectTable, [&](const auto& row) {
    CheckStyle(check, "Pitcher", row.PitcherStatusType,
               {row.ControlProbability, row.BallPowerProbability, row.BallVelocityProbability, row.BallAngleProbability,
                row.DefenceProbability},
               {row.MainStat1, row.MainStat2, row.MainStat3}, StatusType::Control);
  });
}
