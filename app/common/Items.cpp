/*
 * Turns an item's type and id into what a screen shows of it: a texture, a box skin, a name, a
 * sprite name for amounts, a rarity. The type picks the table or a fixed answer, and the id picks
 * the row. Pictures pass through a chain: GetItemTexture asks ItemPicturePath, which knows the
 * kinds with folders of their own and leaves the rest to ItemThumbnail. An empty string anywhere
 * in that chain means no picture, and then nothing is loaded. Shop boxes come from the catalogue
 * held by the account's shop data, not from a table, so their answers depend on whether it is
 * there.
 */
#include "app/common/Items.h"

#include "core/settings/LanguageSettings.h"
#include "core/settings/ResourceManager.h"
#include "engine/paint/Picture.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "model/shop/ShopEx.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/AllTables.h"
#include "tables/SysMessageTable.h"

namespace {

// Searches the list from the front and returns the first box with the id. The result is null both
// without a catalogue and for an id it lacks, so callers check it before reading from it.
Ref<Zez::ShopBoxBasic> CatalogueBox(int basicId) {
  const auto catalogue = UserData::Instance()->shopData->ShopInfoData;
  if (!catalogue) return {};
  for (const Ref<Zez::ShopBoxBasic>& box : catalogue->ShopBoxBasicList) {
    if (box->ShopBoxBasicId == basicId) return box;
  }
  return {};
}

// In Texture/CardThumbnail/, where most kinds have theirs.
std::string ItemThumbnail(Zez::ItemType type, int id) {
  using enum Zez::ItemType;
  const TableManager& tables = Tables();
  // Has to come before the switch, whose cases for these three kinds would use 0 as a row key and
  // read straight through the result.
  if (id == 0 && (type == StatusResetTicket || type == SkillChangeTicket || type == RewardCardSelection)) return {};
  switch (type) {
    case Gold: return "Gold";
    case Gem: return "Dia";
    case Clover: return "Thu_Clover";
    case HonorPoint: return "HonorPoint";
    case Batter: return tables.batterBasicTable[id]->ResourceCardThumbnail;
    case Pitcher: return tables.pitcherBasicTable[id]->ResourceCardThumbnail;
    case RewardCard: return tables.rewardCardBasicTable.GetData(id)->CardThumbnail;
    case RewardCardSelection: return tables.rewardCardSelectBasicTable.GetData(id)->CardThumbnail;
    case Consumable: return tables.consumableItemBasicTable.Get(id)->Resource;
    case StatusResetTicket: return tables.statusResetTicketTable[id]->Resource;
    case SkillChangeTicket: return tables.skillChangeTicketTable[id]->Resource;
    // These four kinds have one row each, keyed by the number of the type itself. The id plays no
    // part.
    case QuickDeliveryTicket:
    case POMTicket:
    case SituationTrainingTicket:
    case SpecialLessonTicket: return tables.itemManageListTable[+type]->Resource;
    default: return {};
  }
}

// Below Texture/.
std::string ItemPicturePath(Zez::ItemType type, int id) {
  using enum Zez::ItemType;
  // Kinds with a folder of their own are settled here. A new kind whose picture lies in
  // CardThumbnail/ belongs in ItemThumbnail instead, which the default case asks.
  switch (type) {
    case Uniform: return "TeamLogo/" + Tables().uniformTable.Get(id)->UniformIcon;
    case RewardBox: return "Box/" + RewardBoxEx::GetBox2DName(Tables().rewardBoxBasicTable.GetData(id));
    case ShopBox: {
      const auto box = CatalogueBox(id);
      // A box that is not in the catalogue yields an empty path, not a bare "Box/", so that the
      // caller can tell that there is nothing to load.
      return box ? "Box/" + ShopEx::GetBox2DName(*box) : "";
    }
    // Id 0 has a fixed picture and must not reach the table. Any other id needs a row there.
    case StarPiece: return id == 0 ? "puzzle/Thu_Card_puzzle01" : "puzzle/" + Tables().starPieceTable[id]->Resource;
    default: {
      const std::string thumbnail = ItemThumbnail(type, id);
      // The folder is added only to a name that exists. Otherwise the path would be
      // "CardThumbnail/", which is not empty, and GetItemTexture would try to load it.
      return thumbnail.empty() ? "" : "CardThumbnail/" + thumbnail;
    }
  }
}

}  // namespace

Ref<Picture> Common::GetItemTexture(Zez::ItemType type, int basicId) {
  const std::string path = ItemPicturePath(type, basicId);
  return path.empty() ? nullptr : ResourceManager::LoadResource<Picture>("Texture/" + path);
}

