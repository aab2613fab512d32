#include "samples/match/Onlooker.h"

#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/pitch/PitchCursor.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/running/Runner.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Rulebook.h"

namespace {

constexpr float BatterDecidesZ = 6;  // Metres before the plate.

PerApp<Ref<Onlooker>> attending;

void TakeSituation(Situation& now) {
  const GameManager& game = Game();
  const PlayData& board = game.m_data;
  now.half = board.m_rotationCount;
  now.balls = board.m_ballCount;
  now.strikes = board.m_strikeCount;
  now.outs = board.m_outCount;
  now.runs = game.GetTeamScore(game.GetHomeAwayAttack(), PlayData::MostHalfInnings);
  now.batter = game.GetNowHitterIndex();
  now.runners.clear();
  for (const STRunner& runner : Runners().All()) {
    if (runner.IsLive()) now.runners.push_back({runner.hitNum, runner.currentBase});
  }
}

// Between plays the scoreboard and the field show the same runners.
bool ShowsTheRunners(const Innings& board) {
  return std::ranges::all_of(ScoringBases,
                             [&](int base) { return board.onBase[base] == Runners().GetRunnerBattingOrder(base); });
}

int TotalBases(UserBatterData& card) {
  using enum HITTER_RECORD;
  return card.record[H1B] + 2 * card.record[H2B] + 3 * card.record[H3B] + 4 * card.record[HR];
}

// Within a hair of the edge the umpire's word counts.
bool ArrivesInZone() {
  constexpr float Hair = 1e-6f;
  const Vec3 offset = ThePitch().pitchingArrive.arrivePos - InGame().strikeZone->strikeCenterPosition;
  const float outside = std::max(std::fabs(offset.x) - Tuning(GMPitching::StrikeZoneWidth) / 2,
                                 std::fabs(offset.y) - Tuning(GMPitching::StrikeZoneHeight) / 2);
  return std::fabs(outside) < Hair ? InGame().strikeZone->CheckStrikeZone() : outside < 0;
}

// A metre beyond it, seen from the middle of the field.
bool IsBeyondFence(Vec3 ball) {
  constexpr Vec3 Middle{0, 0, 40};
  const Vec3 nearer = ball + (Middle - Vec3{ball.x, 0, ball.z}).Normalized();
  return !Common::PolygonInsidePointCheckerXZ(nearer, BallPark::FencePoints());
}

// How far it will be from where it would cross the plate if it flew on straight.
float BreakToCome(const PitchingBallControl& ball) {
  const Vec3 now = ball.BallPos(), step = ball.GetBallPosition(1) - now;
  const Vec3 seeming = now - step * (now.z / step.z);
  return Distance(seeming, ToVec3(ThePitch().pitchingArrive.arrivePos.XY()));
}

// Of the throw in the air, if it is one that shows an arm.
float SpeedOfLongThrow() {
  constexpr float Shortest = 20;
  if (ThePlay().m_state != FielderState::Throwing || ThePlay().m_ballWho != DefencePosition::NONE) return 0;
  const stThrowAniInfo& thrown = Fielders()[Fielders().catchFlow.back()].tInfo;
  return thrown.throwDis > Shortest ? thrown.throwV0 : 0;
}

// Of the throw that has just been taken.
bool IsOutfieldersAssist() {
  const std::vector<DefencePosition>& hands = Fielders().catchFlow;
  return hands.size() > 1 && std::any_of(hands.begin(), hands.end() - 1, IsOutfielder);
}

// In somebody's hands who stands on it.
bool IsBallOnTheBag(int base) {
  constexpr float Foot = 0.5f;
  const DefencePosition holder = ThePlay().m_ballWho;
  return holder != DefencePosition::NONE &&
         Common::DistanceXZ(Fielders()[holder].pos, BallPark::GetBasePos2(base)) < Foot;
}

float SecondsSince(TimeSpan start) { return float((Clock::Current().gameTime - start).TotalSeconds()); }

}  // namespace

