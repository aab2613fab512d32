/*
 * Shows the outcome and points of a match, then replays on the team's gauge what the match took
 * off it. The answer holds the state after the match, so SetGauge works back to the one before.
 * The animation shows the gaugeAni widgets, whose callbacks start the gauge coroutines, and both
 * of its forms lead to Co_WearDown, which brings back the exit button.
 */
#include "ui/coop/ClubCooperationResultUI.h"

#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/widgets/numbers/NumberCounter.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "protocol/club/CooperationMessages.h"
#include "ui/cards/UIModelView.h"
#include "ui/coop/ClubCooperationTeamUI.h"

SCREEN(ClubCooperationResultGaugeAniUI, Screen, WIDGETS(count))
SCREEN(ClubCooperationResultUI, Screen,
  WIDGETS(modelView, win, draw, defeat, victory, btnExit, chance, teamUI, lb_Score, lb_WinBonus, lb_Gold, ani, gaugeAni)
  EVENTS(OnClickExit))
SCREEN_PATH(ClubCooperationResultUI, "UI/Prefabs/coop/ClubCooperationResultUI")

void ClubCooperationResultGaugeAniUI::Set(Action<> enabled, int points) {
  // Set has to come before the animation shows this widget, as OnShow calls the callback.
  enableCallback = enabled;
  count->text = ToText(points);
}

void ClubCooperationResultUI::Set(const ZezGame::ClubCooperationEndResultRes& answer) {
  btnExit->Hide();
  ShowOutcome();
  // This writes the answer's phase, so it has to come before SetGauge, which may put the phase
  // back by one.
  teamUI->Set(*answer.Team);
  ShowPoints(answer);
  SetGauge(answer);
  NumberCounter::Begin(lb_Gold, 0, answer.MyRewardGold, 1, "{0:n0}", 0.5f);
  ShowCaptain();
  Cameras().CameraSet(VirCamType::Effect_STModeResult);
}

void ClubCooperationResultUI::ShowOutcome() {
  const HomeAway winner = Game().GetHomeAwayWinTeam(), mine = Game().m_data.m_myHomeAway;
  win->SetActive(winner == mine);
  victory->SetActive(winner == mine);
  draw->SetActive(winner == HomeAway::None);
  defeat->SetActive(winner == OtherSide(mine));
}

void ClubCooperationResultUI::ShowPoints(const ZezGame::ClubCooperationEndResultRes& answer) {
  const bool isChance = Game().clubCooperationInGame.chance;
  // With the chance, the answer's points are doubled already: 40 shows as 20 and 40, without it as
  // 40 and 40.
  const auto show = [isChance](const auto& labels, int counted) {
    labels[0]->text = ToText(isChance ? counted / 2 : counted);
    labels[1]->text = ToText(counted);
  };
  chance->SetActive(isChance);
  show(lb_Score, answer.ScorePoint);
  // This reads what ShowOutcome has set, so that has to run first.
  if (victory->IsActive()) show(lb_WinBonus, answer.WinPoint);
}

void ClubCooperationResultUI::SetGauge(const ZezGame::ClubCooperationEndResultRes& answer) {
  const int gained = answer.ScorePoint + answer.WinPoint;
  curPoint = answer.Team->CurPoint;
  curMaxPoint = answer.Team->CurMaxPoint;
  preMaxPoint = answer.Team->PreMaxPoint;
  points[0] = curPoint + gained;
  // With 70 of 100 left and 20 gained, the gauge began at 90, within this phase.
  if (points[0] <= curMaxPoint) {
    gaugeAni[0]->Set({this, &ClubCooperationResultUI::GaugeAnimation2}, gained);
    teamUI->SetGauge(points[0], curMaxPoint);
    return ani->Play("ClubCooperationResultAni_1");
  }
  // With 70 of 100 left and 50 gained, the start is 120: 20 ended the last phase and 30 came off
  // this one.
  points[1] = points[0] - curMaxPoint;
  points[2] = gained - points[1];
  gaugeAni[0]->Set({this, &ClubCooperationResultUI::GaugeAnimation1}, points[1]);
  gaugeAni[1]->Set({this, &ClubCooperationResultUI::GaugeAnimation2}, points[2]);
  teamUI->SetPhase(answer.Team->PhaseStep - 1);
  teamUI->SetGauge(points[1], preMaxPoint);
  ani->Play("ClubCooperationResultAni_2");
}

void ClubCooperationResultUI::ShowCaptain() {
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(UserData::Instance()->GetLobbyMainCharData());
  modelView->GetCharacterManager()->SuccessAniStart();
}

// The time is half a second for any distance, so a long one moves faster.
Sequence ClubCooperationResultUI::Co_MoveGauge(int from, int to, int most) {
  constexpr float MovingSeconds = 0.5f;
  for (float share = 0; share < 1; co_await NextFrame()) {
    share += Clock::Current().delta / MovingSeconds;
    teamUI->SetGauge(Trunc(Lerp(float(from), float(to), share)), most);
  }
}

Sequence ClubCooperationResultUI::Co_FinishPhase() {
  co_await Co_MoveGauge(points[1], 0, preMaxPoint);
  teamUI->SetGauge(curMaxPoint, curMaxPoint);
  // SetGauge had put the phase back by one, so this returns it to the answer's.
  teamUI->SetPhase(teamUI->phaseStep + 1);
}

// After a finished phase it starts from the full gauge.
Sequence ClubCooperationResultUI::Co_WearDown() {
  // A start of 120 is held to a full 100, while 90 stays as it is.
  co_await Co_MoveGauge(std::min(points[0], curMaxPoint), curPoint, curMaxPoint);
  btnExit->Show();
}

void ClubCooperationResultUI::OnClickExit() {
  AudioManager::Instance()->PlayUINormalClk();
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}
