// The daily pick, played against the local server.
#include "app/common/Flags.h"
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "model/progress/Attendance.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/modes/WorldLeagueTables.h"
#include "tests/ui/lobby/HomeTest.h"
#include "ui/cards/CardUI.h"
#include "ui/rewards/DailyPickLineup.h"
#include "ui/rewards/DailyPickPop.h"

namespace {

// Fixture for the daily pick: a list of the line-up, a popup for the chosen card, and two ways to
// take the XP, at once or after an advert. A game is won and the client's offer opened before each
// test. Tests compare the XP in the team, the XP on the shown card and the number of requests
// sent.
class DailyPickTest : public HomeTest {
 protected:
  DailyPickTest() {
    WinALeagueGame();
    Offer().IsDailyPickAble = true;
  }
  void OpenPick() {
    Open<DailyPickPop>()->SetPop();
    Settle();
  }
  // Hidden cells are skipped and the rest come in tree order, which tests use as positions: 0 to 8
  // for the field and the DH, pitchers from 9 on.
  std::vector<Ref<DailyPickLineup>> Cells(std::string_view below = "DailyPickPopupUI") const {
    return player.Find(below)->GetAllBelow<DailyPickLineup>(SceneObject::Hidden::Skip);
  }
  static int IdOf(const Ref<DailyPickLineup>& cell) { return cell->object->GetBelow<CardUI>()->playerData->basicId; }
  void Pick(int basicId) {
    const auto cells = Cells();
    // For a card that is not listed, find gives the end, and at() then throws instead of tapping
    // something else.
    player.Tap(cells.at(std::ranges::find(cells, basicId, IdOf) - cells.begin()));
    Settle();
  }

  // With what its copies are worth.
  static int XpOf(const UserPlayerData& card) {
    // Puts copies and loose XP on one scale, so a gain that turns into a copy still compares. With
    // a maximum of 1000, two copies and 300 XP are worth 2300.
    return card.count * Tables().playerXpTable.GetMaxXP(+card.rarity) + card.xp;
  }
  static int XpInTeam(int basicId) { return XpOf(*User().team->GetPlayerData(basicId)); }
  // The client's live record, fetched at each call. Tests may write to it to open or close the
  // pick, which does not tell the server.
  static ZezGame::AttendanceCheckRes& Offer() { return *User().userAttendance->AttendanceData; }
};

TEST_F(DailyPickTest, ThePickedCardGainsItsXpForGoodWhileItsBarFills) {
  const struct {
    int card;
    const char* button;
    int xp;
  } days[] = {{100002, "btn_Select", 200}, {200005, "btn_Ad", 400}};
  for (const auto& day : days) {
    SCOPED_TRACE(day.button);
    const int before = XpInTeam(day.card);
    // Shared with the observer, which may outlive this round of the loop; a plain local captured
    // by reference would dangle.
    const auto told = std::make_shared<int>();
    Lobby().attendanceUpdate.AddObserver({Nobody, [told] { ++*told; }});
    OpenPick();
    Pick(day.card);
    player.Tap(day.button);
    // Stops as soon as the answer is taken in, before the bar on the card begins to fill.
    ASSERT_TRUE(RunUntil([] { return !Offer().IsDailyPickAble; }));
    {
      // The popup shows figures of its own: the team has the gain already, while this card still
      // has the old XP until the animation starts. The reference is given up at the end of the
      // block, before the popup closes itself.
      const auto shown = player.Find<CardUI>("DailyPickPlayerPopupUI/cardUI");
      EXPECT_EQ(XpInTeam(day.card), before + day.xp);
      EXPECT_EQ(XpOf(*shown->playerData), before);
      EXPECT_EQ(*told, 1);
      player.Back();
      EXPECT_EQ(UI().GetPopupCount(), 1) << "the list has gone, and the card stays";
      ASSERT_TRUE(RunUntil([&] { return shown->object->FindBelow("XpPlusNumberAni")->IsShown(); }));
      EXPECT_EQ(XpOf(*shown->playerData), before + day.xp);
    }
    RunSeconds(1.1f);
    EXPECT_EQ(UI().GetPopupCount(), 0);

    RestartGame();
    // Read after the restart, so the gain is what the server has kept. The pick stays used for
    // that day and opens again on the next.
    EXPECT_EQ(XpInTeam(day.card), before + day.xp);
    EXPECT_FALSE(Offer().IsDailyPickAble);
    app.clock.utc += TimeSpan::FromDays(1);
    RestartGame();
    EXPECT_TRUE(Offer().IsDailyPickAble);
  }
}

TEST_F(DailyPickTest, ARefusalLeavesThePickOpenAndAUsedPickSendsNothing) {
  server->faults.Add({.trouble = Trouble::BadResult,
                      .kind = ZezGame::ProtocolId::DailyPickSelect,
                      .result = Zez::Result::DailyPickWrongPlayerType});
  const int before = XpInTeam(100002);
  OpenPick();
  Pick(100002);
  player.Tap("btn_Select");
  Settle();
  // Closes the message about the refusal. The card popup beneath it stays, and its buttons are
  // tapped again below.
  player.Tap("OKBtn");
  Settle();
  EXPECT_TRUE(Offer().IsDailyPickAble);
  EXPECT_EQ(XpInTeam(100002), before);

  // Closes the offer on the client alone. Both buttons must then do nothing, and the wait gives an
  // advert time to end. The one request counted is the refused one.
  Offer().IsDailyPickAble = false;
  player.Tap("btn_Select");
  player.Tap("btn_Ad");
  RunSeconds(30);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::DailyPickSelect), 1);
  player.Back();
  Pick(100001);
  // Just the list: with the pick used up, a tap on a card opens nothing.
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

