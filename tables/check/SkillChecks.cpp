/*
 * Checks skills from three sides: the tables of kinds, effects and skills by themselves, the
 * abilities and skill slots that cards refer to, and the chances of a draw. For each card,
 * CheckAbility follows the levels of its ability, CheckSlot the places of a slot and
 * CheckOperations the prices for its rarity and class. Batters and pitchers go the same way and
 * differ in their slots and tables. Rows that no card refers to are seen only by the checks of
 * whole tables.
 */
#include <map>

#include "core/CommonDefine.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillOperationTables.h"
#include "tables/cards/SkillSlotTables.h"
#include "tables/cards/SkillTables.h"
#include "tables/check/Cards.h"

using QuintaroTable::Skill;
using QuintaroTable::SkillBasic;
using QuintaroTable::SkillEffect;

namespace {

// What the screens have room for.
constexpr int MostEffects = 3;
constexpr int MostAbilityLevels = 10;

// Expects GetAllLvSkill to give the group's levels in rising order, as the position in the list is
// compared with the level. The rarity is that of the card, so cards of different rarities cannot
// share a group.
void CheckAbility(Checker& check, const TableManager& tables, int groupId, int rarity) {
  const List<Row<Skill>> levels = tables.skillTable.GetAllLvSkill(groupId);
  // An ability of one level could not be activated.
  check.InRange("the number of its ability's levels", levels.Count(), 2, MostAbilityLevels);
  for (int i = 0; i < levels.Count(); ++i) {
    const Skill& skill = *levels[i];
    check.At(Format("skill {0}", skill.SkillId), [&] {
      REQUIRE(skill.Level == i + 1 && skill.Rarity == rarity);
      // Each level links to the id of the next, and the last to 0. Three levels with the ids 501,
      // 502 and 503 need the links 502, 503 and 0.
      REQUIRE(skill.AbilityLevelUpLink == (i + 1 < levels.Count() ? levels[i + 1]->SkillId : 0));
      REQUIRE(tables.skillBasicTable[skill.SkillBasicId]->SetSlotEnumId == +SetSlotEnumType::SetSlot_Ability);
      REQUIRE(tables.skillOperateAbilityLevelUpTable.GetSkillLevelData(skill.Level));
      REQUIRE(skill.AbilityLevelUpMissionCount > 0);
      SysMessageType mission{};
      // The text is found by a name put together from the number: type 3 needs a member
      // SkillMissionType_3. Renaming such a member compiles, and this check is what notices it.
      check.That(FromText(Format("SkillMissionType_{0}", skill.AbilityLevelUpMissionType), mission),
                 "its mission has no text");
      check.HasText(skill.AbilityTitle);
    });
  }
}

// A template because batters and pitchers have their own row types. A card must offer Rarity and
// GetClass, a place SkillOpenCount and SkillBasicId. The group needs at least one place, as its
// first is read before the loop.
template <class Card, class Prices, class Place>
void CheckSlot(Checker& check, const TableManager& tables, const Card& card, const Prices& prices, SetSlotEnumType slot,
               const List<Row<Place>>& group) {
  check.At(Format("{0}", slot), [&] {
    check.That(tables.skillOpenCountSetTable.GetOpenCount(card.Rarity, group[0]->SkillOpenCount) == 0,
               "no skill is open from the start");
    int ordinal = 0;
    for (const Row<Place>& place : group) {
      // Places count up from 1 without a gap, in the order of the list. The ordinal is then used
      // to ask for the upgrades and the price.
      REQUIRE(place->SkillOpenCount == ++ordinal);
      REQUIRE(tables.skillBasicTable[place->SkillBasicId]->SetSlotEnumId == +slot);
      const int upgrades = tables.skillOpenCountSetTable.GetOpenCount(card.Rarity, ordinal);
      check.InRange("the upgrade that opens a skill", upgrades, 0, CommonDefine::TrascendLv.size());
      // A skill that is open from the start, after 0 upgrades, cannot be bought open, so it needs
      // no price.
      if (upgrades > 0) REQUIRE(prices.GetData(card.GetClass, card.Rarity, ordinal)->SkillImmediatelyOpenValue > 0);
    }
  });
}

// Called for each card, so just the pairs of rarity and class that cards really have need prices.
void CheckOperations(Checker& check, const TableManager& tables, int rarity, int getClass) {
  const auto& prices = tables.skillOperatePlayerSkillTable;
  for (const auto& price : {prices.GetSkillEquipCost(rarity, getClass), prices.GetSkillChangeCost(rarity, getClass)}) {
    CheckGoldOrGems(check, price->ItemType, price->Value);
  }
  // Stricter than the two prices above, which may be in gold or gems.
  REQUIRE(prices.GetSkillRestoreCost(rarity, getClass)->ItemType == +Zez::ItemType::Gem);
  REQUIRE(prices.GetSkillChangeTicketCount(rarity, getClass) > 0);
}

}  // namespace

