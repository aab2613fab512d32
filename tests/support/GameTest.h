// A test of the game after the title's loading: the packs have arrived, and the shipped tables are loaded in English.
#pragma once

#include <string_view>

#include "app/common/Flight.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/Settings.h"
#include "tables/TableManager.h"
#include "tables/pack/Packer.h"
#include "tests/support/AppTest.h"

// Both act on the current App, so that a test's second client can use them too.
void RetrievePacks();
void LoadShippedTables();

class GameTest : public AppTest {
 protected:
  GameTest();

  // Replaces a table's rows for this test. They are written as in content/tables, column names first.
  static void GivenTable(std::string_view name, std::string_view source);
};
