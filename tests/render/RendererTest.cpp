/*
 * Draws tiny scenes through the renderer and checks single pixels, draw calls and how often
 * drawables are asked. Fixture tests add sketches whose callbacks fill the draw list, then call
 * Capture, or PlayFrame for what an ordinary frame leaves in the window; At reads the result of
 * either. Callbacks often hold scene data by reference, so it has to outlive the draw, and a later
 * change shows in the next one. The window and its side are static and shared by a suite, while
 * camera and image belong to one test.
 */
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <atomic>
#include <latch>
#include <thread>

#include "engine/device/Display.h"
#include "engine/device/Window.h"
#include "engine/paint/Font.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Drawable.h"
#include "engine/render/Lighting.h"
#include "engine/render/Mesh.h"
#include "engine/render/RecentPictures.h"
#include "engine/render/Renderer.h"
#include "engine/render/gl/ScenePainter.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"

namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};
constexpr int Side = 64;

struct Sketch : Drawable {
  void Draw(DrawList& list, const Camera& camera) override {
    ++timesAsked;
    draw(list);
  }
  std::function<void(DrawList&)> draw;
  int timesAsked = 0;
};

// Corners run from lower left by upper left and upper right to lower right. The indices in Plate
// and the colours set corner by corner rely on this order.
Quad Box(Rect r, Color color = Color::White, float z = 5) {
  Quad quad{{ToVec3(r.min, z), {r.min.x, r.max.y, z}, ToVec3(r.max, z), {r.max.x, r.min.y, z}}};
  quad.colors.fill(color);
  return quad;
}

Mesh Plate(Rect r, float z) {
  Mesh mesh;
  for (Vec3 corner : Box(r, {}, z).corners) mesh.vertices.push_back({corner, -Vec3::Forward});
  mesh.indices = {0, 1, 2, 0, 2, 3};
  return mesh;
}

Material Plain(Color color, Blending blending = Blending::Opaque) {
  Material material;
  material.shading = Shading::Unlit;
  material.blending = blending;
  material.colors["_Color"] = color;
  return material;
}

// Its upper half in one colour, its lower half in another.
Ref<Picture> TwoColours(int side, Color upper, Color lower) {
  Image image = Image::Blank(side, side);
  for (int y = 0; y < side; ++y) {
    Color c = (y < side / 2 ? upper : lower) * 255;
    const uint8_t pixel[] = {uint8_t(c.r), uint8_t(c.g), uint8_t(c.b), uint8_t(c.a)};
    uint8_t* row = image.At(0, y);
    for (int x = 0; x < side; ++x) std::memcpy(row + 4 * x, pixel, 4);
  }
  return Picture::FromImage(std::move(image));
}

MATCHER_P(Shows, c, testing::PrintToString(std::array{c.r, c.g, c.b})) {
  return Distance(arg, Vec3{c.r, c.g, c.b}) < 0.02f;
}

// One unit of the world is one pixel, counted from the lower left corner.
struct RendererTest : AppTest {
  static constexpr Rect Whole{{0, 0}, {Side, Side}}, Left{{0, 0}, {Side / 2, Side}};

  static void SetUpTestSuite() { Open(Side); }
  static void TearDownTestSuite() { window.reset(); }

  // Frames stay undrawn until PlayFrame switches them on, so that only what a test asks for raises
  // the counts.
  RendererTest() {
    window->Poll();
    Renderer::Start().drawsFrames = false;
    camera = CameraOn(0);
  }

  static void Open(int newSide) {
    side = newSide;
    window.emplace(Window::Options{"Test", Vec2{1, 1} * side, true});
  }

  // The camera stands at the middle of the view and sees half a side each way, so with a side of
  // 64 it covers 0 to 64. Open has to set the side first.
  static Ref<Camera> CameraOn(int layer) {
    auto made = Make<Camera>(Template::Parse("<camera orthographic='true'/>"));
    made->halfHeight = side / 2.0f;
    made->object->position = {made->halfHeight, made->halfHeight, 0};
    made->layers = Layers::Mask(layer);
    return made;
  }

