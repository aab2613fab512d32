/*
 * Runs animators built from inline layouts and checks what they write into the objects and the
 * Stage above them, and which events and state changes they report. The fixture's Open builds a
 * Stage with an animator that holds the objects A and B. Time moves only through the frame calls,
 * 0.02 seconds to a frame, so expected values follow from key times and weights. Errors that are
 * logged must be announced with ExpectError before the call that causes them.
 */
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "tests/support/AppTest.h"

using testing::ThrowsMessage;

namespace {

struct Stage : Component {
  void Fill(Layout&) override;
  void OnShow() override { shown(); }
  // The call to cued comes last because a handler may destroy this stage, after which no member
  // may be touched.
  void Cue(std::string what) {
    heard.push_back(what);
    cued();
  }

  std::vector<std::string> heard;
  Action<> shown, cued;
  float alpha = 1;
  int count = 0;
  Color color;
  std::string text;
};
// Clips reach these settings by name and fire Cue as an event.
COMPONENT("animatedStage", Stage, Component, SETTINGS(alpha, count, color, text) EVENTS(Cue))

struct AnimatorTest : AppTest {
  // A starts away from the origin so that tests can tell an offset, such as move, from a place,
  // and see that a value without z keeps the 7.
  void Open(const std::string& inside, const std::string& settings = "") {
    stage = Make<Stage>(Template::Parse("<animatedStage name='Stage'><animator " + settings + ">" + inside +
                                        "<object name='A' at='5 0 7'/><object name='B'/></animator></animatedStage>"));
    animator = stage->object->GetBelow<Animator>();
    a = animator->object->Find("A");
  }

  Ref<Stage> stage;
  Ref<Animator> animator;
  Ref<SceneObject> a;
};

// Wait comes first and is therefore the state an animator starts in. The event without a time
// falls at the end of its clip.
const std::string Result = R"(
  <clip name="Wait"/>
  <clip name="Result" length="1">
    <animate on="A" at="0: 0 0; 1: 100 0" ease="Linear"/>
    <animate on="B" shown="0: false; 0.6: true"/>
    <event time="0" name="Cue" argument="start"/>
    <event time="0.3" name="Cue" argument="early"/>
    <event name="Cue" argument="end"/>
  </clip>)";

TEST_F(AnimatorTest, DrivesPlacementsAndSettingsOfEveryKind) {
  Open(R"(<clip name="Open">
    <animate on="Stage" ease="Linear" alpha="0: 0; 1: 1" count="0: 0; 1: 9" color="0: #000000; 1: #ff0000"
             text="0: one; 0.4: two words; 0.9: three"/>
    <animate on="A B" stagger="0.2" ease="Linear" move="0: 0 0; 1: 0 10" turn="0: 0; 1: 225" scale="2"/>
  </clip>)");
  // At 0.4, count is 3.6 and is rounded to 4, the text has just reached its second key, and the
  // turn is 0.4 * 225 = 90 degrees. A has moved up 4 from where it stood. B starts 0.2 later and
  // so has moved 2.
  RunSeconds(0.4f);
  EXPECT_NEAR(stage->alpha, 0.4f, 1e-4f);
  EXPECT_EQ(stage->count, 4);
  EXPECT_NEAR(stage->color.r, 0.4f, 1e-4f);
  EXPECT_EQ(stage->text, "two words");
  EXPECT_THAT(a->position, IsNear(Vec3{5, 4, 7}));
  EXPECT_THAT(a->rotation * Vec3::Right, IsNear(Vec3::Up));
  EXPECT_EQ(a->scale, (Vec3{2, 2, 2}));
  EXPECT_THAT(animator->object->Find("B")->position, IsNear(Vec3{0, 2, 0}));
  // One second of keys and the 0.2 by which B comes later.
  EXPECT_FLOAT_EQ(animator->ClipLength("Open"), 1.2f);
}

TEST(TrackTest, EveryEaseJoinsItsKeysAndSmoothNeverOvershoots) {
  for (const char* ease : {"Smooth", "Linear", "In", "Out", "Back", "Bounce", "Elastic"}) {
    Track track;
    // The ease named at the second key shapes the way to it and overrides the default. Under Step
    // the value would still be 2 just before that key.
    ASSERT_TRUE(track.Read("1: 2; 2 " + std::string(ease) + ": 4", Track::Ease::Step));
    track.Finish();
    EXPECT_NEAR(track.At(1.0001f)[0], 2, 0.01f) << ease;
    EXPECT_NEAR(track.At(1.9999f)[0], 4, 0.01f) << ease;
  }
  Track planted;
  // A steep rise to 9 followed by a flat top at 10 would carry an ordinary smooth curve above 10.
  planted.Read("0: 0; 0.1: 9; 1: 10; 2: 10; 3: 0", Track::Ease::Smooth);
  planted.Finish();
  for (float time = 0; time < 3; time += 0.01f) EXPECT_LE(planted.At(time)[0], 10.0001f);
}

