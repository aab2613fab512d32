// Spare cards are fed to another one, by touches against the local server.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/ProgressBar.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserAchievementsData.h"
#include "model/team/UserTeamData.h"
#include "tests/support/LobbyTest.h"
#include "ui/charging/XpChargePlayerCard.h"
#include "ui/charging/XpChargePop.h"

using LocalServer::Call;
using Zez::ItemType;

namespace {

class XpChargeTest : public LobbyTest {
 protected:
  static constexpr int Target = 100001, Teammate = 100002, Pitcher = 200001;  // Normal cards.

  // Empties the whole collection before the change, so that the cards a test grants are the only
  // ones on offer. The edit is made on the server alone, hence the restart: the client has to load
  // the new state before the popup opens.
  void Start(const std::function<void(Call&)>& change) {
    OnServer([&](Call& call) {
      for (const auto& card : call.account->Kept<LocalServer::Collection>()->Batters) card->Count = 0;
      for (const auto& card : call.account->Kept<LocalServer::Collection>()->Pitchers) card->Count = 0;
      change(call);
    });
    RestartGame();
    OpenTraining();
  }
  void OpenTraining() {
    Open<XpChargePop>()->Init(Card(Target), {Nobody, [this] { ++refreshes; }});
    RunSeconds(0.5f);
  }

  // Hidden cells are dropped and the rest sorted by ItemIdx, so Cells()[0] is the first card of
  // the list as ordered now, whatever order the scene search returns.
  std::vector<Ref<XpChargePlayerCard>> Cells() const {
    auto cells = Scenes::Current().FindAll<XpChargePlayerCard>();
    std::erase_if(cells, [](const auto& cell) { return !cell->object->IsShown(); });
    std::ranges::sort(cells, {}, [](const auto& cell) { return cell->ItemIdx; });
    return cells;
  }
  static Ref<UserPlayerData> Card(int id) { return User().team->GetPlayerData(id); }
  static int64_t Gold() { return User().money->GetTotalGold(); }
  static int CardsEverWon() {
    return User().userAchievements->achievementDatas[+Zez::AchievementType::PlayerGet]->achievement->Progress;
  }
  std::string TextIn(std::string_view label) const { return player.Find<Label>(label)->text; }
  int TimesAsked() const { return TimesHeard(ZezGame::ProtocolId::PlayerXpFill); }

  int refreshes = 0;
};

TEST_F(XpChargeTest, FedCardsAreSpentAndTheirXpMakesCopies) {
  Start([](Call& call) {
    Grant(call, {{ItemType::Batter, Teammate, 4}, {ItemType::Pitcher, Pitcher, 3}});
    call.account->Kept<LocalServer::Collection>()->Find(Target)->Xp = 80;
  });
  ASSERT_EQ(Cells().size(), 2);
  EXPECT_TRUE(player.Find("chargeMask")->IsShown());
  // With nothing chosen yet the mask is up, and a tap on the button must send no request.
  Tap("btn_Charge");
  EXPECT_EQ(TimesAsked(), 0);

  Tap(Cells()[0]);  // All of its copies, of which one is kept.
  EXPECT_EQ(TextIn("lb_ChargeNum"), "4");
  Tap("btn_Minus");
  Tap("btn_Apply");
  // Minus leaves three of the four copies. The target has 80 XP and no copies, and three cards
  // bring it to 260: two copies at 100 each, with 60 left over, which is the 0.6 on the slider.
  EXPECT_EQ(TextIn("lb_AmountNum"), "2");
  EXPECT_NEAR(player.Find<ProgressBar>("Gauge/xpSlider")->Value(), 0.6f, 0.001f);

  const int64_t gold = Gold();
  const int everWon = CardsEverWon();
  Tap("btn_Charge");
  RunSeconds(2);
  EXPECT_TRUE(player.Sees("Training complete!"));
  // Three cards at 10 gold each.
  EXPECT_EQ(Gold(), gold - 30);
  EXPECT_EQ(Card(Teammate)->count, 1);
  EXPECT_EQ(Card(Pitcher)->count, 3);
  // Copies are turned back into XP at 100 each, so the sum holds however it is split. It is a
  // lower bound: 80 from before plus 60 for each of the three cards.
  EXPECT_GE(Card(Target)->count * 100 + Card(Target)->xp, 260);
  EXPECT_EQ(refreshes, 1);
  Tap("btn_Close");
  EXPECT_EQ(TextIn("lb_AmountNum"), ToText(0));

  // The client's own figures are kept to compare with those loaded after the restart, which shows
  // that client and server counted alike.
  const int count = Card(Target)->count, xp = Card(Target)->xp;
  EXPECT_EQ(CardsEverWon(), everWon) << "trained copies are not won";
  RestartGame();
  EXPECT_EQ(CardsEverWon(), everWon);
  EXPECT_EQ(Card(Target)->count, count);
  EXPECT_EQ(Card(Target)->xp, xp);
  EXPECT_EQ(Card(Teammate)->count, 1);
}

TEST_F(XpChargeTest, ARarityIsChosenAtOnceAndATapTakesACardBack) {
  Start([](Call& call) { Grant(call, {{ItemType::Batter, Teammate, 2}, {ItemType::Pitcher, Pitcher, 1}}); });
  Tap("btn_Rarity1");
  // Two copies of one card and one of the other make three, at 10 gold each. The tap below takes
  // both copies of the first card back, which leaves 10, and a rarity no longer chosen in full
  // loses its check.
  EXPECT_EQ(TextIn("price/purchaseValue"), "30");
  Tap(Cells()[0]);
  EXPECT_EQ(TextIn("price/purchaseValue"), "10");
  EXPECT_FALSE(player.Find("detailObj")->IsShown());
  EXPECT_FALSE(player.Find("checkRarityArr")->IsShown());

  // Choosing the card again opens its details, and closing them drops that choice, so the price
  // stays at 10.
  Tap(Cells()[0]);
  Tap("btn_DetailClose");
  EXPECT_EQ(TextIn("price/purchaseValue"), "10");
  player.TapText("Ascending");
  // The order is reversed by now, so the first cell is the other card, the one still chosen.
  EXPECT_TRUE(Cells()[0]->object->FindBelow("selectObj")->IsShown()) << "choices survive a new order";

  Tap("btn_Rarity1");
  EXPECT_TRUE(player.Find("checkRarityArr")->IsShown());
  Tap("btn_Charge");
  RunSeconds(2);
  Tap("btn_Close");
  EXPECT_EQ(TextIn("price/purchaseValue"), "0");
  EXPECT_TRUE(player.Find("checkRarityArr")->IsShown()) << "it keeps its state";
}

TEST_F(XpChargeTest, WithoutGoldTheShopIsOfferedAndWithoutSparesThereIsNothing) {
  Start([](Call& call) {
    Grant(call, {{ItemType::Batter, Teammate, 1}});
    // Both kinds of gold are emptied, since either could pay for the training.
    call.account->Wallet->FreeGold = call.account->Wallet->ChargeGold = 0;
  });
  Tap("btn_Rarity1");
  Tap("btn_Charge");
  EXPECT_TRUE(player.Sees("You need more gold."));
  EXPECT_EQ(TimesAsked(), 0);

  // Start empties the collection and this change adds nothing, so the message has to come from
  // opening the popup, without a tap.
  Start([](Call&) {});
  EXPECT_TRUE(player.Sees("You have no spare cards to use."));
}

}  // namespace