  static Ref<Sketch> Add(int sortingOrder, std::function<void(DrawList&)> draw, int layer = 0) {
    auto sketch = SceneObject::Make()->Add<Sketch>();
    sketch->object->layer = layer;
    sketch->sortingOrder = sortingOrder;
    sketch->draw = std::move(draw);
    return sketch;
  }

  void Capture() { screen = Renderer::CaptureScreen(); }
  // What a frame leaves in the window, which is not drawn the way that a capture is.
  void PlayFrame() {
    Renderer::Start().drawsFrames = true;
    RunFrames(1);
    ReadWindow();
  }
  void ReadWindow() {
    screen = Image::Blank(side, side);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    // OpenGL counts rows from the bottom and images from the top, so each row is read alone into
    // its mirrored place.
    for (int y = 0; y < side; ++y) glReadPixels(0, y, side, 1, GL_RGBA, GL_UNSIGNED_BYTE, screen.At(0, side - 1 - y));
  }
  Vec3 At(int x, int y) const {
    const uint8_t* pixel = screen.At(x, side - 1 - y);
    return Vec3{float(pixel[0]), float(pixel[1]), float(pixel[2])} / 255;
  }

  static inline std::optional<Window> window;
  static inline int side = Side;
  Ref<Camera> camera;
  Image screen;
};

TEST_F(RendererTest, PanelsAndModelsLieOnEachOtherBySortingOrderWhateverTheirDistance) {
  // The distances contradict the orders: red is nearest but has the lowest order, and blue at 50
  // has the highest. At x = 8 all three overlap and blue wins; at 24 green covers red, though it
  // lies 89 units behind.
  Mesh near = Plate(Whole, 1), far = Plate({{0, 0}, {16, 64}}, 50);
  Material red = Plain(Red), blue = Plain(Blue);
  Add(3, [&](DrawList& list) { list.Add(far, blue, {}); });
  Add(2, [&](DrawList& list) { list.Add(Box(Left, Green, 90), {}); });
  Add(1, [&](DrawList& list) { list.Add(near, red, {}); });
  Capture();
  EXPECT_THAT(At(8, 8), Shows(Blue));
  EXPECT_THAT(At(24, 8), Shows(Green));
  EXPECT_THAT(At(40, 8), Shows(Red));
}

TEST_F(RendererTest, WhatIsSeeThroughIsDrawnFromFarToNearAndBehindSolids) {
  Mesh wall = Plate(Left, 10), glass = Plate(Whole, 0);
  Material green = Plain(Green), halfRed = Plain(Red.WithAlpha(0.5f), Blending::Alpha);
  halfRed.queue = 3000;
  // The glass is added first yet has to blend last. Over the green wall it gives half red and half
  // green; past x = 32 it mixes with the blue at distance 20, which the wall hides on the left.
  Add(0, [&](DrawList& list) { list.Add(glass, halfRed, Mat4::Placing({0, 0, 5}, {})); })->object->position.z = 5;
  Add(0, [&](DrawList& list) { list.Add(Box(Whole, Blue, 20), {}, {.behindSolids = true}); })->object->position.z = 20;
  Add(0, [&](DrawList& list) { list.Add(wall, green, {}); });
  Capture();
  EXPECT_THAT(At(8, 8), Shows(Color{0.5f, 0.5f, 0}));
  EXPECT_THAT(At(40, 8), Shows(Color{0.5f, 0, 0.5f}));
}

TEST_F(RendererTest, PicturesLettersAndAllStylesShareOneCall) {
  auto picture = TwoColours(2, Red, Blue), neighbour = TwoColours(2, Green, Green);
  Add(0, [&](DrawList& list) {
    list.Add(Box(Left), picture, {.clip = Rect{{0, 0}, {20, 64}}});
    // Green turns into a grey of 0.59, its weight in the common luma formula.
    list.Add(Box({{32, 0}, {48, 16}}), neighbour, {.grey = true});
    list.Add(Box({{4, 4}, {8, 8}}, Green), {}, {.additive = true});
    list.Add(Letter{&Font::Named("EN"), 'H', {32, 32, 5}, {30, 0, 0}, {0, 30, 0}, 0, Green, Green});
  });
  Capture();
  EXPECT_EQ(Renderer::Start().DrawCalls(), 1);
  EXPECT_THAT(At(19, 63), Shows(Red));
  EXPECT_THAT(At(0, 0), Shows(Blue));
  EXPECT_THAT(At(20, 63), Shows(Color::Black));
  EXPECT_THAT(At(40, 8), Shows(Color::White * 0.59f));
  EXPECT_THAT(At(6, 6), Shows(Green + Blue));

  // The letter stands sharply on its baseline.
  auto brightest = [&](int y) {
    float most = 0;
    for (int x = 32; x < Side; ++x) most = std::max(most, At(x, y).y);
    return most;
  };
  EXPECT_GT(brightest(32), 0.95f);
  EXPECT_LT(brightest(31), 0.05f);
}

