#include "samples/match/hud/SkilledCards.h"

#include "model/team/BattleTeamData.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

void TeachSkills(BattleTeamData& team) {
  for (const Ref<UserPlayerData>& card : team.AllPlayers()) {
    card->uniqueSkillID = SampleCard(card->basicId)->uniqueSkillID;
    card->UniqueSkillActive = true;
    card->playerSkillList.clear();
    for (int slot : {0, 1}) {
      const auto kinds =
          Tables().skillBasicTable.GetSkillListFromSlotID(SkillBasicTable::GetSlotID(card->GetPlayerType(), slot));
      card->playerSkillList.push_back(
          Tables().skillTable.GetAllGradeSkill(kinds[0]->SkillBasicId, +Rarity::AllStar)[0]->SkillId);
    }
  }
}
