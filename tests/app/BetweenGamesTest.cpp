// What a player does between two league games, from the home page on and by touches alone: the line-up, the cards, the
// shop, the wardrobe, the profile and the day's gifts.
#include "engine/paint/Picture.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Figure.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "match/character/CharacterManager.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "tests/ui/boxes/BoxesTest.h"
#include "ui/cards/CardUI.h"
#include "ui/common/PhotoUI.h"
#include "ui/formations/ShiftSettingUI.h"
#include "ui/profile/UserPicturePop.h"
#include "ui/wardrobe/CostumePopItemList.h"

using Zez::ItemType;

namespace {

// Prepares an account on the server and offers the steps that the tests share. A test that changes
// the server's data itself does so before it calls Own, whose restart lets the client load
// everything at once.
class BetweenGames : public BoxesTest {
 protected:
  using Page = LobbyController::Page;

  static constexpr int Catcher = 100001, Teammate = 100002, Captain = 100051;

  // Four wins and two losses into the league.
  BetweenGames() {
    OnServer([](LocalServer::Call& call) {
      auto& league = *call.account->Kept<LocalServer::LeagueStanding>();
      league.Trophies = league.BestTrophies = 90;
      league.Record->Win = 4;
      league.Record->Lose = 2;
      Report(call, Zez::AchievementType::CrestmarkWin, 4);
      // The missions are taken from the client's own data, so that has to be loaded before this
      // constructor runs.
      for (const auto& one : User().userSuperSeven->missionList) Report(call, one.mission->MissionType, 4);
    });
  }

  // The wallet is then just that.
  void Own(int gold, int gems, const List<LocalServer::Prize>& prizes = {}) {
    OnServer([&](LocalServer::Call& call) {
      // The amounts are set before the prizes are granted, so they cannot overwrite what a prize
      // brings.
      call.account->Wallet->FreeGold = gold;
      call.account->Wallet->FreeGem = gems;
      Grant(call, prizes);
    });
    // The change is made on the server alone, so the game starts again to load it.
    RestartGame();
  }

  static UserTeamData& Team() { return *User().team; }
  static Ref<UserDeckInfo> Deck() { return Team().GetCurrentDeck(); }
  static Ref<UserPlayerData> Card(int id) { return Team().GetPlayerData(id); }
  static int64_t Gold() { return User().money->GetTotalGold(); }
  static int64_t Gems() { return User().money->GetTotalGem(); }

  // Starts from the home page. The card is found by its place in the batting order, so the batter
  // has to be in the current line-up.
  void OpenCard(int batter) {
    Tap("btn_Team");
    Tap(Nth("batterLineUpCards", Deck()->GetHitterOrderFromID(batter)));
  }
  void OpenShop(const char* tab) {
    Tap("btn_Shop");
    RunSeconds(1);
    TapText(tab);
  }
  // Who lacks something is told so, and led to where it is sold.
  void FollowToTheShop(const char* lack, const char* goods) {
    EXPECT_TRUE(player.Sees(lack));
    Tap("OKBtn");
    RunSeconds(1);
    EXPECT_TRUE(player.Sees(goods));
  }
  void GoHome() {
    while (UI().GetPopupCount() > 0) player.Back();
    if (Lobby().currentPage != Page::Home) player.Back();
    Settle();
    // A failure here ends only this helper; the test that called it goes on.
    ASSERT_EQ(Lobby().currentPage, Page::Home);
  }
  // Skips a card's show, and leaves it.
  void SeeShow(const std::string& show) {
    // The touch in the corner cuts the show short, and the half second lets its close button come
    // up.
    player.TapAt({20, 20});
    RunSeconds(0.5f);
    Tap(show + "/btn_Close");
  }
};

// Changes the batting order, the captain, the pitchers and a shift in turn, notes each result, and
// compares them all after a restart, which shows that the server has kept them.
TEST_F(BetweenGames, TheTeamIsPutInOrderForGood) {
  Own(0, 0, {{ItemType::Batter, 100022}, {ItemType::Pitcher, 200011}, {ItemType::Pitcher, 200016}});
  auto order = Deck()->battingOrder;
  Tap("btn_Team");
  Tap("btn_Change");
  Tap(Nth("changeBatterItems", 0));
  Tap(Nth("changeBatterItems", 8));
  Tap("LineUpChangePopUpUI/btn_Change");
  // The items 0 and 8 were touched, so the first and the ninth batter must have changed places and
  // nobody else.
  std::swap(order[0], order[8]);
  EXPECT_EQ(Deck()->battingOrder, order);

  const int captain = Deck()->CaptainPlayerBasicID;
  Tap(Nth("batterLineUpCards", Deck()->GetHitterOrderFromID(captain)));
  // The first card on offer replaces the captain. Since the captain leaves the line-up, the role
  // has to pass to another player.
  Tap(player.Find("rightListParent")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip).at(0));
  Tap("rightInfoParent/ChangeBtn");
  const int successor = Deck()->CaptainPlayerBasicID;
  EXPECT_NE(successor, captain);
  EXPECT_TRUE(player.Sees(Card(successor)->name() + " is your new captain!"));
  Tap("OKBtn");
  // The order is noted again, because the one from before still holds the old captain.
  order = Deck()->battingOrder;
  EXPECT_EQ(std::ranges::count(order, captain), 0);

