#include "engine/base/Strings.h"
#include "engine/scene/Template.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "tests/support/AppTest.h"

namespace {

struct FigureTest : AppTest {
  static Ref<Figure> Person(const std::string& settings = "") {
    return Make<Figure>(Template::Parse("<figure is='animator' states='Person' " + settings + "/>"));
  }
  static Ref<Animator> AnimatorOf(const Ref<Figure>& figure) { return figure->object->Get<Animator>(); }
  static Vec3 Where(const Ref<Figure>& figure, std::string_view bone) {
    return figure->object->FindBelow(bone)->WorldPosition();
  }
};

TEST_F(FigureTest, TheBallLeavesAHighHandInFrontAndALeftHanderIsTheMirrorImage) {
  auto right = Person("entry='Pitch'"), left = Person("entry='Pitch' leftHanded='true'");
  auto ball = SceneObject::Make("Ball", right->Bone("Throw_Dummy_R"));
  std::vector<Vec3> releases;
  AnimatorOf(right)->eventFired.Add({Nobody, [&](std::string event, std::string) {
                                       if (event == "OnEventThrowBall") releases.push_back(ball->WorldPosition());
                                     }});
  ASSERT_TRUE(RunUntil([&] { return !releases.empty(); }, 3));
  Vec3 release = releases[0];
  EXPECT_GT(release.x, 0.2f);
  EXPECT_NEAR(release.y, 1.7f, 0.15f);
  EXPECT_GT(release.z, 1.3f);
  EXPECT_THAT(Where(left, "Throw_Dummy_L"), IsNear(Vec3{-release.x, release.y, release.z}));
  EXPECT_EQ(left->Bone("Throw_Dummy_R")->name, "Throw_Dummy_L");
  EXPECT_TRUE(left->object->FindBelow("Bip001 R Hand")->FindBelow("Glove"));
  EXPECT_TRUE(right->object->FindBelow("Bip001 L Hand")->FindBelow("Glove"));
}

TEST_F(FigureTest, BonesArePosedOnlyWhenAskedForAndThenInTheSameCall) {
  auto figure = Person("entry='Dive'");
  auto hips = figure->Bone("Bip001");
  Vec3 rest = hips->position;
  RunSeconds(1);
  EXPECT_EQ(hips->position, rest);
  EXPECT_LT(hips->WorldMatrix().Column(3).y, 0.2f);

  AnimatorOf(figure)->Play("Idle");
  EXPECT_GT(hips->WorldPosition().y, 0.9f);

  AnimatorOf(figure)->Play("CatcherCrouch");
  AnimatorOf(figure)->SetEnabled(false);
  RunFrames();
  EXPECT_LT(hips->WorldPosition().y, 0.5f);

  figure->Remove();
  RunFrames();
  EXPECT_LT(hips->WorldPosition().y, 0.5f);
}

TEST_F(FigureTest, BothHandsStayOnTheBatAndItsBarrelCrossesThePlateAtTheContact) {
  auto batter = Person("at='-1 0 0' entry='Swing' speed='0'");
  auto bat = batter->object->FindBelow("Hand_Bat_Dummy_R")->Child(0)->Child(0);
  for (const char* state : {"BattingStance", "Swing", "Bunt", "BuntReturn"}) {
    for (float time = 0; time < 1; time += 0.02f) {
      AnimatorOf(batter)->Play(state, 0, time);
      EXPECT_LT(Distance(Where(batter, "Bip001 L Hand"), bat->WorldPosition()), 0.04f) << state << " " << time;
    }
  }
  AnimatorOf(batter)->Play("Swing", 0, 0.3f);
  EXPECT_LT(Distance(bat->ToWorld({0, 0, 0.65f}), Vec3{0, 0.85f, 0.4f}), 0.1f);
}

TEST_F(FigureTest, NoClipSinksIntoTheGroundOrSnapsAJoint) {
  auto figure = Person("speed='0'");
  auto animator = AnimatorOf(figure);
  std::vector<Ref<SceneObject>> joints;
  for (const char* bone : {"R Foot", "L Foot", "R Calf", "L Calf", "R Forearm", "L Forearm", "R Hand", "L Hand"}) {
    joints.push_back(figure->Bone(std::string("Bip001 ") + bone));
  }
  std::vector<Vec3> before(joints.size());
  for (const StateMachine::State& state : StateMachine::Named("Person")->layers[0].states) {
    animator->Play(state.name);
    int steps = RoundHalfAway(animator->StateLength() * 200);
    for (int step = 0; step <= steps; ++step) {
      animator->Play(state.name, 0, static_cast<float>(step) / steps);
      for (size_t i = 0; i < joints.size(); ++i) {
        Vec3 place = joints[i]->WorldPosition();
        float moved = Distance(std::exchange(before[i], place), place);
        ASSERT_GT(place.y, 0.03f) << state.name << ", " << joints[i]->name;
        ASSERT_TRUE(step == 0 || moved < 0.13f) << state.name << ", " << joints[i]->name << " in step " << step;
      }
    }
  }
}

TEST(PersonTest, ClipsNameOnlyControlsThatTheRigHas) {
  std::vector<std::string> known;
  for (const XmlNode& control : Assets::Find(AssetKind::Model, "Person").Xml().Child("rig")->children) {
    for (const XmlNode::Attribute& attribute : control.attributes) {
      if (attribute.name.ends_with("By")) std::ranges::copy(Split(attribute.value, ' '), std::back_inserter(known));
    }
  }
  for (const Asset& asset : Assets::All(AssetKind::Clip)) {
    for (const Track& track : Clip::Named(asset.Path())->poses) {
      EXPECT_THAT(known, testing::Contains(track.property)) << track.place;
    }
  }
}

TEST_F(FigureTest, RootMotionCarriesTheFigureWhileAPlantedFootStays) {
  auto runner = Person("entry='Run' rootMotion='true' turn='0 90 0'");
  auto thrower = Person("entry='Throw' rootMotion='true'");
  RunSeconds(0.4f);
  Vec3 planted = Where(thrower, "Bip001 L Foot");
  RunSeconds(0.6f);
  EXPECT_THAT(runner->object->position, IsNear(Vec3{7, 0, 0}));
  EXPECT_GT(thrower->object->position.z, 0.6f);
  EXPECT_THAT(Where(thrower, "Bip001 L Foot"), IsNear(planted));
}

TEST_F(FigureTest, HeadAndHandFollowAPointAfterTheAnimation) {
  auto figure = Person("at='10 0 0' speed='0'");
  auto head = figure->Bone("Bip001 Head");
  Vec3 point{13, 2.5f, 3}, near{9.7f, 1.6f, 0.4f};
  figure->LookAt(point);
  figure->Reach("Bip001 L Hand", near);
  EXPECT_THAT(head->Forward(), IsNear((point - head->WorldPosition()).Normalized()));
  EXPECT_THAT(Where(figure, "Bip001 L Hand"), IsNear(near));

  figure->object->rotation = Quat::About(Vec3::Up, 225);
  EXPECT_GT(Dot(head->Forward(), figure->object->Forward()), 0) << "Nobody looks straight behind himself";
  figure->LookAt(point, 0);
  EXPECT_THAT(head->Forward(), IsNear(figure->object->Forward()));
}

TEST_F(FigureTest, PartsAndNumberChangeItsOneMesh) {
  auto figure = Person("parts='Cap'");
  auto size = [&] { return figure->DressedMesh().vertices.size(); };
  size_t plain = size();
  EXPECT_NEAR(std::ranges::max(figure->DressedMesh().vertices, {}, [](auto& v) { return v.position.y; }).position.y,
              1.85f, 0.02f);

  figure->ShowPart("Glove");
  EXPECT_LT(figure->DressedMesh().vertices.back().position.x, 0);
  figure->SetLeftHanded(true);
  EXPECT_GT(figure->DressedMesh().vertices.back().position.x, 0);
  figure->ShowPart("Glove", false);
  EXPECT_EQ(size(), plain);
  for (int number = 0; number < 100; number += 11) {
    figure->SetNumber(number);
    EXPECT_GT(size(), plain) << number;
  }
  EXPECT_THROW(figure->ShowPart("Cape"), Failure);
}

}  // namespace
