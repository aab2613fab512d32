/*
 * Shows how a promotion ended: the stats, the range of skill grades that a success brings, and the
 * star effect. StarAniStart runs as an event of the layout, or from DoSkipped when the show is
 * skipped.
 */
#include "ui/growth/CardPromoteFlow.h"

#include "engine/base/Format.h"
#include "engine/world/Animator.h"
#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillOperationTables.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/common/StarGradeUI.h"

SCREEN(CardPromoteFlow, GrowthFlow,
  WIDGETS(starAnimator, stars, skillMinStars, skillMaxStars, skillDescObj)
  EVENTS(StarAniStart))
SCREEN_PATH(CardPromoteFlow, "UI/Prefabs/growth/CardPromote")

void CardPromoteFlow::Present() {
  StatList()->SetUpgradeStats(*upPlayer, *beforePlayer);
  skillDescObj->SetActive(resultSuccess);
  if (!resultSuccess) return;
  const auto skills = Tables().skillOperatePlayerSkillGetTable.GetDataFromGrade(upPlayer->star);
  skillMinStars->SetStar(skills->SkillStarGradeMin);
  skillMaxStars->SetStar(skills->SkillStarGradeMax);
}

void CardPromoteFlow::DoSkipped() {
  // The base gives the result's motion and sound. The stars are started here as well, or a skipped
  // show could end without them.
  GrowthFlow::DoSkipped();
  StarAniStart();
}

void CardPromoteFlow::StarAniStart() {
  starAnimator->object->Show();
  stars->SetStar(upPlayer->star);
  // A success that leads to 3 stars plays StarEffect_3, while a failure has one state for every
  // grade.
  starAnimator->Play(resultSuccess ? Format("StarEffect_{0}", upPlayer->star) : "StarEffect_Fail");
}
