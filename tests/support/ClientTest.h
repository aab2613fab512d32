// A test of a started client: the tables are loaded and the managers stand, but no scene has been entered.
// An Onlooker holds any match that it comes to play to the rules of baseball.
#pragma once

#include <string>
#include <vector>

#include "app/start/AppStarter.h"
#include "core/text/TextManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "engine/device/Speaker.h"
#include "samples/match/Onlooker.h"
#include "tests/support/GameTest.h"
#include "tests/support/Player.h"

class ClientTest : public GameTest {
 protected:
  ClientTest();
  ~ClientTest() override;

  void StartClient();

  static UIManager& UI() { return *UIManager::Instance(); }

  Player player{app};
  std::vector<std::string> heard;  // The last names of the sounds that have started.
};
