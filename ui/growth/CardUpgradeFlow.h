// The show for an upgrade that was tried, and for the skills that it has opened.
#pragma once

#include "ui/growth/GrowthFlow.h"

class GrowthGains;

class CardUpgradeFlow : public GrowthFlow {
 private:
  void Fill(Layout& layout) override;
  void Present() override;

  Ref<SceneObject> getSkillTitleObj;
  Ref<GrowthGains> skillList;
};
