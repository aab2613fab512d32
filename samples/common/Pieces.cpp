// The pieces that the lobby's screens share, and the boxes around paying and receiving.
#include "app/common/Rewards.h"
#include "engine/scene/Sample.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "samples/Stage.h"
#include "tables/SysMessageTable.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CommonGetItemPop.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/PhotoUI.h"
#include "ui/common/RankingUI.h"
#include "ui/common/StarGradeUI.h"

namespace {

// Copies the first `count` entries of a fixed list into items of their own, in the list's order.
// The list has fifteen entries and `span::first` does not check its argument, so `count` must be
// from 0 to 15. A new entry belongs at the end, or the samples that ask for four or twelve will
// show other items.
List<Ref<Zez::Item>> SomeItems(int count) {
  using enum Zez::ItemType;
  const Zez::Item all[] = {{Gold, 0, 5000},           {Gem, 0, 100},        {Batter, 100009, 4},
                           {StarPiece, 1103, 2},      {RewardBox, 2, 1},    {Pitcher, 200001, 12},
                           {Uniform, 3, 0},           {Clover, 0, 30},      {RewardCard, 2, 1},
                           {POMTicket, 1, 3},         {HonorPoint, 0, 250}, {RewardCardSelection, 2, 1},
                           {StatusResetTicket, 1, 5}, {Consumable, 1, 3},   {SkillChangeTicket, 1, 1}};
  List<Ref<Zez::Item>> items;
  for (const Zez::Item& item : std::span(all).first(count)) items.Add(New<Zez::Item>(item));
  return items;
}

// Matches entries to rows by position: the entry at index i fills child i. The rows object
// therefore needs at least five children, with a RankingUI, a PhotoUI and a StarGradeUI below
// each.
void FillRanks(const SceneObject& rows) {
  struct Entry {
    int rank;
    const char *photo, *country;
  };
  constexpr Entry Entries[] = {
      {1, "PicId:7", "JP"}, {2, "PicId:3", "US"}, {3, "PicId:12", "BR"}, {4, "", "KR"}, {128, "PicId:5", "NZ"}};
  for (int i = 0; const Entry& entry : Entries) {
    const Ref<SceneObject> row = rows.Child(i);
    row->GetBelow<RankingUI>()->Setting(entry.rank);
    row->GetBelow<PhotoUI>()->Setting(entry.photo, entry.country, entry.rank == 1);
    // The increment sits here, so this must stay the last use of `i` in the loop. The five rows
    // get 5, 4, 3, 2 and 1 stars.
    row->GetBelow<StarGradeUI>()->SetStar(5 - i++);
  }
}

void OpenPiecesPage() {
  // Hides what stands under `defaultTrans` at this moment. It runs before the page is opened, so
  // that the page can't be caught by it.
  for (const Ref<SceneObject>& lobbyScreen : UIManager::Instance()->defaultTrans->Children()) lobbyScreen->Hide();
  const Ref<SceneObject> page = Open({.path = "Samples/Pieces", .layer = UIPanelName::Default});
  FillRanks(*page->Find("Rows"));
  for (const Ref<Zez::Item>& item : SomeItems(15)) CommonItemUI::CreateItemUI(page->Find("Items"))->SetItem(*item);
  page->Find("Items")->Child(1)->Get<CommonItemUI>()->BonusUISet(true);

  // The prices are told apart only by their order below the page, which must hold at least four of
  // them.
  const auto prices = page->GetAllBelow<CurrencyDcUI>();
  prices[0]->Setting(1500, 1500, Zez::PriceType::Gold);
  prices[1]->Setting(1000, 800, Zez::PriceType::Gem);
  prices[2]->Setting(12000, 12000, Zez::PriceType::HonorPoint);
  prices[3]->Setting(0, Decimal::FromUnits(499, 2), Zez::PriceType::Cash);
}

}  // namespace

SAMPLE(Pieces) {
  Stage::StartInLobby();
  OpenPiecesPage();
}

SAMPLE(CommonGetItemPop) {
  Stage::StartInLobby();
  OpenPiecesPage();

  // A copy, so that the sums added below reach the popup and leave the account's own money as it
  // was. They match the first two items of the list, 5000 gold and 100 gems.
  const Ref<Zez::Money> wallet = New<Zez::Money>(*UserData::Instance()->money->currentMoney);
  wallet->FreeGold += 5000;
  wallet->FreeGem += 100;
  Common::CreateGetItemUI({.items = SomeItems(4), .money = wallet}).As<CommonGetItemPop>()->SetActiveNotice(true);
}

SAMPLE(CommonGetItemPopLong) {
  Stage::StartInLobby();
  CommonGetItemPop::CreatePop(true, SomeItems(12))->SetMailGetNotice(true);
}

SAMPLE(ChargePopup) {
  Stage::StartInLobby();
  CreateChargePopup({.text = TextOf(SysMessageType::Shop_Purchase),
                     .basicPrice = 1000,
                     .price = 800,
                     .priceType = Zez::PriceType::Gem});
}
