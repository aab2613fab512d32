// What every test includes. An error in the log fails the running test unless the test has announced it.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/base/Base.h"
#include "tests/support/LongRun.h"
#include "tests/support/Showing.h"

// The everyday matchers.
using testing::AllOf, testing::Contains, testing::ContainsRegex, testing::Each, testing::ElementsAre, testing::Eq,
    testing::HasSubstr, testing::IsEmpty, testing::IsSupersetOf, testing::Ne, testing::Not, testing::SizeIs,
    testing::StartsWith;

// Announces errors that contain this text. The test fails if none comes.
void ExpectError(std::string part);
// The same for errors that may or may not come.
void AllowError(std::string part);

// The lines that the running test has logged, of every level.
std::vector<std::string> LoggedLines();
bool WasLogged(std::string_view part);

// An empty folder that is removed with everything in it.
class ScratchFolder {
 public:
  ScratchFolder();
  ScratchFolder(const ScratchFolder&) = delete;
  ~ScratchFolder();

  std::string path;
};

MATCHER_P(IsNear, expected, "") { return Distance(arg, expected) < 0.002f; }
// For records. On failure it shows both with all their members.
MATCHER_P(SameAs, expected, "") { return Same(arg, expected); }
