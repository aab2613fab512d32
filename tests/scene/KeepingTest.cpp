// What keeps a closed screen in memory, and what is undone when a sequence ends.
#include "engine/scene/Finally.h"
#include "engine/scene/Held.h"
#include "tests/scene/Probe.h"

namespace {

using KeepingTest = AppTest;

struct RowWithHeld : Component {
  Held<> chosen{this};
};

struct RowWithPending : Component {
  Pending<> chosen;
};

// Get() asks whether the opener is still in memory, while a Ref tests false as soon as its object
// is destroyed. The popup's action may use the destroyed opener because it runs on the opener's
// behalf.
TEST_F(KeepingTest, AHeldActionKeepsItsOwnerOnlyAsLongAsItsKeeperLives) {
  const Ref<Probe> opener = Probe::Ready("opener");
  const auto popup = SceneObject::Make("popup")->Add<RowWithHeld>();
  popup->chosen = {opener, [opener] { Probe::Note(opener->object->name + " is told"); }};
  opener->object->Destroy();
  RunFrames(2);
  Probe::Take();
  popup->chosen();
  EXPECT_EQ(Probe::Take(), "opener is told");

  popup->object->Destroy();
  RunFrames(2);
  EXPECT_EQ(opener.Get(), nullptr);
}

// The screen holds the row and the row's action holds the screen, a ring that has to break even
// when the timer fills chosen after both are destroyed. The local fill and the Refs it captures
// are still in scope at the end, yet they do not keep the screen.
TEST_F(KeepingTest, AScreenWhoseRowsHoldItsActionsIsFreedEvenIfALateAnswerFillsThem) {
  const Ref<Probe> screen = Probe::Ready("screen");
  const auto row = SceneObject::Make("row", screen->object)->Add<RowWithHeld>();
  const Action<> fill{screen, [screen, row] { row->chosen = {screen, [] {}}; }};
  fill();
  app.After(TimeSpan::FromSeconds(1), fill);
  screen->object->Destroy();
  RunSeconds(2);
  EXPECT_EQ(screen.Get(), nullptr);
}

TEST_F(KeepingTest, ARowThatKeepsItsOwnScreenIsNamedWhenTheAppEnds) {
  // The ring is reported when the App closes, after the body of the test, so the error has to be
  // announced beforehand.
  ExpectError("RowWithPending keeps its own screen in memory");
  const Ref<Probe> screen = Probe::Ready("screen");
  SceneObject::Make("row", screen->object)->Add<RowWithPending>()->chosen = Action<>{screen, [] {}};
  screen->object->Destroy();
  RunFrames();
}

// Locals go in reverse order, so the sign is hidden before "undone" is noted. With an empty sign
// the first undo throws, and Finally must not let that out of its destructor or the second would
// not run.
Sequence Co_ShowsAWhile(Ref<SceneObject> sign) {
  Finally noted([] { Probe::Note("undone"); });
  Finally hidden([sign] { sign->Hide(); });
  co_await Seconds(1);
}

TEST_F(KeepingTest, AnUndoThatFailsIsLoggedAndTheOthersRun) {
  const Ref<Probe> probe = Probe::Ready("p");
  const Running cutOff = probe->Start(Co_ShowsAWhile({}));
  ExpectError("absent");
  // Stop runs the undoing at once; no frame passes before the trace is read.
  cutOff.Stop();
  EXPECT_EQ(Probe::Take(), "undone");

  const Ref<SceneObject> sign = SceneObject::Make("sign");
  probe->Start(Co_ShowsAWhile(sign));
  RunSeconds(2);
  EXPECT_FALSE(sign->IsActive());
}

// What would dangle after the first wait does not compile.
using Closure = decltype([] {});
static_assert(SuitsASequence<> && SuitsASequence<Probe&, std::string, Ref<Probe>>);
static_assert(!SuitsASequence<std::string_view>);
static_assert(!SuitsASequence<Probe&, const std::string&>);
static_assert(!SuitsASequence<Probe&, int, std::span<const int>>);
// A lambda that is itself a sequence hands over its closure by reference, and its captures would
// die with that closure.
static_assert(!SuitsASequence<const Closure&>);

}  // namespace