Ref<Onlooker> Onlooker::Attend() {
  if (*attending) return *attending;
  const Ref<SceneObject> seat = SceneObject::Make("Onlooker");
  seat->KeepAcrossScenes();
  return *attending = seat->Add<Onlooker>();
}

void Onlooker::OnFixedStep() {
  if (match != InGameController::Instance()) {
    match = InGameController::Instance();
    turn.reset();
    wasOpen = isOver = false;
  }
  if (!match || isOver) return;
  // Only where there are fielders and counts.
  const GameMode mode = Game().GameMode;
  if (mode == GameMode::Opening || mode == GameMode::HRMode || mode == GameMode::Lesson) return;

  isOver = match->m_state == InGameController::State::GameResult;
  const bool isOpen = Stage::IsTurnOpen();
  const bool opens = isOpen && !wasOpen;
  wasOpen = isOpen;
  if (turn && Game().m_data.m_rotationCount == turn->before.half) {
    if (!opens) WatchPitch();
    if (match->m_state == InGameController::State::DefenseView) WatchPlay();
    TakeSituation(turn->after);
  }
  if (turn && (opens || isOver)) EndTurn();
  if (isOver && mode == GameMode::Single) Complain(Rulebook::JudgeResult(Game()));
  if (opens) BeginTurn();
}

void Onlooker::BeginTurn() {
  turn.emplace();
  TakeSituation(turn->before);
  turn->after = turn->before;
  if (!ShowsTheRunners(Game().m_data)) Complain({"The scoreboard shows other runners than the field"});
  turn->isUsersBatting = Game().IsMyAttack();
  pitcher = Game().GetNowPitcher();
  batter = Game().GetNowHitter();
  turn->staminaBefore = pitcher->pitchAbleCount;
  basesBefore = TotalBases(*batter);
  turnStart = Clock::Current().gameTime;
  wasOut = wasForced = wasBeaten = {};
}

void Onlooker::WatchPitch() {
  if (!turn->isThrown && Defence().m_pitchingBallShow) {
    turn->isThrown = true;
    turn->isInZone = ArrivesInZone();
    turn->release = ThePitch().PitchTiming;
    if (Game().IsMyDefence() && !Game().IsUserAutoPlay)
      turn->strayed = Distance(InGame().pitchCursor->object->position, ThePitch().pitchingArrive.arrivePos);
    turn->isStealTried = std::ranges::any_of(Runners().All(), &STRunner::stealFlag);
  }
  if (turn->isThrown && turn->lateBreak == 0 && InGame().pitchingBall->BallZ() < BatterDecidesZ)
    turn->lateBreak = BreakToCome(*InGame().pitchingBall);
  turn->isSwungAt |= turn->isThrown && TheSwing().isSwing;
  if (turn->play != TurnRecord::Play::None || Defence().m_status == TurnRecord::Play::None) return;

  turn->play = Defence().m_status;
  turn->isBunt = Defence().m_bBunt;
  playStart = Clock::Current().gameTime;
  if (!turn->IsBatted()) return;
  const BallData& ball = TheFlight();
  turn->angleX = ball.m_startHitAngleX;
  turn->angleY = ball.m_startHitAngleY;
  turn->speed = ball.m_startHitV;
  firstBounce = ball.m_boundFrame;
  turn->contact = TheSwing().hitSpot;
  turn->timing = TheSwing().swingTiming;
  turn->isRightHanded = batter->hitterPos == HitterPosition::Left;
}

