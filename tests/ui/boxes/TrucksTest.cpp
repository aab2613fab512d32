/*
 * Plays the deliveries of reward boxes from the home page against the local server: boxes are
 * loaded, sent off, waited for, shortened or bought open, and the result is compared with the
 * user's cards and money. Test data is written on the server through OnServer. Load then enters
 * the lobby again to renew the client's records, while Give applies the server's answer to the
 * client directly. Hours pass by moving the shared clock forward, and Tap settles after each press
 * so that the next step sees its outcome.
 */
#include "core/settings/SaveData.h"
#include "engine/base/Format.h"
#include "engine/world/Animator.h"
#include "localserver/features/economy/Boxes.h"
#include "localserver/rules/Grant.h"
#include "model/account/UserRankingData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/team/UserTeamData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/ui/boxes/BoxesTest.h"
#include "ui/boxes/Deliveries.h"
#include "ui/boxes/RewardEventInfoPopupUI.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Names = std::vector<std::string>;

class TrucksTest : public BoxesTest {
 protected:
  static constexpr int Basic = 2, Silver = 11;  // Five minutes or 2 gems; three hours or 60.

  // Turns off the first-box guidance, which would otherwise come between a test and the trucks.
  // The test about the first box turns it on again.
  TrucksTest() { SaveData::Instance()->SetTutorialBoxQuick(false); }

  // Adds to the boxes that are already there. The second truck's state is written on every call,
  // so leaving out the argument locks that truck again.
  void Load(const std::vector<int>& basicIds, bool secondTruck = false) {
    OnServer([&](LocalServer::Call& call) {
      call.account->Kept<LocalServer::Trucks>()->SecondIsBought = secondTruck;
      for (const int basicId : basicIds) LoadOnATruck(call, basicId);
    });
    Refresh();
  }
  // Grants on the server and passes the same answer to the client, so both agree without a
  // Refresh.
  void Give(const LocalServer::Prize& prize) {
    OnServer([&](LocalServer::Call& call) { User().RewardGet(Grant(call, {prize}), true); });
  }
  // Replaces the records of all boxes.
  void Refresh() {
    Lobby().RequestLobbyEnter();
    Settle();
  }

  // Settles after the tap. Tests that need the moment between a tap and its answer call the player
  // directly instead.
  void Tap(const std::string& path) {
    player.Tap(path);
    Settle();
  }
  // Needs a truck on which no other box is under way, because btnUnlock is not offered otherwise.
  // It closes the popup again, leaving the truck screen on top.
  void StartDelivery(const std::string& slot) {
    Tap(slot);
    Tap("btnUnlock");
    Tap("RewardBoxInfoPopupUI/Close");
  }
  // Moves the clock and then runs a little over a second, which gives countdowns the time to
  // notice. Those seconds count as well, so expected times lie just under the round figure.
  void MinutesPass(int minutes) {
    app.clock.utc += TimeSpan::FromMinutes(minutes);
    RunSeconds(1.1f);
  }

  // Keeps the order of the given list, so the expectations follow that order and not the layout on
  // the screen.
  Names Shown(Names names) const {
    std::erase_if(names, [&](const std::string& name) { return !IsShown(name); });
    return names;
  }
  Names Buttons() const { return Shown({"btnQuickDelivery", "btnAd", "btnImmCurrency", "btnUnlock", "btnOpen"}); }
  Names Marks() const {
    Names marks;
    for (const char* mark : {"emptyBox", "deliveryUnlock", "timeObject", "deliveryComplete", "redPoint"}) {
      if (IsShown(Format("rewardBoxBtn/{0}", mark))) marks.push_back(mark);
    }
    return marks;
  }
  std::string Motion(const std::string& truck) const {
    return player.Find<Animator>(truck + "/animation")->StateName();
  }

  // A snapshot of copies by card id, taken before and after a step to compare the whole collection
  // at once.
  static std::map<int, int> Copies() {
    std::map<int, int> copies;
    for (const Ref<UserPlayerData>& card : User().team->AllPlayers()) copies[card->basicId] = card->count;
    return copies;
  }
};

