// Cards grow through the screens, and what these had promised is what the server does.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Sprite.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/UserTeamData.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tests/support/LobbyTest.h"
#include "tests/support/LongRun.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/growth/CardLvUpFlow.h"
#include "ui/growth/CardStats.h"
#include "ui/growth/GrowthPop.h"

using Zez::ItemType;

namespace {

// Compares two snapshots of the account around each step. The first is changed by the numbers the
// screen prints, the second is read after the server has answered. As whole maps are compared,
// whatever the screen did not announce must have stayed the same.
class GrowthTest : public LobbyTest {
 protected:
  using Holdings = std::map<std::string, int64_t>;

  // Sets the id that Card() and Now() work with, so it has to run before either of them.
  void OpenHub(int basicId) {
    id = basicId;
    Open<GrowthPop>()->SetPopup(Card(), {});
    RunSeconds(0.5f);
  }

  // The account comes back with them.
  void Own(const List<LocalServer::Prize>& prizes) {
    // The grant happens on the server alone; the restart makes the client load the account anew.
    OnServer([&](LocalServer::Call& call) { Grant(call, prizes); });
    RestartGame();
  }

  // Looked up at each call and not kept, so that it also finds the card after a restart has loaded
  // the account again.
  Ref<UserPlayerData> Card() const { return User().team->GetPlayerData(id); }

  // What the card is, and what it can cost.
  Holdings Now() const {
    const Ref<UserPlayerData> card = Card();
    Holdings now{{"gold", User().money->GetTotalGold()},
                 {"gems", User().money->GetTotalGem()},
                 {"clovers", User().money->GetClover()},
                 {"tickets", User().ResetTicket()},
                 {"copies", card->count},
                 {"level", card->level},
                 {"upgrade", card->upgrade},
                 {"star", card->star},
                 {"bonus points", BonusPointsIn(*card)}};
    // The card's own stats get a prefix, so that their names cannot meet the other keys. Bonus
    // points are counted as one sum, because the screens promise how many there will be and not
    // where they go.
    for (const StatusType stat : CardUpStatListUI::StatsOf(*card)) {
      now["own " + std::string(ToText(stat))] = card->GetStat(stat, E_STATFLAG::DEFAULT);
    }
    // All kinds of star pieces are added up under one key, so a price shows, but not which kind
    // paid it.
    for (const auto& piece : Tables().starPieceTable.All()) {
      now["pieces"] += User().GetInventoryItemCount(ItemType::StarPiece, piece->BasicId);
    }
    return now;
  }

  bool IsShown(std::string_view name) const {
    const Ref<SceneObject> object = player.Find(name);
    return object && object->IsShown();
  }
  // The last number in that label.
  int NumberIn(std::string_view label) const {
    // Commas go first, then everything up to the last character that is no digit: "5/1,200"
    // becomes "5/1200" and then 1200. A text of digits alone stays whole, since npos + 1 is 0. The
    // label has to end in its number.
    const std::string text = Replace(player.Find<Label>(label)->PrintedText(), ",", "");
    return ParseInt(text.substr(text.find_last_not_of("0123456789") + 1)).value();
  }
  // Takes the first text on the page that starts with the promise and reads the rest as a number.
  // If there is none, the test fails, but goes on with 0.
  int BonusPromisedIn(const char* page) const {
    constexpr std::string_view Promise = "Bonus stats +";
    for (const std::string& text : player.Texts(page)) {
      if (text.starts_with(Promise)) return ParseInt(text.substr(Promise.size())).value();
    }
    ADD_FAILURE() << page << " promises no bonus";
    return 0;
  }

  // Callers compare the account right after a tap, so the settling has to come first.
  void Tap(const char* name) {
    player.Tap(name);
    Settle();
  }
  // Skips a show, and leaves it.
  void SeeResult(const std::string& show) {
    // An ASSERT leaves only this helper, not the test that called it, which is why the loops of
    // the long test ask HasFailure themselves.
    ASSERT_TRUE(IsShown(show));
    player.TapAt({20, 20});
    RunSeconds(0.5f);
    player.Tap(show + "/btn_Close");
    EXPECT_FALSE(IsShown(show));
  }

