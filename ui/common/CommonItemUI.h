// Anything that can be owned, on its slot and with its count. It is 160 units square:
//
//   <use layout="UI/Prefabs/common/CommonItem" name="reward" scale="0.6"/>
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class CardUI;
class Label;
class Sprite;
class StarGradeUI;
class Texture;

class CommonItemUI : public Screen {
 public:
  ENUM_IN_CLASS(E_BACKTYPE, int32_t, NORMAL, ACHIEVE, NONE, MAX)

  static Ref<CommonItemUI> CreateItemUI(const Ref<SceneObject>& parent);
  static bool IsCardType(Zez::ItemType type);
  static bool IsBoxSizeType(Zez::ItemType type);

  // A count below 1 is not shown.
  void SetItem(const Zez::Item& item);
  void SetItem(Zez::ItemType type, int basicID, int count = 1) { SetItem(Zez::Item(type, basicID, count)); }

  // Both hold until the next item.
  void SetItemCountEnable(bool enable) { CountObject->SetActive(enable); }
  void StarGradeViewable(bool flag, int grade);

  void BonusUISet(bool enable);
  void SetBack(std::string spriteName);  // Of the NORMAL back.
  void SetBackObj(E_BACKTYPE backType);
  Ref<CardUI> GetCardUI();

 private:
  void Fill(Layout& layout) override;

  void SetStarGrade(const Zez::Item& item);

  Ref<SceneObject> cardPlace;
  Ref<CardUI> cardUI;  // Made when it is first needed: most slots never show a card.
  Ref<Texture> tx_Item, tx_Box;
  Ref<Label> lb_Count;
  Ref<SceneObject> CountObject, bonusObj;
  Ref<StarGradeUI> starGrade;
  Ref<Sprite> sp_Back;
  std::vector<Ref<SceneObject>> backObjs;
};
