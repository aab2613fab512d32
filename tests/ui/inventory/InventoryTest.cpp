// The inventory, played by touches against the local server.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRecordData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/ModeTeams.h"
#include "model/team/UserTeamData.h"
#include "tables/ConstantTable.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/common/CommonItemUI.h"
#include "ui/inventory/InventoryItem.h"
#include "ui/inventory/InventoryPieceItem.h"
#include "ui/inventory/InventoryPop.h"
#include "ui/inventory/ItemInfoPop.h"
#include "ui/inventory/PieceDualPop.h"
#include "ui/inventory/PiecePlayerList.h"

using testing::ElementsAre;
using Zez::ItemType;

namespace {

// Puts things into the storage through the local server and then uses them slot by slot. Slots are
// looked up anew at each step, because the list is sorted and shrinks while it is in use.
class InventoryTest : public LobbyTest {
 protected:
  // The server gets the things first, and the client then asks for its list. The game goes on
  // running, so a test can add things without a restart.
  void Give(const List<LocalServer::Prize>& prizes) {
    OnServer([&](LocalServer::Call& call) { Grant(call, prizes); });
    Lobby().RequestStorageListGet();
    Settle();
  }
  // In reading order, as far as they are on the screen.
  std::vector<Ref<InventoryItem>> Slots() const {
    // The search gives no reading order, so the visible slots are sorted by their index. Hidden
    // ones are dropped first, which makes the size of the result the number of things on show.
    auto slots = Scenes::Current().FindAll<InventoryItem>();
    std::erase_if(slots, [](const auto& slot) { return !slot->object->IsShown(); });
    std::ranges::sort(slots, {}, &InventoryItem::ItemIdx);
    return slots;
  }
  // The first tap opens the details, the second uses the thing. The index counts visible slots at
  // this moment, and at() throws if there is no such slot.
  void UseSlot(int index) {
    Tap(Slots().at(index)->object);
    Tap("btn_Ok");
  }
  // Reads the printed counts, such as "x5", by which the tests recognize the things.
  static std::vector<std::string> Counts(const std::vector<Ref<InventoryItem>>& slots) {
    std::vector<std::string> counts;
    for (const auto& slot : slots) counts.push_back(slot->object->FindBelow("lb_Count")->Get<Label>()->text);
    return counts;
  }
};

TEST_F(InventoryTest, AStoredPackIsOpenedAndGoneForGood) {
  Give({{ItemType::RewardCard, 1, 5}, {ItemType::RewardBox, 11}});
  Tap("btn_Inventory");
  ASSERT_EQ(Slots().size(), 2);
  // Noted before the opening, since the box in the first slot pays gold.
  const int64_t gold = User().money->GetTotalGold();

  Tap(Slots()[0]->object);
  EXPECT_TRUE(player.Sees("Open this"));
  Tap("btn_Ok");
  UI().GetCurrentPopup()->Destroy();  // The opening's show.
  Settle();
  EXPECT_EQ(Slots().size(), 1);
  EXPECT_GT(User().money->GetTotalGold(), gold);
  // Counted after the opening and before the restart: if the server had kept something else than
  // the client showed, the numbers would differ.
  const int cards = User().team->AllMyPlayerCardCnt();

  RestartGame();
  // The box is gone from the server too, and the card pack, which was not touched, is what
  // remains.
  EXPECT_EQ(User().userStorageData->MailItems.Count(), 1);
  EXPECT_EQ(User().userStorageData->MailItems[0]->Item->Type, ItemType::RewardCard);
  EXPECT_EQ(User().team->AllMyPlayerCardCnt(), cards);
}

TEST_F(InventoryTest, NothingFlashesUpBeforeThePackThatTheServerOpens) {
  Give({{ItemType::RewardCard, 1, 5}});
  Tap("btn_Inventory");
  Tap(Slots()[0]->object);
  // Added only now, so that the delay falls on the opening and not on the lists requested before.
  server->faults.Add({.trouble = Trouble::Slow, .delay = TimeSpan::FromSeconds(1)});
  player.Tap("btn_Ok");
  int waited = 0, flashes = 0;
  // Looks at each frame while the request is under way and counts those in which the cover is not
  // up.
  for (; Quintaro2WebClient::IsIndicator(); RunFrames()) {
    ++waited;
    flashes += !player.Find("lastCover")->IsShown();
  }
  // Without this, a loop that never ran would pass with no flashes. A delay of one second gives
  // well over 30 frames.
  EXPECT_GT(waited, 30);
  EXPECT_EQ(flashes, 0);
  EXPECT_FALSE(player.Find("lastCover")->IsShown());
}

TEST_F(InventoryTest, AnEmptyInventorySaysSo) {
  Tap("btn_Inventory");
  EXPECT_TRUE(player.Sees("Nothing here yet."));
  // The star pieces have their own tab, which is not called empty even when none is owned, and
  // which cannot be sorted.
  TapText("Star Piece");
  EXPECT_FALSE(player.Sees("Nothing here yet."));
  EXPECT_FALSE(player.CanTap("btn_order"));
}

TEST_F(InventoryTest, ThingsAreSortedByTypeOrCountInEitherDirection) {
  // The counts tell the things apart, except for the two of 9, which are there to test a tie. The
  // star piece belongs to another tab and must not turn up among the items.
  Give({{ItemType::SkillChangeTicket, 0, 2},
        {ItemType::Consumable, 2, 9},
        {ItemType::Consumable, 1, 9},
        {ItemType::StatusResetTicket, 0, 5},
        {ItemType::StarPiece, 1101, 7}});
  Tap("btn_Inventory");
  TapText("Items");
  // By type at first: the reset ticket, the skill ticket, then both consumables.
  EXPECT_THAT(Counts(Slots()), ElementsAre("x5", "x2", "x9", "x9"));
  TapText("Owned");
  EXPECT_THAT(Counts(Slots()), ElementsAre("x2", "x5", "x9", "x9"));
  // Slot 2 holds the first of the two equals. Its title is remembered, as "x9" alone does not say
  // which one it is.
  Tap(Slots()[2]->object);
  const std::string firstOfEquals = player.Find<Label>("ItemInfoPopupUI/Title")->text;
  EXPECT_TRUE(player.Sees("Batter Item") || player.Sees("Pitcher Item"));
  Tap("btn_Ok");

  // The button names the current direction, so tapping "Ascending" turns the list to descending.
  TapText("Ascending");
  EXPECT_THAT(Counts(Slots()), ElementsAre("x9", "x9", "x5", "x2"));
  // If the tie is reversed as well, A before B becomes B before A, and the item from slot 2 is now
  // in slot 1.
  Tap(Slots()[1]->object);
  EXPECT_EQ(player.Find<Label>("ItemInfoPopupUI/Title")->text, firstOfEquals) << "the id falls as well";
}

TEST_F(InventoryTest, AChoiceTicketGivesTheChosenCardOnce) {
  Give({{ItemType::RewardCardSelection, 2}});
  Tap("btn_Inventory");
  UseSlot(0);
  EXPECT_TRUE(player.Sees("Choose a Legend"));
  EXPECT_FALSE(player.Sees("No players to choose yet")) << "they need not be owned";
  // The name has to be read before the choice, as the list is gone afterwards.
  const std::string name = player.Find<Label>("lb_Name")->text;
  Tap("btn_Select");
  // Removes whatever the reward has put on top until just the inventory is left.
  while (UI().GetPopupCount() > 1) {  // Its presentation.
    UI().GetCurrentPopup()->Destroy();
    RunFrames(2);
  }
  // Requires a count of 1, so a card given twice is not found either. The players are read at each
  // call, which lets the same check serve after the restart.
  const auto owned = [&] {
    const auto cards = User().team->AllPlayers();
    return std::ranges::count_if(cards, [&](const auto& card) {
      return card->tableName == name && card->rarity == Rarity::Legend && card->level == 1 && card->count == 1;
    });
  };
  EXPECT_EQ(owned(), 1);
  EXPECT_TRUE(player.Sees("Nothing here yet."));

  RestartGame();
  EXPECT_EQ(owned(), 1);
  EXPECT_TRUE(User().userStorageData->MailItems.empty());
}

TEST_F(InventoryTest, ATicketBuysAnotherGameWhileOneIsMissing) {
  Give({{ItemType::POMTicket, 0, 2}, {ItemType::SituationTrainingTicket, 0, 1}});
  Tap("btn_Inventory");
  TapText("Items");
  // The ticket's popup opens even when no game is missing, but its button must not send anything.
  UseSlot(0);
  player.TapOver("btn");
  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::StorageItemUse), 0) << "all are there";
  player.Back();

  // Takes one game of each kind on the server, so that there is something to refill.
  OnServer([](LocalServer::Call& call) {
    call.account->Kept<LocalServer::ScrapbookTickets>()->Spend(call.now);
    LocalServer::DrillTickets().Use(call, Zez::Result::InvalidTime);
  });
  // The refresh brings the scrapbook's new count to the client. The drill's count is lowered by
  // hand, to match what the server has just spent.
  Lobby().TicketRefresh();
  --User().situationTrainingData->TicketCount;
  Settle();
  const int full = User().pieceOfMemoryData->ticketMax;
  EXPECT_EQ(User().pieceOfMemoryData->ticketCount, full - 1);
  UseSlot(0);
  Tap("btn");
  EXPECT_EQ(User().pieceOfMemoryData->ticketCount, full);
  // One of the two scrapbook tickets is used, so both slots now show a single one.
  EXPECT_THAT(Counts(Slots()), ElementsAre("x1", "x1"));
  // The last drill ticket goes, and its slot with it.
  UseSlot(1);
  Tap("btn");
  EXPECT_THAT(Counts(Slots()), ElementsAre("x1"));

  RestartGame();
  // The server has kept both refills, and one ticket is still in the storage.
  EXPECT_EQ(User().pieceOfMemoryData->ticketCount, full);
  EXPECT_EQ(User().situationTrainingData->TicketCount, User().situationTrainingData->TicketMaxCount);
  EXPECT_EQ(User().userStorageData->Items.Count(), 1);
}

