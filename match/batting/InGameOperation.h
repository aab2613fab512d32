// Hands the touches on the field to whichever control owns them just now: the pitcher's gauge or the batter's pads.
#pragma once

#include <optional>
#include <string>

#include "engine/base/Time.h"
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
  void StartOperation(Owner owner);
  // Also for a finger that is down already, as if it came down now. One that is gone again at once was only too early.
  void TakeHeldFingers();
  void EndOperation();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnHide() override;

  void OnTouchStart(const Gesture& touch);
  void OnDrag(const Gesture& touch);
  void OnTouchUp(const Gesture& touch);

  // The whole screen for one hand, or its halves for two. A stick is never heard to be let go.
  Ref<SceneObject> TouchDrag, VirtualStickLeft, VirtualStickRight;
  Owner owner;
  bool IsDrag = false;
  std::optional<TimeSpan> takenAt;  // When a held finger was taken, until another comes down.
};
