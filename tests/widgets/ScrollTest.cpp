/*
 * Opens scroll views from inline layouts, works them with a simulated player and checks where the
 * contents come to rest. The fixture writes row taps and the view's start and stop signals into
 * one list, so a single sequence shows both what a gesture did and what it left out. Contents move
 * upwards as Scrolled() grows. Time has to run after a gesture before the resting place is read,
 * because glides and springs need it to settle.
 */
#include "engine/widgets/CenterOnChild.h"
#include "tests/widgets/WidgetTest.h"

namespace {

struct ScrollTest : WidgetTest {
  // Rows of 100 in a view of 300: ten of them scroll from 0 to 700.
  void OpenList(int rows = 10) {
    // With its centre at 100 the first row ends at 150, the upper edge of the view. Row n lies at
    // 100 - 100 * (n - 1).
    list = Open<ScrollView>(R"(<scroll clip="400 300"><grid at="0 100" cell="0 100" vertical="true">
      <touch name="Row#" size="300 100" repeat=")" +
                            std::to_string(rows) + R"("/></grid></scroll>)");
    for (const auto& row : list->object->Child(0)->Children()) {
      TouchArea::Of(row)->click = {Nobody, [this](Ref<SceneObject> tapped) { heard.push_back(tapped->name); }};
    }
    list->dragStarted.Add({Nobody, [this] { heard.push_back("started"); }});
    list->stopped.Add({Nobody, [this] { heard.push_back("stopped"); }});
    RunFrames();
  }
  float Scrolled() const { return list->object->position.y; }

