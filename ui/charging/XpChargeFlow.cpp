/*
 * Fills the result screen from the server's answer and from the card before and after it, then
 * starts the animation that fits the bonus. The stage must be initialised before its figure is
 * set, and the figure must be there before WinAniStart, which starts that figure's success
 * animation along with the sound.
 */
#include "ui/charging/XpChargeFlow.h"

#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/UIModelView.h"

SCREEN(XpChargeFlow, Screen,
  WIDGETS(modelView, tx_Card, lb_GetCardNum, lb_GetXp, cardUI, lb_Name, anim)
  WIDGETS(lb_GreateBonus, tx_GreateChar, lb_SuperBonus, tx_SuperChar)
  EVENTS(WinAniStart))
SCREEN_PATH(XpChargeFlow, "UI/Prefabs/charging/XpCharging")

void XpChargeFlow::SetFlow(const UserPlayerData& before, const Ref<UserPlayerData>& after,
                           const ZezGame::PlayerXpFillRes& res) {
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(after);
  tx_Card->Load("Texture/CardThumbnail/CardTexture_" + ToText(after->rarity));
  // This needs a copy of the card from before the answer was applied: 3 copies then and 5 now show
  // as +2.
  lb_GetCardNum->text = Format("+{0}", after->count - before.count);
  lb_GetXp->text = Format("+{0}", res.PlayerXp->AddXp);
  cardUI->Setting(after);
  lb_Name->text = after->name();
  const std::string picture = "Texture/CardThumbnail/" + after->playerTexture;
  for (const Ref<Texture>& portrait : {tx_GreateChar, tx_SuperChar}) portrait->Load(picture);
  // Both bonus labels get the same number, whichever animation is then played.
  for (const Ref<Label>& bonus : {lb_GreateBonus, lb_SuperBonus}) bonus->text = ToText(res.BonusXp);
  Animate(res);
}

void XpChargeFlow::Animate(const ZezGame::PlayerXpFillRes& res) {
  // The animations are named a step above the answers: Success plays GreatSuccess, and
  // GreatSuccess plays SuperSuccess. A type not listed starts none.
  switch (res.BonusType) {
    case Zez::PlayerFillBonusType::Complete: return anim->Play("Base Layer.XpCharge_Default");
    case Zez::PlayerFillBonusType::Success: return anim->Play("Base Layer.XpCharge_GreatSuccess");
    case Zez::PlayerFillBonusType::GreatSuccess: return anim->Play("Base Layer.XpCharge_SuperSuccess");
    default: return;
  }
}

void XpChargeFlow::WinAniStart() {
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_XpCharge_Result");
  modelView->GetCharacterManager()->SuccessAniStart();
}