TEST_F(RendererTest, NothingIsLostWhenTheSharedSheetRunsFull) {
  std::vector<Ref<Picture>> pictures{TwoColours(380, Red, Red)};
  // Its pixels go into 119 pictures of their own, so with the red one 120 * 380 * 380, about 17.3
  // million pixels, want a place.
  auto filler = TwoColours(380, Blue, Blue);
  while (pictures.size() < 120) pictures.push_back(Picture::FromImage(filler->Pixels()));
  // Red spans -190 to 190 and the blue ones 32 to 412, so column 8 stays red only if the first
  // picture keeps its pixels when later ones need room.
  Add(0, [&](DrawList& list) {
    for (const auto& picture : pictures)
      list.Add(Box(Rect::Around({picture == pictures[0] ? 0.0f : 222.0f, 0}, {380, 380})), picture);
  });
  for (int frame = 0; frame < 2; ++frame) {
    Capture();
    EXPECT_GT(Renderer::Start().DrawCalls(), 1);
    EXPECT_THAT(At(8, 8), Shows(Red));
    EXPECT_THAT(At(40, 8), Shows(Blue));
  }
}

TEST_F(RendererTest, ATargetIsDrawnUprightOnceAndOnlyWhileItIsShown) {
  auto studio = CameraOn(1);
  studio->target = Picture::RenderTarget(1024, 1024);
  studio->background = Color::Clear;
  auto model = Add(
      0,
      [](DrawList& list) {
        list.Add(Box({{0, 32}, {64, 64}}, Red), {});
      },
      1);
  camera->background = Blue;
  Capture();
  EXPECT_EQ(model->timesAsked, 0);

  Add(0, [&](DrawList& list) {
    list.Uses(studio->target, {32, 64});
    for (Rect place : {Left, Left}) list.Add(Box(place), studio->target);
  });
  Capture();
  EXPECT_EQ(model->timesAsked, 1);
  EXPECT_THAT(At(8, 50), Shows(Red));
  EXPECT_THAT(At(8, 8), Shows(Blue));
  EXPECT_THAT(At(40, 50), Shows(Blue));
}

TEST_F(RendererTest, AFigureOnATargetIsShownAsFarAsItsBonesReach) {
  auto studio = CameraOn(1);
  studio->target = Picture::RenderTarget(Side, Side);
  studio->background = Color::Clear;
  Mesh limb = Plate({{24, 24}, {40, 40}}, 5);
  // Corners 1 and 2 follow the bone that rises by 20. Corner 1 goes from 40 to 60, while corner 2
  // keeps a quarter with the resting bone and goes to 40 + 0.75 * 20 = 55. The points checked
  // below lie just inside or outside this outline, which reaches beyond the unmoved mesh.
  limb.vertices[1].bones = limb.vertices[2].bones = {1, 0};
  limb.vertices[2].secondBoneShare = 0.25f;
  Material green = Plain(Green);
  const Mat4 bones[] = {{}, Mat4::Placing({0, 20, 0}, {})};
  Add(
      0, [&](DrawList& list) { list.Add(limb, green, {}, bones); }, 1);
  Add(0, [&](DrawList& list) {
    list.Uses(studio->target, {Side, Side});
    list.Add(Box(Whole), studio->target);
  });
  Capture();
  for (const auto& [x, y] : {std::pair{24, 24}, {39, 24}, {24, 58}, {39, 53}}) EXPECT_THAT(At(x, y), Shows(Green)) << x;
  for (const auto& [x, y] : {std::pair{22, 24}, {41, 24}, {24, 61}}) EXPECT_THAT(At(x, y), Shows(Color::Black)) << x;
}

