// What the request door does for a title whose game server is silent before the game's own texts are loaded.
#include "app/global/Addresses.h"
#include "app/title/TitleController.h"
#include "core/text/TextManager.h"
#include "core/ui/UIManager.h"
#include "engine/transport/MemoryCarrier.h"
#include "protocol/account/SessionMessages.h"
#include "tests/net/ScriptedServer.h"
#include "tests/support/AppTest.h"
#include "tests/support/Player.h"

using namespace ZezGame;
using Vastel::StringTag;

namespace {

// The gate answers the maintenance check and names the game server's address, while the game
// server stays silent unless a test gives it an answer. The gate's answer and address are set
// before the TitleController is added, so its first request already finds them.
class TitleRetry : public AppTest {
 protected:
  TitleRetry() {
    auto live = New<MaintenanceCheckRes>();
    live->ServerUrl = game.url;
    gate.Will(live);
    Vastel::TextManager::Initialize("English");
    Addresses::Current().maintenanceUrl = gate.url;
    SceneObject::Make()->Add<TitleController>();
  }

  bool Sees(StringTag text) { return player.Sees(Vastel::TextManager::GetString(text)); }

  ScriptedServer gate{7000}, game;
  Player player{app};
};

TEST_F(TitleRetry, AHandshakeThatWasDroppedWithTheQueueIsOfferedAgain) {
  // The key count is never answered, so the handshake waiting behind it is not sent at all. Going
  // back from the message sends it within ten frames.
  RunSeconds(35);
  EXPECT_TRUE(game.All<Handshake2Req>().empty()) << "it stood behind a key count";
  EXPECT_TRUE(Sees(StringTag::MaintenanceNetworkErrorMessage));
  player.Back();
  RunFrames(10);
  EXPECT_EQ(game.All<Handshake2Req>().size(), 1u);
}

TEST_F(TitleRetry, AHandshakeThatIsGivenUpStartsAgainByItself) {
  // With the key count answered the handshake does go out. Its own silence is then met by five
  // sendings, with a message but no popup to close.
  game.always[ProtocolId::KeyCount] = New<KeyCountRes>();
  RunSeconds(35);
  EXPECT_EQ(game.All<Handshake2Req>().size(), 5u);
  EXPECT_EQ(UIManager::Instance()->GetPopupCount(), 0);
  EXPECT_TRUE(Sees(StringTag::MaintenanceNetworkErrorMessage));

  // Answers the latest request; the earlier ones stay unanswered.
  game.Answer(game.asked.size() - 1, New<ErrorRes>(Zez::Result::MaintenanceNow));
  RunFrames(10);
  EXPECT_TRUE(Sees(StringTag::ServerMaintenanceTitle));
}

// Ends each delivery at once with an untrusted outcome, so no server is ever reached.
struct Impostor : MemoryCarrier {
  void Send(const Url&, std::shared_ptr<HttpDelivery> delivery) override {
    delivery->Finish({.outcome = HttpOutcome::Untrusted, .detail = "self-signed certificate"});
  }
};

TEST_F(TitleRetry, ABadCertificateIsNotBlamedOnTheNetwork) {
  Network::Current().Use(std::make_shared<Impostor>());
  // Three seconds are enough, against 35 above, as this failure is told without waiting for a
  // silent server.
  RunSeconds(3);
  EXPECT_TRUE(Sees(StringTag::UntrustedServer));
  EXPECT_TRUE(WasLogged("self-signed certificate"));
}

}  // namespace
