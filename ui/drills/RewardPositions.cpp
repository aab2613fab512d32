/*
 * Shows which positions a drill rewards by switching on one of three pictures, and puts icons into
 * the default one for reward types that name two positions.
 */
#include "ui/drills/RewardPositions.h"

#include "app/common/Cards.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Sprite.h"
#include "tables/Positions.h"

void RewardPositions::Fill(Layout& layout) { WIDGETS(defaultLine, centerLine, cornerLine, position1, position2) }

void RewardPositions::Setting(const QuintaroTable::SituationTrainingBasic& drill) const {
  using enum SituationTrainingRewardType;
  const auto type = SituationTrainingRewardType(drill.RewardType);
  const bool isLine = type == Reward_Position_CenterLine || type == Reward_Position_CornerLine;
  centerLine->SetActive(type == Reward_Position_CenterLine);
  cornerLine->SetActive(type == Reward_Position_CornerLine);
  defaultLine->SetActive(!isLine);
  const auto pair = Common::GetPositionTypes(type);
  // A line needs no icons, and with fewer than two positions pair[1] would not exist, so both
  // icons keep the images they had.
  if (isLine || pair.size() < 2) return;
  position1->image = Common::GetPositionIcon(pair[0]);
  position2->image = Common::GetPositionIcon(pair[1]);
}