TEST_F(RendererTest, AnInsetViewLiesBetweenThePanelsAroundIt) {
  auto inset = CameraOn(1);
  inset->inset = true;
  Mesh plate = Plate(Left, 500);
  Material green = Plain(Green);
  // The sketch also asks for the view in which it is itself drawn, and the renderer has to end
  // this instead of nesting it for ever.
  Add(
      0, [&](DrawList& list) { list.Add(plate, green, {}), list.AddView(*inset); }, 1);
  Add(0, [&](DrawList& list) {
    // The order of the calls decides: the view covers the red box and lies under the blue one.
    // Where it has no mesh, as at 40, the red stays.
    list.Add(Box(Whole, Red), {});
    list.AddView(*inset);
    list.Add(Box({{0, 0}, {16, 64}}, Blue), {});
  });
  Capture();
  EXPECT_THAT(At(8, 8), Shows(Blue));
  EXPECT_THAT(At(24, 8), Shows(Green));
  EXPECT_THAT(At(40, 8), Shows(Red));
}

TEST_F(RendererTest, BonesMoveAMeshAndAMirroredOneKeepsItsFront) {
  Mesh plate = Plate({{0, 0}, {16, 16}}, 5);
  // Each vertex hangs half on bone 1 and half on bone 2, so it rises by 0.5 * 20 + 0.5 * 60 = 40
  // and the plate spans 40 to 56. Tint 2 takes its colour from _Color2 instead of the white.
  for (Mesh::Vertex& vertex : plate.vertices)
    vertex = {.position = vertex.position, .tint = 2, .bones = {1, 2}, .secondBoneShare = 0.5f};
  Material material = Plain(Color::White);
  material.colors["_Color2"] = Green;
  const Mat4 bones[] = {{}, Mat4::Placing({0, 20, 0}, {}), Mat4::Placing({0, 60, 0}, {})};
  Add(0, [&](DrawList& list) {
    list.Add(plate, material, {}, bones);
    // A scale of -1 reverses the winding, so culling would remove the plate unless its front side
    // were swapped too. It lands at 48 to 64 and does not rise, as no bones are passed.
    list.Add(plate, material, Mat4::Placing({64, 0, 0}, {}, {-1, 1, 1}));
  });
  Capture();
  EXPECT_THAT(At(8, 48), Shows(Green));
  EXPECT_THAT(At(8, 8), Shows(Color::Black));
  EXPECT_THAT(At(56, 8), Shows(Green));
}

TEST_F(RendererTest, ShadowsThatOverlapDarkenOnce) {
  camera->object->position = {32, 100, 32};
  camera->object->rotation = Quat::Euler({90, 0, 0});
  camera->background = Color::White;
  Mesh plate = Plate(Left, 0);
  Material shadow = Plain(Color::Black.WithAlpha(0.5f));
  shadow.shading = Shading::Shadow;
  Add(0, [&](DrawList& list) {
    // The two shadows span 0 to 32 and 16 to 48. At 24 they overlap, where blending twice would
    // leave 0.25 instead of 0.5.
    for (float x : {0.0f, 16.0f}) list.Add(plate, shadow, Mat4::Placing({x, 1, 0}, Quat::Euler({90, 0, 0})));
  });
  Capture();
  for (int x : {8, 24, 40}) EXPECT_THAT(At(x, 32), Shows(Color::White * 0.5f)) << x;
  EXPECT_THAT(At(56, 32), Shows(Color::White));
}

TEST_F(RendererTest, AMeshOutOfSightIsSkippedButNotItsShadow) {
  camera->object->position = {32, 100, 32};
  camera->object->rotation = Quat::Euler({90, 0, 0});
  SceneObject::Make()->Add<Lighting>()->light.direction = {-4, -1, 0};
  Mesh plate = Plate(Whole, 0);
  Material red = Plain(Red), shadow = Plain(Blue);
  shadow.shading = Shading::Shadow;
  // Light that falls by 1 goes 4 to the left, so from a height of 80 the shadow moves by 320 and
  // covers 0 to 64. The plate itself begins at 320, out of sight, which leaves one draw call.
  Mat4 farRight = Mat4::Placing({320, 80, 0}, Quat::Euler({90, 0, 0}));
  Add(0, [&](DrawList& list) {
    for (const Material* material : {&red, &shadow}) list.Add(plate, *material, farRight);
  });
  Capture();
  EXPECT_EQ(Renderer::Start().DrawCalls(), 1);
  EXPECT_THAT(At(32, 32), Shows(Blue));
}

