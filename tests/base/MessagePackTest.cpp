/*
 * Checks the MessagePack reader and writer against exact bytes. A few record types with FIELDS
 * lists stand for the shapes that occur, and helpers compare in both directions or fetch the error
 * of a refused input. Records travel as arrays in the order of their fields, without names. The
 * later tests feed cut, oversized and deeply nested data, which has to end in an error with a
 * definite reason.
 */
#include "engine/base/MessagePack.h"
#include "tests/support/Wire.h"

using MessagePack::Pack;
using MessagePack::Unpack;

// Not in a nameless namespace, because errors spell the names out.
namespace Shelf {

ENUM(Colour, int8_t, Red, Green)

struct Row {
  int8_t Small{};
  float Rate{};
  bool On{};
  // Differs from the zero value on purpose, so that a test can tell whether reading replaced it.
  Text Name = "given by the constructor";
  FIELDS(Small, Rate, On, Name)
};

struct Table {
  List<Ref<Row>> Rows;
  // Held by value next to the list of references, so that both ways of nesting a record are
  // covered.
  Row Default;
  FIELDS(Rows, Default)
};

struct NoColumns {
  // With no fields to read, whatever elements arrive are surplus, which makes this type the probe
  // for skipping.
  FIELDS()
};

struct AnyValue {
  // Lets something other than an array stand for the record; its content is skipped.
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct Chain {
  // Every level costs one byte on the wire, which makes nesting easy to build to a chosen depth.
  Ref<Chain> Next;
  FIELDS(Next)
};

struct Large {
  int32_t Id{};
  // Takes room in memory but is not in FIELDS, so a record of one byte grows to about 4000.
  char unlisted[4000]{};
  FIELDS(Id)
};

}  // namespace Shelf

using namespace Shelf;

// Builds long input from hex for the head and tail, with count copies of one byte between them.
static Bytes Repeated(std::string_view head, uint8_t byte, size_t count, std::string_view tail = {}) {
  Bytes bytes = Hex(head);
  bytes.resize(bytes.size() + count, byte);
  for (uint8_t last : Hex(tail)) bytes.push_back(last);
  return bytes;
}

// The value picks the form, not the C++ type. Numbers from -32 to 127 fit into a single byte; 128
// already needs a prefix and -33 becomes D0 DF. Non-negative numbers take the unsigned forms.
TEST(MessagePack, IntegersTakeTheirShortestForm) {
  const std::pair<int64_t, const char*> cases[] = {
      {0, "00"},
      {127, "7F"},
      {128, "CC 80"},
      {255, "CC FF"},
      {256, "CD 01 00"},
      {65535, "CD FF FF"},
      {65536, "CE 00 01 00 00"},
      {4294967295, "CE FF FF FF FF"},
      {4294967296, "CF 00 00 00 01 00 00 00 00"},
      {-1, "FF"},
      {-32, "E0"},
      {-33, "D0 DF"},
      {-128, "D0 80"},
      {-129, "D1 FF 7F"},
      {-32768, "D1 80 00"},
      {-32769, "D2 FF FF 7F FF"},
      {INT32_MIN, "D2 80 00 00 00"},
      {INT32_MIN - 1LL, "D3 FF FF FF FF 7F FF FF FF"},
  };
  for (const auto& [number, hex] : cases) ExpectWire(number, hex);
  ExpectWire(UINT64_MAX, "CF FF FF FF FF FF FF FF FF");
  ExpectWire(int8_t(-40), "D0 D8");
  ExpectWire(uint8_t(200), "CC C8");
  ExpectWire(Colour(-7), "F9");
}

// A sender may use a wider form than needed: D1 FF FB is a two-byte -5 and fits int8_t. What
// counts is the value, so CC 80, which is 128, is refused there, and -1 is refused by the unsigned
// types.
TEST(MessagePack, AnIntegerOfAnyFormIsReadIfItFitsTheMember) {
  EXPECT_EQ(Decode<int8_t>("D1 FF FB"), -5);
  EXPECT_EQ(Decode<uint16_t>("D3 00 00 00 00 00 00 FF FF"), 65535);
  EXPECT_EQ(Decode<Colour>("CC 7F"), Colour(127));

  const std::string tooWide = "The number does not fit";
  EXPECT_EQ(Refusal<Colour>(Hex("CC 80")).reason, tooWide);
  EXPECT_EQ(Refusal<int8_t>(Hex("D1 FF 7F")).reason, tooWide);
  EXPECT_EQ(Refusal<int16_t>(Hex("CD 80 00")).reason, tooWide);
  EXPECT_EQ(Refusal<int32_t>(Hex("CE 80 00 00 00")).reason, tooWide);
  EXPECT_EQ(Refusal<int64_t>(Hex("CF 80 00 00 00 00 00 00 00")).reason, tooWide);
  EXPECT_EQ(Refusal<uint8_t>(Hex("CD 01 00")).reason, tooWide);
  EXPECT_EQ(Refusal<uint32_t>(Hex("FF")).reason, tooWide);
  EXPECT_EQ(Refusal<uint64_t>(Hex("FF")).reason, tooWide);
}

TEST(MessagePack, FloatsAreReadFromAnyNumberAndNothingElseIsConverted) {
  ExpectWire(1.5f, "CA 3F C0 00 00");
  ExpectWire(1.5, "CB 3F F8 00 00 00 00 00 00");
  EXPECT_EQ(Decode<float>("CB 3F F8 00 00 00 00 00 00"), 1.5f);
  EXPECT_EQ(Decode<float>("03"), 3);
  EXPECT_EQ(Decode<float>("FD"), -3);
  EXPECT_EQ(Decode<double>("D1 FF 00"), -256);

  EXPECT_EQ(Refusal<float>(Hex("C0")).reason, "A number expected");
  EXPECT_EQ(Refusal<int32_t>(Hex("CA 3F 80 00 00")).reason, "An integer expected");
  EXPECT_EQ(Refusal<int32_t>(Hex("C0")).reason, "An integer expected");
  EXPECT_EQ(Refusal<bool>(Hex("01")).reason, "True or false expected");
  EXPECT_EQ(Refusal<Text>(Hex("C4 00")).reason, "A text expected");
  // A List<uint8_t> travels as binary data, so even an empty array is the wrong kind for it.
  EXPECT_EQ(Refusal<List<uint8_t>>(Hex("90")).reason, "Binary data expected");
  EXPECT_EQ(Refusal<List<Text>>(Hex("80")).reason, "An array expected");
  EXPECT_EQ((Refusal<Map<int32_t, Text>>(Hex("90")).reason), "A map expected");
}

TEST(MessagePack, HeadersGrowWithTheLength) {
  // Ten hex digits cover five bytes, the longest header there is. Passing the expected text
  // through Hex and ToHex drops its spaces, and the value is also read back to prove that the
  // length was understood.
  const auto expectHeader = [](const auto& value, std::string_view header) {
    const Bytes packed = Pack(value);
    EXPECT_THAT(ToHex(packed).substr(0, 10), testing::StartsWith(ToHex(Hex(header))));
    EXPECT_THAT(Unpack<std::decay_t<decltype(value)>>(packed), SameAs(value)) << header;
  };
  using Cases = std::initializer_list<std::pair<size_t, const char*>>;
  // The lengths sit on both sides of the points where a header changes: 31 still fits into the
  // first byte, as BF, and 32 needs D9 20.
  for (auto [length, header] :
       Cases{{31, "BF"}, {32, "D9 20"}, {255, "D9 FF"}, {256, "DA 01 00"}, {65536, "DB 00 01 00 00"}}) {
    expectHeader(Text(std::string(length, 'x')), header);
  }
  for (auto [length, header] : Cases{{255, "C4 FF"}, {65535, "C5 FF FF"}, {65536, "C6 00 01 00 00"}}) {
    expectHeader(List<uint8_t>::OfSize(length), header);
  }
  for (auto [length, header] : Cases{{15, "9F"}, {16, "DC 00 10"}, {65536, "DD 00 01 00 00"}}) {
    expectHeader(List<bool>::OfSize(length), header);
  }
  for (auto [length, header] : Cases{{15, "8F"}, {16, "DE 00 10"}, {65536, "DF 00 01 00 00"}}) {
    Map<int32_t, bool> map;
    for (size_t key = 0; key < length; ++key) map.Add(int32_t(key), true);
    expectHeader(map, header);
  }
}

// Absent is written as nil and empty as a header with length 0, so the difference survives the
// journey.
TEST(MessagePack, AbsentAndEmptyBothTravel) {
  ExpectWire(Text(), "C0");
  ExpectWire(Text(""), "A0");
  ExpectWire(List<int32_t>(), "C0");
  ExpectWire(List<int32_t>::Empty(), "90");
  ExpectWire(List<uint8_t>(), "C0");
  ExpectWire(List<uint8_t>::Empty(), "C4 00");
  ExpectWire(Map<Colour, Text>(), "C0");
  ExpectWire(Map<Colour, Text>::Empty(), "80");
  ExpectWire(Set<Colour>(), "C0");
  ExpectWire(Set<Colour>::Empty(), "90");
  ExpectWire(Ref<Row>(), "C0");
  ExpectWire(std::optional<TimeSpan>(), "C0");
  ExpectWire(std::optional(TimeSpan::Zero()), "00");
}

TEST(MessagePack, MapsKeepTheirOrderAndRefuseARepeatedKeyWhileSetsDropIt) {
  ExpectWire(Map<int16_t, Text>{{9, "a"}, {2, {}}}, "82 09 A1 'a' 02 C0");
  // The key 9 comes back in the longer form CC 09. Keys are compared as numbers, so this is still
  // a repetition.
  EXPECT_EQ((Refusal<Map<int16_t, bool>>(Hex("83 09 C2 02 C2 CC 09 C3")).reason), "The map repeats a key");
  EXPECT_EQ((Refusal<Map<int16_t, bool>>(Hex("81 CE 00 01 00 00 C2")).reason), "The number does not fit");
  // The second Green is dropped and the first keeps its place ahead of Red.
  EXPECT_EQ(Print(Decode<Set<Colour>>("93 01 00 01")), "[Green, Red]");
}

// Three forms are used: 32 bits for whole seconds, 64 bits with nanoseconds above 34 bits of
// seconds, and 96 bits for the rest, including times before 1970. A tick is 100 nanoseconds, which
// shifted by two bits gives the 01 90. One tick before the epoch is second -1 plus 999,999,900
// nanoseconds.
TEST(MessagePack, TimesAndDecimals) {
  const DateTime epoch = DateTime::UnixEpoch();
  ExpectWire(epoch, "D6 FF 00 00 00 00");
  ExpectWire(DateTime::FromUnixSeconds(UINT32_MAX), "D6 FF FF FF FF FF");
  ExpectWire(DateTime::FromUnixSeconds(1LL << 32), "D7 FF 00 00 00 01 00 00 00 00");
  ExpectWire(epoch + TimeSpan{TimeSpan::TicksPerSecond + 1}, "D7 FF 00 00 01 90 00 00 00 01");
  ExpectWire(DateTime::FromUnixSeconds(1LL << 34), "C7 0C FF 00 00 00 00 00 00 00 04 00 00 00 00");
  ExpectWire(epoch - TimeSpan{1}, "C7 0C FF 3B 9A C9 9C FF FF FF FF FF FF FF FF");
  ExpectWire(DateTime(), "C7 0C FF 00 00 00 00 FF FF FF F1 88 6E 09 00");
  ExpectWire(TimeSpan{-1}, "FF");
  ExpectWire(Decimal::FromUnits(-490, 2), "A5 '-4.90'");

  // Refused are nil, a foreign extension type, a length that no form has, more than 999,999,999
  // nanoseconds, and seconds outside the range of DateTime, the last by a single second.
  for (const char* hex :
       {"C0", "D6 01 00 00 00 00", "C7 05 FF 00 00 00 00 00", "D7 FF FF FF FF FC 00 00 00 00",
        "C7 0C FF 00 00 00 00 7F FF FF FF FF FF FF FF", "C7 0C FF 00 00 00 00 FF FF FF F1 88 6E 08 FF"}) {
    EXPECT_THAT(Refusal<DateTime>(Hex(hex)).reason, testing::HasSubstr("timestamp")) << hex;
  }
  EXPECT_EQ(Refusal<Decimal>(Hex("C0")).reason, "A text expected");
  EXPECT_EQ(Refusal<Decimal>(Hex("A2 '4x'")).reason, "The text is no decimal number");
}

// Older data may have fewer members than the record. Those left out become zero or absent, so the
// result does not depend on what the constructor sets.
TEST(MessagePack, MissingMembersAreZeroWhateverTheConstructorGave) {
  EXPECT_EQ(Print(Decode<Row>("91 05")), "Row{Small: 5, Rate: 0, On: false, Name: nil}");
  EXPECT_TRUE(Decode<Row>("94 05 00 C2 C0").Name.IsAbsent());
  EXPECT_TRUE(Decode<Table>("90").Default.Name.IsAbsent());
}

TEST(MessagePack, SurplusMembersOfEveryKindAreSkippedExactly) {
  for (std::string surplus : {"00",
                              "E0",
                              "C0",
                              "C3",
                              "CC 01",
                              "CD 01 02",
                              "CE 01 02 03 04",
                              "CF 01 02 03 04 05 06 07 08",
                              "D0 01",
                              "D1 01 02",
                              "D2 01 02 03 04",
                              "D3 01 02 03 04 05 06 07 08",
                              "CA 01 02 03 04",
                              "CB 01 02 03 04 05 06 07 08",
                              "A2 'ab'",
                              "D9 01 'a'",
                              "DA 00 01 'a'",
                              "DB 00 00 00 01 'a'",
                              "C4 01 00",
                              "C5 00 01 00",
                              "C6 00 00 00 01 00",
                              "D4 05 'a'",
                              "D5 05 'ab'",
                              "D6 05 'abcd'",
                              "D7 05 'abcdefgh'",
                              "D8 05 'abcdefghijklmnop'",
                              "C7 01 05 'a'",
                              "C8 00 01 05 'a'",
                              "C9 00 00 00 01 05 'a'",
                              "92 01 91 02",
                              "DC 00 01 01",
                              "DD 00 00 00 01 01",
                              "81 01 81 02 90",
                              "DE 00 01 01 02",
                              "DF 00 00 00 01 01 02"}) {
    // The first row has five elements where four are known. The second row reads as 7 only if the
    // skip ended on exactly the right byte.
    const auto rows = Decode<List<Row>>("92 95 01 00 C2 C0" + surplus + "91 07");
    EXPECT_EQ(rows[1].Small, 7) << surplus;
  }
  EXPECT_EQ(Refusal<NoColumns>(Hex("91 C1")).reason, "A byte that MessagePack never uses");
}

TEST(MessagePack, RowsWithoutColumnsStillCount) {
  // The elements 01 02 are skipped, but each array still yields its record and nil stays a null
  // reference.
  EXPECT_EQ(Print(Decode<List<Ref<NoColumns>>>("93 90 C0 92 01 02")), "[NoColumns{}, nil, NoColumns{}]");
  EXPECT_EQ(Refusal<List<Ref<NoColumns>>>(Hex("91 05")).reason, "An array expected");
  EXPECT_EQ(Print(Decode<List<Ref<AnyValue>>>("93 05 C0 81 01 02")), "[AnyValue{}, nil, AnyValue{}]");
  ExpectWire(New<AnyValue>(), "90");
}

TEST(MessagePack, AnErrorNamesItsRecordItsMemberAndTheWayThere) {
  // The table has one member, a list with nil and a row; the third member of that row is 1 where a
  // bool belongs. The error names the innermost record and also the path from the outside, with
  // the index counted from 0.
  const MessagePack::Error error = Refusal<Table>(Hex("91 92 C0 93 01 02 01"));
  EXPECT_EQ(error.record, "Shelf::Row");
  EXPECT_EQ(error.member, "On");
  EXPECT_STREQ(error.what(), "True or false expected, in Shelf::Row.On (at Shelf::Table.Rows[1].On)");
  EXPECT_STREQ(Refusal<Table>(Hex("92 90 05")).what(), "An array expected, in Shelf::Table.Default");
}

TEST(MessagePack, EveryCutOfTheBytesIsRefused) {
  // Mixes numbers, text, a skipped map and a timestamp, so that cuts fall inside headers, inside
  // contents and between elements.
  const Bytes whole = Hex("92 91 95 D1 00 01 CA 00 00 00 00 C3 A2 'ab' 81 01 D6 FF 00 00 00 00 90");
  EXPECT_EQ(Unpack<Table>(whole).Rows[0]->Name, "ab");
  for (size_t length = 0; length < whole.size(); ++length) {
    EXPECT_EQ(Refusal<Table>(Bytes(whole.begin(), whole.begin() + length)).reason, "The data ends too early") << length;
  }
}

// Each header announces over four billion elements or bytes. SIZE_MAX lifts the memory limit, so
// the refusal has to come from comparing the claim with the bytes that remain, before anything of
// that size is reserved.
TEST(MessagePack, AHeaderCannotClaimMoreThanIsLeft) {
  const std::string cut = "The data ends too early";
  EXPECT_EQ(Refusal<List<Large>>(Hex("DD FF FF FF FF 90"), SIZE_MAX).reason, cut);
  EXPECT_EQ((Refusal<Map<int32_t, Large>>(Hex("DF FF FF FF FF 01 90"), SIZE_MAX).reason), cut);
  EXPECT_EQ(Refusal<Text>(Hex("DB FF FF FF FF 'a'"), SIZE_MAX).reason, cut);
  EXPECT_EQ(Refusal<List<uint8_t>>(Hex("C6 FF FF FF FF 00"), SIZE_MAX).reason, cut);
  EXPECT_EQ(Refusal<NoColumns>(Hex("91 DF FF FF FF FF DD FF FF FF FF"), SIZE_MAX).reason, cut);
}

// Each 0x91 opens an array of one element. Records may nest exactly MaxDepth deep, but skipped
// content has no such limit and must get through 200,000 levels.
TEST(MessagePack, NestingHasALimitExceptWhereItIsSkipped) {
  EXPECT_TRUE(Unpack<Ref<Chain>>(Repeated("", 0x91, MessagePack::MaxDepth, "C0")));
  EXPECT_EQ(Refusal<Ref<Chain>>(Repeated("", 0x91, MessagePack::MaxDepth + 1, "C0")).reason, "Nested too deeply");
  EXPECT_TRUE(Unpack<Ref<NoColumns>>(Repeated("", 0x91, 200'000, "C0")));

  const auto ring = New<Chain>();
  // A record that contains itself would be written without end; the depth limit stops it too. The
  // ring is opened afterwards so that it no longer holds itself.
  ring->Next = ring;
  EXPECT_THROW(Pack(ring), MessagePack::Error);
  ring->Next = nullptr;
}

// A thousand records of one byte each need about 4 MB as Large, which passes a limit of 5,000,000
// and breaks one of 3,000,000. The last case asks for some 260 MB and has to fail under the
// default limit.
TEST(MessagePack, FewBytesCannotTakeMuchMemory) {
  const Bytes thousandRecords = Repeated("DC 03 E8", 0x90, 1000);
  const std::string tooMuch = "The data would take too much memory";
  EXPECT_EQ(Unpack<List<Ref<Large>>>(thousandRecords, 5'000'000).size(), 1000u);
  EXPECT_EQ(Refusal<List<Ref<Large>>>(thousandRecords, 3'000'000).reason, tooMuch);
  EXPECT_EQ(Refusal<List<Large>>(thousandRecords, 3'000'000).reason, tooMuch);
  EXPECT_EQ(Refusal<List<Large>>(Repeated("DC FF FF", 0x90, 65535)).reason, tooMuch);
}
