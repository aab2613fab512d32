/*
 * Checks which touch area gets a finger and which signals it then sends. Most tests open areas
 * whose handlers write into one list, move one or two simulated fingers, and compare the list with
 * the expected order. Picking is also asked directly, through TouchRouter::Pick at a pixel. A
 * press binds a finger to an area, and whatever opens, closes or hides before the release decides
 * whether a tap follows.
 */
#include "engine/scene/Screen.h"
#include "engine/widgets/Button.h"
#include "tests/widgets/WidgetTest.h"

namespace {

struct BuyPop : Screen {
  void Fill(Layout&) override;
  void Buy(int count) { bought += count; }
  int bought = 0;
};
// Listing Buy under EVENTS lets a layout call it by name, so click="Buy 2" arrives as Buy(2).
SCREEN(BuyPop, Screen, EVENTS(Buy))

struct TouchTest : WidgetTest {
  Ref<TouchArea> Watched(std::string_view xml) {
    auto area = Open<TouchArea>(xml);
    // The text is put together here and held by the handler, so the handler does not need the area
    // later. An area without a name reports plain "press", "tap" and so on.
    auto note = [&](std::string what) { return [this, what = area->object->name + what] { heard.push_back(what); }; };
    area->click = {Nobody, note("tap")};
    area->pressed.Add({Nobody, note("press")});
    area->released.Add({Nobody, note("release")});
    area->dragEnded.Add({Nobody, note("dragEnd")});
    area->doubleTapped.Add({Nobody, note("double")});
    return area;
  }
  // Hands over the list and empties it, so that the next check sees only what came after this one.
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  std::vector<std::string> heard;
};

TEST_F(TouchTest, TheTopmostAreaThatCanBeSeenTakesTheTouch) {
  // In each case the area named Wins must take a touch at the middle. A later sibling wins, unless
  // depth, a nearer panel or an overlay canvas says otherwise. An area that is not interactable
  // still blocks, and so does one with a clear colour, whereas zero alpha or scale, hiding and
  // disabling let the touch through. The turned one, 9 wide, stretches 81 along x from -10.5 to
  // 70.5 and so reaches 0. The clip around 20 spans 15.5 to 24.5, which keeps even an area of 99
  // in an inner panel from being touched at 0.
  for (std::string xml : {
           "<touch size='9'/><touch name='Wins' size='9'/>",
           "<touch name='Wins' size='9' depth='1'/><touch size='9'/>",
           "<panel><touch name='Wins' size='9'/></panel><touch size='9' depth='9'/>",
           "<panel at='0 0 -200'><touch name='Wins' size='9'/></panel><panel><touch size='9'/></panel>",
           "<canvas space='Overlay'><touch name='Wins' size='9'/></canvas><panel depth='9000'><touch "
           "size='9'/></panel>",
           "<touch size='9'><touch name='Wins' size='9' interactable='false'/></touch>",
           "<touch><sprite image='White' depth='1'/><touch name='Wins' size='9' depth='2'/><widget size='9' "
           "depth='3'/></touch>",
           "<touch name='Wins'><label text='around its widgets'/></touch>",
           "<touch name='Wins' at='30 0' size='9' turn='90' scale='1 9 1'/>",
           "<touch name='Wins' size='9' color='#000000 0'/><touch size='9' alpha='0'/><touch size='9' scale='0'/>",
           "<touch name='Wins' size='9'/><touch size='9' hidden='true'/><touch size='9' disabled='true'/>",
           "<touch name='Wins' size='9'/><panel clip='9' clipCentre='20 0'><panel><touch size='99'/></panel></panel>",
       }) {
    // The wrapper makes one tree of a case with several roots, which DestroyNow clears before the
    // next case is picked at the same pixel.
    auto page = Open("<object>" + xml + "</object>");
    auto taker = TouchRouter::Pick(Pixel(0, 0));
    EXPECT_EQ(taker ? taker->object->name : "nothing", "Wins") << xml;
    page->DestroyNow();
  }
}

TEST_F(TouchTest, NothingIsTouchedOffACanvasOrOutsideItsEventMask) {
  auto page = Open("<panel><touch size='9'/></panel>");
  page->SetParent({});
  EXPECT_FALSE(TouchRouter::Pick(Pixel(0, 0)));
  page->SetParent(canvas->object);
  EXPECT_TRUE(TouchRouter::Pick(Pixel(0, 0)));
  canvas->eventMask = 0;
  EXPECT_FALSE(TouchRouter::Pick(Pixel(0, 0)));
}

TEST_F(TouchTest, AGestureIsATapOrADragAndStaysWithWhatWasPressed) {
  auto area = Watched("<touch size='100'/>");
  Vec2 dragged;
  area->dragged.Add({Nobody, [&](const Gesture& gesture) { dragged += gesture.delta; }});

  player.Press(area);
  // Five pixels are within the slack, so this press still ends as a tap.
  player.MoveBy({5, 0});
  player.Release();
  player.Tap(area);
  EXPECT_THAT(Heard(), ElementsAre("press", "release", "tap", "press", "release", "tap", "double"));

  player.Press(area);
  // The finger goes far outside the area and comes back onto it. Once it has been a drag, no tap
  // may follow.
  for (Vec2 move : {Vec2{5, 0}, {400, 30}, {-405, -20}}) player.MoveBy(move);
  player.Release();
  EXPECT_THAT(Heard(), ElementsAre("press", "release", "dragEnd"));
  // 5 + 400 - 405 is 0 and 30 - 20 is 10. The first 5 pixels of a drag count, while the 5 of the
  // tap above were never reported.
  EXPECT_EQ(dragged, (Vec2{0, 10}));

  player.Press(area);
  Input::Current().Report(Touch{0, Touch::Stage::Cancelled, Pixel(0, 0)});
  RunFrames();
  EXPECT_THAT(Heard(), ElementsAre("press", "release"));
  EXPECT_FALSE(area->IsHeld());

  area->interactable = false;
  player.Tap(area);
  EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(TouchTest, TwoFingersWorkTwoSticksAtOnce) {
  // Without slack the left stick reports a move of 3 pixels at once.
  Open(
      "<object><touch name='Left' area='200' at='-500 0' slack='0'/><touch name='Right' area='200' at='500 "
      "0'/></object>");
  std::map<std::string, Vec2> moved;
  TouchRouter::Current().dragged.Add({Nobody, [&](const Gesture& drag) { moved[drag.object->name] += drag.delta; }});
  player.Press("Left", 0);
  player.Press("Right", 1);
  player.MoveBy({3, 0}, 0);
  // This ends at -500, in the middle of the left stick, and still belongs to Right, where the
  // finger went down.
  player.MoveBy({-1000, 0}, 1);
  player.Release(0);
  player.MoveBy({0, 5}, 1);
  EXPECT_THAT(moved, ElementsAre(testing::Pair("Left", Vec2{3, 0}), testing::Pair("Right", Vec2{-1000, 5})));
}

TEST_F(TouchTest, ACanvasInTheWorldIsDrawnAndTouchedThroughTheCameraThatSeesIt) {
  auto camera = Make<Camera>(Template::Parse("<camera/>"));
  auto board = Make<Canvas>(Template::Parse(R"(
    <canvas space="World" at="2 0 10" turn="0 40 0" scale="0.01">
      <touch name="Key" image="Circle" size="100" at="200 100"/>
    </canvas>)"));
  EXPECT_EQ(DrawList::Of(*camera).flats.size(), 1u);
  EXPECT_THAT(Drawn(), IsEmpty());

  Ref<SceneObject> key = board->object->Find("Key");
  auto picksAt = [&](Vec3 place) { return bool(TouchRouter::Pick(camera->WorldToScreen(key->ToWorld(place)).XY())); };
  // The corner lies outside the round image, about 68 from its centre, but within the square of 50
  // to each side that counts for touches. At 52 it is past the edge.
  EXPECT_TRUE(picksAt({48, -48}));
  EXPECT_FALSE(picksAt({52, -48}));
  EXPECT_TRUE(player.CanTap(key));
  // A camera that draws no layers passes no touches on to them.
  camera->layers = 0;
  EXPECT_FALSE(picksAt({}));
}

TEST_F(TouchTest, ASecondFingerCannotTapThroughWhatTheFirstOpened) {
  auto left = Watched("<touch name='L' size='100' at='-300 0'/>");
  auto right = Watched("<touch name='R' size='100' at='300 0'/>");
  // This takes the place of the handler that notes "Ltap", so the list below cannot contain one.
  left->click = {Nobody, [&] { Open("<touch style='Cover'/>"); }};
  player.Press(left, 0);
  player.Press(right, 1);
  player.Release(0);
  player.Release(1);
  // The right area hears its release but no tap, because the cover opened while it was held.
  EXPECT_THAT(Heard(), ElementsAre("Lpress", "Rpress", "Lrelease", "Rrelease"));
  EXPECT_FALSE(player.CanTap(right));
}

TEST_F(TouchTest, AMenuThatClosesAtAnyReleaseOutlivesItsOpeningAndIsStillTapped) {
  Ref<TouchArea> menu;
  Open<TouchArea>("<touch size='100'/>")->click = {
      Nobody, [&] {
        menu = Watched("<touch size='100'/>");
        // Added while a release is being handled. If that same release called it, the menu would
        // go away as it opened.
        TouchRouter::Current().released.Add({menu, [&] { menu->object->Destroy(); }});
      }};
  player.TapAt(Pixel(0, 0));
  ASSERT_TRUE(menu);
  EXPECT_THAT(Heard(), IsEmpty());
  player.Tap(menu);
  // The tap is still heard although the same release asks for the menu's end.
  EXPECT_THAT(Heard(), ElementsAre("press", "release", "tap"));
  EXPECT_FALSE(menu);
}

TEST_F(TouchTest, WhatGoesAwayUnderAFingerIsNotTapped) {
  auto area = Watched("<touch size='100'/>");
  player.Press(area);
  area->object->Hide();
  player.Release();
  EXPECT_THAT(Heard(), ElementsAre("press", "release")) << "a hold button has to hear of the end";

  Open("<scroll name='List' clip='200'><touch name='Row' size='100 900'/></scroll>");
  player.Press("Row");
  // Nothing is expected of the rest of this gesture except that it runs to its end without the
  // area it began on.
  player.Find("List")->Destroy();
  player.MoveBy({0, 50});
  player.MoveBy({0, 50});
  player.Release();
}

TEST_F(TouchTest, ALayoutsButtonsCallEventsAndCloseUntilCodeTakesThemOver) {
  int sounds = 0;
  *Button::clickSound = {Nobody, [&] { ++sounds; }};
  // The layout names no Close button; the one tapped below comes with the Dialog style.
  auto pop = Open<BuyPop>(R"(<BuyPop><touch style="Dialog">
    <button name="Buy" style="GoldButton" caption="Buy two" click="Buy 2"/>
  </touch></BuyPop>)");
  player.TapText("Buy two");
  EXPECT_EQ(pop->bought, 2);

  Ref<SceneObject> tapped;
  // Setting click replaces the event from the layout, so bought stays at 2.
  TouchArea::Of(player.Find("Buy"))->click = {Nobody, [&](Ref<SceneObject> object) { tapped = object; }};
  player.Tap("Buy");
  EXPECT_EQ(tapped, player.Find("Buy"));
  EXPECT_EQ(pop->bought, 2);

  player.Tap("Close");
  EXPECT_FALSE(pop);
  // Three taps have made one sound, so not every tap on a button makes one.
  EXPECT_EQ(sounds, 1);
}

}  // namespace
