// The play state while the user's side pitches. It orders the phases of each pitch: choice, gauge, throw and call.
#pragma once

#include "match/states/DuelView.h"

class PitcherView : public DuelView {
 public:
  ENUM_IN_CLASS(ViewState, int32_t, Next, Info_Start, Info_End, TurnStart_Start, TurnStart_End, Ready, WaitReadyAll,
                PitchingStart, WaitHitting, Result)

  void Start() override;
  void Next() override;
  void ReadyAll() override;
  void PitchingBallEnd() override;

  ViewState state = ViewState::Next;

 protected:
  static constexpr float PitchersLookAtTheCall = 2;

  void TurnStart() override;
  void LookAtThePlate() override;
  // The turn begins, and the user's skills have been checked.
  virtual void OnTurnStart() {}
  // Whether the time to choose a pitch runs out.
  virtual bool HasCountdown() const { return true; }
  // Tell the batting side that a pitch is chosen, and that it is on its way.
  virtual void SendReady() = 0;
  virtual void SendPitching() {}

 private:
  Sequence Co_BatterBoxSet();
  Sequence WaitTurnStart();
  Sequence Co_ChoosePitch();
  Sequence Co_Gauge();
  Sequence Co_PitchingStart();
  Sequence ResultSequence();

  bool changedBatter = false;
  bool isReadyAll = false;
  Running pitching;
};

// Against the computer.
class PitcherView_Single : public PitcherView {
 protected:
  void OnTurnStart() override;
  void SendReady() override { ReadyAll(); }
};

// Against another phone, or against the computer in its place.
class PitcherView_PvP : public PitcherView {
 public:
  void OppornentDisconnect() override;

 protected:
  void SendReady() override;
  void SendPitching() override;
};

class PitcherView_PvPClub : public PitcherView_PvP {};
