// The rankings near the end of a season, and how weeks and seasons end.
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/features/league/Rankings.h"
#include "localserver/rules/Calendar.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "samples/Stage.h"
#include "ui/ranking/MyLeagueGradeInfoPop.h"
#include "ui/ranking/NationPlayerPopup.h"
#include "ui/ranking/RankingPopup.h"
#include "ui/ranking/RankingRewardListPopup.h"
#include "ui/ranking/SeasonResults.h"

namespace {

// Plays no games, but counts each as a win in the server's rankings. With 0 the loop does nothing,
// which is how NoLeagueRank and NoWorldRank come to show a player without a result.
void StartAfterWins(int games) {
  Stage::OnServer(Stage::StartInLobby(), [games](LocalServer::Call& call) {
    for (int game = 0; game < games; ++game) CountInRankings(call, LocalServer::WinLoseType::Win, 40);
  });
}

void EnterRankings(E_RANKINGTAP tab, int games = 3) {
  StartAfterWins(games);
  // Runs on the lobby's controller, so StartAfterWins has to come first: it starts the lobby, and
  // counts the wins before the rankings are entered.
  LobbyController::Instance()->Start(Common::Co_EnterRankings(tab));
}

// Starts the lobby on each call, so a sample calls it once, keeps the reference if it needs more
// than one field, and writes its data only afterwards.
UserRankingData& Told() {
  Stage::StartInLobby();
  return *UserData::Instance()->rankingInfo;
}

void EndWeek(Zez::LeagueGrade before, Zez::LeagueGrade after, int rank) {
  // SetResult takes no arguments, so the outcome must be written into the client's own data before
  // the popup opens.
  ZezGame::MyLeagueEndCheckRes& end = *Told().MyLeagueEndData;
  end.PreviousGrade = before;
  // The pair of grades makes the difference between the samples: Bronze3 to Silver1 rises, Gold1
  // to Gold1 stays, Gold1 to Silver3 falls.
  end.ResultGrade = after;
  end.ResultRank = rank;
  end.Rewards = {New<Zez::Item>(Zez::ItemType::Gem, 0, 60)};
  Open<MyLeagueResultUI>()->SetResult();
}

void RiseTo(int rank) {
  UserRankingData& rankings = Told();
  // The standing to climb from: rank 14 with 9 points. The new one has 18 points and the rank
  // asked for.
  const auto before = New<ZezGame::MyLeagueRankGetRes>();
  before->Channel = New<Zez::MyLeagueChannel>(Zez::MyLeagueChannel{Zez::LeagueGrade::Silver2});
  before->MyRank = New<Zez::MyLeagueRankInfo>(Zez::MyLeagueRankInfo{.Rank = 14, .RankPoint = 9});
  // Kept in the rankings as well as passed to SetPop, so both speak of the same earlier standing.
  rankings.MyLeagueBeforeData = before;
  Open<MyLeagueRankUp>()->SetPop(before->MyRank,
                                 New<Zez::MyLeagueRankInfo>(Zez::MyLeagueRankInfo{.Rank = rank, .RankPoint = 18}));
}

}  // namespace

SAMPLE(RankingPopup) { EnterRankings(E_RANKINGTAP::MYLEAGUE); }
SAMPLE(WorldRanking) { EnterRankings(E_RANKINGTAP::GLOBALRANK); }
SAMPLE(NationsRanking) { EnterRankings(E_RANKINGTAP::NATIONRANK); }
SAMPLE(NoLeagueRank) { EnterRankings(E_RANKINGTAP::MYLEAGUE, 0); }
SAMPLE(NoWorldRank) { EnterRankings(E_RANKINGTAP::GLOBALRANK, 0); }
// A small league, where the lines between those who rise, stay and fall can be seen at once.
SAMPLE(LeagueZones) {
  ZezGame::MyLeagueRankGetRes& league = *Told().MyLeagueRankData;
  // Emptied first, so that only the three rows made below are listed.
  league.TopRanks = {};
  for (int rank = 1; rank <= 3; ++rank) {
    league.TopRanks.Add(New<Zez::MyLeagueRankInfo>(
        Zez::MyLeagueRankInfo{.Rank = rank, .Suid = 40 + rank, .Nickname = "Herons", .Country = "JP"}));
  }
  // The second row itself, not a copy: the player is rank 2 with id 42. With the lines at 1 and 3,
  // one row rises, the player stays and one falls.
  league.MyRank = league.TopRanks[1];
  league.PromoteRank = 1;
  league.DemoteRank = 3;
  Open<RankingPopup>()->SetPopup(E_RANKINGTAP::MYLEAGUE);
}
SAMPLE(RankingRewardListPopup) {
  ZezGame::MyLeagueRankGetRes& league = *Told().MyLeagueRankData;
  // Replaces the player's whole standing, so all but the rank is at its default.
  league.MyRank = New<Zez::MyLeagueRankInfo>(Zez::MyLeagueRankInfo{.Rank = 5});
  league.MyRankPercent = 0.1f;
  Open<RankingRewardListPopup>()->SetRewardPop(RankingRewardListPopup::E_REWARDTYPE::MYLEAGUE);
}
SAMPLE(WorldRewards) {
  // Called only to start the lobby; the data it returns is left as it came.
  Told();
  Open<RankingRewardListPopup>()->SetRewardPop(RankingRewardListPopup::E_REWARDTYPE::GLOBAL);
}
SAMPLE(NationRewards) {
  Told();
  Open<RankingRewardListPopup>()->SetRewardPop(RankingRewardListPopup::E_REWARDTYPE::NATIONRANK);
}
SAMPLE(MyLeagueGradeInfoPop) {
  Told();
  Open<MyLeagueGradeInfoPop>()->SetGradePop(7, 15);
}
SAMPLE(NationPlayerPopup) {
  Told();
  const auto answer = New<ZezGame::NationalUserListGetRes>();
  // Ids run from 41 to 46, and trophies fall with the rank, from 920 for the first to 570 for the
  // sixth.
  for (int rank = 1; rank <= 6; ++rank) {
    answer->NationalUsers.Add(New<Zez::NationalUserInfo>(Zez::NationalUserInfo{.Rank = rank,
                                                                               .Suid = 40 + rank,
                                                                               .Nickname = "Herons",
                                                                               .Country = "JP",
                                                                               .Photo = "PicId:4",
                                                                               .Trophy = 990 - 70 * rank}));
  }
  Open<NationPlayerPopup>()->Init(*answer, "JP");
}

SAMPLE(MyLeagueResultUI) { EndWeek(Zez::LeagueGrade::Bronze3, Zez::LeagueGrade::Silver1, 4); }
SAMPLE(LeagueStay) { EndWeek(Zez::LeagueGrade::Gold1, Zez::LeagueGrade::Gold1, 12); }
SAMPLE(LeagueRelegation) { EndWeek(Zez::LeagueGrade::Gold1, Zez::LeagueGrade::Silver3, 27); }
SAMPLE(GlobalRankResultUI) {
  // Only the rank is set, and the rest of the answer stays as the lobby left it.
  Told().GlobalRankEndData->ResultRank = 84;
  Open<GlobalRankResultUI>()->SetResult();
}
SAMPLE(NationRankResultUI) {
  Told().NationRankEndData->ResultRank = 3;
  Open<NationRankResultUI>()->SetResult();
}
SAMPLE(MyLeagueRankUp) { RiseTo(9); }
// The same climb from rank 14 as above, but it ends at 2 and not at 9.
SAMPLE(LeagueMedal) { RiseTo(2); }
