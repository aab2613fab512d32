/*
 * Builds the shop's lists by joining the server's offers to their definitions by id. SetShopInfo
 * has to run before SetShopListData, whose helpers search ShopInfoData. That list is taken in one
 * pass: times first, then the goods, then the sort by the place that each definition gives. Daily
 * deals and costumes need no ShopInfoData and keep the order in which they came. The step package
 * can arrive with either answer, and the latest one present counts.
 */
#include "model/shop/ShopData.h"

#include "engine/base/Format.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

namespace {

// The id column is a parameter, so one search serves each kind of definition: a box offer with
// ProductId 12 finds the record whose ShopBoxBasicId is 12. On a miss the goods never reach their
// list, because the callers add them only after this returns.
template <class Definition>
Ref<Definition> DefinitionOf(const List<Ref<Definition>>& all, int32_t Definition::*idColumn, int id) {
  const Ref<Definition> found = all.Find([&](const Ref<Definition>& one) { return (*one).*idColumn == id; });
  if (!found) Fail(Format("The shop lists the goods {0} without defining it", id));
  return found;
}

// Fills what these offers have in common; the caller still has to set the definition. Memberships
// and daily deals are made without it, as their time is kept for the whole group.
template <class Goods>
Ref<Goods> GoodsOf(const auto& offer) {
  const auto made = New<Goods>();
  made->goods = offer;
  made->remainTime = RemainTime::IfAny(offer->RemainTime);
  return made;
}

// `placeOf` reads the definition unchecked, so it suits only lists whose goods have all found
// theirs.
template <class Goods>
void SortByPlace(List<Ref<Goods>>& goods, auto placeOf) {
  goods.Sort([&](const Ref<Goods>& a, const Ref<Goods>& b) { return placeOf(*a) < placeOf(*b); });
}

// One and the same item must pass both tests: a sold-out box with a badge beside a plain one on
// sale gives false.
bool HasEventGoods(const auto& list) {
  return std::ranges::any_of(list,
                             [](const auto& goods) { return goods->IsEventGoods() && goods->BuyAbleCountCheck(); });
}

}  // namespace

void ShopData::SetShopInfo(const Ref<ZezGame::ShopInfoGetRes>& answer) {
  ShopInfoData = answer;
  SetStepPackage(answer->StepPackageInfo);
}

void ShopData::SetStepPackage(const Ref<Zez::StepPackageInfo>& info) {
  // An absent package keeps the last one and its time, so an answer that leaves it out takes
  // nothing away.
  if (!info) return;
  StepPackageInfo = info;
  StepPackageRemainTime->SetTime(info->RemainTime);
}

void ShopData::SetShopListData(const ZezGame::ShopGoodsListRes& answer) {
  AdRewarded = answer.AdRewarded;
  AdRemainTime->SetTime(answer.AdRemainTime);
  AdMoneyRewarded = answer.AdMoneyRewarded;
  AdMoneyRemainTime->SetTime(answer.AdMoneyRemainTime);
  MembershipRemainTime->SetTime(answer.MembershipRemainTime);
  SetStepPackage(answer.StepPackageInfo);
  SetDailyDealGoods(answer.ShopDailyDealInfo);

  boxGoods.Clear();
  goldGoods.Clear();
  gemGoods.Clear();
  uniformGoods.Clear();
  packageGoods.Clear();
  membershipGoods.Clear();
  // Each offer has a Guard of its own, so a missing definition costs that one item and the rest
  // still load.
  for (const auto& offer : answer.BoxGoodsList) Guard([&] { AddBox(offer); });
  for (const auto& offer : answer.MoneyGoodsList) Guard([&] { AddMoney(offer); });
  for (const auto& offer : answer.UniformGoodsList) Guard([&] { AddUniform(offer); });
  for (const auto& offer : answer.PackageGoodsList) Guard([&] { packageGoods.Add(PackageOf(offer)); });
  for (const auto& offer : answer.MembershipList) Guard([&] { AddMembership(offer); });
  if (answer.DailyPackage) Guard([&] { dailyPack = PackageOf(answer.DailyPackage); });

  // The sorts wait until the lists are full, since the helpers only append.
  SortByPlace(boxGoods, [](const BoxGoodsData& goods) { return goods.boxBasic->UiPosition; });
  for (auto* money : {&goldGoods, &gemGoods})
    SortByPlace(*money, [](const MoneyGoodsData& goods) { return goods.shopGameMoney->Uiposition; });
  SortByPlace(uniformGoods, [](const UniformGoodsData& goods) { return goods.uniformBasic->UiPosition; });
  SortByPlace(packageGoods, [](const PackageGoodsData& goods) { return goods.packageBasic->UiPosition; });
  SortByPlace(membershipGoods, [](const MembershipGoodsData& goods) { return goods.basic->Uiposition; });
}

