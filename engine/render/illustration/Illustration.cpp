/*
 * Paints a mesh into an image on the processor. Add gathers meshes and their pictures into one
 * list, and Paint hands the whole to a short-lived Illustrator. Its constructor projects the
 * vertices, groups them into patches and fills two depth maps, one from the eye and one from the
 * light. Painting then goes row by row: ink is worked out first from steps in the eye's map, then
 * each pixel shades the triangles found there and mixes the ink in.
 */
#include "engine/render/illustration/Illustration.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "engine/render/illustration/DepthMap.h"

namespace {

using Rgb = float __attribute__((ext_vector_type(4)));

constexpr int Fine = 2;  // Samples along a pixel's side.
constexpr float NearestSeen = 0.05f;
// In metres: a step in depth that gets a line, and one that lets the light from behind through.
constexpr float InkedStep = 0.016f, RimGap = 0.07f;
// As shares of the picture's side.
constexpr float LineWidth = 0.003f, OutlineWidth = 0.0065f, RimWidth = 0.019f;
constexpr Rgb InkColor{0.045f, 0.04f, 0.11f, 1};

// What multiplies a colour in the shade, and where the surface turns right away. Skin, wood and leather stay warm.
constexpr Rgb CoolShade{0.68f, 0.7f, 0.87f, 1}, CoolDepths{0.48f, 0.49f, 0.71f, 1};
constexpr Rgb WarmShade{0.83f, 0.68f, 0.7f, 1}, WarmDepths{0.68f, 0.51f, 0.58f, 1};

// With shadeFrom 0.36 and softness 0.06, light sets in where the normal's dot product with the
// light is 0.3 and is full at 0.42. The shine rises from shineFrom to shineFull in the same way,
// and `shine` is its greatest strength.
struct Tones {
  float shadeFrom;  // How far it must face the light to be lit,
  float softness;   // give or take this.
  float shine, shineFrom, shineFull;
};

// By finish.
constexpr Tones FinishTones[] = {{0.36f, 0.06f, 0.07f, 0.84f, 1},
                                 {0.2f, 0.08f, 0.07f, 0.86f, 1},
                                 {0.36f, 0.05f, 0.15f, 0.94f, 0.965f},
                                 {0.36f, 0.05f, 0.66f, 0.975f, 0.988f}};

Rgb RgbOf(Color color) { return {color.r, color.g, color.b, 1}; }
Rgb Between(Rgb from, Rgb to, float share) { return from + (to - from) * share; }

float Ramp(float from, float to, float value) { return SmoothStep(InverseLerp(from, to, value)); }

// The small term keeps a zero vector from dividing by 0: it stays zero.
Vec3 Unit(Vec3 v) { return v * (1 / std::sqrt(Dot(v, v) + 1e-12f)); }

// Blends the four nearest pixels. Rows run down while uv.y runs up, hence 1 - uv.y. In a picture 4
// wide, uv.x 0.5 gives x 1.5, halfway between columns 1 and 2. Past an edge the edge pixel
// repeats. The picture needs at least one pixel, or the clamps have no valid range.
Rgb Sampled(const Image& picture, Vec2 uv) {
  using Channels = uint8_t __attribute__((ext_vector_type(4)));
  const float x = std::clamp(uv.x * picture.width - 0.5f, 0.f, picture.width - 1.f);
  const float y = std::clamp((1 - uv.y) * picture.height - 0.5f, 0.f, picture.height - 1.f);
  const int left = static_cast<int>(x), top = static_cast<int>(y);
  const auto at = [&](int right, int down) {
    Channels bytes;
    __builtin_memcpy(
        &bytes, picture.At(std::min(left + right, picture.width - 1), std::min(top + down, picture.height - 1)), 4);
    return __builtin_convertvector(bytes, Rgb);
  };
  return Between(Between(at(0, 0), at(1, 0), x - left), Between(at(0, 1), at(1, 1), x - left), y - top) / 255;
}

// For each vertex, one number that all vertices joined to it share.
std::vector<uint32_t> Patches(const Mesh& mesh) {
  std::vector<uint32_t> patches(mesh.vertices.size());
  std::iota(patches.begin(), patches.end(), 0);
  // Follows the links to the vertex that stands for the whole patch, and shortens the path on the
  // way so that later searches are quick.
  const auto root = [&](uint32_t vertex) {
    while (patches[vertex] != vertex) vertex = patches[vertex] = patches[patches[vertex]];
    return vertex;
  };
  // Joins each corner to the first corner of its triangle. Triangles 0 1 2 and 2 3 4 share vertex
  // 2, so all five end up with one number. Vertices that merely lie at the same place are not
  // joined.
  for (size_t i = 0; i < mesh.indices.size(); i++) patches[root(mesh.indices[i])] = root(mesh.indices[i - i % 3]);
  // Leaves the final number in every entry, so that Pixel can compare patches without a search.
  for (uint32_t i = 0; i < patches.size(); i++) patches[i] = root(i);
  return patches;
}

// Keeps the order of the vertices, so the mesh's indices fit the result as well.
template <class Place>
std::vector<Vec3> Placed(const Mesh& mesh, Place place) {
  std::vector<Vec3> points;
  points.reserve(mesh.vertices.size());
  for (const Mesh::Vertex& vertex : mesh.vertices) points.push_back(place(vertex.position));
  return points;
}

// The mesh as the main light sees it.
class CastShadows {
 public:
  // The light's direction must not be parallel to Vec3::Up, or `right` would be zero and the map
  // would collapse.
  CastShadows(const Mesh& mesh, Vec3 middle, Vec3 toLight)
      : middle(middle),
        toLight(toLight),
        right(Unit(Cross(toLight, Vec3::Up))),
        down(Cross(toLight, right)),
        map(Side, Placed(mesh, [this](Vec3 point) { return OnMap(point); }), mesh.indices) {}

