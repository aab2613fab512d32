/*
 * Builds triangle meshes for boxes, cards, turned and swept profiles and filled outlines, and puts
 * meshes together. Lathe and Sweep only lay out stations; Skin then sets the profile at each one,
 * and Stitch joins the rows. Polygon closes a flat outline with Filled and adds walls made by
 * Sweep. The winding stays open until Append, which compares each triangle with its normals, turns
 * it where they disagree and drops it if it has no area. Join does none of this.
 */
#include "engine/world/modelling/Shapes.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/base/Numbers.h"

namespace Modelling {
namespace {

constexpr float CosineOfEdge = 0.64f;  // 50 degrees

// A place along a lathe or sweep at which the profile stands.
struct Station {
  // `outward` may be longer than 1: Skin stretches the profile's width by it, but normalizes it
  // for the normals.
  Vec3 origin, outward;
  float u;
};

constexpr Vec3 OnGround(Vec2 point, float height = 0) { return {point.x, height, point.y}; }
constexpr Vec2 LeftOf(Vec2 direction) { return {-direction.y, direction.x}; }
constexpr float Turn(Vec2 a, Vec2 b, Vec2 c) { return Dot(LeftOf(b - a), c - a); }  // Positive to the left.

// Joins the last rows * columns vertices.
void Stitch(Mesh& mesh, uint32_t rows, uint32_t columns) {
  // Counted back from the end, so the rows must be the mesh's newest vertices. Two rows of two
  // give the triangles 0, 2, 3 and 0, 3, 1.
  uint32_t first = mesh.vertices.size() - rows * columns;
  for (uint32_t row = 0; row + 1 < rows; ++row) {
    for (uint32_t column = 0; column + 1 < columns; ++column) {
      uint32_t a = first + row * columns + column, b = a + columns;
      mesh.indices.insert(mesh.indices.end(), {a, b, b + 1, a, b + 1, a + 1});
    }
  }
}

// Zero beyond the ends.
Vec2 NormalOfStretch(const Profile& profile, size_t from) {
  // Skin also asks for `i - 1` at i = 0, which wraps round to the largest size_t and ends here.
  if (from >= profile.size() - 1) return {};
  return LeftOf(profile[from + 1].place - profile[from].place).Normalized();
}

// `facing` is 1 for a front on the profile's left, -1 for one on its right.
Mesh Skin(const Profile& profile, const std::vector<Station>& stations, float facing) {
  Mesh mesh;
  auto addRow = [&](const ProfilePoint& point, Vec2 normal, float v) {
    for (const Station& at : stations) {
      mesh.vertices.push_back({at.origin + at.outward * point.place.x + Vec3::Up * point.place.y,
                               (at.outward.Normalized() * normal.x + Vec3::Up * normal.y) * facing,
                               {at.u, v},
                               point.color});
    }
  };

  float v = 0;
  for (size_t i = 0; i + 1 < profile.size(); ++i) {
    Vec2 own = NormalOfStretch(profile, i);
    if (own == Vec2()) continue;
    auto isRound = [&](Vec2 other) { return Dot(own, other) > CosineOfEdge; };
    auto meeting = [&](Vec2 other) { return isRound(other) ? (own + other).Normalized() : own; };
    // After a round bend, the last row of the stretch before serves this one too, with the normal
    // between both. At the start or after an edge, the place gets a row with this stretch's own
    // normal. A straight cylinder, all right angles, so has six rows for its four points.
    if (!isRound(NormalOfStretch(profile, i - 1))) addRow(profile[i], own, v);
    v += Distance(profile[i].place, profile[i + 1].place);
    addRow(profile[i + 1], meeting(NormalOfStretch(profile, i + 1)), v);
    Stitch(mesh, 2, stations.size());
  }
  return mesh;
}

// Whether the corner can be cut off an outline that runs anticlockwise.
bool IsEar(const Path& outline, uint32_t a, uint32_t b, uint32_t c, const std::vector<uint32_t>& left) {
  // A turn of zero passes, so straight or repeated points are cut off too, as triangles without an
  // area.
  if (Turn(outline[a], outline[b], outline[c]) < 0) return false;
  return std::ranges::none_of(left, [&](uint32_t other) {
    Vec2 p = outline[other];
    if (p == outline[a] || p == outline[b] || p == outline[c]) return false;
    // A point on the new edge from c to a prevents the cut; one on either of the old edges does
    // not.
    return Turn(outline[a], outline[b], p) > 0 && Turn(outline[b], outline[c], p) > 0 &&
           Turn(outline[c], outline[a], p) >= 0;
  });
}

Mesh Filled(const Path& outline, float height, Vec3 normal) {
  Mesh mesh;
  std::vector<uint32_t> left;
  for (Vec2 point : outline) {
    left.push_back(mesh.vertices.size());
    mesh.vertices.push_back({OnGround(point, height), normal, point});
  }
  // Each cut takes one corner, so n points give n - 2 triangles. `tries` starts again after a cut;
  // a whole round without one ends in failure.
  for (size_t at = 0, tries = 0; left.size() > 2; ++at) {
    if (++tries > left.size()) Fail("the outline crosses itself");
    at %= left.size();
    uint32_t a = left[(at + left.size() - 1) % left.size()], b = left[at], c = left[(at + 1) % left.size()];
    if (!IsEar(outline, a, b, c, left)) continue;
    mesh.indices.insert(mesh.indices.end(), {a, b, c});
    left.erase(left.begin() + at);
    tries = 0;
  }
  return mesh;
}

// The side of a box that faces -z.
Mesh BoxSide(Vec3 half, float rounding) {
  Vec3 core = half - Vec3::One * rounding;
  auto steps = [&](float outer, float inner) {
    return rounding > 0 ? std::vector{-outer, -inner, inner, outer} : std::vector{-outer, outer};
  };
  Mesh mesh;
  for (float y : steps(half.y, core.y)) {
    for (float x : steps(half.x, core.x)) {
      // The nearest point of the core, which is the box less its rounding; the vertex lies
      // `rounding` away from it along the normal. With half = 1 and rounding = 0.2, a corner goes
      // from 0.8 to 0.8 + 0.2 / √3, about 0.92 on each axis, where three sides meet.
      Vec3 inner{Clamp(x, -core.x, core.x), Clamp(y, -core.y, core.y), -core.z};
      Vec3 normal = rounding > 0 ? (Vec3{x, y, -half.z} - inner).Normalized() : -Vec3::Forward;
      mesh.vertices.push_back({inner + normal * rounding, normal, {x + half.x, y + half.y}});
    }
  }
  uint32_t count = rounding > 0 ? 4 : 2;
  Stitch(mesh, count, count);
  return mesh;
}

}  // namespace

Mesh Box(Vec3 size, float rounding) {
  Vec3 half = size / 2;
  // A larger rounding would give the core a negative size.
  rounding = std::min({rounding, half.x, half.y, half.z});
  Mesh mesh;
  for (Vec3 degrees : {Vec3{}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {270, 0, 0}}) {
    Quat turn = Quat::Euler(degrees);
    // The box's measures along the side's own axes, before it is turned. For half = (1, 2, 3) and
    // 90 degrees about y they are (3, 2, 1), once the signs are dropped.
    Vec3 seen = turn.Inverse() * half;
    Mesh side = BoxSide({std::fabs(seen.x), std::fabs(seen.y), std::fabs(seen.z)}, rounding);
    Transform(side, Mat4::Placing({}, turn));
    Append(mesh, side);
  }
  return mesh;
}

Mesh Card(Vec2 size) {
  Mesh mesh;
  for (Vec2 uv : {Vec2{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
    mesh.vertices.push_back({ToVec3(uv * size - size / 2), -Vec3::Forward, uv});
  }
  Stitch(mesh, 2, 2);
  return mesh;
}

Mesh Lathe(const Profile& profile, int sides, Vec2 degrees) {
  if (sides < 1) Fail("it needs sides");
  std::vector<Station> stations;
  // One station more than there are sides: a full turn ends where it began, but with u = 1 instead
  // of 0.
  for (int i = 0; i <= sides; ++i) {
    float share = static_cast<float>(i) / sides, angle = Mix(degrees.x, degrees.y, share) * DegreesToRadians;
    stations.push_back({{}, {Sin(angle), 0, Cos(angle)}, share});
  }
  return Skin(profile, stations, -1);
}

Mesh Sweep(const Profile& profile, const Path& path, bool closed) {
  size_t count = path.size();
  if (count < 2) Fail("a path needs two points");
  std::vector<Station> stations;
  for (size_t i = 0; i < count + closed; ++i) {
    Vec2 here = path[i % count];
    Vec2 in = (here - path[(i + count - 1) % count]).Normalized(), out = (path[(i + 1) % count] - here).Normalized();
    if (!closed && i == 0) in = out;
    if (!closed && i == count - 1) out = in;
    // Longer at a corner, so that the profile keeps its width on both sides.
    Vec2 mitre = LeftOf(in + out) / std::max(1 + Dot(in, out), 0.1f);
    // Straight on, the mitre is 2 / 2 = 1 long; at a right angle it is √2 / 1, about 1.41. The
    // floor of 0.1 keeps it below about 4.5 where the path nearly turns back.
    stations.push_back({OnGround(here), OnGround(mitre), 0});
  }
  // Measured where the profile begins, which in a bend is not as long as the path.
  auto foot = [&](size_t i) { return stations[i].origin + stations[i].outward * profile[0].place.x; };
  for (size_t i = 1; i < stations.size(); ++i) stations[i].u = stations[i - 1].u + Distance(foot(i - 1), foot(i));
  return Skin(profile, stations, 1);
}

Mesh Polygon(Path outline, float height) {
  if (outline.size() < 3) Fail("an outline needs three points");
  float area = 0;
  // The signed parts add up to twice the area, also where the outline bends inward. A negative sum
  // means clockwise, which IsEar cannot work with.
  for (size_t i = 2; i < outline.size(); ++i) area += Turn(outline[0], outline[i - 1], outline[i]);
  if (area < 0) std::reverse(outline.begin(), outline.end());

  Mesh mesh = Filled(outline, height, Vec3::Up);
  if (height <= 0) return mesh;
  Append(mesh, Filled(outline, 0, -Vec3::Up));
  for (size_t i = 0; i < outline.size(); ++i) {
    // The outline is anticlockwise by now, so its inside is on the left and Sweep's front, on the
    // right, looks out. A sweep for each wall keeps the corners sharp.
    Append(mesh, Sweep({{{0, 0}}, {{0, height}}}, {outline[i], outline[(i + 1) % outline.size()]}, false));
  }
  return mesh;
}

Profile CapsuleProfile(float length, float radius, float endRadius, int sides) {
  // Where the cone between the two balls touches them.
  float seam = length > 0 ? Asin(Clamp((radius - endRadius) / length, -0.95f, 0.95f)) : 0;
  int rings = std::max(sides / 4, 2);
  Profile profile;
  auto add = [&](float y, float r, float angle) { profile.push_back({{r * Cos(angle), y + r * Sin(angle)}}); };
  // Both balls stop at the same angle, so the cone between them continues their curve. With radius
  // 1, endRadius 0.5 and length 2, the seam is at Asin(0.25), about 14.5 degrees.
  for (int i = 0; i <= rings; ++i) add(0, radius, Mix(-Pi / 2, seam, static_cast<float>(i) / rings));
  for (int i = length > 0 ? 0 : 1; i <= rings; ++i)
    add(length, endRadius, Mix(seam, Pi / 2, static_cast<float>(i) / rings));
  return profile;
}

Profile CylinderProfile(float length, float radius, float endRadius) {
  return {{{0, 0}}, {{radius, 0}}, {{endRadius, length}}, {{0, length}}};
}

void Transform(Mesh& mesh, const Mat4& placement) {
  // Dotting with the inverse's columns applies its transpose, which keeps normals upright on a
  // surface that is scaled unevenly. The placement must therefore have an inverse.
  Mat4 back = placement.Inverse();
  for (Mesh::Vertex& vertex : mesh.vertices) {
    Vec3 n = vertex.normal;
    vertex.position = placement.Point(vertex.position);
    vertex.normal = Vec3{Dot(back.Column(0), n), Dot(back.Column(1), n), Dot(back.Column(2), n)}.Normalized();
  }
}

void Join(Mesh& whole, const Mesh& part) {
  // The indices go first, because the offset is the number of vertices before the part's own are
  // added.
  for (uint32_t index : part.indices) whole.indices.push_back(whole.vertices.size() + index);
  whole.vertices.insert(whole.vertices.end(), part.vertices.begin(), part.vertices.end());
}

void Append(Mesh& whole, const Mesh& part) {
  uint32_t first = whole.vertices.size();
  whole.vertices.insert(whole.vertices.end(), part.vertices.begin(), part.vertices.end());
  for (size_t i = 0; i < part.indices.size(); i += 3) {
    uint32_t a = part.indices[i], b = part.indices[i + 1], c = part.indices[i + 2];
    const Mesh::Vertex &va = part.vertices[a], &vb = part.vertices[b], &vc = part.vertices[c];
    float front = Dot(Cross(vb.position - va.position, vc.position - va.position), va.normal + vb.normal + vc.normal);
    if (std::fabs(front) < 1e-9f) continue;  // Without an area, as at the poles of a ball.
    if (front < 0) std::swap(b, c);
    whole.indices.insert(whole.indices.end(), {first + a, first + b, first + c});
  }
}

}  // namespace Modelling
