/*
 * Hands values to testing::PrintToString, as a failed comparison would, and checks the text for
 * enums, records, references, containers and a scene component.
 */
#include "engine/scene/Component.h"
#include "tests/support/AppTest.h"

namespace {

ENUM(Pace, int8_t, Slow, Fast = 5)
enum class Nameless : uint16_t { First, Second };

struct Scout {
  Text Name;
  List<Pace> Paces;
  FIELDS(Name, Paces)
};

struct Lamp : Component {};

template <class T>
std::string Shown(const T& value) {
  return testing::PrintToString(value);
}

}  // namespace

// What a failed comparison prints.
TEST_F(AppTest, FailuresShowValuesAsPeopleWriteThem) {
  const Scout scout{"Al", {Pace::Fast}};
  const std::vector numbers{1, 2};
  const Ref<SceneObject> box = SceneObject::Make("Box", SceneObject::Make("Root"));
  EXPECT_EQ(Shown(Pace::Fast), "Pace::Fast");
  // A value without a name shows its number after the type. Nameless has no ENUM list, so even its
  // named values show as numbers.
  EXPECT_EQ(Shown(Pace(-7)), "Pace::-7");
  EXPECT_EQ(Shown(Nameless::Second), "Nameless::1");
  EXPECT_EQ(Shown(Text("Al")), "\"Al\"");
  EXPECT_EQ(Shown(DateTime::UnixEpoch()), "1970-01-01 00:00:00");
  EXPECT_EQ(Shown(scout), "Scout{Name: \"Al\", Paces: [Fast]}");
  EXPECT_EQ(Shown(New<Scout>(scout)), Shown(scout));
  EXPECT_EQ(Shown(Ref<Scout>()), "absent");
  EXPECT_EQ(Shown(Map<int, Pace>{{1, Pace::Slow}}), "{ (1, Pace::Slow) }");
  // Bytes print as googletest prints characters: the sign, then 65 in decimal and hexadecimal.
  EXPECT_EQ(Shown(Set<uint8_t>{65}), "{ 'A' (65, 0x41) }");
  EXPECT_EQ(Shown(std::span(numbers)), "{ 1, 2 }");
  // A component shows its type and the path of its object from the root.
  EXPECT_THAT(Shown(box->Add<Lamp>()), HasSubstr("Lamp Root/Box"));
}
