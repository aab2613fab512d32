// The shop's catalogue: the definitions, which come once, and the goods of the latest list in the order of display.
#pragma once

#include "model/shop/Goods.h"
#include "protocol/economy/ShopRecords.h"

namespace ZezGame {
struct CostumeGoodsListRes;
struct ShopGoodsListRes;
struct ShopInfoGetRes;
}  // namespace ZezGame

// The shop's tabs. MAX stands for all.
ENUM(E_CATEGORY, int32_t, PACKAGE, DAILYDEAL, BOX, CURRENCY, UNIFORM, MEMBERSHIP, HONOR, MAX)

class ShopData {
 public:
  void SetShopInfo(const Ref<ZezGame::ShopInfoGetRes>& answer);
  // Goods without a definition are logged and left out.
  void SetShopListData(const ZezGame::ShopGoodsListRes& answer);
  // Both take an absent one for none.
  void SetDailyDealGoods(const Ref<Zez::ShopDailyDealInfo>& info);
  void CostumeGoodsDataSet(const Ref<ZezGame::CostumeGoodsListRes>& answer);

  Ref<CostumeGoodsClientData> FindCostumeGoods(int basicId) const;
  bool SellsUniform(int uniformBasicId) const;
  // Something there has an event's badge, and can still be bought.
  bool isExistEventGoods(E_CATEGORY category) const;
  // Of the ladder: its first step, one after a step that was taken, or the bonus of such a one.
  bool IsStepOpen(const Zez::StepPackageGoods& goods) const;
  // The ladder's first step, or a free one that is reached, has not been taken.
  bool StepPackageRewardable() const;

  bool MemberShipActiveExist() const { return std::ranges::any_of(membershipGoods, &MembershipGoodsData::IsActive); }
  bool MemberShipRewardExist() const { return std::ranges::any_of(membershipGoods, &MembershipGoodsData::RewardExist); }
  Ref<MembershipGoodsData> GetAdMemberShipData() const;
  bool IsAdMemberShipActive() const;

  Ref<ZezGame::ShopInfoGetRes> ShopInfoData;

  List<Ref<BoxGoodsData>> boxGoods;
  List<Ref<MoneyGoodsData>> goldGoods, gemGoods;
  List<Ref<UniformGoodsData>> uniformGoods;
  List<Ref<PackageGoodsData>> packageGoods;
  List<Ref<DailyDealGoodsData>> dailyDealGoods;
  List<Ref<MembershipGoodsData>> membershipGoods;
  List<Ref<CostumeGoodsClientData>> costumeGoods;
  Ref<PackageGoodsData> dailyPack;
  Ref<BaseGoodsData> oneMoreGoodsData;  // The box that was just bought, which its result offers again.

  // The free item and the free money for an advert have been taken, and come back after these times.
  bool AdRewarded = true, AdMoneyRewarded = true;
  Ref<RemainTime> AdRemainTime = New<RemainTime>(), AdMoneyRemainTime = New<RemainTime>();

  Ref<RemainTime> MembershipRemainTime = New<RemainTime>();
  Ref<Zez::ShopDailyDealInfo> shopDailyDealInfo;
  Ref<RemainTime> DailyDealRemainTime = New<RemainTime>();
  Ref<Zez::StepPackageInfo> StepPackageInfo;
  Ref<RemainTime> StepPackageRemainTime = New<RemainTime>();

 private:
  void SetStepPackage(const Ref<Zez::StepPackageInfo>& info);
  void AddBox(const Ref<Zez::BoxGoods>& offer);
  void AddMoney(const Ref<Zez::MoneyGoods>& offer);
  void AddUniform(const Ref<Zez::UniformGoods>& offer);
  void AddMembership(const Ref<Zez::MembershipGoods>& offer);
  Ref<PackageGoodsData> PackageOf(const Ref<Zez::PackageGoods>& offer) const;
};
