// The week of the daily package, with today's marked.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class ShopDailyPackPop : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  std::vector<Ref<SceneObject>> dailyOn;  // From the first day.
};
