// The at-bats of a lesson that nobody plays. Each is drawn from the two cards' stats, and then counts in the match.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "model/baseball/Bases.h"

enum class SysMessageType : int32_t;

struct SimulationRunner {
  int currentBase = NoBase;
  int startBase = NoBase;  // Before the last at-bat. NoBase is the batter's own.
  int hitNum = 0;          // In the batting order, from 0.
};

class Simulation {
 public:
  ENUM_IN_CLASS(HitResult, int32_t, H1b, H2b, H3b, HR, K, GroundBall, Fly, BB, None)
  ENUM_IN_CLASS(Status, int32_t, NextBatter, AttackRotation, GameEnd, None)

  static HitResult CalcSimulation();
  Status ProcHitResult(HitResult result);
  // Who stands there, by batting order, or -1.
  int GetRunner(int base) const;

  std::vector<SimulationRunner> simulationRunners;  // In the order in which they came on base.
  std::vector<std::string> texts;                   // What the announcer says of the last at-bat.

 private:
  void Say(SysMessageType line);
  void PutOut(HitResult result);
  void Advance(int bases);
  bool BringRunnersHome(bool isHomeRun);
};
