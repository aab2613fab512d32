/*
 * Draws one item in a slot as a card, a box-sized picture or an ordinary one. SetItem shows one of
 * the three, hides the others and sets the stars and the count afresh, so a slot can be used again
 * for another item. The bonus mark and the back are set apart from it and stay as they were.
 */
#include "ui/common/CommonItemUI.h"

#include "app/common/Items.h"
#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardUI.h"
#include "ui/common/StarGradeUI.h"

SCREEN(CommonItemUI, Screen,
  WIDGETS(cardPlace, tx_Item, tx_Box, lb_Count, CountObject, starGrade, sp_Back, backObjs)
  OPTIONAL(bonusObj))
SCREEN_PATH(CommonItemUI, "UI/Prefabs/common/CommonItem")

Ref<CommonItemUI> CommonItemUI::CreateItemUI(const Ref<SceneObject>& parent) {
  return ResourceManager::CreateSceneObject(ComponentKinds::PathOf(typeid(CommonItemUI)), parent, false)
      ->Get<CommonItemUI>();
}

bool CommonItemUI::IsCardType(Zez::ItemType type) {
  return type == Zez::ItemType::Batter || type == Zez::ItemType::Pitcher;
}

bool CommonItemUI::IsBoxSizeType(Zez::ItemType type) {
  return type == Zez::ItemType::Uniform || type == Zez::ItemType::RewardBox || type == Zez::ItemType::ShopBox;
}

void CommonItemUI::SetItem(const Zez::Item& item) {
  const bool isCard = IsCardType(item.Type), isBox = IsBoxSizeType(item.Type);
  // No type is both card and box, so exactly one of these three is active.
  cardPlace->SetActive(isCard);
  tx_Box->object->SetActive(isBox);
  tx_Item->object->SetActive(!isCard && !isBox);
  if (isCard) {
    GetCardUI()->SetItem(item);
  } else {
    (isBox ? tx_Box : tx_Item)->picture = Common::GetItemTexture(item);
  }
  SetStarGrade(item);
  SetItemCountEnable(item.Count > 0);
  // A count of 3 reads "x3". At 0 the text is cleared too, so showing the count again by
  // SetItemCountEnable brings back no old number.
  lb_Count->text = item.Count > 0 ? Format("x{0}", item.Count) : "";
}

Ref<CardUI> CommonItemUI::GetCardUI() {
  // Made once and kept. For other items cardPlace is merely hidden, and the next card reuses it.
  if (!cardUI) cardUI = CardUI::Create(cardPlace);
  return cardUI;
}

void CommonItemUI::SetStarGrade(const Zez::Item& item) {
  // Only a star piece has its row looked up. Other items, or a null row, hide the stars.
  const auto piece = item.Type == Zez::ItemType::StarPiece ? Tables().starPieceTable[item.BasicId] : nullptr;
  StarGradeViewable(bool(piece), piece ? piece->StarGrade : 0);
}

void CommonItemUI::StarGradeViewable(bool flag, int grade) {
  starGrade->object->SetActive(flag);
  if (flag) starGrade->SetStar(grade);
}

void CommonItemUI::BonusUISet(bool enable) {
  if (bonusObj) bonusObj->SetActive(enable);
}

void CommonItemUI::SetBack(std::string spriteName) { sp_Back->image = std::move(spriteName); }

void CommonItemUI::SetBackObj(E_BACKTYPE backType) {
  // The back's number is its index here. A number with no object of its own hides them all.
  for (int i = 0; i < std::ssize(backObjs); ++i) backObjs[i]->SetActive(i == +backType);
}
