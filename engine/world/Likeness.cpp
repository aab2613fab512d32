/*
 * Turns a dress into a look, and the look into tailored meshes, matrices and painted pictures.
 * Wear sets the look that the rest reads. Pieces and PictureOf fill caches as a drawer asks, and
 * Skinning moves those meshes into a pose. Posed does the same for one moment of a clip, as work
 * that holds copies of all it needs.
 */
#include "engine/world/Likeness.h"

#include "engine/base/Numbers.h"
#include "engine/paint/RecipeBook.h"
#include "engine/world/Clip.h"

Likeness::Likeness(const Dress& dress) { Wear(dress); }

void Likeness::Wear(const Dress& newDress) {
  Look newLook = wardrobe->LookOf(newDress);
  // Pictures outlast a change that leaves the look's values equal. The meshes always go, since
  // they also depend on the hand. lastPictures stays, to be worn meanwhile.
  if (newLook.values != look.values) pictures.clear();
  pieces.clear();
  dress = newDress;
  look = std::move(newLook);
  stature = look.Number("stature");
}

void Likeness::Glance(Vec2 millimetres) {
  look.values["glanceX"] = std::to_string(millimetres.x);
  look.values["glanceY"] = std::to_string(millimetres.y);
  pictures.clear();
}

std::function<std::vector<Likeness::Surface>()> Likeness::Posed(const Clip& clip, float seconds, Face face) const {
  const std::vector<Wardrobe::Garment> garments = wardrobe->Choose(look, Detail::Rich);
  std::map<std::string, Picture::Work> painters;
  for (const Wardrobe::Garment& garment : garments) {
    for (const Model::Piece& piece : garment.model->pieces) {
      if (painters.contains(piece.material)) continue;
      const int side = wardrobe->Named("picture", piece.material).Get<int>("posedSide");
      painters[piece.material] = PainterOf(piece.material, side, face, false);
    }
  }
  // Takes the matrices ready-made, the rest by value and a share in the wardrobe, so the work
  // neither touches this Likeness nor sees a later Wear.
  return [=, skinning = Skinning(PoseAt(clip, seconds), {}), wardrobe = wardrobe, look = look,
          leftHanded = dress.leftHanded] {
    std::vector<Surface> surfaces;
    for (Model::Piece& piece : wardrobe->Tailor(garments, look, leftHanded)) {
      for (Mesh::Vertex& vertex : piece.mesh.vertices) {
        const Mat4 &first = skinning[vertex.bones[0]], &second = skinning[vertex.bones[1]];
        float share = vertex.secondBoneShare;
        vertex.position = Mix(first.Point(vertex.position), second.Point(vertex.position), share);
        vertex.normal = Mix(first.Direction(vertex.normal), second.Direction(vertex.normal), share).Normalized();
      }
      surfaces.push_back({std::move(piece.mesh), painters.at(piece.material)});
    }
    return surfaces;
  };
}

Vec3 Likeness::BoneAt(const Clip& clip, float seconds, std::string_view bone) const {
  int index = Bones().Find(bone);
  if (index == Skeleton::None) Fail("A figure has no bone " + std::string(bone));
  // A left-hander's pose is mirrored, so what the right hand would do is found at its twin, the
  // left. The pose is unscaled, unlike the skinned meshes, hence the stature.
  return Bones().Placement(PoseAt(clip, seconds), dress.leftHanded ? Bones().bones[index].twin : index).position *
         stature;
}

Skeleton::Pose Likeness::PoseAt(const Clip& clip, float seconds) const {
  Skeleton::Pose pose = Bones().restPose;
  Bones().Blend(pose, {{.clip = &clip, .seconds = seconds, .mirrored = dress.leftHanded}});
  return pose;
}

const std::vector<Model::Piece>& Likeness::Pieces(Detail detail) {
  if (!pieces.contains(detail)) {
    pieces.emplace(detail, wardrobe->Tailor(wardrobe->Choose(look, detail), look, dress.leftHanded));
  }
  return pieces.at(detail);
}

