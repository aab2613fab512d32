/*
 * Keeps the drill's goal and progress up to date by reading the match rule anew in OnFrame, and
 * lets ShowEnd put an animated mark in place of the counter.
 */
#include "ui/drills/SituationBottom.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/modes/StModeRule.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/SituationTrainingTables.h"

SCREEN(SituationBottom, Screen, WIDGETS(lb_Desc, lb_Progress, clearAnim, countObj))

void SituationBottom::OnFrame() {
  const QuintaroTable::SituationTrainingBasic& drill = **StModeRule::trainingBasic;
  SysMessageType goal{};
  // The message is found by name: ClearType 2 looks for SituationTraining_ClearType_2. A type
  // without a message leaves both labels empty.
  const bool isKnown = FromText(Format("SituationTraining_ClearType_{0}", drill.ClearType), goal);
  lb_Desc->text = isKnown ? Format(TextOf(goal), drill.ClearTypeValue) : "";
  lb_Progress->text = isKnown ? Format("{0}/{1}", StModeRule::GetCurrentProgress(), drill.ClearTypeValue) : "";
}

void SituationBottom::ShowEnd(bool isCleared) {
  countObj->Hide();
  clearAnim->object->Show();
  clearAnim->Play(isCleared ? "SituationTrainingResultIconAni" : "SituationTrainingResultIconFail");
}
