// A pitcher's stamina. While some is missing, a tap offers to restore it.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Screen.h"

class Label;
class UserPitcherData;

class PitcherBallCountUI : public Screen {
 public:
  void SetUI(Ref<UserPitcherData> pitcher);
  // The less is left, the redder.
  static Color GetLabelColorFromBallCnt(int current, int max);

 private:
  void Fill(Layout& layout) override;
  void RecoverBtnClk();

  Ref<SceneObject> btn_Recover, defaultObj;
  Ref<Label> lb_btnNum, lb_defaultNum;

  Ref<UserPitcherData> pitcherData;
};
