// The club league while nobody can play: a rest, or the count of the results.
#pragma once

#include "engine/scene/Screen.h"

class ConfrontationUI;
class Label;

class ConfrontationStayUI : public Screen {
 public:
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;

  void Show();
  void OnClickRankBtn();

  Ref<SceneObject> rest, rankCalc, noMatchDay, time;
  Ref<Label> lbTime;

  Ref<ConfrontationUI> confrontationUI;
  Running timeCoroutine;
};
