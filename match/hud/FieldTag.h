// The base of what is drawn over the place of something in the field.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Screen.h"

class FieldTag : public Screen {
 public:
  FieldTag();

  // Shows it, and keeps it there until it is hidden. The offsets are pixels and metres.
  void FollowAt(const Ref<SceneObject>& target, Vec3 uiOffset, Vec3 worldOffset);

  void OnCameras() override;
  void OnHide() override { followed = {}; }

 private:
  Ref<SceneObject> followed;
  Vec3 onScreen, inField;
};
