// Hands the touches on the field to whichever control owns them just now: the pitcher's gauge or the batter's pads.
#pragma once

#include <optional>
#include <string>

#include "match/control/InGameMember.h"

struct Gesture;

struct FieldTouch {
  Vec2 pixel;
  std::string area;  // The name of the object on which it began.
};

class InGameOperation : public InGameMember {
 public:
  static constexpr char VirtualStickLeftObj[] = "VirtualStickLeft", VirtualStickRightObj[] = "VirtualStickRight";

  struct Owner {
    Action<const FieldTouch&> touchStart, touchDrag, touchUp;
  };

  void Init() override { EndOperation(); }
  // A finger that is down already counts as if it came down now. But if another has played since, it only rests there
  // until it moves.
  void StartOperation(Owner owner);
  void EndOperation();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnHide() override;

  bool Aims(const Gesture& touch) const;
  // How far it may move there and still only rest. The left stick is for nothing but the aim.
  float Sway(const Gesture& touch) const;
  void Take(const Gesture& touch);
  void OnTouchStart(const Gesture& touch);
  void OnDrag(const Gesture& touch);
  void OnTouchUp(const Gesture& touch);

  // The whole screen for one hand, or its halves for two. A stick is never heard to be let go.
  Ref<SceneObject> TouchDrag, VirtualStickLeft, VirtualStickRight;
  Owner owner;
  // The one that aims: the first to move in earnest, and until then the first to come down. That one can take the aim
  // back by moving as far.
  std::optional<int> finger, first;
  float toBeat = 0;  // How far another has to move to take over, in the HUD's units.
};
