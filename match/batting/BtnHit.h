// The batter's controls: the kind of swing, and the pads that aim and start it.
//
// A contact swing starts at a press. With one hand an aimed swing is pressed, dragged and let go; with two the left
// aims and the right presses. A bunt needs no start: its knob only turns the bat.
#pragma once

#include <array>

#include "match/batting/Hitting.h"
#include "match/control/InGameMember.h"

struct FieldTouch;
struct Gesture;

class BtnHit : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);

 private:
  using ByType = std::array<Ref<SceneObject>, static_cast<size_t>(HittingType::End)>;

  void Fill(Layout& layout) override;

  void OnClickBtn(int index);
  void SetIndex(HittingType type);
  void ShowOfferedButtons();

  void SetBunt(bool on);
  void OnDragBtn(const Gesture& drag);
  void SetBuntBtnPos();

  void TouchStart(const FieldTouch& touch);
  void TouchDrag(const FieldTouch& touch);
  void TouchUp(const FieldTouch& touch);
  void SwingStart();

  // Each type's button, the mask and the lock over it, its pad, and that pad's knob.
  ByType btns, btnMasks, clubLocks, btnObjs, actionBtns;
  Ref<SceneObject> virtualLeftPosTrans;  // Where a pad rests for the left hand,
  Ref<SceneObject> swingStick;           // and what the right one sees then.
  Vec2 startPixel;
};
