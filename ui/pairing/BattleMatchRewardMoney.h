// The gold that a league match is played for, which afterwards flies to those who have won it.
#pragma once

#include <array>
#include <string>

#include "engine/scene/Screen.h"

class BattleMatchUser;
class Label;
class Texture;

class BattleMatchRewardMoney : public Screen {
 public:
  void Init(int value, const std::string& rewardTitle);
  // By the match's result. The player's card comes first.
  void Reward(const std::array<Ref<BattleMatchUser>, 2>& cards);

 private:
  void Fill(Layout& layout) override;

  void ShowLeagueBonus();

  Ref<Label> title, money, leagueBonus;
  Ref<SceneObject> amount;  // A table of the coin and the figure.
  Ref<SceneObject> myLeague;
  Ref<Texture> leagueIcon;
};
