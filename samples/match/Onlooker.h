// Watches whatever match is being played, from outside, and tells of each turn when it is over. Whatever breaks a rule
// of baseball (Rulebook.h) it logs as an error, so that no test or measurement passes over it.
#pragma once

#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "samples/match/TurnRecord.h"

class InGameController;
class UserBatterData;
class UserPitcherData;

class Onlooker : public Component {
 public:
  // The App's one. It stays from scene to scene.
  static Ref<Onlooker> Attend();

  Onlooker() { frameOrder = 1000; }
  void OnFixedStep() override;
  void OnLateFrame() override { OnFixedStep(); }

  Event<const TurnRecord&> turnEnded;
  bool excuses = false;  // For a test that sets counts or runners by hand.

 private:
  void BeginTurn();
  void WatchPitch();
  void WatchPlay();
  void WatchLooseBall(float seconds);
  void WatchOuts();
  void EndTurn();
  void Complain(const std::vector<std::string>& rulings) const;

  Ref<InGameController> match;
  std::optional<TurnRecord> turn;
  bool wasOpen = false, isOver = false;

  Ref<UserPitcherData> pitcher;
  Ref<UserBatterData> batter;
  int basesBefore = 0;
  TimeSpan turnStart, playStart;
  int firstBounce = 0;
  std::array<bool, BaseCount> wasOut{}, wasForced{}, wasBeaten{};
};
