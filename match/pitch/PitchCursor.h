// The ellipse around the pitcher's aim, within which a plain pitch may stray.
#pragma once

#include "match/control/InGameMember.h"

namespace QuintaroTable {
struct PitchingBall;
}

class PitchCursor : public InGameMember {
 public:
  void Init() override { Hide(); }
  // Also draws the point that this pitch would stray to.
  void Show(const QuintaroTable::PitchingBall& ball);
  void Hide() { object->Hide(); }
  void SetPos(Vec3 aim) { object->position = aim; }
  Vec3 RandomPos() const { return circleTrans->ToWorld(circlePos); }

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> circleTrans;
  Vec3 circlePos;  // In the ellipse's space.
};
