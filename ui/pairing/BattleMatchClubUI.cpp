/*
 * Fits the common match search to the club league. SetMatching() shows the player's rank and
 * starts the search with the club's team, and OnBattleMatch() puts both ranks on the cards when an
 * opponent is found. Card 0 is the player's side and card 1 the opponent's.
 */
#include "ui/pairing/BattleMatchClubUI.h"

#include "app/global/LobbyHandover.h"
#include "match/Match.h"
#include "model/team/BattleTeamData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "ui/pairing/BattleMatchClubUser.h"

SCREEN(BattleMatchClubUI, MatchSearchUI)
SCREEN_PATH(BattleMatchClubUI, "UI/Prefabs/pairing/BattleMatchClubUI")

BattleMatchClubUI::BattleMatchClubUI() : MatchSearchUI(E_PVPMODE::CLUB) {}

BattleMatchClubUser& BattleMatchClubUI::Card(int side) const { return *matchUser[side].As<BattleMatchClubUser>(); }

void BattleMatchClubUI::SetMatching(int myRank) {
  Card(0).SetRank(myRank);
  StartSearch(BattleTeamData::Of(**ConfrontationTeamManager::team));
}

void BattleMatchClubUI::OnBattleMatch(const ZezBattle::BattleMatch& match) {
  MatchSearchUI::OnBattleMatch(match);
  // The cast is unchecked, so this screen may only be given club messages.
  const auto& clubs = static_cast<const ZezClubBattle::BattleMatch&>(match);
  Game().ConfrontationType = clubs.ConfrontationType;
  const bool isHome = Game().m_data.m_myHomeAway == HomeAway::Home;
  // The message sorts ranks by home and away, the cards by own and other. For an away player with
  // home rank 3 and away rank 8, card 0 gets 8 and card 1 gets 3.
  Card(0).SetRank(isHome ? clubs.HomeClubRank : clubs.AwayClubRank);
  Card(1).SetRank(isHome ? clubs.AwayClubRank : clubs.HomeClubRank);
}

// After a match, the lobby goes on to the club league. The flag waits until the home page asks for it.
void BattleMatchClubUI::GoLobby() {
  // Set before the lobby is entered. A search given up without a match leaves it alone.
  if (IsOverAMatch()) LobbyHandover::Current().homeEnterPopup = HomeEnterPopup::ClubBattle;
  MatchSearchUI::GoLobby();
}
