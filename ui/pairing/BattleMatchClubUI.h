// The search for a match of the club league:  Open<BattleMatchClubUI>()->SetMatching(rank);
#pragma once

#include "ui/pairing/MatchSearchUI.h"

class BattleMatchClubUI : public MatchSearchUI {
 public:
  BattleMatchClubUI();

  // The rank of the player's club; 0 without one.
  void SetMatching(int myRank);

 private:
  void Fill(Layout& layout) override;
};