std::vector<Mat4> Likeness::Skinning(const Skeleton::Pose& pose, const Mat4& world) const {
  Mat4 sized = world * Mat4::Placing({}, {}, Vec3::One * stature);
  std::vector<Mat4> skinning;
  for (int i = 0; i < std::ssize(pose); ++i) {
    auto [position, rotation] = Bones().Placement(pose, i);
    // Takes a vertex from its bone's rest point, turns it and sets it at the posed one. Without a
    // turn or shift only `sized` is left.
    skinning.push_back(sized * Mat4::Placing(position - rotation * Bones().bones[i].rest, rotation));
  }
  // Before the folds, because a fold below an upper bone starts from its slanted matrix.
  for (const Skeleton::Limb& limb : Bones().limbs) skinning[limb.upper] = skinning[limb.upper] * Rooted(pose, limb);
  for (int fold : wardrobe->folds) {
    const Skeleton::Bone& bone = Bones().bones[fold];
    Vec3 joint = bone.rest + wardrobe->ShiftOf(fold, look);
    Quat half = Slerp({}, pose[fold].rotation, 0.5f);
    // Half the bone's turn, about a joint that stays put: 90 degrees give a fold of 45. Folds
    // follow all bones, in the wardrobe's order.
    skinning.push_back(skinning[bone.parent] * Mat4::Placing(joint - half * joint, half));
  }
  return skinning;
}

// All bodies have the same joints, but narrow shoulders lie inside theirs and would swing round them. This slants the
// upper bone's flesh so that its root stays on the trunk, a little higher when it is raised, and its elbow where it is.
Mat4 Likeness::Rooted(const Skeleton::Pose& pose, const Skeleton::Limb& limb) const {
  Quat turn = pose[limb.upper].rotation;
  // The shrug is 0 in the rest position, half of limb.shrug when the limb is level and all of it
  // upside down.
  Vec3 shift = wardrobe->ShiftOf(limb.upper, look), shrug = Vec3::Up * (limb.shrug * (1 - (turn * Vec3::Up).y) / 2);
  float root = Bones().bones[limb.upper].rest.y, elbow = Bones().bones[limb.lower].rest.y;
  Vec3 slant = (turn.Inverse() * (shift + shrug) - shift) / (root - elbow), back = slant * -elbow;
  // Moves a point by slant * (y - elbow): not at all at the elbow, by half midway, fully at the
  // root.
  return {{1, 0, 0, 0, slant.x, 1 + slant.y, slant.z, 0, 0, 0, 1, 0, back.x, back.y, back.z, 1}};
}

// Until a new one is painted the last stays on, so that no change of face or uniform takes a piece away.
// Who is first seen from close by wears the smallest, which is painted at once.
const Ref<Picture>& Likeness::PictureOf(const Model::Piece& piece, Detail detail, Face face, bool blinking) {
  bool shows = detail != Detail::Light && wardrobe->Named("picture", piece.material).Get<bool>("moody");
  if (!shows) face = Face::Own;
  blinking &= shows && detail == Detail::Rich;
  Ref<Picture>& picture = pictures[{piece.material, detail, face, blinking}];
  Ref<Picture>& last = lastPictures[piece.material];
  if (picture) return last = picture;
  // Goes one deep, as Light does not come here again, and fills `last`. Both references survive
  // it, since a map's entries stay put.
  if (!last && detail != Detail::Light) PictureOf(piece, Detail::Light, face);
  if (last && last->meanwhile) last->meanwhile->meanwhile = nullptr;  // Or every dress ever worn would be kept.
  int side = wardrobe->Named("picture", piece.material).Get<std::vector<int>>("sides").at(+detail);
  Picture::Work work = PainterOf(piece.material, side, face, blinking);
  picture = Picture::Painted(piece.material, side, side, [work] { return work; });
  picture->meanwhile = last;
  return last = picture;
}

Picture::Work Likeness::PainterOf(const std::string& material, int side, Face face, bool blinking) const {
  Look now = look;
  if (face != Face::Own) wardrobe->Apply("mood", ToText(face), now);
  // After the mood, over whatever that did to the lids.
  if (blinking) wardrobe->Apply("lids", "Shut", now);
  Painting::Recipe recipe = Painting::RecipeBook::Shipped().OfPart(material, side);
  for (const auto& [name, value] : now.values) recipe.values.Set(name, value);
  return Painting::RecipeBook::Shipped().Prepare(recipe);
}
