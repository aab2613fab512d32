/*
 * Shows what a shop box can hold and, when opened for goods, sells it. Both SetPopup overloads end
 * in ShowBox, which picks the card or the piece layout and fills its possible and certain rows
 * from the box's counts per rarity. A purchase runs from OnClickButton through the checks in
 * Purchase to RequestShopBoxGoodsBuy, and RcvShopBoxGoodsBuy books the reward and closes the
 * popup. That chain reads `boxGoods`, which the overload for goods sets.
 */
#include "ui/shop/BoxItemInfoPop.h"

#include "app/common/HelpPages.h"
#include "app/common/Prices.h"
#include "app/common/Reports.h"
#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/settings/LanguageSettings.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "model/shop/ShopEx.h"
#include "protocol/economy/ShopMessages.h"
#include "services/help/Help.h"
#include "tables/SysMessageTable.h"
#include "ui/boxes/RewardBoxItemUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/StarGradeUI.h"
#include "ui/shop/Purchase.h"

namespace {

// What one row shows. The count is 0 in the entries that PossibleIn returns.
struct RarityCount {
  Zez::Rarity rarity;
  int count;
};

// Both from Legend down.
std::vector<RarityCount> PossibleIn(const Zez::ShopBox& box) {
  using enum Zez::Rarity;
  std::vector<RarityCount> found = {
      {Legend, box.PerKindLegend}, {AllStar, box.PerKindAllStar}, {Major, box.PerKindMajor}};
  // Filter first, then clear: the counts decide which rarities stay, and clearing them earlier
  // would empty the list. PerKindLegend 0, PerKindAllStar 2 and PerKindMajor 5 leave AllStar and
  // Major, each with count 0.
  std::erase_if(found, [](const RarityCount& entry) { return entry.count <= 0; });
  for (RarityCount& entry : found) entry.count = 0;  // How many there may be is not told.
  return found;
}

// Unlike PossibleIn it keeps the counts, since these are guaranteed: AcquisitionMajor 2 and
// AcquisitionNormal 3, with the rest 0, give Major 2 and Normal 3.
std::vector<RarityCount> CertainIn(const Zez::ShopBox& box) {
  using enum Zez::Rarity;
  std::vector<RarityCount> found = {{Legend, box.AcquisitionLegend},
                                    {AllStar, box.AcquisitionAllStar},
                                    {Major, box.AcquisitionMajor},
                                    {Minor, box.AcquisitionMinor},
                                    {Normal, box.AcquisitionNormal}};
  std::erase_if(found, [](const RarityCount& entry) { return entry.count <= 0; });
  return found;
}

// A lower bound, open above: 5 certain ones read as 5~.
std::string AtLeast(const Zez::ShopBox& box) { return Format("{0}~", ShopEx::CountCertain(box)); }

// As many rows as there are places. The layout may do without the grid.
void FillRows(const auto& rows, const std::vector<RarityCount>& entries, const Ref<Grid>& grid, auto show, auto hide) {
  // Rows past the last entry must be hidden, or they would keep whatever they showed before. With
  // 5 rows and 2 entries, rows 0 and 1 are shown and 2 to 4 hidden. Entries beyond the last row
  // are dropped.
  for (size_t i = 0; i < rows.size(); ++i) {
    if (i < entries.size()) {
      show(rows[i], entries[i]);
    } else {
      hide(rows[i]);
    }
  }
  if (grid) grid->Reposition();
}

}  // namespace

// The certain rows number five, one for each rarity that CertainIn can return.
SCREEN(BoxItemInfoPop, Screen,
  WIDGETS(lb_Name, lb_Tip, tx_BoxIcon, normalBoxObj, lb_playerCount, fixedInfoList, rightGrid)
  ROWS(fixedInfoList, 5)
  OPTIONAL(tx_TipCard, lb_goldCount, containInfoList, leftGrid, possibleObjs, dcButton, eventObj, shopBoxDescObj)
  OPTIONAL(pieceBoxObj, lb_pieceCount, containInfoList_grade, fixedInfoList_grade, leftGrid_piece, rightGrid_piece)
  EVENTS(OnClickButton, OnClickNotice))
SCREEN_PATH(BoxItemInfoPop, "UI/Prefabs/shop/BoxItemInfoPopUpUI")

void BoxItemInfoPop::GradeSlot::Fill(Layout& layout) {
  WIDGETS(slot, grade)
  OPTIONAL(count)
}

void BoxItemInfoPop::SetPopup(const Ref<BoxGoodsData>& goods) {
  // Forgets the box of an earlier purchase. RcvShopBoxGoodsBuy sets it again after the next one.
  UserData::Instance()->shopData->oneMoreGoodsData = nullptr;
  boxGoods = goods;
  lb_Name->text = goods->goods->ProductName;
  const Zez::ShopBoxBasic& box = *goods->boxBasic;
  dcButton->Setting(box.PriceBasicValue, box.PriceValue, box.PriceType);
  shopBoxDescObj->Show();
  eventObj->SetActive(goods->IsEventGoods());
  ShowBox(box, *goods->box);
}

// For looking only: `boxGoods` is not set here, so the button that buys is hidden along with the
// other parts of a sale.
void BoxItemInfoPop::SetPopup(const Ref<Zez::ShopBoxBasic>& boxBasic) {
  lb_Name->text = ShopEx::GetShopBoxName(*boxBasic, LanguageSettings::Current());
  for (const Ref<SceneObject>& part : {dcButton ? dcButton->object : nullptr, shopBoxDescObj, eventObj}) {
    if (part) part->Hide();
  }
  // The contents are looked up by ShopBoxId in the shop's own list. If it has no such box, a
  // default-made ShopBox stands in, so ShowBox still has one to read.
  const auto box = UserData::Instance()->shopData->ShopInfoData->ShopBoxList.Find(
      [&](const auto& contents) { return contents->ShopBoxId == boxBasic->ShopBoxId; });
  ShowBox(*boxBasic, box ? *box : Zez::ShopBox());
}

