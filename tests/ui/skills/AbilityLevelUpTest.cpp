// An ability rises by a level, or does not, by touches against the local server.
#include "core/ui/Open.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/SkillMessages.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/growth/CloverSelector.h"
#include "ui/skills/AbilityLevelUpUI.h"

namespace {

// Raises one ability through its popup and checks the level, the gold and the result shown. The
// fixture gives the server's account money, clovers and a card whose ability is active, then
// restarts so that the client has them before the popup opens. Card and Level look the card up at
// each call, so they hold after a restart too.
class AbilityLevelUpTest : public LobbyTest {
 protected:
  static constexpr int Batter = 100001;

  AbilityLevelUpTest() {
    OnServer([](LocalServer::Call& call) {
      Grant(call, {LocalServer::Gold(50'000), LocalServer::Clovers(9)});
      const auto card = call.account->Kept<LocalServer::Collection>()->Find(Batter);
      card->IsUniqueSkillActived = true;
      card->MissionProgress = 100;
    });
    RestartGame();
    Open<AbilityLevelUpUI>()->SetUI(Card());
    RunSeconds(0.5f);
  }

  static Ref<UserPlayerData> Card() { return User().team->GetPlayerData(Batter); }
  static int Level() { return Card()->GetUniqueSkill()->Level; }
  void LevelUp() {
    player.Tap("btn_Up");
    Settle();
    RunSeconds(2);
  }
};

TEST_F(AbilityLevelUpTest, GoldBuysALevelWithoutClovers) {
  const int64_t gold = User().money->GetTotalGold();
  // Read before the rise, because afterwards the next level is another one.
  const int price = Card()->GetNextUniqueSkill()->AbilityLevelUpGold;
  player.Tap("btn_Plus");
  // Nine clovers are owned, yet none is added here: gold alone is enough for this rise.
  EXPECT_EQ(player.Find<CloverSelector>("clovers")->useCloverNum, 0);
  LevelUp();
  EXPECT_EQ(Level(), 2);
  EXPECT_EQ(User().money->GetTotalGold(), gold - price);
  EXPECT_EQ(player.Find<Label>("lb_ResultLv")->text, "2");
  player.Tap("btn_ResultClose");
  RestartGame();
  EXPECT_EQ(Level(), 2);
}

TEST_F(AbilityLevelUpTest, AFailureIsShownAsOneAndKeepsTheLevel) {
  // The answer stays as it was made, without a success in it, and the client shows that as a
  // failure.
  server->Instead<ZezGame::UniqueSkillLevelUpReq>([](auto&, const auto&, ZezGame::UniqueSkillLevelUpRes&) {});
  LevelUp();
  EXPECT_EQ(Level(), 1);
  EXPECT_EQ(player.Find<Label>("lb_ResultLv")->text, "1");
  EXPECT_FALSE(player.Find("Burst")->IsShown());
}

}  // namespace
