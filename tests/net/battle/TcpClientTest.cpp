/*
 * Drives a TcpClient while the test holds the other end of the connection as peer. Arrive sends
 * raw bytes and runs one frame, after which heard holds the payloads with their slots; what the
 * client sends is collected in sent as hex. On the wire a message is a two-byte length, low byte
 * first, then the slot, then the payload, and the length counts the three header bytes too.
 */
#include "core/util/Base62.h"
#include "engine/base/Format.h"
#include "engine/transport/Network.h"
#include "net/battle/TcpClient.h"
#include "tests/support/AppTest.h"
#include "tests/support/Wire.h"

namespace {

using G::Network::TcpState;

class HearingClient : public G::Network::TcpClient {
 public:
  bool OnProcess(ByteView payload, KeyIndex slot) override {
    if (AsText(payload) == "throw") Fail("Asked to");
    heard.push_back(Format("{0}:{1}", +slot, AsText(payload)));
    return AsText(payload) != "bye";
  }
  void OnDisconnect() override { ++losses; }

  std::vector<std::string> heard;
  int losses = 0;
};

class TcpClientTest : public AppTest {
 protected:
  TcpClientTest() { Dial(); }

  // Kept out of the constructor because ASSERT_TRUE contains a return, which a constructor does
  // not allow.
  void Dial() {
    ASSERT_TRUE(client->Connect("battle", 9));
    app.Frame();
    peer->onReceived = {Nobody, [this](ByteView bytes) { sent += ToHex(bytes); }};
  }
  void Arrive(const Bytes& bytes) {
    peer->Send(bytes);
    app.Frame();
  }

  const std::string key = G::Util::Base62::ToBase62(AsBytes("sixteen byte key"));
  Ref<Socket> peer;
  const Ref<Listener> door =
      Network::Current().ServeSockets("battle", 9, {Nobody, [this](Ref<Socket> caller) { peer = caller; }});
  const Ref<HearingClient> client = New<HearingClient>();
  std::string sent;
};

TEST_F(TcpClientTest, FramesArriveWholeHoweverTheyAreSplit) {
  // Messages of 5, 3 and 4 bytes: the second has no payload, and the third's slot 9 is heard as
  // slot 0.
  const Bytes stream = Hex("05 00 00 'ab' 03 00 00 04 00 09 'c'");
  for (size_t cut = 0; cut <= stream.size(); ++cut) {
    Arrive({stream.begin(), stream.begin() + cut});
    Arrive({stream.begin() + cut, stream.end()});
    EXPECT_THAT(std::exchange(client->heard, {}), testing::ElementsAre("0:ab", "0:", "0:c")) << cut;
  }
}

TEST_F(TcpClientTest, APayloadTravelsUnderItsSlotsKeyOrPlain) {
  client->Send(AsBytes("hi"), KeyIndex::Remote);
  app.Frame();
  EXPECT_EQ(std::exchange(sent, ""), ToHex(Hex("05 00 02 'hi'")));

  client->KeyChain.Set(KeyIndex::Remote, key);
  // The refused key has to leave the good one in place, which the next send shows.
  EXPECT_ANY_THROW(client->KeyChain.Set(KeyIndex::Remote, "short"));
  client->Send(AsBytes("hi"), KeyIndex::Remote);
  app.Frame();
  EXPECT_EQ(sent, "0b0002" + ToHex(*G::Util::XXTea(key).Encrypt(AsBytes("hi"))));

  // The echo of our own message decrypts under slot 2. Two bytes are no valid cipher text, so the
  // second message is heard as it came, under slot 0.
  Arrive(Hex(sent + "05 00 02 'no'"));
  EXPECT_THAT(client->heard, testing::ElementsAre("2:hi", "0:no"));
}

TEST_F(TcpClientTest, WhateverGoesWrongClosesItOnce) {
  Bytes endless = Hex("FF FF 00");
  endless.resize(20000);
  // In turn: a length shorter than the header, a handler returning false with another message
  // waiting, a handler that throws, and an announced length of 65535 that the client must not wait
  // for.
  const Bytes troubles[] = {Hex("02 00 00"), Hex("06 00 00 'bye' 04 00 00 'x'"), Hex("08 00 00 'throw'"), endless};
  int losses = 0;
  for (const Bytes& trouble : troubles) {
    Arrive(trouble);
    EXPECT_EQ(client->State, TcpState::Disconnected);
    EXPECT_EQ(client->losses, ++losses);
    Dial();
  }
  EXPECT_THAT(client->heard, testing::ElementsAre("0:bye"));

  // Sending too much and then disconnecting add up to one loss, not two.
  client->Send(Bytes(G::Network::TcpClient::BufferSize), KeyIndex::None);
  client->Disconnect();
  EXPECT_EQ(client->losses, ++losses);
  EXPECT_FALSE(client->Connect("battle", 10));
}

TEST_F(TcpClientTest, WhatCameBeforeThePeerClosedWaitsForProcess) {
  // Without AutoProcess the frame delivers nothing; Process then has to hand over the waiting
  // payload although the connection is already closed.
  client->AutoProcess = false;
  peer->Send(Hex("06 00 00 'end'"));
  peer->Close();
  app.Frame();
  EXPECT_TRUE(client->heard.empty());
  client->Process();
  EXPECT_THAT(client->heard, testing::ElementsAre("0:end"));
  EXPECT_EQ(client->State, TcpState::Disconnected);
}

}  // namespace