TABLE_CHECK(SkillKinds) {
  check.Each(tables.skillBasicTable, [&](const SkillBasic& kind) {
    check.HasText(kind.SkillInfoId);
    check.HasPicture("", kind.SkillIcon);
    check.InRange("UiboardType", kind.UiboardType, 1, 4);
    // ApplyType must be set exactly when the target is the opponent's team, and SkillGroup must
    // then be 1. A skill on the opponent in group 2 fails the second half, and one on its owner
    // with ApplyType set fails the first.
    check.That(kind.ApplyType == (kind.TargetEnumId == +TargetType::Target_OpponentTeam) &&
                   (!kind.ApplyType || kind.SkillGroup == 1),
               "it weakens the opponent, and would not be marked so");
    // Here 0 is accepted, unlike in the timing and the target, which start from 1.
    check.InRange("ApplyConditionEnumId", +kind.ApplyConditionEnumId, 0, +ApplyConditionType::End - 1);
    check.InRange("CheckTimingEnumId", kind.CheckTimingEnumId, 1, +ApplyTimingType::End - 1);
    check.InRange("TargetEnumId", kind.TargetEnumId, 1, +TargetType::End - 1);
    // The owner needs no position to be found. Any other target does.
    check.That(kind.TargetEnumId == +TargetType::Target_Self || kind.TargetPositionType != +PositionType::None,
               "it acts on nobody");
  });
  check.Each(tables.skillEffectTable, [&](const SkillEffect& effect) {
    check.HasText(effect.ValueNameId);
    check.HasTextTaking(effect.ValueUnitClassId, 1);
    check.HasPicture("", effect.SkillEffectIcon);
    REQUIRE(effect.SkillEffectTypeEnumId != SkillEffectType::None);
    REQUIRE(effect.Value > 0 && effect.UivalueKoJpTw > 0 && effect.UivalueUsEcdf > 0);
  });
}

// The screens show the effects of a kind's levels and grades in the same lines.
TABLE_CHECK(Skills) {
  // The first map counts the rows of each effect id. The second keeps, for each kind, the number
  // that its first skill had.
  std::map<int, int> effectsOfId, effectsOfKind;
  for (const Row<SkillEffect>& effect : tables.skillEffectTable.All()) ++effectsOfId[effect->SkillEffectId];
  check.Each(tables.skillTable, [&](const Skill& skill) {
    check.HasText(skill.SkillNameId);
    REQUIRE(tables.skillBasicTable[skill.SkillBasicId]);
    // An id without effects is counted as 0 and so falls below the range.
    const int effects = effectsOfId[skill.SkillEffectId];
    check.InRange("the number of its effects", effects, 1, MostEffects);
    // For a kind already seen, emplace changes nothing and gives back the stored number. If the
    // first skill of a kind has 2 effects and a later one 3, the later one fails.
    check.That(effectsOfKind.emplace(skill.SkillBasicId, effects).first->second == effects,
               "others of its kind have more or fewer effects");
  });
}

