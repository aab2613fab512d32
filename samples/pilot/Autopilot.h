// Plays the game where there is no display: from wherever the account stands to the home page, then league games until
// it has a box to open. It taps as a new player would, and tells what it sees. The account may be somebody's own, so it
// chooses and pays only what it must, and leaves the name and the daily pick.
//
// It knows the way of its errands. Whatever else comes up, it gets past by the looks of it.
#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "samples/pilot/WayPast.h"

class Autopilot : public Component {
 public:
  // Hears of each thing that is new: a name for its picture, and what it is.
  using Teller = std::function<void(std::string_view picture, std::string_view what)>;
  // It quits the App at the end.
  static Ref<Autopilot> Sit(Teller tell);

  // While a server is at work the clock must not run ahead of it.
  static bool WaitsForServer();
  // To a battle server, whose matches go by its own clock.
  static bool IsConnected();

  bool arrived = false;

  enum class Errand { None, LeagueGame, Delivery, StarBox };
  struct Stop;
  struct Moment;

 private:
  void OnFrame() override;

  Errand CurrentErrand() const;
  const Stop* CurrentStop() const;

  Sequence Co_Play();
  Sequence Co_Watch(const Moment* moment);
  Sequence Co_LosePatience();
  Sequence Co_Pass(const Stop* stop);
  Sequence Co_GetPast(Ref<SceneObject> obstacle);
  void GetOn();  // A game or a box is over.
  void GiveUp(std::string_view why);

  Teller tell;
  const int errorsBefore = Log::ErrorCount();
  int games = 0;
  bool hasOpenedABox = false;
  std::set<std::string> told;
  std::map<Errand, int> steps;  // Since the last game or box.
  WayPast wayPast;
  Ref<SceneObject> facing;
  Running patience;
};