TEST_F(TrucksTest, TheFirstBoxIsPointedAtSentOffBoughtOpenAndKeptAcrossARestart) {
  SaveData::Instance()->SetTutorialBoxQuick(true);
  OnServer([](LocalServer::Call& call) {
    AwardBoxForAWin(call);
    AwardStars(call, 7);
  });
  // The client's step and stars are set by hand to match what the server has just awarded, because
  // no Refresh happens here.
  User().TutorialStep = 4;
  User().crestmarkBoxData->AddStar(7);
  ComeBackAfter({});
  ClosePopups(5);
  EXPECT_EQ(TextIn("lb_StarCount"), "7/20");
  EXPECT_TRUE(IsShown("tutoBoxEffObj"));

  Tap("rewardBoxBtn");
  EXPECT_FALSE(IsShown("tutoBoxEffObj"));
  Tap("QuickDeliveryOpenUI/btn_Ok");
  Tap("FirstTruck/Slot1");
  Tap("btnUnlock");
  MinutesPass(1);
  // Five minutes less one, less the seconds spent on the taps, gives 3m 5x. The last digit is left
  // open because it depends on how long those taps took.
  EXPECT_THAT(TextIn("RewardBoxInfoPopupUI/remainTime"), testing::StartsWith("3m 5"));
  const int64_t gems = User().money->GetTotalGem(), gold = User().money->GetTotalGold();
  const auto copiesBefore = Copies();
  Tap("btnImmCurrency");

  PullTheTape();
  ASSERT_THAT(Cells(), testing::Not(IsEmpty()));
  // Each cell is opened by itself, and any new-card show is watched to its end before the next
  // tap, as the show would cover the other cells.
  for (const auto& cell : Cells()) {
    player.Tap(cell);
    WatchNewCards();
  }
  Tap("BoxOpenResultUI/btn_Ok");
  EXPECT_TRUE(IsShown("FirstTruck/Slot1/Empty"));
  EXPECT_EQ(User().money->GetTotalGem(), gems - 2);
  EXPECT_GT(User().money->GetTotalGold(), gold);

  // Taken before the restart, when the client has worked out cards and money from the opening.
  // Equal values afterwards prove that the server has kept the same.
  const auto copies = Copies();
  const std::string wallet = Print(*User().money->currentMoney);
  EXPECT_NE(copies, copiesBefore);
  RestartGame();
  EXPECT_EQ(Copies(), copies);
  EXPECT_EQ(Print(*User().money->currentMoney), wallet);
  EXPECT_EQ(TextIn("rewardCount"), "0/5");
  Tap("rewardBoxBtn");
  EXPECT_EQ(UI().GetPopupCount(), 1) << "tickets are explained once";
}

TEST_F(TrucksTest, TwentyStarsOpenTheStarBox) {
  // One star more than the box costs, so the remainder has to survive the opening and read 1/20.
  OnServer([](LocalServer::Call& call) { AwardStars(call, 21); });
  RestartGame();
  Tap("btn_CrestmarkBox");
  SkipToTheEnd();
  EXPECT_EQ(UI().GetPopupCount(), 0);
  const auto copies = Copies();
  RestartGame();
  EXPECT_EQ(Copies(), copies);
  EXPECT_EQ(TextIn("lb_StarCount"), "1/20");
}

TEST_F(TrucksTest, TheHomePageTellsWhatIsToDoAndFollowsTheNextArrival) {
  EXPECT_THAT(Marks(), ElementsAre("emptyBox"));
  // Five Silver boxes fill the first truck, so Basic goes to the second. That lets the trucks have
  // different arrival times below.
  Load({Silver, Silver, Silver, Silver, Silver, Basic}, true);
  EXPECT_THAT(Marks(), ElementsAre("deliveryUnlock", "redPoint"));
  EXPECT_EQ(TextIn("rewardCount"), "6/10");

  Tap("rewardBoxBtn");
  StartDelivery("FirstTruck/Slot2");
  EXPECT_THAT(Marks(), ElementsAre("timeObject", "redPoint")) << "the second truck stands loaded";
  StartDelivery("SecondTruck/Slot1");
  Tap("DeliverPopUpUI/Close");
  EXPECT_THAT(Marks(), ElementsAre("timeObject"));
  // Both trucks are under way, and the mark follows the earlier one: Basic with its five minutes,
  // not Silver with three hours.
  EXPECT_THAT(TextIn("rewardBoxBtn/remainTime"), testing::StartsWith("4m"));
  MinutesPass(5);
  EXPECT_THAT(Marks(), ElementsAre("deliveryComplete", "redPoint"));
}

