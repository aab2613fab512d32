// Shows what fed cards have brought: XP, perhaps with a bonus, and new copies.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Animator;
class CardUI;
class Label;
class Texture;
class UIModelView;
class UserPlayerData;

namespace ZezGame {
struct PlayerXpFillRes;
}

class XpChargeFlow : public Screen {
 public:
  void SetFlow(const UserPlayerData& before, const Ref<UserPlayerData>& after, const ZezGame::PlayerXpFillRes& res);

 private:
  void Fill(Layout& layout) override;

  void Animate(const ZezGame::PlayerXpFillRes& res);
  void WinAniStart();

  Ref<UIModelView> modelView;
  Ref<Texture> tx_Card, tx_GreateChar, tx_SuperChar;
  Ref<Label> lb_GetCardNum, lb_GetXp, lb_Name, lb_GreateBonus, lb_SuperBonus;
  Ref<CardUI> cardUI;
  Ref<Animator> anim;
};
