#include "ui/cards/CharGetFlow.h"

#include "app/common/Grades.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/cards/UIModelView.h"

namespace {

// Shares of the animation. Its ChangeEvent lies between them, so a skip never plays that twice.
constexpr float SkipsBefore = 0.4f, SkipsTo = 0.9f;

Ref<UserPlayerData> InBaseCostume(const UserPlayerData& card) {
  const Ref<UserPlayerData> copy = card.Clone();
  copy->equippedCostume = card.GetBaseCostume();
  return copy;
}

}  // namespace

SCREEN(CharGetFlow, Screen,
  WIDGETS(playerCard, modelView, lb_Name, lb_Rarity, lb_Story, tx_Rarity, batterStatUI, pitcherStatUI)
  WIDGETS(abilityObj, lb_AbilityName, sp_AbilityIcon, sp_AbilityFrame, btn_Close, animator)
  EVENTS(ChangeEvent, BackSkipClk))
SCREEN_PATH(CharGetFlow, "UI/Prefabs/cards/CharGet")

Ref<CharGetFlow> CharGetFlow::Present(const UserPlayerData& card, Action<> closed) {
  const Ref<UserPlayerData> before = card.Clone();
  before->count = 0;
  const Ref<CharGetFlow> flow = Open<CharGetFlow>({.closed = std::move(closed)});
  flow->SetFlow(*before, card);
  return flow;
}

void CharGetFlow::SetFlow(const UserPlayerData& before, const UserPlayerData& current) {
  currentPlayer = InBaseCostume(current);
  Animate(0);  // First, since it brings the way out.
  playerCard->Setting(InBaseCostume(before));
  playerCard->SetXPEnable(false);
  Describe();
  ShowAbility();
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(currentPlayer);
  AudioManager::Instance()->PlayBGM("Sound/BGM/KX_BGM_09");
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUp");
}

void CharGetFlow::Describe() {
  const UserPlayerData& card = *currentPlayer;
  lb_Name->text = card.name();
  tx_Rarity->Load("Texture/ThumbnailEtc/Class_TextBar_" + ToText(card.rarity));
  lb_Rarity->text = SysMessageTableHelper::GetRarity(card.rarity);
  lb_Story->text = TextOf(card.IsPitcher() ? Tables().pitcherBasicTable[card.basicId]->Story
                                           : Tables().batterBasicTable[card.basicId]->Story);
  batterStatUI->object->SetActive(!card.IsPitcher());
  pitcherStatUI->object->SetActive(card.IsPitcher());
  (card.IsPitcher() ? pitcherStatUI : batterStatUI)->SetCharGet(card);
}

void CharGetFlow::ShowAbility() {
  const auto skill = Tables().skillTable[currentPlayer->uniqueSkillID];  // Also before it is activated.
  abilityObj->SetActive(bool(skill));
  if (!skill) return;
  sp_AbilityIcon->image = Tables().skillBasicTable[skill->SkillBasicId]->SkillIcon;
  Common::SetUniqueSkillFrameSprite(sp_AbilityFrame, skill->Rarity);
  lb_AbilityName->text = TextOf(skill->SkillNameId);
}

void CharGetFlow::Animate(float progress) {
  animator->Play(Format("CharGet_{0}_{1}", currentPlayer->rarity, currentPlayer->IsPitcher() ? "P" : "B"), 0, progress);
}

void CharGetFlow::ChangeEvent() {
  const Ref<CharacterManager> character = modelView->GetCharacterManager();
  character->SetParam("StayType", 1);
  character->SetLobbyAni("Stay");
  playerCard->Setting(currentPlayer);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUpComplete");
}

void CharGetFlow::BackSkipClk() {
  if (animator->NormalizedTime() >= SkipsBefore) return;
  Animate(SkipsTo);
  ChangeEvent();
}

bool CharGetFlow::OnBackKey() {
  if (btn_Close->IsShown()) object->Destroy();
  return true;
}

void CharGetFlow::OnDestroy() {
  if (App::Current().IsClosing() || Scenes::Current().IsEnding()) return;
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->PlayLobbyBGM();
}
