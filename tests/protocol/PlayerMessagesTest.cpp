/*
 * Pins the MessagePack form of player-side requests and answers against bytes written out by hand.
 * ExpectWire sets a value beside its bytes, and ExpectLayout sets bytes beside the text that the
 * decoded object prints, so a moved or retyped member shows up. A message is an array that starts
 * with its protocol id, and an answer puts its result second. Held through a reference to the base
 * class, that array is wrapped in a pair with a tag.
 */
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/player/CardGrowthMessages.h"
#include "protocol/player/LineUpMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "protocol/player/SkillMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "protocol/player/UserDataMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "tests/support/Wire.h"

using namespace ZezGame;

TEST(BattleConnectMessages, Layouts) {
  ExpectWire(GameReconnectReq(), "91 CD 03 86");
  ExpectLayout<BattleConnectRes>("95 CD 03 21 00 A1 'h' CD 1F 90 A1 'k'",
                                 "BattleConnectRes{ProtocolId: BattleConnect, Result: OK, BattleHost: \"h\", "
                                 "BattlePort: 8080, BattleKey: \"k\"}");
  ExpectLayout<GameReconnectRes>("97 CD 03 86 00 C3 A1 'h' 50 A1 'k' 02",
                                 "GameReconnectRes{ProtocolId: GameReconnect, Result: OK, IsReconnectable: true, "
                                 "Host: \"h\", Port: 80, Key: \"k\", BattleMode: Club}");
}

TEST(UserDataMessages, AllThirtySixPositions) {
  // Held as Ref<Protocol>, the request becomes a pair, 92: first the tag as a full 32-bit integer,
  // D2 00 00 03 85, then the body, which names the same id, 901, once more.
  ExpectWire<Ref<Protocol>>(New<UserDataLoadReq>(), "92 D2 00 00 03 85 91 CD 03 85");
  // DC 00 24 announces 36 elements, because the one-byte array header ends at 15. Many values
  // equal their zero-based position, such as Clover 6, Trophy 14, EasyBotTrophy 29 and HonorPoint
  // 34, so a member inserted or removed ahead of them changes the printed numbers.
  ExpectLayout<Ref<ProtocolRes>>(
      "92 D2 00 00 03 85 DC 00 24 CD 03 85 00 01 02 03 95 01 02 03 04 05 06 07 94 00 90 90 90 90 A2 'Bo' 91 92 0B 01 "
      "91 C0 C0 0E 0F C0 11 A2 'KR' 13 14 CD 01 2C 07 A1 'p' 91 A1 'u' 06 C0 C3 03 1D 90 C2 91 20 91 21 22 91 23",
      "UserDataLoadRes{ProtocolId: UserDataLoad, Result: OK, ClassId: Rookie, BestClassId: Single1, MaxClassId: "
      "Single2, "
      "Money: Money{ChargeGold: 1, ChargeGem: 2, FreeGold: 3, FreeGem: 4, Clover: 5}, Clover: 6, CurrentUniformId: 7, "
      "Team: Team{CurrentDeckIndex: 0, Decks: [], Batters: [], Pitchers: []}, Uniforms: [], Nickname: \"Bo\", "
      "ShiftIds: [BasicIdLevel{BasicId: 11, Level: 1}], EquippedShiftIds: [nil], Items: nil, Trophy: 14, "
      "TrophyNoLimit: 15, Record: nil, NicknameChangeCount: 17, CountryCode: \"KR\", CountryChangeCount: 19, "
      "CurrentUniformLogoId: 20, StadiumBasicId: 300, LeagueGrade: Gold1, CurrentPhoto: \"p\", PhotoUrls: [\"u\"], "
      "TutorialStep: 6, Club: nil, ClubAttend: true, ClubPosition: Ace, EasyBotTrophy: 29, StadiumRewards: [], "
      "IsJapanIP: false, EmoticonIds: [32], EquippedEmoticonIds: [33], HonorPoint: 34, Costumes: [35]}");
}

TEST(LobbyMessages, AnswersInsideTheLobbysAreBareArrays) {
  const std::string nils = "C0 C0 C0 C0 C0 C0 C0 C0";
  // The attendance answer sits at index 11 of the 22 as a plain 13-element array, 9D, without a
  // tag, while the lobby answer around it does carry one. Its result, D1 F3 1C, is the signed
  // 16-bit number -3300, so a result must be able to hold negative numbers.
  const std::string hex = "92 D2 00 00 03 8C DC 00 16 CD 03 8C 00 C0" + nils +
                          "9D CD 03 8D D1 F3 1C 03 90 01 00 C0 C0 C3 CA 3F C0 00 00 0A 14 C2" + nils + "02 C3";
  const auto answer = Decode<Ref<ProtocolRes>>(hex);
  ExpectWire(answer, hex);

  const auto lobby = answer.As<LobbyEnterRes>();
  EXPECT_EQ(lobby->ConfrontationState, Zez::ConfrontationState::Schedule);
  EXPECT_TRUE(lobby->IsPowerTutorialView);
  EXPECT_EQ(
      Print(Ref<ProtocolRes>(lobby->AttendanceCheckRes)),
      "AttendanceCheckRes{ProtocolId: AttendanceCheck, Result: AttendanceRewardNormal, Days: 3, AttendanceRewards: [], "
      "Level: 1, RemainTime: 00:00:00, RewardBoxesInfo: nil, Reward: nil, IsDailyPickAble: true, DailyPickRate: 1.5, "
      "DailyPickXp: 10, DailyPickAdXp: 20, WelcomeClearGet: false}");
}

