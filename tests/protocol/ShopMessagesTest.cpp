/*
 * Pins the bytes of shop, costume, honor shop, super pass and consumable records, and checks the
 * lookups and conversions that they offer. The long catalogue records are assembled from shared
 * pieces of hex, with one text per language, so the same bytes serve both the layout tests and the
 * language tests. Several tests keep apart values that are easily confused: absent and zero times,
 * members that are read but not written, and fields that look alike.
 */
#include "protocol/economy/ConsumableMessages.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/economy/HonorShopMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "tests/support/Wire.h"

using namespace Zez;
using namespace ZezGame;

namespace {

// Eight texts in the order of the wire: "kr", "en" and so on, each after the one-letter prefix.
std::string Translated(char prefix) {
  std::string hex;
  for (const char* suffix : {"kr", "en", "jp", "tw", "es", "cn", "de", "fr"}) {
    // A3 fixes the length at three bytes, so a prefix and suffix must add up to exactly that: 'n'
    // and "kr" give A3 'nkr'.
    hex += std::string(" A3 '") + prefix + suffix + "' ";
  }
  return hex;
}

// A text, a nil and an empty text, so that the three trailing members must keep these apart when
// they are written again.
const std::string Unnamed = "A1 'x' C0 A0";
// The 32 elements are ten plain members, two sets of eight texts, the three unnamed ones, and then
// the position 1D and two flags. A piece that changes length needs a new header.
const std::string PackageHex =
    "DC 00 20 01 02 A1 'r' C3 04 A1 's' 06 07 02 A2 '50'" + Translated('n') + Translated('i') + Unnamed + "1D C2 C3";
const std::string MembershipHex = "DC 00 21 01 1E 02 03 A1 'r' A1 'b' 05 A1 's' 08 03 A7 '1200.50'" + Translated('n') +
                                  Translated('i') + Unnamed + "1F C2 C3";
const std::string PassOfferHex = "DC 00 18 01 02 A1 's' 03 A4 '9.99'" + Translated('n') + Translated('i') + Unnamed;

}  // namespace

TEST(ShopRecords, CatalogueRecordsKeepTheirPricesAndUnreadTexts) {
  const auto package = Decode<PackageBasic>(PackageHex);
  EXPECT_EQ(package.UiPosition, 29);
  ExpectWire(package, PackageHex);

  const auto membership = Decode<MembershipBasic>(MembershipHex);
  // The trailing zero survives, so the price keeps its number of decimal places as well as its
  // value.
  EXPECT_EQ(ToText(membership.PriceValue), "1200.50");
  EXPECT_EQ(membership.Uiposition, 31);
  ExpectWire(membership, MembershipHex);

  ExpectWire(Decode<SuperPassPurchase>(PassOfferHex), PassOfferHex);
}

TEST(ShopRecords, TextsFollowTheLanguage) {
  const auto package = Decode<PackageBasic>(PackageHex);
  const auto membership = Decode<MembershipBasic>(MembershipHex);
  const auto offer = Decode<SuperPassPurchase>(PassOfferHex);
  // Numbers without a text of their own, here 11, 7, 0 and 99, fall back to English.
  const std::pair<int, std::string> cases[] = {{15, "fr"}, {16, "de"}, {22, "jp"}, {23, "kr"}, {34, "es"}, {40, "cn"},
                                               {41, "tw"}, {11, "en"}, {7, "en"},  {0, "en"},  {99, "en"}};
  for (const auto& [number, suffix] : cases) {
    const auto language = Language(number);
    EXPECT_EQ(package.GetPackageName(language), "n" + suffix);
    EXPECT_EQ(membership.GetName(language), "n" + suffix);
    EXPECT_EQ(membership.GetInfoPopUp(language), "i" + suffix);
    EXPECT_EQ(offer.GetSuperPassName(language), "n" + suffix);
    EXPECT_EQ(offer.GetSuperPassInfoPopUp(language), "i" + suffix);
  }
  // The fallback goes by language, not by content: with only an English name present, asking for
  // Korean gives an absent text.
  EXPECT_TRUE(PackageBasic{.PackageNameEn = "Starter"}.GetPackageName(Language::Korean).IsAbsent());
}

TEST(ShopRecords, ThreeMembershipsHaveMailTitlesOfTheirOwn) {
  // Only 901302, 901303 and 901304 differ. The neighbours on both sides, 901301 and 901305, share
  // the title 28, which shows where the special range ends.
  const std::pair<int32_t, int> cases[] = {{901301, 28}, {901302, 32}, {901303, 33}, {901304, 37}, {901305, 28}};
  for (const auto& [id, title] : cases) EXPECT_EQ(+MembershipBasic{.MembershipBasicId = id}.GetMailTitle(), title);
}

