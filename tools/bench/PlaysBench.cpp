// How large the people of a play are in its picture, over plays that are the same each time.
#include <algorithm>
#include <cstdio>

#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/running/Runner.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int Plays = 200;
constexpr Vec3 Stature{0, 1.8f, 0};
const TimeSpan FrameOfPlay = Clock::Span(1 / 30.0f);

bool IsBeside(const SceneObject& person, int base) {
  constexpr float Near = 6;
  return Distance(person.position, BallPark::GetBasePos2(base)) < Near;
}

// Whoever is on his way to the base that the ball is thrown to.
Ref<SceneObject> RacedRunner() {
  const FielderData& play = Fielders().m_data;
  if (play.m_throwTargetRunner < 0 || play.m_throwTargetRunner >= Runners().Count()) return {};
  const STRunner& runner = Runners()[play.m_throwTargetRunner];
  const bool isComing = runner.IsLive() && runner.onBase == NoBase && runner.nextBase == play.m_throwBase;
  return isComing ? runner.model : nullptr;
}

// A share of the picture's height.
float HeightOf(const SceneObject& person) {
  const Camera& camera = *Cameras().mainCamera;
  const Vec3 feet = camera.WorldToScreen(person.position), head = camera.WorldToScreen(person.position + Stature);
  return feet.z > 0 ? (head.y - feet.y) / camera.PixelSize().y : 0;
}

bool IsInThePicture(const SceneObject& person) {
  const Camera& camera = *Cameras().mainCamera;
  const Vec3 chest = camera.WorldToScreen(person.position + Stature / 2);
  return chest.z > 0 && Rect{{}, camera.PixelSize()}.Contains(chest.XY());
}

struct Findings {
  void Watch() {
    const FielderData& play = Fielders().m_data;
    const bool wasLoose = std::exchange(holder, play.m_ballWho) == DefencePosition::NONE;
    const Ref<SceneObject> runner = std::exchange(raced, RacedRunner());
    if (!wasLoose || holder == DefencePosition::NONE) return;
    const SceneObject& taker = *Fielders()[holder].model;
    if (BallInPlay().m_data.m_hitFlag) {
      heights.push_back(HeightOf(taker));
    } else if (runner && IsBeside(taker, play.m_throwBase)) {
      ++races;
      seen += IsInThePicture(*runner) && IsInThePicture(taker);
    }
  }

  std::vector<float> heights;
  int races = 0, seen = 0;
  DefencePosition holder = DefencePosition::NONE;
  Ref<SceneObject> raced;
};

void Play(uint64_t seed, Findings& findings) {
  Random lot(seed);
  const auto toss = [&lot] { return lot.Value() < 0.4f; };
  App app;
  App::Enter in(app);
  app.random = Random(seed);
  Stage::StartClient();
  Stage::EnterMatch({.first = toss(), .second = toss(), .third = toss(), .outs = lot.Range(0, 3)});
  const int heading = lot.Range(48, 133), rise = lot.Range(-8, 42);
  Stage::BatBall(heading, rise, lot.Range(24.0f, 38.0f));
  Stage::RunUntil(
      "the field", [] { return InGame().m_state == InGameController::State::DefenseView; }, FrameOfPlay);
  findings.holder = DefencePosition::P;
  while (InGame().m_state == InGameController::State::DefenseView) {
    findings.Watch();
    app.Frame(FrameOfPlay);
  }
}

}  // namespace

void Measure() {
  Findings findings;
  for (int seed = 1; seed <= Plays; ++seed) Play(seed, findings);
  std::vector<float>& heights = findings.heights;
  std::ranges::nth_element(heights, heights.begin() + std::ssize(heights) / 2);
  PrintFigure("play.fielder.height", heights[heights.size() / 2]);
  PrintFigure("play.runner.seen", double(findings.seen) / findings.races);
  std::fprintf(stderr, "%zu balls taken, %d races\n", heights.size(), findings.races);
}
