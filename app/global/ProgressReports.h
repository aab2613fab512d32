// Tell the server how far the player has come.
#pragma once

#include <string>

struct ProgressReports {
  // That something has happened: once for an account, and once for an installation.
  static void RequestKeyCount(const std::string& str);
  static void RequestKeyCount3(const std::string& str);
  // The account takes the step that the answer names.
  static void RequestTutorialStepChange(int8_t step);
};