// A box has one type, so at most one of the two lookups below is made and the other stays null.
Ref<Picture> Common::GetBoxSkin(const Zez::Item& box) {
  const auto won = box.Type == Zez::ItemType::RewardBox ? Tables().rewardBoxBasicTable.GetData(box.BasicId) : nullptr;
  const auto sold = box.Type == Zez::ItemType::ShopBox ? CatalogueBox(box.BasicId) : nullptr;
  if (!won && !sold) return {};
  // The check above leaves at least one of the two set, so the sold box can be read whenever the
  // won one is null.
  return ResourceManager::LoadResource<Picture>("Texture/3DBox/" + (won ? won->BoxResource : sold->BoxResource));
}

std::string Common::GetItemName(Zez::ItemType type, int basicId) {
  using enum Zez::ItemType;
  const TableManager& tables = Tables();
  // The rows are read without a check, so apart from a shop box and star piece 0, an id must have
  // its row in the table of its type. The currencies and the two tickets at the top have one name
  // for all ids.
  switch (type) {
    case Gold: return TextOf(SysMessageType::Common_Gold);
    case Gem: return TextOf(SysMessageType::Common_Gems);
    case Clover: return TextOf(SysMessageType::Common_Clover);
    case HonorPoint: return TextOf(SysMessageType::Item_HonorPoint);
    case StatusResetTicket: return TextOf(SysMessageType::Common_BonusStatusResetTicket);
    case SkillChangeTicket: return TextOf(SysMessageType::Item_SkillChangeTicket);
    case Batter: return TextOf(tables.batterBasicTable[basicId]->BatterNameId);
    case Pitcher: return TextOf(tables.pitcherBasicTable[basicId]->PitcherNameId);
    case Uniform: return TextOf(tables.uniformTable.Get(basicId)->UniformNameId);
    case Costume: return TextOf(tables.costumeBasicTable.GetData(basicId)->CostumeNameId);
    case Shift: return TextOf(tables.shiftBasicTable[basicId]->ShiftNameId);
    case RewardBox: return TextOf(tables.rewardBoxBasicTable.GetData(basicId)->BoxNameId);
    case RewardCard: return TextOf(tables.rewardCardBasicTable.GetData(basicId)->CardNameId);
    case RewardCardSelection: return TextOf(tables.rewardCardSelectBasicTable.GetData(basicId)->CardNameId);
    case Consumable: return TextOf(tables.consumableItemBasicTable.Get(basicId)->NameId);
    case StarPiece:
      // The plus turns the enumerator into its number, since the other branch gives a NameId from
      // the table and both must have one type.
      return TextOf(basicId == 0 ? +SysMessageType::Common_PromotePiece : tables.starPieceTable[basicId]->NameId);
    case ShopBox: {
      const auto box = CatalogueBox(basicId);
      return box ? ShopEx::GetShopBoxName(*box, LanguageSettings::Current()) : "";
    }
    case QuickDeliveryTicket:
    case POMTicket:
    case SituationTrainingTicket:
    case SpecialLessonTicket: return TextOf(tables.itemManageListTable[+type]->NameId);
    default: return {};
  }
}

std::string Common::GetItemCurrencyIconStr(Zez::ItemType type) {
  switch (type) {
    case Zez::ItemType::Gold: return "Money_Gold";
    case Zez::ItemType::Gem: return "Money_Dia";
    case Zez::ItemType::Clover: return "MoneyClover";
    case Zez::ItemType::StatusResetTicket: return "IconRedistributionTicket";
    default: return {};
  }
}

// Only cards, star pieces and choices of cards have a rarity of their own here. All other kinds
// count as Normal.
int Common::GetItemRarity(const Zez::Item& item) {
  switch (item.Type) {
    case Zez::ItemType::Batter: return Tables().batterBasicTable[item.BasicId]->Rarity;
    case Zez::ItemType::Pitcher: return Tables().pitcherBasicTable[item.BasicId]->Rarity;
    case Zez::ItemType::StarPiece: {
      const auto piece = Tables().starPieceTable[item.BasicId];
      // A piece without a row, as may be the case for id 0, counts as Normal.
      return piece ? piece->Rarity : +Rarity::Normal;
    }
    case Zez::ItemType::RewardCardSelection:
      // The id alone decides: 2 gives Legend, 1 gives AllStar, and any other, such as 0 or 3,
      // gives Normal.
      return +(item.BasicId == 2 ? Rarity::Legend : item.BasicId == 1 ? Rarity::AllStar : Rarity::Normal);
    default: return +Rarity::Normal;
  }
}
