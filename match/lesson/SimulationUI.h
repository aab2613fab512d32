// The boards on which a lesson runs while its batter waits: both line-ups, the diamond, the innings and the announcer.
// It plays one at-bat after the other, until he is up or the match is over.
#pragma once

#include "engine/scene/Screen.h"
#include "match/lesson/Simulation.h"
#include "protocol/core/PlayerEnums.h"

class Animator;
class Label;
class ScoreboardUI;
class SimulationBatterBar;
class SimulationMessageBox;
class SimulationPitcherBar;
class SimulationRunnerIcon;
class Texture;

class SimulationUI : public Screen {
 public:
  // From the runners who stand on the field.
  void Play();
  void SetBatterBarResult(int index, Zez::HomeAway attack, Simulation::HitResult result);
  void ClearBatterResult();
  // What the lesson's batter has just done on the field. Outside a lesson it does nothing.
  static void MarkPlayedTurn(Simulation::HitResult result);

 private:
  struct Team {
    void Fill(Layout& layout);

    Ref<SceneObject> me;
    Ref<Label> teamName;
    Ref<Texture> teamLogo;
    std::array<Ref<SimulationBatterBar>, 9> batterBars;
    Ref<SimulationPitcherBar> pitcherBar;
    Ref<Animator> GridAni;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void SetInfo();
  Team& Of(Zez::HomeAway side) { return side == Zez::HomeAway::Away ? away : home; }

  Sequence Co_Play();
  Sequence Co_PlayBall();
  Sequence Co_AtBat();
  Sequence Co_ClearResults();
  void TakeRunners();
  void GoPlay();

  void SetAll();
  void SetRunnerIcon();
  void ChangeSides();

  Ref<ScoreboardUI> scoreBoard;
  Ref<Texture> stadiumTexture;
  Team away, home;
  Ref<SimulationMessageBox> messageBox;
  std::array<Ref<SimulationRunnerIcon>, BaseCount> runnerIcon;  // By base. At home stands the batter.
  Ref<SceneObject> Homerun, PlayBallObject;

  Simulation sm;
  Simulation::Status status = Simulation::Status::None;
  bool startPlayBall = false;
  Running playing;
};
