/*
 * Lists the items of a package as lines, and helps with the boxes among them. ItemsOf turns a
 * package into the items that Setting shows, a tap hands back the index in that list, and BoxOf
 * and ShowBox let the caller open the box behind it.
 */
#include "ui/offers/PackageContentsUI.h"

#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "model/account/UserData.h"
#include "model/shop/Goods.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "ui/common/CommonItemUI.h"
#include "ui/shop/BoxItemInfoPop.h"

SCREEN(PackageContentsUI, Screen, WIDGETS(scView, topGrid, centerGrid, itemInfoPoolObj))
SCREEN(PackageContentUI, Screen, WIDGETS(Icon, Label) EVENTS(OnClickLine))

void PackageContentsUI::Setting(const List<Ref<Zez::Item>>& items, const Action<int>& click) {
  constexpr int UIVIEWITEMCNT = 5;
  // Four lines still go to the centre without scrolling; the fifth moves them all to the top grid.
  const bool isLong = items.Count() >= UIVIEWITEMCNT;
  const Ref<Grid>& grid = isLong ? topGrid : centerGrid;
  scView->SetEnabled(isLong);
  for (int i = 0; i < items.Count(); ++i) {
    // Each call adds lines and removes none, so a second one would append to the first. The lambda
    // copies click and the index, because a tap comes long after this call has returned.
    Make<PackageContentUI>(itemInfoPoolObj, grid->object)->Setting(*items[i], {this, [=] { click(i); }});
  }
  grid->Reposition();
}

List<Ref<Zez::Item>> PackageContentsUI::ItemsOf(const PackageGoodsData& goods) {
  List<Ref<Zez::Item>> items;
  for (const auto& item : goods.packageItems) items.Add(New<Zez::Item>(item->ItemType, item->BasicId, item->Count));
  return items;
}

Ref<Zez::ShopBoxBasic> PackageContentsUI::BoxOf(const Zez::Item& item) {
  if (item.Type != Zez::ItemType::ShopBox) return {};
  // Matched against the catalogue in the account's shop data, so that has to be loaded before.
  return UserData::Instance()->shopData->ShopInfoData->ShopBoxBasicList.Find(
      [&](const auto& box) { return box->ShopBoxBasicId == item.BasicId; });
}

void PackageContentsUI::ShowBox(const Ref<Zez::ShopBoxBasic>& box, bool isPlain) {
  AudioManager::Instance()->PlayUINormalClk();
  Open<BoxItemInfoPop>({.path = isPlain ? BoxItemInfoPop::CertainBoxPath : ""})->SetPopup(box);
}

void PackageContentUI::Setting(const Zez::Item& item, const Action<>& click) {
  Icon->SetItem(item.Type, item.BasicId);
  Icon->SetItemCountEnable(false);
  Label->text = Format("{0} x{1}", Common::GetItemName(item), item.Count);
  onClick = click;
}
