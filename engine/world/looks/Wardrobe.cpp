/*
 * Turns a dress into a look, and a look into meshes. LookOf settles one word or more for each
 * trait and gathers what they mean: slots, values and forms. Choose then finds or builds the model
 * part for each filled slot, and Tailor fits copies of these together, joined by material. Built
 * parts are kept in the wardrobe and shared between figures, so the fitting steps work on copies
 * alone.
 */
#include "engine/world/looks/Wardrobe.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/paint/Scope.h"
#include "engine/world/modelling/ModelBuilder.h"
#include "engine/world/modelling/Shapes.h"

namespace {

Asset Needed(AssetKind kind, const std::string& path) {
  Asset asset = Assets::Find(kind, path);
  if (!asset) Fail("Figures need " + path);
  return asset;
}

Asset ModelOf(const XmlNode& wardrobe) { return Needed(Model::Kind, wardrobe.Get<std::string>("model")); }

Skeleton SkeletonOf(const XmlNode& wardrobe) {
  Asset model = ModelOf(wardrobe);
  const XmlNode* rig = model.Xml().Child("rig");
  if (!rig) model.Xml().Fail("a figure needs a rig");
  return {*Model::Load(model), *rig};
}

const XmlNode* ChildNamed(const XmlNode& parent, std::string_view tag, std::string_view name) {
  auto found = std::ranges::find_if(parent.children, [&](const XmlNode& child) {
    return child.tag == tag && child.Find("name") && *child.Find("name") == name;
  });
  return found == parent.children.end() ? nullptr : &*found;
}

bool Names(const XmlNode& element, std::string_view attribute, std::string_view word) {
  return std::ranges::count(element.Get<std::vector<std::string>>(attribute), word) > 0;
}

void Polish(Mesh& mesh, std::string_view slot, std::string_view part, const XmlNode& wardrobe) {
  // Rules apply in the order of the file, so the last one that names the slot or the part decides
  // the finish.
  for (const XmlNode& rule : wardrobe.children) {
    if (rule.tag != "finish" || !(Names(rule, "slots", slot) || Names(rule, "parts", part))) continue;
    auto finish = rule.Get<Finish>("is");
    for (Mesh::Vertex& vertex : mesh.vertices) vertex.finish = finish;
  }
}

// A capital makes an attribute a slot.
void TakeOver(const XmlNode& word, Look& look) {
  for (const auto& [name, written] : word.attributes) {
    std::string value = written;
    // Braces are filled from the values gathered so far, so a word can build on those taken over
    // before it, but not on later ones.
    if (Contains(written, "{")) {
      Painting::Scope known;
      Painting::Dice unused("");
      for (const auto& [other, itsValue] : look.values) known.Set(other, itsValue);
      value = known.Expand(written, unused);
    }
    if (name == "form") {
      // Forms add up, while a slot or value that is set again replaces the earlier one.
      look.forms.push_back(value);
    } else if (name != "name" && name != "like") {
      (std::isupper(name[0]) ? look.slots : look.values)[name] = value;
    }
  }
}

}  // namespace

float Look::Number(const std::string& value) const {
  float number = 0;
  if (!values.contains(value) || !FromText(values.at(value), number)) Fail("A figure needs a number for " + value);
  return number;
}

std::shared_ptr<const Wardrobe> Wardrobe::Shipped() {
  Asset asset = Needed(AssetKind::Data, "Player/Wardrobe");
  return asset.Cached<Wardrobe>([&] { return Wardrobe(asset.Xml()); });
}

Wardrobe::Wardrobe(const XmlNode& file) : file(file), skeleton(SkeletonOf(file)) {
  // The place of a joint in this list decides the number of its extra bone, which TieToFolds works
  // out as the skeleton's bone count plus that place.
  for (const Skeleton::Limb& limb : skeleton.limbs) folds.insert(folds.end(), {limb.upper, limb.lower, limb.end});
  for (const XmlNode& child : file.children) {
    if (child.tag == "form") forms.emplace(child.Get<std::string>("name"), Form(child, skeleton));
  }
}

const XmlNode& Wardrobe::Named(std::string_view tag, std::string_view name) const {
  const XmlNode* found = ChildNamed(file, tag, name);
  if (!found) Fail("There is no " + std::string(tag) + " \"" + std::string(name) + "\"");
  return *found;
}

