// Offers to leave a stage, or to begin it anew for another ticket. The match stands still for as long as it exists.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class PieceOfMemoryGiveup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnDestroy() override;

  void RetryClk();
  void ExitClk();

  Ref<Label> lb_Ticket;
  Ref<SceneObject> retryBtnDim;
};
