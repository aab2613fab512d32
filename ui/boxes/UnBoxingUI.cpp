/*
 * Shows the 3D box inside the screen and passes drags on to it. The effect runs the animation and
 * reports its end to FlowEnd; this screen creates it and removes it.
 */
#include "ui/boxes/UnBoxingUI.h"

#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "engine/render/Camera.h"
#include "engine/widgets/CameraView.h"
#include "engine/widgets/TouchArea.h"
#include "ui/boxes/UnBoxEffect.h"

SCREEN(UnBoxingUI, Screen, WIDGETS(eventListener, openMassgeObj, btn_Skip, boxView) EVENTS(OnClickSkip))
SCREEN_PATH(UnBoxingUI, "UI/Prefabs/boxes/UnBoxingUI")

void UnBoxingUI::StartBoxOpen(const ReceivedItems& received) {
  Begin(received);
  boxEffect = ResourceManager::CreateSceneObject("InGame/Box_Class/Box_Class", false)->Get<UnBoxEffect>();
  // The box is seen through a camera of its own, which boxView displays.
  boxView->camera = boxEffect->object->GetBelow<Camera>();
  boxEffect->StartFlow(*getRootItem, BestRarityOf(getItems), {this, [this] { FlowEnd(false); }});
  eventListener->dragged.Add({this, &UnBoxingUI::OnDrag});
  eventListener->dragEnded.Add({this, &UnBoxingUI::OnDragEnd});
}

void UnBoxingUI::OnHide() {
  // The effect is not below this screen's object, so it would stay in the scene if it were not
  // destroyed here.
  if (boxEffect) boxEffect->object->Destroy();
}

void UnBoxingUI::OnDrag(const Gesture& gesture) {
  if (boxEffect) boxEffect->OnDrag(gesture.delta);
}

void UnBoxingUI::OnDragEnd(const Gesture&) {
  // Goes on just when the drag has opened the box; after a short pull the hint and the skip button
  // stay.
  if (!boxEffect || !boxEffect->OnDragEnd()) return;
  openMassgeObj->Hide();
  btn_Skip->Hide();
}

void UnBoxingUI::OnClickSkip() {
  SkipBtnClk();
  if (boxEffect) boxEffect->object->Destroy();
}
