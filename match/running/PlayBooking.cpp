// What a finished play counts as: for the cards' records of this match, and for the user's missions.
#include "match/Match.h"
#include "match/batting/HitCursor.h"
#include "match/control/InGameController.h"
#include "match/control/Progress.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserPieceOfMemoryData.h"

namespace {

using Progress::Count;
using Achievement = Zez::AchievementType;
using StageMission = E_MISSION_TYPE;

// A batted ball, as the scorer sees it.
struct Scoring {
  int bases = 0;  // Of the hit: 4 is a home run.
  bool isProductiveOut = false;
  int battedIn = 0;
};

bool HasAdvanced(const STRunner& runner) {
  return (runner.outFlag ? runner.finalBase : runner.currentBase) < runner.startBase;
}

int BasesOfHit(std::span<const STRunner> runners) {
  const STRunner& batter = runners.back();
  if (ThePlay().m_bFlyOut) return 0;
  const auto wasForcedOut = [](const STRunner& runner) { return runner.outFlag && !HasAdvanced(runner); };
  const bool isFieldersChoice = std::ranges::any_of(runners.first(runners.size() - 1), wasForcedOut);
  const int reached = batter.outFlag ? batter.finalBase : batter.currentBase;  // He may be thrown out stretching it.
  return isFieldersChoice && reached != HomePlate ? 0 : BattersBox - reached;
}

Scoring ScoreBattedBall(std::span<const STRunner> runners) {
  const auto others = runners.first(runners.size() - 1);
  const auto outs = std::ranges::count_if(runners, &STRunner::outFlag);
  Scoring scoring{.bases = BasesOfHit(runners)};
  scoring.isProductiveOut = scoring.bases == 0 && outs == 1 && runners.back().outFlag && !Game().m_data.IsHalfOver() &&
                            !others.empty() && std::ranges::all_of(others, HasAdvanced);
  if (outs <= 1) scoring.battedIn = static_cast<int>(std::ranges::count_if(runners, &STRunner::score));
  return scoring;
}

void BookRuns(std::span<const STRunner> runners) {
  const bool isMyAttack = Game().IsMyAttack();
  for (const STRunner& runner : runners) {
    if (!runner.score) continue;
    ++Game().GetNowPitcher()->record.R;
    Count(isMyAttack ? Achievement::CrestmarkScoreGet : Achievement::CrestmarkScoreLoss);
    if (isMyAttack) Count(CardMission::Run, runner.batter);
  }
}

// For the story of a final.
void NameWhoDroveItIn(const UserBatterData& batter) {
  UserData::Instance()->pieceOfMemoryData->SetFirstScoreHitter(batter.basicId);
}

void BookReachingBase() {
  ++Game().OnBaseCount;
  if (!Game().IsMyAttack()) return;
  if (!Game().m_data.startBatter[Game().GetHomeAwayAttack()]) Count(StageMission::FIRSTHITTER);
  if (Game().OnBaseCount == 2) Count(StageMission::CONTONUOUSHITS);
}

// One that forces in a run books no run batted in, and yet the story has to name him.
void BookFreePass(std::span<const STRunner> runners) {
  BookReachingBase();
  if (Game().IsMyAttack() && std::ranges::any_of(runners, &STRunner::score)) NameWhoDroveItIn(*runners.back().batter);
}

void BookSteals(std::span<const STRunner> runners) {
  for (const STRunner& runner : runners.first(runners.size() - 1)) {
    if (!runner.stealFlag) continue;
    Count(CardMission::StealTry, runner.batter);
    if (!HasAdvanced(runner) || runner.outFlag) continue;
    Count(CardMission::StealSuccess, runner.batter);
    Count(Achievement::CrestmarkSteal);
  }
}

// The user's missions, on a batted ball.

void CountContact(const Ref<UserBatterData>& batter, bool wasBehind) {
  Count(ThePitch().IsFastball() ? StageMission::FASTBALLHIT : StageMission::BREAKINGBALLHIT);
  Count(CardMission::Contact, batter);
  if (InGame().hitCursor->IsPowerSwingEff()) {
    Count(CardMission::PowerHitContact, batter);
    Count(StageMission::POWERHIT);
  }
  if (Game().m_data.HasTwoStrikes()) Count(CardMission::TwoStrikeHit, batter);
  if (Game().m_data.IsFullCount()) Count(CardMission::TwoStrikeThreeBallHit, batter);
  if (wasBehind) Count(CardMission::LosingContact, batter);
}

void CountHit(const Ref<UserBatterData>& batter, int bases) {
  Count(Zez::MissionType::HitCount);
  Count(CardMission::Hit, batter);
  Count(Achievement::CrestmarkHIT);
  const bool offLefty = Game().GetNowPitcher()->throwHand == ThrowHand::Left;
  Count(offLefty ? CardMission::VsLeftyPitcherHit : CardMission::VsRightyPitcherHit, batter);
  if (bases < 2) return;
  Count(CardMission::Double, batter);
  Count(StageMission::TWOBASEOVERHIT);
  if (bases < BaseCount) return;
  Count(CardMission::HR, batter);
  Count(CardMission::FlyOutfield, batter);
  Count(StageMission::HR);
  Count(Achievement::CrestmarkHomerun);
  UserData::Instance()->pieceOfMemoryData->SetHRHitter(batter->basicId);
}

void CountAdvance(const STRunner& runner) {
  if (runner.startBase != BattersBox && HasAdvanced(runner)) Count(CardMission::MoveUp, runner.batter);
  if (runner.onBase >= runner.startBase) return;
  for (int base = std::min<int>(runner.startBase, FirstBase); base >= runner.currentBase; --base) {
    if (runner.batter->baseOn[base]) continue;
    runner.batter->baseOn[base] = true;
    if (base == FirstBase) Count(CardMission::Runner1B, runner.batter);
    if (base == ThirdBase) Count(CardMission::Runner3B, runner.batter);
  }
}

void CountBattedBall(const Scoring& scoring) {
  const Ref<UserBatterData> batter = Runners().Last().batter;
  const HomeAway side = Game().GetHomeAwayAttack();
  const bool wasBehind = Runners().startScore[+side] < Runners().startScore[+OtherSide(side)];
  if (!Defence().m_bBunt) CountContact(batter, wasBehind);
  if (scoring.bases > 0) CountHit(batter, scoring.bases);
  if (scoring.bases > 0 || scoring.isProductiveOut) {
    Count(CardMission::Productive, batter);
    if (Defence().m_bBunt) Count(StageMission::BUNTRUN);
  }
  if (scoring.battedIn > 0) {
    Count(CardMission::RBI, batter, scoring.battedIn);
    NameWhoDroveItIn(*batter);
    if (wasBehind) Count(CardMission::LosingRBI, batter);
  }
  const std::vector<DefencePosition>& hands = Fielders().catchFlow;
  if (!hands.empty() && hands.front() >= DefencePosition::LF) Count(CardMission::FlyOutfield, batter);
  for (const STRunner& runner : Runners().All()) CountAdvance(runner);
}

void BookBattedBall() {
  const Scoring scoring = ScoreBattedBall(Runners().All());
  BatterRecord& record = Game().GetNowHitter()->record;
  if (scoring.bases > 0) {
    ++record[HITTER_RECORD(+HITTER_RECORD::H1B + scoring.bases - 1)];
    Count(Zez::LessonXpGetType(+Zez::LessonXpGetType::H1b + scoring.bases - 1));
    BookReachingBase();
  } else {
    Game().OnBaseCount = 0;
  }
  record[HITTER_RECORD::RBI] += scoring.battedIn;
  Count(Zez::LessonXpGetType::RBI, scoring.battedIn);
  if (Game().IsMyAttack()) CountBattedBall(scoring);
}

}  // namespace

void Runner::RunnerRecordSetting() {
  using Status = DefenceManager::Status;
  const Status status = Defence().m_status;
  if (ThePlay().m_bFoul && status == Status::Hitting) return;
  BookRuns(All());
  if (status == Status::Steal && Game().IsMyAttack()) BookSteals(All());
  if (status == Status::BaseOnBalls) Progress::CountWalk(Last().batter);

  if (status == Status::Hitting) {
    BookBattedBall();
  } else if (status == Status::BaseOnBalls || status == Status::HitByPitched) {
    BookFreePass(All());
  } else {
    return;
  }
  Defence().AddBatterIdx();
}

void Runner::OnBaseTurnStart() {
  for (const STRunner& runner : All()) {
    if (runner.currentBase == BattersBox || runner.batter->baseOnFlag) continue;
    runner.batter->baseOnFlag = true;
    if (Game().IsMyAttack()) Progress::Count(CardMission::RunnerAll, runner.batter);
  }
}
