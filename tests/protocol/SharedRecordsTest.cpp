/*
 * Pins the bytes of records that several messages have in common, such as items, cards, statuses,
 * teams and money, and checks the behaviour that goes with them. Derived records write the members
 * of their bases first, unions add a tag for the exact class, and narrow members refuse numbers
 * that do not fit. The last tests cover how money is spent, added and compared, where a wallet is
 * changed in place only if the whole price can be paid.
 */
#include "protocol/records/Money.h"
#include "protocol/records/Session.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"
#include "tests/support/Wire.h"

using namespace Zez;

namespace {

// The sixteen members that every card begins with, and how they print.
const std::string CardBytes = "04 CD 04 B1 02 C2 CD 01 2C 03 D0 D8 09 92 0B 00 C3 0C 0D A0 91 92 01 02 0E 0F ";
// CardBytes has no array header, because the length depends on the class that continues it: 17 for
// Batter, 22 for UserAndBatter and 23 for UserAndPitcher. StarGrade, D0 D8, is -40, which is below
// the -32 where the one-byte negative form ends.
const std::string CardPrint =
    "Type: Batter, BasicId: 1201, Count: 2, ProbabilityItem: false, Level: 300, Upgrade: 3, StarGrade: -40, "
    "UniqueSkillId: 9, PlayerSkillIds: [11, 0], IsUniqueSkillActived: true, MissionProgress: 12, BotStatusId: 13, "
    "Nickname: \"\", PlayerOpenSkills: [PlayerSkillOpen{SlotIdx: 1, SkillOpenCount: 2}], Xp: 14, EquippedCostume: 15";

}  // namespace

TEST(Enumerations, TravelAsTheirNumbersWithinTheirWidths) {
  ExpectWire(LeagueGrade::Diamond3, "0F");
  ExpectWire(MarketType::All, "64");
  // FF is -1 and FE is -2 in MessagePack, so these two enumerations need signed numbers.
  ExpectWire(AccountType::All, "FF");
  ExpectWire(AgeCheckState::WaitingForCheck, "FE");
  ExpectWire(AchievementType::TeamManageStatReset, "CD 03 8A");
  ExpectWire(ItemType::RewardCardSelection, "1D");
  ExpectWire(ItemType::AdPass, "1C");
  ExpectWire(BlockType::UnauthorizedProgram, "01");
  ExpectWire(BlockType::InvalidPurchaseUnderMinor, "06");
  ExpectWire(ConfrontationResult::UnknownError, "06");
  EXPECT_EQ(ToText(LeagueGrade::SilverBegin), "Silver1");
  // 200 would fit an unsigned byte, but LeagueGrade is held in a signed one, which ends at 127.
  EXPECT_EQ(Refusal<LeagueGrade>(Hex("CC C8")).reason, "The number does not fit");
}

// Most of them follow from their neighbours in the list, so one member more or less would move them unseen.
TEST(Enumerations, SkillMissionsKeepTheNumbersThatTablesAndTextsKnow) {
  using enum AbilityLevelUpMissionType;
  const std::pair<AbilityLevelUpMissionType, int> cases[] = {
      {VsLeftyPitcher, 10},
      {VsRightyPitcher, 12},
      {PA, 14},
      {BatterOut, 30},
      {OutOnTeam, 47},
      {PitchFastBall, 48},
      {K, 49},
      {PitchBreakingBall, 50},
      {KWithFastBall, 52},
      {KWithBreakingBall, 54},
      {VsLeftyBatter, 56},
      {VsLeftyBatterOut, 57},
      {VsRightyBatter, 58},
      {VsRightyBatterOut, 59},
      {End, 66},
  };
  // The unary plus turns the enumerator into its number. The row for End also catches a member
  // added behind the last mission listed.
  for (const auto& [mission, number] : cases) EXPECT_EQ(+mission, number) << ToText(mission);
}