void BoxItemInfoPop::ShowBox(const Zez::ShopBoxBasic& boxBasic, const Zez::ShopBox& box) {
  tx_BoxIcon->Load("Texture/Box/" + ShopEx::GetBox2DName(boxBasic));
  const bool hasPieces = boxBasic.BoxType == Zez::BoxType::ShopStarPiece;
  normalBoxObj->SetActive(!hasPieces);
  if (pieceBoxObj) pieceBoxObj->SetActive(hasPieces);
  if (hasPieces) {
    ShowPieces(box);
  } else {
    ShowCards(box);
  }
  for (const Ref<SceneObject>& part : possibleObjs) part->SetActive(!PossibleIn(box).empty());

  if (tx_TipCard) {
    // With an empty BoxAdIconResource there is no card to show: the picture is hidden and nothing
    // is loaded.
    tx_TipCard->object->SetActive(!boxBasic.BoxAdIconResource.empty());
    if (!boxBasic.BoxAdIconResource.empty()) tx_TipCard->Load("Texture/CardThumbnail/" + boxBasic.BoxAdIconResource);
  }
  // Ids below 1 stand for no tip.
  lb_Tip->text = boxBasic.BoxAdMessageId < 1 ? "" : TextOf(boxBasic.BoxAdMessageId);
}

void BoxItemInfoPop::ShowCards(const Zez::ShopBox& box) {
  auto show = [](const Ref<RewardBoxItemUI>& row, const RarityCount& entry) {
    row->Setting(entry.rarity, entry.count);
  };
  auto hide = [](const Ref<RewardBoxItemUI>& row) { row->object->Hide(); };
  lb_playerCount->text = AtLeast(box);
  // An upper bound: GoldMax 300 reads as ~300.
  if (lb_goldCount) lb_goldCount->text = Format("~{0}", box.GoldMax);
  FillRows(containInfoList, PossibleIn(box), leftGrid, show, hide);
  FillRows(fixedInfoList, CertainIn(box), rightGrid, show, hide);
}

void BoxItemInfoPop::ShowPieces(const Zez::ShopBox& box) {
  auto show = [](const GradeSlot& row, const RarityCount& entry) {
    row.slot->Show();
    row.grade->SetStar(+entry.rarity);
    if (row.count) row.count->text = Format("x{0}", entry.count);
  };
  auto hide = [](const GradeSlot& row) { row.slot->Hide(); };
  lb_pieceCount->text = AtLeast(box);
  FillRows(containInfoList_grade, PossibleIn(box), leftGrid_piece, show, hide);
  FillRows(fixedInfoList_grade, CertainIn(box), rightGrid_piece, show, hide);
}

void BoxItemInfoPop::OnClickButton() {
  AudioManager::Instance()->PlayUINormalClk();
  const Zez::ShopBoxBasic& box = *boxGoods->boxBasic;
  // Both tests must pass before the server is asked, and the request to buy goes out only from the
  // callback given to Purchase::Check.
  if (!Purchase::IsOffered(*boxGoods, object) || !Common::CheckPrice(box.PriceType, box.PriceValue)) return;
  Purchase::Check(*boxGoods, object, {this, &BoxItemInfoPop::RequestShopBoxGoodsBuy});
}

void BoxItemInfoPop::RequestShopBoxGoodsBuy() {
  const auto message = New<ZezGame::ShopBoxGoodsBuyReq>();
  message->ProductId = boxGoods->GetProductID();
  Quintaro2WebClient::Request(message, true, {this, &BoxItemInfoPop::RcvShopBoxGoodsBuy});
}

void BoxItemInfoPop::RcvShopBoxGoodsBuy(Ref<ZezGame::ShopBoxGoodsBuyRes> answer) {
  boxGoods->goods->BuyCount = answer->BuyCount;
  const Ref<UserData> user = UserData::Instance();
  user->RewardGet(answer->Reward, true);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // The reward is booked before this test, so the account has it even when there is no lobby to
  // show it in. The reward screen, the shop's refresh and the report are then left out.
  if (!lobby) return;
  const Zez::ShopBoxBasic& box = *boxGoods->boxBasic;
  const auto opened = New<Zez::Item>(Zez::ItemType::ShopBox, box.ShopBoxBasicId, 1);
  // The goods are kept for another round only if ShowReward returns true.
  if (Common::ShowReward(answer->Reward, {.rootItem = opened})) user->shopData->oneMoreGoodsData = boxGoods;
  lobby->UpdateShopData();
  object->Destroy();
  Common::ReportPurchase({.contentType = "shopbox",
                          .contentId = boxGoods->GetProductID(),
                          .price = box.PriceValue,
                          .priceType = box.PriceType});
}

// The question stays open under the help page.
void BoxItemInfoPop::OnClickNotice() {
  // Kept in `notice` because the cancel action must find the popup to destroy it.
  notice = CreateDefaultPopup({.title = TextOf(SysMessageType::Shop_Chest),
                               .text = TextOf(SysMessageType::Shop_ChestDes),
                               .buttons = ButtonType::OKCancel,
                               .okText = TextOf(SysMessageType::Shop_Showme),
                               .ok = {this, &BoxItemInfoPop::OnClickShow},
                               .cancel = {this, [this] { notice->object->Destroy(); }}});
  notice->SetNotDestroy();
  notice->DisableClose();
}

void BoxItemInfoPop::OnClickShow() { Common::ShowHelp(Vastel::Help::HelpItem::ZendeskAcquirePossibility); }
