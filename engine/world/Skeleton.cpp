/*
 * Turns the controls of clips into poses of a model's bones. Blend builds a whole pose for each
 * sample that counts, starting from rest, and mixes it over the given one by weight. Joints are
 * stored relative to their parents while limbs and turns are given in the figure's space, so bones
 * are worked through in order, parents first, and Placement climbs the chain to find a place in
 * the figure.
 */
#include "engine/world/Skeleton.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/base/Numbers.h"
#include "engine/base/Xml.h"
#include "engine/world/Clip.h"
#include "engine/world/Model.h"

namespace {

// A limb that is quite straight would not know which way its joint points.
constexpr float LongestReach = 0.999f;

Vec3 Flipped(Vec3 v) { return {-v.x, v.y, v.z}; }

// The turn that lays a bone along a new direction and its hinge along a new axis.
Quat Aligning(Vec3 restAlong, Vec3 restAxis, Vec3 along, Vec3 axis) {
  return Quat::Looking(along, axis) * Quat::Looking(restAlong, restAxis).Inverse();
}

}  // namespace

// What a clip says at one moment.
class Skeleton::Controls {
 public:
  explicit Controls(const ClipSample& sample) : clip(*sample.clip), seconds(sample.seconds), amounts(sample.amounts) {
    // Taken off the root bone's place and the limbs' goals, so that the pose itself does not
    // travel with the clip.
    if (clip.planted && clip.rootMove) travelled = clip.rootMove->Vec3At(seconds);
  }

  // A control's track plus each shift in proportion to its amount: 1 with a shift of 0.4 at amount
  // -0.5 gives 0.8. A control that only a shift has counts as absent.
  std::optional<Vec3> Get(std::string_view control) const {
    auto track = std::ranges::find(clip.poses, control, &Track::property);
    if (track == clip.poses.end()) return std::nullopt;
    Vec3 value = track->Vec3At(seconds);
    for (size_t i = 0; i < clip.shifts.size(); ++i) {
      auto shift = std::ranges::find(clip.shifts[i].poses, control, &Track::property);
      if (shift != clip.shifts[i].poses.end()) value += shift->Vec3At(seconds) * amounts[i];
    }
    return value;
  }

  // The mean of those that the clip has.
  std::optional<Quat> Turn(const std::vector<std::string>& controls) const {
    std::optional<Quat> mean;
    float count = 0;
    for (const std::string& control : controls) {
      std::optional<Vec3> angles = Get(control);
      // A running mean: the first turn gets the share 1/1 and replaces the start, the second 1/2,
      // the third 1/3.
      if (angles) mean = Slerp(mean.value_or(Quat()), Quat::Euler(*angles), 1 / ++count);
    }
    return mean;
  }

  Vec3 travelled;

 private:
  const Clip& clip;
  float seconds;
  Clip::Amounts amounts;
};

Skeleton::Skeleton(const Model& model, const XmlNode& rig) {
  for (const Model::Bone& bone : model.bones) {
    int twin = bone.twin == None ? static_cast<int>(bones.size()) : bone.twin;
    bones.push_back({bone.name, bone.parent, twin, bone.rest});
    // No bone is turned at rest, so the plain difference of two places is already relative to the
    // parent, which must have been added before.
    restPose.push_back({bone.parent == None ? bone.rest : bone.rest - bones[bone.parent].rest, {}});
  }
  if (rig.Find("head")) head = BoneNamedIn(rig, "head");
  for (const XmlNode& control : rig.children) {
    int index = BoneNamedIn(control, "bone");
    bones[index].carries = control.Get<std::string>("carries");
    bones[index].movedBy = control.Get<std::string>("movedBy");
    bones[index].turnedBy = control.Get<std::vector<std::string>>("turnedBy");
    if (control.Find("reachBy")) ReadLimb(control, index);
  }
}

int Skeleton::BoneNamedIn(const XmlNode& element, std::string_view attribute) const {
  int bone = Find(element.Get<std::string>(attribute));
  if (bone == None) element.Fail("the model has no such bone");
  return bone;
}

void Skeleton::ReadLimb(const XmlNode& element, int end) {
  int lower = bones[end].parent, upper = lower == None ? None : bones[lower].parent;
  if (upper == None) element.Fail("a limb needs two bones above its end");
  Vec3 hinge = element.Get<Vec3>("hinge");
  limbs.push_back({.upper = upper,
                   .lower = lower,
                   .end = end,
                   .hinge = hinge,
                   .bend = element.Get("bend", hinge),
                   .reachBy = element.Get<std::string>("reachBy"),
                   .bendBy = element.Get<std::string>("bendBy"),
                   .gripBy = element.Get<std::string>("gripBy"),
                   .grips = element.Find("gripBy") ? BoneNamedIn(element, "grips") : None,
                   .shrug = element.Get<float>("shrug")});
}

int Skeleton::Find(std::string_view bone) const {
  auto found = std::ranges::find(bones, bone, &Bone::name);
  return found == bones.end() ? None : static_cast<int>(found - bones.begin());
}

