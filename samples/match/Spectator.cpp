#include "samples/match/Spectator.h"

#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"

namespace {

// Seconds.
constexpr float CallIsRead = 0.8f, ShortestPicture = 0.8f, Frame = 0.02f;
constexpr float Recognisable = 0.07f;

}  // namespace

Ref<Spectator> Spectator::Attend() {
  const Ref<SceneObject> seat = SceneObject::Make("Spectator");
  seat->KeepAcrossScenes();
  return seat->Add<Spectator>();
}

float Spectator::HeightOf(const SceneObject& person) {
  constexpr Vec3 Stature{0, 1.8f, 0};
  const Camera& camera = *Cameras().mainCamera;
  const auto seen = [&](Vec3 above) { return camera.WorldToScreen(person.position + above); };
  const Vec3 chest = seen(Stature / 2);
  if (chest.z <= 0 || !Rect{{}, camera.PixelSize()}.Contains(chest.XY())) return 0;
  return (seen(Stature).y - seen({}).y) / camera.PixelSize().y;
}

// After drawing, when everybody is where he is seen.
Sequence Spectator::Co_Watch() {
  while (true) {
    co_await EndOfFrame();
    if (InGameController::Instance() && InGame().m_state == InGameController::State::DefenseView) {
      WatchCuts(Clock::Current().realDelta);
      WatchOuts(Clock::Current().realDelta);
      WatchRuns();
    } else {
      pictureSeconds = ShortestPicture;  // The duel's picture has long been there.
      wasOut = wasHome = wasSeenHome = {};
      wasOver = false;
      calledOut = nullptr;
    }
  }
}

void Spectator::WatchCuts(float seconds) {
  constexpr float LongestMove = 1.5f;
  pictureSeconds += seconds;
  const Vec3 before = std::exchange(eye, Cameras().object->WorldPosition());
  if (Distance(before, eye) < LongestMove) return;
  ++sights.cuts;
  sights.hastyCuts += pictureSeconds < ShortestPicture - Frame;
  pictureSeconds = 0;
}

void Spectator::WatchOuts(float seconds) {
  if (calledOut) {
    calledSeconds += seconds;
    leastHeight = std::min(leastHeight, HeightOf(*calledOut));
    if (calledSeconds >= CallIsRead) NoteOut();
  }
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    const bool isNew = runner.outFlag && !std::exchange(wasOut[slot], runner.outFlag);
    const bool isCaught = slot == Runners().Count() - 1 && Fielders().IsFlyOut();
    if (!isNew || isCaught || Fielders().m_data.m_bFoul) continue;
    if (calledOut) NoteOut();
    calledOut = runner.model;
    calledSeconds = 0;
    leastHeight = 1;
  }
}

// A run counts only when nothing can take it back any more, which may be long after he has touched the plate.
void Spectator::WatchRuns() {
  std::vector<int> scorers;
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    const bool isHome = runner.currentBase == HomePlate && !runner.outFlag;
    if (isHome && !std::exchange(wasHome[slot], isHome)) wasSeenHome[slot] = HeightOf(*runner.model) >= Recognisable;
    if (runner.score) scorers.push_back(slot);
  }
  const bool isOver = Fielders().m_data.m_sceneChangeType == SceneChangeType::GameEnd;
  const bool isHomeRun = BallInPlay().m_data.m_ballCheckResult == FENCERELSULT::HomeRun;
  const bool isWalkOff = isOver && !isHomeRun && Game().GetHomeAwayAttack() == HomeAway::Home;
  const int lead = Game().GetTeamScore(HomeAway::Home) - Game().GetTeamScore(HomeAway::Away);
  if (std::exchange(wasOver, isOver) || !isWalkOff || lead <= 0 || scorers.empty()) return;
  const int winner = scorers.at(std::ssize(scorers) - lead);
  ++sights.winners;
  sights.winnersSeen += wasSeenHome[winner];
}

void Spectator::NoteOut() {
  ++sights.outs;
  sights.outsSeen += leastHeight >= Recognisable;
  calledOut = nullptr;
}
