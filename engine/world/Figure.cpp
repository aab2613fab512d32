#include "engine/world/Figure.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Layout.h"
#include "engine/world/Animator.h"
#include "engine/world/modelling/Shapes.h"

namespace {

// How far a neck turns, in degrees.
constexpr float WidestGlance = 80;
constexpr float SteepestGlance = 50;

void Mirror(Mesh& mesh, const Skeleton& skeleton) {
  Modelling::Transform(mesh, Mat4::Placing({}, {}, {-1, 1, 1}));
  for (Mesh::Vertex& vertex : mesh.vertices) {
    for (uint8_t& bone : vertex.bones) bone = static_cast<uint8_t>(skeleton.bones[bone].twin);
  }
}

}  // namespace

COMPONENT("figure", Figure, Drawable,
  SETTINGS(parts, leftHanded, number, face, jersey, trim, trousers, skin, castsShadow)
  layout.Set("lookAt", look.point);
  layout.Set("lookWeight", look.weight);
  layout.Set("model", modelName);
  if (layout.Element()) SetModel(modelName);)

void Figure::SetModel(std::string_view name) {
  if (model) Fail(object->Path() + " has a model already");
  model = Model::Named(name);
  Asset asset = Assets::Find(Model::Kind, name);
  const XmlNode* rig = asset.Xml().Child("rig");
  if (!rig) asset.Xml().Fail("a figure needs a rig");
  skeleton.emplace(*model, *rig);
  numberPivot = rig->Get<Vec3>("numberPivot");
  numberSpread = rig->Get<float>("numberSpread");
  animated = pose = skeleton->restPose;

  for (const Skeleton::Bone& bone : skeleton->bones) {
    auto made = SceneObject::Make(bone.name, bone.parent == Skeleton::None ? object : bones[bone.parent]);
    made->position = pose[bones.size()].position;
    made->placer = this;
    bones.push_back(made);
    if (!bone.carries.empty()) SceneObject::Make(bone.carries, made);
  }
  ShowOnly(parts);
  SetLeftHanded(leftHanded);
}

// A layout adds the animator after the figure.
void Figure::OnCreate() {
  if (leftHanded) SetLeftHanded(true);
}

void Figure::Release() {
  for (const Ref<SceneObject>& bone : bones) {
    if (bone.Get()) bone->placer = nullptr;
  }
}

int Figure::BoneIndex(std::string_view name) const {
  int index = skeleton ? skeleton->Find(name) : Skeleton::None;
  if (index == Skeleton::None) Fail(object->Path() + " has no bone " + std::string(name));
  return leftHanded ? skeleton->bones[index].twin : index;
}

Ref<SceneObject> Figure::Bone(std::string_view name) const { return bones[BoneIndex(name)]; }

void Figure::SetLeftHanded(bool on) {
  leftHanded = on;
  mesh.reset();
  if (auto own = object->Get<Animator>()) own->SetMirrored(on);
  if (!skeleton) return;
  for (const Skeleton::Bone& bone : skeleton->bones) {
    Ref<SceneObject> carried = bone.carries.empty() ? nullptr : object->FindBelow(bone.carries);
    if (carried) carried->SetParent(Bone(bone.name), SceneObject::Placement::KeepLocal);
  }
}

void Figure::SetNumber(int newNumber) {
  if (std::exchange(number, newNumber) != newNumber) mesh.reset();
}

const Mesh& Figure::Part(std::string_view name) const {
  auto piece = std::ranges::find(model->pieces, name, &Model::Piece::material);
  if (piece == model->pieces.end()) Fail(model->name + " has no part " + std::string(name));
  return piece->mesh;
}

bool Figure::IsPartShown(std::string_view part) const { return std::ranges::count(parts, part) > 0; }

void Figure::ShowPart(std::string_view part, bool shown) {
  Part(part);
  if (shown == IsPartShown(part)) return;
  std::erase(parts, part);
  if (shown) parts.emplace_back(part);
  mesh.reset();
}

void Figure::ShowOnly(std::vector<std::string> newParts) {
  for (const std::string& part : newParts) Part(part);
  parts = std::move(newParts);
  mesh.reset();
}

const Mesh& Figure::DressedMesh() {
  if (mesh) return *mesh;
  Mesh dressed;
  Modelling::Append(dressed, Part(""));
  for (const std::string& name : parts) {
    Mesh part = Part(name);
    if (leftHanded) Mirror(part, *skeleton);
    Modelling::Append(dressed, part);
  }
  AddNumber(dressed);
  return mesh.emplace(std::move(dressed));
}