  const int rating = Team().GetPitcherTeamOvr(*Deck());
  TapText("Pitchers");
  Tap("btn_Auto");
  EXPECT_GT(Team().GetPitcherTeamOvr(*Deck()), rating);
  const auto starters = Deck()->pitcherOrderID;

  Tap("btn_Shift");
  Tap(Scenes::Current().FindAll<ShiftItemUI>().at(1));
  TapText("Shift Left");
  Tap("rightInfo/btn_Change");
  GoHome();

  RestartGame();
  EXPECT_EQ(Deck()->battingOrder, order);
  EXPECT_EQ(Deck()->CaptainPlayerBasicID, successor);
  EXPECT_EQ(Deck()->pitcherOrderID, starters);
  // The second shift item was the one changed, so its new id is looked up under 1.
  EXPECT_EQ(User().equipShiftIds.at(1), 20);
}

TEST_F(BetweenGames, ACardGrowsUntilItLacksAStarPiece) {
  // Comes before Own, so that its restart already shows the level. The card has to be in the
  // collection by then, as the result of Find is used directly.
  OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::Collection>()->Find(Catcher)->Level = 3; });
  Own(20'000, 0, {{ItemType::Batter, Catcher, 60}, {ItemType::Batter, Teammate, 3}, {ItemType::Clover, 0, 50}});
  OpenCard(Catcher);
  const std::vector<std::string> stats = player.Texts("leftInfoParent/batterInfo");
  Tap("leftInfoParent/UpBtn");
  // Goes on until the button is gone, at level 5. Without the check for a failure, a touch that
  // misses would repeat forever.
  while (IsShown("btn_Up") && !HasFailure()) {
    Tap("btn_Up");
    SeeShow("CardLevelup");
  }
  EXPECT_EQ(Card(Catcher)->level, 5);

  const int64_t gold = Gold();
  Tap("upgradePage/btn_Max");
  Tap("upgradePage/btn_Upgrade");
  SeeShow("CardReinforce");
  EXPECT_EQ(Card(Catcher)->upgrade, 1);
  EXPECT_EQ(Gold(), gold - 1000);

  // The teammate's spare copies are turned into copies of the catcher: the 3 granted go down to 0,
  // and the catcher's count rises.
  const int copies = Card(Catcher)->count;
  Tap("Growth/btn_Charge");
  Tap("btn_Rarity1");
  Tap("XpChargePopupUI/btn_Charge");
  RunSeconds(2);
  Tap("btn_Close");
  EXPECT_EQ(Card(Teammate)->count, 0);
  EXPECT_GT(Card(Catcher)->count, copies);
  player.Back();
  player.Back();
  EXPECT_NE(player.Texts("leftInfoParent/batterInfo"), stats);

  Tap("leftInfoParent/UpBtn");
  Tap("btn_Promote");
  Tap("PromotePopupUI/btn_Upgrade");
  // No star pieces were granted, so the promotion must fail. The restart then shows that the
  // upgrade stayed and that no star was added.
  FollowToTheShop("You need more star pieces.", "Star Piece Box");
  RestartGame();
  EXPECT_EQ(Card(Catcher)->upgrade, 1);
  EXPECT_EQ(Card(Catcher)->star, 0);
}

