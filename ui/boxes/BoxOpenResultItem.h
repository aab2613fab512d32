// One thing out of a box: face down in the colour of its rarity, until it is turned.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"
#include "tables/CardEnums.h"

class Animator;
class CardUI;
class CommonItemUI;
class Label;
class Sprite;
class StarGradeUI;
class Texture;
class UIWidgetColorSet;
class UserPlayerData;

class BoxOpenResultItem : public Screen {
 public:
  // The account has the item already.
  void SetItem(const Ref<Zez::Item>& item, Action<> call);
  void Open();

  Rarity rarity = Rarity::Normal;
  Ref<UserPlayerData> playerData;  // Absent for all but a card that the account holds.
  bool isOpen = false;
  bool isOpenEnd = false;  // It has turned, and its copies are counted.

 private:
  void Fill(Layout& layout) override;

  void ShowCard(const Ref<UserPlayerData>& card);
  Sequence Co_CountCopies();
  void ListClk() { clkCall(); }
  // The animation's, as the cell stands on its edge.
  void BackTextureSet();
  void EffectSet();

  Ref<Animator> anim;
  std::vector<Ref<UIWidgetColorSet>> rarityColors;
  Ref<Sprite> sp_Position;
  Ref<SceneObject> pieceUIObj;
  Ref<StarGradeUI> starUI;
  Ref<Texture> tx_Back;  // The frame of what is no card.
  Ref<CardUI> cardUI;
  Ref<CommonItemUI> itemUI;
  Ref<Label> lb_playerCount, lb_Name;
  std::vector<Ref<SceneObject>> effects;  // From Minor to Legend.

  Ref<Zez::Item> itemData;
  Action<> clkCall;
};
