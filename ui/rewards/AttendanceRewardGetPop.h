// What a check-in has just granted.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"

class CommonItemUI;
class Grid;
class Label;

namespace Zez {
struct Item;
}

class AttendanceRewardGetPop : public Screen {
 public:
  // Shows as many as it has slots for.
  void SetPop(const List<Ref<Zez::Item>>& items);
  void SetLongTermTitle();

 private:
  struct Slot {
    void Fill(Layout& layout);

    Ref<SceneObject> holder;
    Ref<CommonItemUI> item;
    Ref<Label> lb_Name;
  };

  void Fill(Layout& layout) override;

  void OnClickOk();

  Ref<Label> lb_Title;
  Ref<Grid> grid;
  std::vector<Slot> itemTransList;
};