TEST_F(TrucksTest, ABoxWaitsItsTurnCountsDownAndOpensFromItsPopupOrItsSlot) {
  Load({Basic, Silver});
  Tap("rewardBoxBtn");
  StartDelivery("FirstTruck/Slot1");
  EXPECT_EQ(Motion("FirstTruck"), "DeliveryOn");
  Tap("FirstTruck/Slot2");
  // The truck is busy with the first box, so the second can be bought open but not sent off.
  EXPECT_THAT(Buttons(), ElementsAre("btnImmCurrency"));
  EXPECT_THAT(player.Texts("btnImmCurrency"), testing::Contains("60"));
  // Replaces the box records while the popup is open. The popup has to go on with the new ones,
  // since btnUnlock must appear in it without another tap on the slot.
  Refresh();
  MinutesPass(5);
  EXPECT_THAT(Buttons(), ElementsAre("btnUnlock"));

  Tap("btnUnlock");
  EXPECT_THAT(Buttons(), ElementsAre("btnAd", "btnImmCurrency"));
  Tap("btnImmCurrency");
  EXPECT_EQ(TimesHeard(Id::RewardBoxImmediateOpen), 0) << "too few gems";
  player.Back();
  MinutesPass(90);
  // The price falls with the time left: 90 of 180 minutes remain, so 30 of the 60 gems. Popup and
  // slot must agree on it.
  EXPECT_THAT(player.Texts("btnImmCurrency"), testing::Contains("30"));
  EXPECT_EQ(TextIn("FirstTruck/Slot2/Processing_Gem"), "30");
  MinutesPass(90);
  EXPECT_THAT(Buttons(), ElementsAre("btnOpen"));
  Tap("btnOpen");
  SkipToTheEnd();
  EXPECT_EQ(Motion("FirstTruck"), "DeliveryWaiting");

  // A box that has arrived opens straight from its slot, with no popup in between. Once the slot
  // is empty, a tap on it opens nothing, which leaves the truck screen as the one popup.
  Tap("FirstTruck/Slot1");
  SkipToTheEnd();
  EXPECT_EQ(TextIn("rewardCount"), "0/5");
  Tap("FirstTruck/Slot1");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(WalletIsTheServers());
}

TEST_F(TrucksTest, ADoubleTapOnTheStartSpendsNothing) {
  Give({Zez::ItemType::QuickDeliveryTicket});
  Load({Basic});
  Tap("rewardBoxBtn");
  Tap("FirstTruck/Slot1");
  // The spot is worked out once, so both taps hit the same pixel although the buttons change
  // between them. The second tap comes as soon as btnImmCurrency is on offer, and must not buy.
  const Vec2 edge = player.PixelOf("btnUnlock") + Vec2{100, 0};
  player.TapAt(edge);
  ASSERT_TRUE(RunUntil([&] { return Offers("btnImmCurrency"); }));
  player.TapAt(edge);
  Settle();
  EXPECT_EQ(TimesHeard(Id::RewardBoxImmediateOpen), 0);
}

TEST_F(TrucksTest, AdvertsAreOfferedWhileTheDayHasSomeAndATicketOpensAtOnce) {
  Give({Zez::ItemType::QuickDeliveryTicket});
  Load({Silver, 16});
  auto watchAdvert = [&] {
    // Compares with the count before the tap, because the helper runs several times in one test
    // and the total keeps growing.
    const int before = TimesHeard(Id::RewardBoxAdComplete);
    Tap("btnAd");
    ASSERT_TRUE(RunUntil([&] { return TimesHeard(Id::RewardBoxAdComplete) > before; }));
    Settle();
  };
  Tap("rewardBoxBtn");
  EXPECT_EQ(TextIn("quickDeliverCount"), "1/4");
  Tap("FirstTruck/Slot1");
  Tap("btnUnlock");
  watchAdvert();
  // One advert takes an hour off the three, and the seconds already passed turn 2h into 1h 59m.
  EXPECT_THAT(TextIn("RewardBoxInfoPopupUI/remainTime"), testing::StartsWith("1h 59m"));
  Tap("btnQuickDelivery");
  SkipToTheEnd();
  EXPECT_EQ(TextIn("quickDeliverCount"), "0/4");

  Tap("FirstTruck/Slot2");
  Tap("btnUnlock");
  // Three more after the one spent on the first box use up the offer, so btnAd disappears.
  for (int i = 0; i < 3; ++i) watchAdvert();
  EXPECT_THAT(Buttons(), ElementsAre("btnImmCurrency"));

  // -1 stands for no limit. It is set on the boxes as well as on the shared record, and since no
  // server answer announces the change, TellScreens has to make the open popup redraw.
  for (const auto& box : Deliveries::BoxesOn(RewardBoxCoreType::Normal)) box->info->AdViewableCount = -1;
  Deliveries::Boxes().info->AdViewableCount = -1;
  Deliveries::TellScreens();
  EXPECT_THAT(Buttons(), ElementsAre("btnAd", "btnImmCurrency")) << "without a limit";
}

