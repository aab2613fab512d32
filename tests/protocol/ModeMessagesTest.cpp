/*
 * Fixes the bytes of the messages for the smaller game modes, and of the records they carry. Most
 * checks compare bytes with printed text or with a value built in code. The two stages made at the
 * top serve both the messages that name their exact class and the reference to their common base,
 * which needs a tag to tell them apart. Two further tests settle when an event counts as cleared
 * and how two similar records differ in order.
 */
#include "protocol/modes/BeginnerMessages.h"
#include "protocol/modes/LessonMessages.h"
#include "protocol/modes/NoticeMessages.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tests/support/Wire.h"

using namespace Zez;
using namespace ZezGame;

namespace {

Ref<PomNormalStage> ThirdStage() {
  auto stage = New<PomNormalStage>();
  stage->PomId = 3;
  stage->Stars = {true, false, true};
  return stage;
}

Ref<PomLastStage> FourteenthStage() {
  auto stage = New<PomLastStage>();
  stage->PomId = 14;
  stage->Stars = {true, false, false};
  stage->FinalArticleTypes = {2, 3};
  stage->FinalArticlePlayers = {300, 0};
  return stage;
}

// Only the body of the stage, without any tag, so that the tests can put it straight into a
// message or behind a tag.
const std::string ThirdStageHex = "92 03 93 C3 C2 C3";
const std::string FourteenthStageHex = "94 0E 93 C3 C2 C2 92 02 03 92 CD 01 2C 00";

}  // namespace

TEST(NoticeMessages, Layouts) {
  ExpectLayout<EventPopupCheckReq>("92 CD 01 F7 A7 'English'",
                                   "EventPopupCheckReq{ProtocolId: EventPopupCheck, Language: \"English\"}");
  // The time is a MessagePack timestamp of four bytes: 0x0E10 is 3600 seconds, one hour after the
  // start of 1970.
  ExpectLayout<NoticeRes>("94 CD 01 F6 00 A1 'u' D6 FF 00 00 0E 10",
                          "NoticeRes{ProtocolId: Notice, Result: OK, Url: \"u\", UpdateTime: 1970-01-01 01:00:00}");
}

TEST(SituationTrainingMessages, Layouts) {
  ExpectLayout<SituationTrainingStartReq>(
      "92 CD 0A 8E CD 01 2C",
      "SituationTrainingStartReq{ProtocolId: SituationTrainingStart, SituationTrainingId: 300}");
  // A player here is BasicId, Level, PositionType (09 02 0D). PomPlayer has the last two the other
  // way round, so the two records cannot share a layout.
  ExpectLayout<SituationTrainingInfoGetRes>(
      "97 CD 0A 8D 00 02 91 98 07 50 01 91 97 09 02 0D 04 05 06 08 03 91 CA 3F 00 00 00 C3 C0 05 04 00",
      "SituationTrainingInfoGetRes{ProtocolId: SituationTrainingInfoGet, Result: OK, SituationTrainingBasicId: 2, "
      "Teams: [SituationTrainingTeam{SituationTrainingId: 7, TeamOvr: 80, Difficulty: 1, "
      "Players: [SituationTrainingPlayer{BasicId: 9, Level: 2, PositionType: SP, SkillId1: 4, SkillId2: 5, "
      "SkillId3: 6, BotStatusId: 8}], RewardCount: 3, RewardProbabilities: [0.5], IsLocked: true, EtcRewards: nil}], "
      "TicketMax: 5, TicketCount: 4, RefreshRemainTime: 00:00:00}");
}

TEST(LessonMessages, Layouts) {
  ExpectLayout<LessonGameStartReq>(
      "93 CD 12 C2 C3 05", "LessonGameStartReq{ProtocolId: LessonGameStart, SpecialTicket: true, LessonTeamId: 5}");
  // The two 09 are different things: the batter's id and the position DH. Both maps are keyed by
  // the number of an enumeration, 04 for HR in the first and 03 for Draw in the second.
  ExpectLayout<LessonGameEndReq>(
      "96 CD 12 C3 05 09 09 C2 92 81 04 93 02 00 00 81 03 93 01 00 00",
      "LessonGameEndReq{ProtocolId: LessonGameEnd, TeamId: 5, BatterBasicId: 9, BatterPositionType: DH, "
      "SpecialTicket: false, LessonRecord: LessonRecord{XpGetCount: {HR: LessonXp{Count: 2, Xp: 0, SpecialXp: 0}}, "
      "GoldGetCount: {Draw: LessonGold{Count: 1, Gold: 0, SpecialGold: 0}}}}");
}

TEST(BeginnerMessages, Layouts) {
  ExpectLayout<OpeningMissionClearReq>("92 CD 0D 4A 04",
                                       "OpeningMissionClearReq{ProtocolId: OpeningMissionClear, MissionId: 4}");
  ExpectWire(WelcomeClearGetRes(), "93 CD 12 5E 00 C0");
}

