// The latest answers of the three rankings: the player's own league, the world and the nations.
#pragma once

#include "core/RemainTime.h"
#include "protocol/league/RankingRecords.h"

namespace ZezGame {
struct GlobalRankEndCheckRes;
struct GlobalRankGetRes;
struct MyLeagueEndCheckRes;
struct MyLeagueRankGetRes;
struct NationalRankEndCheckRes;
struct NationalRankGetRes;
}  // namespace ZezGame

struct UserRankingData {
  ENUM_IN_CLASS(E_RANKCHANGE, int32_t, UP, DOWN, NONE, MAX)

  // Each starts its season's countdown anew.
  void SetMyLeagueRanking(const Ref<ZezGame::MyLeagueRankGetRes>& ranking);
  void SetGlobalRanking(const Ref<ZezGame::GlobalRankGetRes>& ranking);
  void SetNationRanking(const Ref<ZezGame::NationalRankGetRes>& ranking);

  // A season has ended, and its result is still to be shown. Whoever shows it clears IsEnded.
  bool IsExistMyLeagueReward() const;
  bool IsExistGlobalReward() const;
  bool IsExistNationReward() const;

  // In the league, from the answer before to the latest.
  E_RANKCHANGE GetMyRankChangeType() const;
  bool IsNationPlayer() const;
  // Each is absent when there is none.
  Ref<Zez::GlobalRankInfo> GetMyGlobalRankData() const;
  Ref<Zez::GlobalRankReward> GetGlobalReward(int rank) const;
  Ref<Zez::NationalRankReward> GetNationReward(int rank) const;

  Ref<ZezGame::MyLeagueEndCheckRes> MyLeagueEndData;
  Ref<ZezGame::MyLeagueRankGetRes> MyLeagueRankData, MyLeagueBeforeData;
  Ref<ZezGame::GlobalRankEndCheckRes> GlobalRankEndData;
  Ref<ZezGame::GlobalRankGetRes> GlobalRankData;
  Ref<ZezGame::NationalRankEndCheckRes> NationRankEndData;
  Ref<ZezGame::NationalRankGetRes> NationRankData;
  Ref<RemainTime> MyLeagueRemainTime, GlobalRankRemainTime, NationRankRemainTime;
};
