// The shop, played by touches against the local server.
#include "app/common/Prices.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Service.h"
#include "engine/widgets/ScrollView.h"
#include "localserver/rules/Grant.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/ui/boxes/BoxesTest.h"
#include "ui/inventory/MailBoxListPop.h"
#include "ui/shop/BoxItemInfoPop.h"
#include "ui/shop/ShopItemInfoPop.h"

namespace {

// Plays the shop's tabs: money, boxes, uniforms, daily deals and adverts. Earn puts money on the
// server's account and restarts, so that the client's wallet agrees with it; GoTo then opens a
// part, and Cell finds the goods by a text they show. Tests that need odd goods change the
// client's list or the server's answer instead. Purchases are checked by the wallet, by the
// requests sent and by the text left on the cell, and the lasting ones again after a restart.
class ShopTest : public BoxesTest {
 protected:
  static ShopData& Shop() { return *User().shopData; }
  static int64_t Gold() { return User().money->GetTotalGold(); }
  static int64_t Gems() { return User().money->GetTotalGem(); }

  void GoTo(E_TYPE_SHOPENTER part) {
    Common::MoveToShopPage(part);
    Settle();
    RunSeconds(1);
  }
  void Earn(const List<LocalServer::Prize>& prizes) {
    OnServer([&](LocalServer::Call& call) { Grant(call, prizes); });
    RestartGame();
  }

