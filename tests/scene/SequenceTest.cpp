/*
 * Starts sequences on an Actor, runs a known number of frames and compares the words they leave in
 * the trace. Actor's methods are small building blocks: one waits, one awaits another sequence,
 * one follows a running one, one does a deed that may end itself. The word NEVER marks code that
 * must not be reached, and "undone" shows when a sequence's locals are destroyed. A sequence runs
 * at once up to its first wait, and goes on from there in later frames.
 */
#include "tests/scene/Probe.h"

namespace {

// Notes its own end, as a wait indicator would be taken down.
struct Local {
  ~Local() { Probe::Note("undone"); }
};

class Actor : public Component {
 public:
  // The deed usually ends the very sequence that is running it. "on" shows that the code continues
  // to the next wait, and "undone" that it is taken down there.
  Sequence Co_Does(std::function<void()> deed) {
    Local local;
    co_await NextFrame();
    deed();
    Probe::Note("on");
    co_await NextFrame();
    Probe::Note("NEVER");
  }
  Sequence Co_Awaits(Sequence inner) {
    co_await std::move(inner);
    Probe::Note("outer");
  }
  Sequence Co_Waits(Wait wait, std::string word) {
    co_await wait;
    Probe::Note(word + "@" + std::to_string(Clock::Current().frame));
  }
  Sequence Co_Catches(Sequence inner) {
    try {
      co_await std::move(inner);
    } catch (const Failure&) {
      Probe::Note("caught");
    }
  }
  // Holds only a handle: the other sequence runs on its own and may be stopped by others.
  Sequence Co_Follows(Running other, std::string word) {
    co_await other;
    Probe::Note(word);
  }
  Sequence Co_Remain(int number) {
    if (number == 1) Restart(countdown, Co_Remain(2));
    co_await Frames(2);
    Probe::Note(std::to_string(number));
  }
  Sequence Co_Steps(std::string word) {
    for (int i = 0; i < 2; ++i) {
      co_await NextFixedStep();
      Probe::Note(word + std::to_string(Clock::Current().fixedStep));
    }
  }

