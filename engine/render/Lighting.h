// The light on a scene, for every camera that sees this object's layer.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

class Camera;

struct Light {
  // How far a shadow moves for each metre of height. A low sun makes it five metres at most.
  Vec3 ShadowFall() const;

  Vec3 direction{0.4f, -0.6f, 0.7f};  // In which the sun shines; shadows fall along it.
  Color sun{0.52f, 0.48f, 0.40f};
  Color sky{0.62f, 0.66f, 0.76f};     // On what faces up.
  Color ground{0.48f, 0.44f, 0.46f};  // On what faces down.
  Color rim{0.20f, 0.24f, 0.30f};     // Along outlines.
};

class Lighting : public Component {
 public:
  // That of the last one shown. Without any, the sun shines over the camera's shoulder, as for a portrait.
  static Light For(const Camera& camera);

  void OnShow() override;
  void OnHide() override;
  void Fill(Layout& layout) override;

  Light light;
};
