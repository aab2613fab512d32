/*
 * Checks small helpers for collections, scene objects, touches, text and error reporting. The
 * cases are independent and share the AppTest fixture, which supplies the random numbers, display,
 * input and quit flag that some helpers use. Scene tests build little trees by hand, and the
 * slider test lays out a template on a canvas.
 */
#include "core/Collections.h"
#include "core/Error.h"
#include "core/StringUTIL.h"
#include "core/UIUtil.h"
#include "engine/device/Display.h"
#include "engine/device/Input.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Slider.h"
#include "tests/support/AppTest.h"

using testing::UnorderedElementsAreArray;

using HelpersTest = AppTest;

namespace {
// Carries no data; it gives the typed searches something that the root lacks.
struct Marker : Component {};
}  // namespace

TEST_F(HelpersTest, ShufflingLosesNothing) {
  const std::vector<int> ordered{0, 1, 2, 3, 4, 5, 6, 7, 8, 9};
  auto list = List<int>::From(ordered);
  // The end is excluded, so indexes 2 to 8 are shuffled and 0, 1 and 9 keep their elements.
  ListExtensions::Shuffle(list, 2, 9);
  EXPECT_NE(list.ToVector(), ordered);
  EXPECT_THAT(list.ToVector(), UnorderedElementsAreArray(ordered));
  EXPECT_THAT((std::array{list[0], list[1], list[9]}), ElementsAre(0, 1, 9));
  EXPECT_TRUE(ArrayExtensions::Shuffle(std::vector<int>()).empty());

  Map<int, int> squares;
  for (int number : ordered) squares.Add(number, number * number);
  // A new map is returned. Map keeps the order of insertion, so the changed order shows in Keys
  // while the source stays as it was.
  const Map<int, int> shuffled = DictionaryExtensions::Shuffle(squares);
  EXPECT_NE(shuffled.Keys().ToVector(), ordered);
  EXPECT_EQ(squares.Keys().ToVector(), ordered);
  for (int number : ordered) EXPECT_EQ(shuffled[number], number * number);
  EXPECT_THROW(DictionaryExtensions::Select(Map<int, int>()), Failure);
}

TEST_F(HelpersTest, AClonedListSharesNoRecord) {
  const List<Ref<Vec2>> points{New<Vec2>(Vec2{1, 2}), New<Vec2>(Vec2{3, 4})};
  const List<Ref<Vec2>> copies = ListExtensions::CloneList(points);
  // Changes the record behind the reference; a copy of the references alone would show 9 in both
  // lists.
  points[1]->x = 9;
  EXPECT_EQ(copies[1]->x, 3);
  EXPECT_EQ(ListExtensions::CloneList(points, 1).Count(), 1);
}

TEST_F(HelpersTest, SearchesTakeInTheNodeAndHiddenObjects) {
  // Root and grandchild share the name "hand". The untyped search stops at the root itself, while
  // the typed one passes it by, because it has no Marker.
  Ref<SceneObject> root = SceneObject::Make("hand");
  Ref<Marker> arm = UIUtil::NewOBJ<Marker>("arm", root);
  Ref<Marker> hand = UIUtil::NewOBJ<Marker>("hand", arm->object);
  arm->object->Hide();

  EXPECT_EQ(UIUtil::FindChild(root, "hand"), root);
  EXPECT_EQ(UIUtil::FindChild<Marker>(root, "hand"), hand);
  EXPECT_FALSE(UIUtil::FindChild(root, "foot"));
  // The result begins with the node itself and goes outward.
  EXPECT_THAT(UIUtil::FindParents<Marker>(hand->object), ElementsAre(hand, arm));

  UIUtil::ChangeLayer(root, "UI");
  // An empty reference changes nothing. The layer set before has also reached the object under the
  // hidden arm.
  UIUtil::ChangeLayer(root, Ref<SceneObject>());
  EXPECT_EQ(hand->object->layer, Layers::UI);
}

TEST_F(HelpersTest, ASliderKnowsTheValueUnderTheLastTouch) {
  Ref<Canvas> canvas = UIUtil::NewOBJ<Canvas>("Canvas", {});
  Ref<Template> layout = Template::Parse(R"(<slider at="100 0"><sprite name="foreground" size="400 20"/></slider>)");
  Ref<Slider> slider = Make<Slider>(layout, canvas->object);
  // The centre of the display is x = 0 on the canvas. A bar 400 wide, centred on 100, runs from
  // -100 to 300, so the touch lies 100 / 400 = 0.25 along it.
  Input::Current().lastTouchPosition = Display::Current().Size() / 2;
  EXPECT_NEAR(WidgetExtension::GetTouchValue(slider), 0.25f, 0.001f);
  Input::Current().lastTouchPosition.x *= 2;
  // Touches outside the bar are not clamped, and the slider keeps its own value throughout.
  EXPECT_GT(WidgetExtension::GetTouchValue(slider), 1);
  Input::Current().lastTouchPosition.x = 0;
  EXPECT_LT(WidgetExtension::GetTouchValue(slider), 0);
  EXPECT_EQ(slider->Value(), 0);
}

TEST_F(HelpersTest, PricesAndVectorsAsText) {
  // Negatives are put in brackets and rounded to whole units; text that is no number comes back
  // unchanged.
  EXPECT_EQ(StringUTIL::ValueToPrice("-1234567.6"), "(1,234,568)");
  EXPECT_EQ(StringUTIL::ValueToPrice("Free"), "Free");
  EXPECT_EQ(StringUTIL::ValueToPrice(1234.5, "en-US"), "$1,234.50");
  EXPECT_EQ(StringUTIL::GetCucurrencySymbol("EUR"), "€");
  EXPECT_EQ(StringUTIL::GetCucurrencySymbol("???"), "");
  EXPECT_EQ(StringUTIL::StrToVec3("1.5, -2,3"), (Vec3{1.5f, -2, 3}));
  EXPECT_THROW(StringUTIL::StrToVec3("1,2"), Failure);
}

TEST_F(HelpersTest, AnErrorQuitsOnlyWhenAskedTo) {
  // The expectation has to be set before the logging. Without a message of its own, an error
  // prints the name of its code.
  ExpectError("[ErrCode: 6] InitializeFail");
  Error::Log(ErrorCode::InitializeFail);
  EXPECT_FALSE(app.quitRequested);
  ExpectError("[ErrCode: 4] No camera");
  Error::Log(ErrorCode::ComponentMissing, "No camera", true);
  EXPECT_TRUE(app.quitRequested);
}
