/*
 * Fills a popup about one inventory entry and runs the caller's action on OK. The button's text
 * follows the same split as InventoryPop::UseItem: mails open, certain tickets are used or lead
 * elsewhere, and the rest merely confirm. A type that gains an action there needs its text here
 * too.
 */
#include "ui/inventory/ItemInfoPop.h"

#include "app/common/ItemTexts.h"
#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/common/StarGradeUI.h"

using Zez::ItemType;

namespace {

// Where it was won; what is in it depends on that.
std::string ClassOfOrigin(const InventoryData& entry) {
  const ItemType type = entry.GetItemData().Type;
  const bool comesFromClass = type == ItemType::RewardBox || type == ItemType::RewardCard;
  // Other types, and a class number of 0 or less, give an empty text, which makes SetItemPopup
  // hide the line.
  return comesFromClass && +entry.GetClassID() > 0 ? SysMessageTableHelper::GetClass(+entry.GetClassID()) : "";
}

SysMessageType ButtonOf(const InventoryData& entry) {
  // Mail is tested first, so a ticket that lies in a mail reads Common_Open, not Common_Use.
  if (entry.mailItem) return SysMessageType::Common_Open;
  switch (entry.GetItemData().Type) {
    case ItemType::POMTicket:
    case ItemType::SituationTrainingTicket: return SysMessageType::Common_Use;
    case ItemType::QuickDeliveryTicket: return SysMessageType::Item_GotoDirect;
    default: return SysMessageType::Common_Confirm;
  }
}

}  // namespace

SCREEN(ItemInfoPop, Screen,
  WIDGETS(lb_Title, lb_Count, lb_Info1, lb_Info2, lb_Btn, tx_Icon, starUI)
  EVENTS(OnClickOk))
SCREEN_PATH(ItemInfoPop, "UI/Prefabs/inventory/ItemInfoPopupUI")

void ItemInfoPop::SetItemPopup(const InventoryData& invenItem, const Action<>& call) {
  okCall = call;
  const Zez::Item& item = invenItem.GetItemData();
  const Common::ItemAbout about = Common::AboutItem(item, invenItem.mailItem ? invenItem.mailItem->CardKind : 0);
  // The class of origin is only a fallback for items that have no kind of their own.
  const std::string kind = about.kind.empty() ? ClassOfOrigin(invenItem) : about.kind;
  lb_Title->text = Common::GetItemName(item);
  lb_Count->text = Format("{0} {1}", TextOf(SysMessageType::Common_Volumcolon), item.Count);
  tx_Icon->picture = Common::GetItemTexture(item);
  lb_Info1->text = kind;
  lb_Info1->object->Parent()->SetActive(!kind.empty());
  lb_Info2->text = about.text;
  lb_Btn->text = TextOf(ButtonOf(invenItem));

  starUI->object->SetActive(item.Type == ItemType::StarPiece);
  // The lookup stays behind the type test because BasicId is a key of this table only for star
  // pieces.
  if (item.Type == ItemType::StarPiece) starUI->SetStar(Tables().starPieceTable[item.BasicId]->StarGrade);
}

void ItemInfoPop::OnClickOk() {
  okCall();
  object->Destroy();
}