TEST_F(InventoryTest, AnExpressTicketLeadsToTheTrucks) {
  Give({{ItemType::QuickDeliveryTicket, 0, 1}});
  Tap("btn_Inventory");
  TapText("Items");
  UseSlot(0);
  EXPECT_TRUE(player.Find("DeliverPopUpUI"));
  // The inventory has closed itself on the way to the trucks.
  EXPECT_FALSE(player.Find("popupTrans/Inventory"));
}

// Works on an account that already has cards and pieces. Growth and counts are set on the client
// directly, so that each screen can be brought to an exact state.
class StarPieceTest : public RichLobbyTest {
 protected:
  // Its slot in the inventory's row of shortstops or starters.
  static Row<QuintaroTable::StarPiece> Piece(PositionType position, int star) {
    return Tables().starPieceTable.GetStarPiece(position, star);
  }
  void SetCount(const Row<QuintaroTable::StarPiece>& piece, int count) {
    // The count has to be in place before the notification, because open screens read it again
    // when they are told. The frames then let them redraw.
    User().userStorageData->SetCount(ItemType::StarPiece, piece->BasicId, count);
    Lobby().inventoryUpdate.Notify();
    RunFrames();
  }
};

TEST_F(StarPieceTest, APieceTellsWhereToWinMoreAndFollowsTheStorage) {
  const auto piece = Piece(PositionType::C, 1);
  const auto popup = Open<PieceNeedPop>();
  popup->SetPopup(piece, 0);
  RunSeconds(0.5f);
  EXPECT_TRUE(player.Sees("Owned 0"));
  EXPECT_TRUE(player.Sees("Crestmark League"));
  EXPECT_FALSE(player.Sees("Daily Drills"));

  // Wins are set to exactly the number that opens the drills, so this also tests the edge. The
  // popup learns of it through the notification in SetCount, which therefore comes second.
  User().record->Data->Win = ConstantTable::Values().ChallengeOpen_Situation;
  SetCount(piece, 3);
  EXPECT_TRUE(player.Sees("Owned 3"));
  EXPECT_TRUE(player.Sees("Daily Drills"));

  player.TapText("Crestmark League");
  RunSeconds(1);
  EXPECT_EQ(Lobby().currentPage, LobbyController::Page::Crestmark);
  // Following the hint closes every popup, so the page it leads to is in view.
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(StarPieceTest, AMarkCallsForAPromotionThatIsPossibleNow) {
  const auto card = User().team->GetCurrentStartPitcher();
  const auto others = PieceDualPop::GetChangeAblePlayers(PositionType::SP);
  // With five stars the other starters have no promotion left and cannot raise a mark. The card
  // under test may be among them, so its own values are set after this loop.
  for (const auto& other : others) other->star = 5;
  card->SetLevel(12);
  card->upgrade = 2;
  card->star = 1;
  // The card has one star, so its next step asks for the 2-star piece, in the number that its
  // rarity demands.
  const auto piece = Piece(PositionType::SP, 2);
  const int need = Tables().promoteTable.GetData(+card->rarity, 2)->PieceCount;

  const auto inventory = Open<InventoryPop>();
  inventory->SetTap(InventoryPop::E_LEFT::PIECE);
  // Goes through components, so an object with several of them is counted more than once. The
  // number is good for comparing, not as a count of marks.
  auto marks = [&] {
    const auto all = inventory->object->GetAllBelow<Component>();
    return std::ranges::count_if(
        all, [](const auto& one) { return one->object->name == "newMark" && one->object->IsShown(); });
  };
  // One piece too few gives the baseline. Marks that are up for other reasons are in both numbers,
  // and only the last piece can make the difference.
  SetCount(piece, need - 1);
  const auto before = marks();
  SetCount(piece, need);
  EXPECT_GT(marks(), before);
}

TEST_F(StarPieceTest, ATappedPiecePromotesACardOfItsPosition) {
  const auto inventory = Open<InventoryPop>();
  inventory->SetTap(InventoryPop::E_LEFT::PIECE);
  const auto piece = Piece(PositionType::C, 1);
  // Reads the storage at each call, so it gives the number before and after the promotion.
  const auto left = [&] { return User().GetInventoryItemCount(ItemType::StarPiece, piece->BasicId); };
  const int before = left();
  RunSeconds(0.5f);
  Tap(inventory->object->GetAllBelow<InventoryPieceItem>().front());
  EXPECT_TRUE(player.Sees(Format("Owned {0}", before)));

  const auto rows = Scenes::Current().FindAll<PiecePlayerList>();
  // The search has no fixed order, so the top row is the one with the smallest index.
  Tap(*std::ranges::min_element(rows, {}, &PiecePlayerList::ItemIdx));
  Tap("PromotePopupUI/btn_Upgrade");
  Tap("PromoteNoticePopupUI/btn_Promote");
  player.TapAt({20, 20});
  RunSeconds(0.5f);
  Tap("CardPromote/btn_Close");
  Tap("PromotePopupUI/Close");
  // A failed promotion takes its price as well, so this holds whichever way chance decides.
  EXPECT_LT(left(), before);
  // The piece's own popup is still open beneath and has to show the new number.
  EXPECT_TRUE(player.Sees(Format("Owned {0}", left())));
  Tap("playerListUI/btn_Close");
  // With the list closed, nothing may be left over the inventory that catches its touches.
  EXPECT_TRUE(player.CanTap(inventory->object->GetAllBelow<InventoryPieceItem>().front()));
}

TEST_F(StarPieceTest, EachCardSaysWhatItLacks) {
  const auto cards = PieceDualPop::GetChangeAblePlayers(PositionType::SP);
  // Four cards are given a state of their own below, so the list must have at least that many.
  ASSERT_GT(cards.size(), 4u);
  auto grow = [&](int index, int upgrade, int star) {
    cards[index]->SetLevel(12);
    cards[index]->upgrade = upgrade;
    cards[index]->star = star;
  };
  // All cards start from level 0, so that the four texts come from the cards prepared next.
  for (int i = 0; i < cards.Count(); ++i) cards[i]->SetLevel(0);
  // Measured against a 2-star piece: card 0 fits and shows what it has of what it needs, card 1
  // lacks its first star, card 2 lacks upgrades, and card 3 has all five stars.
  grow(0, 2, 1);
  grow(1, 2, 0);
  grow(2, 0, 1);
  grow(3, 2, 5);
  const auto piece = Piece(PositionType::SP, 2);
  Open<PieceDualPop>()->SetPopup(piece, 1);
  // Set with the popup already open, so the "1" in "1/need" also shows that the rows follow the
  // storage.
  SetCount(piece, 1);
  RunSeconds(0.5f);
  const int need = Tables().promoteTable.GetData(+cards[0]->rarity, 2)->PieceCount;
  EXPECT_TRUE(player.Sees(Format("1/{0}", need)));
  EXPECT_TRUE(player.Sees("Needs a 1-star piece"));
  EXPECT_TRUE(player.Sees("Needs more upgrades"));
  EXPECT_TRUE(player.Sees("Fully promoted"));
}

}  // namespace
