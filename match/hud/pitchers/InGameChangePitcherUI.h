// When the user's pitcher is spent the match waits here for a reliever, six seconds at most.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Animator;
class InGameChangePitcherItemUI;
class NumberUI;
class UserPitcherData;

class InGameChangePitcherUI : public Screen {
 public:
  void Show(bool view);
  // The first choice of one who can pitch counts. The controller closes the panel once the change is made.
  void ClickItem(Ref<UserPitcherData> pitcher);

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
  Sequence Co_Countdown();
  Sequence Co_Close();

  std::array<Ref<InGameChangePitcherItemUI>, 3> item;
  Ref<Animator> anim;
  Ref<NumberUI> count;
  bool hasChosen = false;
  Running countdown, closing;
};
