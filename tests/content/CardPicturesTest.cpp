/*
 * Holds the painted players, their auras and the card frames against the game's tables. Ids come
 * from the batter and pitcher tables; an id leads to a dress, the dress to the words of a look,
 * and painting it yields an image along with named values that say where face, grip and bat ended
 * up. The tests compare those words with the table rows, or turn the places into pixels and look
 * at what is there.
 */
#include <map>
#include <set>

#include "engine/paint/RecipeBook.h"
#include "engine/world/Portrait.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/cards/CardTables.h"
#include "tables/economy/UniformTables.h"
#include "tests/support/GameTest.h"
#include "tests/support/LongRun.h"

namespace {

using testing::IsSupersetOf;

class CardPicturesTest : public GameTest {
 protected:
  static std::vector<std::string> EveryId() {
    std::vector<std::string> ids;
    for (const auto& row : Tables().batterBasicTable.All()) ids.push_back(std::to_string(row->BatterBasicId));
    for (const auto& row : Tables().pitcherBasicTable.All()) ids.push_back(std::to_string(row->PitcherBasicId));
    return ids;
  }

  static Look::Names WordsFor(const std::string& id) {
    return Wardrobe::Shipped()->LookOf(Portrait::DressOf(id)).words;
  }

  // A template because batter and pitcher rows are separate types that share these field names.
  // The gear is the least that must be worn; further parts are allowed. For id 100060 the
  // thumbnail has to be Player_100060.
  template <class Card>
  static void ExpectShownAs(const Card& card, int id, bool leftHanded, const std::vector<std::string>& gear) {
    SCOPED_TRACE(id);
    const Dress dress = Portrait::DressOf(card.ResourceHead);
    Look::Names words = WordsFor(card.ResourceHead);
    EXPECT_EQ(card.ResourceCardThumbnail, "Player_" + std::to_string(id));
    EXPECT_EQ(words["body"], card.BodyModelType);
    EXPECT_EQ(words["skin"], card.ResourceSkinColor);
    EXPECT_EQ(dress.number, card.BackNumer);
    EXPECT_EQ(dress.leftHanded, leftHanded);
    EXPECT_THAT(dress.parts, IsSupersetOf(gear));
    // Holds in both directions: below Major there must be no aura, from Major upwards there must
    // be one.
    EXPECT_EQ(words["aura"].empty(), card.Rarity < +Zez::Rarity::Major);
  }

  // From -50 to 50, and in z how long a metre is there.
  static Vec3 Seen(const Painting::Scope& values, const std::string& place) {
    // Joins the place and the suffix, so "face" reads faceX, faceY and faceSize. The result of
    // Find is dereferenced unchecked, so a place has to have these three values.
    const auto value = [&](const char* name) { return std::stof(*values.Find(place + name)); };
    return {value("X"), value("Y"), value("Size")};
  }

  // Follows the bat from grip to tip in steps of a twentieth, with the size changing along the
  // way. A larger size means nearer to the viewer, so a point hides the face if it is larger there
  // and close enough. With a face of 50 and a bat of 60, close means less than 5 + 1.2 = 6.2.
  static bool BatHidesFace(const Painting::Scope& values) {
    const Vec3 face = Seen(values, "face"), grip = Seen(values, "grip"), tip = Seen(values, "tip");
    for (float share = 0; share <= 1; share += 0.05f) {
      const Vec3 bat = grip + (tip - grip) * share;
      if (bat.z > face.z && Distance(bat.XY(), face.XY()) < 0.1f * face.z + 0.02f * bat.z) return true;
    }
    return false;
  }