  Ref<ScrollView> list;
  std::vector<std::string> heard;
};

TEST_F(ScrollTest, DraggingARowScrollsUnderAViewThatStaysPut) {
  // Two pixels to a canvas unit, so the 400 pixels dragged below scroll by 200. The 100 pixels
  // sideways are dropped.
  Display::Current().nativeSize = {3200, 1800};
  OpenList();
  EXPECT_FALSE(player.CanTap("Row4"));
  player.Drag("Row2", {100, 400});
  RunSeconds(1);
  EXPECT_THAT(list->object->position, IsNear(Vec3{0, 200}));
  // The object has moved up by 200, yet its clip must still lie around the middle of the canvas.
  EXPECT_THAT(*list->GetPanel()->WorldClip(), Spans(Vec2{-200, -150}, Vec2{200, 150}));
  // Row4 lay at -200, below the view, and is now at 0.
  player.Tap("Row4");
  EXPECT_THAT(heard, ElementsAre("started", "stopped", "Row4"));
}

TEST_F(ScrollTest, AFlickGlidesOnInRealTimeAndComesBackFromPastTheEnd) {
  OpenList();
  app.clock.timeScale = 0;
  player.Flick("Row3", {0, 400});
  RunSeconds(3);
  EXPECT_NEAR(Scrolled(), 700, 0.1f);
  EXPECT_NEAR(list->DragAmount().y, 1, 0.001f);

  list->ResetPosition();
  player.Drag("Row1", {0, -200});
  // Past its start the list follows the finger only in part: less than 150 of the 200 dragged.
  EXPECT_THAT(Scrolled(), testing::AllOf(testing::Lt(-10), testing::Gt(-150)));
  RunSeconds(2);
  EXPECT_NEAR(Scrolled(), 0, 0.1f);
}

TEST_F(ScrollTest, ATouchStopsAGlideWithoutTappingARow) {
  // Forty rows leave 3700 to scroll, so it is the touch and not the end of the list that stops the
  // glide.
  OpenList(40);
  player.Flick("Row3", {0, 300});
  player.TapAt(Pixel(0, 0));
  float stoppedAt = Scrolled();
  RunSeconds(1);
  EXPECT_EQ(Scrolled(), stoppedAt);
  EXPECT_THAT(heard, ElementsAre("started", "stopped"));
}

TEST_F(ScrollTest, ContentsThatFitStayPutAndThoseThatShrankCanBeFetchedBack) {
  OpenList(2);
  player.Drag("Row1", {0, -80});
  EXPECT_EQ(Scrolled(), 0);
  // ScrollTo may leave the contents far out of view. A drag on the view itself, with no row under
  // the finger, must bring them back.
  list->GetPanel()->ScrollTo({0, 500});
  player.Drag(list, {0, -50});
  RunSeconds(2);
  EXPECT_NEAR(Scrolled(), 0, 1);
}

TEST_F(ScrollTest, TheWheelScrolls) {
  OpenList();
  // A sideways turn means nothing to a vertical list and is not reported as a start either.
  Input::Current().Report(Wheel{.position = player.PixelOf("Row1"), .turns = -1, .isSideways = true});
  RunSeconds(2);
  EXPECT_EQ(Scrolled(), 0);
  player.TurnWheel("Row1", -1);
  RunSeconds(2);
  EXPECT_GT(Scrolled(), 100);
  EXPECT_THAT(heard, ElementsAre("started", "stopped"));
}

TEST_F(ScrollTest, ASpringMovesOnlyLaterAlsoWithoutDraggingAndATouchEndsIt) {
  OpenList();
  list->SetEnabled(false);
  player.Drag("Row2", {0, 100});
  // The second Begin replaces this spring before any frame has run, and a replaced spring must not
  // report that it finished.
  Spring::Begin(list->object, {0, 50})->finished = {Nobody, [] { ADD_FAILURE() << "it was replaced"; }};
  Spring::Begin(list->object, {0, 300}, Spring::AtOnce)->finished = {Nobody, [&] { heard.push_back("arrived"); }};
  EXPECT_EQ(Scrolled(), 0);
  RunFrames(2);
  EXPECT_EQ(Scrolled(), 300);
  // The clip is moved against the contents by the same amount, which is what keeps the view in
  // place.
  EXPECT_EQ(list->GetPanel()->clipOffset.y, -300);
  EXPECT_THAT(heard, ElementsAre("arrived"));

  list->SetEnabled(true);
  Spring::Begin(list->object, {0, 700});
  RunFrames(2);
  player.PressAt(Pixel(0, 0));
  RunSeconds(1);
  EXPECT_LT(Scrolled(), 500);
}

TEST_F(ScrollTest, OfNestedViewsTheOneThatMovesThatWayScrolls) {
  Open(R"(<scroll name="Page" clip="400 300"><widget size="400 900"/>
    <scroll name="Shelf" clip="400 100" moves="Horizontal"><touch name="Goods" size="900 100"/></scroll>
  </scroll>)");
  RunFrames();
  // Shelf takes this drag and Page gets none of its 20 upwards. The next one goes to Page, though
  // it starts on the same goods.
  player.Drag("Goods", {100, 20});
  player.Drag("Goods", {20, 100});
  EXPECT_THAT(player.Find("Shelf")->position, IsNear(Vec3{100, 0}));
  EXPECT_THAT(player.Find("Page")->position, IsNear(Vec3{0, 100}));
}

TEST_F(ScrollTest, AListAsWideAsTheWindowStaysAtItsEnd) {
  // Eight cards of 500 make 4000. The first spans -800 to -300, flush with the left edge of a view
  // 1600 wide.
  list = Open<ScrollView>(R"(<scroll moves="Horizontal" clip="1600 400" stretch="Horizontal" within="Screen">
    <grid cell="500 0" at="-550 0"><touch name="#" size="500" repeat="8"/></grid></scroll>)");
  for (float amount : {0, 1}) {
    list->SetDragAmount({amount, 0});
    for (float width : {2400, 3000, 1600}) {
      Display::Current().nativeSize = {width, 900};
      RunFrames();
      EXPECT_NEAR(list->DragAmount().x, amount, 0.001f) << width;
    }
  }
  list->SetDragAmount({});
  for (float width : {4600, 1600}) {  // The wider one shows all of it.
    Display::Current().nativeSize = {width, 900};
    RunSeconds(1);
  }
  EXPECT_NEAR(list->DragAmount().x, 0, 0.001f);
}

TEST_F(ScrollTest, ARowOfCardsAlwaysComesToRestOnOne) {
  // The first card starts 40 off the middle, so it has to be centred before any touch.
  auto center = Open<CenterOnChild>(R"(<scroll name="Cards" clip="1200 400" moves="Horizontal">
    <grid is="center" cell="500 0" at="40 0"><touch name="#" size="400" repeat="4"/></grid></scroll>)");
  center->centering = {Nobody, [&](Ref<SceneObject> card) { heard.push_back(card->name); }};
  auto restsOn = [&](const char* card) {
    RunSeconds(2);
    EXPECT_NEAR(player.Find(card)->WorldPosition().x, 0, 0.01f) << card;
    EXPECT_EQ(heard.back(), card);
  };
  restsOn("1");
  // A slow drag of 100 is less than half the 500 between cards and falls back; a flick of the same
  // length goes on to the next.
  player.Drag("1", {-100, 0});
  restsOn("1");
  player.Flick("1", {-100, 0});
  restsOn("2");
  center->CenterOn(player.Find("4"));
  restsOn("4");
  player.Flick("4", {-400, 0});
  restsOn("4");
}

}  // namespace
