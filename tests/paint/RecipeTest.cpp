/*
 * Paints pictures from XML recipes and checks them by their pixels. The Paint helper wraps a
 * test's elements in a small sheet, loads it into a fresh RecipeBook, finds the picture by name
 * and paints it, so faults found in loading and in painting both come out of it. Other tests load
 * sheets of their own to check how names find their pictures, and the last one paints the shipped
 * book.
 */
#include <gtest/gtest.h>

#include <array>

#include "engine/paint/RecipeBook.h"

namespace {

using Painting::RecipeBook;
using Pixel = std::array<int, 4>;

constexpr Pixel Clear{0, 0, 0, 0};
constexpr Pixel Red{255, 0, 0, 255};
constexpr Pixel Blue{0, 0, 255, 255};

void AddSheet(RecipeBook& book, const std::string& xml) { book.AddSheet(XmlNode::Parse(xml, "Test.pictures")); }

Image Paint(const std::string& body, const std::string& name = "Test1") {
  RecipeBook book;
  // Gives the bodies two colours, a Dot whose colour can be changed, a part that contains itself
  // and a table to pick from. The members make Test1, TestA and TestB valid names.
  AddSheet(book, R"(<pictures><let red="#FF0000" blue="#0000FF"/>
    <part name="Dot" main="red"><circle r="3" fill="main"/></part><part name="Loop"><Loop/></part>
    <table name="Tones"><row key="Warm|Hot" tone="red"/><row key="Cold" tone="blue"/></table>
    <picture name="Test*" size="40" members="1 A B">)" +
                     body + "</picture></pictures>");
  return book.Paint(book.Find(name).value());
}

