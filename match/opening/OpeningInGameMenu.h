// The pause menu of a drill. The match stands still for as long as it exists.
#pragma once

#include "engine/scene/Screen.h"

class OpeningInGameMenu : public Screen {
 public:
  void Init();

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  void OnClickBatting();
  void OnClickPitching();
  void OnClickContinue();
  void OnClickExit();

  Ref<SceneObject> btn_Batting, btn_Pitching;
};
