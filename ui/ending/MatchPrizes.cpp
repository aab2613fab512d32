/*
 * Fills two panels from the league result, one with trophies, stars and gold and one with the
 * reward box; each Setting call reads the result afresh and makes its panel visible.
 */
#include "ui/ending/MatchPrizes.h"

#include "app/common/Items.h"
#include "app/common/Texts.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "ui/pairing/MatchFacts.h"

SCREEN(BattleGameEndMyReward, Screen, WIDGETS(addTrophy, addStar, addGold, addBonusGold))

void BattleGameEndMyReward::Setting() {
  const ZezBattle::GameEndResult& result = LeagueResult();
  object->Show();
  // A negative number brings its own sign, so -12 is shown as it is, while 12 becomes +12 and 0
  // becomes +0.
  addTrophy->text = Format(result.MyRewardTrophy < 0 ? "{0}" : "+{0}", result.MyRewardTrophy);
  if (result.MyRewardTrophy < 0) addTrophy->color = Common::WarningColor;
  addStar->text = ToText(result.MyRewardStar);
  addGold->text = Common::GetNumberFormat(result.MyRewardGold);
  addBonusGold->text =
      result.MyLeagueBonusGold > 0 ? "(+" + Common::GetNumberFormat(result.MyLeagueBonusGold) + ")" : "";
}

SCREEN(BattleMatchGetBox, Screen, WIDGETS(GetBox, SuperSurvivalReward, BoxTexture, BoxName))

void BattleMatchGetBox::Setting() {
  constexpr int SurvivalCycle = 4;
  const ZezBattle::GameEndResult& result = LeagueResult();
  SetVisible(true);
  GetBox->SetActive(bool(result.RewardBox));
  // The panel itself stays visible, with only the box part off. Going on would read the id of a
  // box that is not there.
  if (!result.RewardBox) return;
  const Zez::Item box(Zez::ItemType::RewardBox, result.RewardBox->BasicId, 1);
  BoxTexture->picture = Common::GetItemTexture(box);
  BoxName->text = Common::GetItemName(box);
  SuperSurvivalReward->SetActive(result.RewardBoxCycleGroupId == SurvivalCycle);
}