  Running countdown;
};

struct SequenceTest : AppTest {
  static Ref<Actor> NewActor() { return SceneObject::Make()->Add<Actor>(); }
  // The base class is built first, so there is already an App to make the actor in.
  Ref<Actor> actor = NewActor();
};

TEST_F(SequenceTest, WaitsEndWhenTheyShould) {
  bool holds = true;
  actor->Start(actor->Co_Waits(While([] { return false; }), "atOnce"));
  actor->Start(actor->Co_Waits(Seconds(0.1f), "seconds"));
  actor->Start(actor->Co_Waits(Frames(3), "frames"));
  actor->Start(actor->Co_Waits(While([&] { return holds; }), "while"));
  actor->Start(actor->Co_Waits(Seconds(7.3f), "long"));
  RunFrames(4);
  holds = false;
  RunSeconds(8);
  // A frame lasts 0.02 s, so 0.1 s ends in frame 5 and 7.3 s in frame 365. The condition changes
  // after frame 4 and is seen in frame 5. The first wait has nothing to wait for and is over in
  // frame 0, inside Start.
  EXPECT_EQ(Probe::Take(), "atOnce@0 frames@3 seconds@5 while@5 long@365");
}

TEST_F(SequenceTest, OneStartedEarlyInAFrameWaitsForTheNext) {
  // The timer fires in frame 1 before the sequences have their turn, yet even a wait of zero
  // seconds lasts until frame 2.
  app.After({}, {actor, [&] { actor->Start(actor->Co_Waits(Seconds(0), "zero")); }});
  RunFrames(3);
  EXPECT_EQ(Probe::Take(), "zero@2");
}

TEST_F(SequenceTest, AllWaitsAreAskedBeforeAnyResumes) {
  bool holds = true;
  actor->Start(actor->Co_Does([&] { holds = false; }));
  // Its condition is asked while holds is still true, so it does not see the change made by the
  // first sequence in the same frame.
  actor->Start(actor->Co_Waits(While([&] { return holds; }), "while"));
  RunFrames();
  EXPECT_EQ(Probe::Take(), "on");
}

TEST_F(SequenceTest, FixedStepsResumeInTheOrderOfWaitingOncePerStep) {
  actor->Start(actor->Co_Steps("ball"));
  NewActor()->Start(actor->Co_Steps("play"));
  // One frame with three fixed steps. Each sequence resumes once in each of the first two and is
  // finished before the third.
  app.Frame(Clock::FixedStep * 3);
  EXPECT_EQ(Probe::Take(), "ball1 play1 ball2 play2");
}

TEST_F(SequenceTest, OneThatEndsItselfRunsOnToItsNextWait) {
  std::vector<std::function<void()>> ways = {
      [&] { actor->object->Hide(); },
      [&] { actor->object->Reshow(); },
      [&] { actor->object->Destroy(); },
      [&] { actor->object->DestroyNow(); },
      [&] { actor->StopAll(); },
      [&] { actor->countdown.Stop(); },
      [&] { actor->Restart(actor->countdown, {}); },
  };
  for (const auto& way : ways) {
    actor = NewActor();
    // countdown is the outer sequence, so the last two ways end it from inside the one it awaits.
    // Neither NEVER nor "outer" may follow.
    actor->countdown = actor->Start(actor->Co_Awaits(actor->Co_Does(way)));
    RunFrames(4);
    EXPECT_EQ(Probe::Take(), "on undone") << "way " << &way - ways.data();
  }
}

TEST_F(SequenceTest, HidingAParentEndsItForGoodButSwitchingOffDoesNot) {
  auto parent = SceneObject::Make();
  actor->object->SetParent(parent);
  Running running = actor->Start(actor->Co_Does([] {}));
  actor->SetEnabled(false);
  EXPECT_TRUE(running);
  parent->Hide();
  // Starting on a hidden object does not run even the first line: its Local would have added a
  // second "undone".
  EXPECT_FALSE(running || actor->Start(actor->Co_Does([] {})));
  parent->Show();
  RunFrames(3);
  EXPECT_EQ(Probe::Take(), "undone");
}

TEST_F(SequenceTest, TheNewestStartKeepsThePlace) {
  // Number 1 restarts countdown from inside its own first run, before this outer call has
  // returned. The outer call must not put 1 back over 2.
  actor->Restart(actor->countdown, actor->Co_Remain(1));
  EXPECT_TRUE(actor->countdown);
  RunFrames(3);
  EXPECT_EQ(Probe::Take(), "2");
}

TEST_F(SequenceTest, AFailureGoesOnInTheOneThatAwaits) {
  auto fail = [] { Fail("foul"); };
  actor->Start(actor->Co_Catches(actor->Co_Does(fail)));
  RunFrames(3);
  EXPECT_EQ(Probe::Take(), "undone caught");

  ExpectError("foul");
  actor->Start(actor->Co_Awaits(actor->Co_Awaits(actor->Co_Does(fail))));
  // The clock stands at frame 3 when this starts, so the condition first holds and then throws in
  // the next frame.
  actor->Start(actor->Co_Waits(While([&] { return app.clock.frame == 3 || (fail(), true); }), "NEVER"));
  RunFrames(3);
  EXPECT_EQ(Probe::Take(), "undone");
  // One line for each failed chain, not one for each sequence the failure passes through.
  EXPECT_EQ(LoggedLines().size(), 2u);
}

TEST_F(SequenceTest, ItKeepsTheObjectWhoseMethodItIs) {
  // Started on another actor, but the method belongs to this one. It is destroyed in the first
  // frame and stays in memory until the wait of two frames is over.
  NewActor()->Start(actor->Co_Remain(5));
  actor->object->Destroy();
  RunFrames();
  EXPECT_FALSE(actor);
  EXPECT_TRUE(actor.Get());
  RunFrames();
  EXPECT_EQ(Probe::Take(), "5");
  EXPECT_EQ(actor.Get(), nullptr);
}

TEST_F(SequenceTest, AFollowerGoesOnAfterAnEndButNotAfterAStop) {
  Running ending = actor->Start(actor->Co_Remain(3)), stopped = actor->Start(actor->Co_Remain(4));
  actor->Start(actor->Co_Follows(ending, "followed"));
  actor->Start(actor->Co_Follows(stopped, "NEVER"));
  // A stop is no end: whoever waits for the stopped sequence never goes on.
  stopped.Stop();
  RunFrames(5);
  EXPECT_EQ(Probe::Take(), "3 followed");
}

}  // namespace
