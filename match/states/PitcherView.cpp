#include "match/states/PitcherView.h"

#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/HitCursor.h"
#include "match/cameras/MainCamera.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/BallPointZoom.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "model/team/BattleTeamData.h"
#include "tables/cards/SkillEnums.h"

namespace {

constexpr float LookAtNewBatter = 1.5f;
constexpr float BeforeCountdown = 1;
constexpr float BeforeGauge = 0.75f;  // The camera closes in meanwhile.

bool IsPickingOff() { return Defence().m_status == DefenceManager::Status::PickOff; }
bool PitchesAutomatically() { return Game().IsAiPlayCheck(false); }

}  // namespace

void PitcherView::Start() {
  SetScene();
  Hud().ShiftShow(true);
  InGame().hitCursor->Show(false);
  InGame().NextCoStart();
}

void PitcherView::Next() {
  state = ViewState::Next;
  TakeAutoPlay();
  changedBatter = Game().m_data.m_nextHitter;
  if (changedBatter) {
    InGame().Start(Co_BatterBoxSet());
    return;
  }
  LookAtThePlate();
  TurnStart();
  Hud().InfoShow();
}

Sequence PitcherView::Co_BatterBoxSet() {
  state = ViewState::Info_Start;
  co_await Co_BatterEntrance();
  LookAtThePlate();
  state = ViewState::Info_End;
  TurnStart();
}

void PitcherView::LookAtThePlate() { InGame().PitcherViewBaseCameraSet(); }

void PitcherView::TurnStart() {
  if (Game().GetDefenceTeam()->CheckPitcherChange()) return Hud().ChangePitcherShow(true);
  CheckOwnSkills(ApplyTimingType::AT_PitcherTurn);
  InGame().Restart(pitching, WaitTurnStart());
  OnTurnStart();
}

Sequence PitcherView::WaitTurnStart() {
  state = ViewState::TurnStart_Start;
  isReadyAll = false;
  co_await Co_OpenTurn();
  state = ViewState::TurnStart_End;
  co_await Co_PitchingStart();
}

// A pick-off ends it, up to the moment when both sides are ready.
Sequence PitcherView::Co_PitchingStart() {
  state = ViewState::Ready;
  co_await Co_ChoosePitch();
  Hud().InfoHide();
  if (IsPickingOff()) co_return;

  SendReady();
  state = ViewState::WaitReadyAll;
  Hud().BtnPitcherShow(false);
  Hud().PitchingCountShow(false);
  if (!ThePitch().IsBadBall) Hud().PitcherCountdownHide();
  co_await While([this] { return !isReadyAll && !IsPickingOff(); });
  if (!isReadyAll) co_return;

  state = ViewState::PitchingStart;
  Hud().StolenBaseShow(false);
  if (Game().IsUserAutoPlay) {
    InGame().AI_Pitching();
  } else {
    co_await Co_Gauge();
  }
  SendPitching();
  co_await While([] { return !Game().IsPitching; });

  InGame().PitcherViewBaseCameraSet();
  Hud().PitcherGaugeHide();
  InGame().Rule->PitchingStart(true);
  state = ViewState::WaitHitting;
}

Sequence PitcherView::Co_ChoosePitch() {
  if (changedBatter) co_await Seconds(LookAtNewBatter);
  TakeAutoPlay();
  Hud().BtnPitcherShow(true);
  Hud().PitchingCountShow(true);
  Hud().StolenBaseShow(true);
  co_await Seconds(BeforeCountdown);
  if (PitchesAutomatically() || IsPickingOff() || ThePitch().ballData) co_return;
  if (HasCountdown()) Hud().PitcherCountdownShow();
  co_await While([] { return !ThePitch().ballData && !IsPickingOff() && !PitchesAutomatically(); });
}

Sequence PitcherView::Co_Gauge() {
  if (!ThePitch().IsBadBall) {
    Cameras().CameraSet(VirCamType::Pitcher_Pitching);
    co_await Seconds(BeforeGauge);
    Hud().PitcherGaugeShow(true);
  }
  co_await While([] { return !ThePitch().StartPitching(); });
  InGame().ballPointZoom->object->Show();
  InGame().pitcher->SetPitching();
}

void PitcherView::ReadyAll() {
  isReadyAll = true;
  InGame().batter->StatCalculate();
}

void PitcherView::PitchingBallEnd() { InGame().Start(ResultSequence()); }

Sequence PitcherView::ResultSequence() {
  state = ViewState::Result;
  CallPitch();
  ShowPitch();
  co_await Seconds(PitchersLookAtTheCall);
  HidePitch();
  EndTurn();
}

// Against the computer.

void PitcherView_Single::OnTurnStart() { ApplyOtherSkills(ApplyTimingType::AT_BatterTurn); }

// Against another phone.

void PitcherView_PvP::SendReady() { Battle().SendReadyQ(); }

void PitcherView_PvP::SendPitching() {
  Battle().SendPitchingStartQ();
  if (Game().IsBotPlay) Game().IsPitching = true;
}

// Nobody is left to confirm the pitch, or its arrival.
void PitcherView_PvP::OppornentDisconnect() {
  if (state == ViewState::PitchingStart) Game().IsPitching = true;
  if (ThePitch().CatcherBallP) InGame().Rule->OnCatcherBallWait();
}