TEST(SharedRecords, ItemsAndIds) {
  ExpectWire(Item(ItemType::Gem, 0, 50), "94 02 00 32 C2");
  ExpectWire(Uniform(1501), "94 06 CD 05 DD 01 C2");
  ExpectLayout<Shift>("95 07 0C 01 C2 02",
                      "Shift{Type: Shift, BasicId: 12, Count: 1, ProbabilityItem: false, Level: 2}");
  // D6 FF introduces a 32-bit timestamp in seconds since 1970: 00 01 51 80 is 86400, exactly one
  // day. RemainTime is a plain tick count instead.
  ExpectLayout<MailItem>("98 09 10 A2 'Hi' 02 C0 03 00 D6 FF 00 01 51 80",
                         "MailItem{Seq: 9, MailTitle: Gift, Body: \"Hi\", ClassId: Single1, Item: nil, CardKind: 3, "
                         "RemainTime: 00:00:00, ReceivedTime: 1970-01-02 00:00:00}");
  ExpectWire(BasicIdLevel(300, 5), "92 CD 01 2C 05");
  ExpectWire(SuidBasicId(1LL << 32, 2), "92 CF 00 00 00 01 00 00 00 00 02");
  ExpectWire(SuidBasicIdLevel(1, 2, 3), "93 01 02 03");
}

TEST(SharedRecords, CardsPutTheirBasesFirst) {
  ExpectLayout<UserAndBatter>(
      "DC 00 16" + CardBytes + "95 01 02 03 04 05 2A 03 02 A2 'Bo' 50",
      "UserAndBatter{" + CardPrint +
          ", Status: BatterStatus{Power: 1, Contact: 2, Agility: 3, Defence: 4, Throwing: 5}, "
          "Suid: 42, PositionType: B3, ClubPositionType: Manager, UserNickname: \"Bo\", Ovr: 80}");
  // PitchingCount stands between the status and the Suid, so the members that both classes share
  // sit one place later than in UserAndBatter.
  ExpectLayout<UserAndPitcher>(
      "DC 00 17" + CardBytes + "95 01 02 03 04 05 1E 2A 0D 01 C0 50",
      "UserAndPitcher{" + CardPrint +
          ", Status: PitcherStatus{Control: 1, BallPower: 2, BallVelocity: 3, BallAngle: 4, Defence: 5}, "
          "PitchingCount: 30, Suid: 42, PositionType: SP, ClubPositionType: Master, UserNickname: nil, Ovr: 80}");
  ExpectWire(PitcherPitchingCount(7, 0), "92 07 00");
  ExpectWire(UniqueSkillMissionProgress{.PlayerType = PlayerType::Pitcher, .BasicId = 3, .AddProgress = 1},
             "93 02 03 01");
  ExpectWire(PlayerXp{.BasicId = 1, .CurrentXp = 2, .Count = 3, .AddXp = 4}, "94 01 02 03 04");
}

TEST(SharedRecords, NarrowMembersRefuseWhatTheyCannotHold) {
  const std::string sixMembers = "04 01 01 C2 01 00";
  // Seven elements are enough for a card; the members behind them are simply not set. FF reads as
  // -1, while CC C8 below is 200 and too large for the signed byte.
  EXPECT_EQ(Decode<Player>("97" + sixMembers + "FF").StarGrade, -1);
  EXPECT_EQ(Refusal<Player>(Hex("97" + sixMembers + "CC C8")).member, "StarGrade");
  EXPECT_EQ(Refusal<Player>(Hex("9B" + sixMembers + "00 00 C0 C2 CD 80 00")).member, "MissionProgress");
  EXPECT_EQ(Refusal<UniqueSkillMissionData>(Hex("93 01 01 CD 80 00")).member, "Progress");
  // CE 80 00 00 00 is 2147483648, one above the largest signed 32-bit number.
  EXPECT_EQ(Refusal<BasicIdLevel>(Hex("91 CE 80 00 00 00")).member, "BasicId");
  ExpectWire(BattleStatusOption{.StadiumResourceId = -1}, "98 FF 00 00 00 00 00 00 00");
}

