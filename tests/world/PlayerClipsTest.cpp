/*
 * Checks the shipped state machines and clips against what the match expects of them: names,
 * limits of movement, and where hands, bat and glove are at a given moment. Tests of poses start a
 * figure with Begin, or stop it at an event with FreezeAt, and then read bones with Where. Others
 * skip the figure and go through the data itself: FlawOf steps a clip over a bare skeleton, and
 * Travels looks for root motion in a state. The numbers for places and distances are the match's
 * side of the bargain, so clips and numbers have to change together.
 */
#include <set>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "tests/support/AppTest.h"

namespace {

struct PlayerClipsTest : AppTest {
  using Settings = std::vector<StateMachine::Parameter>;

  void Begin(const std::string& state, const Settings& settings = {}) {
    // Tests call this in loops, so the former figure goes first and one at a time is in the scene.
    // Bones fetched before belong to the old figure; keep positions, not objects.
    if (figure) figure->object->DestroyNow();
    figure = Make<Figure>(
        Template::Parse("<figure is='animator' states='Person' rootMotion='true' entry='" + state + "'/>"));
    animator = figure->object->Get<Animator>();
    // Flags are set as numbers as well, 1 for true, so one list of settings serves both the
    // animator and ClipOf.
    for (const auto& [name, value] : settings) animator->SetFloat(name, value);
  }
  // Stops in a state at one of its events.
  void FreezeAt(const std::string& state, std::string_view event, const Settings& settings) {
    Begin(state, settings);
    const Clip& clip = machine->ClipOf(state, settings);
    // Play takes a fraction of the clip, not seconds: an event at 0.3 in a clip of 1.2 gives 0.25.
    // The clip is looked up with the same settings, since they choose which one the state plays.
    // Callers read the bones straight afterwards, without running a frame.
    animator->Play(state, Animator::AnyLayer, clip.TimeOf(event) / clip.length);
  }
  Vec3 Where(std::string_view bone) const { return figure->object->FindBelow(bone)->WorldPosition(); }

