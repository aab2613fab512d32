// Whatever comes in place of an answer is either read or refused with one clear error.
#include "engine/base/Random.h"
#include "protocol/core/Protocol.h"
#include "protocol/modes/LessonRecords.h"
#include "tests/protocol/Samples.h"
#include "tests/support/Wire.h"

using namespace ZezGame;

namespace {

// Makes damaged answers out of valid ones. It starts from a packed sample of every registered
// answer, so the damage often lies deep in a message that is otherwise readable, where random
// bytes would mostly fail at the first one.
class Mutator {
 public:
  Mutator() {
    for (int32_t kind : Union::Of<ProtocolRes>().Tags())
      answers.push_back(MessagePack::Pack(SampleOf<ProtocolRes>(kind)));
  }

  Bytes Next() {
    Bytes bytes = Any(answers);
    // Stops early once nothing is left, because Below takes a remainder and must not be called
    // with a limit of 0.
    for (int changes = random.Range(1, 4); changes > 0 && !bytes.empty(); --changes) Change(bytes);
    return bytes;
  }

 private:
  size_t Below(size_t limit) { return random.Next() % limit; }
  const Bytes& Any(const std::vector<Bytes>& choices) { return choices[Below(choices.size())]; }

  void Change(Bytes& bytes) {
    const auto at = bytes.begin() + Below(bytes.size());
    // At most eleven bytes, and cut off at the end of the message so that the erase stays within
    // it.
    const auto stretch = at + std::min<size_t>(Below(12), bytes.end() - at);
    switch (Below(8)) {
      case 0: *at = uint8_t(random.Next()); break;
      case 1: *at ^= uint8_t(1 << Below(8)); break;
      case 2: *at += Below(2) ? 1 : -1; break;  // a count that is off by one
      case 3: bytes.erase(at, stretch); break;
      case 4: bytes.erase(at, bytes.end()); break;
      case 5: Insert(bytes, at, Any(answers)); break;
      // Puts an edge value in place of a single byte. The erase returns the position after the
      // removed byte, which is still valid for the insertion.
      case 6: Insert(bytes, bytes.erase(at), Any(edges)); break;
      default: SwapKind(bytes); break;
    }
  }

  static void Insert(Bytes& bytes, Bytes::iterator at, const Bytes& piece) {
    bytes.insert(at, piece.begin(), piece.end());
  }

  // One answer's body under another's kind.
  void SwapKind(Bytes& bytes) {
    // The frame's array header, the marker of a 32-bit integer and its four bytes. Because the
    // kind has this fixed width, it can be overwritten without shifting the body behind it.
    constexpr size_t UnionHead = 6;
    std::copy_n(Any(answers).begin(), std::min(UnionHead, bytes.size()), bytes.begin());
  }

  // A fixed seed gives the same sequence in every run, so a failure can be repeated.
  Random random{20240309};
  std::vector<Bytes> answers;
  const std::vector<Bytes> edges = {
      Hex("C0"),
      Hex("C1"),
      Hex("90"),
      Hex("80"),
      Hex("A0"),
      Hex("DC FF FF"),
      Hex("DD FF FF FF FF"),
      Hex("DF 7F FF FF FF"),
      Hex("DB FF FF FF FF"),
      Hex("C6 FF FF FF FF"),
      Hex("C9 FF FF FF FF FF"),
      Hex("CF FF FF FF FF FF FF FF FF"),
      Hex("D3 80 00 00 00 00 00 00 00"),
      Hex("CB 7F F8 00 00 00 00 00 00"),
      Hex("CB 7F EF FF FF FF FF FF FF"),
      Hex("C7 0C FF 3B 9A C9 FF 00 00 00 3A FF F4 41 7F"),
      Hex("AC '1e9999999999'"),
      Hex("BD '79228162514264337593543950336'"),
      Bytes(600, 0x91),
  };
};

}  // namespace

TEST(HostileAnswers, AreReadOrRefusedAndWhatWasReadCanBeSentOn) {
  const int rounds = LongRun() ? 2'000'000 : 10'000;
  Mutator mutator;
  int accepted = 0;
  for (int round = 0; round < rounds; ++round) {
    const Bytes bytes = mutator.Next();
    Ref<ProtocolRes> answer;
    try {
      // Only MessagePack::Error counts as a refusal. Any other exception leaves the loop and fails
      // the test.
      answer = MessagePack::Unpack<Ref<ProtocolRes>>(bytes);
    } catch (const MessagePack::Error&) {
      continue;
    }
    // An unknown kind reads as null without an error. It is not counted as accepted, but it still
    // has to survive being packed and read again.
    if (answer) ++accepted;
    ASSERT_THAT(MessagePack::Unpack<Ref<ProtocolRes>>(MessagePack::Pack(answer)), SameAs(answer)) << ToHex(bytes);
  }
  // Otherwise the changes are too mild or too wild to try both roads.
  EXPECT_GT(accepted, rounds / 20);
  // With 10,000 rounds, more than 500 and fewer than 5,000 answers must be accepted.
  EXPECT_LT(accepted, rounds / 2);
}

TEST(HostileAnswers, CannotTurnAMegabyteIntoMoreMemoryThanTheBudget) {
  // User data whose team has a million batters, each an empty array.
  Bytes bytes = Hex("92 CD 03 85 99 CD 03 85 00 00 00 00 C0 00 00 93 00 C0 DD 00 0F 42 40");
  // The header announces 0x000F4240, which is 1,000,000 batters, and exactly as many one-byte
  // empty arrays follow. The data is therefore complete, and it is the memory budget that refuses
  // it, not a missing end.
  bytes.resize(bytes.size() + 1'000'000, 0x90);
  const MessagePack::Error error = Refusal<Ref<ProtocolRes>>(bytes);
  EXPECT_EQ(error.reason, "The data would take too much memory");
  EXPECT_EQ(error.record + "." + error.member, "Zez::Team.Batters");
}

TEST(HostileAnswers, CannotFloodAMapThoughUnknownKeysPass) {
  const auto withKeys = [](int count) {
    Zez::LessonRecord record;
    // The keys start at 1000, beyond the named values, and carry no record. 256 of them are kept,
    // and 1000 are refused with the map's own error, so unknown keys pass but still count towards
    // the limit.
    for (int key = 0; key < count; ++key) record.GoldGetCount.Add(Zez::WinLoseType(1000 + key), nullptr);
    return MessagePack::Pack(record);
  };
  EXPECT_EQ(MessagePack::Unpack<Zez::LessonRecord>(withKeys(256)).GoldGetCount.size(), 256u);
  const MessagePack::Error error = Refusal<Zez::LessonRecord>(withKeys(1000));
  EXPECT_EQ(error.reason, "The map has too many keys");
  EXPECT_EQ(error.member, "GoldGetCount");
}