  // 0 in a shadow, 1 outside.
  float LightAt(Vec3 point, Vec3 normal) const {
    // The point is moved off its surface along the normal, and Lift is added once more along the
    // light in the comparison below.
    const Vec3 at = OnMap(point + normal * Lift);
    const int left = static_cast<int>(std::floor(at.x)) - 1, top = static_cast<int>(std::floor(at.y)) - 1;
    const float across = at.x - left - 1, along = at.y - top - 1;
    // The weights soften the shadow's edge as the point moves between cells. At x 10.25 the cells
    // 9, 10 and 11 count 0.75, 1 and 0.25. Each direction adds up to 2, so `lit` goes from 0 to 4.
    // Empty cells and those off the map hold 0 and so count as lit.
    const float columns[] = {1 - across, 1, across}, rows[] = {1 - along, 1, along};
    float lit = 0;
    for (int y = 0; y < 3; y++) {
      for (int x = 0; x < 3; x++) lit += map.NearnessAt(left + x, top + y) < at.z + Lift ? columns[x] * rows[y] : 0;
    }
    return Ramp(0.6f, 3.4f, lit);
  }

 private:
  static constexpr int Side = 384;
  // A cell is about 4 mm wide. Distance keeps z above 0 for anything less than 10 m behind the
  // middle, since DepthMap leaves out triangles that reach 0.
  static constexpr float Width = 1.6f, Distance = 10;
  static constexpr float Lift = 0.008f;  // Keeps a surface out of its own shadow.

  // A parallel view, so z changes evenly as DepthMap demands. The middle itself lands at 192, 192
  // with z 10.
  Vec3 OnMap(Vec3 point) const {
    const Vec3 off = point - middle;
    return {(Dot(off, right) / Width + 0.5f) * Side, (Dot(off, down) / Width + 0.5f) * Side,
            Distance + Dot(off, toLight)};
  }

  // The order matters: the map is filled through OnMap, which reads the four vectors, so they must
  // be declared before it.
  Vec3 middle, toLight, right, down;
  DepthMap map;
};

}  // namespace

class Illustrator {
 public:
  // The rim light's x is opposite in sign to the main light's. toShine lies halfway between the
  // light and the way back to the eye, so a normal along it mirrors the light to the eye.
  Illustrator(const Illustration& scene, int side)
      : scene(scene),
        grid(side * Fine),
        toLight(Unit({0.6f * scene.litSide, 0.44f, -0.66f})),
        toShine(Unit(toLight - Vec3::Forward)),
        toRim(Unit({-0.86f * scene.litSide, 0.36f, 0.3f})),
        points(Placed(scene.mesh, [this](Vec3 point) { return OnGrid(point); })),
        patches(Patches(scene.mesh)),
        seen(grid, points, scene.mesh.indices),
        shadows(scene.mesh, scene.subject, toLight) {}

  Image Paint() const {
    Image image = Image::Blank(grid / Fine, grid / Fine);
    std::array<std::vector<float>, Fine> inks;
    for (int y = 0; y < image.height; y++) {
      // Both sample rows of a pixel row need their ink before Pixel reads them.
      for (int i = 0; i < Fine; i++) InkRow(y * Fine + i, inks[i]);
      for (int x = 0; x < image.width; x++) Store(image.At(x, y), Pixel(x * Fine, y * Fine, inks));
    }
    return image;
  }

 private:
  Vec3 OnGrid(Vec3 point) const {
    // A nearness of 0 makes DepthMap leave out every triangle with this corner, so nothing at or
    // behind the eye is drawn.
    if (point.z < NearestSeen) return {};
    const Vec3 at = scene.Project(point);
    // The depth is kept as 1 / z because that, unlike z itself, changes evenly across the picture.
    return {(at.x + 0.5f) * grid, (at.y + 0.5f) * grid, 1 / point.z};
  }

