// The hub where a card grows: levels, upgrades, stars, new bonus stats and XP.
#pragma once

#include "engine/scene/Screen.h"

class CardUI;
class GrowthLvUP;
class GrowthUpgrade;
class Label;
class UIModelView;
class UserPlayerData;
class WidgetTable;

class GrowthPop : public Screen {
 public:
  // The card is the account's own. `changed` runs whenever it has grown.
  void SetPopup(const Ref<UserPlayerData>& playerData, Action<Ref<UserPlayerData>> changed);

 private:
  void Fill(Layout& layout) override;

  void UpdateUI();
  void HelpClk();
  void ChargeClk();
  void InfoClk();
  void PromoteClk();
  void ResetClk();

  Ref<UIModelView> modelView;
  Ref<Label> lb_Name;
  Ref<CardUI> playerCard;
  Ref<GrowthLvUP> lvupPage;
  Ref<GrowthUpgrade> upgradePage;
  Ref<WidgetTable> buttonGrid;
  Ref<SceneObject> btn_Promote, btn_Reset, promoteNewIcon;

  Ref<UserPlayerData> player;
  Action<Ref<UserPlayerData>> updatePlayerCall;
};