TEST_F(RendererTest, PaintedGroundShowsItsTopLayerAndHidesOnlyWhatLiesBehindIt) {
  Mesh grass = Plate(Whole, 10), track = Plate({{0, 0}, {16, 64}}, 10);
  // This adds a second layer at the same depth. The comma colours the copied vertex red before it
  // is pushed, and the indices 4 to 7 reach these four. Coming later in the mesh, the layer shows
  // above the white.
  for (Mesh::Vertex vertex : Plate(Left, 10).vertices) grass.vertices.push_back((vertex.color = Red, vertex));
  grass.indices.insert(grass.indices.end(), {4, 5, 6, 4, 6, 7});
  Mesh above = Plate({{0, 0}, {64, 16}}, 9), below = Plate(Whole, 11);
  Material turf = Plain(Color::White), land = Plain(Blue), green = Plain(Green);
  turf.painted = land.painted = true;
  turf.queue = 2300;
  land.queue = 2200;
  Add(0, [&](DrawList& list) {
    list.Add(grass, turf, {});
    list.Add(track, land, {});
    for (const Mesh* solid : {&above, &below}) list.Add(*solid, green, {});
  });
  PlayFrame();
  EXPECT_THAT(At(8, 40), Shows(Blue));
  EXPECT_THAT(At(24, 40), Shows(Red));
  EXPECT_THAT(At(40, 40), Shows(Color::White));
  EXPECT_THAT(At(24, 8), Shows(Green));
}

TEST_F(RendererTest, AtALowQualityTheWorldBlursInItsPlaceAndKeepsItsLightWhileWidgetsStaySharp) {
  auto world = Make<Camera>(Template::Parse("<camera fieldOfView='90' at='32 32 0' depth='-1' background='#0000ff'/>"));
  world->layers = Layers::Mask(1);
  camera->clears = false;
  // At distance 32 and a field of view of 90 degrees, half the height is 32 units, so here too a
  // unit is a pixel.
  Mesh plate = Plate({{0, 32}, {32, 64}}, 32);
  Material lit;
  lit.colors["_Color"] = Color{0.8f, 0, 0};
  Make(Template::Parse("<lighting rim='#000000'/>"))->layer = 1;
  Add(
      0, [&](DrawList& list) { list.Add(plate, lit, {}); }, 1);
  Add(0, [&](DrawList& list) { list.Add(Box({{41, 0}, {42, 64}}, Green), {}); });
  Capture();
  const Vec3 atHigh = At(16, 48);
  EXPECT_GT(atHigh.x, 0.5f);
  EXPECT_EQ(At(31, 48).z, 0);

  Display::Current().quality = 0;
  Display::Current().sceneShare = 0.26f;  // 16 of 64 lines, as the edge is left out.
  PlayFrame();
  EXPECT_THAT(At(16, 48), Shows(Color{atHigh.x, 0, 0}));
  // Each line of the small picture covers 4 pixels. With centres at 30 and 34, linear blending
  // gives pixel 31, centred at 31.5, a blue share of 1.5 / 4 = 0.375; the capture had none there.
  EXPECT_NEAR(At(31, 48).z, 0.4f, 0.1f);
  EXPECT_THAT(At(16, 16), Shows(Blue));
  EXPECT_THAT(At(41, 48), Shows(Green));
  EXPECT_THAT(At(42, 48), Shows(Blue));
}

TEST_F(RendererTest, AMaskCutsItsOwnQuadsAndNoOthers) {
  Ref<Picture> upperHalf = TwoColours(64, Blue, Color::Black.WithAlpha(0));
  Add(0, [&](DrawList& list) {
    list.Add(Box(Whole, Green), {});
    // Only the alpha of the mask counts: its blue does not tint the red, and its empty lower half
    // lets the green through.
    list.Add(Box(Left, Red), {}, {.mask = upperHalf});
    list.Add(Box({{48, 0}, {64, 64}}, Blue), {});
  });
  Capture();
  EXPECT_THAT(At(8, 56), Shows(Red));
  EXPECT_THAT(At(8, 8), Shows(Green));
  EXPECT_THAT(At(56, 8), Shows(Blue));
}

