// A match against the computer, and the base of every mode that one phone plays alone.
#pragma once

#include "match/rules/InGameRule.h"
#include "tables/CardEnums.h"

class SingleModeRule : public InGameRule {
 public:
  explicit SingleModeRule(BotDifficulty difficulty = BotDifficulty::Normal);

  void OnCatcherBall() override;

 protected:
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
};
