// The show for a promotion that was tried: its stars, and the grades of skills that they bring.
#pragma once

#include "ui/growth/GrowthFlow.h"

class StarGradeUI;

class CardPromoteFlow : public GrowthFlow {
 private:
  void Fill(Layout& layout) override;
  void Present() override;
  void DoSkipped() override;
  void StarAniStart();

  Ref<Animator> starAnimator;
  Ref<StarGradeUI> stars, skillMinStars, skillMaxStars;
  Ref<SceneObject> skillDescObj;
};
