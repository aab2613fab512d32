/*
 * Runs what the growth shows have in common. SetPopUp stores both cards and the outcome, starts
 * the animation, fills the model, the name and the OVR, and last calls Present for what the
 * derived show adds. Animate, StatList and ResultSoundCall read those stored members, so they need
 * SetPopUp to have run. ResultSoundCall comes as an event of the layout, or through DoSkipped.
 */
#include "ui/growth/GrowthFlow.h"

#include "app/common/Grades.h"
#include "core/AudioManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/cards/UIModelView.h"

void GrowthFlow::Fill(Layout& layout) {
  CardShow::Fill(layout);
  WIDGETS(lb_CardName, modelView, batterStatUI, pitcherStatUI)
  OPTIONAL(ovrNumber, upIconObj)
  SETTINGS(stateNames, successSound)
  EVENTS(ResultSoundCall)
}

void GrowthFlow::SetPopUp(const Ref<UserPlayerData>& before, const Ref<UserPlayerData>& after, bool success) {
  beforePlayer = before;
  upPlayer = after;
  resultSuccess = success;
  Animate(0);  // First, since it brings the way out.
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardLevelUp");
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(upPlayer);
  lb_CardName->text = upPlayer->name();
  batterStatUI->object->SetActive(!upPlayer->IsPitcher());
  pitcherStatUI->object->SetActive(upPlayer->IsPitcher());
  if (ovrNumber) Common::SetOvrNumberUI(ovrNumber, upPlayer->OVR());
  // Stays hidden when the OVR is the same before and after, as it may be when a try fails.
  if (upIconObj) upIconObj->SetActive(upPlayer->OVR() != beforePlayer->OVR());
  Present();
}

const Ref<CardUpStatListUI>& GrowthFlow::StatList() const {
  // SetPopUp shows this same list and hides the other, so what Present writes here is what the
  // player sees.
  return upPlayer->IsPitcher() ? pitcherStatUI : batterStatUI;
}

void GrowthFlow::Animate(float progress) {
  // A success takes state 0 for a batter and 1 for a pitcher, a failure 2 and 3. A show that
  // cannot fail needs just the first two; at() throws if the state is not named.
  animator->Play(stateNames.at((resultSuccess ? 0 : 2) + (upPlayer->IsPitcher() ? 1 : 0)), 0, progress);
}

void GrowthFlow::ResultSoundCall() {
  const Ref<CharacterManager> character = modelView->GetCharacterManager();
  if (resultSuccess) {
    character->SuccessAniStart();
  } else {
    character->FailAniStart();
  }
  AudioManager::Instance()->PlaySFX(resultSuccess ? successSound : "Sound/FX/Effect_TranscendenceFailResult");
}