const Skeleton::Limb* Skeleton::LimbEndingIn(int bone) const {
  auto found = std::ranges::find(limbs, bone, &Limb::end);
  return found == limbs.end() ? nullptr : &*found;
}

void Skeleton::Blend(Pose& pose, const std::vector<ClipSample>& samples) const {
  auto first = samples.begin();
  for (auto sample = samples.begin(); sample != samples.end(); ++sample) {
    if (sample->weight >= 1 && !sample->clip->poses.empty()) first = sample;  // It hides all before it.
  }
  for (auto sample = first; sample != samples.end(); ++sample) {
    if (sample->clip->poses.empty()) continue;
    Pose over = PoseOf(*sample);
    if (sample->mirrored) over = Mirrored(over);
    // At full weight the new pose simply replaces the old. With weights 1, 0.5 and 0.5 the first
    // sample ends up with a share of 0.25.
    for (size_t i = 0; i < pose.size() && sample->weight < 1; ++i) {
      over[i] = {Mix(pose[i].position, over[i].position, sample->weight),
                 Slerp(pose[i].rotation, over[i].rotation, sample->weight)};
    }
    pose = std::move(over);
  }
}

Skeleton::Pose Skeleton::PoseOf(const ClipSample& sample) const {
  Controls controls(sample);
  Pose pose = restPose;
  for (int i = 0; i < std::ssize(bones); ++i) {
    const Bone& bone = bones[i];
    if (auto place = controls.Get(bone.movedBy))
      pose[i].position = bone.parent == None ? *place - controls.travelled : *place;
    // The limb goes before its end's own turn: Reach turns the two bones above, and Turn stores
    // the end's rotation relative to them.
    if (const Limb* limb = LimbEndingIn(i)) PoseLimb(pose, *limb, controls);
    if (auto turn = controls.Turn(bone.turnedBy)) Turn(pose, i, *turn);
  }
  return pose;
}

// Without a point the goal is where the end is now. A grip of 0.25 moves the goal a quarter of the
// way to the gripped bone, which is read as posed so far.
void Skeleton::PoseLimb(Pose& pose, const Limb& limb, const Controls& controls) const {
  std::optional<Vec3> point = controls.Get(limb.reachBy), grip = controls.Get(limb.gripBy);
  if (!point && !grip) return;
  Vec3 goal = point ? *point - controls.travelled : Placement(pose, limb.end).position;
  if (grip) goal = Mix(goal, Placement(pose, limb.grips).position, grip->x);
  Vec3 usual = Placement(pose, bones[limb.upper].parent).rotation * limb.bend;
  Reach(pose, limb, goal, controls.Get(limb.bendBy).value_or(usual));
}

Skeleton::Pose Skeleton::Mirrored(const Pose& pose) const {
  Pose image;
  for (const Bone& bone : bones) {
    // In a mirror image across x a turn keeps its x and w and changes the sign of y and z.
    const auto& [position, rotation] = pose[bone.twin];
    image.push_back({Flipped(position), {rotation.x, -rotation.y, -rotation.z, rotation.w}});
  }
  return image;
}

Skeleton::Joint Skeleton::Placement(const Pose& pose, int bone) const {
  return bone == None ? Joint() : Placement(pose, bones[bone].parent) * pose[bone];
}

// Takes a rotation in the figure's space and stores it relative to the parent, so the parent must
// have its final rotation first. The bones below turn along.
void Skeleton::Turn(Pose& pose, int bone, Quat rotation) const {
  pose[bone].rotation = Placement(pose, bones[bone].parent).rotation.Inverse() * rotation;
}

void Skeleton::Reach(Pose& pose, const Limb& limb, Vec3 point, Vec3 bend) const {
  Vec3 upper = restPose[limb.lower].position, lower = restPose[limb.end].position;
  float a = upper.Length(), b = lower.Length();
  Vec3 toPoint = point - Placement(pose, limb.upper).position, along = toPoint.Normalized();
  // Keeps the triangle possible: with bones of 0.3 and 0.25 the distance stays between 0.06 and
  // 0.549. A goal beyond that is pointed at, not touched.
  float distance = Clamp(toPoint.Length(), std::fabs(a - b) + 0.01f, (a + b) * LongestReach);

  // The middle joint is the tip of the triangle with these three sides.
  float ahead = (a * a - b * b + distance * distance) / (2 * distance);
  Vec3 axis = Cross(along, bend).Normalized();
  // Cross(axis, along) points where the bend does, at right angles to the line. Two bones of 0.3
  // and a distance of 0.48 put the joint 0.24 ahead and 0.18 to the side. The max keeps rounding
  // from giving the root a negative number.
  Vec3 middle = along * ahead + Cross(axis, along) * std::sqrt(std::max(a * a - ahead * ahead, 0.0f));
  Vec3 restAxis = Cross(upper + lower, limb.hinge);
  Turn(pose, limb.upper, Aligning(upper, restAxis, middle, axis));
  Turn(pose, limb.lower, Aligning(lower, restAxis, along * distance - middle, axis));
}
