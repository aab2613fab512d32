// Skills are drawn for a card's slots, changed, taken back and opened, by touches against the local server.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/team/UserTeamData.h"
#include "protocol/records/PlayerStatus.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/skills/PlayerSkillEquipUI.h"
#include "ui/skills/PlayerSkillListItem.h"
#include "ui/skills/PlayerSkillListPop.h"

namespace {

// The base state for the skill tests. The account is changed on the server first and the game
// restarted after it, so that the client starts with the gold, the gems and the card's new level.
class SkillSlotsTest : public LobbyTest {
 protected:
  static constexpr int Batter = 100001;  // Of the line-up.

  // With both of its slots open.
  SkillSlotsTest() {
    OnServer([](LocalServer::Call& call) {
      Grant(call, {LocalServer::Gold(5000), LocalServer::Gems(500)});
      call.account->Kept<LocalServer::Collection>()->Find(Batter)->Level = 11;
    });
    RestartGame();
  }

  // Looked up anew on each call, so that a test doesn't hold a card from before RestartGame().
  static Ref<UserPlayerData> Card() { return User().team->GetPlayerData(Batter); }
  // The first slot as the client knows it; 0 means that the slot is empty.
  static int Skill() { return Card()->playerSkillList.at(0); }
  // The same slot in the server's own collection, which shows that a skill was stored and not just
  // displayed.
  int SkillOnServer() {
    return server->accounts.BySuid(User().Suid)->Kept<LocalServer::Collection>()->Find(Batter)->PlayerSkillIds[0];
  }
  static int64_t Gold() { return User().money->GetTotalGold(); }
  static int64_t Gems() { return User().money->GetTotalGem(); }

  // Opens the first slot, index 0. The half second lets the popup come in before it is touched.
  void OpenSlot() {
    Open<PlayerSkillEquipUI>()->SetSkillUI(Card(), 0);
    RunSeconds(0.5f);
  }
  // Until the show has brought the way out.
  void Watch() { RunSeconds(3.5f); }
  std::string SkillName() const { return player.Find<Label>("lb_SkillName")->text; }
};

// The whole round on one slot: a first draw, a second draw that replaces it, and the return to the
// first skill for gems. Both sides are compared after a restart, because the client's model alone
// would not prove that the return was stored.
TEST_F(SkillSlotsTest, AChangedSkillIsTakenBackForGemsAndStaysAfterARestart) {
  OpenSlot();
  EXPECT_TRUE(player.Sees("This slot is empty."));
  EXPECT_FALSE(player.Find("btn_Ticket")->IsShown());
  const int64_t gold = Gold(), gems = Gems();
  Tap("btn_Request");
  const int first = Skill();
  EXPECT_GT(first, 0);
  EXPECT_EQ(Gold(), gold - 300);
  Watch();
  EXPECT_EQ(SkillName(), TextOf(Tables().skillTable[first]->SkillNameId));
  // An empty slot had no earlier skill, so after the first draw there is nothing to go back to.
  EXPECT_FALSE(player.Find("restoreObj")->IsShown());
  Tap("btn_ResultClose");

  OpenSlot();
  Tap("btn_Request");
  Watch();
  EXPECT_NE(Skill(), first);
  // Counted from the start: 300 for the first draw and 600 for the change make 900.
  EXPECT_EQ(Gold(), gold - 900);
  // While the old skill can still be taken back, another draw can't be requested.
  EXPECT_FALSE(player.CanTap("btn_Request"));
  Tap("btn_Restore");
  Watch();
  EXPECT_EQ(Skill(), first);
  // The return costs 10 gems, and afterwards the offer is gone, so it can be used once for a
  // change.
  EXPECT_EQ(Gems(), gems - 10);
  EXPECT_FALSE(player.Find("restoreObj")->IsShown());
  player.Back();
  EXPECT_EQ(UI().GetPopupCount(), 0);

  RestartGame();
  EXPECT_EQ(Skill(), first);
  EXPECT_EQ(SkillOnServer(), first);
}

TEST_F(SkillSlotsTest, ATapSkipsTheShowAndTheBackKeyWaitsForIt) {
  OpenSlot();
  // With no draw running, the back key closes the popup at once. This is the counterpart to the
  // key press during the show below.
  player.Back();
  EXPECT_EQ(UI().GetPopupCount(), 0);

  OpenSlot();
  player.TapOver("sp_Icon");  // Nothing is to be skipped yet.
  Tap("btn_Request");
  player.Back();
  // The draw has just been requested, so the key is ignored and the popup stays.
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(SkillName(), "");
  // These touches cut the show short: the name is there without the 3.5 seconds that Watch() would
  // wait.
  player.TapOver("Backdrop");
  player.TapAt({40, 800});
  EXPECT_NE(SkillName(), "");
  EXPECT_TRUE(player.Find("starAnimator")->IsShown());
  RunSeconds(0.5f);
  // Once the show is over the back key works again.
  player.Back();
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(SkillSlotsTest, TicketsPayForAChangeAndTooFewDoNothing) {
  OnServer([](LocalServer::Call& call) {
    Grant(call, {{LocalServer::ItemType::SkillChangeTicket, 0, 1}});
    // A skill is put into the slot directly, so that the draw counts as a change and its result
    // can be compared with a known number.
    call.account->Kept<LocalServer::Collection>()->Find(Batter)->PlayerSkillIds[0] = 20711;
  });
  RestartGame();
  const int64_t gold = Gold();
  OpenSlot();
  EXPECT_TRUE(player.Sees("(Owned: 1)"));
  Tap("btn_Ticket");
  Watch();
  EXPECT_NE(Skill(), 20711);
  EXPECT_EQ(User().SkillChangeTicket(), 0);
  // The ticket replaces the price in gold; it is not paid on top of it.
  EXPECT_EQ(Gold(), gold);
  Tap("btn_ResultClose");

  OpenSlot();
  EXPECT_TRUE(player.Find("ticketMask")->IsShown());
  Tap("btn_Ticket");
  // The one request is from the change above. The tap without a ticket adds none, so the count
  // stays at 1.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::PlayerSkillChange), 1);
}

TEST_F(SkillSlotsTest, WithoutMoneyTheShopIsOfferedAndARefusalChangesNothing) {
  OpenSlot();
  // The next equip request is answered with a bad result, and just that one, so later requests are
  // served normally.
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ZezGame::ProtocolId::PlayerSkillEquip, .times = 1});
  Tap("btn_Request");
  Tap("OKBtn");
  EXPECT_EQ(Skill(), 0);
  // After the refusal the slot is still empty and the button is usable again, so the player isn't
  // stuck in a draw that didn't happen.
  EXPECT_TRUE(player.CanTap("btn_Request"));
  player.Back();

