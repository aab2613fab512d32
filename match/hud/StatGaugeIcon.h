// A stat as one to five lit segments beside an icon: a runner's speed on the mini-map, a fielder's arm over his head.
#pragma once

#include <array>

#include "engine/base/Geometry.h"
#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

class Sprite;

class StatGaugeIcon : public Screen {
 public:
  // Shows it. The kind None keeps the icon as it is.
  void Setting(Zez::StatusType type, int stat);
  // Until it is hidden.
  void FollowAt(const Ref<SceneObject>& target, Vec3 uiOffset, Vec3 worldOffset);
  // After half a second.
  void Hide();

 private:
  void Fill(Layout& layout) override;

  Ref<Sprite> icon;
  std::array<Ref<Sprite>, 5> gague;
};
