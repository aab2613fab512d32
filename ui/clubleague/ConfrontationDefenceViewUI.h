// The club's team by position.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/clubleague/ClubTeamPlaces.h"

class ConfrontationLineUpUI;

class ConfrontationDefenceViewUI : public Screen {
 public:
  // Reads the roster as it is at the call, so run it again when the team changes.
  void Setting();

 private:
  void Fill(Layout& layout) override;

  ClubField<ConfrontationLineUpUI> field;
};
