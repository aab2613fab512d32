// The restless player seldom strays as far as the end of a league match, so here it is led into one.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "tests/support/restless/RestlessPlayer.h"
#include "ui/ending/BattleGameEndUI.h"

namespace {

TEST(RestlessInTheLeague, GetsHomeFromTheEndOfAMatch) {
  int ends = 0;
  for (int seed : Runs(1, 40)) {
    bool hasEnded = false;
    auto atEachTouch = [&] {
      if (!UIManager::IsValidInstance()) return;
      const Ref<UIManager> ui = UIManager::Instance();
      if (ui->popupTrans->GetBelow<BattleGameEndUI>()) hasEnded = true;
      if (hasEnded || !LobbyController::Instance() || ui->GetPopupCount() > 0) return;
      if (ScreenFadeManager::Instance()->IsFadeEnd()) Open<BattleMatchUI>()->SetMatching();
    };
    auto lead = [&](Launch&) { TouchRouter::Current().pressed.Add({Nobody, atEachTouch}); };
    // The veteran's next win is a rise in class.
    const Stage::Account account = seed % 2 == 0 ? Stage::Account::Veteran : Stage::Account::New;
    RestlessPlayer player({.seed = seed, .account = account, .calm = true, .atEachStart = lead});
    EXPECT_EQ(player.Play(150), "");
    ends += hasEnded;
  }
  EXPECT_GT(ends, 0);
}

}  // namespace
