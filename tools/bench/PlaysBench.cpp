// What can be seen of a play: how large its people are, and whether they stay until it is decided. The plays are the
// same each time.
#include <algorithm>
#include <cstdio>

#include "engine/base/Random.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/running/Runner.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Spectator.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Trial.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int Plays = 200, Matches = 100;
const TimeSpan FrameOfPlay = Clock::Span(1 / 30.0f);

bool IsBeside(const SceneObject& person, int base) {
  constexpr float Near = 6;
  return Distance(person.position, BallPark::GetBasePos2(base)) < Near;
}

// Whoever is on his way to the base that the ball is thrown to.
Ref<SceneObject> RacedRunner() {
  const FielderData& play = ThePlay();
  // The target may lie outside the list of runners, and then there is no race.
  if (play.m_throwTargetRunner < 0 || play.m_throwTargetRunner >= Runners().Count()) return {};
  const STRunner& runner = Runners()[play.m_throwTargetRunner];
  // A runner who already stands on a base, or who heads for another one than the throw, is not
  // raced.
  const bool isComing = runner.IsLive() && runner.onBase == NoBase && runner.nextBase == play.m_throwBase;
  return isComing ? runner.model : nullptr;
}

struct Findings {
  // Runs once before each frame and compares it with the one before. A take is the moment at which
  // the holder changes from NONE to somebody; a ball that stays loose or stays held ends the
  // method early.
  void Watch() {
    const FielderData& play = ThePlay();
    const bool wasLoose = std::exchange(holder, play.m_ballWho) == DefencePosition::NONE;
    // The runner is the one noted by the previous call. By the time of the take he may have
    // reached the base, and RacedRunner would no longer return him.
    const Ref<SceneObject> runner = std::exchange(raced, RacedRunner());
    if (!wasLoose || holder == DefencePosition::NONE) return;
    const SceneObject& taker = *Fielders()[holder].model;
    // With the flag set, a take adds the taker's height. Otherwise it counts as a race, provided
    // that a runner was on his way and the taker is less than 6 from the throw's base.
    if (TheFlight().m_hitFlag) {
      heights.push_back(Spectator::HeightOf(taker));
    } else if (runner && IsBeside(taker, play.m_throwBase)) {
      ++races;
      seen += Spectator::HeightOf(*runner) > 0 && Spectator::HeightOf(taker) > 0;
    }
  }

  std::vector<float> heights;
  int races = 0, seen = 0;
  DefencePosition holder = DefencePosition::NONE;
  Ref<SceneObject> raced;
};

void Play(uint64_t seed, Findings& findings) {
  // The situation and the hit are drawn from a generator of their own, so that changing these
  // draws does not shift the numbers that the match takes from app.random.
  Random lot(seed);
  const auto toss = [&lot] { return lot.Value() < 0.4f; };
  App app;
  App::Enter in(app);
  app.random = Random(seed);
  Stage::StartClient();
  // Braced initializers are evaluated from left to right, so a seed gives the same bases and outs
  // each time.
  Stage::EnterMatch({.first = toss(), .second = toss(), .third = toss(), .outs = lot.Range(0, 3)});
  const int heading = lot.Range(48, 133), rise = lot.Range(-8, 42);
  Stage::BatBall(heading, rise, lot.Range(24.0f, 38.0f));
  Stage::RunUntil(
      "the field", [] { return InGame().m_state == InGameController::State::DefenseView; }, FrameOfPlay);
  // The findings are shared by all plays. Starting with a holder keeps the first Watch from
  // counting a take, and that call also replaces the runner left over from the play before.
  findings.holder = DefencePosition::P;
  while (InGame().m_state == InGameController::State::DefenseView) {
    findings.Watch();
    app.Frame(FrameOfPlay);
  }
}

Spectator::Sights WatchMatches(const char* user, const Trial& trial) {
  return OnAllCores<Spectator::Sights>([&](int core, int cores) {
    const Ref<Spectator> spectator = Spectator::Attend();
    Scorebook book;
    // The cores share the seeds by stride: of 8 cores, core 3 plays 3, 11, 19 and so on up to 99.
    for (int seed = core; seed < Matches; seed += cores) {
      spectator->BeginMatch();
      trial.Play(seed, book);
      // Emptying the list after each match ties what was missed to the seed that shows it.
      for (const std::string& what : std::exchange(spectator->missed, {}))
        std::fprintf(stderr, "Not seen: %s of %s:%d\n", what.c_str(), user, seed);
    }
    return spectator->sights;
  });
}

void MeasureMatches() {
  Spectator::Sights sights = WatchMatches("computer", {});
  // The counts are added before any division, so a user with more plays weighs more in the shares.
  AddUp(sights, WatchMatches("practised", {.user = Person::Practised}));
  PrintFigure("play.out.seen", sights.outsSeen / sights.outs);
  PrintFigure("play.fly.seen", sights.fliesSeen / sights.flies);
  PrintFigure("play.last.seen", sights.lastsSeen / sights.lasts);
  PrintFigure("play.winner.seen", sights.winnersSeen / sights.winners);
  PrintFigure("play.cut.hasty", sights.hastyCuts / sights.cuts);
  PrintFigure("play.flash", sights.flashes / sights.plays);
  PrintFigure("play.jolt", sights.jolts / sights.plays);
  PrintFigure("play.vanish", sights.vanishings / sights.plays);
  PrintFigure("play.torn", sights.tears / sights.plays);
  PrintFigure("play.ball.lost", sights.lostBalls / sights.plays);
  PrintFigure("play.fly.height", sights.flyCatchers.Median());
  PrintFigure("play.fly.ball", sights.flyPicturesWithBall / sights.flyPictures);
  PrintFigure("play.run.seen", sights.runsSeen / sights.scoringPlays);
  std::fprintf(stderr,
               "%g plays, %g outs of runners, %g flies, %g last plays, %g winning runs, %g scoring plays, %g cuts\n",
               sights.plays, sights.outs, sights.flies, sights.lasts, sights.winners, sights.scoringPlays, sights.cuts);
}

}  // namespace

void Measure() {
  MeasureMatches();
  Findings findings;
  for (int seed = 1; seed <= Plays; ++seed) Play(seed, findings);
  std::vector<float>& heights = findings.heights;
  // Just the middle element needs its place, so a full sort is not needed. Of 10 heights it is the
  // one at index 5, the upper of the two middle ones.
  std::ranges::nth_element(heights, heights.begin() + std::ssize(heights) / 2);
  PrintFigure("play.fielder.height", heights[heights.size() / 2]);
  PrintFigure("play.runner.seen", double(findings.seen) / findings.races);
  std::fprintf(stderr, "%zu balls taken, %d races\n", heights.size(), findings.races);
}
