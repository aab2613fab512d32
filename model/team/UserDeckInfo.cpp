/*
 * Converts the server's decks into fixed arrays of basic ids and answers where a player stands in
 * them. Both kinds of deck pass through FillLineUp, which shifts the fielders by one cell to leave
 * room for P; DefencePosCopyToServer undoes that shift.
 */
#include "model/team/UserDeckInfo.h"

#include "protocol/club/ConfrontationRecords.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Team.h"

namespace {

// An absent entry becomes 0, and cells beyond a short list keep their value, which is 0 in a new
// line-up.
void FillCells(std::span<int> cells, const auto& entries) {
  if (entries.size() > cells.size()) Log::Error("A line-up has more players than places");
  for (size_t i = 0; i < std::min(cells.size(), entries.size()); ++i) cells[i] = entries[i] ? entries[i]->BasicId : 0;
}

void FillLineUp(UserDeckInfo& lineUp, const auto& deck) {
  lineUp.pitcherIndex = deck.CurrentPitcherIndex;
  FillCells(lineUp.battingOrder, deck.BatterIds);
  // The server's list starts at C, while cell 0 here is P.
  FillCells(std::span(lineUp.defencePos).subspan(1), deck.DefenderIds);
  FillCells(lineUp.pitcherOrderID, deck.StartingPitcherIds);
  FillCells(lineUp.pitcherRelayID, deck.RelayPitcherIds);
}

}  // namespace

UserDeckInfo::UserDeckInfo(const Zez::Deck& deck) : number(deck.Index), CaptainPlayerBasicID(deck.CaptainBasicId) {
  FillLineUp(*this, deck);
}

// A club's captain is named by an entry with an owner, of which the basic id is kept; without a
// captain it is 0.
UserDeckInfo::UserDeckInfo(const Zez::ConfrontationDeck& deck)
    : CaptainPlayerBasicID(deck.CaptainBasicId ? deck.CaptainBasicId->BasicId : 0) {
  FillLineUp(*this, deck);
}

int UserDeckInfo::GetStartPitcherIDFromUIPos(int uiPos) const {
  // Position 1 gives pitcherIndex itself. Adding STARTPITMAX before subtracting 1 keeps the sum
  // from going negative: position 0 with index 0 gives the last starter.
  return pitcherOrderID.at((uiPos + pitcherIndex + CommonDefine::STARTPITMAX - 1) % CommonDefine::STARTPITMAX);
}

int UserDeckInfo::GetHitterOrderFromID(int basicID) const {
  const auto found = std::ranges::find(battingOrder, basicID);
  return found == battingOrder.end() ? -1 : static_cast<int>(found - battingOrder.begin());
}

// NONE is the position after the last.
DefencePosition UserDeckInfo::GetDefenceFromHitterID(int basicID) const {
  return DefencePosition(std::ranges::find(defencePos, basicID) - defencePos.begin());
}

// The type is needed because a batter and a pitcher may share a basic id.
bool UserDeckInfo::IsEquippedPlayer(int basicID, PlayerType playerType) const {
  if (playerType == PlayerType::Pitcher) return std::ranges::count(Pitchers(), basicID) > 0;
  return playerType == PlayerType::Batter && GetHitterOrderFromID(basicID) >= 0;
}

std::vector<int> UserDeckInfo::Pitchers() const {
  std::vector<int> all(pitcherOrderID.begin(), pitcherOrderID.end());
  all.insert(all.end(), pitcherRelayID.begin(), pitcherRelayID.end());
  return all;
}

List<int32_t> UserDeckInfo::DefencePosCopyToServer() const {
  return List<int32_t>::From(std::span(defencePos).subspan(1));
}
