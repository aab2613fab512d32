#include "app/global/LiveBattle.h"
#include "engine/scene/Template.h"
#include "engine/transport/Network.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "match/link/BattleNetwork.h"
#include "model/account/UserData.h"
#include "protocol/battle/PlayMessages.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tests/match/hud/HudTest.h"

namespace {

using testing::ElementsAre;

// A battle server that starts the match and notes the emoticons that it is sent. It passes on only what it is told to.
class EmoticonRelay : public G::Network::TcpClient {
 public:
  void PassOn(int64_t suid, int id) {
    const auto message = New<ZezBattle::EmoticonA>();
    message->Suid = suid;
    message->EmoticonId = id;
    Tell(message);
  }

  std::vector<int> asked;

 private:
  void Tell(const Ref<ZezBattle::Protocol>& message) { Send(ZezBattle::Messages.Pack(message), KeyIndex::None); }

  bool OnProcess(ByteView payload, KeyIndex) override {
    const Ref<ZezBattle::Protocol> message = ZezBattle::Messages.Unpack(payload);
    if (message.As<ZezBattle::LoadingEndQ>()) Tell(New<ZezBattle::LoadingEndAll>());
    if (message.As<ZezBattle::GameStartQ>()) Tell(New<ZezBattle::GameStartAll>());
    if (const auto emoticon = message.As<ZezBattle::EmoticonQ>()) asked.push_back(emoticon->EmoticonId);
    return true;
  }
};

class EmoticonsTest : public HudTest {
 protected:
  static constexpr int64_t Me = 5001, Opponent = 5002;

  EmoticonsTest() {
    UserData::Instance()->LocalUserDataSet();
    UserData::Instance()->Suid = Me;
    LiveBattle::Current().battleExistOpponent = true;
    client->ConnectCallback = {};
    client->Connect("battle", 9);
  }

  void Pair(HomeAway mySide, std::vector<int> mine = {1, 2, 3, 4}, std::vector<int> theirs = {5, 6}) {
    Game().GameMode = GameMode::PVP;
    Game().PvPMode = E_PVPMODE::CRESTMARK;
    Game().m_data.m_currentStadium = Tables().stadiumResourceTable.Get(1);
    Game().SetLastInning(mySide, BattleTeamData::Of(*UserData::Instance()), BattleTeamData::Of(*UserData::Instance()));
    Game().GetMyTeam()->EmoticonIds = std::move(mine);
    Game().GetOpponentTeam()->EmoticonIds = std::move(theirs);
  }

  void GoToThePlate() {
    Stage::EnterPreparedMatch();
    Stage::RunUntil("the plate", [] { return InGame().IsAtThePlate(); });
    RunSeconds(0.5f);
  }

  // What is read on the two sides of the screen, once the server has passed that on.
  std::string AfterHearing(int64_t suid, int id) {
    relay->PassOn(suid, id);
    RunSeconds(0.5f);
    return Speech();
  }
  std::string Speech() const {
    return Join(player.Texts("emoticonUI/left"), "+") + "|" + Join(player.Texts("emoticonUI/right"), "+");
  }

