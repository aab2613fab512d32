/*
 * Builds likenesses from a dress and measures the meshes and pictures that come out, so words,
 * parts and handedness are judged by what they do to the shape. The checks on caps and gear go
 * through Furthest, which gathers one bone's vertices with PointsOn and keeps the greatest reach
 * along a direction. The last two tests pose a likeness with a clip written in place and compare
 * its surfaces with BoneAt. Words are read from the shipped wardrobe, so one added there is tested
 * without a change here.
 */
#include <set>

#include "engine/base/Numbers.h"
#include "engine/world/Clip.h"
#include "engine/world/Likeness.h"
#include "tests/support/AppTest.h"

namespace {

struct LikenessTest : AppTest {
  static std::vector<std::string> WordsFor(const XmlNode& trait) {
    std::vector<std::string> words;
    for (const XmlNode& word : trait.children) words.push_back(word.Get<std::string>("name"));
    return words;
  }

  // Of what is tied to a bone, at rest.
  static std::vector<Vec3> PointsOn(Likeness& likeness, std::string_view bone) {
    std::vector<Vec3> points;
    int index = likeness.Bones().Find(bone);
    for (const Model::Piece& piece : likeness.Pieces(Detail::Middle)) {
      for (const Mesh::Vertex& vertex : piece.mesh.vertices) {
        // A vertex hangs on two bones, and the comparison picks the one with the greater share, as
        // false is 0 and true is 1. A share of 0.3 reads bones[0], 0.7 reads bones[1], and an even
        // 0.5 counts for the first.
        if (vertex.bones[vertex.secondBoneShare > 0.5f] == index) points.push_back(vertex.position);
      }
    }
    return points;
  }

  static float Furthest(Dress dress, std::string_view bone, Vec3 direction) {
    Likeness likeness(dress);
    // Stays at minus infinity if no vertex belongs to the bone. The direction need not have length
    // 1, so compare results only along the same direction.
    float furthest = -INFINITY;
    for (Vec3 point : PointsOn(likeness, bone)) furthest = std::max(furthest, Dot(point, direction));
    return furthest;
  }

