// One day of the check-in calendar.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;
class Texture;

class LongTermAttendanceItem : public Screen {
 public:
  void SetItem(int day);  // From 1.

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Day, lb_Count;
  Ref<Texture> tx_RewardIcon;
  std::vector<Ref<SceneObject>> backObjs;  // By the day's SlotBackResource.
  Ref<SceneObject> todayObj, completeObj, failObj;
};
