// A box drops onto the screen, and the player pulls its tape off.
#pragma once

#include "ui/boxes/OpeningUI.h"

class CameraView;
class TouchArea;
class UnBoxEffect;
struct Gesture;

class UnBoxingUI : public OpeningUI {
 public:
  void StartBoxOpen(const ReceivedItems& received);

 private:
  void Fill(Layout& layout) override;
  void OnHide() override;

  void OnDrag(const Gesture& gesture);
  void OnDragEnd(const Gesture& gesture);
  void OnClickSkip();

  Ref<TouchArea> eventListener;
  Ref<SceneObject> openMassgeObj, btn_Skip;
  Ref<CameraView> boxView;

  Ref<UnBoxEffect> boxEffect;  // A root of the scene, where the canvas does not scale it.
};