TEST(PomMessages, Layouts) {
  ExpectLayout<PomStarRewardGetReq>("93 CD 0E 14 02 01",
                                    "PomStarRewardGetReq{ProtocolId: PomStarRewardGet, PomBasicId: 2, Index: 1}");
  ExpectLayout<PomPlayer>("95 09 0D 02 08 93 04 05 06",
                          "PomPlayer{BasicId: 9, PositionType: SP, Level: 2, BotStatusId: 8, Skills: [4, 5, 6]}");
}

// The request has one place for each class of stage, and the place says which class it is, so no
// tag is sent. The stage that is not set must still be written as nil: without the C0 in front,
// the last stage would be read as a normal one.
TEST(PomMessages, MessagesCarryStagesWithoutATag) {
  PomGameClearReq normal;
  normal.NormalStage = ThirdStage();
  ExpectWire(normal, "93 CD 0E 13" + ThirdStageHex + "C0");

  PomGameClearReq last;
  last.LastStage = FourteenthStage();
  ExpectWire(last, "93 CD 0E 13 C0" + FourteenthStageHex);
}

TEST(PomMessages, AStageOfEitherClassIsTagged) {
  // The explicit type matters: it is the reference to the base that adds the tag, 1 for a normal
  // stage and 2 for the last one. Packed under its own class, the stage would come out without it.
  ExpectWire<Ref<PomStage>>(ThirdStage(), "92 D2 00 00 00 01" + ThirdStageHex);
  ExpectWire<Ref<PomStage>>(FourteenthStage(), "92 D2 00 00 00 02" + FourteenthStageHex);
  EXPECT_TRUE(Decode<Ref<PomStage>>("92 01" + ThirdStageHex).As<PomNormalStage>());
  // An unknown tag gives an absent stage and no error, whereas a frame of three is refused below.
  EXPECT_FALSE(Decode<Ref<PomStage>>("92 03" + ThirdStageHex));
  EXPECT_EQ(Refusal<Ref<PomStage>>(Hex("93 01" + ThirdStageHex + "C0")).reason,
            "Invalid Union data was detected. Type:global::ZezGame.PomStage");
}

// The third number of a mission is the steps it has left. With 0 in both missions the event is
// cleared, and a single 1 in the second one is enough to prevent it. An empty list counts as
// cleared, but an absent one does not, so nil must not be turned into an empty list on reading.
TEST(SuperSevenMessages, TheEventIsClearedWhenNoMissionHasAStepLeft) {
  const std::pair<std::string, bool> missions[] = {
      {"C0", false},
      {"90", true},
      {"92 95 01 05 00 05 C0 95 04 05 00 09 C0", true},
      {"92 95 01 05 00 05 C0 95 04 05 01 09 C0", false},
  };
  for (const auto& [infos, cleared] : missions) {
    const std::string hex = "96 CD 0B B9 00" + infos + "00 C2 C0";
    const auto answer = Decode<SuperSevenGetRes>(hex);
    EXPECT_EQ(answer.IsCleared(), cleared) << infos;
    ExpectWire(answer, hex);
  }
  ExpectWire(SuperSevenProgress{MissionType::StrikeCount, 3}, "92 07 03");
}

TEST(SuperSurvivalMessages, Layouts) {
  ExpectWire(SuperSurvivalRetryReq(), "91 CD 11 32");
  ExpectWire(SuperSurvivalInfo{.WinningBreak = true}, "98 C0 C0 C0 00 00 C3 00 00");
  // ClubName follows IsNationalPlayer here, while in MyLeagueRankInfo it stands before RankPoint.
  // The float 41480000 is 12.5, again exact in binary.
  ExpectLayout<SuperSurvivalRankGetRes>(
      "96 CD 11 33 00 90 9A 01 02 A1 'n' A1 'c' A1 'p' 09 C3 A1 'k' C0 C2 CA 41 48 00 00 C0",
      "SuperSurvivalRankGetRes{ProtocolId: SuperSurvivalRankGet, Result: OK, TopRanks: [], "
      "MyRank: SuperSurvivalRankInfo{Rank: 1, Suid: 2, Nickname: \"n\", Country: \"c\", PhotoUrl: \"p\", RankPoint: 9, "
      "IsNationalPlayer: true, ClubName: \"k\", Rewards: nil, WinningBreak: false}, MyRankPer: 12.5, Rewards: nil}");
}

// The answer sends the best run of wins before the items, and the record sends it after them. The
// same end with rank 3, run 7 and one item of 50 gems therefore gives 03 07 91 in one and 03 91
// ... 07 in the other.
TEST(SuperSurvivalMessages, TheAnswerAndTheRecordOrderTheEndDifferently) {
  SuperSurvivalEndCheckRes answer;
  answer.IsEnded = true;
  answer.Rank = 3;
  answer.ContinuousWinBest = 7;
  answer.RewardItems = {New<Item>(ItemType::Gem, 0, 50)};
  ExpectWire(answer, "96 CD 11 34 00 C3 03 07 91 94 02 00 32 C2");
  // The values are given by position, so this line follows the record's own order, with the items
  // ahead of the 7.
  ExpectWire(SuperSurvivalEndCheck{true, 3, answer.RewardItems, 7}, "94 C3 03 91 94 02 00 32 C2 07");
}