  // Must be the machine that Begin names in its template, or times looked up here would not fit
  // what the figure plays.
  std::shared_ptr<const StateMachine> machine = StateMachine::Named("Person");
  Ref<Figure> figure;
  Ref<Animator> animator;
};

TEST_F(PlayerClipsTest, TheMachinesHaveEveryNameThatCodeAsksFor) {
  constexpr const char* Running =
      "Idle PullUp Run WarmUp Walk TurnToWalk TurnToRun IdleToLead Lead LowIdle Sliding Sliding_After Ceremony "
      "Ceremony_End "
      "RunnerViewIdle";
  const struct {
    const char *machine, *layer, *states;
  } Layers[] = {
      {"Person", "BaseLayer",
       "Empty Idle Wait Stay LobbyMotion ConceptMotion UniformEquip Win Lose Provoke ProvokeRight WorldLeagueResult "
       "Lobby_Growup_Success_01 Lobby_Growup_Fail_01 Lobby_Team_Hitter_01 Lobby_Team_Pitcher_01"},
      {"Person", "Batter",
       "Stand Hitter_Start Swing_Ready Swing_Hit Swing_Miss Hitter_NoSwing_Return Hitter_NoSwing_Return_Buff Angry "
       "Bunt_Start Bunt Bunt_Return"},
      {"Person", "Pitcher", "Stand Start Pitching_Normal Pitching_Back Pitching_Out"},
      {"Person", "Catcher", "Catch_Idle Catch_Start Catch_Ready Catch Catch_Back"},
      {"Person", "Fielder",
       "Idle PullUp Run Walk Throw CatchBefore Catch CatchError Tag CallPlay WarmUp CatchBeforeIdle"},
      {"Person", "Runner", Running},
      {"Person", "BatterRunner", Running},
      {"Umpire", "BaseLayer", "Stand_Idle Ready Ball Strike StrikeOut"},
      {"Face", "BaseLayer", "Idle LookAtPitcher_L LookAtPitcher_R LookAtBall"},
  };
  // ClipOf throws for a state that is not there. The inner brackets are needed: layer is a plain
  // char pointer, and adding "." to it first would not compile.
  for (const auto& [name, layer, states] : Layers) {
    for (const std::string& state : Split(states, ' '))
      EXPECT_NO_THROW(StateMachine::Named(name)->ClipOf(layer + ("." + state))) << layer << "." << state;
  }
  for (const std::string& parameter :
       Split("HitHandLeft ThrowHandLeft bPitcher IdleType StayType RandomMotion PosX PosY posY Out DefencePosition "
             "bPitching RunSpeed WalkType WarmUpType CatchType CatchPosY CatchDis bCatchError CatchToThrowAngleDiff "
             "ThrowType ThrowAngleDiff TagType TurnSpeed bBaseLead LowIdleType SlidingType SlidingAfterIdleType",
             ' ')) {
    // FindParameter answers None instead of throwing. PosY and posY are both in the list and both
    // must exist.
    EXPECT_NE(machine->FindParameter(parameter), StateMachine::None) << parameter;
  }
}

TEST_F(PlayerClipsTest, ClipsNameOnlyControlsOfTheRigAndParametersOfTheMachine) {
  std::vector<std::string> known;
  for (const XmlNode& control : Assets::Find(AssetKind::Model, "Person").Xml().Child("rig")->children) {
    for (const XmlNode::Attribute& attribute : control.attributes) {
      // The rig's attributes ending in "By" hold the names of the controls that drive it, several
      // to a value with spaces between. Together they are all that a clip may move.
      if (attribute.name.ends_with("By")) std::ranges::copy(Split(attribute.value, ' '), std::back_inserter(known));
    }
  }
  for (const Asset& asset : Assets::All(AssetKind::Clip)) {
    auto clip = Clip::Named(asset.Path());
    for (const Track& track : clip->poses) EXPECT_THAT(known, testing::Contains(track.property)) << track.place;
    for (const Clip::Shift& shift : clip->shifts) {
      EXPECT_NE(machine->FindParameter(shift.parameter), StateMachine::None) << clip->name;
      // A shift changes a pose track that the clip already has, so the property must occur there
      // exactly once: with none there is nothing to shift, with two it is unclear which.
      for (const Track& track : shift.poses)
        EXPECT_EQ(std::ranges::count(clip->poses, track.property, &Track::property), 1) << track.place;
    }
  }
}

// The worst that a clip does to a skeleton, in words; empty if that is nothing.
std::string FlawOf(const Skeleton& skeleton, const Clip& clip, Clip::Amounts amounts) {
  // At 100 steps a second, a step of 0.25 is a speed of 25 a second. A coarser or finer rate would
  // change what LongestStep allows.
  constexpr float StepsASecond = 100, LongestStep = 0.25f, LowestJoint = 0.03f, LongestBat = 0.73f;
  std::vector<int> joints;
  for (const Skeleton::Limb& limb : skeleton.limbs) joints.insert(joints.end(), {limb.lower, limb.end});
  int bat = skeleton.Find("Bat_R"), leftHand = skeleton.Find("Bip001 L Hand");
  auto grip = std::ranges::find(clip.poses, "grip", &Track::property);

  // Both start at zero, not at a real place. The first step therefore seems to come from the
  // origin, and the second is compared with that false move, which is why snaps count from step 2
  // on.
  std::vector<Vec3> before(joints.size()), lastStep(joints.size());
  int steps = RoundHalfAway(clip.length * StepsASecond);
  // A looping clip runs two steps past its end, to see the jump back to the start and the change
  // of pace after it. One second gives steps 0 to 100, or 0 to 102 if it loops. The first flaw met
  // ends the search.
  for (int step = 0; step <= steps + (clip.loops ? 2 : 0); ++step) {
    float seconds = clip.SecondsAt(static_cast<double>(step) / steps);
    // Begins from rest at each step, so nothing of the previous step's pose is left in this one.
    Skeleton::Pose pose = skeleton.restPose;
    skeleton.Blend(pose, {{&clip, seconds, 1, false, amounts}});
    auto flaw = [&](int bone, const char* what) {
      return Format("{0} {1} at {2}", skeleton.bones[bone].name, what, seconds);
    };
    for (size_t i = 0; i < joints.size(); ++i) {
      // The exchange stores the new place while handing out the old one. It has to happen at every
      // step, even when the result is not judged yet, or the next step would be measured from too
      // far back.
      Vec3 place = skeleton.Placement(pose, joints[i]).position, moved = place - std::exchange(before[i], place);
      // How much the move differs from the one before. A joint may travel fast, but it may change
      // its move by only half of LongestStep, 0.125, from one step to the next.
      float jolt = Distance(std::exchange(lastStep[i], moved), moved);
      if (place.y < LowestJoint) return flaw(joints[i], "sinks");
      if (step > 1 && (moved.Length() > LongestStep || jolt > LongestStep / 2)) return flaw(joints[i], "snaps");
    }
    // Without a grip track the clip makes no promise about the bat, so the checks below don't
    // apply.
    if (grip == clip.poses.end()) continue;
    Skeleton::Joint held = skeleton.Placement(pose, bat);
    if ((held.position + held.rotation * Vec3::Forward * (LongestBat + 0.1f)).y < -0.03f) return flaw(bat, "sinks");
    // Only a grip of exactly 1 ties the left hand to the bat; while the value is on its way there
    // or back, the hand may be anywhere.
    if (grip->At(seconds)[0] == 1 && Distance(held.position, skeleton.Placement(pose, leftHand).position) > 0.06f)
      return flaw(leftHand, "leaves the bat");
  }
  return "";
}

TEST_F(PlayerClipsTest, NoJointSnapsOrSinksAndHandsKeepTheBatHoweverAClipIsShifted) {
  Skeleton skeleton(*Model::Named("Person"), *Assets::Find(AssetKind::Model, "Person").Xml().Child("rig"));
  for (const Asset& asset : Assets::All(AssetKind::Clip)) {
    if (!asset.Sheet().Find("parts")) continue;
    auto clip = Clip::Named(asset.Path());
    EXPECT_EQ(FlawOf(skeleton, *clip, {}), "") << clip->name;
    // Each bit of corner picks the lower or upper end of one shift, so two shifts give four
    // corners. Corner 2 is binary 10: the first shift at its lower end, the second at its upper.
    for (int corner = 0; !clip->shifts.empty() && corner < 1 << clip->shifts.size(); ++corner) {
      Clip::Amounts amounts{};
      for (size_t i = 0; i < clip->shifts.size(); ++i) {
        const Clip::Shift& shift = clip->shifts[i];
        // Amounts count from the value at which the clip was made, not from zero: a range of 0 to
        // 2 about 0.5 gives -0.5 and 1.5.
        amounts[i] = (corner >> i & 1 ? shift.within.y : shift.within.x) - shift.about;
      }
      EXPECT_EQ(FlawOf(skeleton, *clip, amounts), "") << clip->name << " by " << amounts[0] << " " << amounts[1];
    }
  }
}

TEST_F(PlayerClipsTest, BarrelAndMittMeetThePitchAllOverTheZoneOnEitherHand) {
  EXPECT_FLOAT_EQ(machine->ClipOf("Batter.Swing_Hit").TimeOf("OnEventContact"), 0.06f);
  for (bool left : {false, true}) {
    for (Vec2 aim : {Vec2{0, 0}, Vec2{-1, -1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{1, 1}}) {
      SCOPED_TRACE(Format("left {0}, at {1} {2}", left, aim.x, aim.y));
      // A variable of its own, because a bool can't turn into a float inside the braces of the
      // settings.
      float hand = left;
      FreezeAt("Batter.Swing_Hit", "OnEventContact", {{"PosX", aim.x}, {"PosY", aim.y}, {"HitHandLeft", hand}});
      Vec3 barrel = figure->object->FindBelow(left ? "Bat_L" : "Bat_R")->ToWorld({0, 0, 0.65f});
      // A left-hander stands on the other side, so x is turned round before comparing. PosX thus
      // counts away from the batter on either hand: 1 means 1.2 from the middle, -1 means 0.6.
      EXPECT_NEAR(barrel.x * (left ? -1 : 1), 0.9f + 0.3f * aim.x, 0.14f);
      EXPECT_NEAR(barrel.y, 0.75f + 0.33f * aim.y, 0.08f);

      FreezeAt("Catcher.Catch", "OnEventCatch", {{"PosX", aim.x}, {"PosY", aim.y}, {"ThrowHandLeft", hand}});
      // The glove is on the hand that doesn't throw. Unlike the barrel, its x is not turned round:
      // the same aim means the same side for both hands. Depth is left out.
      Vec3 mitt = Where(left ? "Glove_R" : "Glove_L");
      EXPECT_LT(Distance(Vec2{mitt.x, mitt.y}, Vec2{0.35f * aim.x, 0.75f + 0.38f * aim.y}), 0.1f);
    }
  }
}

TEST_F(PlayerClipsTest, EachStyleLetsGoPlainlyLowerThanTheOneBefore) {
  float above = 2.3f;
  for (float style : {0, 1, 2, 3}) {
    // IdleType runs from 0 to 1, so the four styles lie at 0, 1/3, 2/3 and 1.
    FreezeAt("Pitcher.Pitching_Normal", "OnEventThrowBall", {{"IdleType", style / 3}});
    Vec3 release = Where("Throw_Dummy_R");
    // The exchange hands out the former height and keeps this one for the next round. From 2.3 on,
    // the releases must lie below 2.05, 1.8, 1.55 and 1.3 at the latest.
    EXPECT_LT(release.y, std::exchange(above, release.y) - 0.25f) << style;
    EXPECT_GT(release.z, 1.2f) << style;
  }
}

TEST_F(PlayerClipsTest, TheGloveIsWhereTheMatchHasTheBallAndCatchGoesOnFromCatchBefore) {
  const struct {
    float kind;
    Vec3 ball;
  } Catches[] = {{0, {0, 0.35f, 0.5f}}, {0, {0, 1, 0.5f}},        {0, {0, 1.9f, 0.5f}},   {1, {0, 2, 0.4f}},
                 {2, {0, 0.1f, 0.5f}},  {3, {0.4f, 0.15f, 0.1f}}, {4, {-0.4f, 0.15f, 0}}, {5, {0, 0.15f, 1}},
                 {6, {0, 0.15f, 1}},    {7, {0, 0.15f, 1}},       {8, {0, 0.1f, 0.4f}},   {9, {-0.5f, 0.45f, 0.5f}},
                 {10, {0, 2.2f, 0}},    {10, {0, 2.8f, 0}},       {11, {0, 0.3f, 0.2f}},  {11, {0, 1.1f, 0.2f}},
                 {12, {0, 1.2f, 0.9f}}, {13, {0, 1.4f, 0.6f}},    {14, {0, 1.9f, 0.6f}},  {15, {0, 1.6f, 0.6f}}};
  for (const auto& [kind, ball] : Catches) {
    // In this kind the ball is met with the bare throwing hand, not with the glove.
    const char* hand = kind == 8 ? "Throw_Dummy_R" : "Glove_L";
    Begin("Fielder.CatchBefore", {{"CatchType", kind}, {"CatchPosY", ball.y}});
    RunSeconds(0.6f);
    Vec3 waiting = Where(hand);
    // He must not travel while waiting. The balls are given from where he stands, and as that is
    // the origin, they compare directly with places in the world.
    EXPECT_EQ(figure->object->position, Vec3()) << kind;
    EXPECT_LT(Distance(waiting, ball), 0.22f) << kind << " at " << ball.y;
    FreezeAt("Fielder.Catch", "OnEventCatch", {{"CatchType", kind}, {"CatchPosY", ball.y}});
    // The catch at its event has the hand where the wait left it, so going from one state to the
    // other at that moment shows no jump.
    EXPECT_THAT(Where(hand), IsNear(waiting)) << kind;
  }
}

TEST_F(PlayerClipsTest, EveryThrowAndTagHasAClipOfItsOwnWithItsMomentInside) {
  std::set<std::string> names;
  for (auto [state, kinds] : {std::pair<std::string, int>("Throw", 12), {"Tag", 4}}) {
    for (float kind = 0; kind < static_cast<float>(kinds); ++kind) {
      // State, parameter and event share a stem: Throw goes with ThrowType and ThrowEvent, Tag
      // with TagType and TagEvent.
      const Clip& clip = machine->ClipOf("Fielder." + state, {{state + "Type", kind}});
      EXPECT_GT(clip.TimeOf(state + "Event"), 0.1f) << clip.name;
      EXPECT_LT(clip.TimeOf(state + "Event"), clip.length - 0.1f) << clip.name;
      // One set serves both states, so the 12 throws and 4 tags must be 16 different clips; a
      // blend that falls back to a neighbour's clip is caught here.
      EXPECT_TRUE(names.insert(clip.name).second) << clip.name;
    }
  }
}

bool Travels(const StateMachine::Motion& motion) {
  // A motion without a clip is a choice among others, which may be choices again. One that travels
  // is enough.
  if (!motion.clip) return std::ranges::any_of(motion.choices, Travels);
  // Taken over the whole clip, so one that sways and comes back to its start doesn't count as
  // travelling.
  Clip::Stride whole = motion.clip->RootMotion(0, 1, {1, 1});
  return whole.move.Length() > 0 || whole.turn != 0;
}

TEST_F(PlayerClipsTest, OnlyStatesWhosePlaceTheMatchReadsBackTravel) {
  std::set<std::string> travelling;
  for (const StateMachine::Layer& layer : machine->layers) {
    for (const StateMachine::State& state : layer.states) {
      // Names are kept without their layer, so IdleToLead of Runner and of BatterRunner count
      // once. Run and Walk are not expected below, so their clips have to stay on the spot.
      if (Travels(state.motion)) travelling.insert(state.name);
    }
  }
  EXPECT_THAT(travelling, testing::UnorderedElementsAre("Throw", "Catch", "CatchError", "IdleToLead", "TurnToWalk",
                                                        "TurnToRun", "Ceremony_End"));
}

TEST_F(PlayerClipsTest, AnErrorCarriesHimAsFarAsTheMatchPlansBeforeItLooksAgain) {
  // Indexed by CatchType, 0 to 15: kind 9, for example, carries him 1.7 forward.
  constexpr float Metres[] = {0, 0, 0, 0, 0, 1, 1, 1, 0, 1.7f, 1, 0.85f, 0, 0, 0, 0};
  for (int kind = 0; kind < std::ssize(Metres); ++kind) {
    Settings settings{{"CatchType", static_cast<float>(kind)}};
    Begin("Fielder.CatchBefore", settings);
    RunFrames();
    animator->Play("Fielder.CatchError");
    // Waits for the length of the catch, not of the error. By then he must have gone the whole
    // way, and the check a second later shows that he adds nothing to it.
    RunSeconds(machine->ClipOf("Fielder.Catch", settings).length);
    EXPECT_NEAR(figure->object->position.z, Metres[kind], 0.01f) << kind;
    RunSeconds(1);
    EXPECT_TRUE(animator->IsIn("Search", animator->LayerIndex("Fielder"))) << kind;
    EXPECT_NEAR(figure->object->position.z, Metres[kind], 0.01f) << kind;
  }
}

TEST_F(PlayerClipsTest, ACatchTurnsHimToHisThrow) {
  Begin("Fielder.Catch", {{"CatchType", 0}, {"CatchToThrowAngleDiff", 90}});
  RunSeconds(1);
  // From facing forward, a positive angle of 90 turns him to his left.
  EXPECT_THAT(figure->object->Forward(), IsNear(-Vec3::Right));
}

TEST_F(PlayerClipsTest, ALeadGoesToTheRightOnEitherHandUntilItIsCalledOff) {
  Begin("Runner.IdleToLead", {{"bBaseLead", 1}});
  // Mirrors the figure, yet the lead must still go towards positive x, so the way he travels may
  // not be mirrored along with the pose.
  figure->SetLeftHanded(true);
  RunSeconds(2);
  Vec3 lead = figure->object->position;
  EXPECT_GT(lead.x, 2);
  animator->SetBool("bBaseLead", false);
  RunSeconds(1);
  EXPECT_TRUE(animator->IsIn("LowIdle", animator->LayerIndex("Runner")));
  EXPECT_LT(Distance(figure->object->position, lead), 0.05f);
}

TEST_F(PlayerClipsTest, StatesThatCodeWaitsForAreSeenAtTheirEnd) {
  for (std::string state : {"BaseLayer.ConceptMotion", "BaseLayer.ProvokeRight", "BaseLayer.Win", "BaseLayer.Lose",
                            "Runner.Sliding", "Runner.Sliding_After", "Runner.Ceremony"}) {
    Begin(state);
    int layer = animator->LayerIndex(Split(state, '.')[0]);
    // Both must hold in the same frame. If the machine moved on as soon as the clip ended, the end
    // would never be seen in this state, and code waiting for it would wait on.
    EXPECT_TRUE(RunUntil([&] { return animator->HasEnded(layer) && animator->IsIn(state, layer); }, 5)) << state;
  }
}

TEST_F(PlayerClipsTest, WhoeverWaitsWhileThePictureStaysOnHimGoesOnMoving) {
  const struct {
    const char* state;
    Settings settings;
    float seconds;
  } Waits[] = {{"Pitcher.Pitching_Normal", {{"IdleType", 0}}, 5},
               {"Pitcher.Pitching_Normal", {{"IdleType", 1}}, 5},
               {"Batter.Swing_Ready", {{"IdleType", 0}}, 1.5f},
               {"Batter.Swing_Ready", {{"IdleType", 0.5f}}, 1.5f},
               {"Batter.Swing_Ready", {{"IdleType", 1}}, 1.5f},
               {"Batter.Bunt_Start", {}, 1.5f},
               {"Catcher.Catch_Ready", {}, 1.2f}};
  for (const auto& [state, settings, seconds] : Waits) {
    constexpr float Look = 0.5f;
    Begin(state, settings);
    // Looks at whole half seconds only: 5 seconds give ten looks, 1.2 give two, and the last 0.2
    // go unchecked.
    for (float time = 0; time + Look <= seconds; time += Look) {
      const Vec3 hand = Where("Bip001 R Hand"), hips = Where("Bip001 Spine");
      RunSeconds(Look);
      // Hand and spine are added up, so either may rest while the other moves. Only the ends of
      // the half second are compared; a motion that repeats in just that time would seem still.
      EXPECT_GT(Distance(hand, Where("Bip001 R Hand")) + Distance(hips, Where("Bip001 Spine")), 0.005f)
          << state << " after " << time;
    }
  }
}

TEST_F(PlayerClipsTest, TheFaceStatesTurnTheHeadToTheMoundAndFreeItAgain) {
  Begin("Idle");
  // The body is held still, so what the head does comes from the face's animator alone.
  animator->speed = 0;
  figure->object->rotation = Quat::About(Vec3::Up, 60);
  auto face = Make<Animator>(Template::Parse("<animator states='Face'/>"), figure->object);
  // With the body turned by 60 degrees, the two directions differ clearly: the head has to turn
  // back to the world's forward, then return to the body's. The limit of 0.99 allows about 8
  // degrees.
  for (auto [state, ahead] : {std::pair("LookAtPitcher_L", Vec3::Forward), {"Idle", figure->object->Forward()}}) {
    face->Play(state);
    RunSeconds(0.5f);
    EXPECT_GT(Dot(figure->Bone("Bip001 Head")->Forward(), ahead), 0.99f) << state;
  }
}

}  // namespace