TEST_F(BetweenGames, AChangedSkillComesBack) {
  OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::Collection>()->Find(Captain)->Level = 4; });
  Own(20'000, 500);
  const auto skill = [] { return Card(Captain)->playerSkillList.at(0); };
  const auto draw = [&](const char* button) {
    // The wait lets the draw play out before the skill is read.
    Tap(button);
    RunSeconds(3.5f);
  };
  OpenCard(Captain);
  Tap(Nth("skillUIList", 0));
  draw("btn_Request");
  const int first = skill();
  EXPECT_GT(first, 0);
  Tap("btn_ResultClose");

  Tap(Nth("skillUIList", 0));
  // The slot is filled by now, so a new draw starts from the change button.
  Tap("leftInfoParent/btn_Change");
  draw("btn_Request");
  EXPECT_NE(skill(), first);
  // Restoring takes back the second draw, and the restart shows that the first skill is also what
  // the server holds.
  draw("btn_Restore");
  Tap("btn_ResultClose");
  RestartGame();
  EXPECT_EQ(skill(), first);
}

TEST_F(BetweenGames, NewClothesAreBoughtAndSeenAtHome) {
  // Just enough for both purchases: the uniform takes all 12,000 gold and the costume all 300
  // gems.
  Own(12'000, 300);
  OpenShop("Uniforms");
  TapText("Copper Foxes");
  Tap("ShopItemPopUpUI/dcButton");
  Tap("btn_OK");
  EXPECT_EQ(Gold(), 0);
  GoHome();
  Tap("btn_Team");
  TapText("My Uniforms");
  TapText("Copper Foxes");
  Tap("btn_Apply");
  GoHome();

  OpenCard(Captain);
  Tap("leftInfoParent/CostumeBtn");
  const auto inCell = [](const char* name) {
    // Searched anew at each call, so that the second touch goes to the cell as it is after the
    // purchase.
    return Scenes::Current().FindAll<CostumePopItemList>().at(1)->object->FindBelow(name);
  };
  Tap(inCell("currencyDcUI"));
  Tap("CostumeBuyPopupUI/currencyDcUI");
  EXPECT_EQ(Gems(), 0);
  Tap(inCell("btn_Equip"));
  GoHome();
  // The clothes are read from the figure on the home page, not from the account, so this also
  // covers the way from the choice to the picture.
  const Dress worn = Scenes::Current().FindAll<CharacterManager>().at(0)->object->Get<Figure>()->Worn();
  EXPECT_EQ(worn.uniform, "Foxes");
  EXPECT_EQ(worn.costume, "1000511");
}

TEST_F(BetweenGames, BoxesAreOpenedUntilTheGemsRunOut) {
  Own(0, 200, {{ItemType::RewardCard, 1, 5}});
  OpenShop("Boxes");
  player.Drag("scView", {-400, 0});
  RunSeconds(1);
  TapText("Star Piece Box");
  // A box costs 90 gems, so 200 become 110 and then 20. The last touch on btn_OneMore leads back
  // to the box, where the third purchase fails for want of gems.
  for (const int left : {110, 20}) {
    Tap("BoxItemInfoPopUpUI/dcButton");
    EXPECT_EQ(Gems(), left);
    for (const char* skip : {"UnBoxingUI/btn_Skip", "BoxOpenResultUI/btn_Skip"}) {
      ASSERT_TRUE(WaitFor(skip));
      player.Tap(skip);
    }
    ASSERT_TRUE(WaitFor("btn_OneMore"));
    Tap("btn_OneMore");
  }
  Tap("BoxItemInfoPopUpUI/dcButton");
  FollowToTheShop("You need more gems.", "Pinch of Gems");
  GoHome();

  // The reward cards granted at the start are used up in one opening, which leaves the inventory
  // empty, also after a restart.
  Tap("btn_Inventory");
  Tap("itemUI");
  Tap("btn_Ok");
  SkipToTheEnd("UnBoxingCardPackUI");
  EXPECT_TRUE(player.Sees("Nothing here yet."));
  RestartGame();
  EXPECT_TRUE(User().userStorageData->MailItems.empty());
}

TEST_F(BetweenGames, TheTopBarFollowsTheProfileAndAnAchievementPaysOnce) {
  Own(0, 100);
  Tap("btn_Profile");
  Tap("btn_Picture");
  // The fifth picture has index 4 here but 5 in its name, as checked below.
  Tap(Scenes::Current().FindAll<UserPictureItem>().at(4));
  Tap("ChangeFaceIconPopUpUI/btn_OK");
  Tap("btn_Nation");
  TapText(" Uruguay");
  Tap("ChangeNationPopUpUI/btn_OK");
  Tap("btn_Name");
  player.Type("Herons");
  Tap("btnDia");

  Tap("btn_Achive");
  Tap(Nth("btn_Reward", 0));
  Tap("btn_OK");
  // What is spent on the way and what the achievement pays take the gems from 100 to 10. The same
  // number after the restart shows that it has not paid again.
  EXPECT_EQ(Gems(), 10);
  EXPECT_TRUE(player.Sees("4/15"));
  GoHome();

  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("Herons"));
  const PhotoUI& face = *player.Find<PhotoUI>("TopUI/userPhoto");
  EXPECT_THAT(face.photo->picture->name, testing::HasSubstr("Face_5"));
  EXPECT_THAT(face.flag->picture->name, testing::HasSubstr("UY"));
  RestartGame();
  EXPECT_EQ(Gems(), 10);
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("Herons"));
}