  const Ref<EmoticonRelay> relay = New<EmoticonRelay>();
  const Ref<Listener> door =
      Network::Current().ServeSockets("battle", 9, {Nobody, [this](Ref<Socket> caller) { relay->Accept(caller); }});
  const Ref<ZezBattle::BattleClient> client = BattleNetwork::Instance()->tcpClient;
};

TEST_F(EmoticonsTest, OneASecondIsSentAndShowsUnderItsSendersScoreWhenItComesBack) {
  Pair(HomeAway::Home);
  GoToThePlate();
  player.Tap("Send3");
  player.Tap("Send2");
  RunSeconds(1);
  EXPECT_THAT(relay->asked, ElementsAre(3));
  EXPECT_EQ(Speech(), "|");

  EXPECT_EQ(AfterHearing(Me, 3), "|Ha Ha!");
  EXPECT_THAT(heard, testing::Contains("Emoticon_Laugh"));
  EXPECT_EQ(AfterHearing(Opponent, 5), "Grr!|Ha Ha!");
  EXPECT_EQ(AfterHearing(Opponent, 6), "Wow!|Ha Ha!");
  player.Tap("Send2");
  RunFrames(2);
  EXPECT_THAT(relay->asked, ElementsAre(3, 2));

  // Between two halves the panel is gone, and what has been said does not come back with it.
  DefenceHud().emoticonUI->Show(false);
  DefenceHud().emoticonUI->Show(true);
  RunSeconds(0.5f);
  EXPECT_EQ(Speech(), "|");
}

TEST_F(EmoticonsTest, OddRostersAndEmoticonsArePassedOver) {
  Pair(HomeAway::Away, {99, 2, 2, -1, 8, 7, 6, 5}, {0, 5, 5});
  GoToThePlate();
  for (const char* button : {"Send1", "Send2", "Send4"}) {
    player.Tap(button);
    RunSeconds(1.1f);
  }
  EXPECT_THAT(relay->asked, ElementsAre(2, 8, 6));

  EXPECT_EQ(AfterHearing(Opponent, 5), "|Grr!");
  EXPECT_EQ(AfterHearing(Opponent, 99), "|");
  EXPECT_EQ(AfterHearing(Opponent, 1), "|");  // Not one of his.
  LiveBattle::Current().battleExistOpponent = false;
  EXPECT_EQ(AfterHearing(Opponent, 5), "|");
  EXPECT_EQ(AfterHearing(Me, 8), "Good Game!|");
}

TEST_F(EmoticonsTest, MutedAndFoldedTheyStaySoInTheNextMatch) {
  Pair(HomeAway::Away);
  GoToThePlate();
  player.Tap("btnMute");
  player.Tap("btnTray");
  RunSeconds(0.5f);
  EXPECT_FALSE(player.CanTap("Send1"));

  Pair(HomeAway::Away);
  GoToThePlate();
  EXPECT_FALSE(player.CanTap("Send1"));
  player.Tap("btnTray");
  RunSeconds(0.5f);
  EXPECT_EQ(Lights("emoticonUI", "dim"), "1111");
  player.Tap("Send1");
  EXPECT_EQ(AfterHearing(Opponent, 5), "|");
  EXPECT_THAT(relay->asked, ElementsAre());

  player.Tap("btnMute");
  EXPECT_EQ(Lights("emoticonUI", "dim"), "0000");
  EXPECT_EQ(AfterHearing(Opponent, 5), "|Grr!");
}

TEST_F(EmoticonsTest, OnlyTheScreenInFrontHearsThem) {
  Pair(HomeAway::Home);
  relay->PassOn(Opponent, 5);  // Nobody's: there is no match yet.
  GoToThePlate();
  EXPECT_EQ(Speech(), "|");

  CreateDefaultPopup({.text = "Rain"});
  EXPECT_EQ(AfterHearing(Opponent, 5), "|");

  const auto layout = Template::Parse(R"(<EmoticonUI name="emoticonUI" style="EmoticonsOverCards"/>)");
  const auto panel = Make<EmoticonUI>(layout, UI().GetCurrentPopup());
  panel->Setting(EmoticonAnimation::ArrowDirection::Bottom);
  Game().GetMyTeam()->EmoticonIds = {7};
  panel->Setting(EmoticonAnimation::ArrowDirection::Bottom);
  EXPECT_EQ(AfterHearing(Me, 7), "Bring It On!|");  // Over the cards the user is on the left, also at home.
  EXPECT_EQ(panel->object->GetAllBelow<EmoticonAnimation>().size(), 3);
  EXPECT_FALSE(player.CanTap("Send2"));
}

TEST_F(EmoticonsTest, AMatchAloneHasNone) {
  Enter();
  EXPECT_FALSE(Shows("emoticonUI"));
}

}  // namespace
