/*
 * Fixes the bytes of the club messages and of the records inside them. ExpectLayout ties a type's
 * bytes to its printed text, and ExpectWire ties a value built in code to its bytes. Members are
 * found by position, so one that is not set still takes its place as nil. Beside the layouts there
 * are rules of behaviour: how members of a club are sorted, which result codes coincide, and what
 * a roster looks like after Initialize.
 */
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "protocol/club/CooperationMessages.h"
#include "tests/support/Wire.h"

using namespace Zez;
using namespace ZezGame;

TEST(ClubMessages, Layouts) {
  ExpectLayout<ClubCreateReq>(
      "96 CD 0C 1D A4 'Owls' A2 'KR' 64 02 A0",
      "ClubCreateReq{ProtocolId: ClubCreate, Name: \"Owls\", Country: \"KR\", TrophyLimit: 100, "
      "JoinCondition: Approval, Introduce: \"\"}");
  // Seq is 2 to the power of 32, the first number that needs more than 32 bits, so a reader that
  // cut it short would print 0. The club's eleven members end with the cost 10 (0A); the 03 after
  // it is already the answer's own PositionType.
  ExpectLayout<ClubJoinCheckRes>(
      "96 CD 0C 24 00 9B CF 00 00 00 01 00 00 00 00 01 A1 'n' A2 'KR' 64 05 1E 01 C2 92 02 03 0A 03 00 C3",
      "ClubJoinCheckRes{ProtocolId: ClubJoinCheck, Result: OK, ClubInfoBasic: ClubInfoBasic{Seq: 4294967296, "
      "BattleRank: 1, Name: \"n\", Country: \"KR\", TrophyLimit: 100, MemberCount: 5, MemberMaxCount: 30, "
      "JoinCondition: Free, RequestJoin: false, ClubGrade: ClubGradeInfo{GradeId: 2, LevelMaxCp: 3}, "
      "CountryChangeCost: 10}, PositionType: Ace, ClubJoinAbleRemainTime: 00:00:00, ClubAttend: true}");
  // The club in front is not set and goes out as nil, which keeps RequestTime in second place. The
  // time itself is the plain integer 5.
  ExpectWire(JoinRequestClub{.RequestTime = {5}}, "92 C0 05");
}

// Zero and absent are different searches. A TrophyLimit of 0 is sent as 00, while a filter that is
// not set is sent as C0, so the members must stay optional and zero must not be taken for unset.
TEST(ClubMessages, AFilterOfZeroIsNotAFilterThatIsOff) {
  ClubListGetReq search;
  search.SearchType = SearchType::SearchDetail;
  search.SearchDetail = New<SearchDetail>(SearchDetail{.TrophyLimit = 0});
  ExpectWire(search, "94 CD 0C 1F 05 94 C0 00 C0 C0 C0");
  ExpectWire(SearchDetail{.JoinCondition = ClubJoinCondition::Free}, "94 C0 C0 01 C0");
}

TEST(ClubSettingMessages, Layouts) {
  ExpectLayout<ClubEditReq>("95 CD 0C 20 64 01 A2 'hi' C3",
                            "ClubEditReq{ProtocolId: ClubEdit, TrophyLimit: 100, JoinCondition: Free, "
                            "ClubIntroduce: \"hi\", ClubRecommend: true}");
  // The numbers 1 to 9 run through the attendance record with only RemainTime at 0 between them,
  // so a swap among the five FixGet members, 5 to 9, would show in the text.
  ExpectLayout<ClubAttendRes>(
      "94 CD 0C 34 00 9A 01 02 00 03 04 05 06 07 08 09 C0",
      "ClubAttendRes{ProtocolId: ClubAttend, Result: OK, WeeklyAttendance: ClubWeeklyAttendance{Step: 1, StepExp: 2, "
      "RemainTime: 00:00:00, WeeklyClubGrade: 3, RewardBoxBasicId: 4, FixGetLegend: 5, FixGetAllStar: 6, "
      "FixGetMajor: 7, FixGetMinor: 8, FixGetNormal: 9}, Reward: nil}");
}

TEST(ClubMemberMessages, Layouts) {
  ExpectLayout<ClubMemberChangePositionReq>(
      "94 CD 0C 2D 07 04 03",
      "ClubMemberChangePositionReq{ProtocolId: ClubMemberChangePosition, Suid: 7, "
      "CurrentPosition: Member, NextPosition: Ace}");
  ExpectLayout<ClubBoardGetRes>(
      "95 CD 0C 26 00 91 93 09 91 A1 'a' 00 91 98 01 02 01 A1 'p' A1 'c' A1 'n' A1 'm' 00 A1 '!'",
      "ClubBoardGetRes{ProtocolId: ClubBoardGet, Result: OK, ClubNewsList: [ClubNews{MessageId: 9, Params: [\"a\"], "
      "LastTime: 00:00:00}], ClubBoardList: [ClubBoard{Id: 1, Suid: 2, ClubPositionType: Master, PhotoUrl: \"p\", "
      "Country: \"c\", Nickname: \"n\", Message: \"m\", LastTime: 00:00:00}], Notice: \"!\"}");
}