// A box of a class is that class's reward, and not for sale.
void ShopData::AddBox(const Ref<Zez::BoxGoods>& offer) {
  const auto goods = GoodsOf<BoxGoodsData>(offer);
  goods->boxBasic = DefinitionOf(ShopInfoData->ShopBoxBasicList, &Zez::ShopBoxBasic::ShopBoxBasicId, offer->ProductId);
  if (goods->boxBasic->ClassId != Zez::UserClass::None) return;
  // The second of two lookups: the offer's ProductId leads to the ShopBoxBasic, and its ShopBoxId
  // to the box itself.
  goods->box = DefinitionOf(ShopInfoData->ShopBoxList, &Zez::ShopBox::ShopBoxId, goods->boxBasic->ShopBoxId);
  boxGoods.Add(goods);
}

void ShopData::AddMoney(const Ref<Zez::MoneyGoods>& offer) {
  const auto goods = GoodsOf<MoneyGoodsData>(offer);
  goods->shopGameMoney =
      DefinitionOf(ShopInfoData->ShopGameMoneyList, &Zez::ShopGameMoney::ShopGameMoneyId, offer->ProductId);
  // Money of another item type goes into neither list, without an error.
  if (goods->shopGameMoney->ItemType == Zez::ItemType::Gold) goldGoods.Add(goods);
  if (goods->shopGameMoney->ItemType == Zez::ItemType::Gem) gemGoods.Add(goods);
}

void ShopData::AddUniform(const Ref<Zez::UniformGoods>& offer) {
  const auto goods = GoodsOf<UniformGoodsData>(offer);
  goods->uniformBasic =
      DefinitionOf(ShopInfoData->ShopUniformBasicList, &Zez::ShopUniformBasic::ShopUniformBasicId, offer->ProductId);
  uniformGoods.Add(goods);
}

void ShopData::AddMembership(const Ref<Zez::MembershipGoods>& offer) {
  const auto goods = New<MembershipGoodsData>();
  goods->membership = offer;
  goods->basic = DefinitionOf(ShopInfoData->MembershipBasicList, &Zez::MembershipBasic::MembershipBasicId,
                              offer->MembershipBasicId);
  membershipGoods.Add(goods);
}

Ref<PackageGoodsData> ShopData::PackageOf(const Ref<Zez::PackageGoods>& offer) const {
  const auto goods = GoodsOf<PackageGoodsData>(offer);
  goods->packageBasic =
      DefinitionOf(ShopInfoData->PackageBasicList, &Zez::PackageBasic::PackageBasicId, offer->ProductId);
  // Unlike the definition, the items may be missing: the package is then listed with none.
  goods->packageItems =
      ShopInfoData->PackageItemList.FindAll([&](const auto& item) { return item->PackageBasicId == offer->ProductId; });
  return goods;
}