  // Everything is read off the page before the tap, because afterwards the page belongs to the
  // next level.
  void LevelUp() {
    Holdings promised = Now();
    ++promised["level"];
    promised["gold"] -= NumberIn("upGold/purchaseValue");
    promised["copies"] -= NumberIn("lb_cardNum");
    promised["bonus points"] += BonusPromisedIn("lvupPage");
    const auto labels = player.Find("lvupPage")->GetAllBelow<Label>();
    const auto stats = CardUpStatListUI::StatsOf(*Card());
    // Only labels named "Next" move on to the next stat, so their order on the page has to be that
    // of StatsOf. An empty one means that this stat does not rise: with "3" and "" the first stat
    // gains 3 and the second nothing.
    for (auto stat = stats.begin(); const Ref<Label>& label : labels) {
      if (label->object->name != "Next") continue;
      promised["own " + std::string(ToText(*stat++))] += label->text.empty() ? 0 : ParseInt(label->text).value();
    }
    Tap("btn_Up");
    EXPECT_EQ(Now(), promised);
    SeeResult("CardLevelup");
  }

  // Both go on until they succeed. A failure takes the price, and nothing else.
  void Upgrade() {
    for (const int step = Card()->upgrade; Card()->upgrade == step;) {
      // The maximum of clovers is chosen before the price is read, since the number on the page is
      // what the try will cost.
      player.Tap("upgradePage/btn_Max");
      Holdings promised = Now();
      // Kept from before the try, as the bonus counts only if it succeeds and the page may have
      // changed by then.
      const int bonus = BonusPromisedIn("upgradePage");
      promised["gold"] -= NumberIn("upgradePage/price/purchaseValue");
      promised["clovers"] -= NumberIn("upgradePage/lb_CloverNum");
      Tap("upgradePage/btn_Upgrade");
      // Chance decides, so the result is taken from the card, and either way the whole account is
      // checked: the price is gone in both cases, the step and its bonus come only with success.
      if (Card()->upgrade > step) {
        ++promised["upgrade"];
        promised["bonus points"] += bonus;
      }
      EXPECT_EQ(Now(), promised);
      SeeResult("CardReinforce");
    }
  }

  void Promote() {
    Tap("btn_Promote");
    // The popup stays open between tries, so it is opened once before the loop and closed once
    // after it.
    for (const int star = Card()->star; Card()->star == star;) {
      player.Tap("PromotePopupUI/btn_Max");
      Holdings promised = Now();
      const int bonus = BonusPromisedIn("PromotePopupUI");
      promised["gold"] -= NumberIn("PromotePopupUI/price/purchaseValue");
      promised["clovers"] -= NumberIn("PromotePopupUI/lb_CloverNum");
      promised["pieces"] -= NumberIn("PromotePopupUI/lb_pieceCnt");
      Tap("PromotePopupUI/btn_Upgrade");
      // The first button only brings up a notice; this one confirms and sends the promotion.
      Tap("PromoteNoticePopupUI/btn_Promote");
      if (Card()->star > star) {
        ++promised["star"];
        promised["bonus points"] += bonus;
      }
      EXPECT_EQ(Now(), promised);
      SeeResult("CardPromote");
    }
    player.Tap("PromotePopupUI/Close");
  }

  // Resets twice, once for tickets and once for money. Nothing but the price is changed in the
  // promise, so a reset has to keep the sum of bonus points and each of the card's own stats.
  void Reset() {
    Tap("btn_Reset");
    Holdings promised = Now();
    promised["tickets"] -= NumberIn("lb_TicketNum");
    Tap("btn_TicketReset");
    EXPECT_EQ(Now(), promised);
    SeeResult("Redistribution");

    // The icon tells which currency is asked for. The promise goes on from the ticket reset and is
    // not read again, so the tickets already spent stay counted.
    const bool takesGems = player.Find<Sprite>("ReassignPopupUI/purchaseIcon")->image == "Money_Dia";
    promised[takesGems ? "gems" : "gold"] -= NumberIn("ReassignPopupUI/purchaseValue");
    Tap("btn_GemReset");
    EXPECT_EQ(Now(), promised);
    SeeResult("Redistribution");
    player.Tap("ReassignPopupUI/Close");
  }

