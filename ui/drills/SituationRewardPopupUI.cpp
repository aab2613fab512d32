/*
 * Spells out the rewards of today's drill, filled once in OnCreate: the positions, and for each
 * row the team's difficulty, its piece count and the chance of each star.
 */
#include "ui/drills/SituationRewardPopupUI.h"

#include "core/common/Maths.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/SituationTrainingTables.h"
#include "ui/drills/Drills.h"

SCREEN(SituationRewardPopupUI, Screen, WIDGETS(title, desc, line, items))
SCREEN_PATH(SituationRewardPopupUI, "UI/Prefabs/drills/SituationRewardPopupUI")

void SituationRewardPopupUI::SituationRewardItemUI::Fill(Layout& layout) {
  WIDGETS(difficulty, rate)
  OPTIONAL(rewardCount)
}

void SituationRewardPopupUI::SituationRewardItemUI::Setting(const SituationTrainingTeamData& opponent) const {
  difficulty->text = Drills::StepName(opponent.info->Difficulty);
  if (rewardCount) rewardCount->text = Format("x{0}", opponent.info->RewardCount);
  // The number of labels decides how many chances are read, so RewardProbabilities needs at least
  // that many. Chances are fractions: 0.25 becomes 25%.
  for (int i = 0; i < std::ssize(rate); ++i) {
    rate[i]->text = Format("{0}%", Common::RoundToInt(opponent.info->RewardProbabilities[i] * 100));
  }
}

void SituationRewardPopupUI::OnCreate() {
  const QuintaroTable::SituationTrainingBasic& drill = Drills::Today();
  title->text = TextOf(SysMessageType(drill.SituationTrainingName));
  desc->text = TextOf(SysMessageType(drill.SituationTrainingDesc));
  line.Setting(drill);
  // Row i belongs to team i of the offer, which must have a team for each row.
  for (int i = 0; i < std::ssize(items); ++i) items[i].Setting(*Drills::Offer().teams.at(i));
}
