#include "match/states/BatterView.h"

#include "core/ui/UIManager.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/HitCursor.h"
#include "match/cameras/MainCamera.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/Pitcher.h"
#include "match/rules/InGameRule.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/SkillEnums.h"

namespace {

constexpr float ShortestThought = 2, LongestThought = 4;  // Of the computer, before it pitches.
constexpr float BattersLookAtTheCall = 1;

bool ComputerPitches() { return Game().IsBotPlay || Game().IsAiPlay; }

}  // namespace

void BatterView::Start() {
  SetScene();
  InGame().NextCoStart();
}

// The match may end before the other side has a new pitcher.
void BatterView::End() {
  if (state == ViewState::PitcherChangeWait || state == ViewState::PitcherChangeEnd) UIManager::Instance()->HideAlert();
}

void BatterView::Next() {
  state = ViewState::Next;
  TakeAutoPlay();
  ShowControls(false);
  if (Game().m_data.m_nextHitter) {
    InGame().Start(Co_BatterBoxSet());
    return;
  }
  LookAtThePlate();
  TurnStart();
  Hud().InfoShow();
}

Sequence BatterView::Co_BatterBoxSet() {
  state = ViewState::Info_Start;
  co_await Co_BatterEntrance();
  LookAtThePlate();
  state = ViewState::Info_End;
  TurnStart();
}

void BatterView::LookAtThePlate() { Cameras().CameraSet(VirCamType::Hitter_Stand); }

void BatterView::TurnStart() {
  if (Game().GetDefenceTeam()->CheckPitcherChange()) return CheckPitcherChange();
  CheckOwnSkills(ApplyTimingType::AT_BatterTurn);
  InGame().Start(WaitTurnStart());
  OnTurnStart();
}

Sequence BatterView::WaitTurnStart() {
  state = ViewState::TurnStart_Start;
  co_await Co_OpenTurn();
  Hud().StolenBaseShow(true);
  state = ViewState::TurnStart_End;
  if (!ComputerPitches()) co_return;
  co_await Seconds(InGameRandom::RandomRange(ShortestThought, LongestThought));
  OppornentReady();
}

void BatterView::OppornentReady() {
  state = ViewState::OppornentReady;
  Hud().InfoHide();
  TakeAutoPlay();
}

void BatterView::ReadyAll() {
  InGame().batter->StatCalculate();
  Hud().StolenBaseShow(false);
  ShowControls(true);
  state = ComputerPitches() ? ViewState::PitchingStart : ViewState::PitchingWait;
  if (ComputerPitches()) InGame().Rule->PitchingStart(false);
}

void BatterView::PitchingBallEnd() { InGame().Start(ResultSequence()); }

Sequence BatterView::ResultSequence() {
  state = ViewState::Result;
  ShowControls(false);
  CallPitch();
  ShowPitch();
  Hud().TimingGaugeShow();
  co_await Seconds(BattersLookAtTheCall);
  HidePitch();
  EndTurn();
}

void BatterView::ShowControls(bool show) {
  InGame().hitCursor->Show(show);
  Hud().BtnHitShow(show);
}

// The controller hides it again.
void BatterView::AnnouncePitcherChange() {
  UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Crestmak_PitcherChange));
}

// Against the computer.

void BatterView_Single::OnTurnStart() { ApplyOtherSkills(ApplyTimingType::AT_PitcherTurn); }

void BatterView_Single::OppornentReady() {
  BatterView::OppornentReady();
  ReadyAll();
}

void BatterView_Single::CheckPitcherChange() {
  AnnouncePitcherChange();
  state = ViewState::PitcherChangeEnd;
  InGame().AIChangePitcher(false);
}

// Against another phone.

void BatterView_PvP::OppornentReady() {
  BatterView::OppornentReady();
  Battle().SendReadyQ();
}

void BatterView_PvP::CheckPitcherChange() {
  AnnouncePitcherChange();
  state = ComputerPitches() ? ViewState::PitcherChangeEnd : ViewState::PitcherChangeWait;
  if (ComputerPitches()) InGame().AIChangePitcher(true);
}

// The rule has sent this once already. Battle servers count on both.
void BatterView_PvP::PitchingBallEnd() {
  BatterView::PitchingBallEnd();
  Battle().SendCatcherBallQ();
}

// The computer does what the opponent was being waited for.
void BatterView_PvP::OppornentDisconnect() {
  if (state == ViewState::TurnStart_End) {
    OppornentReady();
  } else if (state == ViewState::PitchingWait && !InGame().pitcher->IsPitching) {
    state = ViewState::PitchingStart;
    InGame().Rule->PitchingStart(false);
  } else if (state == ViewState::PitcherChangeWait) {
    state = ViewState::PitcherChangeEnd;
    InGame().AIChangePitcher(true);
  } else if (ThePitch().CatcherBallB) {
    InGame().Rule->OnCatcherBallWait();
  }
}
