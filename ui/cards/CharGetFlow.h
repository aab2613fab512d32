// The show for a card that the account has just obtained: the card, its figure, and what the player is like.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class CardAboutUI;
class CardUI;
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

  void Animate(float progress);
  void ChangeEvent();
  void BackSkipClk();

  Ref<CardUI> playerCard;
  Ref<UIModelView> modelView;
  Ref<CardAboutUI> about;
  Ref<SceneObject> btn_Close;
  Ref<Animator> animator;

  Ref<UserPlayerData> currentPlayer;
};
