// Introduces a card that the player has not met yet: name, story, stats and ability. It is 660 by 690 units:
//
//   <use layout="UI/Prefabs/cards/CardAboutUI" name="about"/>
#pragma once

#include "engine/scene/Screen.h"

class CardUpStatListUI;
class Label;
class Sprite;
class Texture;
class UserPlayerData;

class CardAboutUI : public Screen {
 public:
  void Setting(const UserPlayerData& card);

 private:
  void Fill(Layout& layout) override;

  void ShowAbility(const UserPlayerData& card);

  Ref<Label> lb_Name, lb_Rarity, lb_Story, lb_AbilityName;
  Ref<Texture> tx_Rarity;
  Ref<CardUpStatListUI> batterStatUI, pitcherStatUI;
  bool isPlain = false;  // Without the rarity, and without gold for high values.
  Ref<SceneObject> abilityObj;
  Ref<Sprite> sp_AbilityIcon, sp_AbilityFrame;
};
