// The player's switches for the phone's reminders, by Global::LocalNotificationType.
#pragma once

#include <array>

struct LocalPushOnOff {
  // A switch that the phone's file does not have is on.
  void Load();
  void Save() const;

  std::array<bool, 70> onoff{};
};
