#include "ui/shop/ShopCategoryCurrency.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/offers/OfferCells.h"
#include "ui/shop/ShopAdReward.h"
#include "ui/shop/ShopListMoney.h"

namespace {

// Where the scroll view stands when it shows the gold, and right of where the gems count as shown. A wide screen has
// the two ends nearer to each other, and that place as far between them.
constexpr float GoldX = 226, GemsFromX = 500;
constexpr float GlideStrength = 50;

bool HasEvent(const List<Ref<MoneyGoodsData>>& list) {
  return std::ranges::any_of(list,
                             [](const auto& goods) { return goods->IsEventGoods() && goods->BuyAbleCountCheck(); });
}

}  // namespace

SCREEN(ShopCategoryCurrency, ShopCategory,
  WIDGETS(currencyTap, scrollView, goldGrid, gemGrid, goldListItem, gemListItem, goldEventObj, gemEventObj, btn_AdReward))

void ShopCategoryCurrency::OnCreate() {
  gemScrollPos = goldScrollPos = scrollView->object->position;
  goldScrollPos.x = GoldX;
  currencyTap->Init({this, &ShopCategoryCurrency::CurrencyTapClk});
  currencyTap->SetTap(Gems, false);
}

void ShopCategoryCurrency::UpdateUI(bool initPos) {
  const ShopData& shop = *UserData::Instance()->shopData;
  ShowOffers(goldList, shop.goldGoods, &ShopListGold::SetGoods, goldListItem, *goldGrid);
  ShowOffers(gemList, shop.gemGoods, &ShopListGem::SetGoods, gemListItem, *gemGrid);
  goldEventObj->SetActive(HasEvent(shop.goldGoods));
  gemEventObj->SetActive(HasEvent(shop.gemGoods));
  if (initPos) Spring::Begin(scrollView->object, RestOf(Part(currencyTap->GetCurrentIdx())), GlideStrength);
  btn_AdReward->AdRewardSet();
}

// The gems begin at the view's left end, and the gold ends at its right one. Where there is room for both, they stand
// in the middle.
Vec3 ShopCategoryCurrency::RestOf(Part part) const {
  const Vec3 wider{std::min(Widening(*scrollView).x, (gemScrollPos.x - goldScrollPos.x) / 2), 0, 0};
  return part == Gold ? goldScrollPos + wider : gemScrollPos - wider;
}

void ShopCategoryCurrency::OnFrame() {
  const float gold = RestOf(Gold).x, gems = RestOf(Gems).x;
  if (gold == gems) return;
  const float share = (GemsFromX - goldScrollPos.x) / (gemScrollPos.x - goldScrollPos.x);
  const Part shown = scrollView->object->position.x > Lerp(gold, gems, share) ? Gems : Gold;
  if (currencyTap->GetCurrentIdx() != shown) currencyTap->SetTap(shown, false);
}

void ShopCategoryCurrency::AutoMove() {
  const bool wantsGold = LobbyController::Instance()->shopEnterType == E_TYPE_SHOPENTER::GOLD;
  currencyTap->SetTap(wantsGold ? Gold : Gems);
}