TEST(CardGrowthMessages, StatusesAreTaggedOnlyWhereEitherMayStand) {
  // Status may be of either kind here, so it travels as a tagged pair: tag 2 selects
  // PitcherStatus, whose five numbers follow.
  ExpectLayout<PlayerUpgradeRes>(
      "96 CD 03 EA 00 C3 C0 04 92 D2 00 00 00 02 95 01 02 03 04 05",
      "PlayerUpgradeRes{ProtocolId: PlayerUpgrade, Result: OK, Success: true, Money: nil, Upgrade: 4, "
      "Status: PitcherStatus{Control: 1, BallPower: 2, BallVelocity: 3, BallAngle: 4, Defence: 5}}");

  // The two answers hold the bare statuses in opposite orders.
  EXPECT_EQ(Decode<StarPromoteRes>("95 CD 07 6D 00 C3 91 07 C0").PitcherStatus->Control, 7);
  // Both bodies have 91 07 at index 3 and nil at index 4, but the first reads index 3 as the
  // pitcher's status and this one as the batter's. An array of one element is enough to set the
  // first member.
  EXPECT_EQ(Decode<StatResetRes>("95 CD 07 D1 00 02 91 07 C0").BatterStatus->Power, 7);

  ExpectLayout<PlayerXpFillReq>("93 CD 11 F9 05 90",
                                "PlayerXpFillReq{ProtocolId: PlayerXpFill, PlayerBasicId: 5, ChargePlayerList: []}");
}

TEST(LineUpMessages, Layouts) {
  // The two lists hold the same ids in opposite orders, so exchanging BatterIds with DefenderIds
  // would change the text.
  ExpectLayout<BatterLineUpChangeReq>("95 CD 04 4D 01 92 0A 0B 92 0B 0A 0A",
                                      "BatterLineUpChangeReq{ProtocolId: BatterLineUpChange, DeckIndex: 1, "
                                      "BatterIds: [10, 11], DefenderIds: [11, 10], CaptainBasicId: 10}");
  ExpectLayout<EquipShiftReq>("93 CD 04 B1 0C 01", "EquipShiftReq{ProtocolId: EquipShift, ShiftId: 12, SlotIndex: 1}");
}

TEST(SkillMessages, Layouts) {
  ExpectLayout<UniqueSkillLevelUpRes>(
      "94 CD 05 79 00 C3 C0",
      "UniqueSkillLevelUpRes{ProtocolId: UniqueSkillLevelUp, Result: OK, Success: true, Money: nil}");
  ExpectLayout<PlayerSkillChangeRes>(
      "95 CD 05 7B 00 C0 09 02",
      "PlayerSkillChangeRes{ProtocolId: PlayerSkillChange, Result: OK, Money: nil, SkillId: 9, TicketCount: 2}");
}

TEST(ProfileMessages, Layouts) {
  ExpectLayout<TutorialStepChangeReq>("92 CD 03 8F 02",
                                      "TutorialStepChangeReq{ProtocolId: TutorialStepChange, Step: 2}");
  ExpectLayout<HomeStadiumChangeReq>("92 CD 03 8B CD 01 2C",
                                     "HomeStadiumChangeReq{ProtocolId: HomeStadiumChange, StadiumBasicId: 300}");
  // 4294967296 is 2 to the power of 32, one more than 32 bits can hold, so Suid has to be a 64-bit
  // member.
  ExpectLayout<UserProfileInfoGetReq>("92 CD 03 91 CF 00 00 00 01 00 00 00 00",
                                      "UserProfileInfoGetReq{ProtocolId: UserProfileInfoGet, Suid: 4294967296}");
  // UserSlimInfo has 16 members and so needs the long header DC 00 10. The battle team, 93 C0 90
  // C0, keeps an absent list (nil) apart from an empty one.
  ExpectLayout<Ref<ProtocolRes>>(
      "92 D2 00 00 03 91 93 CD 03 91 00 DC 00 10 2A A1 'n' A1 'p' A1 'c' A2 'JP' 05 06 07 A2 'US' 93 C0 90 C0 C0 90 CD "
      "01 2C C0 C3 91 0F",
      "UserProfileInfoGetRes{ProtocolId: UserProfileInfoGet, Result: OK, UserInfo: UserSlimInfo{Suid: 42, Nickname: "
      "\"n\", "
      "PhotoUrl: \"p\", ClubName: \"c\", ClubCountry: \"JP\", UniformId: 5, UniformLogoId: 6, Level: 7, Country: "
      "\"US\", "
      "BattleTeam: BattleTeam{Deck: nil, Batters: [], Pitchers: nil}, ConfrontationTeam: nil, EquippedShiftIds: [], "
      "StadiumBasicId: 300, UserRecord: nil, IsNationalPlayer: true, EquippedEmoticonIds: [15]}}");
}

TEST(TeamSettingMessages, Layouts) {
  ExpectWire(KeyPlayerListGetReq(), "91 CD 03 93");
  ExpectLayout<TeamSettingReq>(
      "94 CD 03 88 03 02 C0",
      "TeamSettingReq{ProtocolId: TeamSetting, UniformBasicId: 3, StadiumBasicId: 2, Nickname: nil}");
  ExpectLayout<DailyPickSelectReq>(
      "94 CD 11 95 02 CD 04 B1 C3",
      "DailyPickSelectReq{ProtocolId: DailyPickSelect, PlayerType: Pitcher, BasicId: 1201, IsAd: true}");
}
