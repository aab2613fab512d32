/*
 * Reads the batter and pitcher tables into one common form, CardFacts, and makes new cards from
 * their rows. The two FactsIn overloads hide the differing column names, so the rest can treat
 * both tables alike. NewCard fills what both kinds share; NewBatter and NewPitcher then add the
 * status of their kind.
 */
#include "localserver/rules/Cards.h"

#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"

namespace LocalServer {
namespace {

CardFacts FactsIn(const QuintaroTable::BatterBasic& row) {
  return {ItemType::Batter, row.BatterBasicId, Rarity(row.Rarity), PositionType(row.DefencePosition), row.GetClass};
}

CardFacts FactsIn(const QuintaroTable::PitcherBasic& row) {
  return {ItemType::Pitcher, row.PitcherBasicId, Rarity(row.Rarity), PositionType(row.PositionType), row.GetClass};
}

template <class Card, class Basic>
Ref<Card> NewCard(const Basic& row) {
  const CardFacts facts = FactsIn(row);
  const auto card = New<Card>();
  card->Type = facts.type;
  card->BasicId = facts.basicId;
  card->Level = 1;
  card->UniqueSkillId = Tables().skillTable.GetSkillData(row.AbilitySkillDrawGroupId, 1)->SkillId;
  card->PlayerSkillIds = {0, 0};
  card->EquippedCostume = row.CostumeBasicId;
  return card;
}

}  // namespace

CardFacts FactsOf(int basicId) {
  const auto batter = Tables().batterBasicTable[basicId];
  // An id missing from the batters is looked up among the pitchers, whose row must then exist.
  return batter ? FactsIn(*batter) : FactsIn(*Tables().pitcherBasicTable[basicId]);
}

std::vector<CardFacts> CardsInPlay() {
  std::vector<CardFacts> cards;
  auto add = [&](const auto& table) {
    for (const auto& row : table.All()) {
      // Rows that are not enabled are left out here, though FactsOf still answers for them.
      if (row->Enable) cards.push_back(FactsIn(*row));
    }
  };
  add(Tables().batterBasicTable);
  add(Tables().pitcherBasicTable);
  return cards;
}

int StaminaOf(int basicId) { return Tables().pitcherBasicTable[basicId]->BallCount; }

Ref<Batter> NewBatter(int basicId) {
  const auto card = NewCard<Batter>(*Tables().batterBasicTable[basicId]);
  card->Status = New<BatterStatus>();
  return card;
}

Ref<Pitcher> NewPitcher(int basicId) {
  const auto row = Tables().pitcherBasicTable[basicId];
  const auto card = NewCard<Pitcher>(*row);
  card->Status = New<PitcherStatus>();
  // The same BallCount that StaminaOf gives, so a new pitcher starts rested.
  card->PitchingCount = row->BallCount;
  return card;
}

}  // namespace LocalServer
