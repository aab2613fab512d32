/*
 * Gets models from assets: Named looks a file up and throws if there is none, Load builds it
 * through Build on first use and keeps it with the asset, and an empty asset gives an empty Ref.
 */
#include "engine/world/Model.h"

#include <algorithm>

#include "engine/world/modelling/ModelBuilder.h"

Ref<Model> Model::Load(const Asset& asset) {
  if (!asset) return {};
  return *asset.Cached<Ref<Model>>([&] {
    Ref<Model> model = Build(asset.Xml());
    model->name = asset.name;
    return model;
  });
}

Ref<Model> Model::Named(std::string_view name) {
  Asset asset = Assets::Find(Kind, name);
  if (!asset) Fail("There is no model \"" + std::string(name) + "\"");
  return Load(asset);
}

Ref<Model> Model::Build(const XmlNode& element) { return New<Model>(Modelling::ModelBuilder(element).Build()); }

int Model::FindBone(std::string_view wanted) const {
  auto found = std::ranges::find(bones, wanted, &Bone::name);
  return found == bones.end() ? -1 : static_cast<int>(found - bones.begin());
}

Mesh& Model::MeshOf(const std::string& material) {
  auto found = std::ranges::find(pieces, material, &Piece::material);
  // Adding a piece may move the others, so earlier references do not last.
  return found == pieces.end() ? pieces.emplace_back(Piece{material}).mesh : found->mesh;
}
