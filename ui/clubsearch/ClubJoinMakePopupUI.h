// For who has no club: to found one, or to look for one.
#pragma once

#include "engine/scene/Screen.h"

class ClubJoinMakePopupUI : public Screen {
 private:
  void Fill(Layout& layout) override;

  void OnClickMake();
  void OnClickJoin();
};