Look::Names Wardrobe::WordsOf(const Dress& dress) const {
  Look::Names words{{"body", dress.body},       {"skin", dress.skin},
                    {"uniform", dress.uniform}, {"side", dress.away ? "Away" : "Home"},
                    {"costume", dress.costume}, {"parts", Join(dress.parts, " ")}};
  if (!dress.player.empty()) {
    Asset players = Needed(AssetKind::Data, file.Get<std::string>("players"));
    const XmlNode* row = ChildNamed(players.Xml(), "player", dress.player);
    if (!row) Fail("There is no player \"" + dress.player + "\"");
    // The row overrules the fields of the dress, and the dress's own traits below overrule the
    // row.
    for (const auto& [trait, word] : row->attributes) {
      if (trait != "name") words[trait] = word;
    }
  }
  for (const std::string& setting : dress.traits) {
    std::vector<std::string> sides = Split(setting, '=');
    // Commas stand for the spaces of a list: "parts=A,B" becomes "A B".
    words[sides.front()] = Replace(sides.back(), ",", " ");
  }
  for (const auto& [trait, word] : words) Named("trait", trait);
  return words;
}

Look Wardrobe::LookOf(const Dress& dress) const {
  // Only the last two digits count, so 107 is shown as 7.
  Look look{.words = WordsOf(dress),
            .values = {{"number", dress.number < 0 ? "" : std::to_string(dress.number % 100)}}};
  // The order of the file matters: whatever comes later overrides, and sees the values of what
  // came before.
  for (const XmlNode& trait : file.children) {
    if (trait.tag == "usually") TakeOver(trait, look);
    if (trait.tag != "trait") continue;
    auto name = trait.Get<std::string>("name");
    std::string& chosen = look.words[name];
    // The first word listed is the usual one. An optional trait may stay empty, or take several
    // words.
    if (chosen.empty() && !trait.Get<bool>("optional")) chosen = trait.children.at(0).Get<std::string>("name");
    // These are views into the chosen text, so look.words must not change while they are applied.
    std::vector<std::string_view> words = ListParts(chosen);
    if (words.size() > 1 && !trait.Get<bool>("optional")) Fail(name + " takes one word, not \"" + chosen + "\"");
    for (std::string_view word : words) Apply(name, word, look);
  }
  // Checked here, since Tailor and ShiftOf look forms up by name and count on finding them.
  for (const std::string& form : look.forms) Named("form", form);
  return look;
}

void Wardrobe::Apply(std::string_view trait, std::string_view word, Look& look) const {
  const XmlNode& words = Named("trait", trait);
  const XmlNode* meaning = ChildNamed(words, "word", word);
  // An open trait takes words without a meaning, which then stay in look.words and change nothing
  // else.
  if (!meaning && words.Get<bool>("open")) return;
  if (!meaning) Fail("\"" + std::string(word) + "\" is no word for " + std::string(trait));
  // The set comes first, so that the word's own attributes override it. A "like" on the set itself
  // is not followed.
  if (const std::string* set = meaning->Find("like")) TakeOver(Named("set", *set), look);
  TakeOver(*meaning, look);
}

std::vector<Wardrobe::Garment> Wardrobe::Choose(const Look& look, Detail detail) const {
  std::vector<Garment> garments;
  for (const auto& [slot, parts] : look.slots) {
    for (std::string_view part : ListParts(parts)) {
      const std::string name(part);
      // The pointer leads into the map of built parts, whose entries stay in place as others are
      // added. It holds for as long as the wardrobe does.
      garments.push_back({slot, name, &Part(name, detail)});
    }
  }
  return garments;
}

std::vector<Model::Piece> Wardrobe::Tailor(const std::vector<Garment>& garments, const Look& look,
                                           bool leftHanded) const {
  Model whole;
  for (const auto& [slot, part, model] : garments) {
    // A copy, because the model is shared with every other figure that wears the part.
    for (Model::Piece piece : model->pieces) {
      Tuck(piece.mesh, slot, look);
      // Tuck, Polish and Mirror go by slot or part, which can no longer be told apart once the
      // pieces are joined.
      Polish(piece.mesh, slot, part, file);
      if (leftHanded && Names(file, "handed", slot)) Mirror(piece.mesh);
      Modelling::Join(whole.MeshOf(piece.material), piece.mesh);
    }
  }
  for (Model::Piece& piece : whole.pieces) {
    for (const std::string& form : look.forms) forms.at(form).Apply(piece.mesh);
    GrowHead(piece.mesh, look.Number("headSize"));
    // This has to come last: forms and the head's growth go by the skeleton's own bones, and the
    // numbers given here lie beyond them.
    TieToFolds(piece.mesh);
  }
  return std::move(whole.pieces);
}

