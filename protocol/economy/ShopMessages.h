// The shop's catalogue, the account's goods, and buying them.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/MembershipRecords.h"
#include "protocol/economy/PackageRecords.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/economy/ShopRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace ZezGame {

// The whole catalogue. The goods of ShopGoodsList point into it.
struct ShopInfoGetReq : Request<ProtocolId::ShopInfoGet, struct ShopInfoGetRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

// Records refer to one another by id, so the lists belong together. A BoxGoods with ProductId 7
// leads to the ShopBoxBasic whose ShopBoxBasicId is 7; if that one has ShopBoxId 3, the contents
// are in the ShopBox with id 3. Without this response the ids in ShopGoodsListRes have nothing to
// resolve against.
struct ShopInfoGetRes : Response<ProtocolId::ShopInfoGet> {
  List<Ref<Zez::ShopGameMoney>> ShopGameMoneyList;
  List<Ref<Zez::ShopBoxBasic>> ShopBoxBasicList;
  List<Ref<Zez::ShopBox>> ShopBoxList;
  List<Ref<Zez::ShopUniformBasic>> ShopUniformBasicList;
  List<Ref<Zez::PackageBasic>> PackageBasicList;
  List<Ref<Zez::PackageItem>> PackageItemList;
  List<Ref<Zez::MembershipBasic>> MembershipBasicList;
  List<Ref<Zez::MembershipItem>> MembershipItemList;
  Ref<Zez::StepPackageInfo> StepPackageInfo;
  // The catalogue only shows the two advert rewards. Whether they are already taken comes with
  // ShopGoodsListRes, in AdRewarded and AdMoneyRewarded.
  Ref<Zez::Item> AdShopFreeRewardItem;
  Ref<Zez::Item> AdShopFreeMoneyRewardItem;
  // Both pools hold bare ids, unlike the lists of records above, so a card's details have to be
  // looked up elsewhere.
  List<int32_t> AllStarSelectPool;  // the cards that card choice 1 offers
  List<int32_t> LegendSelectPool;   // and card choice 2
  FIELDS_AFTER(ProtocolRes, ShopGameMoneyList, ShopBoxBasicList, ShopBoxList, ShopUniformBasicList, PackageBasicList,
               PackageItemList, MembershipBasicList, MembershipItemList, StepPackageInfo, AdShopFreeRewardItem,
               AdShopFreeMoneyRewardItem, AllStarSelectPool, LegendSelectPool)
};

// The language matters for goods that carry a ProductName as text. UniformGoods carries a message
// id instead.
struct ShopGoodsListReq : Request<ProtocolId::ShopGoodsList, struct ShopGoodsListRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

// The remaining times are spans, not points in time, so a kept copy must be counted down from when
// it arrived.
struct ShopGoodsListRes : Response<ProtocolId::ShopGoodsList> {
  List<Ref<Zez::MoneyGoods>> MoneyGoodsList;
  List<Ref<Zez::BoxGoods>> BoxGoodsList;
  List<Ref<Zez::UniformGoods>> UniformGoodsList;
  List<Ref<Zez::PackageGoods>> PackageGoodsList;
  Ref<Zez::PackageGoods> DailyPackage;
  Ref<Zez::ShopDailyDealInfo> ShopDailyDealInfo;
  List<Ref<Zez::MembershipGoods>> MembershipList;
  bool AdRewarded{};  // the shop's advert reward is taken until AdRemainTime is over
  TimeSpan AdRemainTime;
  // Goes with MembershipList, not with the advert members on either side of it.
  TimeSpan MembershipRemainTime;  // left of the current membership day
  bool AdMoneyRewarded{};         // the same for the advert of the currency tab
  TimeSpan AdMoneyRemainTime;
  // ShopInfoGetRes carries the same type, so a client that keeps one copy should take it from the
  // later answer.
  Ref<Zez::StepPackageInfo> StepPackageInfo;
  FIELDS_AFTER(ProtocolRes, MoneyGoodsList, BoxGoodsList, UniformGoodsList, PackageGoodsList, DailyPackage,
               ShopDailyDealInfo, MembershipList, AdRewarded, AdRemainTime, MembershipRemainTime, AdMoneyRewarded,
               AdMoneyRemainTime, StepPackageInfo)
};

