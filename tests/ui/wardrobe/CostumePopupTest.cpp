// The costumes of a card, played by touches.
#include "core/ui/Open.h"
#include "engine/world/Figure.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "match/character/CharacterManager.h"
#include "model/account/MoneyManage.h"
#include "model/cards/UserPlayerData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/wardrobe/CostumePopItemList.h"
#include "ui/wardrobe/CostumePopup.h"

namespace {

constexpr int Renzo = 100051, SchoolColors = 1000511;

// Opens the costumes of a card and reaches into their cells by index. Cell 0 is the plain uniform,
// and the card's costumes follow.
class CostumePopupTest : public LobbyTest {
 protected:
  void OpenCostumesOf(int card) {
    Open<CostumePopup>()->SetPopup(User().team->GetPlayerData(card), {});
    Settle();
  }
  // Restarts the game, so whatever a test changes on the client alone has to come after this call.
  void GiveGems(int count) {
    OnServer([=](LocalServer::Call& call) { Grant(call, {LocalServer::Gems(count)}); });
    RestartGame();
  }
  // Searched anew for each use, so a check after a purchase or a change sees the cells as they are
  // then.
  Ref<SceneObject> Cell(int index) const { return Scenes::Current().FindAll<CostumePopItemList>().at(index)->object; }
  Ref<SceneObject> In(int cell, const char* name) const { return Cell(cell)->FindBelow(name); }
};

TEST_F(CostumePopupTest, ACostumeIsBoughtWornAndSeenOnTheHomePage) {
  GiveGems(1000);
  // Changed on the client's goods after the restart, which would have undone it; this is what
  // brings up the sale mark.
  User().shopData->FindCostumeGoods(SchoolColors)->goods->DiscountRatio = 25;
  OpenCostumesOf(Renzo);
  EXPECT_TRUE(In(1, "saleObj")->IsShown());
  const int64_t gems = User().money->GetTotalGem();
  ASSERT_THAT(player.Texts(Cell(1)), testing::Contains("School Colors"));
  EXPECT_TRUE(In(0, "btn_Equipped")->IsShown());

  Tap(Cell(1));
  EXPECT_THAT(player.Texts("bonusUI"), testing::Contains("3"));
  // The price in the cell opens the purchase popup, and the price in that popup pays.
  Tap(In(1, "currencyDcUI"));
  Tap("CostumeBuyPopupUI/currencyDcUI");
  EXPECT_EQ(User().money->GetTotalGem(), gems - 300);
  Tap(In(1, "btn_Equip"));
  EXPECT_TRUE(In(1, "btn_Equipped")->IsShown());
  // A costume that is owned is no longer for sale, so its mark has to go even though the discount
  // is still set.
  EXPECT_FALSE(In(1, "saleObj")->IsShown());
  player.Back();

  RestartGame();
  EXPECT_EQ(User().team->GetPlayerData(Renzo)->equippedCostume, SchoolColors);
  const auto home = Scenes::Current().FindAll<CharacterManager>().at(0);
  // The figure names its costume by text, so the id is converted before it is compared.
  EXPECT_EQ(home->object->Get<Figure>()->Worn().costume, ToText(SchoolColors));
}

TEST_F(CostumePopupTest, WhoCannotPayOrComesTooLateBuysNothing) {
  OpenCostumesOf(Renzo);
  Tap(In(1, "currencyDcUI"));
  Tap("CostumeBuyPopupUI/currencyDcUI");
  // Without enough gems the client stops by itself, before it even asks whether the costume is on
  // sale.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::ShopBuyPreCheck), 0);
  player.Back();

  GiveGems(1000);
  // The empty handler leaves the answer unfilled, so the check doesn't confirm the sale and the
  // purchase itself must not be sent.
  server->Instead<ZezGame::ShopBuyPreCheckReq>([](auto&, const auto&, auto&) {});  // It is no longer on sale.
  OpenCostumesOf(Renzo);
  Tap(In(1, "currencyDcUI"));
  Tap("CostumeBuyPopupUI/currencyDcUI");
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::BuyCostume), 0);
  EXPECT_FALSE(User().costumeList.Contains(SchoolColors));
}

TEST_F(CostumePopupTest, ACardWhoseCostumeWasTakenOutWearsTheUniform) {
  OnServer([](LocalServer::Call& call) {
    // The card's own id stands where a costume's id is expected and matches no costume, so the
    // uniform has to count as worn.
    call.account->Kept<LocalServer::Collection>()->Find(Renzo)->EquippedCostume = Renzo;
  });
  RestartGame();
  OpenCostumesOf(Renzo);
  EXPECT_TRUE(In(0, "btn_Equipped")->IsShown());
  EXPECT_FALSE(In(0, "btn_Equip")->IsShown());
}

TEST_F(CostumePopupTest, ACardInTheCostumeOfAnotherCanChangeIntoTheUniform) {
  constexpr int Goliaths = 1000501;
  // This is a real costume, but it has no cell among this card's. Unlike in the test above, the
  // uniform is then not taken as worn and can be put on.
  User().team->GetPlayerData(Renzo)->equippedCostume = Goliaths;
  OpenCostumesOf(Renzo);
  Tap(In(0, "btn_Equip"));
  EXPECT_TRUE(In(0, "btn_Equipped")->IsShown());
}

TEST_F(CostumePopupTest, AnEntryWithoutCostumesEndsTheirSale) {
  ASSERT_TRUE(User().shopData->FindCostumeGoods(SchoolColors));
  // Sees the server's answers on their way to the client. It alters the lobby entry and passes the
  // others on untouched.
  server->forge = [](const Ref<ZezGame::ProtocolRes>& answer) {
    if (const auto entry = answer.As<ZezGame::LobbyEnterRes>()) entry->CostumeGoodsListRes = nullptr;
    return answer;
  };
  Lobby().RequestLobbyEnter();
  // The goods were there at the start, so this shows that a missing list clears the old one
  // instead of leaving it in place.
  Settle();
  EXPECT_FALSE(User().shopData->FindCostumeGoods(SchoolColors));
}

TEST_F(CostumePopupTest, ACardThatIsNotOwnedCanOnlyTryThemOn) {
  OpenCostumesOf(100054);
  Tap(Cell(1));
  // Checked in each cell, the tried-on one included: trying on must not bring up a button to wear
  // or buy.
  for (int cell = 0; cell < 4; ++cell) {
    for (const char* button : {"btn_Equip", "btn_Equipped", "currencyDcUI"}) {
      EXPECT_FALSE(In(cell, button)->IsShown()) << cell << " " << button;
    }
  }
}

}  // namespace
