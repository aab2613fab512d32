// A card's ability: it is activated once, and then rises by missions and gold. League games advance the missions.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Pay.h"
#include "protocol/player/SkillMessages.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillTables.h"

namespace LocalServer {
namespace {

Ref<Player> OwnedCard(Call& call, int32_t basicId) {
  const Ref<Player> card = call.account->Kept<Collection>()->Find(basicId);
  if (!card) Refuse(Result::PlayerNotOwned);
  return card;
}

void Activate(Call& call, const UniqueSkillActiveReq& request, UniqueSkillActiveRes& answer) {
  const Ref<Player> card = OwnedCard(call, request.PlayerBasicId);
  if (card->IsUniqueSkillActived) Refuse(Result::UniqueSkillAlreadyActivated);
  const auto rarity = ::Rarity(FactsOf(card->BasicId).rarity);
  if (card->Level < Tables().contentsOpenTable.GetContentsOpenLv(E_CONTENTS_OPEN_TYPE::ABILITYSKILL, rarity)) {
    Refuse(Result::UniqueSkillNotConditionToAtivate);
  }
  card->MissionProgress = 0;
  answer.IsUniqueSkillActived = card->IsUniqueSkillActived = true;
}

void LevelUp(Call& call, const UniqueSkillLevelUpReq& request, UniqueSkillLevelUpRes& answer) {
  const Ref<Player> card = OwnedCard(call, request.PlayerBasicId);
  if (!card->IsUniqueSkillActived) Refuse(Result::UniqueSkillNotActivated);
  const auto next = Tables().skillTable[Tables().skillTable[card->UniqueSkillId]->AbilityLevelUpLink];
  if (!next) Refuse(Result::SkillAlreadyMax);
  if (card->MissionProgress < next->AbilityLevelUpMissionCount) Refuse(Result::SkillLevelUpInsufficientMissionCount);
  Pay(call, Gold(next->AbilityLevelUpGold), Result::SkillLevelUpInsufficientGold);
  card->UniqueSkillId = next->SkillId;
  card->MissionProgress = 0;
  answer.Success = true;
}

SERVE(Activate, LevelUp)

}  // namespace
}  // namespace LocalServer
