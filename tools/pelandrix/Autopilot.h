// Plays the way to the home page where there is no display: taps as a new player would, says what it sees, and takes
// pictures. The account may be somebody's own, so it chooses only what it must, and leaves the name and the daily pick.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

class Autopilot : public Component {
 public:
  // While a server is at work the clock must not run ahead of it.
  static bool WaitsForServer();

  bool arrived = false;

  struct Stop;

 private:
  void OnCreate() override;
  void OnFrame() override;

  Sequence Co_Play();
  Sequence Co_Pass(const Stop* stop);
  void Show(std::string_view picture, std::string_view what);
  void GiveUp(std::string_view why);

  int pictures = 0;
};