TEST(ShopRecords, NoEndOfSaleIsNotAnEndOfZero) {
  ExpectWire(BoxGoods{1, "b", 2, 3, 4, std::nullopt, true}, "97 01 A1 'b' 02 03 04 C0 C3");
  // A time of zero is written as 00 and no time as C0, so testing RemainTime for zero would not
  // tell whether an end exists.
  ExpectWire(BoxGoods{1, "b", 2, 3, 4, TimeSpan{}, true}, "97 01 A1 'b' 02 03 04 00 C3");
  ExpectWire(PackageGoods{.OpenWeek = 5, .RemainTime = TimeSpan{}}, "97 00 C0 00 00 00 05 00");
  // These arrays stop before RemainTime, which must then stay empty instead of becoming zero.
  EXPECT_FALSE(Decode<PackageGoods>("95 01 C0 02 03 04").RemainTime);
  EXPECT_FALSE(Decode<UniformGoods>("93 01 02 03").RemainTime);
}

TEST(ShopRecords, TheNamesOfAUniformDoNotTravel) {
  const std::string members = "01 02 03 02 A2 '80' 19 A2 '60' 07 C3";
  // The 17 elements are nine members and eight names. Reading accepts the names but drops them,
  // and writing emits just the nine, so even the name set by hand below leaves no trace in the
  // bytes.
  auto uniform = Decode<ShopUniformBasic>("DC 00 11" + members + Translated('n'));
  EXPECT_TRUE(uniform.ProductNameEn.IsAbsent());
  uniform.ProductNameEn = "Pinstripes";
  ExpectWire(uniform, "99" + members);
}

TEST(ShopRecords, ThePackageRecordThatNoMessageCarries) {
  const std::string hex = "DC 00 1C 01 02 03 04 A1 's' 03 A2 '10' A1 '8' 14 09 0A 0B 0C 0D 0E C3 10 A1 'n' C0 C0 C0" +
                          Unnamed + "18 C2 91 96 01 02 03 04 05 01 A1 'z'";
  const auto package = Decode<PackageInfo>(hex);
  EXPECT_EQ(package.UIPosition, 24);
  EXPECT_EQ(package.PackageItemInfos[0]->ProvideAccessType, PackageProvideAccessType::Daily);
  ExpectWire(package, hex);
}

TEST(ShopMessages, Layouts) {
  // The body has 15 elements, the most that the one-byte header 9F can announce; one more member
  // would switch it to the DC form. RemainTime is nil in MoneyGoods but 00 in the daily deals, and
  // prints as nil and 00:00:00. MembershipStates keeps the order of the wire: 03 is Rewarded, 01
  // Attendance.
  ExpectLayout<Ref<ProtocolRes>>(
      "92 D2 00 00 08 9A 9F CD 08 9A 00 91 97 01 A1 'g' 02 03 01 C0 C2 90 C0 C0 C0 "
      "97 00 01 02 1E 04 C3 91 94 C0 01 CD 01 2C C3 91 93 0C 02 92 03 01 C3 CE 00 98 96 80 00 C2 00 C0",
      "ShopGoodsListRes{ProtocolId: ShopGoodsList, Result: OK, MoneyGoodsList: [MoneyGoods{ProductId: 1, "
      "ProductName: \"g\", BuyLimitCount: 2, SoldOutLinkShopGameMoneyId: 3, BuyCount: 1, RemainTime: nil, "
      "EventBadge: false}], BoxGoodsList: [], UniformGoodsList: nil, PackageGoodsList: nil, DailyPackage: nil, "
      "ShopDailyDealInfo: ShopDailyDealInfo{RemainTime: 00:00:00, CurrentResetCount: 1, MaxResetCount: 2, "
      "ResetCost: 30, Day: 4, AdReset: true, DailyDealGoodsList: [ShopDailyDealGoods{GoodsItem: nil, "
      "PriceType: Gold, PriceValue: 300, BuyAble: true}]}, MembershipList: [MembershipGoods{MembershipBasicId: 12, "
      "Day: 2, MembershipStates: [Rewarded, Attendance]}], AdRewarded: true, AdRemainTime: 00:00:01, "
      "MembershipRemainTime: 00:00:00, AdMoneyRewarded: false, AdMoneyRemainTime: 00:00:00, StepPackageInfo: nil}");
  ExpectLayout<ShopBuyPreCheckReq>(
      "93 CD 08 9E 0A 07", "ShopBuyPreCheckReq{ProtocolId: ShopBuyPreCheck, ProductType: Costume, ProductId: 7}");
  ExpectLayout<ShopMembershipRewardGetReq>("94 CD 08 A2 0C 04 C2",
                                           "ShopMembershipRewardGetReq{ProtocolId: ShopMembershipRewardGet, "
                                           "MembershipBasicId: 12, Day: 4, IsBuyOpen: false}");
  ExpectLayout<ShopMembershipBuyReq>("92 CD 08 A3 0C",
                                     "ShopMembershipBuyReq{ProtocolId: ShopMembershipBuy, MembershipBasicId: 12}");
}

