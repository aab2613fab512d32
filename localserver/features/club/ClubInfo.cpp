// A club as the answers show it.
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/league/Standings.h"
#include "protocol/club/ClubRecords.h"

namespace LocalServer {
namespace {

// Promotion is asked about first, so a club that fills up while it is promoted stays Recommending
// until SuggestedUntil, and is MemberFull from that moment on.
ClubRecommendState SuggestionOf(const Club& club, DateTime now) {
  if (now < club.SuggestedUntil) return ClubRecommendState::Recommending;
  return club.IsFull() ? ClubRecommendState::MemberFull : ClubRecommendState::Recommendable;
}

}  // namespace

Ref<ClubInfoBasic> SummaryOf(Call& call, const Club& club) { return SummaryOf(call, club, LeagueRanking(call)); }

// Of the account, only its application matters here. All else follows from the club, the tables
// and the ranking, which must hold clubs by their numbers, since the rank is sought by Seq.
Ref<ClubInfoBasic> SummaryOf(Call& call, const Club& club, const std::vector<Placing>& ranking) {
  using QuintaroTable::ClubEditCost;
  // Who applied before the club opened to all may just join.
  const bool waits = club.JoinCondition == ClubJoinCondition::Approval && club.HasApplied(call.account->Suid);
  return New<ClubInfoBasic>(
      ClubInfoBasic{.Seq = club.Seq,
                    .BattleRank = RankIn(ranking, club.Seq),
                    .Name = club.Name,
                    .Country = club.Country,
                    .TrophyLimit = club.TrophyLimit,
                    .MemberCount = club.Mates.Count(),
                    .MemberMaxCount = club.Size()->ClubMemberMaxCount,
                    .JoinCondition = club.JoinCondition,
                    .RequestJoin = waits,
                    .ClubGrade = New<ClubGradeInfo>(ClubGradeInfo{.GradeId = club.GradeId()}),
                    .CountryChangeCost = Tables().clubEditCostTable[ClubEditCost::MovingRow]->PriceValue});
}

// Works for any club, the account's own or not, but there must be a master, whose Suid is read
// unchecked.
Ref<ClubInfo> FullInfoOf(Call& call, const Club& club) {
  const auto size = club.Size();
  const auto info = New<ClubInfo>(ClubInfo{.ClubInfoBasic = SummaryOf(call, club),
                                           .Introduce = club.Introduce,
                                           .MasterNickname = FaceOf(call, club.Master()->Suid).Nickname,
                                           .Cp = club.Cp,
                                           .ManagerCount = club.CountOf(ClubPositionType::Manager),
                                           .AceCount = club.CountOf(ClubPositionType::Ace),
                                           .MaxManagerCount = size->PositionManagerCount,
                                           .MaxAceCount = size->PositionAceCount,
                                           .WeeklyAttendance = WeekOf(call, club),
                                           .ClubRecommendState = SuggestionOf(club, call.now),
                                           .ConfrontationState = LeaguePhase(call.now)});
  // The next size depends on both the grade and the present size. When there is none,
  // CanUpgradeMember and the fields of the price and the new limits keep their defaults.
  if (const auto next = Tables().clubExtendTable.GetNextExpand(club.GradeId(), size->ClubMemberMaxCount)) {
    info->CanUpgradeMember = true;
    info->UpgradeMemberPriceType = PriceType::Gem;
    // The table gives the amount only. That it is paid in gems is settled here.
    info->UpgradeMemberPriceValue = next->PriceValueMaxCountUp;
    info->UpgradeMemberMaxCount = next->ClubMemberMaxCount;
    info->UpgradeMemberManagerCount = next->PositionManagerCount;
  }
  // HasLeagueReward asks about the account and is not told which club is shown. Without the test
  // for membership, a player's own reward would appear on a stranger's club as well.
  if (club.Find(call.account->Suid)) info->HasConfrontationRankReward = HasLeagueReward(call);
  return info;
}

}  // namespace LocalServer
