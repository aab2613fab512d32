/*
 * Checks that each listed country has a flag to load, that odd codes load none, and that one flag
 * changes with the player's region.
 */
#include "app/common/Flags.h"
#include "app/global/AccountRegion.h"
#include "core/CountriesFlags.h"
#include "engine/paint/Picture.h"
#include "tests/support/GameTest.h"

using CountriesFlagsTest = GameTest;

TEST_F(CountriesFlagsTest, EveryCountryHasANameAndAFlag) {
  const auto& names = CountriesFlags::countryCodes_NamesMapping();
  EXPECT_EQ(names.Count(), 249);
  EXPECT_TRUE(std::ranges::is_sorted(names.Keys().ToVector()));
  // The space in front is part of the name.
  EXPECT_EQ(names["KR"], " Korea");
  for (const std::string& code : names.Keys()) EXPECT_TRUE(CountriesFlags::LoadFlagTexture(code)) << code;
  // Codes are matched exactly. "TW2" is refused although the next test gets a flag of that name
  // through "TW".
  for (const char* code : {"", "kr", "TW2", "../KR"}) EXPECT_FALSE(CountriesFlags::LoadFlagTexture(code)) << code;
}

TEST_F(CountriesFlagsTest, OneFlagDependsOnWhereThePlayerIs) {
  EXPECT_THAT(CountriesFlags::LoadFlagTexture("TW")->name, testing::EndsWith("TW"));
  AccountRegion::Current().IsChineseIp = true;
  EXPECT_THAT(CountriesFlags::LoadFlagTexture("TW")->name, testing::EndsWith("TW2"));
  // The region must leave other flags alone.
  EXPECT_THAT(CountriesFlags::LoadFlagTexture("KR")->name, testing::EndsWith("KR"));
}
