// What the batter's view of the duel and the pitcher's have in common.
#pragma once

#include "engine/scene/Sequence.h"
#include "match/states/InGameStateBase.h"

enum class ApplyTimingType : int32_t;

class DuelView : public InGameStateBase {
 public:
  void PitcherChangeEnd() override { TurnStart(); }

 protected:
  // After a change of pitchers, if one is due.
  virtual void TurnStart() = 0;
  // The shot between two pitches.
  virtual void LookAtThePlate() = 0;

  // The zone, the three players at the plate, and the picture that the next turn begins with.
  void SetScene();
  // The auto-play button counts from now on.
  static void TakeAutoPlay();
  // The camera meets a new batter.
  Sequence Co_BatterEntrance();

  // The skills of the user's side. A battle server applies them for both phones.
  static void CheckOwnSkills(ApplyTimingType timing);
  // Those of the computer's.
  static void ApplyOtherSkills(ApplyTimingType timing);
  Sequence Co_OpenTurn();

  // A pitch that nobody has hit: it is counted and called, and after a while the turn ends.
  static void CallPitch();
  static void ShowPitch();
  static void HidePitch();
  static void EndTurn();
};