TEST(SharedRecords, ACopiedCardSharesItsListsAndKeepsWhatDoesNotTravel) {
  auto source = Decode<Batter>("DC 00 11" + CardBytes + "95 01 02 03 04 05");
  source.AbilityLevelUpMissionType = AbilityLevelUpMissionType::HR;
  const UserAndBatter owned(42, PositionType::C, ClubPositionType::Ace, "Bo", 80, source);
  // The list was not duplicated when the card was copied, so a write through the source is seen
  // through the owned card.
  source.PlayerSkillIds[0] = 99;
  EXPECT_EQ(owned.PlayerSkillIds[0], 99);
  EXPECT_EQ(owned.Status, source.Status);
  EXPECT_EQ(owned.AbilityLevelUpMissionType, AbilityLevelUpMissionType::HR);
  // The mission type has no place in the array. Copying the object keeps HR, but packing and
  // unpacking brings it back as None.
  EXPECT_EQ(MessagePack::Unpack<Batter>(MessagePack::Pack(source)).AbilityLevelUpMissionType,
            AbilityLevelUpMissionType::None);
}

TEST(SharedRecords, UnionsTagTheExactClass) {
  const std::pair<Ref<IItem>, uint8_t> tags[] = {
      {New<Item>(), 0},    {New<Player>(), 1}, {New<Batter>(), 4},        {New<Pitcher>(), 5},
      {New<Uniform>(), 6}, {New<Shift>(), 7},  {New<UserAndBatter>(), 8}, {New<UserAndPitcher>(), 9},
  };
  for (const auto& [item, tag] : tags) {
    const Bytes bytes = MessagePack::Pack(item);
    // The tag takes the five-byte form D2 even when it is 0, so the first six bytes are the pair
    // header and the tag.
    EXPECT_THAT(std::span(bytes).first(6), testing::ElementsAre(0x92, 0xD2, 0, 0, 0, tag));
    EXPECT_THAT(MessagePack::Unpack<Ref<IItem>>(bytes), SameAs(item));
  }
  // Through Ref<Item> there is no tag, and the batter is written as its four Item members alone.
  EXPECT_EQ(MessagePack::Pack(Ref<Item>(New<Batter>())), Hex("94 00 00 00 C2"));
  // Tag 2 names no item class and gives an empty reference rather than an error, but a body that
  // is not a pair is refused. The tag is also read in its short form, 02.
  EXPECT_FALSE(Decode<Ref<IItem>>("92 02 90"));
  EXPECT_EQ(Refusal<Ref<IItem>>(Hex("91 01")).reason, "Invalid Union data was detected. Type:global::Zez.IItem");

  ExpectWire<Ref<PlayerStatus>>(New<BatterStatus>(1, 2, 3, 4, 5), "92 D2 00 00 00 01 95 01 02 03 04 05");
  EXPECT_TRUE(Decode<Ref<PlayerStatus>>("92 02 90").As<PitcherStatus>());
  EXPECT_EQ(Refusal<Ref<PlayerStatus>>(Hex("93 01 90 00")).reason,
            "Invalid Union data was detected. Type:global::Zez.PlayerStatus");
}

TEST(SharedRecords, StatusesAddIntoANewRecordAndWrap) {
  const auto batter = New<BatterStatus>(INT32_MAX, 20, 30, 40, 50);
  // INT32_MAX plus 1 has to become INT32_MIN. C++ leaves overflow of a plain signed addition
  // undefined, so the sum must not rely on it. Neither operand changes, as the next line checks.
  EXPECT_THAT(batter + New<BatterStatus>(1, 2, 3, 4, 5), SameAs(New<BatterStatus>(INT32_MIN, 22, 33, 44, 55)));
  EXPECT_EQ(batter->Contact, 20);
  EXPECT_EQ(+batter, batter);
  const auto pitcher = New<PitcherStatus>(10, 20, 30, 40, 50);
  EXPECT_THAT(pitcher + New<PitcherStatus>(1, 2, 3, 4, 5), SameAs(New<PitcherStatus>(11, 22, 33, 44, 55)));
}

