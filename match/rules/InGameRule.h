// What makes one mode's match differ from another's. The base plays ordinary baseball, to the end of the last inning or
// to the score cap.
#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/scene/Sequence.h"
#include "model/baseball/Innings.h"

class InGameStateBase;
struct BallLaunch;

// When the rule is asked whether the match is over: after runs, before the sides change, and after a strike-out.
ENUM(E_GAMEENDTYPE, int32_t, BASIC_SCORE, BASIC_ROTATION, ST_GETSCORE, ST_STRIKEOUT, ST_LOSE_NO_SCORE, ST_LOSE_SCORE,
     END)

class InGameRule : public Object {
 public:
  // Absent for GameMode::None.
  static Ref<InGameRule> OfCurrentMode();

  virtual std::vector<Action<>> GetLoadActions();
  // Puts the play states in place, and enters the first.
  virtual void InGameStart();

  // The wind-up begins. The computer chooses a pitch that is not the user's.
  virtual void PitchingStart(bool isUserPlay);
  // The user has tapped to swing at the pitch in the air. A mode may swing for him at another moment instead.
  virtual bool TakesSwing() { return true; }
  // The pitch is a metre from the plate, and the computer bats. A mode may script its swings instead.
  virtual void DecideComputersSwing();
  // The pitch has passed the batter. Unless his bat is about to meet it, OnCatcherBall follows.
  void OnCatcherBallWait();
  virtual void OnCatcherBall() = 0;
  // The bat has met the ball.
  virtual void HitBall();

  virtual bool GameEndCheck(E_GAMEENDTYPE endType);
  // Once that was true. None on a tie.
  virtual HomeAway GetWinner() const;
  virtual void SetGameEnd();
  // The pause button. A mode whose matches can be left asks whether to.
  virtual void AskToGiveUp() {}

 protected:
  virtual Ref<InGameStateBase> GetBatterView() = 0;
  virtual Ref<InGameStateBase> GetPitcherView() = 0;
  virtual Ref<InGameStateBase> GetPreview();
  virtual Ref<InGameStateBase> GetResultView();
  virtual void ChooseComputersPitch();

  // The parts of the steps above, for the modes that put them together otherwise.
  void SetUpDuel();
  void SetUpField();
  void WindUp(bool isUserPlay);
  void ShowPitchGroupSkills();
  static BallLaunch LaunchOfSwing();
  void ShowTimingOfContact();
  void ShowContact();

 private:
  Sequence Co_CatcherBallWait();
};
