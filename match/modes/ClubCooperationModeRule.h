// A club's co-op match: a whole ninth inning against one of the event's teams, by the event's rules.
#pragma once

#include "match/rules/SingleModeRule.h"

namespace ZezGame {
struct ClubCooperationEnterRes;
}

class ClubCooperationModeRule : public SingleModeRule {
 public:
  // Sets up the match that the server has opened, against the team that Game().clubCooperationInGame names.
  static void ClubCooperationDataSetting(const ZezGame::ClubCooperationEnterRes& answer);

  ClubCooperationModeRule();

 private:
  Ref<InGameStateBase> GetPreview() override;
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
  Ref<InGameStateBase> GetResultView() override;
};
