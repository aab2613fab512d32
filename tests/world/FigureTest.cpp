/*
 * Checks the animated figure of a person: where its bones are in play, how looking and reaching
 * change the pose, and what it costs to draw. Animation advances with the frames, but bones are
 * brought up to date when a world position or matrix is asked for, so tests may read a pose right
 * after changing its cause. Drawing is judged from the list that a camera would draw, by its
 * triangles and by the pictures of its materials.
 */
#include "engine/device/Display.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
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
  // Takes the bone's name literally, whereas Figure::Bone swaps the sides for a left-hander.
  static Vec3 Where(const Ref<Figure>& figure, std::string_view bone) {
    return figure->object->FindBelow(bone)->WorldPosition();
  }
};

TEST_F(FigureTest, TheBallLeavesAHighHandInFrontAndALeftHanderIsTheMirrorImage) {
  auto right = Person("entry='Pitcher.Pitching_Normal'");
  auto left = Person("entry='Pitcher.Pitching_Normal' leftHanded='true'");
  for (const auto& figure : {left, right}) AnimatorOf(figure)->SetFloat("IdleType", 1 / 3.0f);
  // As a child of the bone the ball moves with the hand, so its place at the event is the point of
  // release.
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
  // Both figures stand at the origin and started together, so the mirror image differs in the sign
  // of x alone.
  EXPECT_THAT(Where(left, "Throw_Dummy_L"), IsNear(Vec3{-release.x, release.y, release.z}));
  EXPECT_EQ(left->Bone("Throw_Dummy_R")->name, "Throw_Dummy_L");
  // The glove belongs on the hand that does not throw.
  EXPECT_TRUE(left->object->FindBelow("Bip001 R Hand")->FindBelow("Glove"));
  EXPECT_TRUE(right->object->FindBelow("Bip001 L Hand")->FindBelow("Glove"));
}

TEST_F(FigureTest, BonesArePosedOnlyWhenAskedForAndThenInTheSameCall) {
  auto figure = Person("entry='Runner.Sliding'");
  auto hips = figure->Bone("Bip001");
  Vec3 rest = hips->position;
  RunSeconds(1);
  // Reading the plain field asks for no pose, so it still holds the rest position after a second
  // of animation. WorldMatrix on the next line brings the bones up to date.
  EXPECT_EQ(hips->position, rest);
  EXPECT_LT(hips->WorldMatrix().Column(3).y, 0.2f);

  AnimatorOf(figure)->Play("Runner.Idle", Animator::AnyLayer, 0.5f);
  // No frame has run since Play, and the hips already stand at their new height.
  EXPECT_GT(hips->WorldPosition().y, 0.9f);

  AnimatorOf(figure)->Play("Runner.Sliding", Animator::AnyLayer, 1);
  // Disabling the animator before anyone has asked must not lose the pose that is still due.
  // Removing the figure further down leaves the bones as they were.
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

  // The point lies 45 degrees to the right of the old forward direction and so, after a turn of
  // 225, exactly behind. The head has to stay within 90 degrees of the body.
  figure->object->rotation = Quat::About(Vec3::Up, 225);
  EXPECT_GT(Dot(head->Forward(), figure->object->Forward()), 0) << "Nobody looks straight behind himself";
  // A weight of 0 gives the head back to the animation.
  figure->LookAt(point, 0);
  EXPECT_THAT(head->Forward(), IsNear(figure->object->Forward()));
}

TEST_F(FigureTest, ItsBonesGrowWithItAndItStillReachesAPoint) {
  auto usual = Person("speed='0'"), small = Person("speed='0' body='FemaleS'");
  EXPECT_LT(Where(small, "Bip001 Head").y, Where(usual, "Bip001 Head").y - 0.1f);
  Vec3 near{-0.3f, 1.4f, 0.3f};
  small->Reach("Bip001 L Hand", near);
  // The shorter arm must be solved with its own lengths to end at the same kind of point.
  EXPECT_THAT(Where(small, "Bip001 L Hand"), IsNear(near));
}

TEST_F(FigureTest, TheSmallerItShowsTheLessItDraws) {
  auto camera = Make<Camera>(Template::Parse("<camera at='0 1 0'/>"));
  auto figure = Person("parts='Cap Glove' traits='hair=Ponytail'");
  // Of the figure and of its shadow.
  auto triangles = [&](float distance, int quality) {
    figure->object->position.z = distance;
    Display::Current().quality = quality;
    std::array<size_t, 2> counts{};
    for (const DrawList::Entry& entry : DrawList::Of(*camera).entries) {
      // The comparison serves as the index: 0 for the figure, 1 for its shadow. Three indices make
      // a triangle.
      counts[entry.pass == DrawList::Pass::Shadow] += std::get<DrawList::Solid>(entry.what).mesh->indices.size() / 3;
    }
    return counts;
  };
  auto close = triangles(4, 2), closeAtLow = triangles(4, 0), far = triangles(40, 2);
  EXPECT_LT(far[0], 1100u);
  EXPECT_LT(far[1], 20u);
  EXPECT_GT(close[0], 2 * closeAtLow[0]);
  EXPECT_GT(closeAtLow[0], 2 * far[0]);
  // Shadows use coarser meshes than the figure. Close up, the shadow has as many triangles as the
  // distant figure and its shadow together, and at low quality as many as the distant shadow
  // alone. Both checks are exact, so a change to the levels of detail shows here.
  EXPECT_EQ(close[1], far[0] + far[1]);
  EXPECT_EQ(closeAtLow[1], far[1]);
}

TEST_F(FigureTest, AFaceOrAPartChangesOnlyThePictureThatItMust) {
  auto camera = Make<Camera>(Template::Parse("<camera at='0 1 -12'/>"));
  // Without a shadow the list holds just the figure's own entries, and disabling the animator
  // keeps it still between pictures.
  auto figure = Person("castsShadow='false'");
  figure->object->Get<Animator>()->SetEnabled(false);
  auto pictures = [&] {
    std::map<std::string, Ref<Picture>> shown;
    for (const DrawList::Entry& entry : DrawList::Of(*camera).entries) {
      Ref<Picture> picture = std::get<DrawList::Solid>(entry.what).material->MainTexture();
      shown[picture->name] = picture;
    }
    return shown;
  };
  auto before = pictures();
  for (const auto& [name, first] : before) {
    // Painting takes time, so each picture needs a small one to show until it is done.
    ASSERT_TRUE(first->meanwhile) << name << " would be missing until it is painted";
    EXPECT_LE(first->meanwhile->width, 128);
  }
  figure->ShowPart("Bat");
  // The bat must share the pictures already in use instead of bringing its own.
  EXPECT_EQ(pictures(), before);

  figure->face = Face::Angry;
  // A new face leaves the outfit as the very same picture, so it is not painted again.
  EXPECT_EQ(pictures().at("FigureOutfit"), before.at("FigureOutfit"));
  EXPECT_NE(pictures().at("FigureFace")->Pixels().rgba, before.at("FigureFace")->Pixels().rgba);
  figure->SetNumber(7);
  // The old outfit is shown until the one with the number is painted.
  EXPECT_EQ(pictures().at("FigureOutfit")->meanwhile, before.at("FigureOutfit"));
  EXPECT_NE(pictures().at("FigureOutfit")->Pixels().rgba, before.at("FigureOutfit")->Pixels().rgba);

  // Showing an unknown part is a failure, while asking about one simply gives false.
  EXPECT_THROW(figure->ShowPart("Cape"), Failure);
  EXPECT_FALSE(figure->IsPartShown("Cape"));
}

}  // namespace
