// The bones of a model, and how the controls of a clip's poses place them: hands and feet are told where to be, and
// elbows and knees follow. README.md has the format.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

class Model;
struct ClipSample;
struct XmlNode;

class Skeleton {
 public:
  static constexpr int None = -1;

  struct Joint {
    Joint operator*(const Joint& below) const {
      return {position + rotation * below.position, rotation * below.rotation};
    }

    Vec3 position;
    Quat rotation;
  };

  // One joint for each bone, relative to its parent.
  using Pose = std::vector<Joint>;

  // At rest no bone is turned.
  struct Bone {
    std::string name;
    int parent = None;    // It comes before its children.
    int twin = None;      // Its mirror image; itself on the middle line.
    Vec3 rest;            // In the figure's space.
    std::string carries;  // An object that goes to the twin in a left-handed figure.
    std::string movedBy;
    std::vector<std::string> turnedBy;
  };

  // An arm or a leg: a bone that reaches for a point, with its parent and grandparent.
  struct Limb {
    int upper = None, lower = None, end = None;
    Vec3 hinge;  // Where the elbow or knee points at rest.
    Vec3 bend;   // Where it tends to point when a pose does not say.
    std::string reachBy, bendBy;
    std::string gripBy;  // How much it holds on to another bone instead.
    int grips = None;
    float shrug = 0;  // How far the flesh of its root rises when it points straight up.
  };

  // Throws, naming file and line, for a <rig> that does not fit the model.
  Skeleton(const Model& model, const XmlNode& rig);

  int Find(std::string_view bone) const;
  const Limb* LimbEndingIn(int bone) const;  // Null if there is none.

  // Lays the samples over a pose; those without poses leave it alone.
  void Blend(Pose& pose, const std::vector<ClipSample>& samples) const;

  // These work in the figure's space.
  Joint Placement(const Pose& pose, int bone) const;
  void Turn(Pose& pose, int bone, Quat rotation) const;
  void Reach(Pose& pose, const Limb& limb, Vec3 point, Vec3 bend) const;

  std::vector<Bone> bones;
  std::vector<Limb> limbs;
  int head = None;
  Pose restPose;

 private:
  class Controls;

  int BoneNamedIn(const XmlNode& element, std::string_view attribute) const;
  void ReadLimb(const XmlNode& element, int end);
  Pose PoseOf(const ClipSample& sample) const;
  void PoseLimb(Pose& pose, const Limb& limb, const Controls& controls) const;
  Pose Mirrored(const Pose& pose) const;
};
