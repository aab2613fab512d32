// The end of a co-op match: what it has taken off the visitors, and what it has brought.
#pragma once

#include <array>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class ClubCooperationTeamUI;
class Label;
class UIModelView;

namespace ZezGame {
struct ClubCooperationEndResultRes;
}

// The points that the gauge is about to lose. The screen's animation shows it, and that sets the gauge going.
class ClubCooperationResultGaugeAniUI : public Screen {
 public:
  void Set(Action<> enabled, int points);

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { enableCallback(); }

  Ref<Label> count;
  Held<> enableCallback{this};
};

class ClubCooperationResultUI : public Screen {
 public:
  void Set(const ZezGame::ClubCooperationEndResultRes& answer);

 private:
  void Fill(Layout& layout) override;

  void ShowOutcome();
  void ShowPoints(const ZezGame::ClubCooperationEndResultRes& answer);
  void SetGauge(const ZezGame::ClubCooperationEndResultRes& answer);
  void ShowCaptain();

  // The end of the phase before, and the wear of the present one.
  void GaugeAnimation1() { Start(Co_FinishPhase()); }
  void GaugeAnimation2() { Start(Co_WearDown()); }
  Sequence Co_FinishPhase();
  Sequence Co_WearDown();
  Sequence Co_MoveGauge(int from, int to, int most);

  void OnClickExit();

  Ref<UIModelView> modelView;
  Ref<SceneObject> win, draw, defeat, victory;
  Ref<SceneObject> btnExit, chance;
  Ref<ClubCooperationTeamUI> teamUI;
  std::array<Ref<Label>, 2> lb_Score, lb_WinBonus;  // The plain points, and what they count.
  Ref<Label> lb_Gold;
  Ref<Animator> ani;
  std::array<Ref<ClubCooperationResultGaugeAniUI>, 2> gaugeAni;

  std::array<int, 3> points{};  // Before the match, by this phase's count; what the last one had left; the rest.
  int curPoint = 0, curMaxPoint = 0, preMaxPoint = 0;
};