// Large quads have ways of their own on a software renderer, by what makes their colour.
struct LargeRendererTest : RendererTest {
  static void SetUpTestSuite() { Open(4 * Side); }
};

TEST_F(LargeRendererTest, AFrameLooksLikeACapture) {
  const Rect whole{{0, 0}, {256, 256}}, most{{20, 30}, {230, 220}};
  auto half = TwoColours(256, {0.9f, 0.4f, 0.1f, 0.5f}, {0.2f, 0.8f, 0.3f, 1}), full = TwoColours(256, Red, Blue);
  auto white = TwoColours(8, Color::White, Color::White);
  Image round = half->Pixels();
  for (int i = 0; i < 256 * 256; ++i)
    round.rgba[i * 4 + 3] = Vec2{i % 256 - 128.0f, i / 256 - 128.0f}.Length() < 128 ? 255 : 0;
  auto mask = Picture::FromImage(std::move(round));
  Quad turned = Box(most, {0.3f, 0.5f, 0.9f, 0.6f}), shaded = Box(most);
  for (Vec3& corner : turned.corners)
    corner = Vec3{128, 128, 5} + Quat::Euler({0, 0, 20}) * (corner - Vec3{128, 128, 5});
  shaded.colors = {Red, Green, Green.WithAlpha(0.2f), Red};
  Mesh plate = Plate(most, 5);
  Material steel = Plain({0.4f, 0.5f, 0.6f});

  const std::function<void(DrawList&)> cases[] = {
      [&](DrawList& list) {
        list.Add(Box(most, {0.2f, 0.3f, 0.8f, 0.7f}), white);
      },
      [&](DrawList& list) { list.Add(turned, {}); },
      [&](DrawList& list) {
        list.Add(turned, half), list.Add(Box({{60, 60}, {250, 250}}), half);
      },
      [&](DrawList& list) { list.Add(Box(most), full); },
      [&](DrawList& list) { list.Add(shaded, half); },
      [&](DrawList& list) {
        list.Add(Box(most, {1, 1, 1, 0.4f}), half, {.additive = true});
      },
      [&](DrawList& list) { list.Add(Box(whole), half, {.grey = true, .clip = most}); },
      [&](DrawList& list) {
        list.Add(shaded, full, {.clip = Rect{{40, 50}, {250, 200}}});
      },
      [&](DrawList& list) { list.Add(Box(most, Red), {}, {.mask = mask}); },
      [&](DrawList& list) {
        list.Add(Box(most), full, {.clip = Rect{{40, 50}, {250, 200}}, .mask = mask});
      },
      [&](DrawList& list) {
        list.Add(plate, steel, {});
        list.Add(Box({{0, 0}, {200, 200}}, Green, 9), {}, {.behindSolids = true});
        list.Add(Box({{90, 90}, {250, 250}}, {1, 1, 0, 0.5f}), {});
      },
  };
  size_t now = 0;
  Add(0, [&](DrawList& list) { list.Add(Box(whole, {0.1f, 0.2f, 0.3f}), {}); });
  Add(1, [&](DrawList& list) { cases[now](list); });
  // The capture has to be copied before PlayFrame overwrites the screen image. Every fourth byte,
  // the alpha, is ignored, and a channel counts as different when it is off by more than 6. Of 3 *
  // 256 * 256 = 196608 channels fewer than 6000, about 3 percent, may be so.
  for (; now < std::size(cases); ++now) {
    Capture();
    const Image expected = screen;
    PlayFrame();
    int different = 0;
    for (size_t i = 0; i < screen.rgba.size(); ++i)
      different += i % 4 < 3 && std::abs(screen.rgba[i] - expected.rgba[i]) > 6;
    EXPECT_LT(different, 6000) << "case " << now;  // Edges are smooth in a capture.
  }
}

