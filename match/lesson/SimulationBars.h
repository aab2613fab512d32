// The name tags on the line-up's boards.
#pragma once

#include "engine/scene/Screen.h"
#include "match/lesson/Simulation.h"

class Animator;
class Label;
class Texture;
class UserPlayerData;

class SimulationNameBar : public Screen {
 public:
  void Setting(const UserPlayerData& card);

 protected:
  void Fill(Layout& layout) override;

  Ref<Label> playerName;
  Ref<Texture> ClassBg;
  Ref<Animator> ani;
};

// He who pitches.
class SimulationPitcherBar : public SimulationNameBar {
 public:
  void OnOff(bool on);

 private:
  void OnHide() override { onoff = false; }  // The animator forgets its light too.

  bool onoff = false;
};

// A place in the batting order.
class SimulationBatterBar : public SimulationNameBar {
 public:
  void Setting(int number, const UserPlayerData& card, bool isLessonBatter);
  // Who steps up loses what he did last.
  void OnOff(bool on);
  void SetResult(Simulation::HitResult result);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> hitNum, hitNumLesson;
  Ref<SceneObject> selectBatter;
  std::array<Ref<SceneObject>, 6> hitResult;  // A single to a home run, an out and a walk.
};
