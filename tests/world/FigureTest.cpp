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
  auto right = Person("entry='Pitcher.Pitching_Normal'");
  auto left = Person("entry='Pitcher.Pitching_Normal' leftHanded='true'");
  for (const auto& figure : {left, right}) AnimatorOf(figure)->SetFloat("IdleType", 1 / 3.0f);
  auto ball = SceneObject::Make("Ball", right->Bone("Throw_Dummy_R"));
  std::vector<Vec3> releases;
  AnimatorOf(right)->eventFired.Add({Nobody, [&](std::string event, std::string) {
                                       if (event == "OnEventThrowBall") releases.push_back(ball->WorldPosition());
                                     }});
  ASSERT_TRUE(RunUntil([&] { return !releases.empty(); }, 3));
  Vec3 release = releases[0];
  EXPECT_GT(release.x, 0.2f);
  EXPECT_NEAR(release.y, 1.5f, 0.15f);
  EXPECT_GT(release.z, 1.3f);
  EXPECT_THAT(Where(left, "Throw_Dummy_L"), IsNear(Vec3{-release.x, release.y, release.z}));
  EXPECT_EQ(left->Bone("Throw_Dummy_R")->name, "Throw_Dummy_L");
  EXPECT_TRUE(left->object->FindBelow("Bip001 R Hand")->FindBelow("Glove"));
  EXPECT_TRUE(right->object->FindBelow("Bip001 L Hand")->FindBelow("Glove"));
}

TEST_F(FigureTest, BonesArePosedOnlyWhenAskedForAndThenInTheSameCall) {
  auto figure = Person("entry='Runner.Sliding'");
  auto hips = figure->Bone("Bip001");
  Vec3 rest = hips->position;
  RunSeconds(1);
  EXPECT_EQ(hips->position, rest);
  EXPECT_LT(hips->WorldMatrix().Column(3).y, 0.2f);

  AnimatorOf(figure)->Play("Runner.Idle", Animator::AnyLayer, 0.5f);
  EXPECT_GT(hips->WorldPosition().y, 0.9f);

  AnimatorOf(figure)->Play("Runner.Sliding", Animator::AnyLayer, 1);
  AnimatorOf(figure)->SetEnabled(false);
  RunFrames();
  EXPECT_LT(hips->WorldPosition().y, 0.5f);

  figure->Remove();
  RunFrames();
  EXPECT_LT(hips->WorldPosition().y, 0.5f);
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
