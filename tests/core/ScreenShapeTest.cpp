// The UI on screens that are not 16:9, and in a window that changes its shape.
#include "app/global/ScreenEffects.h"
#include "core/CameraManager.h"
#include "core/pools/GlobalGoPool.h"
#include "core/pools/VFXObject.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/CustomUISize.h"
#include "engine/device/Display.h"
#include "engine/widgets/Sprite.h"
#include "tests/support/ClientTest.h"

namespace {

using ResizeType = CustomUISize::ResizeType;

// 4:3 is 0.75 of the 16:9 proportion and 20:9 is 1.25 times it. The scales expected below are
// these two ratios.
constexpr Vec2 Tablet{2048, 1536};
constexpr Vec2 LongPhone{2400, 1080};

class ScreenShape : public ClientTest {
 protected:
  // Frames have to pass after the new size is set, so that whatever follows the display has
  // adapted before the caller measures.
  void Reshape(Vec2 size) {
    Display::Current().nativeSize = size;
    RunFrames(2);
  }

  // The width of 1000 is set before Setting, so the fitting has it to start from. Callers read the
  // scale straight away, without running a frame, so Setting must apply it at once.
  static Ref<Sprite> Fitted(ResizeType type) {
    Ref<SceneObject> object = SceneObject::Make("Band");
    TransformExtensions::SetParentInit(object, UI().defaultTrans);
    Ref<Sprite> band = object->Add<Sprite>();
    band->size = {1000, 100};
    object->Add<CustomUISize>()->Setting(type);
    return band;
  }
};

// One band lives through all three shapes, so its width has to shrink again as well as grow. It
// may stick out by up to 6 units but never fall short, which would leave a bare strip at an edge.
TEST_F(ScreenShape, AFullWidthPictureReachesBothEdgesAsTheWindowChanges) {
  Ref<Sprite> band = Fitted(ResizeType::CustomWidth);
  for (Vec2 screen : {Tablet, LongPhone, Vec2{1920, 1080}}) {
    Reshape(screen);
    const float overhang = band->size.x - UI().uiCamera->Size().x;
    EXPECT_THAT(overhang, testing::AllOf(testing::Ge(0), testing::Le(6))) << screen.x;
  }
}

TEST_F(ScreenShape, EachKindOfFittingScalesOnlyOnItsKindOfScreen) {
  using enum ResizeType;
  const struct {
    ResizeType type;
    Vec2 screen, scale;
  } cases[] = {
      {Up, Tablet, {1, 1}},      {Up, LongPhone, {1.25f, 1.25f}},  {Down, Tablet, {0.75f, 0.75f}},
      {Down, LongPhone, {1, 1}}, {UpDown, Tablet, {0.75f, 0.75f}}, {UpDownX, LongPhone, {1.25f, 1}},
  };
  for (const auto& one : cases) {
    Reshape(one.screen);
    // The index of the failing case is printed, as the struct itself has no readable form.
    EXPECT_LT(Distance(Fitted(one.type)->object->scale.XY(), one.scale), 0.01f) << &one - cases;
  }
  // The tablet is narrower than 16:9, so a fitting for wider screens leaves the 1000 as it was.
  Reshape(Tablet);
  EXPECT_EQ(Fitted(CustomWidthUp)->size.x, 1000);
}

TEST_F(ScreenShape, APointOfTheSceneIsFoundWhereItIsSeen) {
  Ref<Camera> camera = CameraManager::Instance()->mainCamera = SceneObject::Make("Camera")->Add<Camera>();
  for (Vec2 screen : {Tablet, LongPhone}) {
    Reshape(screen);
    const Vec2 seenAt = camera->WorldToScreen({2, 3, 10}).XY();
    // The last offset is added in the world, before projection: {2, 1, 10} and {0, 2, 0} give the
    // {2, 3, 10} of seenAt. The middle one is added afterwards, as 5 pixels to the right.
    const Vec3 inUI = UI().WorldToUIPos({2, 1, 10}, {5, 0, 0}, {0, 2, 0});
    EXPECT_LT(Distance(UI().uiCamera->ToPixel(inUI), seenAt + Vec2{5, 0}), 0.1f);
  }
}

TEST_F(ScreenShape, EachNewFingerLeavesOneMarkBeneathIt) {
  Ref<GlobalGoPool> pools = ResourceManager::CreateSceneObject("Effect/GlobalGoPool", false)->Get<GlobalGoPool>();
  ScreenEffects::Current().globalGoPool = pools;
  pools->Init();
  // The pool warms up over several frames, and the presses need its effects ready.
  ASSERT_TRUE(RunUntil([&] { return pools->CheckWarmupEnd(); }));
  Reshape(Tablet);

  const std::vector<Vec2> fingers{{100, 700}, {900, 60}};
  player.PressAt(fingers[0], 0);
  player.PressAt(fingers[1], 1);
  // A finger that moves gets no second mark, and its first one stays where it went down.
  player.MoveBy({30, 0}, 0);
  std::vector<Vec2> marks;
  for (const Ref<VFXObject>& mark : UI().object->GetAllBelow<VFXObject>(SceneObject::Hidden::Skip)) {
    const Vec2 pixel = UI().uiCamera->ToPixel(mark->object->WorldPosition());
    // Whole pixels allow an exact comparison with the places pressed.
    marks.push_back({float(RoundHalfAway(pixel.x)), float(RoundHalfAway(pixel.y))});
  }
  EXPECT_THAT(marks, testing::UnorderedElementsAreArray(fingers));
}

}  // namespace