TEST(SharedRecords, TeamsAndUsers) {
  ExpectWire(Deck{.Index = 1, .CurrentPitcherIndex = 2}, "97 01 02 C0 C0 C0 C0 00");
  ExpectWire(Team{.Decks = List<Ref<Deck>>::Empty()}, "94 00 90 C0 C0");
  // The places left unset show up as zeros: Base2Runner is at index 2, StartHitNum at 4, and
  // StartBallCount comes last, behind a zero at index 6.
  ExpectWire(
      BattleStatusOption{
          .StadiumResourceId = 3, .Base2Runner = 2, .StartHitNum = 4, .StartOutCount = 1, .StartBallCount = 2},
      "98 03 00 02 00 04 01 00 02");
  // AllTimeBestSuperRank is set to 9 but has no byte here: the ten elements end with the map 81 07
  // 04, which is Gold1 with 4.
  ExpectWire(
      UserRecord{.Win = 1, .Draw = 2, .Lose = 3, .BestSuperRank = {{LeagueGrade::Gold1, 4}}, .AllTimeBestSuperRank = 9},
      "9A 01 02 03 00 00 00 00 00 00 81 07 04");
  ExpectWire(Achievement{.BasicId = 5, .Level = -1, .Progress = 2}, "93 05 FF 02");
  ExpectWire(AchievementProgress{AchievementType::SituationTrainingClear, 3}, "92 CC C9 03");
}

TEST(SharedRecords, AProfilesGapIsWrittenAsNilAndSkippedWhateverItHolds) {
  const ProfileInfo profile{.Nickname = "A", .LeagueGrade = LeagueGrade::Gold1, .Country = "US"};
  const std::string fifteenNils = "C0 C0 C0 C0 C0 C0 C0 C0 C0 C0 C0 C0 C0 C0 C0";
  ExpectWire(profile, "DC 00 16 A1 'A' C0 07 00 C0 C0" + fifteenNils + "A2 'US'");
  // Positions 4 and 5 hold an array and a text this time. Both are skipped whole, and reading
  // resumes in step, so Country still comes out right.
  EXPECT_THAT(Decode<ProfileInfo>("DC 00 16 A1 'A' C0 07 00 91 01 A1 'x'" + fifteenNils + "A2 'US'"), SameAs(profile));
}

TEST(SharedRecords, SessionRecords) {
  ExpectWire(AliveInfo{42, true, TimeSpan::FromSeconds(3)}, "93 2A C3 CE 01 C9 C3 80");
  const AliveInfo alive{5, true};
  ExpectWire(alive, "93 05 C3 00");
  // A missing last member keeps its default, and a surplus element is skipped.
  for (const char* hex : {"92 05 C3", "94 05 C3 00 01"}) EXPECT_THAT(Decode<AliveInfo>(hex), SameAs(alive)) << hex;
  ExpectWire(GameCenterPlayer{.Id = "G", .Alias = "Bo"}, "93 A1 'G' A2 'Bo' C0");

  const auto remote = New<AuthInfo>(AuthInfo{AccountType::GooglePlay, "Bo", 1000, 0, 5});
  const List<uint8_t> bytes = AuthInfos::GetBytes(nullptr, remote);
  EXPECT_EQ(bytes.ToVector(), Hex("92 C0 95 02 A2 'Bo' CD 03 E8 00 05"));
  EXPECT_THAT(AuthInfos::GetAuthInfos(bytes)->Remote, SameAs(remote));
  EXPECT_EQ(AuthInfos::GetBytes(nullptr, nullptr).ToVector(), Hex("92 C0 C0"));
  // A lone nil decodes to no object, whereas input without a single byte is an error.
  EXPECT_FALSE(AuthInfos::GetAuthInfos({0xC0}));
  EXPECT_THROW(AuthInfos::GetAuthInfos({}), MessagePack::Error);
}

