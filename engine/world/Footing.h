// Keeps a figure's planted feet on their spots of ground, however its object is moved and turned. A foot that is left
// too far behind takes a step. It bends only the legs.
#pragma once

#include <array>

#include "engine/world/Skeleton.h"

class Footing {
 public:
  // Where a shoe meets the ground, from its ankle.
  static constexpr Vec3 Heel{0, -0.09f, -0.06f}, Toe{0, -0.09f, 0.14f};
  static constexpr const char* Ankles[] = {"Bip001 L Foot", "Bip001 R Foot"};

  // For each picture: `world` takes the pose there, at that many seconds of game time.
  void Apply(const Skeleton& skeleton, Skeleton::Pose& pose, const Mat4& world, double now);

 private:
  // Where the animation has a shoe, in the world.
  struct Sole {
    Vec3 heel, toe;
    bool isDown = false;
  };

  struct Foot {
    void Follow(const Sole& next, float seconds, bool otherSteps);
    void StepOn(float seconds);
    bool IsStepping() const { return step < 1; }
    Vec3 Shift() const;

    Sole sole;
    Vec3 lag;        // From there to where it stands, or has stepped off from.
    float step = 1;  // How much of its step is done.
  };

  std::array<Foot, 2> feet;
  Vec3 lastPlace;
  double lastTime = 0;
};
