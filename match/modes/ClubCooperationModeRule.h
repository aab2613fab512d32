// A club's co-op match: a whole ninth inning against one of the event's teams, by the event's rules.
#pragma once

#include "match/rules/SingleModeRule.h"

class ClubCooperationModeRule : public SingleModeRule {
 public:
  ClubCooperationModeRule();

 private:
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
  Ref<InGameStateBase> GetResultView() override;
};
