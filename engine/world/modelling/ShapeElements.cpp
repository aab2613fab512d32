#include "engine/world/modelling/ShapeElements.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/world/modelling/Shapes.h"

namespace Modelling {
namespace {

constexpr int UsualSides = 12;
constexpr float DegreesOfArcStep = 7.5f;

std::vector<std::string> Items(const XmlNode& element, std::string_view attribute) {
  std::vector<std::string> items;
  for (const std::string& item : Split(element.Get<std::string>(attribute), ';')) {
    if (!Trim(item).empty()) items.push_back(Trim(item));
  }
  return items;
}

// Centre, radius and two angles, clockwise from z.
Path Arc(const std::vector<float>& numbers) {
  Vec2 centre{numbers[0], numbers[1]};
  float radius = numbers[2], from = numbers[3], to = numbers[4];
  int steps = std::max(CeilToInt(std::fabs(to - from) / DegreesOfArcStep), 1);
  Path arc;
  for (int i = 0; i <= steps; ++i) {
    float angle = Mix(from, to, static_cast<float>(i) / steps) * DegreesToRadians;
    arc.push_back(centre + Vec2{Sin(angle), Cos(angle)} * radius);
  }
  return arc;
}

Path PathOf(const XmlNode& element, const XmlNode& model, bool closed);

Path PathItem(std::string_view item, const XmlNode& element, const XmlNode& model) {
  std::vector<float> numbers;
  if (FromText(item, numbers) && numbers.size() == 2) return {{numbers[0], numbers[1]}};
  if (item.starts_with("arc ") && FromText(item.substr(4), numbers) && numbers.size() == 5) return Arc(numbers);
  // A path may use only those above it, so none can contain itself.
  const XmlNode* named = FindNamed(model, "path", item);
  if (!named || (element.tag == "path" && named >= &element))
    Fail("\"" + std::string(item) + "\" is no point, arc or path");
  return PathOf(*named, model, false);
}

Path PathOf(const XmlNode& element, const XmlNode& model, bool closed) {
  auto same = [](Vec2 a, Vec2 b) { return Distance(a, b) < 1e-4f; };
  Path path;
  for (const std::string& item : Items(element, "points")) {
    for (Vec2 point : PathItem(item, element, model)) {
      if (path.empty() || !same(point, path.back())) path.push_back(point);
    }
  }
  if (closed && path.size() > 1 && same(path.front(), path.back())) path.pop_back();
  return Rounded(std::move(path), element.Get<int>("round"), closed);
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
  Transform(mesh, Mat4::Placing(from, Quat::Between(over * Vec3::Up, along.Normalized()) * over, {oval.x, 1, oval.y}));
  return mesh;
}

Mesh MakeBox(const XmlNode& element, const XmlNode&) {
  return Box(element.Get("size", Vec3::One), element.Get<float>("round"));
}

Mesh MakeCard(const XmlNode& element, const XmlNode&) { return Card(element.Get("size", Vec2{1, 1})); }

Mesh MakeSphere(const XmlNode& element, const XmlNode&) {
  int sides = element.Get("sides", UsualSides);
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
  return Polygon(PathOf(element, model, true), element.Get<float>("height"));
}

Mesh Swept(const Profile& profile, const XmlNode& element, const XmlNode& model) {
  bool closed = element.Get<bool>("closed");
  return Sweep(profile, PathOf(element, model, closed), closed);
}

Mesh MakeSweep(const XmlNode& element, const XmlNode& model) {
  Profile profile = ProfileOf(element);
  Mesh rows;
  for (int i = 0; i < element.Get("rows", 1); ++i) {
    Mesh row = Swept(profile, element, model);
    // Each row shows the next strip of the picture.
    float below = rows.vertices.empty() ? 0 : rows.vertices.back().uv.y;
    for (Mesh::Vertex& vertex : row.vertices) vertex.uv.y += below;
    Append(rows, row);
    for (ProfilePoint& point : profile) point.place += element.Get<Vec2>("rowStep");
  }
  return rows;
}

Mesh MakeLine(const XmlNode& element, const XmlNode& model) {
  float half = element.Get("width", 0.1f) / 2;
  return Swept({{{-half, 0}}, {{half, 0}}}, element, model);
}

constexpr ShapeKind Kinds[] = {
    {"box", "size round", MakeBox},
    {"card", "size", MakeCard},
    {"sphere", "radius sides", MakeSphere},
    {"capsule", "from to radius oval sides", MakeCapsule},
    {"cylinder", "from to radius oval sides", MakeCylinder},
    {"lathe", "profile sides arc", MakeLathe},
    {"polygon", "points round height", MakePolygon},
    {"sweep", "points round closed profile rows rowStep", MakeSweep},
    {"line", "points round closed width", MakeLine},
};

}  // namespace

const ShapeKind* FindShapeKind(std::string_view tag) {
  auto found = std::ranges::find(Kinds, tag, &ShapeKind::tag);
  return found == std::end(Kinds) ? nullptr : found;
}

const XmlNode* FindNamed(const XmlNode& model, std::string_view tag, std::string_view name) {
  for (const XmlNode& child : model.children) {
    if (child.tag == tag && child.Get<std::string>("name") == name) return &child;
  }
  return nullptr;
}

}  // namespace Modelling
