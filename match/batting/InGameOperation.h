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
  void BeginDrag(const Gesture& touch);
  void OnTouchStart(const Gesture& touch);
  void OnDrag(const Gesture& touch);
  void OnTouchUp(const Gesture& touch);

  // The whole screen for one hand, or its halves for two. A stick is never heard to be let go.
  Ref<SceneObject> TouchDrag, VirtualStickLeft, VirtualStickRight;
  Owner owner;
  bool IsDrag = false;        // No other finger takes the aim over.
  std::optional<int> finger;  // The one that aims.
};
