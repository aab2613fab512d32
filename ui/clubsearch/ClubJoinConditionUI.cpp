#include "ui/clubsearch/ClubJoinConditionUI.h"

#include "core/AudioManager.h"

SCREEN(ClubJoinConditionUI, Screen,
  WIDGETS(approvalJoinBtnOff, freeJoinBtnOff)
  EVENTS(OnClickApproval, OnClickFree))

void ClubJoinConditionUI::Setting(Zez::ClubJoinCondition condition) {
  joinCondition = condition;
  approvalJoinBtnOff->SetActive(condition == Zez::ClubJoinCondition::Approval);
  freeJoinBtnOff->SetActive(condition != Zez::ClubJoinCondition::Approval);
}

void ClubJoinConditionUI::Choose(Zez::ClubJoinCondition condition) {
  AudioManager::Instance()->PlayUIConfirmClk();
  Setting(condition);
}