  // Places are in hundredths of the image's height on both axes, counted from the middle. In an
  // image 80 wide and 100 high, an x of 10 falls on column 40 + 10 = 50. Outside the image the
  // answer is 0, the same as for a transparent pixel.
  static int AlphaAt(const Image& image, const Painting::Scope& values, const std::string& place) {
    const int x = image.width / 2 + Seen(values, place).x * image.height / 100;
    const int y = image.height / 2 + Seen(values, place).y * image.height / 100;
    return x < 0 || y < 0 || x >= image.width || y >= image.height ? 0 : image.At(x, y)[3];
  }
};

TEST_F(CardPicturesTest, EveryPlayerIsShownAsTheirCardSays) {
  for (const auto& row : Tables().batterBasicTable.All()) {
    const bool catches = row->DefencePosition == +Zez::PositionType::C;
    // A catcher is shown with a glove and so by the throwing hand, other batters with a bat and by
    // the hitting hand.
    ExpectShownAs(*row, row->BatterBasicId, catches ? row->ThrowHand : row->HitHand, {catches ? "GloveC" : "Bat"});
  }
  for (const auto& row : Tables().pitcherBasicTable.All()) {
    ExpectShownAs(*row, row->PitcherBasicId, row->ThrowHand, {"Glove", "ShownBall"});
  }
}

TEST_F(CardPicturesTest, NoTwoPlayersLookAlikeFromAfar) {
  std::map<std::string, std::string> seen;
  for (const std::string& id : EveryId()) {
    Look::Names words = WordsFor(id);
    const std::string look = words["body"] + words["skin"] + words["hair"] + words["hairColor"] + words["beard"];
    // emplace keeps the entry already there, so a second id with the same look gets the first
    // one's id back and fails. Number and gear are left out of the look on purpose, so they cannot
    // tell two players apart here.
    EXPECT_EQ(seen.emplace(look, id).first->second, id) << look;
  }
}

TEST_F(CardPicturesTest, FaceAndBallOrBatShowInTheWindowOfACard) {
  const std::vector<std::string> ids = EveryId();
  const Ref<Picture> window = Picture::Named("Texture/ThumbnailEtc/CardMask_Minor");
  for (int i : Runs(4, ids.size())) {
    // Strides of 25 spread neighbouring runs over the list, and the remainder brings them back in
    // at its end.
    const std::string& id = ids[i * 25 % ids.size()];
    const Painting::Sitter sitter = Portrait(id).Paint(100);
    for (const char* place : {"face", "grip"}) {
      // With nothing in the hands there is no need for the grip to show.
      if (place == std::string("grip") && sitter.values.Find("holds")->empty()) continue;
      EXPECT_EQ(AlphaAt(sitter.image, sitter.values, place), 255) << id << " has nothing at its " << place;
      // The mask is read at the same place as the painting, so the spot must be fully opaque in
      // both: painted, and inside the card's window.
      EXPECT_EQ(AlphaAt(window->Pixels(), sitter.values, place), 255) << id << " has its " << place << " cut off";
    }
    if (*sitter.values.Find("holds") == "Bat") EXPECT_FALSE(BatHidesFace(sitter.values)) << id;
  }
}

TEST_F(CardPicturesTest, EveryAuraPaints) {
  const Painting::RecipeBook& book = Painting::RecipeBook::Shipped();
  // An aura is painted around a player and needs that player's values. One small portrait lends
  // them to the whole loop.
  const Painting::Scope values = Portrait("100060").Paint(16).values;
  std::set<std::string> auras;
  for (const std::string& id : EveryId()) auras.insert(WordsFor(id)["aura"]);
  // Players below Major add an empty name, which would ask for a part called just "Aura".
  auras.erase("");
  for (const std::string& aura : auras) {
    for (const char* layer : {"Aura", "Drift"}) {
      Painting::Recipe recipe = book.OfPart(aura + layer, 64);
      recipe.values.SetAll(values);
      EXPECT_NO_THROW(book.Paint(recipe)) << aura;
    }
  }
}

TEST_F(CardPicturesTest, TheFramesDifferInShape) {
  std::vector<Image> frames;
  for (const char* rarity : {"Normal", "Minor", "Major", "AllStar", "Legend"}) {
    const Image frame = Picture::Named(std::string("Thu_Card_") + rarity)->Pixels();
    // Compares a frame with those before it, so five frames make ten pairs.
    for (const Image& other : frames) {
      int unlike = 0;
      // Starts at 3 and goes in fours to read alpha alone, so a mere change of colour does not
      // count. The index runs over both images, which therefore need the same size. At 100 by 100,
      // more than 400 pixels must differ by over half the range.
      for (size_t i = 3; i < frame.rgba.size(); i += 4) unlike += std::abs(frame.rgba[i] - other.rgba[i]) > 128;
      EXPECT_GT(unlike, frame.width * frame.height / 25) << rarity;
    }
    frames.push_back(frame);
  }
}

TEST_F(CardPicturesTest, OnlyRealPlayersAndUniformsHavePictures) {
  for (const auto& uniform : Tables().uniformTable.All()) {
    EXPECT_TRUE(Picture::Named("Texture/Costume/Costume_" + uniform->UniformResource)) << uniform->UniformResource;
  }
  for (const char* name :
       {"CardThumbnail/Player_100069", "CardThumbnail/Player_", "Face/Player_7", "Costume/Costume_1000011"}) {
    EXPECT_FALSE(Picture::Named(std::string("Texture/") + name)) << name;
  }
  // An unknown id throws, and so does a known one with a pose or hair that does not exist.
  for (const char* who : {"100069", "100001 pose=Typo", "100001 hair=Typo"}) EXPECT_ANY_THROW(Portrait{who}) << who;
}

}  // namespace
