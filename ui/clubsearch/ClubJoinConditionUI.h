// Whether a club takes whoever comes, or asks its managers first.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/ClubEnums.h"

class ClubJoinConditionUI : public Screen {
 public:
  void Setting(Zez::ClubJoinCondition condition);

  Zez::ClubJoinCondition joinCondition = Zez::ClubJoinCondition::Free;

 private:
  void Fill(Layout& layout) override;

  void Choose(Zez::ClubJoinCondition condition);
  void OnClickApproval() { Choose(Zez::ClubJoinCondition::Approval); }
  void OnClickFree() { Choose(Zez::ClubJoinCondition::Free); }

  Ref<SceneObject> approvalJoinBtnOff, freeJoinBtnOff;  // Mark the one that is chosen.
};