  // Raises each of a row's values to the greatest nearness on a ring round its sample.
  void Spread(std::vector<float>& row, int y, float radius) const {
    // For a picture of side 512 the grid is 1024, so LineWidth gives a ring of radius 3 with its
    // slanted points 2 across and 2 down.
    const int far = std::max(1, static_cast<int>(std::lround(radius * grid)));
    const int slant = static_cast<int>(std::lround(far * 0.7f));
    const std::pair<int, int> ring[] = {{far, 0},       {-far, 0},       {0, far},        {0, -far},
                                        {slant, slant}, {-slant, slant}, {slant, -slant}, {-slant, -slant}};
    for (const auto& [right, down] : ring) {
      if (y + down < 0 || y + down >= grid) continue;
      // One of the two starts is shifted, so that from[x] is the sample `right` places away from
      // to[x] and neither leaves its row.
      const float* from = seen.nearness.data() + (y + down) * grid + std::max(right, 0);
      float* to = row.data() + std::max(-right, 0);
      for (int x = 0, count = grid - std::abs(right); x < count; x++) to[x] = to[x] > from[x] ? to[x] : from[x];
    }
  }

  // How much ink each sample of a row gets: it lies just outside whatever stands in front.
  void InkRow(int y, std::vector<float>& ink) const {
    std::vector<float> close(grid), wide(grid);
    Spread(close, y, LineWidth);
    Spread(wide, y, OutlineWidth);
    const float* own = seen.nearness.data() + y * grid;
    ink.resize(grid);
    for (int x = 0; x < grid; x++) {
      // A difference of nearness divided by both nearnesses is a difference of depth in metres, so
      // step / inked counts InkedSteps. A gap of 16 mm gives 1 and ink 0.3; ink starts at about 11
      // mm and stops growing at about 25 mm.
      const float step = close[x] - own[x], inked = InkedStep * close[x] * own[x];
      if (own[x] == 0) {
        // Outside the figure the ink is full and reaches as far as the wider ring. The close ring
        // is asked too, as a ring of eight points can step over something thin.
        ink[x] = close[x] + wide[x] > 0;
      } else {
        ink[x] = step > 0.7f * inked ? std::min(step / inked - 0.7f, 0.86f) : 0;
      }
    }
  }

  // Its colours are multiplied by its alpha. Samples on one patch share one colour.
  Rgb Pixel(int left, int top, const std::array<std::vector<float>, Fine>& inks) const {
    Rgb sum = 0, color = 0;
    uint32_t colored = ~0u;
    for (int i = 0; i < Fine * Fine; i++) {
      const int x = left + i % Fine, y = top + i / Fine;
      const float ink = inks[i / Fine][x];
      const int32_t triangle = seen.triangles[y * grid + x];
      if (triangle == DepthMap::Nothing) {
        sum += InkColor * ink;
        continue;
      }
      const uint32_t* corners = &scene.mesh.indices[triangle * 3];
      // Only the last patch's colour is remembered, so the surface is shaded again just when the
      // patch changes from one sample to the next.
      if (colored != patches[corners[0]]) {
        colored = patches[corners[0]];
        color = Shade(corners, x, y);
      }
      // Over a surface the ink takes a fifth of that surface's darkened colour.
      sum += Between(color, Between(InkColor, color * color, 0.2f), ink);
    }
    return sum / (Fine * Fine);
  }

  Rgb Shade(const uint32_t* corners, int x, int y) const {
    const Vec3 &a = points[corners[0]], &b = points[corners[1]], &c = points[corners[2]];
    const auto facing = [&](const Vec3& p, const Vec3& q) {
      // Twice the area between the sample's middle and an edge. The lower limit keeps the weights
      // above 0 when the middle lies on an edge.
      return std::max((p.x - x - 0.5f) * (q.y - y - 0.5f) - (p.y - y - 0.5f) * (q.x - x - 0.5f), 1e-6f);
    };
    // Multiplying by nearness undoes the perspective. Halfway on the grid between corners at 1 m
    // and 3 m, the shares are 0.75 and 0.25, which is a depth of 1.5 m.
    const float weights[] = {facing(b, c) * a.z, facing(c, a) * b.z, facing(a, b) * c.z};
    const float whole = 1 / (weights[0] + weights[1] + weights[2]);
    Vec3 position, normal;
    Vec2 uv;
    Rgb color = 0;
    for (int i = 0; i < 3; i++) {
      const Mesh::Vertex& corner = scene.mesh.vertices[corners[i]];
      position += corner.position * (weights[i] * whole);
      normal += corner.normal * weights[i];
      uv += corner.uv * (weights[i] * whole);
      color += RgbOf(corner.color) * (weights[i] * whole);
    }
    normal = Unit(normal * whole);
    // Picture and finish are read from the first corner alone, so a triangle cannot blend two of
    // them.
    const Mesh::Vertex& first = scene.mesh.vertices[corners[0]];
    color = Lit(color * Sampled(scene.pictures[first.tint], uv), FinishTones[+first.finish], position, normal);
    // The light is on the subject, and fades below it.
    color *= Between(Rgb(1), CoolShade, Ramp(0.2f, 0.85f, scene.subject.y - position.y));
    color = WithRim(color, normal, x, y, position.z);
    // The picture's alpha was multiplied in above. A surface is opaque whatever it held.
    color.a = 1;
    return color;
  }

