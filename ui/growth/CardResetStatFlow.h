// The show for bonus points that were dealt out anew. A pitcher's has a second page for the pitches.
#pragma once

#include "ui/growth/GrowthFlow.h"

class CardResetStatFlow : public GrowthFlow {
 private:
  void Fill(Layout& layout) override;
  void Present() override;
  void PitcherInfoClk();
  void ShowPitcherInfo(bool pitches);

  Ref<Label> lb_PlayerStyle, lb_Bonus;
  Ref<SceneObject> btn_PitcherInfo, statPage, pitchPage, statIcon, pitchIcon;
  bool showsPitches = false;
};