  std::shared_ptr<const Wardrobe> wardrobe = Wardrobe::Shipped();
};

TEST_F(LikenessTest, EveryWordCanBeBuiltAndPaintedAndLooksUnlikeTheOthers) {
  for (const XmlNode& trait : wardrobe->file.children) {
    if (trait.tag != "trait") continue;
    auto name = trait.Get<std::string>("name");
    std::set<std::string> seen;
    for (const std::string& word : WordsFor(trait)) {
      Likeness likeness({.number = 8, .parts = {"Cap"}, .traits = {name + "=" + word}});
      // Stature, pixels and a sum over the vertices form a fingerprint of the look. Number and cap
      // stay the same, so a repeated fingerprint means that two words of one trait look alike.
      std::string all = std::to_string(likeness.Stature());
      for (const Model::Piece& piece : likeness.Pieces(Detail::Middle)) {
        all += AsText(likeness.PictureOf(piece, Detail::Light, Face::Own)->Pixels().rgba);
        Vec3 sum;
        for (const Mesh::Vertex& vertex : piece.mesh.vertices) sum += vertex.position + vertex.normal;
        // One coordinate that is not a number spoils the whole sum, so this covers every vertex of
        // the piece.
        ASSERT_TRUE(std::isfinite(sum.Length())) << word;
        all += std::to_string(sum.Length());
      }
      EXPECT_TRUE(seen.insert(all).second) << name << " " << word;
    }
  }
}

TEST_F(LikenessTest, ARowGivesTheTraitsAndWhatIsMisspeltIsAnError) {
  Assets::Temporary players{"Player/Players.traits", R"(<players>
    <player name="1" hair="Afro" gear="Glasses Chain" pose="Anything"/>
    <player name="2" hair="Afor"/>
    <player name="3" hiar="Afro"/>
    <player name="4" gear="Glasses Chian"/>
  </players>)"};
  Likeness one({.player = "1", .traits = {"mood=Sad"}});
  EXPECT_EQ(one.Value("hair"), "Afro");
  EXPECT_EQ(one.Value("mood"), "Sad");
  EXPECT_EQ(one.Value("beard"), "None");
  EXPECT_EQ(one.Value("pose"), "Anything");

  for (auto [dress, why] : {
           std::pair<Dress, const char*>{{.player = "2"}, "Afor"},
           {{.player = "3"}, "hiar"},
           {{.player = "4"}, "Chian"},
           {{.player = "5"}, "no player"},
           {{.body = "Giant"}, "Giant"},
           {{.uniform = "Herrons"}, "Herrons"},
           {{.body = "Man Woman"}, "one word"},
       }) {
    EXPECT_THAT([dress = dress] { Likeness{dress}; }, testing::ThrowsMessage<Failure>(testing::HasSubstr(why)));
  }
}

TEST_F(LikenessTest, NoHairComesThroughACap) {
  float cap = Furthest({.parts = {"Cap"}, .traits = {"hair=Bald"}}, "Bip001 Head", {0, 1, -0.5f});
  // Uncovered hair does reach beyond the cap; without this the equalities below could hold and
  // prove nothing.
  EXPECT_GT(Furthest({.traits = {"hair=Afro"}}, "Bip001 Head", {0, 1, -0.5f}), cap + 0.05f);
  for (const std::string& hair : WordsFor(wardrobe->Named("trait", "hair"))) {
    // Exact equality works because the furthest point is then the same vertex as on the bald head;
    // a strand further out would raise the maximum.
    EXPECT_EQ(Furthest({.parts = {"Cap"}, .traits = {"hair=" + hair}}, "Bip001 Head", {0, 1, -0.5f}), cap) << hair;
  }
}

TEST_F(LikenessTest, GearFitsEveryBodyAndChangesSidesForALeftHander) {
  for (const std::string& body : WordsFor(wardrobe->Named("trait", "body"))) {
    float belly = Furthest({.body = body}, "Bip001 Spine", Vec3::Forward);
    EXPECT_NEAR(Furthest({.body = body, .parts = {"Protect"}}, "Bip001 Spine", Vec3::Forward), belly + 0.04f, 0.03f)
        << body;
  }
  float bare = Furthest({}, "Bip001 R Hand", -Vec3::Up);
  EXPECT_EQ(Furthest({.parts = {"Glove"}}, "Bip001 R Hand", -Vec3::Up), bare);
  EXPECT_GT(Furthest({.parts = {"Glove"}, .leftHanded = true}, "Bip001 R Hand", -Vec3::Up), bare + 0.1f);
}

TEST_F(LikenessTest, AFoldedKneeKeepsItsThickness) {
  Clip squat = Clip::Read(XmlNode::Parse("<clip><pose time='0' hips='0 0.4 -0.1' footR='0.1 0.09 0'/></clip>"));
  Likeness likeness;
  Vec3 knee = likeness.BoneAt(squat, 0, "Bip001 R Calf");
  // The way from thigh to knee plus the way from foot to knee, which points out of the bend. A
  // straight leg would leave next to nothing to normalize, hence the deep squat.
  Vec3 ahead = (knee * 2 - likeness.BoneAt(squat, 0, "Bip001 R Thigh") - likeness.BoneAt(squat, 0, "Bip001 R Foot"))
                   .Normalized();
  float furthest = 0;
  for (const Likeness::Surface& surface : likeness.Posed(squat, 0)()) {
    for (const Mesh::Vertex& vertex : surface.mesh.vertices) {
      if (Distance(vertex.position, knee) < 0.12f) furthest = std::max(furthest, Dot(vertex.position - knee, ahead));
    }
  }
  EXPECT_GT(furthest, 0.07f);
}

TEST_F(LikenessTest, PosedItsSurfacesFollowItsBonesAndFaceOutward) {
  Clip wave = Clip::Read(XmlNode::Parse("<clip><pose time='0' hips='0 0.98 0' handR='0.3 2.05 0'/></clip>"));
  Likeness likeness({.body = "FemaleS", .parts = {"Ball"}, .leftHanded = true});
  Vec3 hand = likeness.BoneAt(wave, 0, "Bip001 R Hand");
  // The clip sends this hand to x = 0.3, and left-handedness mirrors it to the other side.
  EXPECT_LT(hand.x, -0.2f);

  float nearest = INFINITY;
  for (const Likeness::Surface& surface : likeness.Posed(wave, 0)()) {
    const Mesh& mesh = surface.mesh;
    size_t backward = 0;
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
      const Mesh::Vertex &a = mesh.vertices[mesh.indices[i]], &b = mesh.vertices[mesh.indices[i + 1]],
                         &c = mesh.vertices[mesh.indices[i + 2]];
      backward += Dot(Cross(b.position - a.position, c.position - a.position), a.normal + b.normal + c.normal) < 0;
      nearest = std::min(nearest, Distance(a.position, hand));
    }
    // Fewer than one triangle in 50 may disagree with its normals. The division is whole, so a
    // surface needs at least 50 triangles, or 150 indices, to pass at all.
    EXPECT_LT(backward, mesh.indices.size() / 3 / 50);
    EXPECT_EQ(surface.paint().At(0, 0)[3], 255);
  }
  EXPECT_LT(nearest, 0.03f);
}

}  // namespace
