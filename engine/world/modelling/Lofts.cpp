/*
 * Stretches skins over rings to make the meshes of loft, lock and scalp elements. Each maker reads
 * a list attribute into knots, lays out vertices row by row along them, and leaves the triangles
 * and normals to Weave. Weave gets its columns by dividing the vertices by the middles, so all
 * rows must be equally long and have one middle each. Makers that want other normals change them
 * after Weave, which adds to and then normalizes what it finds.
 */
#include "engine/world/modelling/Lofts.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Failure.h"
#include "engine/base/Numbers.h"
#include "engine/world/modelling/Course.h"

namespace Modelling {
namespace {

constexpr float SkullRadius = 0.125f;
constexpr float HairPictureReach = 0.2f;  // Above and below the skull's middle.

// One item of a list: its numbers, those left out being 0, and its colour.
struct Knot {
  // A loft's ring uses all six: its middle, half width, half depth and tilt. A lock's knot uses
  // yaw, pitch, lift and drop, and a scalp's line only yaw and pitch.
  static constexpr int MostNumbers = 6;

  float operator[](int i) const { return numbers[i]; }
  Vec3 Point() const { return {numbers[0], numbers[1], numbers[2]}; }

  std::array<float, MostNumbers> numbers{};
  Color color;
};

// Without steps, those that begin with ~ are left out.
std::vector<Knot> KnotsOf(const XmlNode& element, std::string_view attribute) {
  std::vector<Knot> knots;
  // Declared outside the loop, so that a colour holds for the items after it, even if its own item
  // is left out for its ~.
  Color color;
  for (std::string_view item : Items(element, attribute)) {
    bool isFine = item.starts_with('~');
    item.remove_prefix(isFine);
    size_t sign = std::min(item.find('#'), item.size());
    std::vector<float> numbers;
    bool read = FromText(item.substr(0, sign), numbers) && (sign == item.size() || FromText(item.substr(sign), color));
    if (!read || numbers.size() > Knot::MostNumbers) Fail("\"" + std::string(item) + "\" makes no sense");
    if (isFine && element.Get("steps", 1) == 0) continue;
    std::ranges::copy(numbers, knots.emplace_back(Knot{.color = color}).numbers.begin());
  }
  if (knots.size() < 2) Fail(std::string(attribute) + " needs two items");
  return knots;
}

// On a curve that passes through the knots and never swings beyond them. `at` counts knots.
Knot KnotAt(const std::vector<Knot>& knots, float at) {
  // The last knot belongs to the stretch before it: with 3 knots, `at` 2 gives from 1 and t 1.
  int last = static_cast<int>(knots.size()) - 1, from = std::min(static_cast<int>(at), last - 1);
  float t = at - from;
  Knot found{.color = Mix(knots[from].color, knots[from + 1].color, t)};
  for (int n = 0; n < Knot::MostNumbers; ++n) {
    float rise = knots[from + 1][n] - knots[from][n];
    // The harmonic mean of two neighbouring rises, such as 1.5 for 1 and 3, stays below twice the
    // smaller one. Where the direction changes or one rise is 0, the slope is 0, so that the knot
    // itself is the peak.
    auto slope = [rise](float other) { return rise * other > 0 ? 2 * rise * other / (rise + other) : 0; };
    float in = from > 0 ? slope(knots[from][n] - knots[from - 1][n]) : rise;
    float out = from + 1 < last ? slope(knots[from + 2][n] - knots[from + 1][n]) : rise;
    found.numbers[n] = knots[from][n] + t * (in + t * (3 * rise - 2 * in - out + t * (in + out - 2 * rise)));
  }
  return found;
}

std::vector<Knot> Smoothed(const std::vector<Knot>& knots, int steps) {
  if (steps < 2) return knots;
  std::vector<Knot> smooth;
  for (int i = 0; i <= (std::ssize(knots) - 1) * steps; ++i) smooth.push_back(KnotAt(knots, 1.0f * i / steps));
  return smooth;
}

Vec3 DirectionAt(const std::vector<Vec3>& line, size_t i) {
  return (line[std::min(i + 1, line.size() - 1)] - line[i - (i > 0)]).Normalized();
}

// Joins vertices that stand in rows, and turns their normals away from the middles of the rows.
void Weave(Mesh& mesh, const std::vector<Vec3>& middles) {
  std::vector<Mesh::Vertex>& all = mesh.vertices;
  uint32_t columns = all.size() / middles.size();
  for (uint32_t a = 0, b = columns; b < all.size(); ++a, ++b) {
    if (a % columns == columns - 1) continue;
    mesh.indices.insert(mesh.indices.end(), {a, b, b + 1, a, b + 1, a + 1});
    // Taken from the two diagonals, the normal also holds where two corners are one, as at a tip.
    Vec3 normal = Cross(all[b + 1].position - all[a].position, all[a + 1].position - all[b].position).Normalized();
    for (uint32_t corner : {a, a + 1, b, b + 1}) all[corner].normal += normal;
  }

  float outward = 0;
  for (uint32_t first = 0; first < all.size(); first += columns) {
    std::span row(&all[first], columns);
    // Vertices on the same spot as the row's first share one normal. This hides the seam where a
    // closed row ends on its start, and rounds off a row that has shrunk to a point.
    auto meets = [&](const Mesh::Vertex& other) { return Distance(other.position, row[0].position) < 1e-5f; };
    Vec3 shared;
    for (const Mesh::Vertex& vertex : row) shared += meets(vertex) ? vertex.normal : Vec3();
    for (Mesh::Vertex& vertex : row) {
      vertex.normal = (meets(vertex) ? shared : vertex.normal).Normalized();
      outward += Dot(vertex.normal, vertex.position - middles[first / columns]);
    }
  }
  // One sum decides for the whole mesh, so the rows may run either way round. The triangles keep
  // their order.
  if (outward > 0) return;
  for (Mesh::Vertex& vertex : all) vertex.normal = -vertex.normal;
}

// Clockwise from above, with 0 in front. A higher power than 2 gives it corners.
Vec2 OnRing(float degrees, float power) {
  Vec2 round{-Sin(degrees * DegreesToRadians), Cos(degrees * DegreesToRadians)};
  // Puts the point where |x|^power + |y|^power is 1. At 45 degrees, x and y have a size of 0.71
  // with power 2, but 0.84 with power 4.
  return round / Pow(Pow(std::fabs(round.x), power) + Pow(std::fabs(round.y), power), 1 / power);
}

Vec3 OnSkull(float yaw, float pitch, float lift) {
  return Quat::Euler({-pitch, yaw, 0}) * Vec3::Forward * (SkullRadius + lift);
}

float HairPictureAt(Vec3 point) { return InverseLerp(-HairPictureReach, HairPictureReach, point.y); }

// The height of a hairline that is given from the front to the back.
float PitchOfLine(const std::vector<Knot>& line, float yaw) {
  // Needs knots in order of yaw. The search starts at the second knot and ends at the last, so
  // after[-1] and after[0] both exist, even for a yaw beyond the line.
  auto after = std::find_if(line.begin() + 1, line.end() - 1, [&](const Knot& knot) { return knot[0] >= yaw; });
  return Mix(after[-1][1], after[0][1], InverseLerp(after[-1][0], after[0][0], yaw));
}

}  // namespace

Mesh MakeLoft(const XmlNode& element, const XmlNode&) {
  std::vector<Knot> rings = Smoothed(KnotsOf(element, "rings"), element.Get("steps", 1));
  std::vector<Vec3> middles;
  std::vector<float> lengths;
  for (const Knot& ring : rings) {
    lengths.push_back(middles.empty() ? 0 : lengths.back() + Distance(middles.back(), ring.Point()));
    middles.push_back(ring.Point());
  }

  Vec2 arc = element.Get("arc", Vec2{-180, 180}), wrap = element.Get("wrap", arc), span = element.Get<Vec2>("span");
  int sides = std::max(element.Get("sides", 12), 1);
  float square = element.Get("square", 2.0f);
  std::vector<Vec3> around;  // With the picture's u as z.
  for (int i = 0; i <= sides; ++i) {
    float degrees = Mix(arc.x, arc.y, 1.0f * i / sides);
    around.push_back(ToVec3(OnRing(degrees, square), InverseLerp(wrap.x, wrap.y, degrees)));
  }

  Mesh mesh;
  Vec3 facing = element.Get<Vec3>("facing");
  // A half loft is cut off at x 0. The max below writes exactly this value, by which the seam is
  // found again after Weave; without `half`, no vertex equals it.
  float least = element.Get<bool>("half") ? 0 : -INFINITY;
  for (size_t i = 0; i < rings.size(); ++i) {
    const Knot& ring = rings[i];
    Quat turn =
        facing == Vec3() ? Quat() : Quat::Looking(DirectionAt(middles, i), facing) * Quat::About(Vec3::Right, -90);
    for (Vec3 spoke : around) {
      // Without `facing`, the ring 0 1 0 0.2 0.1 0.03 has its front at height 0.97 and its back at
      // 1.03.
      Vec3 point = middles[i] + turn * Vec3{spoke.x * ring[3], -spoke.y * ring[5], spoke.y * ring[4]};
      point.x = std::max(point.x, least);
      float v = span == Vec2() ? InverseLerp(lengths.back(), 0, lengths[i]) : InverseLerp(span.x, span.y, point.y);
      mesh.vertices.push_back({point, {}, {spoke.z, v}, ring.color});
    }
  }
  Weave(mesh, middles);
  bool isLining = element.Get<bool>("inside");
  for (Mesh::Vertex& vertex : mesh.vertices) {
    if (isLining) vertex.normal = -vertex.normal;
    // Along the seam with its mirror image, the two must be shaded nearly alike.
    if (vertex.position.x == least && vertex.normal.x > -0.85f)
      vertex.normal = (vertex.normal * Vec3{0.1f, 1, 1}).Normalized();
  }
  return mesh;
}

Mesh MakeLock(const XmlNode& element, const XmlNode&) {
  std::vector<Knot> path = KnotsOf(element, "path");
  float beads = element.Get<float>("beads"), tip = element.Get<float>("tip");
  int steps = element.Get("steps", 1), sides = std::max(element.Get("sides", 6), 3);
  // Beads need steps of their own: 3 knots, 2 steps and 5 beads give 20 stretches, not 4. With 0
  // steps, one stretch for each pair of knots is left.
  int stretches = std::max<int>((path.size() - 1) * std::max(steps, 1), std::max(beads * 2, 2.0f) * steps);
  std::vector<Vec3> middles, outward;
  for (int i = 0; i <= stretches; ++i) {
    Knot knot = KnotAt(path, (path.size() - 1.0f) * i / stretches);
    outward.push_back(OnSkull(knot[0], knot[1], knot[2]));
    middles.push_back(outward.back() - Vec3::Up * knot[3]);
  }

  Mesh mesh;
  Vec3 across = Quat::About(Vec3::Up, path[0][0]) * Vec3::Right * 0.5f;
  Vec2 radii = element.Get("radius", Vec2{0.03f, 0.012f});
  for (int i = 0; i <= stretches; ++i) {
    // Like a leaf: widest after a third of its length.
    float t = 1.0f * i / stretches, past = InverseLerp(0.35f, 1, t), before = InverseLerp(0.35f, 0, t);
    float girth = i == stretches ? 0 : Mix(1 - past * past, 1.0f, tip) * (1 - 0.45f * before * before);
    if (beads > 0) girth *= 0.7f + 0.4f * std::fabs(Sin(t * beads * Pi));
    // It lies flat on the skull, and where it stands off, it keeps the twist that it has.
    Vec3 along = DirectionAt(middles, i), flat = Cross(outward[i].Normalized(), along);
    // flat fades to nothing where the lock runs straight away from the skull, and then the last
    // ring's across decides. Turning flat to the same side as across keeps the lock from flipping
    // over between two rings.
    Vec3 out = Cross(along, across * 0.5f + (Dot(flat, across) < 0 ? -flat : flat)).Normalized();
    across = Cross(out, along);
    for (int side = 0; side <= sides; ++side) {
      float angle = 2 * Pi * side / sides;
      Vec3 point = middles[i] + (across * (Cos(angle) * radii.x) + out * (Sin(angle) * radii.y)) * girth;
      // u runs from 1 at one edge to 0 at the other and back, so both faces show the same picture.
      mesh.vertices.push_back({point, {}, {0.5f + Cos(angle) / 2, HairPictureAt(point)}});
    }
  }
  Weave(mesh, middles);
  // Light falls on a head of hair more as a whole than lock by lock.
  for (size_t i = 0; i < mesh.vertices.size(); ++i) {
    Vec3& normal = mesh.vertices[i].normal;
    normal = (normal + outward[i / (sides + 1)].Normalized() * 0.6f).Normalized();
  }
  return mesh;
}

Mesh MakeScalp(const XmlNode& element, const XmlNode&) {
  std::vector<Knot> line = KnotsOf(element, "line");
  int sides = std::max(element.Get("sides", 24), 3), rows = 3 + 2 * element.Get("steps", 1);
  float lift = element.Get("lift", 0.008f), top = element.Get("upTo", 90.0f);
  Mesh mesh;
  for (int row = 0; row <= rows; ++row) {
    // The rim is sunk into the ball, so that no gap shows under it. With upTo at 90, the last row
    // is a single point and needs no rim. Where the hairline reaches the top or higher, the whole
    // column sinks.
    bool isEdge = row == 0 || (row == rows && top < 90);
    // The second row follows close on the rim, so that the hair gains its lift at once: with rows
    // at 5, the shares are 0, 0.03, 0.27, 0.52, 0.76 and 1.
    float share = row == 0 ? 0 : Mix(0.03f, 1.0f, (row - 1.0f) / (rows - 1));
    for (int side = 0; side <= sides; ++side) {
      float yaw = 360.0f * side / sides - 180, from = PitchOfLine(line, std::fabs(yaw));
      Vec3 point = OnSkull(yaw, Mix(from, std::max(from, top), share), isEdge || from >= top ? -0.012f : lift);
      mesh.vertices.push_back({point, {}, {side % 2 ? 0.25f : 0.75f, HairPictureAt(point)}});
    }
  }
  Weave(mesh, std::vector<Vec3>(rows + 1));
  return mesh;
}

}  // namespace Modelling
