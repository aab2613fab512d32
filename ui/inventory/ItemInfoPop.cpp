#include "ui/inventory/ItemInfoPop.h"

#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/economy/ConsumableTables.h"
#include "tables/economy/RewardCardTables.h"
#include "ui/common/StarGradeUI.h"

using Zez::ItemType;

namespace {

struct ItemAbout {
  std::string kind, text;  // Each may be empty.
};

ItemAbout AboutPack(const Zez::Item& pack, int players) {
  const auto rarity = Tables().rewardCardBasicTable.GetData(pack.BasicId)->Rarity;
  if (rarity == Zez::Rarity::None) return {{}, Format(TextOf(SysMessageType::Reward_CardOpen_AllClass), players)};
  const std::string name = SysMessageTableHelper::GetRarity(Rarity(+rarity));
  return {{}, Format(TextOf(SysMessageType::Reward_CardOpen), name, players)};
}

ItemAbout AboutPiece(const QuintaroTable::StarPiece& piece) {
  const std::string position = SysMessageTableHelper::GetCardPositionPlayer(PositionType(piece.PositionType));
  return {Format(TextOf(SysMessageType::Item_info_PromotePieceSum), position, piece.StarGrade),
          Format(TextOf(SysMessageType::Item_info_PromotePiece), piece.StarGrade)};
}

ItemAbout AboutConsumable(const QuintaroTable::ConsumableItemBasic& row) {
  using enum SysMessageType;
  const bool isPitchers = row.PositionType == Zez::PositionType::P,
             isBatters = row.PositionType == Zez::PositionType::Batter;
  return {isPitchers  ? TextOf(ConsumableItem_PitcherItem)
          : isBatters ? TextOf(ConsumableItem_BatterItem)
                      : "",
          TextOf(row.Desc)};
}

ItemAbout AboutChoice(int choice) {
  if (choice == 1) return {{}, TextOf(SysMessageType::Reward_Select_Allstar_Info)};
  if (choice == 2) return {{}, TextOf(SysMessageType::Reward_Select_Legend_Info)};
  return {};
}

ItemAbout AboutItem(const InventoryData& entry) {
  using enum SysMessageType;
  const Zez::Item& item = entry.GetItemData();
  switch (item.Type) {
    case ItemType::RewardBox:
    case ItemType::ShopBox: return {{}, Format(TextOf(Reward_BoxOpen), Common::GetItemName(item))};
    case ItemType::RewardCard: return AboutPack(item, entry.mailItem ? entry.mailItem->CardKind : 0);
    case ItemType::RewardCardSelection: return AboutChoice(item.BasicId);
    case ItemType::StarPiece: return AboutPiece(*Tables().starPieceTable[item.BasicId]);
    case ItemType::Consumable: return AboutConsumable(*Tables().consumableItemBasicTable.Get(item.BasicId));
    case ItemType::StatusResetTicket:
      return {TextOf(Item_info_BonusStatusResetTicketSum), TextOf(Item_info_BonusStatusResetTicket)};
    case ItemType::SkillChangeTicket:
      return {TextOf(Item_info_BonusStatusResetTicketSum), TextOf(Item_SkillChangeTicket_Info)};
    case ItemType::QuickDeliveryTicket: return {{}, TextOf(Item_QuickDeliveryTicket_Info)};
    case ItemType::POMTicket: return {{}, TextOf(Item_MemoryTicket_Info)};
    case ItemType::SituationTrainingTicket: return {{}, TextOf(Item_SituationTicket_Info)};
    case ItemType::SpecialLessonTicket: return {{}, TextOf(Item_SpecialLessonTicket_Info)};
    default: return {};
  }
}

// Where it was won; what is in it depends on that.
std::string ClassOfOrigin(const InventoryData& entry) {
  const ItemType type = entry.GetItemData().Type;
  const bool comesFromClass = type == ItemType::RewardBox || type == ItemType::RewardCard;
  return comesFromClass && +entry.GetClassID() > 0 ? SysMessageTableHelper::GetClass(+entry.GetClassID()) : "";
}

SysMessageType ButtonOf(const InventoryData& entry) {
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
  const ItemAbout about = AboutItem(invenItem);
  const std::string kind = about.kind.empty() ? ClassOfOrigin(invenItem) : about.kind;
  lb_Title->text = Common::GetItemName(item);
  lb_Count->text = Format("{0} {1}", TextOf(SysMessageType::Common_Volumcolon), item.Count);
  tx_Icon->picture = Common::GetItemTexture(item);
  lb_Info1->text = kind;
  lb_Info1->object->Parent()->SetActive(!kind.empty());
  lb_Info2->text = about.text;
  lb_Btn->text = TextOf(ButtonOf(invenItem));

  starUI->object->SetActive(item.Type == ItemType::StarPiece);
  if (item.Type == ItemType::StarPiece) starUI->SetStar(Tables().starPieceTable[item.BasicId]->StarGrade);
}

void ItemInfoPop::OnClickOk() {
  okCall();
  object->Destroy();
}
