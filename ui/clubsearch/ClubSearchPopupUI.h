// The clubs: the best, the suggested, those of a search, and those that the player has applied to.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class ClubSearchList;
class CustomToggleTap;

class ClubSearchPopupUI : public Screen {
 public:
  ENUM_IN_CLASS(CLUBTAP, int32_t, TOP100, RECOMMEND, SEARCH, APPLY)

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickTap(int tap);

  Ref<CustomToggleTap> clubTaps;
  std::vector<Ref<ClubSearchList>> clubTapUI;  // A page for each tab.
  std::vector<Ref<SceneObject>> lockTabs;      // On tabs that are nothing to a member of a club.
};
