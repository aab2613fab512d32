/*
 * Builds a player card from the tables alone: the batter table decides its kind, the given growth
 * is copied onto it, and its base costume and first ability skill are looked up last.
 */
#include "samples/cards/SampleCard.h"

#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"

Ref<UserPlayerData> SampleCard(int basicId, CardGrowth growth) {
  // An id that is not in the batter table is taken for a pitcher, and must then be in the pitcher
  // table, which is read below without a check.
  const auto batter = Tables().batterBasicTable[basicId];
  const auto card = UserPlayerData::Of(batter ? PlayerType::Batter : PlayerType::Pitcher, basicId, growth.level);
  card->count = growth.count;
  card->upgrade = growth.upgrade;
  card->star = growth.star;
  card->xp = growth.xp;
  card->equippedCostume = card->GetBaseCostume();
  const int ability =
      batter ? batter->AbilitySkillDrawGroupId : Tables().pitcherBasicTable[basicId]->AbilitySkillDrawGroupId;
  card->uniqueSkillID = Tables().skillTable.GetSkillData(ability, 1)->SkillId;
  return card;
}
