// The match days of the club league, a page each.
#pragma once

#include "engine/scene/Screen.h"

class ConfrontationUI;
class Label;

class ConfrontationScheduleUI : public Screen {
 public:
  // Opens on the day that runs or comes next; after the last, on that one.
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;

  void SetPage(int newPage);
  void OnClickCursor(int step) { SetPage(page + step); }

  Ref<SceneObject> btnLeft, btnRight, proceeding, waiting;
  Ref<Label> lbDay, lbTime;

  Ref<ConfrontationUI> confrontationUI;
  int page = -1;
  Running timeCoroutine;
};
