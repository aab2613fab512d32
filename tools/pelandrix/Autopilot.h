// Plays the game where there is no display: to the home page, then league games until it has a box to open. It taps as
// a new player would, says what it sees, and takes pictures. The account may be somebody's own, so it chooses and pays
// only what it must, and leaves the name and the daily pick.
#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

class Autopilot : public Component {
 public:
  // While a server is at work the clock must not run ahead of it.
  static bool WaitsForServer();

  bool arrived = false;

  enum class Errand { None, LeagueGame, Delivery, StarBox };
  struct Stop;
  struct Moment;

 private:
  void OnCreate() override;
  void OnFrame() override;

  Errand CurrentErrand() const;
  const Stop* CurrentStop() const;

  Sequence Co_Play();
  Sequence Co_Watch(const Moment* moment);
  Sequence Co_LosePatience();
  Sequence Co_Pass(const Stop* stop);
  void Show(std::string_view picture, std::string_view what);
  void GiveUp(std::string_view why);

  int pictures = 0, games = 0;
  bool hasOpenedABox = false;
  std::set<const Stop*> shown;
  Running patience;
};