TABLE_CHECK(ActiveSkillsComeInEveryGrade) {
  // Filled once, so that the loops below can look up each kind, rarity and grade without going
  // through the skills again.
  std::set<std::tuple<int, int, int>> present;
  for (const Row<Skill>& skill : tables.skillTable.All())
    present.emplace(skill->SkillBasicId, skill->Rarity, skill->StarGrade);
  check.Each(tables.skillBasicTable, [&](const SkillBasic& kind) {
    // Abilities grow by level and belong to one rarity, so they need not exist in each grade.
    // CheckAbility looks after them.
    if (kind.SetSlotEnumId == +SetSlotEnumType::SetSlot_Ability) return;
    ForEachRarity(check, [&](Rarity rarity) {
      for (int grade = 1; grade <= HighestStarGrade; ++grade)
        REQUIRE(present.contains({kind.SkillBasicId, +rarity, grade}));
    });
  });
}

TABLE_CHECK(SkillsOfBatters) {
  const auto& prices = tables.batterSkillOpenCountSetTable;
  check.Each(tables.batterBasicTable, [&](const QuintaroTable::BatterBasic& card) {
    CheckAbility(check, tables, card.AbilitySkillDrawGroupId, card.Rarity);
    CheckSlot(check, tables, card, prices, SetSlotEnumType::SetSlot_Offense,
              tables.batterPlayerSkillOffenseGroupTable.GetGropSkills(card.BatterPlayerSkillOffenseGroupId));
    CheckSlot(check, tables, card, prices, SetSlotEnumType::SetSlot_Utility,
              tables.batterPlayerSkillUtilityGroupTable.GetGropSkills(card.BatterPlyerSkillUtilityGroupId));
    CheckOperations(check, tables, card.Rarity, card.GetClass);
  });
}

TABLE_CHECK(SkillsOfPitchers) {
  const auto& prices = tables.pitcherSkillOpenCountSetTable;
  check.Each(tables.pitcherBasicTable, [&](const QuintaroTable::PitcherBasic& card) {
    CheckAbility(check, tables, card.AbilitySkillDrawGroupId, card.Rarity);
    CheckSlot(check, tables, card, prices, SetSlotEnumType::SetSlot_Pitching,
              tables.pitcherPlayerSkillPitchingGroupTable.GetGropSkills(card.PitcherPlayerSkillPitchingGroupId));
    CheckSlot(check, tables, card, prices, SetSlotEnumType::SetSlot_BallControl,
              tables.pitcherPlayerSkillBallGroupTable.GetGropSkills(card.PitcherPlayerSkillBallGroupId));
    CheckOperations(check, tables, card.Rarity, card.GetClass);
  });
}

TABLE_CHECK(SkillDraws) {
  // The chances are whole percents and must come to exactly 100 over the grades of a rarity: 60,
  // 30 and 9 would fail.
  ForEachRarity(check, [&](Rarity rarity) {
    int percent = 0;
    for (int grade = 1; grade <= HighestStarGrade; ++grade)
      percent += tables.skillOperatePlayerSkillTable.SkillGetRate(+rarity, grade);
    check.InRange("the sum of the chances", percent, 100, 100);
  });
  // Starts at 0, unlike the loops over grades, so having no stars needs a row as well.
  for (int stars = 0; stars <= HighestStarGrade; ++stars) {
    check.At(Format("{0} stars", stars), [&] {
      const auto row = tables.skillOperatePlayerSkillGetTable.GetDataFromGrade(stars);
      // With the next line this gives 1 <= min <= max <= HighestStarGrade, so a draw has at least
      // one grade to choose from.
      check.InRange("SkillStarGradeMin", row->SkillStarGradeMin, 1, row->SkillStarGradeMax);
      REQUIRE(row->SkillStarGradeMax <= HighestStarGrade);
    });
  }
}
