// The play state while the user's side bats. It orders the phases of each pitch; the pitch and the swing run
// themselves.
#pragma once

#include "match/states/DuelView.h"

class BatterView : public DuelView {
 public:
  ENUM_IN_CLASS(ViewState, int32_t, Next, Info_Start, Info_End, TurnStart_Start, TurnStart_End, PitcherChangeWait,
                PitcherChangeEnd, OppornentReady, WaitReadyAll, PitchingWait, PitchingStart, Result)

  void Start() override;
  void End() override;
  void Next() override;
  void OppornentReady() override;
  void ReadyAll() override;
  void PitchingBallEnd() override;

  ViewState state = ViewState::Next;

 protected:
  void TurnStart() override;
  void LookAtThePlate() override;
  // The other side's pitcher is spent.
  virtual void CheckPitcherChange() = 0;
  // The turn begins, and the user's skills have been checked.
  virtual void OnTurnStart() {}

  static void ShowControls(bool show);
  static void AnnouncePitcherChange();

 private:
  Sequence Co_BatterBoxSet();
  Sequence WaitTurnStart();
  Sequence ResultSequence();
};

// Against the computer.
class BatterView_Single : public BatterView {
 public:
  void OppornentReady() override;

 protected:
  void CheckPitcherChange() override;
  void OnTurnStart() override;
};

// Against another phone, or against the computer in its place.
class BatterView_PvP : public BatterView {
 public:
  void OppornentReady() override;
  void PitchingBallEnd() override;
  void OppornentDisconnect() override;

 protected:
  void CheckPitcherChange() override;
};

class BatterView_PvPClub : public BatterView_PvP {};