Vec3 Wardrobe::ShiftOf(int bone, const Look& look) const {
  Vec3 joint = skeleton.bones[bone].rest;
  // The same forms in the same order as in Tailor, so that the joint goes where the flesh round it
  // went.
  for (const std::string& form : look.forms) joint = forms.at(form).Moved(bone, joint);
  return joint - skeleton.bones[bone].rest;
}

const Model& Wardrobe::Part(const std::string& name, Detail detail) const {
  if (auto found = built.find({name, detail}); found != built.end()) return found->second;
  XmlNode model = ModelOf(file).Xml();
  // The part is built by adding a use of it to a copy of the whole model, so that it finds the
  // definitions there.
  model.children.push_back({.tag = "use", .attributes = {{"part", name}}, .place = file.place});
  return built[{name, detail}] = Modelling::ModelBuilder(model, detail).Build();
}

// Presses hair into the room that a hat leaves above its rim, and lets it out again below.
void Wardrobe::Tuck(Mesh& mesh, std::string_view slot, const Look& look) const {
  for (const XmlNode& tuck : file.children) {
    if (tuck.tag != "tuck" || !Names(tuck, "slots", slot)) continue;
    auto hat = look.slots.find(tuck.Get<std::string>("under"));
    // The exception is compared with the whole text of the slot, so it fits a slot filled by a
    // single part.
    if (hat == look.slots.end() || hat->second.empty() || Names(tuck, "except", hat->second)) continue;
    Vec3 middle = tuck.Get<Vec3>("middle"), rim = tuck.Get<Vec3>("rim"), up = tuck.Get<Vec3>("up");
    float radius = tuck.Get<float>("radius"), loosening = tuck.Get<float>("loosening");
    for (Mesh::Vertex& vertex : mesh.vertices) {
      // Full pressure at the rim, fading to none at the loosening's depth below it. With a radius
      // of 0.1, a vertex 0.13 from the middle moves in by 0.03 at the rim and by 0.015 halfway
      // down the fade.
      float pressed = InverseLerp(-loosening, 0, Dot(vertex.position - rim, up));
      float beyond = std::max(Distance(vertex.position, middle) - radius, 0.0f);
      vertex.position += (middle - vertex.position).Normalized() * (beyond * pressed);
    }
  }
}

void Wardrobe::TieToFolds(Mesh& mesh) const {
  for (Mesh::Vertex& vertex : mesh.vertices) {
    auto fold = std::ranges::find(folds, vertex.bones[1]);
    // Only flesh shared between a joint and its parent, in that order, is tied anew.
    if (fold == folds.end() || skeleton.bones[*fold].parent != vertex.bones[0]) continue;
    // The old share is split at the half, where the flesh hangs wholly on the fold. A share of 0.3
    // becomes 0.6 of the fold beside the parent; 0.8 becomes 0.6 of the joint beside the fold.
    bool isNearParent = vertex.secondBoneShare < 0.5f;
    vertex.bones[isNearParent] = static_cast<uint8_t>(skeleton.bones.size() + (fold - folds.begin()));
    vertex.secondBoneShare = 2 * vertex.secondBoneShare - !isNearParent;
  }
}

void Wardrobe::Mirror(Mesh& mesh) const {
  Modelling::Transform(mesh, Mat4::Placing({}, {}, {-1, 1, 1}));
  // Mirroring turns the triangles inside out, and swapping two corners of each turns them back.
  for (size_t i = 0; i < mesh.indices.size(); i += 3) std::swap(mesh.indices[i], mesh.indices[i + 1]);
  for (Mesh::Vertex& vertex : mesh.vertices) {
    for (uint8_t& bone : vertex.bones) bone = static_cast<uint8_t>(skeleton.bones[bone].twin);
  }
}

void Wardrobe::GrowHead(Mesh& mesh, float size) const {
  Vec3 neck = skeleton.bones.at(skeleton.head).rest;
  for (Mesh::Vertex& vertex : mesh.vertices) {
    // How much of the vertex hangs on the head, from 0 to 1, so the neck blends into the new size.
    // At a size of 1.2, a point wholly of the head and 0.2 above the joint ends 0.24 above it.
    float share = (vertex.bones[0] == skeleton.head) * (1 - vertex.secondBoneShare) +
                  (vertex.bones[1] == skeleton.head) * vertex.secondBoneShare;
    vertex.position += (vertex.position - neck) * ((size - 1) * share);
  }
}
