// The club's batting order and its pitchers.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/clubleague/ClubTeamPlaces.h"

class ConfrontationLineUpViewUI : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;

  ClubLineUp lineUp;
};
