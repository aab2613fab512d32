// What tests of the club league's matches share: its page, on a day of matches.
#pragma once

#include "app/global/LobbyHandover.h"
#include "app/lobby/Entries.h"
#include "app/scenes/ControllerManager.h"
#include "match/link/BattleNetwork.h"
#include "samples/clubleague/SampleLeague.h"
#include "tests/support/LobbyTest.h"

// Puts the player on the club confrontation page on league day 3 before a test body runs, with the
// season's announcement already closed. The day is set and the game restarted before the sample
// league is played on the server, and only then is the page entered. The helpers refuse one coming
// request, reach the battle connection, and read the screen or the scene that is reserved next.
class MatchDayTest : public RichLobbyTest {
 protected:
  using Id = ZezGame::ProtocolId;

  MatchDayTest() {
    GoToLeagueDay(3);
    RestartGame();
    PlaySampleLeague(*server);
    Common::EnterClub(ClubEntry::Confrontation);
    RunSeconds(1);
    Settle();
    player.Back();  // The season's announcement.
    RunSeconds(0.5f);
  }

  void Refuse(Id kind) { server->faults.Add({.trouble = Trouble::BadResult, .kind = kind, .times = 1}); }
  static ZezBattle::BattleClient& Line() { return *BattleNetworkClub::Instance()->tcpClient; }

  bool IsShown(std::string_view path) const { return player.Find(path)->IsShown(); }
  std::string TextIn(std::string_view label) const { return player.Find<Label>(label)->text; }
  static bool IsGoingTo(GameState scene) { return ControllerManager::Instance()->reserveState == scene; }
  // The lobby alone is not enough: the handover must also name the club battle as what to open on
  // arrival.
  static bool IsGoingToTheClub() {
    return IsGoingTo(GameState::Lobby) && LobbyHandover::Current().homeEnterPopup == HomeEnterPopup::ClubBattle;
  }
};
