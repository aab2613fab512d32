// The buttons that choose a pitch.
#pragma once

#include <array>

#include "match/control/InGameMember.h"

class Label;
class NumberUI;
class Sprite;

class BtnPitcher : public InGameMember {
 public:
  void Init() override { Show(false); }
  void Show(bool show);

 private:
  struct Slot {
    void Fill(Layout& layout);
    void Show(int index);

    Ref<SceneObject> activeBtn, offBtn;
    Ref<SceneObject> clubLock;  // It lies over the button, and takes its touches.
    Ref<SceneObject> fourseamIcon, dirIcon;
    Ref<Sprite> uiBack;
    Ref<Label> ballName;
    Ref<NumberUI> ballValue;
  };

  void Fill(Layout& layout) override;
  void OnClickBtn(int number);

  std::array<Slot, 6> slots;
};
