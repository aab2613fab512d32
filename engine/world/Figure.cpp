/*
 * Dresses a skeleton, poses it and hands it to the draw list. Wear makes the bone objects once and
 * fits them to the dress. Place blends the animator's samples into `animated`, copies that to
 * `pose`, lays reach and look over it and writes the bones; DrawnPose calls it and adds footing to
 * a copy, which Draw turns into skinning. Poses are kept without stature, so points from the world
 * are divided by it on the way in and positions multiplied on the way out.
 */
#include "engine/world/Figure.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/world/Animator.h"
#include "engine/world/modelling/Shapes.h"

namespace {

// How far a neck turns, in degrees.
constexpr float WidestGlance = 80;
constexpr float SteepestGlance = 50;

// How many pixels high a figure must show to be drawn in middle and in rich detail, by Display::quality. At the lowest
// none is rich: a triangle costs more than the few pixels that it covers.
constexpr float Never = 1e9f;
// One row for each quality, least pixels for middle and then for rich. At quality 1, 200 pixels
// give middle and 500 rich; at quality 0 even 1000 give only middle.
constexpr Vec2 HeightsForDetail[] = {{190, Never}, {130, 420}, {90, 260}};
constexpr float UsualHeight = 1.85f;

constexpr float SecondsBetweenBlinks = 4.6f, BlinkSeconds = 0.12f;

const Mesh& Blob() {
  static const Mesh blob = [] {
    Mesh disc;
    Modelling::Append(disc, Modelling::Lathe({{{0.42f, 0}}, {{0, 0}}}, 12));
    return disc;
  }();
  return blob;
}

}  // namespace

COMPONENT("figure", Figure, Drawable,
  layout.Settings("player, body, skin, uniform, away, costume, number, parts, leftHanded, traits", dress.player,
                  dress.body, dress.skin, dress.uniform, dress.away, dress.costume, dress.number, dress.parts,
                  dress.leftHanded, dress.traits);
  SETTINGS(face, castsShadow)
  layout.Settings("lookAt, lookWeight", look.point, look.weight);
  if (layout.Element()) Wear(dress);)

// A layout adds the animator after the figure.
void Figure::OnCreate() { Wear(dress); }

void Figure::Wear(const Dress& newDress) {
  // Compared with what the likeness wears, not with `dress`, which a layout or an animation may
  // have altered already. It goes first, so that a dress it throws for leaves `dress` and the
  // materials as they were.
  if (newDress != likeness.Worn()) likeness.Wear(newDress);
  dress = newDress;
  // They are keyed by pictures of the old dress, which the new one may not use.
  materials.clear();
  if (bones.empty()) MakeBones();
  if (bones[0].Get()) {
    // Stature is a scale on the first bone alone, and the others inherit it. A bone's own scale
    // does not move its own position, so that is multiplied by hand, here and in Place.
    bones[0]->scale = Vec3::One * likeness.Stature();
    bones[0]->position = pose[0].position * likeness.Stature();
  }
  if (auto own = object->Get<Animator>()) own->SetMirrored(dress.leftHanded);
  for (const Skeleton::Bone& bone : skeleton->bones) {
    Ref<SceneObject> carried = bone.carries.empty() ? nullptr : object->FindBelow(bone.carries);
    // Done at each Wear because Bone answers with the twin for a left-hander: the carried object
    // changes hands and keeps its local placement.
    if (carried) carried->SetParent(Bone(bone.name), SceneObject::Placement::KeepLocal);
  }
}

void Figure::MakeBones() {
  animated = pose = skeleton->restPose;
  for (const Skeleton::Bone& bone : skeleton->bones) {
    // Parents must come before their children in the skeleton, or bones[bone.parent] would not
    // exist yet.
    auto made = SceneObject::Make(bone.name, bone.parent == Skeleton::None ? object : bones[bone.parent]);
    made->position = pose[bones.size()].position;
    // Asking for this bone's place in the world now leads to Place. Release takes the link back,
    // so that bones which outlive the figure do not call it.
    made->placer = this;
    bones.push_back(made);
    if (!bone.carries.empty()) SceneObject::Make(bone.carries, made);
  }
}

void Figure::Release() {
  for (const Ref<SceneObject>& bone : bones) {
    if (bone.Get()) bone->placer = nullptr;
  }
}

int Figure::BoneIndex(std::string_view name) const {
  int index = skeleton->Find(name);
  if (index == Skeleton::None) Fail(object->Path() + " has no bone " + std::string(name));
  return dress.leftHanded ? skeleton->bones[index].twin : index;
}

Ref<SceneObject> Figure::Bone(std::string_view name) const { return bones.at(BoneIndex(name)); }

