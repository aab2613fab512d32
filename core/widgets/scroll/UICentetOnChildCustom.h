// Not called by the game.
// Centres like its base, but jumps instead of gliding when it starts.
#pragma once

#include "engine/widgets/CenterOnChild.h"

class UICentetOnChildCustom : public CenterOnChild {
 public:
  void CenterOn(const Ref<SceneObject>& target, Vec3 centre) override;
  using CenterOnChild::CenterOn;

  void OnStart() override;

 private:
  bool isFirst = true;
};
