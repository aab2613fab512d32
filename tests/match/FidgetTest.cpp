/*
 * Plays matches with random touches, to find moments in which a press hangs the match or breaks
 * it. Each step collects the touch areas now on show, picks one, and taps, holds or drags it
 * before waiting a little. One test plays matches to their end this way. The other reloads the
 * scene at a random moment and checks that a new match starts from the prepared state. The seed
 * drives both the choices and the starting bases, so a failure can be repeated.
 */
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/TouchArea.h"
#include "tests/support/LongRun.h"
#include "tests/support/MatchTest.h"

namespace {

// Somebody who presses whatever shows, at any moment: auto-play in mid-turn, bunts, steals, pick-offs, twice over.
class FidgetTest : public MatchTest {
 protected:
  static bool IsOver() { return InGame().m_state == State::GameResult; }

  // A hidden object is skipped with all its children, since nothing inside it can be touched.
  static void Gather(const SceneObject& object, std::vector<Ref<SceneObject>>& found) {
    for (const Ref<SceneObject>& child : object.Children()) {
      if (!child->IsShown()) continue;
      if (child->Get<TouchArea>()) found.push_back(child);
      Gather(*child, found);
    }
  }

  void Fidget(Random& whim) {
    // The wait breaks off as soon as the match is over.
    const auto wait = [&](float longest) { (void)RunUntil(IsOver, whim.Value() * longest); };
    std::vector<Ref<SceneObject>> offered;
    Gather(*UI().object, offered);
    // The auto-play button is nearly always there, and would get most of the taps.
    if (whim.Value() < 0.9f) std::erase_if(offered, [](const auto& area) { return area->name == "autoBtn"; });
    if (offered.empty()) return wait(0.5f);

    // A draw of exactly 1 would give an index one past the end; the remainder turns it into 0.
    const Vec2 pixel = hand.PixelOf(offered[Trunc(whim.Value() * float(offered.size())) % offered.size()]);
    // Some areas are tapped and then pressed again at once, which is how a double press comes
    // about.
    if (whim.Value() < 0.3f) hand.TapAt(pixel);
    // The tap may have ended the match.
    if (IsOver()) return;
    hand.PressAt(pixel);
    if (whim.Value() < 0.3f) {
      // A drag of up to 100 pixels each way, held for a moment before the release.
      hand.MoveBy(Vec2{whim.Value() - 0.5f, whim.Value() - 0.5f} * 200);
      wait(0.5f);
    }
    hand.Release();
    wait(2);
  }

  Player hand{app, Player::Inspects::No};
};

TEST_F(FidgetTest, NoTouchStopsAMatchOrBreaksItsRules) {
  for (int seed : ::Runs(2, 200)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    Random whim(seed);
    Stage::EnterSeeded(seed, [seed] {
      // The bits of the seed choose the side and the runners. Seed 3 gives side 1, with first and
      // second taken and third empty.
      Stage::EnterMatch(
          {.mySide = HomeAway(seed % 2), .first = true, .second = bool(seed & 2), .third = bool(seed & 4)});
    });
    // A match that hangs must fail the test and not block it, so the loop also ends after thirty
    // minutes of the game's clock.
    const TimeSpan limit = app.clock.realTime + TimeSpan::FromMinutes(30);
    while (!IsOver() && app.clock.realTime < limit) Fidget(whim);
    ASSERT_TRUE(IsOver()) << ToText(InGame().m_state);
  }
}

TEST_F(FidgetTest, AReloadAtAnyMomentEndsTheMatchAndBeginsAnother) {
  Stage::EnterMatch({.first = true, .second = true});
  for (int seed : ::Runs(3, 300)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    Random whim(seed);
    const TimeSpan leaving = app.clock.realTime + Clock::Span(whim.Value() * 90);
    while (!IsOver() && app.clock.realTime < leaving) Fidget(whim);
    ControllerManager::Instance()->ReLoadScene();
    RunSeconds(1);
    // The old match must be gone before the next is prepared, or the wait below would take the old
    // controller for the new one.
    ASSERT_FALSE(InGameController::Instance());

    // Set while no match is running, so that the new one takes it up when it starts.
    Game().SetLastInning(HomeAway(seed % 2), Game().GetMyTeam(), Game().GetOpponentTeam());
    Game().SetRunners(true, true, false);
    ASSERT_TRUE(RunUntil([] { return InGameController::Instance() && !LoadingManager::Instance()->IsLoading(); }));
    Stage::RunUntil("the first batter", [] { return InGame().IsAtThePlate(); });
    // First and second taken and third empty, as set above. Runners left from the broken-off match
    // would show here.
    EXPECT_EQ(Bases(), "12-");
  }
}

}  // namespace