// Like the other setters, it alters a copy and leaves the rest to Wear, so a dress that is refused
// changes nothing.
void Figure::SetLeftHanded(bool on) {
  Dress changed = dress;
  changed.leftHanded = on;
  Wear(changed);
}

void Figure::SetNumber(int newNumber) {
  Dress changed = dress;
  changed.number = newNumber;
  Wear(changed);
}

bool Figure::IsPartShown(std::string_view part) const { return std::ranges::count(dress.parts, part) > 0; }

void Figure::ShowPart(std::string_view part, bool shown) {
  // Besides saving a new dressing, this keeps a part from being listed twice.
  if (shown == IsPartShown(part)) return;
  std::vector<std::string> parts = dress.parts;
  std::erase(parts, part);
  if (shown) parts.emplace_back(part);
  ShowOnly(std::move(parts));
}

void Figure::ShowOnly(std::vector<std::string> newParts) {
  Dress changed = dress;
  changed.parts = std::move(newParts);
  Wear(changed);
}

void Figure::LookAt(Vec3 point, float weight) { look = {point, Clamp01(weight)}; }

void Figure::Reach(std::string_view hand, Vec3 point, float weight) {
  // Left and right are settled now and the index is stored: after a change of handedness, Reach
  // has to be called again.
  int bone = BoneIndex(hand);
  if (!skeleton->LimbEndingIn(bone)) Fail(std::string(hand) + " is not the end of a limb");
  reach = {point, Clamp01(weight), bone};
}

// Does work only if the animated pose or the aim has changed. The aim holds the world matrix
// because its points are in the world: a figure that walks past one must turn anew. When both
// weights drop to 0, `wanted` is empty and differs from the last aim, which brings the plain
// animation back.
void Figure::Place() {
  bool moved = Animate();
  std::optional<Aim> wanted;
  if (look.weight > 0 || reach.weight > 0) wanted = Aim{look, reach, object->WorldMatrix()};
  if (!moved && wanted == aimed) return;

  aimed = wanted;
  // Starts from the animation again, or a partial look would creep further at each call.
  pose = animated;
  if (reach.weight > 0) MoveHand();
  if (look.weight > 0 && skeleton->head != Skeleton::None) TurnHead();
  for (size_t i = 0; i < bones.size(); ++i) {
    if (!bones[i].Get()) continue;
    bones[i]->position = pose[i].position * (i == 0 ? likeness.Stature() : 1);
    bones[i]->rotation = pose[i].rotation;
  }
}

// False if the animated pose is what it was.
bool Figure::Animate() {
  // Looked up late, since the animator may be added after the figure. Without one the rest pose
  // stays.
  if (!animator && object.Get()) animator = object->Get<Animator>();
  if (!animator) return false;
  const std::vector<ClipSample>& samples = animator->Samples();
  if (animatedRevision == animator->Revision()) return false;
  animatedRevision = animator->Revision();
  // Clips that only move objects, or no samples at all, leave the last pose standing instead of
  // dropping to rest.
  if (std::ranges::all_of(samples, [](const ClipSample& sample) { return sample.clip->poses.empty(); })) return false;
  // Blending starts from rest, so what no clip moves does not keep its place from an earlier
  // frame.
  animated = skeleton->restPose;
  skeleton->Blend(animated, samples);
  return true;
}

void Figure::TurnHead() {
  int head = skeleton->head;
  Quat shoulders = skeleton->Placement(pose, skeleton->bones[head].parent).rotation;
  // The point is brought into the space of the head's parent, because a bone's rotation counts
  // from there. With x and z both 1 the yaw is 45 degrees; a point straight behind gives 180,
  // which is held to 80.
  Vec3 toPoint = shoulders.Inverse() *
                 (object->ToLocal(look.point) / likeness.Stature() - skeleton->Placement(pose, head).position);
  float yaw = Atan2(toPoint.x, toPoint.z) * RadiansToDegrees;
  float pitch = Atan2(-toPoint.y, Vec2{toPoint.x, toPoint.z}.Length()) * RadiansToDegrees;
  Quat facing =
      Quat::Euler({Clamp(pitch, -SteepestGlance, SteepestGlance), Clamp(yaw, -WidestGlance, WidestGlance), 0});
  pose[head].rotation = Slerp(pose[head].rotation, facing, look.weight);
}