  // Free and charged gold are both set to 0, because the client goes by the total of the two.
  OnServer([](LocalServer::Call& call) { call.account->Wallet->FreeGold = call.account->Wallet->ChargeGold = 0; });
  RestartGame();
  OpenSlot();
  EXPECT_TRUE(player.Find("requestMask")->IsShown());
  // The mask marks the price as too high but lets the touch through, since the tap has to lead to
  // the message about gold.
  Tap("btn_Request");
  EXPECT_TRUE(player.Sees("You need more gold."));
}

// Starts with the list open above the slot's popup. The base constructor has run by then, so the
// card's level and the gems are in place, and two popups are open.
class SkillListTest : public SkillSlotsTest {
 protected:
  SkillListTest() {
    OpenSlot();
    Tap("btn_List");
  }

  // Searched again on each call, so that a check after a tap sees the present rows.
  std::vector<Ref<PlayerSkillListItem>> Rows() const { return Scenes::Current().FindAll<PlayerSkillListItem>(); }
  bool RowShows(int row, std::string_view part) const { return Rows().at(row)->object->FindBelow(part)->IsShown(); }
};

TEST_F(SkillListTest, OnlyTheNextClosedSkillOpensForGemsAndStaysOpen) {
  ASSERT_EQ(Rows().size(), 6);
  EXPECT_FALSE(RowShows(2, "lockObj"));
  // Rows 0 to 2 are open. Row 3 is locked but next in turn, so it has no dim; row 4 is dimmed
  // because row 3 comes before it.
  EXPECT_TRUE(RowShows(3, "lockObj"));
  EXPECT_FALSE(RowShows(3, "jumpDim"));
  EXPECT_TRUE(RowShows(4, "jumpDim"));

  const int64_t gems = Gems();
  Tap(Rows()[4]);
  EXPECT_TRUE(player.Sees("Unlocks at level 10 with upgrade 2."));
  Tap("btn_DirectOpen");
  // A skill out of turn tells when it unlocks, but the button takes no gems for it.
  EXPECT_EQ(Gems(), gems);
  Tap(Rows()[3]);
  Tap("btn_DirectOpen");
  EXPECT_EQ(Gems(), gems - 30);
  EXPECT_FALSE(RowShows(3, "lockObj"));
  EXPECT_FALSE(player.Find("btn_DirectOpen")->IsShown());
  // With row 3 open, row 4 moves up to be the next one and loses its dim.
  EXPECT_FALSE(RowShows(4, "jumpDim"));

  player.Back();
  EXPECT_EQ(UI().GetPopupCount(), 1);
  RestartGame();
  // Skills are counted from 1 here, so row 3 is skill 4, and the next one that can be opened is 5.
  EXPECT_TRUE(Card()->IsSkillDirectOpen(0, 4));
  EXPECT_EQ(PlayerSkillListPop::GetDirectSkillOpenAbleCount(*Card(), 0), 5);
  // Changed on the client's card alone, which is enough because the function gets the card as its
  // argument. The answer -1 means that nothing can be opened directly; slot index 2 gets it as
  // well, as the card's two slots are 0 and 1.
  Card()->upgrade = 3;
  EXPECT_EQ(PlayerSkillListPop::GetDirectSkillOpenAbleCount(*Card(), 0), -1);
  EXPECT_EQ(PlayerSkillListPop::GetDirectSkillOpenAbleCount(*Card(), 2), -1);
}

TEST_F(SkillListTest, ASkillShowsItsEffectsByStarsAndTheChancesOfADraw) {
  Tap(Rows()[0]);
  // What the popup should show is worked out from the tables and not written down here, so changed
  // texts or values don't break the test.
  const auto kind = Tables().skillBasicTable[SkillPlacesOf(Batter, 0, 0, {})[0].skillBasicId];
  EXPECT_TRUE(player.Sees(TextOf(kind->SkillInfoId)));
  const auto strongest = Tables().skillTable.GetAllGradeSkill(kind->SkillBasicId, 1).Last();
  const auto effects = Tables().skillEffectTable.GetSkillEffects(strongest->SkillEffectId);
  EXPECT_TRUE(player.Sees(SkillEffectTable::GetSkillEffectValueString(effects.Last())));

  Tap("btn_Rate");
  // The five chances add up to 100: 50 + 30 + 14 + 5 + 1. Other texts in the popup are allowed.
  EXPECT_THAT(player.Texts("ratePop"), testing::IsSupersetOf({"50%", "30%", "14%", "5%", "1%"}));
  Tap("btn_RateClose");
  EXPECT_FALSE(player.Find("ratePop")->IsShown());
}

}  // namespace
