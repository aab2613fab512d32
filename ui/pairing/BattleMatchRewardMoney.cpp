/*
 * Shows the stake before a match and shares out the coins after it. Init writes the amount and
 * hides the league bonus; Reward reads the finished match's result, so it must not run earlier,
 * and sends coins from here to each winning card.
 */
#include "ui/pairing/BattleMatchRewardMoney.h"

#include "app/common/Emblems.h"
#include "app/common/Texts.h"
#include "app/global/ScreenEffects.h"
#include "core/pools/GlobalGoPool.h"
#include "core/ui/UIManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/control/Feel.h"
#include "tables/SysMessageTable.h"
#include "ui/pairing/BattleMatchUser.h"
#include "ui/pairing/MatchFacts.h"

namespace {

constexpr int CoinsOfAMatch = 30;  // Shared as the gold is.
constexpr float CoinScale = 0.7f;

}  // namespace

SCREEN(BattleMatchRewardMoney, Screen, WIDGETS(title, money, amount, myLeague, leagueBonus, leagueIcon))

void BattleMatchRewardMoney::Init(int value, const std::string& rewardTitle) {
  title->text = rewardTitle;
  money->text = Common::GetNumberFormat(value);
  amount->Reshow();
  myLeague->Hide();
}

void BattleMatchRewardMoney::Reward(const std::array<Ref<BattleMatchUser>, 2>& cards) {
  // A negative reward counts as none, and the sum is kept in 64 bits so that two large rewards
  // cannot overflow it.
  const auto gold = [](int64_t won) { return std::clamp<int64_t>(won, 0, INT32_MAX); };
  const std::array won{gold(LeagueResult().MyRewardGold), gold(LeagueResult().OtherRewardGold)};
  const int64_t total = won[0] + won[1];
  for (size_t side = 0; side < won.size(); ++side) {
    // This also keeps the division below from a total of 0, as both sides are skipped then.
    if (won[side] == 0) continue;
    // Coins are split by share and rounded down: 300 and 100 gold give 22 and 7 of the 30.
    ScreenEffects::Current().globalGoPool->goldBooms->MakeEffect(
        object->WorldPosition(), cards[side]->GetGoldPosition(), {},
        static_cast<int>(won[side] * CoinsOfAMatch / total), UIManager::Instance()->effectTopPanel, CoinScale);
  }
  if (total > 0) PlayEffect("Effect_Gold");
  myLeague->Hide();
  if (LeagueResult().MyLeagueBonusGold > 0) ShowLeagueBonus();
}

void BattleMatchRewardMoney::ShowLeagueBonus() {
  const std::string percent = GradeBonusPercent();
  // Without a bonus for the grade the line stays hidden, as Reward has left it.
  if (percent.empty()) return;
  leagueBonus->text = Format(TextOf(SysMessageType::Ranking_MyLeagueBonusGoldVolum), percent) + "%";
  leagueIcon->picture = GradeBonusEmblem();
  myLeague->Show();
}