TEST(Money, TravelsChargedPartsFirst) { ExpectWire(Money(0, 5, 300, 0, 2), "95 00 05 CD 01 2C 00 02"); }

TEST(Money, PaysFromTheChargedPartFirst) {
  struct Case {
    int gold, gem, clover;
    Money left, spent;
  };
  // Left and spent list charged gold, charged gem, free gold, free gem and clover. In the first
  // row a price of 50 gold takes the 30 charged and then 20 of the 100 free, leaving 80. The last
  // row shows that negative amounts leave the wallet as it was.
  const Case cases[] = {
      {50, 0, 0, {0, 10, 80, 5, 3}, {30, 0, 20, 0, 0}},
      {30, 4, 1, {0, 6, 100, 5, 2}, {30, 4, 0, 0, 1}},
      {130, 15, 3, {}, {30, 10, 100, 5, 3}},
      {-5, 0, -3, {30, 10, 100, 5, 3}, {0, 0, 0, 0, -3}},
  };
  for (const Case& expected : cases) {
    // UseMoney changes the wallet itself, so each case needs a new one.
    const auto wallet = New<Money>(30, 10, 100, 5, 3);
    const auto [paid, spent] = wallet->UseMoney(expected.gold, expected.gem, expected.clover);
    EXPECT_TRUE(paid);
    EXPECT_EQ(Print(wallet), Print(expected.left));
    EXPECT_EQ(Print(spent), Print(expected.spent));
  }
}

TEST(Money, PaysAllOrNothingAndOnlyInCurrencies) {
  const auto wallet = New<Money>(10, 1, 5, 1, 3);
  // The wallet can pay 15 gold, 2 gems and 3 clovers in total. The second call could afford its 1
  // gold but not its 3 gems, and so takes neither. A refused payment hands back the wallet as it
  // stands.
  for (const auto& [paid, money] :
       {wallet->UseMoney(16, 0, 0), wallet->UseMoney(1, 3, 0), wallet->UseMoney(ItemType::Clover, 4)}) {
    EXPECT_FALSE(paid);
    EXPECT_EQ(money, wallet);
  }
  // What is not a currency is refused even at a price of 0, and the money handed back is then
  // empty instead of the wallet.
  for (const auto& [paid, money] : {wallet->UseMoney(PriceType::Cash, 0), wallet->UseMoney(ItemType::Batter, 0)}) {
    EXPECT_FALSE(paid);
    EXPECT_FALSE(money->HasAny());
  }
  EXPECT_TRUE(wallet->UseMoney(PriceType::Gem, 2).paid);
  EXPECT_TRUE(wallet->UseMoney(ItemType::Gold, 11).paid);
  // 2 gems use up both parts, and 11 gold takes the 10 charged and 1 free. The result also proves
  // that the refused calls above took nothing.
  EXPECT_EQ(Print(wallet), Print(Money(0, 0, 4, 0, 3)));
}

TEST(Money, AddsAndTellsItsFreeShare) {
  const auto wallet = New<Money>(30, 0, 0, 0, 1);
  // With no gems at all the share is 0, so the total must not be used as a divisor unchecked.
  EXPECT_EQ(wallet->FreeGemRatio(), 0);
  wallet->AddMoney(10, 40, 1);
  // Added money goes to the free parts: 10 free of 40 gold is 0.25, and the 40 gems are entirely
  // free.
  EXPECT_EQ(wallet->FreeGoldRatio(), 0.25f);
  EXPECT_EQ(wallet->FreeGemRatio(), 1);
  EXPECT_EQ(Print(wallet + New<Money>(1, 2, 3, 4, 5)), Print(Money(31, 2, 13, 44, 7)));
  // Subtraction, unlike UseMoney, may go below zero.
  EXPECT_EQ(Print(wallet - New<Money>(1, 2, 3, 4, 5)), Print(Money(29, -2, 7, 36, -3)));
}