TEST_F(DailyPickTest, ADoubleTapOnACardUnderTheButtonsSpendsNothing) {
  OpenPick();
  // Positions of the first and the last reliever, whose cells lie where the popup will put its
  // buttons.
  for (const int reliever : {12, 14}) {
    const Ref<DailyPickLineup> cell = Cells()[reliever];
    player.Tap(cell);
    RunSeconds(0.15f);
    // Strikes the same spot again after 0.15 seconds, when the popup has come up over the cell.
    // The second tap must not press the button that is now there.
    player.TapOver(cell);
    RunSeconds(30);
    ASSERT_EQ(TimesHeard(ZezGame::ProtocolId::DailyPickSelect), 0) << reliever;
    player.Tap("DailyPickPlayerPopupUI/Close");
  }
}

TEST_F(DailyPickTest, ATapBeforeTheAdvertHasComeMakesNoSecondPick) {
  OpenPick();
  Pick(100002);
  player.Tap("btn_Ad");
  // The advert has been asked for but has not come yet. The other button must not send a pick of
  // its own, or two would be counted.
  player.TapOver("btn_Select");
  RunSeconds(10);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::DailyPickSelect), 1);
}

// As when an older answer, about another card, comes in its place.
TEST_F(DailyPickTest, AnAnswerThatDoesNotFitTheCardDoesNotHoldThePlayer) {
  // One answer with far too many copies and one with far too much XP, so that each figure is wrong
  // once on its own.
  for (const auto& [copies, xp] : {std::pair{500, 0}, {2, 100'000}}) {
    // The values are copied into the handler, since it is called later by the server.
    server->Instead<ZezGame::DailyPickSelectReq>([copies = copies, xp = xp](auto&, const auto&, auto& answer) {
      answer.TotalPlayerCount = copies;
      answer.TotalXp = xp;
    });
    Offer().IsDailyPickAble = true;
    OpenPick();
    Pick(100002);
    player.Tap("btn_Select");
    // The animation must come to an end and the popups close, whatever the figures say.
    ASSERT_TRUE(RunUntil([] { return UI().GetPopupCount() == 0; }, 30)) << copies << " copies, " << xp << " XP";
  }
}

TEST_F(DailyPickTest, CellsFollowTheFieldAndThoseOnTourCarryTheirFlags) {
  UserDeckInfo& deck = *User().team->GetCurrentDeck();
  // Moves the catcher from first to ninth in the batting order. The cell must stay first, as cells
  // go by position in the field, and only its number changes to 9.
  std::ranges::reverse(deck.battingOrder);
  OpenPick();
  ASSERT_THAT(Cells(), SizeIs(15));
  EXPECT_EQ(IdOf(Cells()[0]), deck.GetHitterIDFromDefence(DefencePosition::C));
  EXPECT_EQ(Cells()[0]->object->FindBelow("lb_Order")->Get<Label>()->text, "9");
  EXPECT_THAT(player.Texts(Cells()[8]->object), testing::Contains("DH"));
  EXPECT_EQ(IdOf(Cells()[9]), deck.pitcherOrderID[0]);
  EXPECT_EQ(IdOf(Cells()[14]), deck.pitcherRelayID[2]);
  EXPECT_TRUE(player.Sees("No players are on tour."));

  const auto& leagues = User().worldLeagueList;
  // The second league is set first, yet its cell must come second: the cells follow the order of
  // the leagues.
  leagues.at(1)->info->DispatchPlayers = {200001};
  leagues.at(0)->info->DispatchPlayers = {100001};
  Lobby().playerCardUpdate.Notify();
  const auto away = Cells("dispatchGrid");
  ASSERT_THAT(away, SizeIs(2));
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(IdOf(away[i]), leagues[i]->info->DispatchPlayers[0]);
    const Text nation = Tables().worldLeagueBasicTable.Get(leagues[i]->info->BasicId)->Nation;
    EXPECT_EQ(away[i]->object->FindBelow("tx_Nation")->Get<Texture>()->picture,
              CountriesFlags::LoadFlagTexture(nation));
  }
  EXPECT_FALSE(player.Sees("No players are on tour."));

  // With nobody left in the first league its cell goes, and the one that remains must be the other
  // card and not a leftover.
  leagues[0]->info->DispatchPlayers = {};
  Lobby().playerCardUpdate.Notify();
  EXPECT_THAT(Cells("dispatchGrid"), ElementsAre(testing::ResultOf(IdOf, 200001)));
}

TEST_F(DailyPickTest, AnEventShowsItsRate) {
  OpenPick();
  EXPECT_FALSE(player.Sees("XP x"));
  // A whole rate is written without decimals, a broken one with them. ElementsAre also demands
  // that the tag of the earlier rate is gone.
  for (const auto& [rate, tag] : {std::pair{2.0f, "XP x2"}, {1.5f, "XP x1.5"}}) {
    Offer().DailyPickRate = rate;
    Lobby().attendanceUpdate.Notify();
    EXPECT_THAT(player.Texts("eventObj"), ElementsAre(tag));
  }
}

}  // namespace
