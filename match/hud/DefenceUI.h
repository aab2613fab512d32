// The second layer over a match: what is drawn over the play in the field, and between the halves.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class ClubMatchUI;
class DefenceMissMark;
class DefenceTopBar;
class EmoticonUI;
class Grid;
class HomeAwayVS;
class IngameAutoBtn;
class InGameBallBuffUI;
class InGameConsumableUI;
class InGamePauseBtn;
class InGameScoreUI;
class MaxScoreChange;
class PlayBall;
class RunnerScreen;
class RunnerStateCameraUI;
class SimulationUI;
class StatGaugeIcon;
class TeamPreviewEnd;
struct FieldPlayer;

class DefenceUI : public Screen {
 public:
  void ViewSetting();  // At each change of the play state.
  void SetPauseEnable(bool active);
  void SetAutoEnable(bool active);
  void ActiveBallCountBuffUI();

  // The score's popup counts up from these. A play does not end while it shows.
  void ShowScore(int awayBefore, int homeBefore, float seconds);
  bool IsScoreShown() const;
  void ShowMaxScoreChange();
  void AttackRotationUI();

  Ref<::RunnerScreen> RunnerScreen;
  Ref<SceneObject> HomerunUI;
  Ref<DefenceMissMark> missmark;
  Ref<InGameConsumableUI> inGameConsumableUI;
  Ref<EmoticonUI> emoticonUI;
  Ref<SimulationUI> simulationUI;  // Only in a lesson.

  // The openings of a match and of its halves.
  Ref<HomeAwayVS> homeawayVS, homeawayVSClub, pomHomeawayVS;
  Ref<ClubMatchUI> clubMatch;
  Ref<RunnerStateCameraUI> runnerStateCamera;
  Ref<TeamPreviewEnd> teampreviewEnd;
  Ref<PlayBall> playball;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  Sequence Co_ShowRunnerScreen();
  InGameScoreUI& ScorePopup() const;
  void ShowArm(const FieldPlayer& fielder);
  void HideArms();
  void ShowMiss(const FieldPlayer& fielder);

  Ref<InGameScoreUI> ScoreUI, LessonScoreUI;
  Ref<MaxScoreChange> maxChange;
  Ref<DefenceTopBar> topBar;
  Ref<InGameBallBuffUI> ballBuffUI;
  Ref<InGamePauseBtn> pauseBtn;
  Ref<IngameAutoBtn> autoBtn;
  Ref<Grid> pauseGrid;
  Running runnerScreenDue;
  std::array<Ref<StatGaugeIcon>, 9> armGauges;  // By position, over those who have held the ball.
};