void Figure::AddNumber(Mesh& dressed) const {
  if (number < 0) return;
  std::string digits = std::to_string(number % 100);
  float degrees = digits.size() == 1 ? 0 : numberSpread;
  for (char digit : digits) {
    Mesh shape = Part(std::string("Digit") + digit);
    Quat around = Quat::About(Vec3::Up, std::exchange(degrees, -numberSpread));
    Modelling::Transform(shape, Mat4::Placing(numberPivot - around * numberPivot, around));
    Modelling::Append(dressed, shape);
  }
}

void Figure::LookAt(Vec3 point, float weight) { look = {point, Clamp01(weight)}; }

void Figure::Reach(std::string_view hand, Vec3 point, float weight) {
  int bone = BoneIndex(hand);
  if (!skeleton->LimbEndingIn(bone)) Fail(std::string(hand) + " is not the end of a limb");
  reach = {point, Clamp01(weight), bone};
}

void Figure::Place() {
  bool moved = Animate();
  std::optional<Aim> wanted;
  if (look.weight > 0 || reach.weight > 0) wanted = Aim{look, reach, object->WorldMatrix()};
  if (!moved && wanted == aimed) return;

  aimed = wanted;
  pose = animated;
  if (reach.weight > 0) MoveHand();
  if (look.weight > 0 && skeleton->head != Skeleton::None) TurnHead();
  for (size_t i = 0; i < bones.size(); ++i) {
    if (!bones[i].Get()) continue;
    bones[i]->position = pose[i].position;
    bones[i]->rotation = pose[i].rotation;
  }
}

// False if the animated pose is what it was.
bool Figure::Animate() {
  if (!animator && object.Get()) animator = object->Get<Animator>();
  if (!animator) return false;
  const std::vector<ClipSample>& samples = animator->Samples();
  if (std::exchange(animatedRevision, animator->Revision()) == animator->Revision()) return false;
  if (std::ranges::all_of(samples, [](const ClipSample& sample) { return sample.clip->poses.empty(); })) return false;
  animated = skeleton->restPose;
  skeleton->Blend(animated, samples);
  return true;
}

void Figure::TurnHead() {
  int head = skeleton->head;
  Quat shoulders = skeleton->Placement(pose, skeleton->bones[head].parent).rotation;
  Vec3 toPoint = shoulders.Inverse() * (object->ToLocal(look.point) - skeleton->Placement(pose, head).position);
  float yaw = Atan2(toPoint.x, toPoint.z) * RadiansToDegrees;
  float pitch = Atan2(-toPoint.y, Vec2{toPoint.x, toPoint.z}.Length()) * RadiansToDegrees;
  Quat facing =
      Quat::Euler({Clamp(pitch, -SteepestGlance, SteepestGlance), Clamp(yaw, -WidestGlance, WidestGlance), 0});
  pose[head].rotation = Slerp(pose[head].rotation, facing, look.weight);
}

void Figure::MoveHand() {
  const Skeleton::Limb& limb = *skeleton->LimbEndingIn(reach.bone);
  Skeleton::Joint hand = skeleton->Placement(pose, limb.end);
  Vec3 middle = (skeleton->Placement(pose, limb.upper).position + hand.position) / 2;
  Vec3 elbow = skeleton->Placement(pose, limb.lower).position - middle;
  skeleton->Reach(pose, limb, Mix(hand.position, object->ToLocal(reach.point), reach.weight), elbow);
  skeleton->Turn(pose, limb.end, hand.rotation);
}

void Figure::Draw(DrawList& list, const Camera&) {
  if (!model) return;
  Place();
  Mat4 world = object->WorldMatrix();
  skinning.clear();
  for (int i = 0; i < std::ssize(pose); ++i) {
    auto [position, rotation] = skeleton->Placement(pose, i);
    skinning.push_back(world * Mat4::Placing(position - rotation * skeleton->bones[i].rest, rotation));
  }
  material.colors = {{"_Color1", jersey}, {"_Color2", trim}, {"_Color3", trousers}, {"_Color4", skin}};
  list.Add(DressedMesh(), material, world, skinning);

  if (!castsShadow) return;
  shadow.shading = Shading::Shadow;
  shadow.floats["_Height"] = world.Column(3).y;
  list.Add(DressedMesh(), shadow, world, skinning);
}
