// All that figures are made of: the words for their traits, what each word means, and the shapes that they share.
// content/Player/Wardrobe.md has the format.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/world/Model.h"
#include "engine/world/Skeleton.h"
#include "engine/world/looks/Dress.h"
#include "engine/world/looks/Form.h"

// What a dress comes to.
struct Look {
  using Names = std::map<std::string, std::string, std::less<>>;

  float Number(const std::string& value) const;

  Names words;   // By trait.
  Names values;  // For the pictures, and the figure's size.
  Names slots;   // The parts of the model that fill each.
  std::vector<std::string> forms;
};

class Wardrobe {
 public:
  static std::shared_ptr<const Wardrobe> Shipped();
  explicit Wardrobe(const XmlNode& file);

  // These throw for a player, trait or word that there is not.
  const XmlNode& Named(std::string_view tag, std::string_view name) const;
  Look LookOf(const Dress& dress) const;
  void Apply(std::string_view trait, std::string_view word, Look& look) const;

  // What fills a slot, as it lies in the wardrobe.
  struct Garment {
    std::string slot, part;
    const Model* model;
  };
  std::vector<Garment> Choose(const Look& look, Detail detail) const;
  // One mesh for each material, at rest. Any thread may call it.
  std::vector<Model::Piece> Tailor(const std::vector<Garment>& garments, const Look& look, bool leftHanded) const;

  // How far the forms have moved the flesh round a bone's joint.
  Vec3 ShiftOf(int bone, const Look& look) const;

  const XmlNode file;
  const Skeleton skeleton;
  // The joints of the limbs. Flesh that is shared between two bones collapses when they fold, so the meshes have one
  // more bone for each of these, after the skeleton's, which turns half as far.
  std::vector<int> folds;

 private:
  Look::Names WordsOf(const Dress& dress) const;
  const Model& Part(const std::string& name, Detail detail) const;
  void Tuck(Mesh& mesh, std::string_view slot, const Look& look) const;
  void TieToFolds(Mesh& mesh) const;
  void Mirror(Mesh& mesh) const;
  void GrowHead(Mesh& mesh, float size) const;

  std::map<std::string, Form> forms;
  mutable std::map<std::pair<std::string, Detail>, Model> built;
};
