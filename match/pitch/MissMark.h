// The exclamation mark over a pitcher who has lost his grip.
#pragma once

#include "match/control/InGameMember.h"

class Animator;

class MissMark : public InGameMember {
 public:
  void Init() override { Hide(); }
  void Show(const Ref<SceneObject>& followed);
  void Hide() { object->Hide(); }

 private:
  void Fill(Layout& layout) override;
  void OnFrame() override;

  Ref<SceneObject> root, head;
  Ref<Animator> anim;
  // The batter sees it from afar.
  Vec3 placeForBatter{0, 1.2f, -0.84f}, placeForPitcher{0, 0.64f, 1};
  float scaleForBatter = 4.5f;
};
