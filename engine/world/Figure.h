// A person: a jointed model in a uniform, posed by the animator on its object and drawn as one mesh.
//
// Its bones are objects below it. They are posed only when it is drawn, or when the place in the world of a bone, or of
// something that hangs from one, is asked for.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Drawable.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/Model.h"
#include "engine/world/Skeleton.h"

class Animator;

// Own is the mood of the player.
ENUM(Face, int8_t, Own, Calm, Smile, Laugh, Strain, Angry, Sad, Shout, Smirk)

class Figure final : public Drawable, LazyPlacer {
 public:
  // Once, unless a layout has done it. The model needs a <rig>.
  void SetModel(std::string_view name);

  // Name the bone of a right-hander: a left-hander gives its twin. Throws for an unknown one.
  Ref<SceneObject> Bone(std::string_view name) const;

  // "Cap", "Bat": the pieces of the model that have a name. Throws for an unknown one.
  void ShowPart(std::string_view part, bool shown = true);
  void ShowOnly(std::vector<std::string> newParts);
  bool IsPartShown(std::string_view part) const;

  // Mirrors its parts and what its animator plays.
  void SetLeftHanded(bool on);
  bool IsLeftHanded() const { return leftHanded; }
  void SetNumber(int newNumber);  // 0 to 99; negative for none.

  // These come after the animation and hold until they are changed. Points are in the world; a weight of 0 ends them.
  void LookAt(Vec3 point, float weight = 1);
  void Reach(std::string_view hand, Vec3 point, float weight = 1);

  // The body, the shown parts and the number, at rest.
  const Mesh& DressedMesh();

  void Draw(DrawList& list, const Camera& camera) override;
  void OnCreate() override;
  void Release() override;
  void Fill(Layout& layout) override;

  Color jersey, trim = Color::Hex(0x1d3f94), trousers, skin = Color::Hex(0xf2bd94);
  Face face = Face::Own;
  bool castsShadow = true;  // Onto the level that it stands on.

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
  const Mesh& Part(std::string_view name) const;
  void AddNumber(Mesh& dressed) const;

  void Place() override;
  bool Animate();
  void TurnHead();
  void MoveHand();

  std::string modelName = "Person";
  std::vector<std::string> parts;
  bool leftHanded = false;
  int number = -1;

  Ref<Model> model;
  std::optional<Skeleton> skeleton;
  std::vector<Ref<SceneObject>> bones;  // In the skeleton's order.
  Vec3 numberPivot;                     // Two digits are spread around the back about this point,
  float numberSpread = 0;               // by so many degrees each.

  Ref<Animator> animator;
  uint64_t animatedRevision = 0;
  Skeleton::Pose animated, pose;
  Pull look, reach;
  std::optional<Aim> aimed;

  std::optional<Mesh> mesh;
  Material material, shadow;
  std::vector<Mat4> skinning;
};