// Position outweighs points: the master with 10 stands before the manager with 500. Within one
// position more points come first, so the ace with 300 precedes the one with 200.
TEST(ClubMemberMessages, MembersSortByPositionThenByPoints) {
  const ClubMember inOrder[] = {
      {.Cp = 10, .ClubPosition = ClubPositionType::Master},
      {.Cp = 500, .ClubPosition = ClubPositionType::Manager},
      {.Cp = 300, .ClubPosition = ClubPositionType::Ace},
      {.Cp = 200, .ClubPosition = ClubPositionType::Ace},
  };
  for (int a = 0; a < 4; a++) {
    // Compares all sixteen pairs in both directions, and each member with itself, which must give
    // 0. CompareTo has to return exactly -1, 0 or 1: for a = 0 and b = 3 the difference -3 is
    // clamped to -1.
    for (int b = 0; b < 4; b++) EXPECT_EQ(inOrder[a].CompareTo(inOrder[b]), std::clamp(a - b, -1, 1)) << a << b;
  }
}

TEST(CooperationMessages, Layouts) {
  ExpectWire(ClubCooperationInfoReq(), "91 CD 0C 81");
  // ClubSeq is set to 9 but no 09 appears among the six members, so it is not part of what is
  // sent.
  ExpectWire(ClubCooperationRank{.Seq = 1, .Rank = 2, .Score = 3, .ClubSeq = 9}, "96 01 02 03 C0 C0 C0");
  ExpectLayout<ClubCooperationEndResultReq>(
      "96 CD 0C 85 07 05 02 C3 90",
      "ClubCooperationEndResultReq{ProtocolId: ClubCooperationEndResult, TeamId: 7, MyScore: 5, OtherScore: 2, "
      "IsChance: true, PitchingCounts: []}");
}

TEST(ConfrontationMessages, Layouts) {
  // A list that is empty (90) and a list that is absent (C0) stay distinct, and the printed text
  // shows them as [] and nil.
  ExpectLayout<ConfrontationLineUpChangeReq>(
      "92 CD 10 CE 96 01 91 93 07 08 09 90 C0 90 C0",
      "ConfrontationLineUpChangeReq{ProtocolId: ConfrontationLineUpChange, Deck: ConfrontationDeck{"
      "CurrentPitcherIndex: 1, BatterIds: [SuidBasicIdLevel{Suid: 7, BasicId: 8, Level: 9}], DefenderIds: [], "
      "StartingPitcherIds: nil, RelayPitcherIds: [], CaptainBasicId: nil}}");

  ConfrontationRewardRes rewards;
  rewards.DrawReward = New<ConfrontationPlayReward>(nullptr, 5);
  rewards.RankRewards = {New<ConfrontationRankReward>(10, RangeType::Percent, List<Ref<Item>>::Empty())};
  rewards.MyRewardId = 1;
  // The empty list of rewards in the rank reward is written as 90, whereas the null first member
  // of the draw reward is C0. MyRewardId closes the message, after the list of rank rewards.
  ExpectWire(rewards, "98 CD 10 D0 00 C0 92 C0 05 C0 C0 91 93 0A 02 90 01");

  const ConfrontationResult six = Decode<ConfrontationUniformEquipRes>("94 CD 10 D2 00 06 00").ConfrontationResult;
  EXPECT_EQ(six, ConfrontationResult::UniformNotOwned);
  // Two names share the number 6, so code that receives it cannot tell them apart, and a switch
  // cannot have a case for both.
  EXPECT_EQ(six, ConfrontationResult::UnknownError);
}

TEST(ConfrontationMessages, ARosterStartsOverWithElevenListsOfItsOwn) {
  ClubRoster roster{.SSs = {New<UserAndBatter>()}};
  // Kept from before Initialize to show that the old list is left alone: it must still hold its
  // one batter afterwards, so Initialize has to put new lists in place and not empty the ones
  // already handed out.
  const auto before = roster.SSs;
  roster.Initialize();
  ExpectWire(roster, "9B 90 90 90 90 90 90 90 90 90 90 90");
  EXPECT_EQ(before.size(), 1u);

  // A catcher added to one list must not turn up in another, as would happen if Initialize gave a
  // single shared list to several positions.
  roster.Cs.Add(New<UserAndBatter>());
  EXPECT_TRUE(roster.B1s.empty());
}
