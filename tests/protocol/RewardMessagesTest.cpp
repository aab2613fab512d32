/*
 * Pins the bytes of rewards, mails, gifts and reward boxes, and checks the few conversions between
 * their records. Values built in code are compared with hand-written MessagePack, and decoded
 * bytes with the text they print. Some records are laid out differently from what their members
 * suggest, or read differently from how they are written, and those cases have tests of their own.
 */
#include "protocol/economy/AdvertMessages.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/ShopRecords.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tests/support/Wire.h"

using namespace Zez;
using namespace ZezGame;

TEST(RewardRecords, AGrantKeepsMailsAndStorageApart) {
  ExpectWire(RewardData(), "94 C0 C0 C0 C0");
  // The third argument is a default list and the fourth an explicitly empty one: the first is
  // written as nil, C0, the second as an empty array, 90. Changing how a list starts out therefore
  // changes the bytes.
  ExpectWire(RewardData(New<Money>(1, 2, 3, 4, 5), {New<Item>(ItemType::Gold, 0, 7)}, {}, List<Ref<MailItem>>::Empty()),
             "94 95 01 02 03 04 05 91 94 01 00 07 C2 C0 90");
}

TEST(RewardRecords, ABundleWithoutItsBonusSharesMoneyAndItems) {
  MoneyItemsBonus bundle{New<Money>(), {New<Item>()}, 10, 2};
  // MoneyItems() copies no elements. The plain record refers to the same list and the same money,
  // so the item added through it below raises the bundle's own count from 1 to 2.
  const Ref<MoneyItems> plain = bundle.MoneyItems();
  plain->Items.Add(New<Item>());
  EXPECT_EQ(bundle.Items.size(), 2u);
  EXPECT_TRUE(plain->Money == bundle.Money);
  ExpectWire(MoneyItemsBonus().MoneyItems(), "92 C0 C0");
}

// No message brings these, so the test of every message never meets them.
TEST(RewardRecords, RecordsThatNoMessageCarries) {
  ExpectWire(RewardItem{RewardType::Ball, 2, 3}, "93 15 02 03");
  // Decimals travel as text, not as numbers: 499 units with 2 decimal places become A4 '4.99', and
  // the whole number 10 becomes A2 '10'.
  ExpectWire(PriceInfo{PriceType::Cash, 10, 50, Decimal::FromUnits(499, 2)}, "94 03 A2 '10' 32 A4 '4.99'");
  ExpectWire(MoneyItemsBonus{.BonusGold = 1, .BonusCard = 2}, "94 C0 C0 01 02");
  ExpectWire(BuffChestKey{1, BuffChestKeyConditionType::FirstOpenByStadium, 3, {4}, "r", 6},
             "96 01 02 03 04 A1 'r' 06");

  // The header says 23 elements: 17 here, StadiumBasicId at index 17, and five in the tail. Apart
  // from the flag C3, the bytes equal their positions.
  const std::string box = "DC 00 17 00 01 02 C3 04 05 06 07 08 09 0A 0B 0C 0D 0E 0F 10";
  const std::string tail = "12 13 14 15 16";
  ExpectWire(Decode<RewardBoxData>(box + "11" + tail), box + "11" + tail);
  // CD 80 00 is 32768, one above the largest signed 16-bit number. The refusal has to name the
  // member that could not hold it.
  EXPECT_EQ(Refusal<RewardBoxData>(Hex(box + "CD 80 00" + tail)).member, "StadiumBasicId");
}

TEST(RewardBoxMessages, Layouts) {
  ExpectWire(BoxOpenReq(), "91 CD 05 15");
  ExpectWire(RewardBoxesInfoGetReq(), "91 CD 08 35");
  ExpectWire(RewardBoxUnlockRes(), "92 CD 08 36 00");
  ExpectWire(CrestmarkRewardBoxOpenReq(), "91 CD 08 FE");
  ExpectLayout<RewardBoxOpenReq>("92 CD 08 37 05", "RewardBoxOpenReq{ProtocolId: RewardBoxOpen, Seq: 5}");
  ExpectLayout<RewardBoxQuickImmediateOpenRes>(
      "96 CD 08 3B 00 C0 01 02 94 14 00 03 C2",
      "RewardBoxQuickImmediateOpenRes{ProtocolId: RewardBoxQuickImmediateOpen, Result: OK, RewardData: nil, "
      "BonusGold: 1, BonusCard: 2, QuickDeliveryTicket: Item{Type: QuickDeliveryTicket, BasicId: 0, Count: 3, "
      "ProbabilityItem: false}}");
  // RemainTime counts ticks of 100 nanoseconds: CE 00 98 96 80 is 10,000,000, which prints as one
  // second. FixedCardCount is a map, 81 03 02, whose key 3 prints as Major. GoldMax comes before
  // GoldMin.
  ExpectLayout<RewardBox>(
      "9E CF 00 00 00 01 00 00 00 00 02 03 02 01 CE 00 98 96 80 07 81 03 02 CD 01 2C 64 0A 05 C3 0D",
      "RewardBox{Seq: 4294967296, SlotStep: Attendance, SlotIndex: 3, State: Processing, ClassId: Rookie, "
      "RemainTime: 00:00:01, BasicId: 7, FixedCardCount: {Major: 2}, GoldMax: 300, GoldMin: 100, AdViewableCount: 10, "
      "ProbabilityCardRarity: Legend, HasStarPiece: true, MyLeagueBonusPercent: 13}");
  ExpectWire(RewardEventData{.RemainValue = 0, .StrikeCount = 1, .BallCount = 2}, "99 C0 00 C0 00 00 00 00 01 02");
}

