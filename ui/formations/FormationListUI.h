// A panel with the formations that are in no slot, those that the player owns first.
#pragma once

#include <vector>

#include "core/widgets/scroll/ReuseScrollItem.h"

class Label;
class ShiftPosUI;

namespace CustomReuseScroll {
class ReuseScrollView;
}

class FormationListItem : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<Label> lb_Name;
  Ref<SceneObject> lockObj;
  Ref<ShiftPosUI> shiftPosUI;
};

class FormationListUI : public Screen {
 public:
  // Both hear of taps: the first with the formation's basic id.
  void Init(Action<int> shiftClk, Action<> close);
  void Set();

 private:
  void Fill(Layout& layout) override;

  void CloseClk() { closeCall(); }

  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Vec2 firstCell, cellStep;

  Action<> closeCall;
  std::vector<int> myshiftList;
};