TEST_F(AnimatorTest, EventsComeOnceInTheirFrameAndAFinishedStateStays) {
  Open(Result);
  // A layer may be named in front of the state, with or without the space in its name.
  animator->Play("Base Layer.Result");
  // Fourteen frames come to 0.28 seconds, and the fifteenth reaches the event at 0.3.
  RunFrames(14);
  EXPECT_THAT(stage->heard, ElementsAre("start"));
  RunFrames(1);
  EXPECT_THAT(stage->heard, ElementsAre("start", "early"));
  RunFrames(35);
  EXPECT_TRUE(animator->HasEnded());

  // A finished state has stopped writing to its objects, so a place set by other code stays.
  a->position.x = -1;
  RunSeconds(2);
  EXPECT_THAT(stage->heard, ElementsAre("start", "early", "end"));
  EXPECT_TRUE(animator->IsIn("BaseLayer.Result"));
  EXPECT_TRUE(animator->HasEnded());
  EXPECT_EQ(a->position, (Vec3{-1, 0, 7}));
}

TEST_F(AnimatorTest, AJumpIsReadAtOnceFiresNothingAndShowsWhatItPassed) {
  Open(Result);
  animator->speed = 0;
  animator->Play("Result", 0, 0.5f);
  // The first Play already counts here, before any frame: 0.5 + 0.4 gives 0.9.
  animator->Play("Result", 0, animator->NormalizedTime() + 0.4f);
  RunFrames(3);
  EXPECT_FLOAT_EQ(animator->NormalizedTime(), 0.9f);
  EXPECT_NEAR(a->position.x, 90, 0.01f);
  // The key at 0.6 was jumped over, and its effect must show all the same. The events passed on
  // the way are not made up for.
  EXPECT_TRUE(animator->object->Find("B")->IsShown());

  animator->speed = 1;
  RunSeconds(1);
  EXPECT_THAT(stage->heard, ElementsAre("end"));
}

TEST_F(AnimatorTest, ALoopFiresAtEachEndHoweverLongTheFrame) {
  Open("<clip name='Spin' length='0.1' loop='true'><event name='Cue'/></clip>");
  RunFrames(10);
  EXPECT_EQ(stage->heard.size(), 2u);
  // 0.2 + 0.21 seconds hold four ends of a 0.1 second loop, two of them within this one frame.
  app.Frame(Clock::Span(0.21f));
  EXPECT_EQ(stage->heard.size(), 4u);
}

TEST_F(AnimatorTest, ShowingAndEnablingRestartButWhatAParentPlaysOnShowLasts) {
  Open("<parameter name='Mood' value='2'/>" + Result);
  for (bool byEnabling : {false, true}) {
    animator->Play("Result", 0, 0.5f);
    animator->SetInt("Mood", 7);
    RunFrames();
    if (byEnabling) {
      animator->SetEnabled(false);
    } else {
      stage->object->Hide();
    }
    RunFrames(5);
    // Half a second and one frame of 0.02 make 52, and five frames while hidden or disabled add
    // nothing.
    EXPECT_NEAR(a->position.x, 52, 0.01f);
    if (byEnabling) {
      animator->SetEnabled(true);
    } else {
      stage->object->Show();
    }
    EXPECT_EQ(animator->StateName(), "Wait");
    EXPECT_EQ(animator->NormalizedTime(), 0);
    // The restart also puts parameters back to their declared values.
    EXPECT_EQ(animator->GetInt("Mood"), 2);
  }
  // The parent is told of the showing too and plays Result then. The animator's own restart must
  // not undo that.
  stage->shown = {Nobody, [this] { animator->Play("Result"); }};
  stage->object->Reshow();
  RunFrames();
  EXPECT_EQ(animator->StateName(), "Result");
}

TEST_F(AnimatorTest, AHandlerMayPlayHideOrDestroy) {
  Open(Result);
  // The end lies within the next frame, so Play is called from inside the handling of an event.
  animator->Play("Result", 0, 0.99f);
  stage->cued = {Nobody, [this] { animator->Play("Wait"); }};
  RunFrames(2);
  EXPECT_EQ(animator->StateName(), "Wait");

  animator->Play("Result");
  // One frame now covers two seconds, so all three events of Result are due in it. The first
  // destroys the stage, and the others must not be sent to it.
  animator->speed = 100;
  stage->cued = {Nobody, [this] { stage->object->DestroyNow(); }};
  RunFrames(2);
  EXPECT_FALSE(animator);
}

