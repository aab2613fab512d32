// Not called by the game: HitByPitched.
// Drives the play in the field. It starts every kind of play, and steps the runners, the fielders and the ball until
// the fielders call it over.
#pragma once

#include <optional>
#include <vector>

#include "match/cameras/VirCamType.h"
#include "match/control/InGameMember.h"
#include "tables/CardEnums.h"

class Ball;
class DefenceUI;
class Fielder;
class Runner;
struct BallLaunch;

class DefenceManager : public InGameMember {
 public:
  ENUM_IN_CLASS(Status, int32_t, None, PickOff, Steal, Hitting, BaseOnBalls, HitByPitched, WildPitch, StrikeOutNotOut,
                GameStartDirection)

  void Init() override;
  void OnFixedStep() override;
  void ViewSetting();    // At each change of the play state.
  void RunnerSetting();  // Those whom a half begins with.
  // In the place of all others, by batting order; -1 is nobody.
  void PutRunners(int first, int second, int third);

  // During a turn.
  void TurnStart();
  void StartWindUp();

  // Steals and pick-offs, by base (StealPlays.cpp). A click goes by way of the battle server, if there is one.
  bool IsRunnerBeingPlayed() const { return m_status == Status::PickOff || m_status == Status::Steal; }
  bool CheckBaseSteal(int base) const;
  void ClickStealRunner(int base);
  void ClickPickOff(int base);
  void StealRunner(int base);
  void PickOff(int base);
  bool Steal();  // After the pitch. False when nobody runs.

  // The batter's plays.
  void HittingBall(const BallLaunch& launch, bool isBunt);
  void HittingBallCamera();
  void BaseOnBalls();
  void HitByPitched();

  // What they lead to (PlayOutcomes.cpp).
  void AddScore(int add, float time);
  void AddBatterIdx();
  void SetHomerunCeremony();
  void AttackRotation();
  void ShowEndOfHalf(VirCamType shot) { Start(Co_ShowEndOfHalf(shot)); }
  void ShowNextHalf();
  bool IsScoreShown() const;  // A play does not end while its popup is there.

  Ref<Fielder> m_fielder;
  Ref<Runner> m_runner;
  Ref<Ball> m_hittingBall;
  Ref<DefenceUI> m_defenceUI;

  Status m_status = Status::None;
  bool m_bBunt = false;
  bool m_pitchingBallShow = false;     // The pitch is on its way: those who steal start running.
  bool m_pitchingBallCatcher = false;  // The catcher has it: the runners walk back.

 private:
  void Fill(Layout& layout) override;

  void ShowBattedBall(int fromFrame);
  void HittingChangeDefenceView();
  void AwardFirstBase(DefencePosition ballHolder);
  void AddBatterAsRunner();

  void BeginPlayOnRunner(Status status, DefencePosition thrower);
  void AddBatterAsPlaceholder();
  void StealProc();

  void GreetAtThePlate();
  void EndHalfAtThePlate();
  void AnnounceWinner();
  Sequence SequenceRotationUI();
  Sequence Co_ShowEndOfHalf(VirCamType shot);

  std::vector<Ref<SceneObject>> greeters;  // Team-mates who are only there to cheer, until the next view.
  std::optional<int64_t> defenceViewStep;  // The step in which the view follows the ball that has just been hit.
};
