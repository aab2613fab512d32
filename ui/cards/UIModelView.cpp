/*
 * Stages card figures in a small world of their own and shows the screen the picture taken there.
 * Init makes the stage from the template, points tx_Char at the target of its camera and moves it
 * to its slot, so it must come before ModelSet, which hangs figures under ModelParent. The single
 * figure and the several are held apart in modelObj and modelList, and replacing one leaves the
 * other standing. Release takes the stage down.
 */
#include "ui/cards/UIModelView.h"

#include "app/common/LobbyModels.h"
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/TouchArea.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"

namespace {

constexpr int MetresBetweenSlots = 10;
constexpr float DegreesPerPixel = -0.5f;

}  // namespace

SCREEN(UIModelView, Screen, WIDGETS(modelViewTrans, tx_Char))

void UIModelView::Init(int slot) {
  if (isInit) return;
  isInit = true;
  modelViewTransCreated = Make(modelViewTrans);
  modelParent = PartAt(modelViewTransCreated, "ModelParent");
  tx_Char->picture = modelViewTransCreated->GetBelow<Camera>()->target;
  SetWorldPositionDepth(slot);
}

// The slots climb a staircase: a step to the side, a step up.
void UIModelView::SetWorldPositionDepth(int slot) {
  // Slot 3 gives up 1 and across 2, so (20, 10, 0). Division and remainder both keep the sign, so
  // slot -3 gives (-20, -10, 0), and no two slots share a place.
  const int up = slot / 2, across = up + slot % 2;
  modelViewTransCreated->position = Vec3{static_cast<float>(across), static_cast<float>(up), 0} * MetresBetweenSlots;
}

void UIModelView::ModelSet(const Ref<UserPlayerData>& player, int uniformBasicID, Zez::HomeAway homeAway) {
  if (modelObj) modelObj->DestroyNow();
  modelObj = MakeModel(player, uniformBasicID, homeAway);
}

void UIModelView::ModelSet(const std::vector<Ref<UserPlayerData>>& players, int uniformBasicID,
                           Zez::HomeAway homeAway) {
  for (const Ref<SceneObject>& model : std::exchange(modelList, {})) {
    if (model) model->DestroyNow();
  }
  for (const Ref<UserPlayerData>& player : players) modelList.push_back(MakeModel(player, uniformBasicID, homeAway));
}

Ref<SceneObject> UIModelView::MakeModel(const Ref<UserPlayerData>& player, int uniformBasicID, Zez::HomeAway homeAway) {
  const int uniform = uniformBasicID == 0 ? UserData::Instance()->EquippedUniformID : uniformBasicID;
  const Ref<SceneObject> model = Common::CreateLobbyPlayerModel(player, homeAway, uniform);
  model->SetParent(modelParent, SceneObject::Placement::KeepLocal);
  model->SetLayerBelow(modelParent->layer);
  Common::SetLobbyCharHand(*player, model);
  return model;
}

// Needs a single figure: ModelSet with one player must have come before, and RemoveModelRefernce
// not since.
Ref<CharacterManager> UIModelView::GetCharacterManager() const { return modelObj->Get<CharacterManager>(); }

Ref<SceneObject> UIModelView::GetModelObj(int index) const {
  return index >= 0 && index < std::ssize(modelList) ? modelList[index] : nullptr;
}

void UIModelView::Turn(const Gesture& drag) {
  // A delta of 100 turns it by -50 degrees. The new turn stands on the left, so it is about the
  // upright axis however the figure is already turned.
  if (modelObj) modelObj->rotation = Quat::About(Vec3::Up, drag.delta.x * DegreesPerPixel) * modelObj->rotation;
}

void UIModelView::DestroyModelView(float seconds) {
  if (modelViewTransCreated) modelViewTransCreated->DestroyAfter(seconds);
}

void UIModelView::Release() {
  if (modelViewTransCreated) modelViewTransCreated->Destroy();
}
