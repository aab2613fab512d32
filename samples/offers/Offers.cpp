// The popups of packages, memberships and honour goods, on a server that sells them.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/shop/HonorShopData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "samples/Stage.h"
#include "ui/offers/HonorRandomGoldUI.h"
#include "ui/offers/HonorShopPopup.h"
#include "ui/offers/ShopMembershipPop.h"
#include "ui/offers/ShopPackInfoPop.h"
#include "ui/offers/ShopStepBuyPopupUI.h"
#include "ui/offers/ShopStepPopupUI.h"

namespace {

ShopData& StartInShop() {
  Stage::StartInLobby();
  return *UserData::Instance()->shopData;
}

// Steps count from 1.
void TakeSteps(ShopData& shop, int steps) {
  for (const auto& goods : shop.StepPackageInfo->Goods) goods->Purchased = goods->Step > 0 && goods->Step <= steps;
}

// The third day of a membership whose second one was missed.
void Join(MembershipGoodsData& goods) {
  using enum Zez::MembershipState;
  goods.membership->Day = 3;
  goods.membership->MembershipStates = {Rewarded, Absent, Attendance};
}

}  // namespace

SAMPLE(ShopPackInfoPop) {
  ShopData& shop = StartInShop();
  Open<ShopPackInfoPop>()->SetPopup(shop.packageGoods[1]);
}

SAMPLE(LongPackage) {
  ShopData& shop = StartInShop();
  Open<ShopPackInfoPop>()->SetPopup(shop.packageGoods[3]);
}

SAMPLE(ShopStepPopupUI) {
  TakeSteps(StartInShop(), 3);
  Open<ShopStepPopupUI>();
}

SAMPLE(ShopStepBuyPopupUI) {
  ShopData& shop = StartInShop();
  TakeSteps(shop, 2);
  Open<ShopStepBuyPopupUI>()->Setting(shop.StepPackageInfo->Goods[2]);
}

SAMPLE(LockedStep) {
  ShopData& shop = StartInShop();
  Open<ShopStepBuyPopupUI>()->Setting(shop.StepPackageInfo->Goods[5]);
}

SAMPLE(ShopMembershipPop) {
  ShopData& shop = StartInShop();
  Open<ShopMembershipPop>()->SetPop(shop.membershipGoods[0]);
}

SAMPLE(AdFreeMembership) {
  ShopData& shop = StartInShop();
  Join(*shop.membershipGoods[1]);
  Open<ShopMembershipPop>()->SetPop(shop.membershipGoods[1]);
}

SAMPLE(HonorShopPopup) {
  StartInShop();
  Open<HonorShopPopup>();
}

SAMPLE(HonorRandomGoldUI) {
  StartInShop();
  const auto& purses = UserData::Instance()->honorShopData->ShopInfoData->HonorShopRandomGolds;
  Open<HonorRandomGoldUI>()->Init(*purses[3], purses, {});
}
