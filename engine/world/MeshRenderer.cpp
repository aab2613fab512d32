/*
 * Draws a model whose bones are scene objects. SetModel fills `materials`, one for each piece, and
 * `bones`, found or made below the skeleton; Draw then hands the pieces to the list with the
 * matrices that Pose reads from those objects. Dress does this from a layout, and its order
 * counts, since SetModel clears what was there.
 */
#include "engine/world/MeshRenderer.h"

#include "engine/paint/Picture.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Layout.h"

COMPONENT("mesh", MeshRenderer, Drawable,
  layout.Set("model", firstModel);
  SETTINGS(material, extraMaterials, tints)
  if (layout.Element()) Dress(*layout.Element());)

void MeshRenderer::Dress(const XmlNode& element) {
  SetModel(firstModel);
  if (!material.empty()) {
    if (materials.empty() || !Assets::Find(Material::Kind, material)) element.FailAttribute("material");
    materials.front() = Material::Named(material);
  }
  // Counted from 1: tints[0] is "_Color1". The extra materials are not there yet and keep their
  // own colours.
  for (size_t i = 0; i < tints.size(); ++i) SetColor("_Color" + std::to_string(i + 1), tints[i]);
  for (const std::string& name : extraMaterials) {
    if (!Assets::Find(Material::Kind, name)) element.FailAttribute("extraMaterials");
    materials.push_back(Material::Named(name));
  }
}

void MeshRenderer::SetModel(const Ref<Model>& newModel, const Ref<SceneObject>& skeleton) {
  model = newModel;
  materials.clear();
  bones.clear();
  if (!model) return;
  for (const Model::Piece& piece : model->pieces) materials.push_back(Material::Named(piece.material));

  const Ref<SceneObject>& top = skeleton ? skeleton : object;
  for (const Model::Bone& bone : model->bones) {
    Ref<SceneObject> found = top->FindBelow(bone.name);
    if (!found) {
      found = SceneObject::Make(bone.name, bone.parent < 0 ? top : bones[bone.parent]);
      // Only a bone made here is placed; one that was found keeps its pose. With the parent's rest
      // at a height of 1 and its own at 1.4, it sits 0.4 above it.
      found->position = bone.parent < 0 ? bone.rest : bone.rest - model->bones[bone.parent].rest;
    }
    bones.push_back(found);
  }
}

void MeshRenderer::SetColor(const std::string& name, Color color) {
  for (const Ref<Material>& material : materials) {
    if (material->shading != Shading::Shadow) material->colors[name] = color;
  }
}

void MeshRenderer::SetFloat(const std::string& name, float value) {
  for (const Ref<Material>& material : materials) material->floats[name] = value;
}

void MeshRenderer::SetMainTexture(const Ref<Picture>& picture) { materials.at(0)->textures["_MainTex"] = picture; }

void MeshRenderer::Draw(DrawList& list, const Camera&) {
  if (!model) return;
  Mat4 world = object->WorldMatrix();
  std::vector<Mat4> pose = Pose();
  std::span<const Model::Piece> pieces = model->pieces;
  for (size_t i = 0; i < materials.size(); ++i) {
    for (const Model::Piece& piece : i < pieces.size() ? pieces.subspan(i, 1) : pieces) {
      list.Add(piece.mesh, *materials[i], world, pose);
    }
  }
}

std::vector<Mat4> MeshRenderer::Pose() const {
  std::vector<Mat4> pose;
  for (size_t i = 0; i < bones.size(); ++i) {
    // Takes off the rest position first, so a bone still at rest below this object gives the
    // object's own matrix.
    pose.push_back(bones[i] ? bones[i]->WorldMatrix() * Mat4::Placing(-model->bones.at(i).rest, {})
                            : object->WorldMatrix());
  }
  return pose;
}

void MeshRenderer::Release() {
  materials.clear();
  bones.clear();
}
