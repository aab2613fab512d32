// A person in a dress, as meshes and pictures. It needs no scene: a Figure draws one, and a portrait is made from one.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/paint/Picture.h"
#include "engine/world/looks/Wardrobe.h"

struct Clip;

class Likeness {
 public:
  // Plain data, which may go to another thread. A pixel has its vertices' colour times the picture's.
  struct Surface {
    Mesh mesh;
    std::function<Image()> paint;
  };

  // These throw for a player or word that there is not.
  explicit Likeness(const Dress& dress = {});
  void Wear(const Dress& newDress);

  const Dress& Worn() const { return dress; }
  const Skeleton& Bones() const { return wardrobe->skeleton; }
  const std::string& Value(const std::string& trait) const { return look.words.at(trait); }
  float Stature() const { return stature; }  // By which the whole of it, bones and all, is scaled.

  // Moves the irises to the right and down, as seen from the front, until the next dress.
  void Glance(Vec2 millimetres);

  // In full detail and in the figure's space, at a moment of a clip. That takes a while: any thread may call the work.
  std::function<std::vector<Surface>()> Posed(const Clip& clip, float seconds, Face face = Face::Own) const;
  Vec3 BoneAt(const Clip& clip, float seconds, std::string_view bone) const;

  // For drawing: the meshes at rest, what moves them into a pose, and each one's picture. They are made when first
  // asked for, and kept until the dress changes them.
  const std::vector<Model::Piece>& Pieces(Detail detail);
  std::vector<Mat4> Skinning(const Skeleton::Pose& pose, const Mat4& world) const;
  const Ref<Picture>& PictureOf(const Model::Piece& piece, Detail detail, Face face, bool blinking = false);

 private:
  Mat4 Rooted(const Skeleton::Pose& pose, const Skeleton::Limb& limb) const;
  Skeleton::Pose PoseAt(const Clip& clip, float seconds) const;
  Picture::Work PainterOf(const std::string& material, int side, Face face, bool blinking) const;

  std::shared_ptr<const Wardrobe> wardrobe = Wardrobe::Shipped();
  Dress dress;
  Look look;
  float stature = 1;
  std::map<Detail, std::vector<Model::Piece>> pieces;
  std::map<std::tuple<std::string, Detail, Face, bool>, Ref<Picture>> pictures;
  std::map<std::string, Ref<Picture>> lastPictures;  // By piece.
};
