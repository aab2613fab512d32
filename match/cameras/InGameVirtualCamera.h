// A shot of the match. Whom it follows and looks at is settled anew each time that it goes live.
#pragma once

#include "engine/world/Shot.h"

class InGameVirtualCamera : public Shot {
 public:
  ENUM_IN_CLASS(TargetType, int32_t, None, Ball, BallShadow, BallBound, BallCatcher, Batter, Pitcher, BallTaker)

  // Absent while there is no such one.
  static Ref<SceneObject> GetTarget(TargetType type);

  void OnShow() override;
  void Track(float seconds) override;
  void Fill(Layout& layout) override;

  // Where there is no such one, the layout's own `lookAt` and `follow` serve.
  TargetType lookAtTarget = TargetType::None, followTarget = TargetType::None;

 private:
  struct Targets {
    Ref<SceneObject> lookAt, follow;
  };
  std::optional<Targets> named;  // By the layout.
};