void ShopData::SetDailyDealGoods(const Ref<Zez::ShopDailyDealInfo>& info) {
  // Stored even when absent, so that the info and the emptied list agree.
  shopDailyDealInfo = info;
  dailyDealGoods.Clear();
  if (!info) return;
  DailyDealRemainTime->SetTime(info->RemainTime);
  for (const auto& offer : info->DailyDealGoodsList) {
    // These goods get no time of their own; DailyDealRemainTime counts for the whole group.
    dailyDealGoods.Add(New<DailyDealGoodsData>());
    dailyDealGoods.Last()->goods = offer;
  }
}

void ShopData::CostumeGoodsDataSet(const Ref<ZezGame::CostumeGoodsListRes>& answer) {
  costumeGoods.Clear();
  if (!answer) return;
  for (const auto& offer : answer->CostumeGoodsList) {
    costumeGoods.Add(GoodsOf<CostumeGoodsClientData>(offer));
    // The definition comes from the client's tables, so costumes can load before SetShopInfo.
    costumeGoods.Last()->costumeBasic = Tables().costumeBasicTable.GetData(offer->CostumeBasicId);
  }
}

Ref<CostumeGoodsClientData> ShopData::FindCostumeGoods(int basicId) const {
  // For costumes GetProductID is the CostumeBasicId, the id that is asked for here.
  return costumeGoods.Find([basicId](const auto& goods) { return goods->GetProductID() == basicId; });
}

bool ShopData::SellsUniform(int uniformBasicId) const {
  // Compares the uniform's own id and not the offer's ProductId. A uniform the player already has
  // still counts as sold here.
  return std::ranges::any_of(uniformGoods,
                             [=](const auto& goods) { return goods->uniformBasic->UniformBasicId == uniformBasicId; });
}

bool ShopData::isExistEventGoods(E_CATEGORY category) const {
  // MAX asks for each of the tabs below. A tab that is not among them, such as PACKAGE, gives
  // false.
  auto asksFor = [category](E_CATEGORY tab) { return category == tab || category == E_CATEGORY::MAX; };
  return (asksFor(E_CATEGORY::BOX) && HasEventGoods(boxGoods)) ||
         (asksFor(E_CATEGORY::CURRENCY) && (HasEventGoods(goldGoods) || HasEventGoods(gemGoods))) ||
         (asksFor(E_CATEGORY::UNIFORM) && HasEventGoods(uniformGoods));
}

// Reads StepPackageInfo unchecked, so a package must have been set.
bool ShopData::IsStepOpen(const Zez::StepPackageGoods& goods) const {
  if (goods.Step == 1 && goods.BonusStep == 0) return true;
  // Step 4 with BonusStep 0 asks whether step 3 was purchased. Goods with BonusStep 2 ask about
  // step 2, whatever their own Step is. If no goods have that step, the answer is no.
  const int stepBefore = goods.BonusStep != 0 ? goods.BonusStep : goods.Step - 1;
  const auto before = StepPackageInfo->Goods.Find([=](const auto& other) { return other->Step == stepBefore; });
  return before && before->Purchased;
}

bool ShopData::StepPackageRewardable() const {
  // The first step counts whatever its price. With step 1 purchased, an open step 2 counts if it
  // is free or costs an advert, but not if it has another price.
  return StepPackageInfo && std::ranges::any_of(StepPackageInfo->Goods, [this](const auto& goods) {
           const bool costsNothing = goods->PriceType == Zez::PriceType::None || goods->PriceType == Zez::PriceType::AD;
           return !goods->Purchased && (goods->Step == 1 || (costsNothing && IsStepOpen(*goods)));
         });
}

// Gives the first match, active or not, and nothing certain about whether adverts are off;
// IsAdMemberShipActive tells that.
Ref<MembershipGoodsData> ShopData::GetAdMemberShipData() const {
  return membershipGoods.Find([](const auto& goods) { return goods->IsAdMemberShip(); });
}

bool ShopData::IsAdMemberShipActive() const {
  // Tests all memberships rather than GetAdMemberShipData's first match, since a later one may be
  // the active one.
  return std::ranges::any_of(membershipGoods,
                             [](const auto& goods) { return goods->IsAdMemberShip() && goods->IsActive(); });
}
