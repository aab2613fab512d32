// Asks a player who has never seen Spring Camp whether to go there before the league.
#pragma once

#include "engine/scene/Screen.h"

class TrainingCenterGoPopup : public Screen {
  void Fill(Layout& layout) override;

  void OnClickCrestmark();
  void OnClickTrainingCenter();
};