// Some drivers open every window so, though nobody asks for it.
struct MultisampledWindowTest : RendererTest {
  static void SetUpTestSuite() {
    RendererTest::SetUpTestSuite();
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, 1);
    SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, 4);
    // The attributes count only for windows made after they are set, so the window is opened
    // again. The reset keeps later windows from being multisampled.
    Open(Side);
    SDL_GL_ResetAttributes();
  }
};

TEST_F(MultisampledWindowTest, AFrameWithSmoothEdgesReachesIt) {
  Add(0, [](DrawList& list) { list.Add(Box(Left, Red), {}); });
  // OpenGL ES 3.0 refuses to blit into a multisampled framebuffer, so a finished picture must get
  // into this window another way.
  Gl::ScenePainter().PaintWindow(4);
  ReadWindow();
  EXPECT_THAT(At(8, 8), Shows(Red));
}

TEST_F(RendererTest, WhatTheDriverRefusesIsLogged) {
  ExpectError("OpenGL");
  glEnable(GL_TEXTURE_2D);
}

TEST_F(RendererTest, WhatACurtainHidesIsNotEvenAskedFor) {
  camera->clears = false;
  auto world = CameraOn(1), studio = CameraOn(2);
  world->depth = -1;
  studio->target = Picture::RenderTarget(64, 64);
  auto ground = Add(
           0, [](DrawList&) {}, 1),
       model = Add(
           0, [](DrawList&) {}, 2);
  Add(0, [&](DrawList& list) { list.Add(Box(Left), studio->target); });
  Color curtain = Blue;
  // The curtain reaches one unit beyond each edge and so covers the window fully. The callback
  // reads its place and colour anew at each capture.
  Rect place{{-1, -1}, {65, 65}};
  Add(1, [&](DrawList& list) { list.Add(Box(place, curtain), {}); });
  Capture();
  EXPECT_EQ(ground->timesAsked + model->timesAsked, 0);
  EXPECT_THAT(At(8, 8), Shows(Blue));

  curtain.a = 0.9f;
  Capture();
  // At an alpha of 0.9 the world and the target show through, so both sketches are asked once.
  // They are asked again when the curtain is solid but ends at 60, short of 64.
  EXPECT_EQ(ground->timesAsked + model->timesAsked, 2);
  curtain.a = 1;
  place.max.x = 60;
  Capture();
  EXPECT_EQ(ground->timesAsked + model->timesAsked, 4);
}

TEST(RecentPicturesTest, WhatWasDrawnLongestAgoGoesFirst) {
  static_assert(RecentPictures::MostPixels / (2048 * 3072) == 2);
  RecentPictures recent;
  auto draw = [&](const char* name) {
    Ref<Picture> picture = Picture::StandIn(name, 2048, 3072);
    recent.Keep(picture);
    recent.Trim();
    return Weak<Picture>(picture);
  };
  Weak<Picture> drawnTwice = draw("a"), drawnOnce = draw("b");
  // Drawing a again makes b the oldest. With c there are three pictures where two have room, so b
  // goes; the weak references do not keep it.
  draw("a");
  draw("c");
  EXPECT_TRUE(drawnTwice);
  EXPECT_FALSE(drawnOnce);
}

TEST_F(RendererTest, AFrameGoesOnWithoutAPictureThatACaptureWaitsFor) {
  std::latch mayBePainted(1);
  // The work runs on another thread and stops at the latch, so the test decides when the picture
  // is ready. On the thread of the frame it would hang the first PlayFrame.
  const Ref<Picture> backdrop = Picture::Painted("Backdrop", 300, 300, [&]() -> Picture::Work {
    return [&mayBePainted, image = TwoColours(300, Red, Red)->Pixels()] {
      mayBePainted.wait();
      return image;
    };
  });
  Add(0, [](DrawList& list) { list.Add(Box(Whole, Blue), {}); });
  Add(1, [&](DrawList& list) { list.Add(Box(Whole), backdrop); });
  PlayFrame();
  EXPECT_THAT(At(9, 9), Shows(Blue));
  EXPECT_TRUE(Renderer::Start().AwaitsPictures());

  // This has to come before Capture, which waits for the picture and would otherwise never return.
  mayBePainted.count_down();
  Capture();
  EXPECT_THAT(At(9, 9), Shows(Red));
  PlayFrame();
  EXPECT_THAT(At(9, 9), Shows(Red));
  EXPECT_FALSE(Renderer::Start().AwaitsPictures());
}

