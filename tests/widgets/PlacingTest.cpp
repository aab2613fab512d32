/*
 * Checks where widgets end up: the canvas on different screens, anchored and stretched widgets,
 * and the children of grids and tables. Positions have their origin in the middle of the canvas
 * and y points upwards, so rows go down into negative numbers. Some values follow a change at
 * once, while others are set in the next frame; the tests run frames only before reading those.
 */
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTable.h"
#include "tests/widgets/WidgetTest.h"

namespace {

struct PlacingTest : WidgetTest {
  static std::vector<Vec2> Places(const Ref<Component>& parent) {
    std::vector<Vec2> places;
    for (const auto& child : parent->object->Children()) places.push_back(child->position.XY());
    return places;
  }
};

TEST_F(PlacingTest, TheDesignSizeFitsEveryScreen) {
  // The design size is 1600 by 900 and the smaller scale wins, so it is seen whole. For 2048 by
  // 1536 the width gives 1.28, and 1536 / 1.28 = 1200 is the height.
  for (auto [screen, size] :
       {std::pair<Vec2, Vec2>{{1920, 1080}, {1600, 900}}, {{2400, 1080}, {2000, 900}}, {{2048, 1536}, {1600, 1200}}}) {
    Display::Current().nativeSize = screen;
    EXPECT_THAT(canvas->Size(), IsNear(size));
    RunFrames();
    EXPECT_LT(Distance(canvas->WorldToScreen(ToVec3(size / 2)).XY(), screen), 0.01f) << "the camera agrees";
    EXPECT_THAT(canvas->ToWorld(screen).XY(), IsNear(size / 2));
  }
  canvas->scaling = Canvas::Scaling::Match;
  // Still on the last screen, but the height is now held at 900, which leaves a width of 1200.
  EXPECT_THAT(canvas->Size(), IsNear(Vec2{1200, 900}));
}

TEST_F(PlacingTest, AnchorsAndStretchedWidgetsFollowTheScreen) {
  Open(R"(<object at="50 0" scale="0.5">
    <touch name="Cover" style="Cover" at="10 10"/>
    <anchor name="Corner" side="TopLeft" at="20 -20"/>
    <widget size="300 100" pivot="Left"><object at="7 7"><widget name="Inner" size="0 20" stretch="Horizontal" margin="10"/></object></widget>
  </object>)");
  Display::Current().nativeSize = {2000, 900};
  Display::Current().safeShare = {{0.05f, 0}, {0.95f, 1}};
  // Half of 2000 by 900: the cover ignores its own offset and the halved scale of its parent. It
  // is right without a frame, unlike the anchor below.
  EXPECT_THAT(player.Find<Widget>("Cover")->WorldCorners()[2], IsNear(Vec3{1000, 450}));
  // The parent's 300 less a margin of 10 at both ends; the offset of the object in between doesn't
  // count.
  EXPECT_THAT(player.Find<Widget>("Inner")->Size(), IsNear(Vec2{280, 20}));
  RunFrames();
  // The safe area starts 5% of 2000 in from the left, at -900. The offset of 20 is halved by the
  // parent's scale, which gives -890 and 450 - 10 = 440.
  EXPECT_THAT(player.Find("Corner")->WorldPosition(), IsNear(Vec3{-890, 440}));
}

TEST_F(PlacingTest, AGridPlacesItsChildren) {
  struct Case {
    std::string attributes;
    std::vector<Vec2> places;  // The second child is hidden.
  };
  // A hidden child keeps its own 5, 5 and takes no cell unless the grid is told to count it. In
  // the vertical case two cells fill a column downwards before the next column starts.
  for (const Case& one : std::vector<Case>{
           {"", {{0, 0}, {5, 5}, {100, 0}, {200, 0}}},
           {"pivot='Center'", {{-100, 0}, {5, 5}, {0, 0}, {100, 0}}},
           {"skipsHidden='false' perLine='3'", {{0, 0}, {100, 0}, {200, 0}, {0, -50}}},
           {"vertical='true' perLine='2' pivot='BottomRight'", {{-100, 50}, {5, 5}, {-100, 0}, {0, 50}}},
       }) {
    auto grid = Open<Grid>("<grid cell='100 50' " + one.attributes +
                           "><object/><object hidden='true' at='5 5'/><object/><object/></grid>");
    EXPECT_EQ(Places(grid), one.places) << one.attributes;
  }
}

TEST_F(PlacingTest, AGridClosesUpWhenDestroyedChildrenHaveGone) {
  auto grid = Open<Grid>("<grid cell='100 50'><object repeat='3'/></grid>");
  RunFrames();
  grid->object->DestroyChildren();
  SceneObject::Make("New", grid->object);
  // The destroyed children must not keep their cells, so the new one ends in the first.
  RunFrames(2);
  EXPECT_THAT(Places(grid), ElementsAre(Vec2{0, 0}));
}

TEST_F(PlacingTest, AGridClosesUpWhenOneOfItsChildrenIsHidden) {
  auto grid = Open<Grid>("<grid cell='100 50'><object repeat='2'/><object hidden='true'/></grid>");
  RunFrames();
  grid->object->Children()[0]->Hide();
  grid->object->Children()[2]->Show();
  RunFrames();
  // The hidden child stays where it was, the second moves into its cell, and the one just shown
  // follows.
  EXPECT_THAT(Places(grid), ElementsAre(Vec2{0, 0}, Vec2{0, 0}, Vec2{100, 0}));
}

TEST_F(PlacingTest, ATableMakesRoomForEachChildWhateverItsPivot) {
  auto table = Open<WidgetTable>(R"(<table columns="2" gap="10">
    <widget size="100 40"/><widget size="20 60" pivot="BottomRight"/><widget size="30 30" pivot="TopLeft" scale="2"/>
  </table>)");
  table->Reposition();
  // The first row is 60 high and its second column goes from 110 to 130, so the widget held by its
  // bottom right corner lies at 130, -60. After the gap the next row starts at -70.
  EXPECT_THAT(Places(table), ElementsAre(Vec2{50, -20}, Vec2{130, -60}, Vec2{0, -70}));
}

TEST_F(PlacingTest, ATableMakesRoomForATextThatGrows) {
  auto table = Open<WidgetTable>(R"(<table columns="0" pivot="Center" cellPivot="Center">
    <widget size="30"/><label text="5d 23h"/>
  </table>)");
  RunFrames();
  const auto label = table->object->GetBelow<Label>();
  label->text = "25d 23h";
  RunFrames();
  // Half of the widget's 30 plus half of the new text. The table is centred and shifts as it
  // grows, so only the distance is compared.
  EXPECT_THAT(Places(table)[1] - Places(table)[0], IsNear(Vec2{15 + label->PrintedSize().x / 2, 0}));
}

}  // namespace
