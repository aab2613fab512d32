// How many trophies a club asks of newcomers, set by the hundred. "None" keeps the number, and the next step goes on
// from there.
#pragma once

#include "engine/scene/Screen.h"

class Button;
class Label;

class ClubTrophyLimitUI : public Screen {
 public:
  void Setting(int limit);
  int GetTrophyLimit() const { return isLimited ? trophyLimit : 0; }  // 0 for none.

 private:
  void Fill(Layout& layout) override;

  void Step(int change);
  void OnClickNoLimit();
  void OnClickUp();
  void OnClickDown();

  Ref<SceneObject> noTrophyLimitOff, trophyLimitOff;  // Shown without a limit: a mark, and a cover for the number.
  Ref<Label> trophyLimitLabel;
  Ref<Button> trophyLimitUpBtn, trophyLimitDownBtn;

  int trophyLimit = 0;
  bool isLimited = false;
};
