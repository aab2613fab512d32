// The modes behind the challenge button. Each opens after a number of finished games.
#pragma once

#include <array>

#include "app/lobby/LobbyController.h"
#include "model/account/UserData.h"
#include "tables/SysMessageType.h"

struct ChallengeMode {
  // In the order in which the mode page shows them. None opens before the first, and the page opens with it.
  static std::array<ChallengeMode, 4> All();

  bool IsOpen() const;
  // If it is not open, a box says what it takes.
  bool CheckOpen() const;

  int games;
  SysMessageType lockedText;
  AccountSetting seenOpen;  // On the mode page.
  LobbyController::Page page;
};