TEST_F(AnimatorTest, TransitionsFollowParametersAndEndsAndAreHeard) {
  // The go outside any state applies whichever state is playing, while the one inside Idle applies
  // there alone.
  Open(R"(<parameter name="Speed"/><parameter name="Out" value="false"/>
    <go to="Sad" when="Out"/>
    <state name="Idle"><go to="Run" when="Speed above 0.5; Out is false"/></state>
    <state name="Run" length="0.2" next="Stop"/>
    <state name="Stop"/><state name="Sad"/>)");
  std::vector<std::string> told;
  animator->stateEntered.Add({Nobody, [&](std::string state, int) { told.push_back("+" + state); }});
  animator->stateExited.Add({Nobody, [&](std::string state, int) { told.push_back("-" + state); }});
  // "Above" is strict: exactly 0.5 does not start the run.
  animator->SetFloat("Speed", 0.5f);
  RunSeconds(1);
  EXPECT_EQ(animator->StateName(), "Idle");
  animator->SetFloat("Speed", 0.6f);
  RunFrames(10);
  EXPECT_EQ(animator->StateName(), "Run");
  RunFrames();
  animator->SetBool("Out", true);
  RunSeconds(1);
  // The starting state is still reported to listeners added after Open. Sad is entered once,
  // although its condition stays true for the whole second.
  EXPECT_THAT(told, ElementsAre("+Idle", "-Idle", "+Run", "-Run", "+Stop", "-Stop", "+Sad"));
}

TEST_F(AnimatorTest, FadesBlendsAndLayersMixByTheirWeights) {
  Open(R"(<parameter name="Pace" value="1.5"/>
    <layer name="BaseLayer">
      <state name="Low"><animate on="A" at="0 0"/></state>
      <state name="Mixed" blend="Pace">
        <motion at="1" length="1"><animate on="A" at="10 0"/></motion>
        <motion at="3" length="5"><animate on="A" at="50 0"/></motion>
      </state>
    </layer>
    <layer name="Top" weight="0" entry="">
      <state name="High" loop="true"><animate on="A" at="100 0"/><event name="Cue"/></state>
    </layer>)");
  // Pace 1.5 lies a quarter of the way from 1 to 3, so Mixed stands at 0.75 * 10 + 0.25 * 50 = 20
  // and lasts 0.75 * 1 + 0.25 * 5 = 2 seconds. Halfway through the fade from 0, A is at 10.
  animator->CrossFade("Mixed", 0.2f);
  EXPECT_TRUE(animator->IsIn("Mixed"));
  EXPECT_TRUE(animator->IsFading());
  RunSeconds(0.1f);
  EXPECT_NEAR(a->position.x, 10, 0.01f);
  animator->EndFades();
  RunFrames();
  EXPECT_NEAR(a->position.x, 20, 0.01f);
  animator->Play("High");
  RunSeconds(1);
  EXPECT_NEAR(a->position.x, 20, 0.01f);
  EXPECT_FLOAT_EQ(animator->StateLength(), 2);
  // A layer of weight 0 plays on but neither moves anything nor fires events.
  EXPECT_THAT(stage->heard, IsEmpty());

  animator->SetLayerWeight(animator->LayerIndex("Top"), 0.25f);
  RunSeconds(0.6f);
  // 0.75 * 20 + 0.25 * 100.
  EXPECT_NEAR(a->position.x, 40, 0.01f);
  EXPECT_EQ(stage->heard.size(), 1u);
}

TEST_F(AnimatorTest, ChoicesNestAndWhatFadesOutKeepsTheChoiceThatItHad) {
  Open(R"(<parameter name="Kind" value="0.4"/><parameter name="Pace" value="0.25"/>
    <motion name="Moves" pick="Kind">
      <motion at="0" blend="Pace">
        <motion at="0"><animate on="A" at="0 0"/></motion>
        <motion at="1"><animate on="A" at="40 0"/></motion>
      </motion>
      <motion at="1"><animate on="A" at="110 0"/></motion>
    </motion>
    <state name="Move" motion="Moves" easeIn="0.4"/>)");
  // Kind 0.4 picks the motion at 0, and Pace blends a quarter of the way to 40 within it.
  RunSeconds(1);
  EXPECT_NEAR(a->position.x, 10, 0.01f);
  animator->SetFloat("Kind", 0.6f);
  animator->Play("Move");
  RunSeconds(0.1f);
  // A quarter of the fade has passed: 0.75 * 10 + 0.25 * 110. If the outgoing side followed the
  // new Kind as well, A would be at 110 already.
  EXPECT_NEAR(a->position.x, 35, 0.01f);
  RunSeconds(0.4f);
  EXPECT_NEAR(a->position.x, 110, 0.01f);
}

