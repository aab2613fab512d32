#include "ui/offers/ShopPackInfoPop.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/NewRequest.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/shop/Goods.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CurrencyUI.h"
#include "ui/offers/OfferReward.h"
#include "ui/offers/PackageContentsUI.h"
#include "ui/offers/ShopStampUI.h"

SCREEN(ShopPackInfoPop, Screen,
  WIDGETS(lb_Name, tx_ItemIcon, sp_Back, dcButton, contents, stamp, noticeObj, lb_Notice)
  EVENTS(OnClickButton))
SCREEN_PATH(ShopPackInfoPop, "UI/Prefabs/offers/ShopPackagePopUpUI")

void ShopPackInfoPop::SetPopup(const Ref<PackageGoodsData>& goods) {
  packageGoods = goods;
  const Zez::PackageBasic& row = *goods->packageBasic;
  lb_Name->text = goods->goods->ProductName;
  tx_ItemIcon->Load("Texture/Shop/" + row.PackageResource);
  sp_Back->image = Format("BackShop{0}", row.Bg);
  dcButton->Setting(row.PriceValue, row.PriceValue, row.PriceType);
  stamp->Setting(row.StampType, row.StampValue, {});
  noticeObj->SetActive(row.PackageDetailMsg > 0);
  if (row.PackageDetailMsg > 0) lb_Notice->text = TextOf(row.PackageDetailMsg);
  contents->Setting(PackageContentsUI::ItemsOf(*goods), {this, &ShopPackInfoPop::OnClickItemIcon});
}

void ShopPackInfoPop::OnClickItemIcon(int index) {
  const auto& item = *packageGoods->packageItems[index];
  const auto box = PackageContentsUI::BoxOf(Zez::Item(item.ItemType, item.BasicId, item.Count));
  if (box) PackageContentsUI::ShowBox(box, packageGoods->goods->OpenWeek > 0);
}

// Only gems are checked here. Of the rest the server decides.
void ShopPackInfoPop::OnClickButton() {
  AudioManager::Instance()->PlayUINormalClk();
  const Zez::PackageBasic& row = *packageGoods->packageBasic;
  if (row.PriceType == Zez::PriceType::Gem && !Common::CheckPrice(row.PriceType, row.PriceValue)) return;
  if (!packageGoods->BuyAbleCountCheck() || row.PriceType == Zez::PriceType::Cash) return;
  const auto message = NewRequest<ZezGame::ShopPackageGoodsBuyReq>();
  message->ProductId = packageGoods->goods->ProductId;
  Quintaro2WebClient::Request(message, true, {this, &ShopPackInfoPop::RcvShopPackageGoodsBuy});
}

void ShopPackInfoPop::RcvShopPackageGoodsBuy(Ref<ZezGame::ShopPackageGoodsBuyRes> answer) {
  packageGoods->goods->BuyCount = answer->BuyCount;
  TakeOfferReward(answer->Reward);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->UpdateShopData();
  object->Destroy();
}
