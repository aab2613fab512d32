// How the parts of a match reach each other. All but Game() and Tuning() throw outside the match scene.
#pragma once

#include "match/MatchEvents.h"
#include "model/match/GameManager.h"
#include "tables/match/GameModifierTables.h"

class Ball;
class DefenceManager;
class DefenceUI;
class Fielder;
class InGameController;
class InGameOperation;
class ITcpClient;
class MainCamera;
class Runner;
class SwingModel;
class UIInGame;
struct BallData;
struct CurrentPitch;
struct FielderData;

using Zez::HitSpot;
using Zez::PitchingTiming;
using Zez::SwingTiming;

// The match counts its time in the engine's fixed steps, which it also calls frames.
inline constexpr float StepSeconds = 0.02f;
inline constexpr int StepsPerSecond = 50;

GameManager& Game();
InGameController& InGame();

// The duel at the plate.
CurrentPitch& ThePitch();
SwingModel& TheSwing();
InGameOperation& FieldTouches();

// The play in the field.
DefenceManager& Defence();
Ball& BallInPlay();
Runner& Runners();
Fielder& Fielders();
FielderData& ThePlay();  // What the fielders know and plan.
BallData& TheFlight();   // The ball's way, worked out to its end.

// What is seen. Who plays the ball only says what happens, through the events.
MatchEvents& Events();
UIInGame& Hud();
DefenceUI& DefenceHud();
MainCamera& Cameras();

// The battle server, of a real-time match only.
inline bool IsRealTime() { return Game().GameMode == GameMode::PVP; }
ITcpClient& Battle();

// A tuning number, or that of a family of five:  Tuning(GMRunning::RunnerBasicSpeed_Normal, card.rarity)
template <TuningId Id>
float Tuning(Id id) {
  if constexpr (std::same_as<Id, GMDefence>) {
    return GameModifierDefenceHelper::GetFloat(id);
  } else if constexpr (std::same_as<Id, GMRunning>) {
    return GameModifierRunningHelper::GetFloat(id);
  } else {
    return GameModifierHelper::GetFloat(id);
  }
}
template <TuningId Id>
float Tuning(Id forNormal, Rarity rarity) {
  return Tuning(forNormal + (+rarity - +Rarity::Normal));
}
inline float Tuning(GMAi forVeryEasy, BotDifficulty difficulty) {
  return Tuning(forVeryEasy + (+difficulty - +BotDifficulty::VeryEasy));
}
