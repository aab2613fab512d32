// What two people see of each other, over the real battle server.
#include "match/Match.h"
#include "match/link/BattleNetwork.h"
#include "model/account/UserData.h"
#include "tests/support/TwoPhones.h"

namespace {

using testing::ElementsAre;

class TwoPlayersHudTest : public testing::Test {
 protected:
  using Phone = TwoPhones::Phone;

  TwoPlayersHudTest() { world.Search(); }

  static bool IsShownOn(const Phone& phone, const std::string& path) {
    const Ref<SceneObject> found = phone.player.Find(path);
    return found && found->IsShown();
  }
  void AwaitOnBoth(const std::string& path) {
    ASSERT_TRUE(world.RunUntil([&] { return IsShownOn(hearer, path) && IsShownOn(speaker, path); }, 60)) << path;
    world.RunSeconds(0.5f);
  }
  bool SpeakerIsAtHome() {
    return speaker.Do([] { return Game().m_data.m_myHomeAway == HomeAway::Home; });
  }

  void Laugh(const std::string& ownSeat, const std::string& seatOverThere) {
    speaker.player.Tap("Send3");
    world.RunSeconds(0.6f);
    EXPECT_THAT(speaker.player.Texts("emoticonUI/" + ownSeat), ElementsAre("Ha Ha!"));
    EXPECT_THAT(hearer.player.Texts("emoticonUI/" + seatOverThere), ElementsAre("Ha Ha!"));
  }

  TwoPhones world{1};
  Phone &hearer = *world.phones[0], &speaker = *world.phones[1];
};

TEST_F(TwoPlayersHudTest, AnEmoticonArrivesBeforeDuringAndAfterTheMatch) {
  AwaitOnBoth("emoticonUI");
  Laugh("left", "right");

  AwaitOnBoth("inGameConsumableUI");
  const std::string seat = SpeakerIsAtHome() ? "right" : "left";
  Laugh(seat, seat);

  ASSERT_TRUE(world.RunUntil([&] { return world.Both(TwoPhones::IsAtTheResult); }));
  AwaitOnBoth("btnGameOut");
  Laugh("left", "right");
}

TEST_F(TwoPlayersHudTest, TheOpponentIsNamedAndIsSeenToLeave) {
  AwaitOnBoth("inGameConsumableUI");
  const std::string board = SpeakerIsAtHome() ? "GameInfo/home" : "GameInfo/away";
  const std::string name = speaker.Do([] { return UserData::Instance()->NickName; });
  EXPECT_THAT(hearer.player.Texts(board + "/userName"), ElementsAre(name));
  EXPECT_FALSE(IsShownOn(hearer, "disconnectObj"));
  EXPECT_FALSE(IsShownOn(hearer, "pauseBtn"));

  speaker.Do([] { BattleNetwork::Instance()->Disconnect(); });
  EXPECT_TRUE(world.RunUntil([&] { return IsShownOn(hearer, board + "/disconnectObj"); }, 1));
}

}  // namespace
