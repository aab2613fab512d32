/*
 * Presses play with a starting pitcher who lacks stamina and checks the offer to restore it for
 * gems. The shortage and the gems are set on the server, so each test begins with a restart. Until
 * the stamina is paid for, no search may reach the server.
 */
#include "localserver/rules/Belongings.h"
#include "model/team/UserTeamData.h"
#include "tests/ui/league/LeagueTest.h"
#include "ui/league/PitcherRecoverPop.h"

namespace {

class TiredStarterTest : public LeagueTest {
 protected:
  static Ref<UserPitcherData> Starter() { return User().team->GetCurrentStartPitcher(); }

  // The client only names the starter; his pitches are taken from the matching card on the server.
  void PressPlayWith(int pitchesMissing, int gems) {
    OpenThePageAfter([&](LocalServer::Call& call) {
      const auto cards = call.account->Kept<LocalServer::Collection>();
      cards->Find(Starter()->basicId).As<Zez::Pitcher>()->PitchingCount -= pitchesMissing;
      call.account->Wallet->FreeGem = gems;
    });
    Tap("btnPlayball");
  }
};

TEST_F(TiredStarterTest, TheLastGemsRestoreTheStaminaAndThenTheSearchStarts) {
  // Seven missing pitches cost seven gems, so this wallet is just enough and ends at zero.
  PressPlayWith(7, 7);
  EXPECT_TRUE(player.Sees("too tired"));
  EXPECT_EQ(TextIn("lb_gem"), "7");
  EXPECT_FALSE(IsShown("dimObj"));
  EXPECT_EQ(TimesHeard(Id::BattleConnect), 0);

  Tap("btn_Charge");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_EQ(OwnGems(), 0);
  EXPECT_TRUE(Starter()->StartAbleFromBallCount());

  RestartGame();
  OpenThePage();
  EXPECT_EQ(OwnGems(), 0);
  Tap("btnPlayball");
  EXPECT_FALSE(UI().GetPopupComponent<PitcherRecoverPop>());
  EXPECT_EQ(TimesHeard(Id::BattleConnect), 1);
}

TEST_F(TiredStarterTest, AGemTooFewOrARefusalLeavesTheOfferOpen) {
  PressPlayWith(7, 6);
  EXPECT_TRUE(IsShown("dimObj"));
  Tap("btn_Charge");
  EXPECT_EQ(UI().GetPopupCount(), 2);
  EXPECT_EQ(TimesHeard(Id::PitcherBallRecover), 0);
  player.Back();

  // Only the client believes in the seventh gem. The request now goes out, and the server, which
  // still counts six, refuses it.
  User().money->currentMoney->FreeGem = 7;
  Tap("btn_Charge");
  EXPECT_TRUE(player.Sees("afford to restore stamina"));
  player.Back();
  EXPECT_TRUE(UI().GetPopupComponent<PitcherRecoverPop>());
  EXPECT_FALSE(Starter()->StartAbleFromBallCount());
}

}  // namespace
