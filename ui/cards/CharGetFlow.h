// The show for a card that the account has just obtained: the card, its figure, and what the player is like.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class CardUI;
class CardUpStatListUI;
class Label;
class Sprite;
class Texture;
class UIModelView;
class UserPlayerData;

class CharGetFlow : public Screen {
 public:
  // Of several cards, present the next when this one's screen is gone.
  static Ref<CharGetFlow> Present(const UserPlayerData& card, Action<> closed = {});

  // Shows `before` until the animation's turning point. It works on copies of both.
  void SetFlow(const UserPlayerData& before, const UserPlayerData& current);

 private:
  void Fill(Layout& layout) override;
  bool OnBackKey() override;
  void OnDestroy() override;

  void Describe();
  void ShowAbility();
  void Animate(float progress);
  void ChangeEvent();
  void BackSkipClk();

  Ref<CardUI> playerCard;
  Ref<UIModelView> modelView;
  Ref<Label> lb_Name, lb_Rarity, lb_Story, lb_AbilityName;
  Ref<Texture> tx_Rarity;
  Ref<CardUpStatListUI> batterStatUI, pitcherStatUI;
  Ref<SceneObject> abilityObj, btn_Close;
  Ref<Sprite> sp_AbilityIcon, sp_AbilityFrame;
  Ref<Animator> animator;

  Ref<UserPlayerData> currentPlayer;
};
