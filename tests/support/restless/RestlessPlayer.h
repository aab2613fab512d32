// Plays the whole game by chance, from a new phone on: taps, drags and types, presses the back key, lets hours pass and
// restarts, while the server fails now and then. It knows no screen, only where home is, so a new one needs nothing
// here. The same seed plays the same game.
//
//   EXPECT_EQ(RestlessPlayer({.seed = 7, .account = Stage::Account::Rich}).Play(500), "");
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "samples/Stage.h"
#include "samples/pilot/Sight.h"
#include "tests/support/Launch.h"
#include "tests/support/restless/Audit.h"
#include "tests/support/restless/Census.h"
#include "tests/support/restless/Forger.h"

class RestlessPlayer {
 public:
  struct Options {
    int seed = 1;
    Stage::Account account = Stage::Account::AsItIs;  // Of the first sign-in. Later ones are as they come.
    bool calm = false;                                // Only touches and keys: no faults, absences or restarts.
    bool isDeceived = false;                          // While it roams, some answers are forged.
    std::function<void(Launch&)> atEachStart;
  };

  explicit RestlessPlayer(Options options);
  ~RestlessPlayer();

  // Roams for that many acts, and finds its way home between them and at the end. Empty if all is well. Else it says
  // what is wrong, with the seed and the last acts: an error was logged, which a broken screen does too; no tap leads
  // home; objects keep growing; the account differs from the server's. If it was deceived, only a way home counts.
  std::string Play(int acts);

 private:
  struct Complaint {
    std::string text;
  };
  struct Aim {
    std::string name;
    Vec2 pixel;
  };

  // One run of the game, and what is watched over it.
  struct Run {
    explicit Run(const Launch::Files& files) : game(files) {}

    Launch game;
    Player hand{game.app, Player::Inspects::No};
    Ref<Audit> audit = Audit::Of(game.server);
    Census census;
  };

  void Roam();
  void WaitForAButton();
  void Tap();
  void TapTwice();
  void TapWithTwoFingers();
  void Hold();
  void Drag();
  void PressBack();
  void TypeAnything();
  void Linger();
  void StayForHours();
  void LeaveForHours();
  void Restart();
  void UpsetServer();

  void GoHome();
  bool IsHome();
  bool RestsAtHome(float seconds);
  void CheckAtHome();
  void TypeAnAnswer();

  void Start(const Launch::Files& files, DateTime now);
  void PrepareAccount(const ZezGame::ProtocolReq& request);
  void UpsetFirstTimes(ZezGame::ProtocolId kind);
  const Sight& Look();
  bool SeesAButton();
  // The reachable target with the lowest rank.
  Aim Choose(const std::function<float(const std::string& name)>& rank);
  Aim ChooseSeldomTouched();
  void TapAt(const Aim& aim, float pause);
  void Enter(const std::string& text, bool submit);
  void Wait(float seconds);
  TimeSpan SomeHours();
  void Note(const std::string& act);
  void CheckLog() const;
  std::string Report(const Complaint& complaint);

  Options options;
  Random chance;
  Forger forger{options.seed};
  const int errorsBefore = Log::ErrorCount();
  std::optional<Run> run;
  Sight sight;
  int64_t frameOfSight = -1;
  std::map<std::string, int> touched;   // How often, by the name of each target.
  std::set<size_t> inspected;           // Sights, by their fingerprints.
  std::set<ZezGame::ProtocolId> upset;  // The kinds of request that a fault of their own has struck.
  bool isRoaming = true;
  std::set<std::string> waysBack;   // Targets that have once led nearer home.
  std::deque<std::string> journal;  // The last acts.
};
