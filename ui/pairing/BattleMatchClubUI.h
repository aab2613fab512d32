// The search for a match of the club league:  Open<BattleMatchClubUI>()->SetMatching(rank);
#pragma once

#include "ui/pairing/MatchSearchUI.h"

class BattleMatchClubUser;

class BattleMatchClubUI : public MatchSearchUI {
 public:
  BattleMatchClubUI();

  // The rank of the player's club; 0 without one. Its team must be known: see ConfrontationTeamManager.
  void SetMatching(int myRank);

 private:
  void Fill(Layout& layout) override;
  void OnBattleMatch(const ZezBattle::BattleMatch& match) override;
  void GoLobby() override;
  BattleMatchClubUser& Card(int side) const;
};