TEST_F(TrucksTest, ThePopupListsTheThreeBestSureRaritiesAndNeedsNoGrade) {
  using enum Zez::Rarity;
  Load({Silver});
  User().rankingInfo->MyLeagueEndData->ResultGrade = Zez::LeagueGrade::None;
  Zez::RewardBox& promise = *Deliveries::Boxes().NormalBoxes[0]->info;
  // The total of 20 + 1 + 7 + 2 gives the "x30~". The rows below it run from the rarest down and
  // stop after three, so Normal counts in the total but has no row.
  promise.FixedCardCount = {{Normal, 20}, {Legend, 1}, {Minor, 7}, {AllStar, 2}};
  Tap("rewardBoxBtn");
  Tap("FirstTruck/Slot1");
  EXPECT_THAT(player.Texts(player.Find("FixCard")->Parent()),
              ElementsAre("Guaranteed", "Player Card", "x30~", "Legend", "x1", "All-Star", "x2", "Minor", "x7"));
  EXPECT_TRUE(player.CanTap("btnUnlock"));
}

TEST_F(TrucksTest, TheSecondTruckIsBoughtAndCheeredOnce) {
  // The truck costs 120, so the purchase also draws on gems that the account had before.
  Give(LocalServer::Gems(100));
  const int64_t gems = User().money->GetTotalGem();
  Tap("rewardBoxBtn");
  EXPECT_EQ(Motion("SecondTruck"), "DeliveryLock");
  EXPECT_TRUE(player.Sees("Check-ins: 1/7"));
  Tap("SecondTruck/btnAttendanceBuy");
  Tap("btnBuy");
  EXPECT_EQ(User().money->GetTotalGem(), gems - 120);
  EXPECT_TRUE(IsShown("SecondTruck/Slot5/Empty"));
  EXPECT_TRUE(player.Sees("Your second truck is ready!"));
  Tap("DeliverPopUpUI/Close");
  Tap("rewardBoxBtn");
  EXPECT_FALSE(player.Sees("Your second truck is ready!"));
}

TEST_F(TrucksTest, ASecondTruckThatIsLockedAgainKeepsItsBoxes) {
  // Seven boxes are five on the first truck and two on the second. Locking the second lowers the
  // capacity to 5 but removes nothing, hence 7/5: its empty slots are locked, while the boxes on
  // it can still be sent off.
  Load(std::vector(7, Silver), true);
  Load({}, false);
  EXPECT_EQ(TextIn("rewardCount"), "7/5");
  Tap("rewardBoxBtn");
  EXPECT_TRUE(IsShown("SecondTruck/Slot3/EmptySlotLock"));
  EXPECT_TRUE(player.CanTap("SecondTruck/attendanceTooltip"));
  EXPECT_TRUE(player.CanTap("SecondTruck/btnAttendanceBuy2"));
  StartDelivery("SecondTruck/Slot2");
  EXPECT_TRUE(IsShown("SecondTruck/Slot2/Processing"));
}

TEST_F(TrucksTest, AnEventTellsOnlyTheLimitsThatItHas) {
  const auto event = New<Zez::RewardEventData>(Zez::RewardEventData{.RemainValue = 1200,
                                                                    .Resource = "Event_Gem",
                                                                    .InfoId = +SysMessageType::Event_HotTime_Gem_Desc,
                                                                    .EventType = Zez::RewardEventType::Gem,
                                                                    .EventValue = 5});
  Deliveries::Boxes().rewardEvent = {event};
  EXPECT_THAT(player.Texts(Open<RewardEventInfoPopupUI>()),
              ElementsAre("On now!", "Every win pays bonus gems: 5!", "Remaining : 1,200"));
  // The popup reads the same event object, so clearing the value here removes the "Remaining"
  // line. The time given next to the event brings its own line in its place.
  event->RemainValue.reset();
  Deliveries::Boxes().rewardEvent = {event, New<RemainTime>(TimeSpan::FromHours(3))};
  EXPECT_THAT(player.Texts(Open<RewardEventInfoPopupUI>()), ElementsAre(testing::_, testing::_, "3h left"));
}

}  // namespace