// Takes three gifts, and checks for each that it cannot be taken twice, both at once and after a
// restart.
TEST_F(BetweenGames, EachGiftOfTheDayPaysOnce) {
  Own(0, 0);
  Tap("btn_Ad");
  Tap(Nth("btn_Receive", 0));
  Tap("btn_OK");
  EXPECT_EQ(Gold(), 150);
  EXPECT_FALSE(player.CanTap(Nth("btn_Receive", 0)));
  GoHome();

  Tap("btn_Mission");
  Tap(Nth("btn_Receive", 0));
  Tap("btn_OK");
  // The first gift brought 150 gold, so this one adds 100.
  EXPECT_EQ(Gold(), 250);
  RunSeconds(1);
  EXPECT_FALSE(player.CanTap(Nth("btn_Receive", 0)));
  GoHome();

  // The time gift is ready only after a wait, here of an hour.
  LetPass(TimeSpan::FromHours(1));
  Tap("btn_TimeGift");
  Tap("rewardBtn");
  GoHome();
  EXPECT_FALSE(IsShown("btn_TimeGift"));
  // The whole wallet is compared as text, so the test need not know what the gift held.
  const std::string wallet = Print(*User().money->currentMoney);

  RestartGame();
  EXPECT_EQ(Print(*User().money->currentMoney), wallet);
  EXPECT_FALSE(IsShown("btn_TimeGift"));
  Tap("btn_Ad");
  EXPECT_FALSE(player.CanTap(Nth("btn_Receive", 0)));
  // The second gift has become ready, while the first stays taken.
  EXPECT_TRUE(player.CanTap(Nth("btn_Receive", 1)));
}

TEST_F(BetweenGames, TheNextDayBringsItsGifts) {
  // Just the price of the membership, which leaves no gems.
  Own(0, 180);
  OpenShop("Memberships");
  TapText("Members Club");
  Tap("btn_Currency");
  Tap("btn_OK");
  EXPECT_EQ(Gems(), 0);
  GoHome();
  OpenShop("Daily Deals");
  const std::vector<std::string> deals = player.Texts("Shop/grid");
  GoHome();

  // The day changes while the game is running, so the attendance popup has to come up without a
  // restart.
  app.clock.utc += TimeSpan::FromDays(1);
  ASSERT_TRUE(RunUntil([&] { return Offers("AttendanceRewardPopupUI/btn_Ok"); }));
  Tap("AttendanceRewardPopupUI/btn_Ok");
  // The days count from 0 here, so the second one is marked.
  EXPECT_TRUE(Nth("todayObj", 1)->IsShown());
  Tap("AttendancePopupUI/btn_Ok");
  Tap("AttendanceRewardPopupUI/btn_Ok");
  GoHome();
  OpenShop("Daily Deals");
  EXPECT_NE(player.Texts("Shop/grid"), deals);
  TapText("Memberships");
  TapText("Members Club");
  // Noted before the membership's second day is collected, so the 400 covers whatever that and the
  // mail bring together.
  const int64_t gold = Gold();
  TapText("Day 2");
  Tap("btn_OK");
  GoHome();
  Tap("btn_Mail");
  Tap(Nth("btn_Recieve", 0));
  EXPECT_EQ(Gold(), gold + 400);
}

}  // namespace