void Onlooker::WatchPlay() {
  using Play = TurnRecord::Play;
  constexpr float LongestPlay = 30;
  const FielderData& defence = ThePlay();
  const BallData& ball = TheFlight();
  if (turn->play == Play::None || defence.m_endDefenceView) return;
  const float before = std::exchange(turn->playSeconds, SecondsSince(playStart));
  if (before <= LongestPlay && turn->playSeconds > LongestPlay) Complain({"The play does not end"});
  WatchOuts();
  if (!turn->IsBatted()) return;
  WatchLooseBall(turn->playSeconds - before);
  if (Runners().Last().currentBase == FirstBase && turn->secondsToFirst == 0) turn->secondsToFirst = turn->playSeconds;

  if (ball.m_ballCheckResult != FENCERELSULT::None && turn->fence <= FENCERELSULT::FenceHit)
    turn->fence = ball.m_ballCheckResult;
  if (!turn->isDropped && defence.m_state == FielderState::Catching) turn->fielder = Fielders().CheckCatchInfo().def;
  turn->throwSpeed = std::max(turn->throwSpeed, SpeedOfLongThrow());
  turn->isFoul |= defence.m_bFoul;
  turn->isDropped |= defence.m_catchMiss;
  if (defence.m_bFlyOut && !turn->isFlyOut) {
    turn->isFlyOut = true;
    turn->isFoulFly = ball.m_bFoulAngle;
    turn->isCaughtAfterBounce = ball.m_hitFlag && ball.m_frame > firstBounce + 2;  // It is seen a step or two late.
  }
  if (ball.m_bBallCreate && defence.m_state <= FielderState::Throwing)
    turn->hasLeftPark |= IsBeyondFence(BallInPlay().GetCurrPos3());
}

void Onlooker::WatchLooseBall(float seconds) {
  constexpr float Beside = 8;
  const FielderData& defence = ThePlay();
  const BallData& ball = TheFlight();
  const bool isLoose = ball.m_bBallCreate && defence.m_state == FielderState::Catching &&
                       defence.m_ballWho == DefencePosition::NONE && ball.m_frame > ball.m_boundFrame;
  if (!isLoose || turn->isFoul) return;
  if (turn->isDropped) turn->secondsAfterDrop += seconds;
  const auto isBeside = [at = BallInPlay().GetCurrPos3()](const FieldPlayer& fielder) {
    return Common::DistanceXZ(fielder.pos, at) < Beside;
  };
  if (std::ranges::any_of(Fielders().All(), isBeside)) turn->secondsBesideBall += seconds;
}

void Onlooker::WatchOuts() {
  const auto isHome = [](const STRunner& runner) { return !runner.outFlag && runner.currentBase == HomePlate; };
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    if (runner.outFlag && !wasOut[slot]) {
      wasOut[slot] = true;
      turn->outs.push_back({.isForce = wasForced[slot],
                            .hadBall = ThePlay().m_ballWho != DefencePosition::NONE || turn->isFoul,
                            .hadReachedBase = runner.currentBase < runner.startBase,
                            .runnersHome = static_cast<int>(std::ranges::count_if(Runners().All(), isHome)),
                            .startBase = runner.startBase,
                            .nextBase = runner.nextBase,
                            .isOutfieldersAssist = IsOutfieldersAssist()});
    }
    turn->isForceIgnored |= wasBeaten[slot] && !runner.outFlag && runner.currentBase < runner.startBase;
  }
  // Forced is who has not yet advanced while all the bases behind him were taken by runners who are not out.
  int wanted = BattersBox;
  for (int slot = Runners().Count() - 1; slot >= 0; --slot) {
    const STRunner& runner = Runners()[slot];
    const bool inChain = turn->IsBatted() && runner.startBase == wanted && !runner.outFlag;
    wasForced[slot] = inChain && runner.currentBase == runner.startBase;
    wasBeaten[slot] |= wasForced[slot] && !turn->isFoul && IsBallOnTheBag(runner.startBase - 1);
    wanted = inChain ? wanted - 1 : -1;
  }
}

void Onlooker::EndTurn() {
  turn->endsHalf = isOver || Game().m_data.m_rotationCount != turn->before.half;
  turn->staminaAfter = pitcher->pitchAbleCount;
  turn->basesOfHit = TotalBases(*batter) - basesBefore;
  turn->seconds = SecondsSince(turnStart);
  Complain(Rulebook::JudgeTurn(*turn));
  turnEnded(*turn);
  turn.reset();
}

void Onlooker::Complain(const std::vector<std::string>& rulings) const {
  if (excuses) return;
  for (const std::string& ruling : rulings)
    Log::Error("Against the rules: " + ruling + (turn ? Rulebook::Describe(*turn) : ""));
}
