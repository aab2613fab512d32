// What a drill's pause and both of its ends offer: another try, and the way back to the page.
#pragma once

#include "engine/scene/Screen.h"

class DrillExits : public Screen {
 protected:
  void Fill(Layout& layout) override;

 private:
  void OnClickRetry();
  void OnClickExit();
};

// In the middle of a match, which stands still until this closes or the drill is given up.
class SituationGiveup : public DrillExits {
 private:
  void OnCreate() override;
  void OnDestroy() override;
};

class SituationTrainingFail : public DrillExits {};
