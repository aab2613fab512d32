/*
 * Steps an App frame by frame and compares the words that hooks, phase callbacks and sequences
 * leave in the trace, so an expected string states an order and not just a set of calls. The tests
 * cover the phases of a frame, its clock, timers, pausing and the separation of two Apps. Taking
 * the trace empties it, so what the set-up wrote has to be taken before the part under test.
 */
#include "tests/scene/Probe.h"

namespace {

using FrameTest = AppTest;

// The sequence holds its own copy of word, which is still there after the wait when the caller's
// string is gone.
Sequence Co_NoteAfter(Wait wait, std::string word) {
  co_await wait;
  Probe::Note(word);
}

TEST_F(FrameTest, RunsItsPhasesInOrder) {
  auto probe = SceneObject::Make("p")->Add<Probe>();
  probe->notesFrames = true;
  probe->Start(Co_NoteAfter(EndOfFrame(), "end"));
  probe->Start(Co_NoteAfter(NextFrame(), "sequence"));
  probe->Start(Co_NoteAfter(NextFixedStep(), "step"));
  app.During(Phase::Draw, {Nobody, [] { Probe::Note("draw"); }});
  app.During(Phase::Input, {Nobody, [] { SceneObject::Make("opened")->Add<Probe>(); }});
  // Although asked for before the frame, the destruction lets p go through its phases first:
  // p.hide and p.destroy come even after the wait for EndOfFrame.
  probe->object->Destroy();
  Probe::Take();

  RunFrames();
  EXPECT_EQ(Probe::Take(),
            "p.start p.network opened.create opened.show opened.start p.fixed step p.fixedAnimate p.frame "
            "sequence p.animate p.late p.cameras draw end p.hide p.destroy");
}

TEST_F(FrameTest, HooksKeepTheOrderOfCreationWhateverWasShownLast) {
  auto older = Probe::Ready("a"), newer = Probe::Ready("b");
  older->on["fixed"] = [] { Probe::Note("older"); };
  newer->on["fixed"] = [] { Probe::Note("newer"); };
  older->object->Hide();
  RunFrames();
  older->object->Show();
  RunFrames();
  EXPECT_EQ(Probe::Take(), "a.hide newer a.show older newer");
}

TEST_F(FrameTest, ALongFrameIsCappedButRealTimeIsNot) {
  DateTime before = app.clock.utc;
  app.Frame(TimeSpan::FromHours(1));
  EXPECT_EQ(app.clock.fixedStep, 12);
  EXPECT_EQ(app.clock.gameTime, Clock::LongestFrame);
  EXPECT_EQ(app.clock.utc - before, TimeSpan::FromHours(1));
  // A frame of no length still leaves realDelta above zero.
  app.Frame({});
  EXPECT_GT(app.clock.realDelta, 0);
}

TEST_F(FrameTest, AtTimeScaleZeroOnlyGameTimeStands) {
  auto probe = Probe::Ready("p");
  probe->on["fixed"] = [] { Probe::Note("fixed"); };
  app.clock.timeScale = 0;
  probe->Start(Co_NoteAfter(Seconds(0.1f), "game"));
  probe->Start(Co_NoteAfter(RealSeconds(0.1f), "real"));
  probe->Start(Co_NoteAfter(Seconds(0), "zero"));
  RunSeconds(1);
  EXPECT_EQ(Probe::Take(), "zero real");

  app.clock.timeScale = 0.5f;
  // Ten frames at half speed make 0.1 s of game time: five fixed steps, and the end of the wait
  // that stood still at scale zero.
  RunFrames(10);
  EXPECT_EQ(Probe::Take(), "fixed fixed fixed fixed fixed game");
}

// One that is set before the timers' turn, as in an OnStart, must wait too.
TEST_F(FrameTest, ATimerNeverRunsInTheFrameThatSetIt) {
  Ref<Probe> probe = Probe::Hidden("p");
  // With no delay the timer is due at once, so only the rule holds it back until the next frame.
  probe->on["start"] = [this] { app.After({}, {Nobody, [] { Probe::Note("timer"); }}); };
  probe->object->Show();
  RunFrames();
  EXPECT_EQ(Probe::Take(), "p.create p.show p.start");
  RunFrames();
  EXPECT_EQ(Probe::Take(), "timer");
}

TEST_F(FrameTest, PausingIsToldOnce) {
  auto probe = Probe::Ready("p");
  app.SetPaused(true);
  app.SetPaused(true);
  app.SetPaused(false);
  EXPECT_EQ(Probe::Take(), "p.pause p.resume");
}

TEST_F(FrameTest, TwoAppsShareNothing) {
  static PerApp<int> width{2000};
  *width = 1;
  auto mine = Probe::Ready("mine");
  mine->notesFrames = true;
  {
    App second;
    {
      App::Enter in(second);
      EXPECT_EQ(*width, 2000);
      SceneObject::Make("theirs")->Add<Probe>()->on["frame"] = [] { ++*width; };
    }
    // Frame enters its App by itself: the hook raises the width of second, not the 1 set above,
    // though no Enter for second is in force here.
    second.Frame();
    App::Enter in(second);
    EXPECT_EQ(*width, 2001);
  }
  EXPECT_EQ(*width, 1);
  EXPECT_EQ(Probe::Take(), "");
}

}  // namespace
