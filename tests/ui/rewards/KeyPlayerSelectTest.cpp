// The tutorial's choice of a key player, played against the local server.
#include "core/ui/Open.h"
#include "engine/device/Phone.h"
#include "localserver/features/player/FirstSteps.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/UIModelView.h"
#include "ui/rewards/KeyPlayerSelectPop.h"

namespace {

// Checks the popup where a player in the tutorial picks one star, from the list to the team that a
// restart brings back. The fixture sets the server's record and the client's copy back to the
// choosing step, since both keep it. A test then gets its list from the server by a request or
// makes one with Offer. The choice is made by touches, and its outcome is read from the user's
// data.
class KeyPlayerSelectTest : public LobbyTest {
 protected:
  static constexpr int Renzo = 100051, Freya = 100054, Akemi = 200030;

  // Back at that step. The fixture's team has Renzo already.
  KeyPlayerSelectTest() {
    OnServer([](LocalServer::Call& call) {
      call.account->Kept<LocalServer::Tutorial>()->Step = LocalServer::TutorialStage::KeyPlayer;
    });
    User().TutorialStep = 2;
  }

  void Offer(const std::vector<int>& ids) {
    // The answer is made by hand and given straight to the popup, so a test can decide what it
    // holds, even nothing or an id without a card.
    const auto answer = New<ZezGame::KeyPlayerListGetRes>();
    for (const int id : ids) answer->KeyPlayers.Add(New<Zez::Item>(Zez::ItemType::Batter, id, 1));
    Open<KeyPlayerSelectPop>()->SetPop(answer);
    Settle();
  }
  Ref<SceneObject> Figure() const { return player.Find<UIModelView>("modelViews")->GetModelObj(); }
};

TEST_F(KeyPlayerSelectTest, TheChosenStarIsPresentedAndCaptainsTheTeamForGood) {
  auto open = [](Ref<ZezGame::KeyPlayerListGetRes> answer) { Open<KeyPlayerSelectPop>()->SetPop(answer); };
  Quintaro2WebClient::Request(New<ZezGame::KeyPlayerListGetReq>(), true, {Nobody, open});
  Settle();
  // Back must not dismiss the choice, so the first star is still presented after it.
  player.Back();
  EXPECT_THAT(player.Texts("about"), IsSupersetOf({"Renzo Takamori", "Power"}));
  player.TapText("Akemi Shirogane");
  EXPECT_THAT(player.Texts("about"), IsSupersetOf({"Akemi Shirogane", "Velocity"}));

  // The observer holds its own share of the counter, so the count stays valid however long the
  // lobby keeps the observer.
  const auto told = std::make_shared<int>();
  Lobby().deckUpdate.AddObserver({Nobody, [told] { ++*told; }});
  Tap("btn_Select");
  EXPECT_EQ(User().TutorialStep, 3);
  EXPECT_EQ(*told, 1);
  EXPECT_TRUE(User().team->GetPlayerData(Akemi)->IsOwn());
  EXPECT_EQ(User().team->GetMainChar()->basicId, Akemi);
  EXPECT_THAT(Phone::Asked("Reports.Analytics"), Contains(ElementsAre("fi_player_pick", StartsWith("fi_player="))));

  // The new card has its show first, and its close button can be tapped only some time later.
  ASSERT_TRUE(RunUntil([&] { return player.CanTap("CharGet/btn_Close"); }));
  EXPECT_FALSE(player.Find("noticeObj")->IsShown());
  Tap("CharGet/btn_Close");
  EXPECT_THAT(
      player.Texts("TutorialRepresentativePickUI"),
      ElementsAre("Captain", "Akemi Shirogane", TextOf(SysMessageType::Tutorial_AllstarPick_VORaz), "Tap to continue"));
  Tap("tapBack");
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // Kept as a whole list, so the comparison after the restart covers the order of the pitchers as
  // well as who they are.
  const std::vector<int> pitchers = User().team->GetCurrentDeck()->Pitchers();
  EXPECT_THAT(pitchers, Contains(Akemi));
  RestartGame();
  EXPECT_EQ(User().TutorialStep, 3);
  EXPECT_EQ(User().team->GetCurrentDeck()->Pitchers(), pitchers);
}

TEST_F(KeyPlayerSelectTest, OnlyAnotherSlotClicksAndBringsAFigureThatFacesFront) {
  Offer({Renzo, Freya, Akemi});
  player.Drag("charEvent", {100, 0});
  // A new figure stands at 0. Dragging it by 100 turns it back by 50 degrees, which reads as 310.
  EXPECT_NEAR(Figure()->rotation.ToEuler().y, 310, 0.1f);
  // This slot is chosen already. The angle left by the drag shows that its figure was not brought
  // in anew.
  player.TapOver("charOn");
  EXPECT_THAT(heard, Not(Contains("UI_Common_ButtonAll")));
  EXPECT_NEAR(Figure()->rotation.ToEuler().y, 310, 0.1f);

  player.TapText("Freya Nordlicht");
  EXPECT_THAT(heard, Contains("UI_Common_ButtonAll"));
  EXPECT_NEAR(Figure()->rotation.ToEuler().y, 0, 0.1f);
}

TEST_F(KeyPlayerSelectTest, ABadListOrARefusalNeverTrapsThePlayer) {
  for (const std::vector<int>& useless : {std::vector<int>{}, {999}}) {
    Offer(useless);
    EXPECT_EQ(UI().GetPopupCount(), 0);
  }

  // The fault strikes once, so the same button succeeds at the second tap.
  server->faults.Add({.trouble = Trouble::BadResult,
                      .kind = ZezGame::ProtocolId::KeyPlayerSelect,
                      .times = 1,
                      .result = Zez::Result::PlayerNotExists});
  // The unknown id comes first, yet Freya becomes the captain without being tapped: the popup
  // starts from the first star it can show.
  Offer({999, Freya});
  Tap("btn_Select");
  Tap("OKBtn");
  EXPECT_EQ(User().TutorialStep, 2);
  Tap("btn_Select");
  EXPECT_EQ(User().team->GetMainChar()->basicId, Freya);
}

}  // namespace
