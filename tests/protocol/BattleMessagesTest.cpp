/*
 * Holds the battle messages to fixed bytes, in the league's set and in the clubs' set. Most checks
 * go through ReadBody, which puts a body under its kind, unpacks it with one of the two sets and
 * demands the same bytes back on packing. The first test adds the printed text, since a round trip
 * alone cannot show two members of one type that changed places. The others compare the sets with
 * the named kinds, pin down where the clubs' messages differ, and fix what counts as agreement
 * between two turn summaries.
 */
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/battle/GameEndMessages.h"
#include "protocol/battle/PlayMessages.h"
#include "protocol/battle/RelayMessages.h"
#include "protocol/battle/TurnMessages.h"
#include "protocol/records/PlayerStatus.h"
#include "tests/support/Wire.h"

namespace ZezBattle {
namespace {

// A body, as the union's kind and a message of the league's set. It must be written back as it came.
Ref<Protocol> ReadBody(ProtocolId kind, std::string_view body, const MessageSet& set = Messages) {
  // The kind in front of a body is written as a full 32-bit integer, so 0x0579 gives 92 D2 00 00
  // 05 79. The two upper bytes are zero because the kinds here fit in 16 bits. A shorter form
  // would fail the comparison with the repacked bytes below.
  Bytes bytes{0x92, 0xd2, 0, 0, uint8_t(+kind >> 8), uint8_t(+kind)};
  std::ranges::copy(Hex(body), std::back_inserter(bytes));
  const Ref<Protocol> message = set.Unpack(bytes);
  EXPECT_EQ(ToHex(set.Pack(message)), ToHex(bytes));
  return message;
}

// The members are given mostly different values, so that two neighbours read in the wrong order
// show up in the printed text. In TurnEndQ, for example, outs, balls and strikes are 2, 3 and 1.
// Its summary has 17 members, more than the 15 that a one-byte array header can count, hence DC
// 0011.
TEST(BattleMessages, HaveTheirMembersInTheOrderOfTheWire) {
  using enum ProtocolId;
  const std::string zero = "CB 0000000000000000 ";
  const struct {
    ProtocolId kind;
    std::string body;
    std::vector<std::string> members;
  } cases[] = {
      {AliveQ, "91 65", {}},
      {AuthQ, "93 67 A2 'id' 07", {"AccountPass: \"id\"", "Suid: 7"}},
      {AuthA, "93 68 A1 'r' A1 'b'", {"RemoteKey: \"r\"", "BattleKey: \"b\""}},
      {Disconnected, "93 6A 05 09", {"DisconnectedId: 5", "WinnerId: 9"}},
      {Reconnect, "97 72 04 A1 'k' C0 C0 C0 C3", {"BattleId: 4", "IsAiMatch: true"}},
      {ReconnectGameStart,
       "98 75 C0 C0 90 01 02 03 04",
       {"AwayCurrentPitcherId: 1", "HomeCurrentPitcherId: 2", "CurrentShiftBasicId: 3", "CurrentPickOffCount: 4"}},
      {EchoQ, "92 CC C9 A2 'hi'", {"Message: \"hi\""}},
      {StringToQ, "93 CD 012F 05 A2 'ok'", {"ToSuid: 5", "Text: \"ok\""}},
      {BinaryToOthersQ, "92 CD 0137 C4 02 0102", {}},
      {BattleStateSetA, "93 CD 0194 4D 05", {"Suid: 77", "State: TurnEnd"}},
      {BattleMatch, "98 CD 01F5 04 C0 C0 C0 C0 C3 02", {"IsAiMatch: true", "BotDifficulty: Easy"}},
      {TurnStartQ, "94 CD 0321 91 92 07 02 01 00", {"SkillId: 7", "MasterType: 2", "CurrentShiftBasicId: 1"}},
      {TurnEndQ,
       "93 CD 0385 C0 DC 0011 04 01 02 03 02 03 01 11 90 01 08 00 02 92 05 06 C0 C0 C0",
       {"SceneChangeType: AttackRotation", "Base1Runner: 1", "Base3Runner: 3", "OutCount: 2", "BallCount: 3",
        "StrikeCount: 1", "RotationCount: 17", "AttackTeam: Home", "CurrentBattingOrder: 8", "Homerun: Away"}},
      {PitchingStartQ,
       "9A CD 03E9 CC C8 5F 32 FB CA BE800000 CA 3F400000 CA 3F000000 C2 02",
       {"BallId: 200", "BallSpeed: 95", "SpotX: 50", "SpotY: -5", "ArrivePosX: -0.25", "PitchingTiming: Perfect"}},
      {HittingDataQ,
       "97 CD 04B1 96 5A 14 " + zero + zero + zero + zero + "CA 3F000000 04 06 C3 C2",
       {"X: 90", "Y: 20", "SwingBallZ: 0.5", "SwingTiming: Miss", "HitSpot: Miss", "IsBunt: true"}},
      {ClickBaseQ, "94 CD 0641 01 03 C2", {"HomeAway: Home", "Base: Base1"}},
      {ClickBaseA, "94 CD 0642 C3 00 02", {"IsAllowed: true", "HomeAway: Away", "Base: Base2"}},
      {ChangePitcherSelectedA, "93 CD 064D 03 09", {"Suid: 3", "PitcherId: 9"}},
      {EmoticonA, "93 CD 06A6 CE 000493E0 07", {"Suid: 300000", "EmoticonId: 7"}},
      {GamePause, "91 CD 0709", {}},
  };
  for (const auto& [kind, body, members] : cases) {
    const std::string printed = Print(ReadBody(kind, body));
    for (const std::string& member : members) EXPECT_THAT(printed, testing::HasSubstr(member));
    // Reconnect and BattleMatch have longer bodies in the clubs' set (98 for 97 and 9B for 98), so
    // the league's body would not come back unchanged from there. For these two the league's set
    // is simply used again.
    ReadBody(kind, body, kind == Reconnect || kind == BattleMatch ? Messages : ZezClubBattle::Messages);
  }
}

// Walks the numbers 1 to 1999 and expects a message exactly where the number has a name. ToText
// gives back the bare number for a kind without a name, which is how the two cases are told apart.
TEST(BattleMessages, EveryKindHasItsClassInBothSets) {
  int kinds = 0;
  for (int kind = 1; kind < 2000; ++kind) {
    // An empty array is body enough, because absent members are no error. Whether a message comes
    // back therefore depends on the kind alone.
    const Bytes empty{0x92, 0xcd, uint8_t(kind >> 8), uint8_t(kind), 0x90};
    const bool isKnown = ToText(ProtocolId(kind)) != std::to_string(kind);
    EXPECT_EQ(bool(Messages.Unpack(empty)), isKnown) << kind;
    EXPECT_EQ(bool(ZezClubBattle::Messages.Unpack(empty)), isKnown) << kind;
    kinds += isKnown;
  }
  // The total guards against a name and its class vanishing together, which the loop would accept.
  // It has to be changed whenever a kind is added or removed.
  EXPECT_EQ(kinds, 78);
}

TEST(BattleMessages, TheClubsSetDiffersInThree) {
  const MessageSet& club = ZezClubBattle::Messages;
  const auto match = ReadBody(ProtocolId::BattleMatch, "9B CD 01F5 04 C0 C0 C0 C0 C2 00 05 06 07", club);
  EXPECT_EQ(match.As<ZezClubBattle::BattleMatch>()->ConfrontationType, Zez::ConfrontationType::PowerHit);
  EXPECT_EQ(match.As<ZezClubBattle::BattleMatch>()->AwayClubRank, 7);
  // The league's class reads the clubs' longer body: the three members at its end are passed over
  // and BattleId is still 4.
  EXPECT_EQ(Messages.Unpack(club.Pack(match)).As<BattleMatch>()->BattleId, 4);
  ReadBody(ProtocolId::Reconnect, "98 72 04 C0 C0 C0 C0 C2 02", club);

  const auto end = ReadBody(ProtocolId::GameEnd, "92 CD 0579 98 C2 C3 01 04 C0 09 C0 91 02", club);
  EXPECT_EQ(end.As<ZezClubBattle::GameEnd>()->GameEndResult->ClubPoint, 9);
  const auto league = New<GameEnd>();
  league->GameEndResult = New<GameEndResult>();
  // The league's result has 41 members (DC 0029) where the clubs' has 8 (98), so the same kind
  // carries two unrelated layouts and both peers must use the same set.
  EXPECT_THAT(ToHex(Messages.Pack(league)), testing::StartsWith(ToHex(Hex("92 D2 00000579 92 CD 0579 DC 0029"))));

  // A bare body is not a message: 91 opens an array of one, where a pair of kind and body is
  // required.
  EXPECT_THROW(club.Unpack(Hex("91 65")), MessagePack::Error);
}

TEST(BattleMessages, SummariesAgreeInWhatBothPhonesKnow) {
  const BattleTurnInfo one{.OutCount = 1, .Score = {1, 0, 2, 3}, .Homerun = Zez::HomeAway::Home};
  EXPECT_EQ(one.GetAwayTeamScore(), 3);
  EXPECT_EQ(one.GetHomeTeamScore(), 3);
  // Equal although Homerun is set on one side only and PitchingCount on the other. Those two stay
  // out of the comparison, while a different score or a runner on second base, as below, breaks
  // it.
  EXPECT_TRUE(one.Equals({.OutCount = 1, .Score = {1, 0, 2, 3}, .PitchingCount = New<Zez::PitcherPitchingCount>()}));
  EXPECT_FALSE(one.Equals({.OutCount = 1, .Score = {1, 0, 3, 3}}));
  EXPECT_FALSE(one.Equals({.Base2Runner = 4, .OutCount = 1, .Score = {1, 0, 2, 3}}));
}

}  // namespace
}  // namespace ZezBattle