  int id = 0;
};

// A batter and a pitcher of each rarity.
TEST_F(GrowthTest, EveryStepOfGrowthIsWhatItsScreenPromised) {
  const int cards[] = {100001, 200012, 100033, 200033, 100060, 200001, 100025, 200022, 100050, 200036};
  for (const int run : Runs(1, std::size(cards))) {
    // Runs count from 1 and wrap around the list: run 1 takes 100001, and an eleventh would take
    // it again.
    const int basicId = cards[(run - 1) % std::size(cards)];
    // Failed tries are paid for and repeated, so the account gets far more than a row of successes
    // would cost.
    List<LocalServer::Prize> prizes{LocalServer::FactsOf(basicId).Copies(9'000), LocalServer::Gold(9'000'000),
                                    LocalServer::Gems(5'000), LocalServer::Clovers(20'000)};
    prizes.Add({ItemType::StatusResetTicket, 0, 20});
    for (const auto& piece : Tables().starPieceTable.All()) prizes.Add({ItemType::StarPiece, piece->BasicId, 900});
    Own(prizes);

    OpenHub(basicId);
    const int top = LongRun() ? 20 : 6;
    // A step that goes wrong may leave the level where it is, so a failure has to end the loop.
    while (Card()->level < top && !HasFailure()) {
      // The hub itself shows which step comes next, an upgrade or a level, and the test follows
      // it.
      if (IsShown("upgradePage")) {
        Upgrade();
      } else {
        LevelUp();
      }
    }
    for (int stars = LongRun() ? 5 : 1; stars > 0 && !HasFailure(); --stars) Promote();
    if (LongRun()) Reset();

    // What the client believed after all these steps has to be what the server kept.
    const Holdings grown = Now();
    RestartGame();
    EXPECT_EQ(Now(), grown);
  }
}

TEST_F(GrowthTest, WhatCannotBePaidForOffersTheShopAndSendsNothing) {
  OpenHub(100001);
  // Only the client's money is changed. That is enough, because the refusal has to come before
  // anything is sent.
  User().money->currentMoney->FreeGold = 0;
  // Taps, waits for the offer, checks its reason and closes it again, so that the next refusal
  // starts from the same screen.
  const auto refuses = [&](const char* button, const char* why) {
    player.Tap(button);
    RunSeconds(0.5f);
    EXPECT_TRUE(player.Sees(why)) << button;
    player.Back();
  };
  refuses("btn_Up", "You need more gold.");  // Although cards are missing, too.
  User().money->currentMoney->FreeGold = 1'000'000;
  refuses("btn_Up", "You need more player cards.");

  // The upgrade opens the promotion. The hub is closed and opened again so that it is built from
  // the changed card.
  Card()->upgrade = 1;
  player.Back();
  OpenHub(100001);
  player.Tap("btn_Promote");
  refuses("PromotePopupUI/btn_Upgrade", "You need more star pieces.");
  // The pieces are still missing, but gold is named first, as it was with the level-up.
  User().money->currentMoney->FreeGold = 0;
  refuses("PromotePopupUI/btn_Upgrade", "You need more gold.");
  // Covers all four refusals above.
  EXPECT_TRUE(requests.empty());
}

TEST_F(GrowthTest, TheHubOffersWhatTheCardsUpgradesHaveOpened) {
  OpenHub(100001);
  EXPECT_FALSE(IsShown("btn_Promote"));
  EXPECT_FALSE(IsShown("btn_Reset"));
  // Changed on the client alone, since the test asks what the hub shows and not what the server
  // would accept.
  Card()->upgrade = 2;
  Card()->SetLevel(20);
  player.Back();
  OpenHub(100001);
  EXPECT_TRUE(IsShown("btn_Promote"));
  EXPECT_TRUE(IsShown("btn_Reset"));
  EXPECT_TRUE(IsShown("upgradePage"));
  EXPECT_FALSE(IsShown("promoteNewIcon"));
}

TEST_F(GrowthTest, EveryScreenShowsARenamedPlayersNameAsItWasWritten) {
  // The brackets look like a colour code. They have to reach the player as part of the name.
  const std::string name = "[00ff00]Ace";
  User().team->GetPlayerData(100001)->nickName = name;
  // Brings up the buttons for promotion and reset, which the loop below needs.
  User().team->GetPlayerData(100001)->upgrade = 2;
  // A text has to equal the name entirely; one that merely contains it does not count.
  const auto hasName = [&](const char* screen) { return std::ranges::count(player.Texts(screen), name) > 0; };
  OpenHub(100001);
  EXPECT_TRUE(hasName("Growth"));
  // The keys are pointers, so the map's order is not that of the list. It does not matter, as each
  // popup is closed before the next one opens.
  for (const auto& [way, popup] : std::map<const char*, const char*>{
           {"btn_Promote", "PromotePopupUI"}, {"btn_Reset", "ReassignPopupUI"}, {"btn_Charge", "XpChargePopupUI"}}) {
    Tap(way);
    EXPECT_TRUE(hasName(popup)) << popup;
    player.Back();
  }
  // The show is opened directly with the same card twice, because only the name on it is of
  // interest.
  Open<CardLvUpFlow>()->SetPopUp(Card(), Card());
  RunSeconds(3);
  EXPECT_TRUE(hasName("CardLevelup"));
}

}  // namespace
