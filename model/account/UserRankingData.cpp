/*
 * Stores ranking answers and reads places and prizes out of them. A new answer replaces the old
 * one and restarts that ranking's countdown; only the league keeps its previous answer, because
 * the player's movement is worked out from the two. Prizes come from the separate season-end
 * answers, which are set from outside. The questions all cope with an answer that has not come
 * yet, while the setters need one that is not null.
 */
#include "model/account/UserRankingData.h"

#include "protocol/league/RankingMessages.h"

namespace {

// Before the first entry of the lobby, no prizes are known.
auto RewardOfRank(const auto& seasonsEnd, int rank) {
  // Without an answer an empty list is searched, which finds nothing. The decltype is not
  // evaluated, so it follows no null reference.
  const auto rewards = seasonsEnd ? seasonsEnd->Rewards : decltype(seasonsEnd->Rewards){};
  // Both ends belong to the band: one from 2 to 10 covers ranks 2 and 10.
  return rewards.Find([rank](const auto& band) { return band->RankMin <= rank && rank <= band->RankMax; });
}

}  // namespace

bool UserRankingData::IsExistMyLeagueReward() const { return MyLeagueEndData && MyLeagueEndData->IsEnded; }
bool UserRankingData::IsExistGlobalReward() const { return GlobalRankEndData && GlobalRankEndData->IsEnded; }
bool UserRankingData::IsExistNationReward() const { return NationRankEndData && NationRankEndData->IsEnded; }

void UserRankingData::SetMyLeagueRanking(const Ref<ZezGame::MyLeagueRankGetRes>& ranking) {
  MyLeagueRemainTime = New<RemainTime>(ranking->RemainTime);
  // Each call pushes the latest answer back by one. Passing the same answer twice would make both
  // equal and lose the movement.
  MyLeagueBeforeData = std::exchange(MyLeagueRankData, ranking);
}

void UserRankingData::SetGlobalRanking(const Ref<ZezGame::GlobalRankGetRes>& ranking) {
  GlobalRankRemainTime = New<RemainTime>(ranking->RemainTime);
  GlobalRankData = ranking;
}

void UserRankingData::SetNationRanking(const Ref<ZezGame::NationalRankGetRes>& ranking) {
  NationRankRemainTime = New<RemainTime>(ranking->RemainTime);
  NationRankData = ranking;
}

UserRankingData::E_RANKCHANGE UserRankingData::GetMyRankChangeType() const {
  auto isRanked = [](const Ref<ZezGame::MyLeagueRankGetRes>& ranking) { return ranking && ranking->MyRank; };
  if (!isRanked(MyLeagueBeforeData) || !isRanked(MyLeagueRankData)) return E_RANKCHANGE::NONE;
  // More time is left only in another week, whose places say nothing of these.
  if (MyLeagueRankData->RemainTime > MyLeagueBeforeData->RemainTime) return E_RANKCHANGE::NONE;
  // A smaller number is a better place: from 8 to 5 gives 3, so UP; from 5 to 8 gives -3, so DOWN.
  const int places = MyLeagueBeforeData->MyRank->Rank - MyLeagueRankData->MyRank->Rank;
  return places == 0 ? E_RANKCHANGE::NONE : places > 0 ? E_RANKCHANGE::UP : E_RANKCHANGE::DOWN;
}

bool UserRankingData::IsNationPlayer() const {
  return MyLeagueRankData && MyLeagueRankData->MyRank && MyLeagueRankData->MyRank->IsNationalPlayer;
}

Ref<Zez::GlobalRankInfo> UserRankingData::GetMyGlobalRankData() const {
  // Places count from 1, so anything lower means that the player has none.
  if (!GlobalRankData || GlobalRankData->MyRank < 1) return {};
  return GlobalRankData->MyRanks.Find([this](const auto& entry) { return entry->Rank == GlobalRankData->MyRank; });
}

Ref<Zez::GlobalRankReward> UserRankingData::GetGlobalReward(int rank) const {
  return RewardOfRank(GlobalRankEndData, rank);
}

Ref<Zez::NationalRankReward> UserRankingData::GetNationReward(int rank) const {
  return RewardOfRank(NationRankEndData, rank);
}