  // The cell of the open tab's list that shows that text.
  Ref<SceneObject> Cell(std::string_view text) const {
    // Gems and gold have grids of their own, and the other tabs share the third. Hidden rows and
    // cells are passed over, as they may still hold the goods of another tab. The first match
    // wins, and without one the result is null.
    for (const char* grid : {"gemGrid", "goldGrid", "Shop/grid"}) {
      const Ref<SceneObject> row = player.Find(grid);
      if (!row || !row->IsShown()) continue;
      for (const Ref<SceneObject>& cell : row->Children()) {
        if (cell->IsShown() && std::ranges::count(player.Texts(cell), text) > 0) return cell;
      }
    }
    return {};
  }
  void TapCell(std::string_view text) {
    player.Tap(Cell(text));
    RunSeconds(0.5f);
  }
  // A Tap declared here hides any inherited one, so objects are tapped through player, which does
  // not settle afterwards.
  void Tap(const char* path) {
    player.Tap(path);
    Settle();
  }
};

TEST_F(ShopTest, EachEntryOpensItsPartAndTheGoodsAreFetchedOnTheWayIn) {
  const struct {
    E_TYPE_SHOPENTER part;
    const char* sees;
  } cases[] = {{E_TYPE_SHOPENTER::GEM, "Pinch of Gems"},
               {E_TYPE_SHOPENTER::BOX, "Grand Deluxe Box"},
               {E_TYPE_SHOPENTER::GOLD, "Dugout of Gold"},
               {E_TYPE_SHOPENTER::UNIFORM, "Copper Foxes"}};
  for (const auto& [part, sees] : cases) {
    // A popup stands open at each entry, to show that moving to the shop closes it.
    Open<MailBoxListPop>();
    GoTo(part);
    EXPECT_TRUE(player.Sees(sees)) << +part;
    // The wanted part is used up on arrival, so a later visit is not sent there again.
    EXPECT_EQ(Lobby().shopEnterType, E_TYPE_SHOPENTER::DEFAULT);
    EXPECT_EQ(UI().GetPopupCount(), 0);
    // Still one after four visits: the list is fetched at the first entry and then kept.
    EXPECT_EQ(TimesHeard(Id::ShopGoodsList), 1);
    EXPECT_EQ(TimesHeard(Id::HonorShopGoodsList), 1);
  }
  player.TapText("Daily Deals");
  RunSeconds(0.3f);
  EXPECT_TRUE(player.Sees("New deals in"));
  player.Back();
  RunSeconds(1);
  EXPECT_EQ(Lobby().currentPage, LobbyController::Page::Home);
}

TEST_F(ShopTest, ABoxIsBoughtOpenedAndOfferedAgainUntilTheDaysLimit) {
  Earn({LocalServer::Gold(9000)});
  const int64_t gold = Gold();
  GoTo(E_TYPE_SHOPENTER::BOX);
  TapCell("Class Box");
  // The gold that comes out of each box. A box costs 3000 and pays this back, so after two boxes
  // the wallet is down by 6000 less twice this amount.
  const int boxGold = Shop().boxGoods[0]->box->GoldMax;
  EXPECT_TRUE(player.Sees(Format("~{0}", boxGold)));

  for (int bought = 1; bought <= 3; ++bought) {
    Tap("BoxItemInfoPopUpUI/dcButton");
    EXPECT_EQ(Gold(), gold - bought * (3000 - boxGold));
    // The opening and its result each have a show to skip, in this order, and each button has to
    // appear first.
    for (const char* skip : {"UnBoxingUI/btn_Skip", "BoxOpenResultUI/btn_Skip"}) {
      ASSERT_TRUE(WaitFor(skip));
      player.Tap(skip);
    }
    WatchNewCards();
    // Three a day is the limit. One more is offered after the first and second box, while the
    // third leaves only the way out.
    EXPECT_EQ(IsShown("btn_OneMore"), bought < 3);
    Tap(bought < 3 ? "btn_OneMore" : "BoxOpenResultUI/btn_Ok");
    EXPECT_FALSE(player.Find("BoxOpenResultUI"));
  }
  EXPECT_THAT(player.Texts(Cell("Class Box")), testing::Contains("Sold Out"));
  player.TapOver(Cell("Class Box"));
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // The client's total before the restart must equal what the server then sends.
  const int64_t left = Gold();
  RestartGame();
  EXPECT_EQ(Gold(), left);
  EXPECT_EQ(Shop().boxGoods[0]->goods->BuyCount, 3);
}

TEST_F(ShopTest, TooFewGemsLeadToTheGemsWhichGoldBuysOnceADay) {
  Earn({LocalServer::Gold(3000)});
  GoTo(E_TYPE_SHOPENTER::BOX);
  TapCell("Deluxe Box");
  const int64_t gold = Gold(), gems = Gems();
  Tap("BoxItemInfoPopUpUI/dcButton");
  // The client sees by itself that the gems are too few, so nothing is asked of the server.
  EXPECT_EQ(TimesHeard(Id::ShopBuyPreCheck), 0);
  // Agreeing to the offer leads to the gems, where the next cell is found without changing tabs by
  // hand.
  Tap("OKBtn");
  RunSeconds(1);
  EXPECT_EQ(UI().GetPopupCount(), 0);

  TapCell("Pinch of Gems");
  Tap("ShopItemPopUpUI/dcButton");
  EXPECT_TRUE(player.Sees("10"));
  EXPECT_EQ(Gold(), gold - 2000);
  EXPECT_EQ(Gems(), gems + 10);
  EXPECT_TRUE(WalletIsTheServers());
  Tap("btn_OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_THAT(player.Texts(Cell("Pinch of Gems")), testing::Contains("Sold Out"));
}

TEST_F(ShopTest, MoneyAndUnknownUniformsDisturbNobody) {
  Earn({LocalServer::Gold(3000)});
  // Changed in the client's list only. Goods priced in cash must not start a purchase with game
  // money.
  Shop().gemGoods[0]->shopGameMoney->PriceType = Zez::PriceType::Cash;
  GoTo(E_TYPE_SHOPENTER::GEM);
  TapCell("Pinch of Gems");
  Tap("ShopItemPopUpUI/dcButton");
  EXPECT_EQ(TimesHeard(Id::ShopBuyPreCheck), 0);
  player.Back();

  const auto unknown = Shop().uniformGoods[0];
  // No uniform has this id. Its cell must still open, and the cells around it must still be
  // filled.
  unknown->uniformBasic->UniformBasicId = 9999;
  Lobby().shopUpdate.Notify();
  player.TapText("Uniforms");
  RunSeconds(0.5f);
  EXPECT_TRUE(Cell("Copper Foxes") && Cell("Prairie Dusters"));
  TapCell(TextOf(unknown->goods->ProductNameId));
  EXPECT_TRUE(player.CanTap("ShopItemPopUpUI/dcButton"));
}

TEST_F(ShopTest, GoodsThatAreGoneCloseTheirPopupAndBringTheNewList) {
  Earn({LocalServer::Gems(5000)});
  GoTo(E_TYPE_SHOPENTER::GOLD);
  TapCell("Dugout of Gold");
  // This handler leaves the answer as it was made, which the client takes to mean that the goods
  // can no longer be bought.
  server->Instead<ZezGame::ShopBuyPreCheckReq>([](auto&, const auto&, auto&) {});
  const int64_t gems = Gems();
  Tap("ShopItemPopUpUI/dcButton");
  EXPECT_FALSE(player.Find("ShopItemPopUpUI"));
  EXPECT_TRUE(player.Sees("restocked"));
  // Forgets the earlier fetch, so that the count shows the new one that closing the message
  // brings.
  requests.clear();
  Tap("OKBtn");
  EXPECT_EQ(TimesHeard(Id::ShopGoodsList), 1);
  EXPECT_EQ(Gems(), gems);
}

TEST_F(ShopTest, AUniformShowsItsBonusesAndIsSoldOnce) {
  Earn({LocalServer::Gems(500)});
  GoTo(E_TYPE_SHOPENTER::UNIFORM);
  TapCell("Prairie Dusters");
  EXPECT_TRUE(player.Sees("Fielding+3"));
  EXPECT_EQ(player.Find<Widget>("uniformInfoObj/Back")->size.y, 84);
  Tap("ShopItemPopUpUI/dcButton");
  EXPECT_TRUE(User().IsExistUniform(9));
  Tap("btn_OK");
  EXPECT_THAT(player.Texts(Cell("Prairie Dusters")), testing::Contains("Sold Out"));
  RestartGame();
  EXPECT_TRUE(User().IsExistUniform(9));
}

TEST_F(ShopTest, AnEventsPopupThatOutlivesItsSaleBuysNothing) {
  GoTo(E_TYPE_SHOPENTER::BOX);
  const Ref<BoxGoodsData> box = Shop().boxGoods[1];
  box->goods->EventBadge = true;
  box->remainTime = New<RemainTime>(TimeSpan::FromMinutes(1));
  Open<BoxItemInfoPop>()->SetPopup(box);
  // The clock jumps past the minute while the popup stays open and no frame runs. The purchase
  // itself has to notice that the sale is over.
  app.clock.utc += TimeSpan::FromMinutes(2);
  requests.clear();
  Tap("BoxItemInfoPopUpUI/dcButton");
  EXPECT_TRUE(player.Sees("restocked"));
  EXPECT_EQ(TimesHeard(Id::ShopBuyPreCheck), 0);
  Tap("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(ShopTest, DealsAreBoughtAndRenewedByAnAdvertThenForGems) {
  Earn({LocalServer::Gold(50'000), LocalServer::Gems(15)});
  GoTo(E_TYPE_SHOPENTER::DEFAULT);
  player.TapText("Daily Deals");
  RunSeconds(0.3f);

  // Looked up at each use, because buying and renewing may fill the grid anew.
  const auto cell = [&] { return player.Find("Shop/grid")->Child(5); };  // No card, which would have a show.
  const Ref<DailyDealGoodsData> deal = Shop().dailyDealGoods[5];
  // The deal may be priced in either money, so the test follows the wallet that the price names.
  const bool forGold = deal->goods->PriceType == Zez::PriceType::Gold;
  const int64_t before = forGold ? Gold() : Gems();
  player.Tap(cell());
  RunSeconds(0.5f);
  Tap("BuyBtn");
  EXPECT_EQ(forGold ? Gold() : Gems(), before - deal->goods->PriceValue);
  Tap("btn_OK");
  EXPECT_THAT(player.Texts(cell()), testing::Contains("Sold Out"));

  const int64_t gems = Gems();
  // The first renewal is paid for by watching an advert, so the gems stay as they are.
  Tap("btn_Reset");
  RunSeconds(5);
  EXPECT_EQ(Gems(), gems) << "the first is for an advert";
  EXPECT_TRUE(player.Sees("Refresh(0/5)"));
  EXPECT_TRUE(Shop().dailyDealGoods[5]->goods->BuyAble);
  // Each further renewal costs 15. With 40 gems the loop would expect 25 and then 10, and stop
  // there; the tap after it cannot be paid and brings the offer of gems.
  for (int64_t left = gems - 15; left >= 0; left -= 15) {
    Tap("btn_Reset");
    EXPECT_EQ(Gems(), left);
  }
  Tap("btn_Reset");
  EXPECT_TRUE(player.Find("OKBtn")->IsShown()) << "the offer of gems";
}

TEST_F(ShopTest, ADealThatIsAskedAboutWhenADayBeginsIsNotExchangedForTheNewOne) {
  Earn({LocalServer::Gold(50'000), LocalServer::Gems(500)});
  GoTo(E_TYPE_SHOPENTER::DEFAULT);
  player.TapText("Daily Deals");
  RunSeconds(0.3f);
  player.Tap(player.Find("Shop/grid")->Child(5));
  RunSeconds(0.5f);
  // The day changes while the question is still open, and the seconds after it let the new deals
  // arrive behind it.
  app.clock.utc += TimeSpan::FromDays(1);
  RunSeconds(3);
  Settle();
  // Read after the change of day, so only a purchase could alter them. The old question must not
  // buy the new deal in the same place.
  const int64_t gold = Gold(), gems = Gems();
  Tap("BuyBtn");
  EXPECT_TRUE(player.Sees("New deals have arrived"));
  EXPECT_EQ(Gold(), gold);
  EXPECT_EQ(Gems(), gems);
}

TEST_F(ShopTest, EachAdvertPaysOnceAndComesBackTheNextDay) {
  GoTo(E_TYPE_SHOPENTER::GEM);
  const int64_t gems = Gems();
  player.Tap("categoryObjs/btn_AdReward");
  RunSeconds(5);
  EXPECT_EQ(Gems(), gems + 5);
  Tap("btn_OK");
  // The button is spent for today, so this second touch sends no request and pays nothing.
  player.TapOver("categoryObjs/btn_AdReward");
  RunSeconds(5);
  EXPECT_EQ(TimesHeard(Id::ShopAdMoneyRewardGet), 1);
  EXPECT_EQ(Phone::Asked("Reports.Attribution").back().back(), "af_ad_place=shop_ad_money");

  app.clock.utc += TimeSpan::FromDays(1);
  // The page has to run for a while to notice the new day and fetch the state that allows the
  // advert again.
  RunSeconds(3);
  Settle();
  EXPECT_FALSE(Shop().AdMoneyRewarded);
}

TEST_F(ShopTest, DraggingTheMoneyMovesTheMarkAndATapGlidesBack) {
  for (const Vec2 size : {Vec2{1600, 900}, {2000, 900}, {3440, 1440}}) {
    SCOPED_TRACE(size.x);
    Display::Current().nativeSize = size;
    GoTo(E_TYPE_SHOPENTER::GEM);
    const Ref<ScrollView> view = player.Find<ScrollView>("scrollView");
    const auto tabs = player.Find<CustomToggleTap>("currencyTap");
    const float rest = view->object->position.x;
    // Half the screen's width to the left, whatever the size, is enough to move the mark from the
    // gems to the gold.
    player.Drag(view, {-size.x / 2, 0});
    RunSeconds(1);
    EXPECT_EQ(tabs->GetCurrentIdx(), 1) << view->object->position.x;
    EXPECT_TRUE(player.Sees("Dugout of Gold"));
    player.TapText("Gems");
    RunSeconds(2);
    EXPECT_EQ(tabs->GetCurrentIdx(), 0);
    // A tap must bring the view back to where it rested at first, not just far enough to move the
    // mark.
    EXPECT_NEAR(view->object->position.x, rest, 1);
  }
}

TEST_F(ShopTest, WhoComesForGoldGetsToTheGemsOnAnyScreen) {
  // The wider the screen, the more of the list it shows at once and the less there is to scroll.
  // The mark must still change to the gems, and their cell must be within reach.
  for (const Vec2 size : {Vec2{1600, 900}, {3440, 1440}, {5120, 1440}}) {
    SCOPED_TRACE(size.x);
    Display::Current().nativeSize = size;
    GoTo(E_TYPE_SHOPENTER::GOLD);
    EXPECT_TRUE(player.CanTap(Cell("Dugout of Gold")));
    player.TapText("Gems");
    RunSeconds(2);
    EXPECT_EQ(player.Find<CustomToggleTap>("currencyTap")->GetCurrentIdx(), 0);
    EXPECT_TRUE(player.CanTap(Cell("Pinch of Gems")));
  }
}

TEST_F(ShopTest, OnAWidePhoneEveryTabsRowsReachTheSafeEdge) {
  Display::Current().nativeSize = {2000, 900};
  // Five hundredths of 2000 are 100, so the safe part ends at 1900, which is 900 from the middle.
  // That is where the rows must be clipped.
  Display::Current().safeShare = {{0.05f, 0}, {0.95f, 1}};
  GoTo(E_TYPE_SHOPENTER::BOX);
  const auto tabs = Lobby().PageOf(LobbyController::Page::Shop)->object->GetBelow<CustomToggleTap>();
  for (int tab = 0; tab < 7; ++tab) {
    tabs->ToggleClk(tab);
    RunSeconds(1);
    for (const auto& list : Lobby().PageOf(LobbyController::Page::Shop)->object->GetAllBelow<ScrollView>()) {
      // Only the lists of the open tab are measured; the others are hidden and may not be laid
      // out.
      if (list->object->IsShown()) EXPECT_NEAR(list->GetPanel()->WorldClip()->max.x, 900, 4) << list->object->Path();
    }
  }
}

}  // namespace
