/*
 * Paints small meshes on a blank sheet of 200 by 200 pixels and checks single pixels for depth,
 * outline, shadow, picture direction and clipping. Square builds the meshes, and PaintMeshes hands
 * them to a new Illustration in the given order.
 */
#include <gtest/gtest.h>

#include "engine/render/illustration/Illustration.h"

namespace {

constexpr int PaperSide = 200;

// Faces the eye. Seen from a metre away, a metre fills the picture.
Mesh Square(Vec3 middle, float width, Color color = {}) {
  Mesh mesh{.indices = {0, 1, 2, 0, 2, 3}};
  for (Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
    // The corner doubles as the place in the picture, with zero at the lower left.
    mesh.vertices.push_back({middle + ToVec3(corner - Vec2{0.5f, 0.5f}) * width, -Vec3::Forward, corner, color});
  }
  return mesh;
}

Image PaintMeshes(std::initializer_list<Mesh> meshes, const Image& picture = {1, 1, {255, 255, 255, 255}}) {
  Illustration scene;
  scene.subject = {0, 0, 1};
  for (const Mesh& mesh : meshes) scene.Add(mesh, picture);
  return scene.Paint(PaperSide);
}

TEST(Illustration, TheNearestSurfaceShowsWhateverTheOrderAndHasALineRoundIt) {
  // At 200 pixels per metre the wall spans 20 to 180. The plate, at half the distance, spans 0.1 /
  // 0.5 * 200 = 40 pixels, from 80 to 120. Pixels 79 and 19 lie just outside them, in the outline.
  const Mesh wall = Square({0, 0, 1}, 0.8f, Color::Hex(0xff0000));
  const Mesh plate = Square({0, 0, 0.5f}, 0.1f, Color::Hex(0x00ff00));
  for (const Image& image : {PaintMeshes({wall, plate}), PaintMeshes({plate, wall})}) {
    EXPECT_GT(image.At(100, 100)[1], 230);
    EXPECT_GT(image.At(40, 100)[0], 230);
    EXPECT_LT(image.At(79, 100)[0], 200) << "beside the plate";
    EXPECT_EQ(image.At(19, 100)[3], 255) << "beside the wall";
    EXPECT_LT(image.At(19, 100)[0], 40);
    EXPECT_EQ(image.At(15, 100)[3], 0);
    for (int i = 22; i < 178; i++) ASSERT_EQ(image.At(i, PaperSide - 1 - i)[3], 255) << "a crack between two triangles";
  }
}

TEST(Illustration, AShadowFallsAwayFromTheLight) {
  const Image image = PaintMeshes({Square({0, 0, 1}, 0.8f), Square({0, 0, 0.8f}, 0.1f)});
  // The light comes from the upper left, so the shadow lands at the lower right.
  EXPECT_GT(image.At(64, 74)[0], 240);
  EXPECT_LT(image.At(136, 126)[0], 200);
}

TEST(Illustration, APictureLiesUpright) {
  const Image redOverBlue{1, 2, {255, 0, 0, 255, 0, 0, 255, 255}};
  const Image image = PaintMeshes({Square({0, 0, 1}, 0.8f)}, redOverBlue);
  EXPECT_GT(image.At(100, 30)[0], 230);
  EXPECT_LT(image.At(100, 170)[0], 40);
}

TEST(Illustration, WhatIsBehindTheEyeOrFarOutsideDoesNoHarm) {
  Mesh throughTheEye = Square({0, 0, 1}, 1);
  // Both triangles use corner 0, so neither lies wholly before the eye.
  throughTheEye.vertices[0].position.z = -1;
  const Image empty =
      PaintMeshes({Square({0, 0, -1}, 1), Square({1e9f, 0, 1}, 1), Square({0, 0, 1}, 0), throughTheEye});
  EXPECT_EQ(empty.rgba, Image::Blank(PaperSide, PaperSide).rgba);
  EXPECT_EQ(PaintMeshes({Square({0, 0, 0.1f}, 1000)}).At(0, 0)[3], 255);
}

}  // namespace
