/*
 * Puts the record functions through their paces: types that list their fields by macro are
 * printed, cloned, compared and set from text by way of those lists. FullLocker builds one nested
 * sample with a derived object behind a base reference, a null entry, raw bytes and an optional
 * decimal. The print, clone and compare tests build it afresh wherever they need an untouched
 * twin. The last test works on a flat Row instead, finding its fields by name.
 */
#include "engine/base/Records.h"
#include "engine/base/Union.h"
#include "tests/support/Test.h"

namespace {

ENUM(Hand, int8_t, Right, Left)

struct Thing {
  virtual ~Thing() = default;
  UNION(Thing, "Thing")
};

struct Bat : Thing {
  float Weight{};
  FIELDS(Weight)
};

struct Signed {
  Text Signature;
};

// Signature comes from the Signed base but is listed after Bat's own fields, so it prints as
// Weight, Signature, Years whatever the order of the bases.
struct SignedBat : Signed, Bat {
  List<int32_t> Years;
  // Stands outside the field list, so Print leaves it out, yet a clone has to carry it: the clone
  // test expects the 7 again.
  int unlisted = 0;
  FIELDS_AFTER(Bat, Signature, Years)
};

// Has neither a field list nor a UnionCase of its own. Clone must notice that the object behind a
// Ref<Bat> is really this type and throw, not copy the Bat part alone.
struct UnknownBat : Bat {};

const UnionCase<Thing, Bat> BatCase(1);
const UnionCase<Thing, SignedBat> SignedBatCase(2);

struct Locker {
  Text Owner;
  Hand Bats{};
  // Takes a place in the field list and in the braces of FullLocker, but Print shows nothing for
  // it.
  Gap<2> unused;
  Ref<Bat> Favourite;
  Map<int32_t, Ref<Thing>> Shelves;
  List<uint8_t> Photo;
  std::optional<Decimal> Rent;
  FIELDS(Owner, Bats, unused, Favourite, Shelves, Photo, Rent)
};

struct Row {
  int8_t Small{};
  uint64_t Large{};
  Hand Throws{};
  bool On{};
  float Rate{};
  Decimal Price;
  Text Name;
  FIELDS(Small, Large, Throws, On, Rate, Price, Name)
};

Ref<Locker> FullLocker() {
  const auto bat = New<SignedBat>();
  bat->Weight = 0.9f;
  bat->Signature = "\"Ace\"\n";
  bat->Years = {1999, 2004};
  bat->unlisted = 7;

  const auto locker = New<Locker>();
  *locker = {"Bo", Hand::Left, {}, bat, {{3, New<Bat>()}, {1, nullptr}}, {0x0a, 0xff}, Decimal::FromUnits(450, 2)};
  return locker;
}

}  // namespace

TEST(Records, PrintNamesEveryMemberOfWhatARecordReallyIs) {
  EXPECT_EQ(Print(FullLocker()),
            R"(Locker{Owner: "Bo", Bats: Left, Favourite: SignedBat{Weight: 0.9, Signature: "\"Ace\"\x0a", )"
            R"(Years: [1999, 2004]}, Shelves: {3: Bat{Weight: 0}, 1: nil}, Photo: <0a ff>, Rent: 4.50})");
}

TEST(Records, ACloneIsWholeAndSharesNothing) {
  const Ref<Locker> original = FullLocker();
  const Ref<Locker> copy = Clone(original);
  EXPECT_THAT(copy, SameAs(original));
  EXPECT_EQ(copy->Favourite.As<SignedBat>()->unlisted, 7);

  // The changes reach a list inside the favourite, an object on a shelf, the map, the bytes and
  // the text. Had the copy shared one of them, the original would no longer print like a fresh
  // locker.
  copy->Favourite.As<SignedBat>()->Years[0] = 0;
  copy->Shelves[3].As<Bat>()->Weight = 2;
  copy->Shelves.Remove(1);
  copy->Photo.Clear();
  copy->Owner = "Al";
  EXPECT_EQ(Print(original), Print(FullLocker()));
}

TEST(Records, ACloneIsRefusedRatherThanSliced) {
  const Ref<Bat> bat = New<UnknownBat>();
  EXPECT_THROW(Clone(bat), Failure);
}

TEST(Records, SameSeesEveryDifference) {
  // Makes one change per fresh locker. The third copies just the Bat part of the favourite: Weight
  // stays 0.9, but the real type is now Bat, which Same must notice.
  void (*const changes[])(Locker&) = {
      [](Locker& locker) { locker.Bats = Hand::Right; },
      [](Locker& locker) { locker.Favourite = nullptr; },
      [](Locker& locker) { locker.Favourite = New<Bat>(*locker.Favourite); },
      [](Locker& locker) { locker.Favourite.As<SignedBat>()->Years[1] = 2005; },
      [](Locker& locker) { locker.Shelves.Set(1, New<Bat>()); },
      [](Locker& locker) { locker.Photo.Add(0); },
      [](Locker& locker) { locker.Rent.reset(); },
  };
  for (const auto change : changes) {
    const Ref<Locker> changed = FullLocker();
    change(*changed);
    EXPECT_FALSE(Same(changed, FullLocker())) << Print(changed);
  }
  // A default Text differs from an empty one, and so does a default List from an empty one. NAN
  // equals itself here, unlike with ==.
  EXPECT_FALSE(Same(Text(), Text("")));
  EXPECT_FALSE(Same(List<Text>(), List<Text>::Empty()));
  EXPECT_TRUE(Same(NAN, NAN));
}

TEST(Type, MembersAreFoundByNameAndSetFromText) {
  Row row;
  const auto set = [&](std::string_view name, std::string_view text) {
    const Field* field = TypeOf<Row>().Find(name);
    // An unknown name gives a null field, so "Missing" is refused before a type or address is
    // asked for.
    return field && SetFromText(field->type(), field->In(&row), text);
  };
  using Cells = std::initializer_list<std::pair<const char*, const char*>>;
  for (auto [name, text] : Cells{{"Small", "-128"},
                                 {"Large", "18446744073709551615"},
                                 {"Throws", "Left"},
                                 {"On", "true"},
                                 {"Rate", "2.5"},
                                 {"Price", "4.99"},
                                 {"Name", ""}}) {
    EXPECT_TRUE(set(name, text)) << name;
  }
  // 128 is one more than int8_t holds, and 1e99 is beyond float. The row printed below still has
  // the values of the first round, so a refused text must leave its field as it was.
  for (auto [name, text] : Cells{{"Small", "128"},
                                 {"Small", "1.0"},
                                 {"Small", ""},
                                 {"Large", "-1"},
                                 {"Throws", "Both"},
                                 {"On", "1"},
                                 {"Rate", "nan"},
                                 {"Rate", "1e99"},
                                 {"Price", "free"},
                                 {"Missing", "1"}}) {
    EXPECT_FALSE(set(name, text)) << name << " " << text;
  }
  EXPECT_EQ(
      Print(row),
      R"(Row{Small: -128, Large: 18446744073709551615, Throws: Left, On: true, Rate: 2.5, Price: 4.99, Name: ""})");
}
