// The line-up and its order, set by touches against the local server.
#include "core/ui/Open.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/WorldLeagueData.h"
#include "samples/players/SampleRoster.h"
#include "tests/ui/team/TeamTest.h"
#include "ui/team/BatOrderLineUpPop.h"
#include "ui/team/BestLineUp.h"

using Id = ZezGame::ProtocolId;

namespace {

class LineUpsTest : public TeamPageTest {
 protected:
  // Whether that place of the batters' tab shows that its player has changed.
  bool Shines(int place) const {
    // Searches the direct children by name. The part has to exist on each place asked about, as
    // the result is used without a check.
    const auto parts = Nth("batterLineUpCards", place)->Children();
    return (*std::ranges::find(parts, "changeEffObj", [](const auto& part) { return part->name; }))->IsShown();
  }
};

TEST_F(LineUpsTest, TwoBattersChangePlacesForGood) {
  const auto before = Deck()->battingOrder;
  OpenTeam();
  EXPECT_FALSE(Shines(0));
  Tap("btn_Change");
  Tap(Nth("changeBatterItems", 0));
  // With row 0 picked up, row 8 is marked as a possible partner. The second tap makes the exchange
  // and clears the mark.
  EXPECT_TRUE(Nth("changeEffectObj", 8)->IsShown());
  Tap(Nth("changeBatterItems", 8));
  EXPECT_FALSE(Nth("changeEffectObj", 8)->IsShown());
  // The path is needed because the page below has a btn_Change of its own.
  Tap("LineUpChangePopUpUI/btn_Change");

  auto after = before;
  std::swap(after[0], after[8]);
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(Deck()->battingOrder, after);
  // Just the two places that were exchanged shine, and the next update of the cards puts them out.
  EXPECT_TRUE(Shines(0) && Shines(8) && !Shines(1));
  Lobby().playerCardUpdate.Notify();
  EXPECT_FALSE(Shines(0));
  RestartGame();
  EXPECT_EQ(Deck()->battingOrder, after);
}

TEST_F(LineUpsTest, AnOrderThatIsTheOldOneAgainIsNotSent) {
  OpenTeam();
  Tap("btn_Change");
  // Taps work in pairs: 2 and 4 change places, 4 and 2 change back, and 6 is picked up and put
  // down. The order ends as it began, so the popup closes without a request.
  for (const int row : {2, 4, 4, 2, 6, 6}) Tap(Nth("changeBatterItems", row));
  Tap("LineUpChangePopUpUI/btn_Change");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(TimesHeard(Id::BatterLineUpChange), 0);
}

TEST_F(LineUpsTest, TheAutomaticLineUpsAreTheBestAndPressingAgainSendsNothing) {
  // The strengths before the change; the automatic line-up has to beat both.
  const int batting = User().team->GetBatterTeamOvr(*Deck()), pitching = User().team->GetPitcherTeamOvr(*Deck());
  OpenTeam();
  Tap("btn_Auto");
  // A new line-up may bring a new captain, and that message would cover the page for the next
  // taps.
  if (player.Sees("your new captain")) Tap("OKBtn");
  EXPECT_GT(User().team->GetBatterTeamOvr(*Deck()), batting);
  player.TapText("Pitchers");
  Tap("btn_Auto");
  EXPECT_GT(User().team->GetPitcherTeamOvr(*Deck()), pitching);
  const auto order = Deck()->battingOrder;

  // Both tabs already hold their best line-up, so pressing again must leave each count at 1.
  Tap("btn_Auto");
  player.TapText("Batters");
  Tap("btn_Auto");
  EXPECT_EQ(TimesHeard(Id::BatterLineUpChange), 1);
  EXPECT_EQ(TimesHeard(Id::PitcherLineUpChange), 1);
  RestartGame();
  EXPECT_EQ(Deck()->battingOrder, order);
}

TEST_F(LineUpsTest, ATiredPitcherIsNotMadeTheNextStarter) {
  const auto before = Deck()->pitcherOrderID;
  // The three starters take turns in a circle. If 2 is next, then 0 is the tired one and 1 the
  // rested one.
  const int next = Deck()->pitcherIndex, tired = (next + 1) % 3, rested = (next + 2) % 3;
  // Set on the client alone, so the refusal below comes from the client's own view of the pitcher.
  User().team->pitchers.Find(before[tired])->pitchAbleCount = 0;
  OpenTeam("Pitchers");
  Tap("btn_Change");
  Tap(Nth("startPitchers", next));
  Tap(Nth("startPitchers", tired));
  EXPECT_TRUE(player.Sees("too tired to start"));
  Tap("OKBtn");

  // The refusal left the next starter picked up, so this tap completes an exchange with the rested
  // one. The tired pitcher is then picked up and let go again, which is why he keeps his place at
  // the end.
  Tap(Nth("startPitchers", rested));
  Tap(Nth("startPitchers", tired));
  Tap(Nth("relayPitchers", 0));  // Lets go of the starter.
  Tap(Nth("relayPitchers", 2));
  Tap("PitcherOrderChangePopUpUI/btn_Change");
  EXPECT_EQ(Deck()->GetStartingPitcherBasicID(), before[rested]);
  RestartGame();
  EXPECT_EQ(Deck()->pitcherOrderID[next], before[rested]);
  EXPECT_EQ(Deck()->pitcherOrderID[tired], before[tired]);
}

TEST_F(LineUpsTest, AClubsRosterTakesTheOrderWithoutTheServer) {
  SampleRoster();
  const int second = ConfrontationTeamManager::GetBatter(1)->BasicId;
  int told = 0;
  // In this mode the popup works on the club's roster and reports through the callback, which must
  // come once, with no line-up request to the server.
  Open<BatOrderLineUpPop>()->Init(true, {Nobody, [&] { ++told; }});
  RunFrames(30);
  Tap(Nth("changeBatterItems", 0));
  Tap(Nth("changeBatterItems", 1));
  Tap("btn_Change");
  EXPECT_EQ(told, 1);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  // The second batter now leads, so the roster itself took the new order.
  EXPECT_EQ(ConfrontationTeamManager::GetBatter(0)->BasicId, second);
  EXPECT_EQ(TimesHeard(Id::BatterLineUpChange), 0);
}

TEST_F(LineUpsTest, NobodyPlaysWhoIsAwayAndNoPlaceStaysEmpty) {
  UserTeamData& team = *User().team;
  const auto best = BestBatters(team);
  ASSERT_TRUE(best);
  for (int place = 0; place < 8; ++place) {
    // Places count from 0 and positions from 1, so place 0 needs position 1 and place 7 position
    // 8. The plus turns the position into a number for the comparison.
    EXPECT_EQ(+team.GetPlayerData(best->defence[place])->cardPosition, place + 1);
  }
  const Ref<WorldLeagueData> abroad = User().worldLeagueList.at(0);
  abroad->info->State = Zez::WorldLeagueState::Dispatching;
  // A player who has been sent abroad must drop out of the best line-up, even if he was the first
  // choice.
  abroad->info->DispatchPlayers = {best->defence[0]};
  EXPECT_EQ(std::ranges::count(BestBatters(team)->order, best->defence[0]), 0);

  for (const auto& card : team.AllPlayers()) {
    // At level 0 a card can't be chosen. Without a catcher or a reliever the search gives no
    // line-up at all, not one with a gap.
    if (card->cardPosition == DefencePosition::C || card->positionType == PositionType::RP) card->SetLevel(0);
  }
  EXPECT_FALSE(BestBatters(team));
  EXPECT_FALSE(BestPitchers(team));
}

// Half of the full stamina, rounded up, is enough for the turn after the next.
TEST_F(LineUpsTest, TheRotationFollowsTheRest) {
  UserTeamData& team = *User().team;
  const auto rested = BestPitchers(team);
  const int next = Deck()->pitcherIndex, second = (next + 1) % 3, third = (next + 2) % 3;
  const auto ace = team.pitchers.Find(rested->start[next]);
  // Rounded up: with a full count of 25 this is 13, which is enough for the second turn, while 12
  // after the decrement puts him third. With 24 the limit is 12.
  ace->pitchAbleCount = (ace->GetBallCountMax() + 1) / 2;
  EXPECT_EQ(BestPitchers(team)->start[second], ace->basicId);
  --ace->pitchAbleCount;
  EXPECT_EQ(BestPitchers(team)->start[third], ace->basicId);
}

TEST_F(LineUpsTest, WhileNoStarterIsRestedTheNextOneStaysAndTheOthersAreChosen) {
  const auto starters = Deck()->pitcherOrderID, relievers = Deck()->pitcherRelayID;
  // With nobody rested there is no better choice for the next start, so that place must stay,
  // while the relievers are still rearranged.
  for (const auto& pitcher : User().team->pitchers.Values()) pitcher->pitchAbleCount = 0;
  OpenTeam("Pitchers");
  Tap("btn_Auto");
  const int next = Deck()->pitcherIndex, second = (next + 1) % 3;
  EXPECT_EQ(Deck()->pitcherOrderID[next], starters[next]);
  EXPECT_NE(Deck()->pitcherRelayID, relievers);

  const int rested = Deck()->pitcherOrderID[second];
  // Now one starter is rested, and the same button has to move him from the second turn to the
  // next.
  User().team->pitchers.Find(rested)->pitchAbleCount = 99;
  Tap("btn_Auto");
  EXPECT_EQ(Deck()->GetStartingPitcherBasicID(), rested);
}

}  // namespace