  Rgb Lit(Rgb color, const Tones& tones, Vec3 position, Vec3 normal) const {
    const float toward = Dot(normal, toLight);
    float light = Ramp(tones.shadeFrom - tones.softness, tones.shadeFrom + tones.softness, toward);
    // Surfaces turned away from the light are dark already and need no look at the shadow map.
    if (light > 0) light *= shadows.LightAt(position, normal);
    // A colour counts as warm by how far its red exceeds its blue.
    const float warmth = Ramp(0.08f, 0.22f, color.r - color.b);
    const Rgb shade = color * Between(Between(CoolDepths, WarmDepths, warmth), Between(CoolShade, WarmShade, warmth),
                                      Ramp(-0.3f, -0.06f, toward));
    // The lit side is not quite flat, and even black shows its form.
    const Rgb sunny = color * (0.9f + 0.15f * toward) + Rgb{0.06f, 0.05f, 0.04f, 0} * toward;
    // Multiplied by the light, so that nothing shines in a shadow.
    const float shine = tones.shine * light * Ramp(tones.shineFrom, tones.shineFull, Dot(normal, toShine));
    return Between(Between(shade, sunny, light), Rgb{1, 0.98f, 0.93f, 1}, shine);
  }

  Rgb WithRim(Rgb color, Vec3 normal, int x, int y, float depth) const {
    const float toward = Ramp(0.26f, 0.42f, Dot(normal, toRim));
    if (toward == 0) return color;
    const float reach = RimWidth * grid;
    float open = 0;
    for (float share : {0.7f, 0.85f, 1.f}) {
      // Looks past the surface towards the rim light; y is subtracted because rows run down.
      const float beyond =
          seen.NearnessAt(x + static_cast<int>(toRim.x * reach * share), y - static_cast<int>(toRim.y * reach * share));
      // True where there is nothing, or something more than RimGap deeper. At a depth of 2 m, a
      // thing at 2.05 m blocks the light and one at 2.1 m lets it through.
      if (beyond * (depth + RimGap) < 1) open += 1.f / 3;
    }
    const Rgb rim = RgbOf(scene.rim);
    // The faint first part shows even where the way is blocked; the strong one needs an open way
    // and follows the rim's alpha.
    return Between(color + rim * (1 - color) * (0.12f * toward), rim, 0.85f * toward * open * scene.rim.a);
  }

  static void Store(uint8_t* pixel, Rgb color) {
    // A pixel without colour stays as Blank left it, and the division below never meets an alpha
    // of 0.
    if (color.a <= 0) return;
    for (int i = 0; i < 3; i++) pixel[i] = static_cast<uint8_t>(std::clamp(color[i] / color.a, 0.f, 1.f) * 255 + 0.5f);
    pixel[3] = static_cast<uint8_t>(std::min(color.a, 1.f) * 255 + 0.5f);
  }

  const Illustration& scene;
  // The members from here on are initialised in this order, and the later ones use the earlier:
  // the points need the grid, `seen` needs the points, and the shadows need toLight.
  const int grid;
  const Vec3 toLight, toShine, toRim;
  const std::vector<Vec3> points;
  const std::vector<uint32_t> patches;
  const DepthMap seen;
  const CastShadows shadows;
};

void Illustration::Add(const Mesh& triangles, Image picture) {
  // The indices go first, while the count of vertices is still the old one: after 100 vertices, a
  // new index 0 becomes 100. In the same way `tint` is taken before the picture is added.
  for (uint32_t index : triangles.indices) mesh.indices.push_back(index + mesh.vertices.size());
  for (const Mesh::Vertex& vertex : triangles.vertices) mesh.vertices.emplace_back(vertex).tint = pictures.size();
  pictures.push_back(std::move(picture));
}

Vec3 Illustration::Project(Vec3 point) const {
  // The limit avoids dividing by 0 or a negative depth. With zoom 1, a metre at 2 m fills half the
  // picture.
  const float metre = zoom / std::max(point.z, NearestSeen);
  return {centre.x + point.x * metre, centre.y - point.y * metre, metre};
}

Image Illustration::Paint(int side) const { return Illustrator(*this, side).Paint(); }
