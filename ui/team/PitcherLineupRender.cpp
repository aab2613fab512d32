/*
 * Lists the current deck's pitchers for the line-up drawing, in the order of the places on screen.
 */
#include "ui/team/PitcherLineupRender.h"

#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"

KNOWN_TO_LAYOUTS(PitcherLineupRender)
SCREEN_PATH(PitcherLineupRender, "UI/Prefabs/team/PitcherLineupRender")

std::vector<int> PitcherLineupRender::Players() const {
  const UserDeckInfo& deck = *UserData::Instance()->team->GetCurrentDeck();
  std::vector<int> players = deck.Pitchers();
  // Only the starters are rearranged; the relievers behind them keep the order that Pitchers
  // gives.
  for (int place = 0; place < CommonDefine::STARTPITMAX; ++place) {
    players[place] = deck.GetStartPitcherIDFromUIPos(place);
  }
  return players;
}