TEST(RewardMessages, Layouts) {
  ExpectWire(AdCheckReq(), "91 CD 0B 55");
  ExpectLayout<AdRewardGetReq>("94 CD 0B 56 C3 02 01",
                               "AdRewardGetReq{ProtocolId: AdRewardGet, IsEvent: true, AdNumber: 2, ClassId: Rookie}");
  ExpectLayout<StadiumRewardGetReq>("92 CD 0D AD 03",
                                    "StadiumRewardGetReq{ProtocolId: StadiumRewardGet, StadiumBasicId: 3}");
  ExpectLayout<AchievementRewardGetReq>(
      "92 CD 0E 76 CD 03 85",
      "AchievementRewardGetReq{ProtocolId: AchievementRewardGet, AchievementType: TeamManageLevelUP}");
  ExpectLayout<TrophyRewardInfosGetRes>(
      "94 CD 09 61 00 50 91 99 32 01 C0 03 C3 C2 C0 01 A4 '1500'",
      "TrophyRewardInfosGetRes{ProtocolId: TrophyRewardInfosGet, Result: OK, BestTrophy: 80, "
      "TrophyRewardInfos: [TrophyRewardInfo{TrophyCount: 50, ClassId: Rookie, Item: nil, CardKind: 3, Rewarded: true, "
      "Purchased: false, SalesItem: nil, PriceType: Gold, PriceValue: 1500}]}");
  ExpectLayout<DoubleGoldCheckRes>(
      "9A CD 0A F1 00 C3 64 14 1E 01 C0 C0 90",
      "DoubleGoldCheckRes{ProtocolId: DoubleGoldCheck, Result: OK, NeedToPopUp: true, WinGold: 100, DefeatGold: 20, "
      "HotTimeAddGold: 30, HotTimeAddGem: 1, SuperPassItem: nil, QuickDeliveryItem: nil, PlayerXps: []}");
  // The named members show their places among ten: Day at index 2, BasicId at index 5 and
  // IsChecked last.
  ExpectWire(AttendanceReward{.Day = 1, .BasicId = 300, .IsChecked = true}, "9A 00 00 01 C0 00 CD 01 2C 00 00 00 C3");
}

TEST(MailMessages, Layouts) {
  ExpectWire(MailBoxReceiveAllReq(), "91 CD 09 C7");
  ExpectLayout<MailBoxListGetRes>("93 CD 09 C5 00 90",
                                  "MailBoxListGetRes{ProtocolId: MailBoxListGet, Result: OK, Mails: []}");
  ExpectLayout<StorageListGetRes>(
      "94 CD 0A 29 00 90 C0", "StorageListGetRes{ProtocolId: StorageListGet, Result: OK, Items: [], MailItems: nil}");

  StorageItemUseReq use;
  use.Item = New<Item>(ItemType::POMTicket, 0, 1);
  ExpectWire(use, "92 CD 0A 2A 94 15 00 01 C2");
}

TEST(TimeGiftMessages, Layouts) {
  ExpectWire(TimeGiftGetRes(), "93 CD 0C E5 00 C0");
  ExpectLayout<TimeGiftRewardGetRes>(
      "94 CD 0C E6 00 09 C0",
      "TimeGiftRewardGetRes{ProtocolId: TimeGiftRewardGet, Result: OK, TimeGiftId: 9, Reward: nil}");
  // The count of the resulting item is the 500 at index 7, not the 6 before it or the 8 after it.
  const Ref<Item> gift = Decode<TimeGiftItem>("99 01 02 C0 C0 01 00 06 CD 01 F4 08").ToItem();
  EXPECT_THAT(*gift, SameAs(Item(ItemType::Gold, 0, 500)));
}

TEST(TimeGiftMessages, OnlyTheBasicRecordDropsItsPushTexts) {
  const char* hex = "99 01 02 03 04 07 A1 'i' A1 'b' 05 06";
  // Writing and reading are checked apart because they do not mirror each other: packing emits the
  // last two members, 05 06, but decoding those same bytes leaves both at 0. TimeGiftData below
  // does write its two push members.
  EXPECT_EQ(MessagePack::Pack(TimeGiftBasic{1, 2, 3, 4, 7, "i", "b", 5, 6}), Hex(hex));
  EXPECT_THAT(Decode<TimeGiftBasic>(hex), SameAs(TimeGiftBasic{1, 2, 3, 4, 7, "i", "b", 0, 0}));
  ExpectWire(TimeGiftData{.PushTitle = 5, .PushDesc = 6}, "9C 00 00 00 00 00 00 00 C0 C0 C0 05 06");
}
