// One line-up. It holds basic ids; 0 is an empty cell.
#pragma once

#include <array>

#include "core/CommonDefine.h"
#include "engine/base/List.h"
#include "tables/CardEnums.h"

namespace Zez {
struct ConfrontationDeck;
struct Deck;
}  // namespace Zez

struct UserDeckInfo {
  UserDeckInfo() = default;
  // Of a list that is too long the rest is logged and left out.
  explicit UserDeckInfo(const Zez::Deck& deck);
  explicit UserDeckInfo(const Zez::ConfrontationDeck& deck);

  int GetStartingPitcherBasicID() const { return pitcherOrderID.at(pitcherIndex); }
  // The line-up screen shows the next starter in the middle, between the last one and the one after.
  int GetStartPitcherIDFromUIPos(int uiPos) const;
  // -1 and NONE for one who is not there.
  int GetHitterOrderFromID(int basicID) const;
  DefencePosition GetDefenceFromHitterID(int basicID) const;
  int GetHitterIDFromDefence(DefencePosition position) const { return defencePos.at(+position); }
  bool IsEquippedPlayer(int basicID, PlayerType playerType) const;
  // The starters, then the relievers.
  std::vector<int> Pitchers() const;
  // As the server lists them: C to DH.
  List<int32_t> DefencePosCopyToServer() const;

  int number = 0;
  std::array<int, CommonDefine::BATTERODERMAX> battingOrder{};
  std::array<int, CommonDefine::BATTERODERMAX + 1> defencePos{};  // By DefencePosition. Pitchers never bat: P stays 0.
  std::array<int, CommonDefine::STARTPITMAX> pitcherOrderID{};
  std::array<int, CommonDefine::RELAYPITMAX> pitcherRelayID{};
  int pitcherIndex = 0;  // Who of the rotation starts next.
  int CaptainPlayerBasicID = 0;
};