TEST(CostumeMessages, Layouts) {
  ExpectLayout<EquipCostumeReq>(
      "94 CD 13 25 02 05 07",
      "EquipCostumeReq{ProtocolId: EquipCostume, PlayerType: Pitcher, PlayerBasicId: 5, CostumeId: 7}");
  ExpectLayout<CostumeGoodsData>("96 00 07 02 A3 '100' 14 A2 '80'",
                                 "CostumeGoodsData{RemainTime: 00:00:00, CostumeBasicId: 7, PriceType: Gem, "
                                 "PriceBasicValue: 100, DiscountRatio: 20, PriceValue: 80}");
  // The surplus element 63 is skipped.
  EXPECT_EQ(Print(Decode<BuyCostumeReq>("93 CD 13 26 07 63")), "BuyCostumeReq{ProtocolId: BuyCostume, CostumeId: 7}");
  // An empty array leaves ProtocolId at None: a decoded message takes its id from the bytes, not
  // from its class.
  EXPECT_EQ(Print(Decode<BuyCostumeReq>("90")), "BuyCostumeReq{ProtocolId: None, CostumeId: 0}");
}

TEST(HonorShopMessages, Layouts) {
  ExpectWire(HonorShopGoodsListReq(), "91 CD 0F A2");
  // Rarity and price type are both 05 here, so these bytes alone would not reveal the two being
  // exchanged.
  ExpectWire(HonorShopBasic{1, Rarity::Legend, "r", PriceType::HonorPoint, 200, "n", 6, false, true},
             "99 01 05 A1 'r' 05 CC C8 A1 'n' 06 C2 C3");
  ExpectLayout<HonorGoodsBuyRes>("96 CD 0F A3 00 C0 01 02 03",
                                 "HonorGoodsBuyRes{ProtocolId: HonorGoodsBuy, Result: OK, Reward: nil, BuyCount: 1, "
                                 "HonorPoint: 2, RandomGoldId: 3}");
}

TEST(SuperPassMessages, Layouts) {
  ExpectLayout<SuperPassRewardGetReq>(
      "93 CD 10 08 00 C3", "SuperPassRewardGetReq{ProtocolId: SuperPassRewardGet, Tier: 0, IsSpecial: true}");
  // The two times differ so that they cannot be mistaken for each other: CE 01 31 2D 00 is
  // 20,000,000 ticks, or two seconds, and the season's 10,000,000 is one.
  ExpectLayout<SuperPassStateGetRes>(
      "9A CD 10 06 00 01 02 03 C0 90 CE 01 31 2D 00 C3 CE 00 98 96 80",
      "SuperPassStateGetRes{ProtocolId: SuperPassStateGet, Result: OK, SuperPassBasicId: 1, CurrentTier: 2, "
      "CurrentPoint: 3, IsRewardedFree: nil, IsRewardedSpecial: [], RemainTime: 00:00:02, IsSpecialActive: true, "
      "SeasonRemainTime: 00:00:01}");
  ExpectWire(ShopSuperPassGoodsBuyRes(), "92 CD 08 A0 00");
}

TEST(SuperPassMessages, RewardsOfBothTracksBecomeItems) {
  // The item takes its type from index 2, its id 1001 from index 3 and its count from index 5. The
  // 02 between the last two does not enter the item.
  const char* reward = "96 09 08 04 CD 03 E9 02 03";
  const Item expected(ItemType::Batter, 1001, 3);
  EXPECT_THAT(*Decode<SuperPassFreeReward>(reward).GetItem(), SameAs(expected));
  EXPECT_THAT(*Decode<SuperPassReward>(reward).GetItem(), SameAs(expected));
}

TEST(ConsumableMessages, Layouts) {
  ConsumableItemUseReq use;
  use.UsedItems = {New<Item>(ItemType::Consumable, 301, 1), New<Item>(ItemType::Consumable, 305, 1)};
  // The items stand in the list as bare four-element arrays without a tag. Type 19 is 25, and CD
  // 01 2D and CD 01 31 are the ids 301 and 305.
  ExpectWire(use, "92 CD 10 6B 92 94 19 CD 01 2D 01 C2 94 19 CD 01 31 01 C2");
  // The unnamed members carry their zero-based position in the eleven-element goods record, 8 to
  // 10, so a member inserted before them would make their names wrong. One time is nil and the
  // next zero, and the two must print differently.
  ExpectLayout<ConsumableItemSaleInfoGetRes>(
      "96 CD 10 69 00 C0 00 92 92 C2 90 92 C3 91 9B 01 02 01 A2 '12' A3 '9.5' 0A 02 0C" + Unnamed + "91 93 01 02 00",
      "ConsumableItemSaleInfoGetRes{ProtocolId: ConsumableItemSaleInfoGet, Result: OK, NextEventStartRemainTime: nil, "
      "CurrentEventRemainTime: 00:00:00, ConsumableItemSaleInfos: [ConsumableItemSaleInfo{EventBadge: false, "
      "GoodsInfos: []}, ConsumableItemSaleInfo{EventBadge: true, GoodsInfos: [ConsumableGoodsInfo{GoodsId: 1, "
      "BasicId: 2, PriceType: Gold, PriceBasicValue: 12, PriceValue: 9.5, ItemBasicValue: 10, ItemAddValue: 2, "
      "ItemValue: 12, Unnamed8: \"x\", Unnamed9: nil, Unnamed10: \"\"}]}], "
      "ConsumableItemSlots: [ConsumableItemSlot{Slot: 1, BasicId: 2, RemainTime: 00:00:00}]}");
}