// Comes before buying a currency pack, a box, a uniform or a costume: is it still on sale?
struct ShopBuyPreCheckReq : Request<ProtocolId::ShopBuyPreCheck, struct ShopBuyPreCheckRes> {
  Zez::ProductType ProductType{};
  int32_t ProductId{};
  FIELDS_AFTER(Protocol, ProductType, ProductId)
};

// Gives a yes or no without a reason. The purchase is a separate request with its own answer.
struct ShopBuyPreCheckRes : Response<ProtocolId::ShopBuyPreCheck> {
  bool Buyable{};
  FIELDS_AFTER(ProtocolRes, Buyable)
};

struct ShopMoneyGoodsBuyReq : Request<ProtocolId::ShopMoneyGoodsBuy, struct ShopMoneyGoodsBuyRes> {
  int32_t ProductId{};
  FIELDS_AFTER(Protocol, ProductId)
};

// A pack grants only currency, so the answer holds the money itself and no RewardData. It is a
// total: with 500 gems and a pack of 100 it says 600, and adding it to the old balance would give
// 1100.
struct ShopMoneyGoodsBuyRes : Response<ProtocolId::ShopMoneyGoodsBuy> {
  Ref<Zez::Money> TotalMoney;
  int8_t BuyCount{};
  FIELDS_AFTER(ProtocolRes, TotalMoney, BuyCount)
};

// Takes a ShopBoxBasicId, not the ShopBoxId of the contents. Both are int32_t, so the compiler
// does not notice a mix-up.
struct ShopBoxGoodsBuyReq : Request<ProtocolId::ShopBoxGoodsBuy, struct ShopBoxGoodsBuyRes> {
  int32_t ProductId{};
  FIELDS_AFTER(Protocol, ProductId)
};

struct ShopBoxGoodsBuyRes : Response<ProtocolId::ShopBoxGoodsBuy> {
  Ref<Zez::RewardData> Reward;
  // Has the type of BoxGoods::BuyCount, which is read against BuyLimitCount; a limit below 1 means
  // there is none.
  int8_t BuyCount{};
  FIELDS_AFTER(ProtocolRes, Reward, BuyCount)
};

struct ShopUniformGoodsBuyReq : Request<ProtocolId::ShopUniformGoodsBuy, struct ShopUniformGoodsBuyRes> {
  int32_t ProductId{};
  FIELDS_AFTER(Protocol, ProductId)
};

// Has no BuyCount, because a uniform has no purchase limit and is sold out once it is owned.
struct ShopUniformGoodsBuyRes : Response<ProtocolId::ShopUniformGoodsBuy> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct ShopPackageGoodsBuyReq : Request<ProtocolId::ShopPackageGoodsBuy, struct ShopPackageGoodsBuyRes> {
  int32_t ProductId{};
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, ProductId, Language)
};

struct ShopPackageGoodsBuyRes : Response<ProtocolId::ShopPackageGoodsBuy> {
  Ref<Zez::RewardData> Reward;  // the contents come as mails
  int8_t BuyCount{};
  FIELDS_AFTER(ProtocolRes, Reward, BuyCount)
};

struct ShopStepPackageBuyReq : Request<ProtocolId::ShopStepPackageBuy, struct ShopStepPackageBuyRes> {
  int32_t ProductId{};  // a StepPackageId
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, ProductId, Language)
};

struct ShopStepPackageBuyRes : Response<ProtocolId::ShopStepPackageBuy> {
  Ref<Zez::RewardData> RewardData;
  FIELDS_AFTER(ProtocolRes, RewardData)
};

