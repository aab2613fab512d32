// Where the player's club stands, beside the match days.
#pragma once

#include "ui/clubleague/ClubRankItemUI.h"

class ConfrontationUI;

class ConfrontationMyRankUI : public ClubRankItemUI {
 public:
  // Tells the page, too.
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;
};
