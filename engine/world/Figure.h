// A person in a dress, posed by the animator on its object, and drawn the more finely the larger it shows.
//
// Its bones are objects below it. They are posed only when it is drawn, or when the place in the world of a bone, or of
// something that hangs from one, is asked for.
#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Drawable.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/Footing.h"
#include "engine/world/Likeness.h"

class Animator;

class Figure final : public Drawable, LazyPlacer {
 public:
  // Throws for a player or word that there is not.
  void Wear(const Dress& newDress);
  const Dress& Worn() const { return dress; }
  // Its poses are scaled by this with it: a short batter's bat meets the ball lower and nearer.
  float Stature() const { return likeness.Stature(); }

  // Name the bone of a right-hander: a left-hander gives its twin. Throws for an unknown one.
  Ref<SceneObject> Bone(std::string_view name) const;

  // "Cap", "Bat": the words of the trait "parts". Throws for an unknown one.
  void ShowPart(std::string_view part, bool shown = true);
  void ShowOnly(std::vector<std::string> newParts);
  bool IsPartShown(std::string_view part) const;

  // Mirrors its parts and what its animator plays.
  void SetLeftHanded(bool on);
  bool IsLeftHanded() const { return dress.leftHanded; }
  void SetNumber(int newNumber);  // 0 to 99; negative for none.

  // These come after the animation and hold until they are changed. Points are in the world; a weight of 0 ends them.
  void LookAt(Vec3 point, float weight = 1);
  void MoveGaze(Vec3 point) { look.point = point; }  // As firmly as before.
  void Reach(std::string_view hand, Vec3 point, float weight = 1);

  // Its joints in this frame's picture, in the world. They differ from the bones' objects by its footing.
  Skeleton::Joint DrawnJoint(std::string_view bone);

  void Draw(DrawList& list, const Camera& camera) override;
  void OnCreate() override;
  void Release() override;
  void Fill(Layout& layout) override;

  Face face = Face::Own;
  bool castsShadow = true;    // Onto the level that it stands on.
  bool keepsFooting = false;  // Its planted feet are drawn where they were set down.

 private:
  struct Pull {
    bool operator==(const Pull&) const = default;

    Vec3 point;
    float weight = 0;
    int bone = Skeleton::None;
  };

  // All that a pose depends on besides the animation.
  struct Aim {
    bool operator==(const Aim&) const = default;

    Pull look, reach;
    Mat4 world;
  };

  int BoneIndex(std::string_view name) const;
  void MakeBones();
  Detail DetailFor(const Camera& camera) const;
  bool IsBlinking() const;
  void AddShadow(DrawList& list, Detail detail, const Mat4& world, std::span<const Mat4> skinning);

  void Place() override;
  Skeleton::Pose DrawnPose();
  bool Animate();
  void TurnHead();
  void MoveHand();

  Dress dress;
  Likeness likeness;
  const Skeleton* skeleton = &likeness.Bones();
  std::vector<Ref<SceneObject>> bones;  // In the skeleton's order.

  Ref<Animator> animator;
  uint64_t animatedRevision = 0;
  Skeleton::Pose animated, pose;
  Pull look, reach;
  std::optional<Aim> aimed;
  Footing footing;

  // One for each picture that it has shown: two cameras may see it in different detail in one frame.
  std::map<const Picture*, Material> materials;
  Material shadow;
};
