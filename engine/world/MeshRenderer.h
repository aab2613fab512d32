// Shows a model at its object. The model's bones are objects below it: moving them bends the model.
#pragma once

#include <string>
#include <vector>

#include "engine/render/Drawable.h"
#include "engine/render/Material.h"
#include "engine/world/Model.h"

class MeshRenderer : public Drawable {
 public:
  // Takes fresh copies of the model's materials. Each bone is the object of its name below `skeleton` (this one's own
  // object if left out), so several models can share one skeleton; bones that are missing there are made, at rest.
  void SetModel(const Ref<Model>& newModel, const Ref<SceneObject>& skeleton = {});
  const Ref<Model>& GetModel() const { return model; }

  // In all of its materials, and so for this model only. A shadow keeps its own colour and takes "_Height".
  void SetColor(const std::string& name, Color color);
  void SetFloat(const std::string& name, float value);
  // In its first material.
  void SetMainTexture(const Ref<Picture>& picture);

  void Draw(DrawList& list, const Camera& camera) override;
  void Release() override;
  void Fill(Layout& layout) override;

  // One for each piece of the model. Any further one draws the whole model once more, as a shadow does.
  std::vector<Ref<Material>> materials;
  std::vector<Ref<SceneObject>> bones;  // In the model's order.

 private:
  std::vector<Mat4> Pose() const;
  void Dress(const XmlNode& element);

  Ref<Model> model;
  // For layouts.
  Ref<Model> firstModel;
  std::string material;
  std::vector<std::string> extraMaterials;
  std::vector<Color> tints;
};
