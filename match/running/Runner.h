// The runners: the lead runner first, and in a play the batter last. In a steal or a pick-off he only holds his place.
#pragma once

#include <span>

#include "match/running/STRunner.h"

class Runner : public Object {
 public:
  static constexpr int MostRunners = 4;

  std::span<STRunner> All() { return std::span(m_stRunner).first(m_runnerNum); }
  std::span<const STRunner> All() const { return std::span(m_stRunner).first(m_runnerNum); }
  int Count() const { return m_runnerNum; }
  STRunner& operator[](int slot) { return m_stRunner.at(slot); }
  STRunner& Last() { return (*this)[m_runnerNum - 1]; }

  // The slot of a live runner, or -1.
  int GetRunnerNextBase(int base) const;
  int GetRunnerOnBase(int base) const;
  int GetRunnerCurrentBase(int base) const;
  int GetRunnerBattingOrder(int base) const;  // Or Innings::Nobody.
  Ref<UserBatterData> GetBatterDataCurrentBase(int base) const;

  void CreateRunner(int base, const Ref<UserBatterData>& batter, bool hitterFlag, int hitterNum);
  void DeleteRunner();  // Those who are done.
  void DeleteRunnerAll();
  // Tells the scoreboard who stands where now, after a play or a change.
  void ReportBases() const;
  void ResetRunner();

  // Between turns: those who are done leave, and the others loosen up beside their bases. And between the halves.
  void TakeStartingLeads();
  void PoseForRunnerView();
  void PoseForFirstPitch();

  // During a pitch (RunnerLeads.cpp).
  void RunnerReady();
  void SetStealRunnerPos(int pitchFrames);
  void UpdateTootaRunner();

  // A play: its set-up, and each step of it (RunnerStates.cpp).
  void SetRunner();
  void UpdateRunner();
  void OutRunner(int slot);
  // He had to leave his base to the batter or to the man behind him, and has not reached the next.
  bool IsForced(int slot) const;
  // As a third out, his takes back the runs of the play.
  bool IsForceOrCatch(int slot) const;
  void CountRuns();  // Of those who are home by now.

  // Where they run, by how far ahead of the ball each would be at each base (RunnerTargets.cpp).
  void SetTargetBase();
  void SetFlyOutTargetBase();
  bool IsHitRun() const;

  // Into the records and missions (PlayBooking.cpp). The first also brings up the next batter, if this one is done.
  void RunnerRecordSetting();
  void OnBaseTurnStart();

  std::array<int, 2> startScore{};  // Before this play, by HomeAway.
  bool m_bScoreCheck = false;       // Somebody may have scored in this step.
  bool FlameThrow = false;
  Vec3 dockOutPos;

 private:
  bool IsPushedTo(int base, int slot) const;
  void SetBPosOut(int slot);
  void AddScoreCheck();

  std::array<STRunner, MostRunners> m_stRunner;
  int m_runnerNum = 0;
};
