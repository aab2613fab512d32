/*
 * Turns a model's XML into bones and meshes in two passes. The first walks down the elements,
 * hands each child a context with the placement, style and bone of its parents, makes the bones
 * and only notes the shapes. The second takes the noted shapes in the same order, makes their
 * meshes, paints, places and ties them, and appends them by material. Shapes and contexts point
 * into root, so it must not change once the walk has begun. Build moves the model out, so a
 * builder serves once.
 */
#include "engine/world/modelling/ModelBuilder.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/world/modelling/Course.h"
#include "engine/world/modelling/Expansion.h"
#include "engine/world/modelling/ShapeElements.h"
#include "engine/world/modelling/Shapes.h"

namespace Modelling {
namespace {

constexpr int MostTints = 4;
constexpr std::string_view CommonAttributes =
    "name at turn scale color top tint material patch mirror repeat step spin scatter along every heights bone bends "
    "detail";
constexpr std::string_view ShapeAttributes = "melts";

bool Lists(std::string_view list, std::string_view word) { return std::ranges::count(ListParts(list), word) > 0; }

// Paths and rigs are passed over with all that they contain, both by the spelling check and by the
// walk.
bool IsDrawn(const XmlNode& element) { return element.tag != "path" && element.tag != "rig"; }

void CheckSpelling(const XmlNode& element) {
  if (!IsDrawn(element)) return;
  const ShapeKind* kind = FindShapeKind(element.tag);
  if (!kind && !Lists("model group bone use", element.tag)) element.Fail("a model has no such element");
  for (const auto& [name, value] : element.attributes) {
    bool own =
        kind ? Lists(kind->attributes, name) || Lists(ShapeAttributes, name) : element.tag == "use" && name == "part";
    if (!own && !Lists(CommonAttributes, name)) element.Fail("it has no attribute " + name);
  }
  for (const XmlNode& child : element.children) CheckSpelling(child);
}

// "Bip001 L Hand" becomes "Bip001 R Hand", and "Dummy_R" becomes "Dummy_L".
std::string OtherSide(std::string name) {
  // At i 0, i - 1 wraps round to the largest size_t, which is past the end and so no letter: a
  // name may begin with its L. "Left" stays as it is.
  auto isLetter = [&](size_t i) { return i < name.size() && std::isalpha(static_cast<unsigned char>(name[i])); };
  for (size_t i = 0; i < name.size(); ++i) {
    if (Lists("L R", name.substr(i, 1)) && !isLetter(i - 1) && !isLetter(i + 1)) name[i] = name[i] == 'L' ? 'R' : 'L';
  }
  return name;
}

void Paint(Mesh& mesh, Color color, Color top, int tint) {
  float lowest = INFINITY, highest = -INFINITY;
  for (const Mesh::Vertex& vertex : mesh.vertices) {
    lowest = std::min(lowest, vertex.position.y);
    highest = std::max(highest, vertex.position.y);
  }
  for (Mesh::Vertex& vertex : mesh.vertices) {
    vertex.color = vertex.color * Mix(color, top, InverseLerp(lowest, highest, vertex.position.y));
    vertex.tint = tint;
  }
}

// A vertex has two bones: a third takes the place of the weaker.
void HandOver(Mesh::Vertex& vertex, uint8_t bone, float share) {
  // This bone is the first already, so it gains by shrinking the other: with share 0.5, a second
  // share of 0.4 becomes 0.2.
  if (bone == vertex.bones[0]) {
    vertex.secondBoneShare *= 1 - share;
    return;
  }
  // Bones 2 and 3 with a second share of 0.7 become 3 and 5 when bone 5 takes 0.4: the stronger 3
  // stays and has the other 0.6.
  vertex.bones = {vertex.bones[vertex.secondBoneShare > 0.5f], bone};
  vertex.secondBoneShare = share;
}

// A patch is a box of the picture, or one spot of it, in hundredths from its upper left corner.
void LayOnPatch(Mesh& mesh, const std::vector<float>& patch) {
  if (patch.empty()) return;
  // Four numbers are left, top, right and bottom, while v counts from below: 50 0 100 25 gives u
  // from 0.5 to 1 and v from 0.75 to 1. With two numbers, low and high are the same spot.
  Vec2 low{patch[0], 100 - patch.back()}, high{patch[patch.size() - 2], 100 - patch[1]};
  for (Mesh::Vertex& vertex : mesh.vertices) {
    vertex.uv = Vec2{Lerp(low.x, high.x, vertex.uv.x), Lerp(low.y, high.y, vertex.uv.y)} / 100;
  }
}

// Where a shape comes out of another, it is shaded like that one, so that no crease shows between them.
void Melt(Mesh& mesh, const Mesh& other, float reach) {
  for (Mesh::Vertex& vertex : mesh.vertices) {
    const Mesh::Vertex& nearest = *std::ranges::min_element(other.vertices, {}, [&](const Mesh::Vertex& candidate) {
      Vec3 way = candidate.position - vertex.position;
      return Dot(way, way);
    });
    // The distance is measured along the other's normal, so it tells how far the vertex stands off
    // that surface, not how far the nearest vertex is. The next line weakens the effect where the
    // two face different ways.
    float share = InverseLerp(reach, 0, std::fabs(Dot(vertex.position - nearest.position, nearest.normal)));
    share *= InverseLerp(0.1f, 0.7f, Dot(vertex.normal, nearest.normal));
    vertex.normal = Mix(vertex.normal, nearest.normal, share).Normalized();
  }
}

}  // namespace

ModelBuilder::ModelBuilder(const XmlNode& file, Detail detail) : root(Expanded(file)) { Simplify(root, detail); }

Model ModelBuilder::Build() {
  CheckSpelling(root);
  for (const XmlNode& child : root.children) {
    if (child.tag == "path") model.paths[child.Get<std::string>("name")] = CourseOf(child, "points", root);
  }
  AddCopies(root, {});
  for (const Shape& shape : shapes) AddShape(shape);
  return std::move(model);
}

void ModelBuilder::AddCopies(const XmlNode& element, const Context& outer) {
  if (!IsDrawn(element)) return;
  if (!element.Find("along")) return AddRepeated(element, outer, {});
  Course course = CourseOf(element, "along", root);
  for (const Mat4& place : PlacesAlong(course, element.Get<float>("every"), element.Get<Heights>("heights"))) {
    AddRepeated(element, outer, place);
  }
}

void ModelBuilder::AddRepeated(const XmlNode& element, const Context& outer, const Mat4& place) {
  Mat4 own = Mat4::Placing(element.Get<Vec3>("at"), element.Get<Quat>("turn"), element.Get("scale", Vec3::One));
  Vec3 step = element.Get<Vec3>("step"), scatter = element.Get<Vec3>("scatter");
  auto upTo = [this](float reach) { return chance.Range(-reach, reach); };

  for (int i = 0; i < element.Get("repeat", 1); ++i) {
    // Read it from the right: the element's own place, then scatter, then spin and step. Spin
    // therefore swings `at` around too: at 1 0 0 with spin 90 and repeat 4 gives a ring of four.
    Mat4 copy = place * Mat4::Placing(step * i, Quat::About(Vec3::Up, element.Get<float>("spin") * i)) *
                Mat4::Placing({upTo(scatter.x), upTo(scatter.y), upTo(scatter.z)}, {}) * own;
    // Inside the loop, so that each copy draws its own colour from a list. Its mirrored twin keeps
    // that colour, but the children of the two draw separately.
    Context context = Styled(element, outer);
    context.placement = outer.placement * copy;
    Add(element, context);
    if (!element.Get<bool>("mirror")) continue;
    // The flip comes after copy, so the twin stands on the other side of the parent's x 0. A
    // mirror within a mirror is unmirrored again.
    context.placement = outer.placement * Mat4::Placing({}, {}, {-1, 1, 1}) * copy;
    context.mirrored = !context.mirrored;
    Add(element, context);
  }
}

ModelBuilder::Context ModelBuilder::Styled(const XmlNode& element, Context context) {
  if (const std::string* written = element.Find("color")) {
    std::vector<Color> choice = written->find(';') == written->npos ? std::vector{element.Get<Color>("color")}
                                                                    : element.Get<std::vector<Color>>("color");
    if (choice.empty()) element.FailAttribute("color");
    context.color = choice[chance.Range(0, static_cast<int>(choice.size()))];
    // Otherwise an inherited top would blend into the new colour. The element's own top is read
    // after this.
    context.top.reset();
  }
  if (element.Find("top")) context.top = element.Get<Color>("top");
  context.tint = element.Get("tint", context.tint);
  if (context.tint < 0 || context.tint > MostTints) element.FailAttribute("tint");
  context.material = element.Get("material", context.material);
  context.patch = element.Get("patch", context.patch);
  if (context.patch.size() % 2 || context.patch.size() > 4) element.FailAttribute("patch");
  if (element.Find("bone") || element.Find("bends")) context.tie = &element;
  return context;
}

void ModelBuilder::Add(const XmlNode& element, Context context) {
  if (FindShapeKind(element.tag)) shapes.push_back({&element, context});
  if (element.tag == "bone") context.bone = AddBone(element, context);
  for (const XmlNode& child : element.children) AddCopies(child, context);
}

int ModelBuilder::AddBone(const XmlNode& element, const Context& context) {
  std::string name = element.Get<std::string>("name");
  if (context.mirrored) name = OtherSide(name);
  // A bone that is repeated fails here, as does a mirrored one whose name has no L or R to swap.
  if (name.empty() || model.FindBone(name) >= 0) element.Fail("a bone needs a name of its own");
  if (model.bones.size() == Mesh::MostBones) element.Fail("a model has too many bones");
  model.bones.push_back({name, context.bone, context.placement.Column(3)});
  // The unmirrored bone is added before its mirrored copy, so only the copy has to look for the
  // other, and it links both.
  int added = static_cast<int>(model.bones.size()) - 1, twin = context.mirrored ? model.FindBone(OtherSide(name)) : -1;
  if (twin >= 0) model.bones[added].twin = twin;
  if (twin >= 0) model.bones[twin].twin = added;
  return added;
}

// The order matters. Paint measures heights in the shape's own space, so it comes before
// Transform; bends and melts compare positions within the model, so they come after. The mesh is a
// copy, which leaves the one in `meshes` fit for the next placement. It gets its name last, so a
// shape can melt only into those before it.
void ModelBuilder::AddShape(const Shape& shape) {
  const Context& context = shape.context;
  Mesh mesh = MeshOf(*shape.element);
  Paint(mesh, context.color, context.top.value_or(context.color), context.tint);
  LayOnPatch(mesh, context.patch);
  Transform(mesh, context.placement);
  TieToBones(mesh, context);
  if (auto melts = shape.element->Get<std::vector<std::string>>("melts"); !melts.empty()) {
    float reach = 0;
    if (!named.contains(melts.front()) || !FromText(melts.back(), reach)) shape.element->FailAttribute("melts");
    Melt(mesh, named.at(melts.front()), reach);
  }
  Append(model.MeshOf(context.material), mesh);
  if (const std::string* name = shape.element->Find("name")) named[*name] = std::move(mesh);
}

const Mesh& ModelBuilder::MeshOf(const XmlNode& element) {
  if (auto made = meshes.find(&element); made != meshes.end()) return made->second;
  try {
    // The maker runs before the entry is created, so a failure leaves no empty mesh behind. A
    // failure that does not yet begin with the element's place is given it below.
    return meshes[&element] = FindShapeKind(element.tag)->make(element, root);
  } catch (const Failure& failure) {
    if (std::string_view(failure.what()).starts_with(element.place)) throw;
    element.Fail(failure.what());
  }
}

void ModelBuilder::TieToBones(Mesh& mesh, const Context& context) const {
  const std::string* name = context.tie ? context.tie->Find("bone") : nullptr;
  // A `bone` attribute wins over the bone element around the shape. With neither, the shape goes
  // to bone 0.
  auto own = static_cast<uint8_t>(name ? BoneCalled(*name, context) : std::max(context.bone, 0));
  for (Mesh::Vertex& vertex : mesh.vertices) vertex.bones = {own, own};
  if (!context.tie) return;

  for (const std::string& bend : Items(*context.tie, "bends")) {
    std::vector<std::string> words = Split(bend, ',');
    // Bends are written for the unmirrored side. For a mirrored copy, the vertex is flipped back
    // in x for the comparison, and BoneCalled swaps the bone's name.
    Vec3 from, to, side{context.mirrored ? -1.0f : 1, 1, 1};
    if (words.size() != 3 || !FromText(words[0], from) || !FromText(words[1], to)) context.tie->FailAttribute("bends");
    auto next = static_cast<uint8_t>(BoneCalled(Trim(words[2]), context));
    for (Mesh::Vertex& vertex : mesh.vertices) {
      // t is the vertex's place along the line from `from` to `to`. With 0 1 0 and 0 0.8 0, a
      // vertex at height 0.9 has t = 0.02 / 0.04 = 0.5 and is shared equally. Bends act in the
      // order written, each taking from what the earlier ones gave.
      float t = InverseLerp(0, Dot(to - from, to - from), Dot(vertex.position * side - from, to - from));
      if (t > 0) HandOver(vertex, next, SmoothStep(t));
    }
  }
}

int ModelBuilder::BoneCalled(const std::string& name, const Context& context) const {
  int bone = model.FindBone(context.mirrored ? OtherSide(name) : name);
  if (bone < 0) context.tie->Fail("there is no bone " + name);
  return bone;
}

}  // namespace Modelling
