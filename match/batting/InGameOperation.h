// Hands the touches on the field to whichever control owns them just now: the pitcher's gauge or the batter's pads.
#pragma once

#include <string>

#include "match/control/InGameMember.h"

struct FieldTouch {
  Vec2 pixel;
  std::string area;  // The name of the object on which it began.
};

class InGameOperation : public InGameMember {
 public:
  struct Owner {
    Action<const FieldTouch&> touchStart, touchDrag, touchUp;
  };

  void Init() override;
  void StartOperation(Owner owner);
  void EndOperation();
};