TEST_F(AnimatorTest, OnlyUnscaledOnesGoOnWhileTimeStandsStill) {
  app.clock.timeScale = 0;
  for (std::string mode : {"Normal", "FixedStep", "Unscaled"}) {
    Open(Result, "mode='" + mode + "'");
    RunSeconds(1);
    // No state is played here, so the one whose end is asked for is Wait.
    EXPECT_EQ(animator->HasEnded(), mode == "Unscaled") << mode;
  }
}

TEST_F(AnimatorTest, RootMotionIsTheSameAtEveryFrameRate) {
  auto endOfWalk = [&](int frameMilliseconds, const std::string& settings = "") {
    Open("<clip name='Arc' loop='true'><root at='0: 0 0 0; 0.25: 0 0 2' turn='0: 0; 0.25: 90'/></clip>",
         "rootMotion='true' " + settings);
    for (int i = 0; i < 500 / frameMilliseconds; ++i) app.Frame(Clock::Span(frameMilliseconds / 1000.0f));
    return animator->object->position;
  };
  Vec3 end = endOfWalk(20);
  // The first round goes 2 forward and turns to the right, so the second goes 2 along x and leaves
  // the object facing back.
  EXPECT_THAT(end, IsNear(Vec3{2, 0, 2}));
  EXPECT_THAT(animator->object->Forward(), IsNear(-Vec3::Forward));
  // The loop ends at 0.25, in the middle of a 20 millisecond frame but at the edge of a 5 or 125
  // millisecond one. The path must come out the same.
  EXPECT_EQ(endOfWalk(5), end);
  EXPECT_EQ(endOfWalk(125), end);
  EXPECT_THAT(endOfWalk(20, "mirrored='true'"), IsNear(Vec3{-2, 0, 2}));
}

TEST_F(AnimatorTest, UnknownNamesAreErrorsAndIgnoredUnlessNothingIsDeclared) {
  Open(Result + "<clip name='Shift*'/>");
  // The first two come from the Plays of Nonsense and of Result in a layer that does not exist,
  // the others from the animator opened without any states.
  for (const char* name : {"state Nonsense", "state Result", "state Base Layer.Anything", "parameter Any"}) {
    ExpectError(std::string("has no animation ") + name);
  }
  // The star in the declared name stands for any ending.
  animator->Play("Shift_07");
  animator->Play("Nonsense");
  animator->Play("Result", 3);
  EXPECT_EQ(animator->StateName(), "Shift_07");

  Open("", "defaultEvents='Cue'");
  // With nothing declared the error is still reported, but the state and the parameter are kept.
  // The state ends after a while and fires the default event once.
  animator->Play("Base Layer.Anything");
  animator->SetFloat("Any", 3);
  EXPECT_FALSE(animator->HasEnded());
  RunSeconds(2);
  EXPECT_TRUE(animator->IsIn("Anything"));
  EXPECT_TRUE(animator->HasEnded());
  EXPECT_EQ(animator->GetFloat("Any"), 3);
  EXPECT_EQ(stage->heard.size(), 1u);
}

TEST_F(AnimatorTest, SlipsOfThePenAreNamed) {
  // Each layout is paired with a word that the Failure thrown by Open must contain.
  const std::pair<std::string, std::string> slips[] = {
      {"<clip name='X'><animate scale='soon: 1'/></clip>", "scale"},
      {"<clip name='X' length='1'><event time='2' name='Cue'/></clip>", "outside its clip"},
      {"<clip name='X' next='Y'/>", "next"},
      {"<state name='X' clip='NoSuchClip'/>", "clip"},
      {"<state name='X'><go to='X' when='Unknown'/></state>", "when"},
  };
  for (const auto& slip : slips) EXPECT_THAT([&] { Open(slip.first); }, ThrowsMessage<Failure>(HasSubstr(slip.second)));

  // A setting that the target lacks does not keep the layout from opening. It is reported as an
  // error and the animator goes on.
  ExpectError("lacks glow of A");
  Open("<clip name='X'><animate on='A' glow='1'/></clip>");
  RunFrames();
}

}  // namespace
