/*
 * Fixes the bytes of the world league and ranking messages. Requests and answers are compared
 * member by member with their printed text, and smaller records are built in code and compared
 * with their bytes. Records that look alike do not always agree in their order, so a layout must
 * not be carried over from one to another.
 */
#include "protocol/league/RankingMessages.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tests/support/Wire.h"

using namespace Zez;
using namespace ZezGame;

TEST(WorldLeagueMessages, Layouts) {
  ExpectWire(WorldLeagueInfoGetReq(), "91 CD 06 41");
  ExpectWire(WorldLeagueDispatchRes(), "92 CD 06 43 00");

  // One value for each width: 100 fits in a single byte, 300 takes a marker and two bytes, and -1
  // is the single byte FF, so a negative id is sent as it is.
  const std::pair<int32_t, std::string> leagues[] = {{100, "64"}, {300, "CD 01 2C"}, {-1, "FF"}};
  for (const auto& [id, hex] : leagues) {
    WorldLeagueDetailInfoGetReq request;
    request.WorldLeagueBasicId = id;
    ExpectWire(request, "92 CD 06 42" + hex);
  }

  // The rewards are a map whose keys arrive as 03 and then 01, and they are printed in that order:
  // it is kept, not sorted by key. One reward has an empty list of items and the other none, shown
  // as [] and nil.
  ExpectLayout<WorldLeagueTeam>(
      "94 07 92 03 0D 91 94 09 02 0E 05 82 03 91 90 01 91 C0",
      "WorldLeagueTeam{TeamId: 7, RequiredPositions: [B3, SP], AllPlayers: [WorldLeaguePlayer{BasicId: 9, Level: 2, "
      "PositionType: RP, BotStatusId: 5}], Rewards: {Championship: WorldLeagueReward{Item: []}, "
      "Ovr: WorldLeagueReward{Item: nil}}}");
  ExpectWire(WorldLeagueAwardPlayer(1, 2, 3, WorldLeagueAwardType::K, 5), "95 01 02 03 04 05");
}

// The running standings are sent as win, draw, lose (09 02 03), but the final results as win,
// lose, draw (09 03 02). Both are plain integers, so a mistake here would raise no error and only
// show wrong numbers.
TEST(WorldLeagueMessages, DrawsAndLossesChangePlacesAtTheEnd) {
  ExpectWire(WorldLeagueProcessingInfo{.Rank = 1, .Win = 9, .Draw = 2, .Lose = 3}, "96 01 09 02 03 00 C0");

  WorldLeagueCompleteRes complete;
  complete.WorldLeagueTeamId = 7;
  complete.WorldLeagueTeamResults = {New<WorldLeagueTeamResult>(
      WorldLeagueTeamResult{.TeamId = 7, .Rank = 1, .Win = 9, .Lose = 3, .Draw = 2, .IsMyTeam = true})};
  // The team's record has five members and ends with the draws. IsMyTeam is true above but is not
  // sent, and the two C0 at the end belong to the answer itself.
  ExpectWire(complete, "97 CD 06 46 00 C0 07 91 95 07 01 09 03 02 C0 C0");
}

TEST(RankingMessages, Layouts) {
  // The two ratios of the channel are doubles (CB), while MyRankPercent is a float (CA). The
  // sample values 0.25 and 0.5 are exact in binary, so the printed text needs no rounding.
  // PromoteRank 5 and DemoteRank 25 (19) follow the list of top ranks.
  ExpectLayout<MyLeagueRankGetRes>(
      "9B CD 06 A6 00 93 07 CB 3F D0 00 00 00 00 00 00 CB 3F E0 00 00 00 00 00 00 C0 "
      "91 98 01 02 A1 'n' A1 'c' A1 'p' A1 'k' 50 C3 05 19 C0 CA 3F 00 00 00 00 03",
      "MyLeagueRankGetRes{ProtocolId: MyLeagueRankGet, Result: OK, Channel: MyLeagueChannel{LeagueGrade: Gold1, "
      "PromotionRatio: 0.25, DemotedRatio: 0.5}, RewardInfo: nil, TopRanks: [MyLeagueRankInfo{Rank: 1, Suid: 2, "
      "Nickname: \"n\", Country: \"c\", PhotoUrl: \"p\", ClubName: \"k\", RankPoint: 80, IsNationalPlayer: true}], "
      "PromoteRank: 5, DemoteRank: 25, MyRank: nil, MyRankPercent: 0.5, RemainTime: 00:00:00, PromoteType: Demote}");
  // Record is nil but keeps its place, so HonorPoint is still read from the eighth position.
  ExpectLayout<GlobalRankEndCheckRes>(
      "98 CD 07 09 00 C3 04 05 91 93 01 0A 90 C0 07",
      "GlobalRankEndCheckRes{ProtocolId: GlobalRankEndCheck, Result: OK, IsEnded: true, ResultRank: 4, GlobalPoint: 5, "
      "Rewards: [GlobalRankReward{RankMin: 1, RankMax: 10, Rewards: []}], Record: nil, HonorPoint: 7}");
}
