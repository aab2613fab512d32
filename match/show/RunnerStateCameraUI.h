// The bridge to the next half: the field fades out, and comes back with the runners whom that half begins with.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

class Animator;
class RunnerStateCamera;

class RunnerStateCameraUI : public Screen {
 public:
  // `fadeInStart` runs while the screen is dark.
  void FadeOut(Zez::HomeAway aboutToBat, Action<> fadeInStart);
  // Without the fade, for the side of the last one.
  void QuickStart();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void FadeInStart();
  void Setting();
  void EnterView();
  Sequence Co_HandOver();

  Ref<RunnerStateCamera> runner1B, runner2B, runner3B;
  Ref<SceneObject> line1, line2, home, away, tooltip, me, root;
  Ref<Animator> ani;
  Zez::HomeAway hw = Zez::HomeAway::Away;
  Held<> OnFadeInStart{this};
};
