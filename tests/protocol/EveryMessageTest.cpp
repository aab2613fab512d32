// What must hold for every kind of message, whichever family it belongs to.
#include "protocol/core/Protocol.h"
#include "tests/protocol/Samples.h"
#include "tests/support/Wire.h"

using namespace ZezGame;

namespace {

// Runs each test below once for requests and once for answers. It works from the registered fields
// of a message and not from its class, so new messages are covered as soon as they are registered.
template <class Base>
class EveryMessage : public testing::Test {
 protected:
  static constexpr bool IsAnswer = std::is_same_v<Base, ProtocolRes>;

  // The message as a peer with more or fewer members would send it.
  static Bytes WithMembers(int32_t kind, const Ref<Base>& message, size_t count) {
    const std::vector<Field>& fields = cases.Find(kind)->record().fields;
    MessagePack::Writer writer;
    writer.ArrayHeader(2);
    writer.Int(kind);
    writer.ArrayHeader(count);
    for (size_t i = 0; i < count; ++i) {
      // Known members come from the message, and places beyond them get a value that no class
      // expects. A count below the number of fields simply ends the body early, as an older peer
      // would.
      if (i < fields.size()) {
        MessagePack::Write(writer, fields[i].type(), fields[i].In(Whole(message)));
      } else {
        // A map with a list inside it, so that passing over an unknown member means skipping a
        // nested value and not just one byte.
        const Map<Text, List<double>> novelty = {{"new", {1.5}}};
        MessagePack::Write(writer, TypeOf<Map<Text, List<double>>>(), &novelty);
      }
    }
    return writer.Finish();
  }

  // A field finds its value from the start of the whole object, and a pointer to the base need not
  // point there. The cast to void* gives the address of the most derived object, which requires
  // Base to have a virtual function.
  static void* Whole(const Ref<Base>& message) { return dynamic_cast<void*>(message.Get()); }

  static void ExpectReadAs(const Bytes& bytes, const Ref<Base>& expected) {
    MessagePack::Reader reader(bytes);
    const auto read = MessagePack::Unpack<Ref<Base>>(reader);
    EXPECT_THAT(read, SameAs(expected));
    // Comparing the values is not enough: unknown members left unread would spoil whatever follows
    // in a longer stream.
    EXPECT_EQ(reader.Left(), 0u);
  }

  static inline const Union& cases = Union::Of<Base>();
};

using Bases = testing::Types<Protocol, ProtocolRes>;
TYPED_TEST_SUITE(EveryMessage, Bases);

}  // namespace

TYPED_TEST(EveryMessage, IsRegisteredUnderItsKindAndItsName) {
  const std::string suffix = this->IsAnswer ? "Res" : "Req";
  size_t kinds = 0;
  for (ProtocolId kind : MembersOf<ProtocolId>()) {
    // None is no message, and Error has only an answer. Both are left out of the count too, which
    // must match the number of registered tags at the end.
    if (kind == ProtocolId::None || (kind == ProtocolId::Error && !this->IsAnswer)) continue;
    ++kinds;
    const Union::Case* found = this->cases.Find(+kind);
    if (!found) {
      ADD_FAILURE() << "Nobody registered " << ToText(kind) << suffix;
      // Goes on with the next kind, so that one run reports all the missing registrations and
      // found is not used while null.
      continue;
    }
    Ref<TypeParam> message;
    found->make(&message);
    EXPECT_EQ(message->ProtocolId, kind);
    EXPECT_EQ(found->record().Name(), "ZezGame::" + ToText(kind) + suffix);
    EXPECT_EQ(found->record().fields.at(0).name, "ProtocolId");
    if (this->IsAnswer) EXPECT_EQ(found->record().fields.at(1).name, "Result");
  }
  EXPECT_EQ(this->cases.Tags().size(), kinds);  // None under a number without a name.
}

// Works on filled samples, since a member that is lost on the way would go unnoticed if it had its
// default value anyway.
TYPED_TEST(EveryMessage, ComesBackAsItWasSentAndClonesWhole) {
  for (int32_t kind : this->cases.Tags()) {
    const Ref<TypeParam> message = SampleOf<TypeParam>(kind);
    this->ExpectReadAs(MessagePack::Pack(message), message);
    EXPECT_THAT(Clone(message), SameAs(message));
  }
}

TYPED_TEST(EveryMessage, IsReadFromNewerAndOlderPeers) {
  for (int32_t kind : this->cases.Tags()) {
    const Ref<TypeParam> message = SampleOf<TypeParam>(kind);
    const std::vector<Field>& fields = this->cases.Find(kind)->record().fields;
    this->ExpectReadAs(this->WithMembers(kind, message, fields.size() + 2), message);
    // Counts down from the last field to none; the test comes before the decrement, so the
    // unsigned count stops at 0. Each pass clears one more field, and the message thereby becomes
    // what the shorter body must be read as. With three fields, the body of one member is compared
    // after fields 2 and 1 were cleared. The last pass clears ProtocolId as well.
    for (size_t count = fields.size(); count-- > 0;) {
      const Bytes shorter = this->WithMembers(kind, message, count);
      Clear(fields[count].type(), fields[count].In(this->Whole(message)));
      this->ExpectReadAs(shorter, message);
    }
  }
}