void Figure::MoveHand() {
  // Not checked for null: Reach has refused bones that end no limb.
  const Skeleton::Limb& limb = *skeleton->LimbEndingIn(reach.bone);
  Skeleton::Joint hand = skeleton->Placement(pose, limb.end);
  Vec3 middle = (skeleton->Placement(pose, limb.upper).position + hand.position) / 2;
  // The middle joint's offset from the midpoint between the limb's ends tells the solver which way
  // the animation bends it.
  Vec3 elbow = skeleton->Placement(pose, limb.lower).position - middle;
  skeleton->Reach(pose, limb, Mix(hand.position, object->ToLocal(reach.point) / likeness.Stature(), reach.weight),
                  elbow);
  // Bending the limb carries its end along, so the rotation from before is put back.
  skeleton->Turn(pose, limb.end, hand.rotation);
}

Skeleton::Pose Figure::DrawnPose() {
  Place();
  Skeleton::Pose drawn = pose;
  if (!keepsFooting) return drawn;
  // The pose lacks stature, so the matrix for footing has to bring it in.
  Mat4 sized = object->WorldMatrix() * Mat4::Placing({}, {}, Vec3::One * likeness.Stature());
  footing.Apply(*skeleton, drawn, sized, Clock::Current().gameTime.TotalSeconds());
  return drawn;
}

Skeleton::Joint Figure::DrawnJoint(std::string_view bone) {
  auto [position, rotation] = skeleton->Placement(DrawnPose(), BoneIndex(bone));
  return {object->ToWorld(position * likeness.Stature()), object->WorldRotation() * rotation};
}

void Figure::Draw(DrawList& list, const Camera& camera) {
  if (dress != likeness.Worn()) Wear(dress);  // An animation has changed a setting.
  Mat4 world = object->WorldMatrix();
  // DrawnPose has to run before AddShadow, which reads the hips from the `pose` that it refreshes.
  std::vector<Mat4> skinning = likeness.Skinning(DrawnPose(), world);
  Detail detail = DetailFor(camera);
  for (const Model::Piece& piece : likeness.Pieces(detail)) {
    const Ref<Picture>& picture = likeness.PictureOf(piece, detail, face, IsBlinking());
    Material& material = materials[picture.Get()];
    material.textures["_MainTex"] = picture;
    list.Add(piece.mesh, material, world, skinning);
  }
  if (castsShadow) AddShadow(list, detail, world, skinning);
}

Detail Figure::DetailFor(const Camera& camera) const {
  float height = UsualHeight * object->WorldMatrix().Column(1).Length();
  Vec3 place = camera.View().Point(object->WorldPosition());
  // More than its own height behind the near plane, so detail would be wasted.
  if (place.z < camera.nearest - height) return Detail::Light;
  // Half the height is the least distance, which keeps a figure at or behind the lens from
  // dividing by zero or less. Size does not depend on distance in an orthographic view.
  float distance = camera.orthographic ? 1 : std::max(place.z, height / 2);
  // Clip space is 2 high, hence the half. A height of 1.85 at distance 10, with a projection scale
  // of 2 and 1080 pixels, gives about 200.
  float pixels = height * camera.Projection().Column(1).y / distance * camera.PixelSize().y / 2;
  const int quality = Clamp(Display::Current().quality, 0, 2);
  // One that a screen puts on show is worth more.
  const Vec2 least = HeightsForDetail[quality > 0 && (camera.target || camera.inset) ? 2 : quality];
  return pixels < least.x ? Detail::Light : pixels < least.y ? Detail::Middle : Detail::Rich;
}

// Each at a pace of its own.
bool Figure::IsBlinking() const {
  // The pause runs from 4.6 to 5.85 seconds by id: id 3 gives 21 % 11 = 10, so 5.85, with the eyes
  // shut from 5.73 on.
  double between = SecondsBetweenBlinks + object->id * 7 % 11 / 8.0;
  return std::fmod(Clock::Current().gameTime.TotalSeconds(), between) > between - BlinkSeconds;
}

void Figure::AddShadow(DrawList& list, Detail detail, const Mat4& world, std::span<const Mat4> skinning) {
  shadow.shading = Shading::Shadow;
  shadow.floats["_Height"] = world.Column(3).y;
  // From low down a cast shadow is hardly more than a line: the blob under it shows where he stands.
  Vec3 hips = pose[0].position * likeness.Stature();
  // Follows the hips sideways but lies at the figure's own ground height, so a jump does not lift
  // it.
  list.Add(Blob(), shadow, world * Mat4::Placing({hips.x, 0, hips.z}, {}));
  // Small figures and the lowest quality make do with the blob. Others cast the light pieces,
  // whatever detail they are drawn in, which keeps the second pass cheap.
  if (detail == Detail::Light || Display::Current().quality == 0) return;
  for (const Model::Piece& piece : likeness.Pieces(Detail::Light)) list.Add(piece.mesh, shadow, world, skinning);
}
