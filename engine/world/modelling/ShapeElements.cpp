/*
 * Makes the mesh of each shape element from its attributes, in the element's own space. The table
 * at the end ties a tag to its attributes and its maker, and FindShapeKind is the way in, both for
 * checking the spelling and for making the mesh. Makers share one signature, though only those
 * that follow a course use the model. Courses are flattened to x and z for the outline, and Swept
 * brings their heights back where they are wanted.
 */
#include "engine/world/modelling/ShapeElements.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/world/modelling/Course.h"
#include "engine/world/modelling/Lofts.h"
#include "engine/world/modelling/Shapes.h"

namespace Modelling {
namespace {

constexpr int UsualSides = 12;

Path PlanOf(const Course& course) {
  Path plan;
  for (Vec3 point : course) plan.push_back({point.x, point.z});
  return plan;
}

// A colour holds until another is given.
Profile ProfileOf(const XmlNode& element) {
  Profile profile;
  ProfilePoint point;
  for (std::string_view item : Items(element, "profile")) {
    size_t color = std::min(item.find('#'), item.size());
    bool read = FromText(item.substr(0, color), point.place) &&
                (color == item.size() || FromText(item.substr(color), point.color));
    if (!read) Fail("\"" + std::string(item) + "\" is no point of a profile");
    profile.push_back(point);
  }
  if (profile.size() < 2) Fail("a profile needs two points");
  return profile;
}

// Turns a profile about the line between the element's `from` and `to`.
template <class MakeProfile>
Mesh Rod(const XmlNode& element, MakeProfile makeProfile) {
  Vec3 from = element.Get<Vec3>("from"), along = element.Get("to", from + Vec3::Up) - from;
  Vec2 radii = element.Get("radius", Vec2{0.5f, 0.5f}), oval = element.Get("oval", Vec2{1, 1});
  int sides = element.Get("sides", UsualSides);
  Mesh mesh = Lathe(makeProfile(along.Length(), radii.x, radii.y, sides), sides);
  // A rod that points down is turned over about x, so that its oval keeps to x and z.
  Quat over = along.y < 0 ? Quat::About(Vec3::Right, 180) : Quat();
  // Between then has only a small turn to make for a rod that points nearly straight down, where a
  // half turn from Up could go about any level axis. Straight down, it turns nothing: over alone
  // does the work. The oval scales first, while the rod still stands upright.
  Transform(mesh, Mat4::Placing(from, Quat::Between(over * Vec3::Up, along.Normalized()) * over, {oval.x, 1, oval.y}));
  return mesh;
}

Mesh MakeBox(const XmlNode& element, const XmlNode&) {
  return Box(element.Get("size", Vec3::One), element.Get<float>("round"));
}

Mesh MakeCard(const XmlNode& element, const XmlNode&) {
  Mesh card = Card(element.Get("size", Vec2{1, 1}));
  Vec2 from = element.Get<Vec2>("pictureFrom");
  Vec2 to = element.Get("pictureTo", Vec2{1, 1});
  for (Mesh::Vertex& vertex : card.vertices) vertex.uv = from + vertex.uv * (to - from);
  return card;
}

Mesh MakeSphere(const XmlNode& element, const XmlNode&) {
  int sides = element.Get("sides", UsualSides);
  // A capsule of length 0 is a ball. Made with radius 1, it can be scaled to a different radius on
  // each axis.
  Mesh mesh = Lathe(CapsuleProfile(0, 1, 1, sides), sides);
  Transform(mesh, Mat4::Placing({}, {}, element.Get("radius", Vec3::One / 2)));
  return mesh;
}

Mesh MakeCapsule(const XmlNode& element, const XmlNode&) { return Rod(element, CapsuleProfile); }

Mesh MakeCylinder(const XmlNode& element, const XmlNode&) {
  return Rod(element, [](float length, float radius, float endRadius, int) {
    return CylinderProfile(length, radius, endRadius);
  });
}

Mesh MakeLathe(const XmlNode& element, const XmlNode&) {
  return Lathe(ProfileOf(element), element.Get("sides", UsualSides), element.Get("arc", Vec2{0, 360}));
}

Mesh MakePolygon(const XmlNode& element, const XmlNode& model) {
  const Path outline = PlanOf(CourseOf(element, "points", model, true));
  const auto shades = element.Get<std::vector<Color>>("shades");
  Mesh mesh = Polygon(outline, element.Get<float>("height"));
  for (size_t i = 0; i < outline.size() && !shades.empty(); ++i) {
    for (Mesh::Vertex& vertex : mesh.vertices) {
      // Only vertices exactly on an outline point are coloured, at whatever height. Shades are
      // spread over the corners: with 8 corners and 4 shades, corner 5 gets shade 5 * 4 / 8 = 2.
      if (Vec2{vertex.position.x, vertex.position.z} == outline[i])
        vertex.color = shades[i * shades.size() / outline.size()];
    }
  }
  return mesh;
}

Mesh Swept(const Profile& profile, const Course& course, bool closed, Heights heights) {
  Mesh mesh = Sweep(profile, PlanOf(course), closed);
  for (size_t i = 0; i < mesh.vertices.size(); ++i) {
    Mesh::Vertex& vertex = mesh.vertices[i];
    // Counts on rows of vertices that each run the whole course. A closed row has one more vertex,
    // which takes the first point's height again: with 4 points, vertex 4 gives 4 % 5 % 4 = 0, and
    // vertex 5 begins the next row.
    float height = course[i % (course.size() + closed) % course.size()].y;
    if (heights == Heights::Lift) vertex.position.y += height;
    if (heights != Heights::Stretch) continue;
    vertex.position.y *= height;
    // The picture grows with the wall, so that its tiles keep their height instead of being
    // stretched.
    vertex.uv.y *= height;
  }
  return mesh;
}

// Stretches the picture a little, so that the way does not end in the middle of a tile.
void EndWithWholeTile(Mesh& row, float tile) {
  // The last vertex's u is taken as the length. A length of 7.3 with a tile of 2 is fitted to 4
  // tiles, or 8; one of 0.5 still gets a whole tile, or 2.
  const float length = row.vertices.back().uv.x, fitted = std::max(std::floor(length / tile + 0.5f), 1.0f) * tile;
  for (Mesh::Vertex& vertex : row.vertices) vertex.uv.x *= fitted / length;
}

Mesh MakeSweep(const XmlNode& element, const XmlNode& model) {
  bool closed = element.Get<bool>("closed");
  Course course = CourseOf(element, "points", model, closed);
  Profile profile = ProfileOf(element);
  Mesh rows;
  for (int i = 0; i < element.Get("rows", 1); ++i) {
    Mesh row = Swept(profile, course, closed, element.Get<Heights>("heights"));
    if (float tile = element.Get<float>("tile"); tile > 0) EndWithWholeTile(row, tile);
    // Each row shows the next strip of the picture.
    float below = rows.vertices.empty() ? 0 : rows.vertices.back().uv.y;
    // Comes after the fitting to tiles, which would otherwise scale the slide as well.
    for (Mesh::Vertex& vertex : row.vertices) vertex.uv += Vec2{i * element.Get<float>("rowSlide"), below};
    Append(rows, row);
    // Moves the profile for the next row, so the first row stands where it was written and the
    // third is two steps away.
    for (ProfilePoint& point : profile) point.place += element.Get<Vec2>("rowStep");
  }
  return rows;
}

Mesh MakeLine(const XmlNode& element, const XmlNode& model) {
  float half = element.Get("width", 0.1f) / 2;
  bool closed = element.Get<bool>("closed");
  return Swept({{{-half, 0}}, {{half, 0}}}, CourseOf(element, "points", model, closed), closed, Heights::Ignore);
}

// The spelling check refuses what is neither listed here nor common to all elements, so an
// attribute that a maker newly reads must be added to its row. `heights`, which MakeSweep reads,
// is a common one.
constexpr ShapeKind Kinds[] = {
    {"box", "size round", MakeBox},
    {"card", "size pictureFrom pictureTo", MakeCard},
    {"sphere", "radius sides", MakeSphere},
    {"capsule", "from to radius oval sides", MakeCapsule},
    {"cylinder", "from to radius oval sides", MakeCylinder},
    {"lathe", "profile sides arc", MakeLathe},
    {"polygon", "points round height shades", MakePolygon},
    {"sweep", "points round closed profile rows rowStep rowSlide tile", MakeSweep},
    {"line", "points round closed width", MakeLine},
    {"loft", "rings sides steps arc square facing half inside wrap span", MakeLoft},
    {"lock", "path radius tip beads sides steps", MakeLock},
    {"scalp", "line lift upTo sides steps", MakeScalp},
};

}  // namespace

// Null means that the tag is no shape, as for a group or a bone. Otherwise the result points into
// the constant table and stays valid.
const ShapeKind* FindShapeKind(std::string_view tag) {
  auto found = std::ranges::find(Kinds, tag, &ShapeKind::tag);
  return found == std::end(Kinds) ? nullptr : found;
}

}  // namespace Modelling
