#include "samples/cards/SampleCard.h"

#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"

namespace {

template <class Card, class Record>
Ref<UserPlayerData> GrownCard(int basicId, CardGrowth growth) {
  Record record;
  record.BasicId = basicId;
  record.Level = growth.level;
  record.Count = growth.count;
  record.Upgrade = growth.upgrade;
  record.StarGrade = static_cast<int8_t>(growth.star);
  record.Xp = growth.xp;
  const auto card = New<Card>(record);
  card->equippedCostume = card->GetBaseCostume();
  const auto ability =
      Tables().skillTable.First(&QuintaroTable::Skill::SkillDrawGroupId, card->basic->AbilitySkillDrawGroupId);
  card->uniqueSkillID = ability->SkillId;
  return card;
}

}  // namespace

Ref<UserPlayerData> SampleCard(int basicId, CardGrowth growth) {
  return Tables().batterBasicTable[basicId] ? GrownCard<UserBatterData, Zez::Batter>(basicId, growth)
                                            : GrownCard<UserPitcherData, Zez::Pitcher>(basicId, growth);
}
