// The show for a card that the account has just obtained: the card, its figure, and what the player is like.
#pragma once

#include "ui/cards/CardShow.h"

class CardAboutUI;
class CardUI;
class UIModelView;
class UserPlayerData;

class CharGetFlow : public CardShow {
 public:
  // Of several cards, present the next when this one's screen is gone.
  static Ref<CharGetFlow> Present(const UserPlayerData& card, Action<> closed = {});

  // Shows `before` until the animation's turning point. It works on copies of both.
  void SetFlow(const UserPlayerData& before, const UserPlayerData& current);

 private:
  void Fill(Layout& layout) override;
  void Animate(float progress) override;
  void DoSkipped() override { ChangeEvent(); }
  void ChangeEvent();

  Ref<CardUI> playerCard;
  Ref<UIModelView> modelView;
  Ref<CardAboutUI> about;

  Ref<UserPlayerData> currentPlayer;
};
