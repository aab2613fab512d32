/*
 * Checks what a canvas hands over to be drawn: the order, colours, clips, corners and picture
 * coordinates of its flat shapes. The tests build a small scene from markup, change it and read
 * the list of drawn shapes again, mostly without running a frame in between. Those about animation
 * run frames, because there the moment at which something is drawn is the point.
 */
#include "engine/widgets/Button.h"
#include "engine/widgets/CameraView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "tests/widgets/WidgetTest.h"

namespace {

struct DrawingTest : WidgetTest {
  std::string Letters() const {
    std::string letters;
    // Each shape has to be a letter, since std::get throws on another kind. Scenes read this way
    // hold labels only.
    for (const auto& flat : Drawn()) letters += static_cast<char>(std::get<Letter>(flat.shape).codePoint);
    return letters;
  }

  float AreaDrawn() const {
    float area = 0;
    for (const auto& flat : Drawn()) {
      const auto& corners = std::get<Quad>(flat.shape).corners;
      // Half the cross product of the diagonals is the area of a quad, also of a slanted one. For
      // 300 by 100 it is 60000 / 2 = 30000.
      area += Cross(corners[2] - corners[0], corners[3] - corners[1]).Length() / 2;
    }
    return area;
  }

  Quad FirstQuad() const { return std::get<Quad>(Drawn().at(0).shape); }
};

TEST_F(DrawingTest, OrderIsPanelThenDepthThenTree) {
  // The letters spell the expected order. Panels come first: "a" leads in spite of its depth 9 and
  // "f" ends in spite of its -9. Within a panel depth decides, then the place in the tree, and "e"
  // follows its parent "d". Hidden, disabled and fully transparent labels are left out, as are "n"
  // and "o", which stand outside this canvas.
  Open(R"(<object>
    <panel><label text="f" depth="-9"/></panel>
    <label text="d" depth="2"><label text="e"/></label>
    <label text="b"/><label text="c"/>
    <panel depth="-1"><label text="a" depth="9"/></panel>
    <label text="x" hidden="true"/><label text="y" disabled="true"/><widget alpha="0"><label text="z"/></widget>
  </object>)");
  Make(Template::Parse("<panel><label text='n'/></panel>"));
  Make(Template::Parse("<canvas space='Overlay'><label text='o'/></canvas>"));
  EXPECT_EQ(Letters(), "abcdef");
}

TEST_F(DrawingTest, AMovedWidgetTakesTheAlphaAndClipOfItsNewPanels) {
  auto sprite = Open<Sprite>("<sprite image='Circle' color='#ffffff 0.5'/>");
  Open(R"(<panel alpha="0.5" clip="200 200"><panel name="Inner" alpha="0.5" at="100 0" clip="100 400"/></panel>)");
  sprite->object->SetParent(player.Find("Inner"));
  // The sprite's own 0.5 times 0.5 for each of the two panels gives 0.125.
  EXPECT_EQ(FirstQuad().colors[0].a, 0.125f);
  // The outer panel spans -100 to 100 both ways, the inner one 50 to 150 across and -200 to 200
  // upwards. What they share is left.
  EXPECT_THAT(*Drawn()[0].style.clip, Spans(Vec2{50, -100}, Vec2{100, 100}));
  // The circle is 128 high, so its lower edge is now at 236, above the clip's edge at 100. It is
  // dropped and not drawn with nothing to see.
  sprite->object->position.y = 300;
  EXPECT_TRUE(Drawn().empty());
}

TEST_F(DrawingTest, ASpriteCoversItsShareHoweverItIsCut) {
  ExpectError("Nobody_Drew_This");
  for (auto [attributes, share] : {std::pair{"image='Panel'", 1.0f},
                                   {"image='Panel' amount='0.05'", 0.05f},
                                   {"image='Check_Box' tiled='true' flipY='true'", 1},
                                   {"image='Circle' way='Down' amount='0.3'", 0.3f},
                                   {"image='Circle' way='Clockwise' amount='0.625'", 0.625f},
                                   {"image='Circle' amount='7'", 1},
                                   {"image='Nobody_Drew_This'", 1},
                                   {"image=''", 0}}) {
    auto sprite = Open("<sprite size='300 100' " + std::string(attributes) + "/>");
    EXPECT_NEAR(AreaDrawn(), share * 300 * 100, 1) << attributes;
    // Removed at once, or its area would be added to that of the next sprite.
    sprite->DestroyNow();
  }
}

TEST_F(DrawingTest, ASpriteKeepsItsSizeForANewImageUntilAsked) {
  auto sprite = Open<Sprite>("<sprite image='Circle'/>");
  sprite->image = "Knob";
  EXPECT_EQ(sprite->Size(), (Vec2{128, 128}));
  EXPECT_EQ(Drawn().at(0).picture->name, "Knob");
  sprite->UseNativeSize();
  EXPECT_EQ(sprite->Size(), (Vec2{64, 64}));
}

TEST_F(DrawingTest, ATextureKeepsThePicturesProportionsWhenAsked) {
  auto texture = Open<Texture>("<texture size='200 100' fit='Contain'/>");
  EXPECT_TRUE(Drawn().empty());
  texture->picture = Picture::RenderTarget(1024, 1024);
  EXPECT_EQ(FirstQuad().corners[0], (Vec3{-50, -50}));
  // The square picture fits the box of 200 by 100 at 100 by 100, and that is also the size noted
  // for its use.
  EXPECT_EQ(DrawList::Of(*canvas).uses.at(0).pixels, (Vec2{100, 100}));

  texture->fit = Texture::Fit::Cover;
  texture->mirror = true;
  EXPECT_EQ(FirstQuad().corners[0], (Vec3{-100, -50}));
  // To cover the box the square grows to 200 by 200, so a quarter is cut off above and below and v
  // starts at 0.25. The mirror makes u start at 1.
  EXPECT_EQ(FirstQuad().uvs[0], (Vec2{1, 0.25f}));
}

TEST_F(DrawingTest, AViewPutsItsCameraBetweenTheWidgetsAroundIt) {
  auto view = Open<CameraView>(R"(
    <object>
      <sprite image="Circle"/>
      <view><camera name="camera" inset="true"/></view>
      <sprite image="Knob"/>
    </object>)");
  DrawList list = DrawList::Of(*canvas);
  ASSERT_EQ(list.entries.size(), 3u);
  EXPECT_EQ(std::get<const Camera*>(list.entries[1].what), view->camera.Get());
  view->camera->object->Hide();
  // With the camera gone nothing separates the two sprites, and they share one entry.
  EXPECT_EQ(DrawList::Of(*canvas).entries.size(), 1u);
}

TEST_F(DrawingTest, WhatOpensLateInAFrameIsFirstDrawnInItsOpeningPoseAndInOrder) {
  Ref<SceneObject> popup;
  std::vector<Vec3> drawnAt;
  auto open = [&] {
    popup = Open(R"(
      <animator>
        <clip name="Open" length="1"><animate on="grid" at="0: 0 500; 1: 0 0"/></clip>
        <grid name="grid" cell="100 100"><object/></grid>
      </animator>)");
    // Added after the popup has opened and in the same frame, so the grid has to place it before
    // the drawing. It takes the second cell, x 100, at the clip's first height of 500.
    SceneObject::Make("row", popup->Find("grid"));
  };
  app.During(Phase::Frame, {Nobody, open});
  app.During(Phase::Draw, {Nobody, [&] { drawnAt.push_back(popup->FindBelow("row")->WorldPosition()); }});
  RunFrames();
  EXPECT_THAT(drawnAt, testing::ElementsAre(IsNear(Vec3{100, 500, 0})));
}

TEST_F(DrawingTest, AButtonThatIsLetGoSpringsBackOnTheScreenOnly) {
  const auto button = Open<Button>("<button image='Circle' size='100' pressedScale='0.5'/>");
  const auto width = [this] { return std::sqrt(AreaDrawn()); };
  // Game time stands still, so the button must spring back by real time.
  app.clock.timeScale = 0;
  player.Press(button);
  EXPECT_NEAR(width(), 50, 0.1f);
  // Only the drawing shrinks; the object keeps its scale.
  EXPECT_EQ(button->object->scale, Vec3::One);

  button->click = {Nobody, [&] { button->interactable = false; }};
  player.Release();
  EXPECT_FALSE(button->interactable) << "the tap does not wait";
  EXPECT_TRUE(Drawn().at(0).style.grey);
  // The width has to grow with every step, but by less than 25, so a jump back to full size fails
  // as well.
  for (float before = width(); before < 99; before = width()) {
    RunFrames();
    EXPECT_GT(width(), before);
    EXPECT_LT(width(), before + 25);
  }
  RunSeconds(0.2f);
  EXPECT_NEAR(width(), 100, 0.1f);

  button->interactable = true;
  player.Press(button);
  player.MoveBy({300, 0});
  RunFrames(2);
  EXPECT_LT(width(), 90);
  // Pressed while the width is still below 90, it has to go to half of the full size, not of the
  // current one.
  player.Press(button, 1);
  EXPECT_NEAR(width(), 50, 0.1f) << "again before it was back";
}

}  // namespace