Pixel PixelAt(const Image& image, int x, int y) {
  // The canvas is 40 pixels wide with the origin in its middle, so (0, 0) is pixel (20, 20), and y
  // grows downwards.
  const uint8_t* pixel = image.At(20 + x, 20 + y);
  return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

float CoveredArea(const Image& image) {
  float area = 0;
  for (size_t i = 3; i < image.rgba.size(); i += 4) area += image.rgba[i] / 255.f;
  return area;
}

TEST(Recipe, ShapesCoverTheirArea) {
  // The huge rectangle is cut to the canvas, 40 * 20 = 800, and a corner of 99 is limited to 10,
  // which makes a circle. The line drawn there and back counts once: 20 * 4 plus two round ends,
  // about 92.5. An outline of 2 adds 40 * 2 and four rounded corners to the 100 inside, about
  // 192.5, whichever way the path runs.
  const std::pair<const char*, float> cases[] = {
      {R"(<rect box="-5.25 -5.5 10.5 10" fill="red"/>)", 105},
      {R"(<rect box="-900 -900 1800 900" fill="red"/>)", 800},
      {R"(<rect box="100 100 5 5" fill="red" blur="4"><Dot/></rect>)", 0},
      {R"(<rect box="-10 -10 20 20" round="99" fill="red"/>)", 314},
      {R"(<rect box="-5 -5 10 10" rotate="30" scale="2 1" fill="red"/>)", 200},
      {R"(<rect box="-5 -5 10 10" blur="9" fill="red"/>)", 100},
      {R"(<path d="M-10 -10 h20 v20 h-20 Z M-5 -5 v10 h10 v-10 Z" fill="red"/>)", 300},
      {R"(<path d="M-10 0 H10 H-10" stroke="red" width="4"/>)", 92.5},
      {R"(<circle r="10" stroke="red" width="4"/>)", 251},
      {R"(<path d="M-5 -5 h10 v10 h-10 Z" outline="2 red"/>)", 192.5},
      {R"(<path d="M-5 -5 v10 h10 v-10 Z" outline="2 red"/>)", 192.5},
  };
  for (const auto& [body, area] : cases) EXPECT_NEAR(CoveredArea(Paint(body)), area, area / 100) << body;
}

TEST(Recipe, ElementsPaintTheRightPixels) {
  // Among the rules held here: a shape clips its children, so (4, 4) outside the radius of 5 stays
  // clear. A shadow keeps its direction when the shape turns, but a gradient turns along, so down
  // ends up on the left. In the repeat, i = 2 gives x = 2 + 2 * 4 = 10. VeryHot finds the row with
  // Hot, while Mild matches no row and leaves the choice to by.
  const struct {
    const char* body;
    int x, y;
    Pixel expected;
  } cases[] = {
      {R"(<Dot at="10 0" main="red/50"/>)", 10, 0, {255, 0, 0, 128}},
      {R"(<group rotate="90"><Dot at="10 0"/></group>)", 0, 10, Red},
      {R"(<Dot at="10 5" mirror="yes" main="blue"/>)", -10, 5, Blue},
      {R"(<circle r="5"><rect box="0 0 20 20" fill="red"/></circle>)", 1, 1, Red},
      {R"(<circle r="5"><rect box="0 0 20 20" fill="red"/></circle>)", 4, 4, Clear},
      {R"(<Dot/><Dot blend="erase"/>)", 0, 0, Clear},
      {R"(<Dot/><Dot main="blue" blend="add"/>)", 0, 0, {255, 0, 255, 255}},
      {R"(<circle r="3" rotate="180" fill="red" shadow="0 10 0 blue"/>)", 0, 10, Blue},
      {R"(<rect box="-9 -9 18 18" rotate="90" fill="down: red 40, blue 60"/>)", -5, 0, Blue},
      {R"(<repeat count="3"><Dot when="{i>1}" at="{2+i*(7-3)} {-w/4}"/></repeat>)", 10, -10, Red},
      {R"(<let c="red"/><group><let c="blue"/></group><Dot main="c"/>)", 0, 0, Red},
      {R"(<pick from="Tones" key="VeryHot" by="1"/><Dot main="tone"/>)", 0, 0, Red},
      {R"(<pick from="Tones" key="Mild" by="{number+2}"/><Dot main="tone"/>)", 0, 0, Blue},
  };
  for (const auto& c : cases) EXPECT_EQ(PixelAt(Paint(c.body), c.x, c.y), c.expected) << c.body;
}

TEST(Recipe, ChanceFollowsTheName) {
  const std::string body = R"(<Dot at="{random(-15,15)} {random(-15,15)}"/>)";
  EXPECT_EQ(Paint(body, "TestA").rgba, Paint(body, "TestA").rgba);
  EXPECT_NE(Paint(body, "TestA").rgba, Paint(body, "TestB").rgba);
}

TEST(Recipe, FaultsNameTheirLine) {
  // Loop contains itself and a is defined as itself; both have to end in an error and not in
  // endless recursion.
  for (const char* body :
       {R"(<Dot main="green"/>)", R"(<Dot at="{1/0}"/>)", R"(<Dot at="{far}"/>)", "<Loop/>", "<blob/>",
        R"(<path d="L1 1"/>)", R"(<rect box="1 2"/>)", R"(<let a="a"/><Dot main="a"/>)", "<open>"}) {
    try {
      Paint(body);
      ADD_FAILURE() << body;
    } catch (const std::runtime_error& error) {
      EXPECT_TRUE(std::string_view(error.what()).starts_with("Test.pictures:")) << error.what();
    }
  }
}

TEST(Recipe, TheMostSpecificFamilyThatHasTheMemberWins) {
  RecipeBook book;
  AddSheet(book, R"xml(<pictures><picture name="T/Logo/*" size="1" members="Shirt (Home|Away)[08-10] Club[1-9]"/>
    <picture name="T/Logo/Club*_S" size="3" members="1"/><picture name="T/Logo/Club*" size="2" members="[1-7] 1_S"/>
    <picture name="T/Logo/Club7" size="4"/></pictures>)xml");
  // The width tells which entry won. Club8 is not a member of Club* and falls back to the wider
  // family, Home8 fails because the range [08-10] keeps its two digits, and Other/Club7 is found
  // because an entry without a star also answers to its last part.
  const std::pair<const char*, int> cases[] = {
      {"T/Logo/Shirt", 1}, {"T/Logo/Club1", 2},  {"T/Logo/Club1_S", 3}, {"T/Logo/Club7", 4},  {"Other/Club7", 4},
      {"T/Logo/Club8", 1}, {"T/Logo/Home08", 1}, {"T/Logo/Away10", 1},  {"T/Logo/Away11", 0}, {"T/Logo/Home8", 0},
      {"T/Logo/Shrit", 0}, {"Club1", 0},         {"Shirt", 0},          {"T/Logo/", 0},       {"T/Face/Club1", 0}};
  for (const auto& [name, width] : cases) EXPECT_EQ(book.Find(name) ? book.Find(name)->width : 0, width) << name;
  // The last part is the same as that of T/Logo/Club7, so the two clash.
  EXPECT_THROW(AddSheet(book, R"(<pictures><picture name="Club7" size="1"/></pictures>)"), std::runtime_error);
}

TEST(Recipe, AFamilyMustSayWhichMembersItHas) {
  // The last two are well formed but name too many members: 100,000, and 100 * 100.
  for (std::string members : {"", "[1-", "(A|B", "[5-1]", "[a-c]", "[0-99999]", "[0-99][0-99]"}) {
    RecipeBook book;
    const std::string sheet = "<pictures><picture name='T/*' size='1' members='" + members + "'/></pictures>";
    EXPECT_THROW(AddSheet(book, sheet), std::runtime_error) << members;
  }
}

TEST(Recipe, EveryShippedPictureShowsSomething) {
  const RecipeBook& book = RecipeBook::Shipped();
  for (const std::string& name : book.Samples("")) {
    Painting::Recipe recipe = book.Find(name).value();
    // The middle of a backdrop goes through the same recipe as the whole, in a fraction of the time.
    if (recipe.width > 1000 && recipe.height > 250) recipe.width = recipe.height = 64;
    EXPECT_GT(CoveredArea(book.Paint(recipe)), 10) << name;
  }
}

}  // namespace
