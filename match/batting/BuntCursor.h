// The bat's angle while the batter squares to bunt.
#pragma once

#include "match/control/InGameMember.h"

class BuntCursor : public InGameMember {
 public:
  static constexpr float WidestAngle = 45;

  void Init() override { Show(false); }
  void Show(bool show);  // Pointing at the pitcher.

  // Degrees toward first base.
  float AngleX() const { return angleX; }
  void SetAngleX(float angle);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> arrow;
  float angleX = 0;
};
