// The club's batting order and its pitchers.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/clubleague/ClubTeamPlaces.h"

class ConfrontationUI;

class ConfrontationLineUpViewUI : public Screen {
 public:
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;

  ClubLineUp lineUp;
};
