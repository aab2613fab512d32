/*
 * Pins down the rules of List, Map and the enum macros that other code can lean on: absent against
 * empty, shared copies, loops that survive changes, order, and names of enum values. Failures
 * inside callbacks must leave a container as it was.
 */
#include "tests/support/Test.h"

namespace Paint {
// The members and their names come from the same list, so the two cannot drift apart.
enum class Colour : int16_t {
#include "tests/base/EnumTestColour.inc"
};
LONG_ENUM(Colour);
LONG_ENUM_NAMES(Colour, "tests/base/EnumTestColour.inc");
}  // namespace Paint

namespace {

TEST(List, AbsentAndEmptyReadAlikeButDiffer) {
  List<bool> absent;
  EXPECT_TRUE(absent.empty());
  EXPECT_TRUE(absent.IsAbsent());
  EXPECT_TRUE(absent.Clone().IsAbsent());
  EXPECT_FALSE(List<bool>::Empty().IsAbsent());
  EXPECT_THROW(absent[0], Failure);
  EXPECT_TRUE(Text().IsAbsent());
  EXPECT_FALSE(Text("").IsAbsent());
}

TEST(List, CopiesShareAndClonesDoNot) {
  List<int> list{3, 1};
  List<int> copy = list, clone = list.Clone();
  list.Add(2);
  EXPECT_THAT(copy, ElementsAre(3, 1, 2));
  EXPECT_THAT(clone, ElementsAre(3, 1));
}

// The values 1 to 99 each add their successor, and 100 replaces the list. The loop must therefore
// notice growth and must not touch storage that the assignment let go.
TEST(List, ALoopSurvivesChangesByItsBody) {
  List<int> list{1};
  int steps = 0;
  for (int value : list) {
    ++steps;
    if (value < 100) list.Add(value + 1);
    if (value == 100) list = {};
  }
  EXPECT_EQ(steps, 100);
}

// Only parity is compared, so even numbers move to the front and keep the order in which they were
// added.
TEST(List, SortingIsStable) {
  List<int> list;
  for (int i = 0; i < 100; ++i) list.Add(i);
  list.Sort([](int a, int b) { return a % 2 < b % 2; });
  for (int i = 0; i < 50; ++i) EXPECT_EQ(list[i], 2 * i);
}

// The test dereferences the null element and throws after it has already accepted the 1 for
// removal, yet that 1 has to stay.
TEST(List, ATestThatThrowsLosesNoElement) {
  List<Ref<int>> cards{New<int>(5), New<int>(1), New<int>(4), New<int>(2), nullptr, New<int>(3)};
  const std::vector<Ref<int>> before = cards.ToVector();
  EXPECT_THROW(cards.RemoveIf([](const Ref<int>& card) { return *card == 1; }), Failure);
  EXPECT_THROW(cards.Sort([](const Ref<int>& a, const Ref<int>& b) { return *a < *b; }), Failure);
  EXPECT_TRUE(cards.ToVector() == before);
}

TEST(Map, KeepsOrderAndFindsKeysThroughGrowthAndRemoval) {
  Map<int, int> map;
  for (int i = 0; i < 200; ++i) map.Add(1000 - 7 * i, i);
  EXPECT_TRUE(map.Remove(993));
  // Setting an existing key keeps its place, while the removed 993 comes back at the end.
  map.Set(1000, -1);
  map.Set(993, 1);
  EXPECT_EQ(map.Keys()[0], 1000);
  EXPECT_EQ(map.Keys().Last(), 993);
  for (int i = 1; i < 200; ++i) EXPECT_EQ(map[1000 - 7 * i], i);
  EXPECT_EQ(map.Find(999), 0);
  EXPECT_THROW(map[999], Failure);
  EXPECT_THROW(map.Add(1000, 0), Failure);
}

ENUM(Grade, int8_t, None = -1, Low, High = 0x10, Best = High, Beyond, )

struct Box {
  ENUM_IN_CLASS(Style, int32_t, Plain, Loud)
};

TEST(Enum, KnowsNamesAliasesAndNamelessValues) {
  EXPECT_EQ(ToText(Grade::Low), "Low");
  // High and Best are both 16. The first name is the one written, but either can be read.
  EXPECT_EQ(ToText(Grade::Best), "High");
  EXPECT_EQ(ToText(Grade(17)), "Beyond");
  EXPECT_EQ(ToText(Grade(99)), "99");
  EXPECT_EQ(ToText(Box::Style::Loud), "Loud");
  Grade grade = Grade::None;
  EXPECT_FALSE(FromText("low", grade));
  EXPECT_TRUE(FromText("Best", grade));
  EXPECT_EQ(+grade, 16);
}

TEST(Enum, ALongListIsReadFromItsFile) {
  using Paint::Colour;
  EXPECT_THAT(MembersOf<Colour>(), ElementsAre(Colour::Red, Colour::Orange, Colour::Blue));
  EXPECT_EQ(ToText(Colour::Blue), "Blue");
}

}  // namespace