TEST_F(RendererTest, PicturesAreMadeReadyBehindACurtain) {
  std::latch mayBePainted(1);
  std::atomic<int> painted = 0;
  const auto slow = [&] {
    return Picture::Painted("Slow", 300, 300, [&]() -> Picture::Work {
      return [&] {
        mayBePainted.wait();
        ++painted;
        return Image::Blank(300, 300);
      };
    });
  };
  const Mesh plate = Plate(Whole, 5);
  Material ground = Plain(Color::White);
  ground.textures["_MainTex"] = slow();
  const Ref<Picture> panel = slow(), mask = slow();
  Add(0, [&](DrawList& list) {
    list.Add(plate, ground, {});
    list.Add(Box(Whole), panel, {.mask = mask});
  });
  Add(1, [](DrawList& list) { list.Add(Box(Whole, Blue), {}); });
  PlayFrame();
  EXPECT_FALSE(Renderer::Start().AwaitsPictures()) << "no frame needs what is covered";

  // The first call finds the works still held by the latch and returns false without waiting. It
  // is then repeated until the texture, the panel and the mask are done, each painted once.
  EXPECT_FALSE(Renderer::PreparePictures());
  mayBePainted.count_down();
  while (!Renderer::PreparePictures()) std::this_thread::yield();
  EXPECT_EQ(painted, 3);
}

TEST_F(RendererTest, APictureThatWasShownIsKeptWithItsMask) {
  Ref<Picture> portrait = TwoColours(20, Red, Red), mask = TwoColours(20, Color::White, Color::White);
  const std::vector<Weak<Picture>> shown{portrait, mask};
  // The callback holds both pictures by value, so once the card is destroyed and the local
  // references are cleared, the test owns neither of them and the renderer has to.
  const Ref<SceneObject> card =
      Add(0, [portrait, mask](DrawList& list) { list.Add(Box(Whole), portrait, {.mask = mask}); })->object;
  PlayFrame();
  card->DestroyNow();
  portrait = mask = {};
  PlayFrame();
  for (const Weak<Picture>& picture : shown) EXPECT_TRUE(picture);
}

TEST_F(RendererTest, WhatMayComeNextIsPaintedOnceTheScreenLacksNothing) {
  std::latch mayBePainted(1);
  const Ref<Picture> backdrop = Picture::Painted("Backdrop", 300, 300, [&]() -> Picture::Work {
    return [&] { return mayBePainted.wait(), Image::Blank(300, 300); };
  });
  Add(0, [&](DrawList& list) { list.Add(Box(Whole), backdrop); });
  Ref<Picture> flag = Picture::Named("Texture/WorldFlags/JP");
  Renderer::PaintAhead({"Texture/WorldFlags/FR"});
  // An unknown name in the list must not keep the next one from being painted.
  Renderer::PaintAhead({"No such picture", flag->name});
  // Fifty frames give the flag ample time to be painted too early, while the backdrop on the
  // screen is still missing.
  for (int frame = 0; frame < 50; ++frame) PlayFrame();
  EXPECT_FALSE(flag->IsPainted());

  mayBePainted.count_down();
  while (!flag->IsPainted()) PlayFrame();
  PlayFrame();
  const Weak<Picture> ahead = std::exchange(flag, {});
  EXPECT_TRUE(ahead);
}

TEST_F(RendererTest, OnlyAnAppWithARendererAsksItsDrawables) {
  Renderer::Start().drawsFrames = true;
  auto drawn = Add(0, [](DrawList&) {});
  RunFrames(2);
  EXPECT_EQ(drawn->timesAsked, 2);

  App headless;
  App::Enter in(headless);
  // A camera is there, so it is the missing renderer, not a missing view, that leaves the sketch
  // unasked.
  CameraOn(0);
  auto sketch = Add(0, [](DrawList&) {});
  headless.Frame();
  EXPECT_EQ(Renderer::CaptureScreen().width, 1600);
  EXPECT_EQ(sketch->timesAsked, 0);
}

}  // namespace