struct ShopMembershipBuyReq : Request<ProtocolId::ShopMembershipBuy, struct ShopMembershipBuyRes> {
  int32_t MembershipBasicId{};
  FIELDS_AFTER(Protocol, MembershipBasicId)
};

// Day 1 is granted with the purchase, so it needs no ShopMembershipRewardGetReq of its own.
struct ShopMembershipBuyRes : Response<ProtocolId::ShopMembershipBuy> {
  Ref<Zez::RewardData> RewardData;  // the rewards of day 1
  FIELDS_AFTER(ProtocolRes, RewardData)
};

struct ShopMembershipRewardGetReq : Request<ProtocolId::ShopMembershipRewardGet, struct ShopMembershipRewardGetRes> {
  int32_t MembershipBasicId{};
  int8_t Day{};
  // Starts as false, so gems are spent only when the caller sets it on purpose.
  bool IsBuyOpen{};  // pays gems to open a missed day
  FIELDS_AFTER(Protocol, MembershipBasicId, Day, IsBuyOpen)
};

struct ShopMembershipRewardGetRes : Response<ProtocolId::ShopMembershipRewardGet> {
  Ref<Zez::RewardData> RewardData;
  FIELDS_AFTER(ProtocolRes, RewardData)
};

// Names no reward. The advert of the currency tab has its own message below, just as the two have
// separate flags and times in ShopGoodsListRes.
struct ShopAdRewardGetReq : Request<ProtocolId::ShopAdRewardGet, struct ShopAdRewardGetRes> {};

// Carries the grant but neither AdRewarded nor AdRemainTime, so a goods list fetched earlier still
// shows the state before the claim.
struct ShopAdRewardGetRes : Response<ProtocolId::ShopAdRewardGet> {
  Ref<Zez::RewardData> RewardData;
  FIELDS_AFTER(ProtocolRes, RewardData)
};

struct ShopAdMoneyRewardGetReq : Request<ProtocolId::ShopAdMoneyRewardGet, struct ShopAdMoneyRewardGetRes> {};

struct ShopAdMoneyRewardGetRes : Response<ProtocolId::ShopAdMoneyRewardGet> {
  Ref<Zez::RewardData> RewardData;
  FIELDS_AFTER(ProtocolRes, RewardData)
};

// The server knows whether this is the free reset or one for gems.
struct ShopDailyDealResetReq : Request<ProtocolId::ShopDailyDealReset, struct ShopDailyDealResetRes> {};

// Money is here because a reset may cost gems. The new info replaces the old one whole, including
// Day, which later purchases must send.
struct ShopDailyDealResetRes : Response<ProtocolId::ShopDailyDealReset> {
  Ref<Zez::Money> Money;
  Ref<Zez::ShopDailyDealInfo> ShopDailyDealInfo;
  FIELDS_AFTER(ProtocolRes, Money, ShopDailyDealInfo)
};

// Names the deal by its item.
struct ShopDailyDealBuyReq : Request<ProtocolId::ShopDailyDealBuy, struct ShopDailyDealBuyRes> {
  // Type and id are the whole key within a set of deals; neither the count nor the price is sent.
  // Two deals for the same item in one set could not be told apart.
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  // Copied from ShopDailyDealInfo::Day. If the client still shows the set of day 3 when day 4 has
  // begun, the 3 tells the server which set was meant.
  int8_t Day{};  // of the deals that the client holds
  FIELDS_AFTER(Protocol, ItemType, BasicId, Day)
};

// Brings no new ShopDailyDealInfo, so BuyAble in the client's copy does not change through this
// answer alone.
struct ShopDailyDealBuyRes : Response<ProtocolId::ShopDailyDealBuy> {
  Ref<Zez::RewardData> RewardData;
  FIELDS_AFTER(ProtocolRes, RewardData)
};

}  // namespace ZezGame
