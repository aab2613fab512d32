// Founding, finding, joining and leaving clubs.
#include "engine/base/Unicode.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/club/ClubTerms.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Pay.h"
#include "protocol/club/ClubMessages.h"
#include "tables/ConstantTable.h"

namespace LocalServer {
namespace {

using QuintaroTable::ClubEditCost;

int32_t BestTrophies(Call& call) { return call.account->Kept<LeagueStanding>()->BestTrophies; }

// Never negative, so the answers can show it as it is. With MayJoinFrom at 18:00 it is 45 minutes
// at 17:15, and zero from 18:00 on.
TimeSpan WaitBetweenClubs(Call& call) {
  return std::max(call.account->Kept<Membership>()->MayJoinFrom - call.now, TimeSpan::Zero());
}

// Founding and joining share these conditions. The farewell goes first, so that who was removed
// hears of that before any other reason for a refusal.
void RequireFreedom(Call& call) {
  TellFarewell(call);
  if (ClubOf(call)) Refuse(Result::ClubExists);
  if (WaitBetweenClubs(call) > TimeSpan::Zero()) Refuse(Result::ClubJoinPenalty);
  if (BestTrophies(call) < ConstantTable::Values().Contents_ClubOpenTrophy) Refuse(Result::ClubJoinInsufficientTrophy);
}

void Found(Call& call, const ClubCreateReq& request, ClubCreateRes& answer) {
  RequireFreedom(call);
  CheckClubName(request.Name);
  CheckEntryTerms(request.TrophyLimit, request.JoinCondition);
  CheckClubCountry(request.Country);
  CheckClubText(request.Introduce, 0, Result::ClubIntroduceCursed);

  // The checks above need no club and come before it is founded. Whether the name is taken is
  // found out only here.
  const Ref<Club> club = FoundClub(call, request.Name);
  club->Country = request.Country;
  club->TrophyLimit = request.TrophyLimit;
  club->JoinCondition = request.JoinCondition;
  club->Introduce = request.Introduce;
  const auto price = Tables().clubEditCostTable[ClubEditCost::FoundingRow];
  Pay(call, price->PriceType, price->PriceValue, Result::ClubInsufficientPayment);
  answer.ClubSeq = club->Seq;
  // Built after the settings are in place, as it copies them out of the club.
  answer.ClubInfo = FullInfoOf(call, *club);
}

void TellMembership(Call& call, const ClubJoinCheckReq&, ClubJoinCheckRes& answer) {
  // Must come before the club is looked up: a rival master may have taken the account in by now,
  // and the answer has to show that club.
  EnterClubs(call);
  answer.ClubJoinAbleRemainTime = WaitBetweenClubs(call);
  const Ref<Club> club = ClubOf(call);
  if (!club) return;
  answer.ClubInfoBasic = SummaryOf(call, *club);
  answer.PositionType = club->Find(call.account->Suid)->Position;
  answer.ClubAttend = MayCheckIn(call, *club);
}

void TellClub(Call& call, const ClubInfoGetReq& request, ClubInfoGetRes& answer) {
  TellFarewell(call);
  const Ref<Club> club = FindClub(call, request.ClubSeq);
  if (!club) Refuse(Result::OtherClubNotExists);
  answer.ClubInfo = FullInfoOf(call, *club);
  const Ref<ClubMate> self = club->Find(call.account->Suid);
  // A look at another's club ends here, and so uses up neither the mark of the check-in nor a
  // waiting box.
  if (!self) return;
  // The check-in's own show tells what has grown, and has no place for a box.
  if (const auto membership = call.account->Kept<Membership>(); membership->HasJustCheckedIn) {
    // The mark lasts for one look at one's own club. A box is not handed out in this look, but in
    // a later one.
    membership->HasJustCheckedIn = false;
    SeeGrowth(*club, *self);
  } else if (self->BoxStep > 0) {
    answer.ClubInfo->WeeklyAttendanceReward = TakeWeeksBox(call, *self);
  }
}

// What was seen in a list may have changed since, and the client takes a free club's OK for a membership.
void RequestToJoin(Call& call, const ClubRequestJoinReq& request, ClubRequestJoinRes& answer) {
  RequireFreedom(call);
  Ref<Club> club = FindClub(call, request.ClubSeq);
  if (!club) Refuse(Result::OtherClubNotExists);
  if (club->IsFull()) Refuse(Result::ClubMemberLimit);
  if (BestTrophies(call) < club->TrophyLimit) Refuse(Result::ClubJoinInsufficientTrophy);
  const bool needsApproval = club->JoinCondition == ClubJoinCondition::Approval;
  // If the list showed a free club and its master has since asked for approval, IsApprovalClub is
  // false and needsApproval true. The request is refused instead of quietly becoming an
  // application.
  if (request.IsApprovalClub != needsApproval) Refuse(Result::ClubJoinConditionError);
  if (needsApproval && club->Applications.Count() >= Content<ClubRules>().ApplicationsKept) {
    Refuse(Result::ClubApplicantLimit);
  }
  // The returned club replaces the one found above. One of the computer's that nobody has joined
  // is stored only by this step, and the answer must show the new member or application.
  club = (needsApproval ? ApplyTo : JoinClub)(call, club->Seq, call.account->Suid);
  answer.ClubInfoBasic = SummaryOf(call, *club);
}

void CancelRequest(Call& call, const ClubJoinCancelReq& request, ClubJoinCancelRes&) {
  TellFarewell(call);
  const Ref<Club> club = FindClub(call, request.ClubSeq);
  if (!club) Refuse(Result::OtherClubNotExists);
  // Without an application nothing is removed and the answer is still OK, so a repeated request
  // does no harm.
  club->Applications.RemoveIf([&](const ClubApplication& sent) { return sent.Suid == call.account->Suid; });
}

void Leave(Call& call, const ClubLeaveReq&, ClubLeaveRes& answer) {
  const Ref<Club> club = OwnClub(call);
  // LeaveClub itself would let another follow the master, so this refusal has to stand before it.
  if (club->Master()->Suid == call.account->Suid) Refuse(Result::ClubMasterLeaveError);
  LeaveClub(call, *club, call.account->Suid);
  // Asked after the leaving, so that a wait which comes of it is counted.
  answer.ClubJoinAbleRemainTime = WaitBetweenClubs(call);
}

void Dismiss(Call& call, const ClubDismissReq&, ClubDismissRes& answer) {
  DissolveClub(call, *OwnClub(call, &QuintaroTable::ClubPosition::AuthorityDismiss));
  answer.ClubJoinAbleRemainTime = WaitBetweenClubs(call);
}

// Lists.

std::vector<Ref<Club>> ClubsWhere(Call& call, const std::function<bool(const Club&)>& test) {
  std::vector<Ref<Club>> clubs;
  // Goes through all clubs at each call. They keep the order of AllClubs, which the stable sorts
  // of the callers fall back on for equals.
  for (const int64_t seq : AllClubs(call)) {
    if (const Ref<Club> club = FindClub(call, seq); club && test(*club)) clubs.push_back(club);
  }
  return clubs;
}

// Those that their members promote come first, then some that would take the player.
std::vector<Ref<Club>> SuggestedClubs(Call& call) {
  const auto isPromoted = [&](const Club& club) { return call.now < club.SuggestedUntil; };
  const int32_t trophies = BestTrophies(call);
  // Promotion does not help a club past this test: a full one, or one that asks for more trophies
  // than the player's best, is not suggested.
  auto suited = ClubsWhere(call, [&](const Club& club) { return !club.IsFull() && club.TrophyLimit <= trophies; });
  const auto others = std::ranges::stable_partition(suited, [&](const auto& club) { return isPromoted(*club); });
  // The most demanding that still take the player come first: for 500 trophies, limits of 0, 400
  // and 300 become 400, 300, 0.
  std::ranges::stable_sort(others, std::greater(), [](const Ref<Club>& club) { return club->TrophyLimit; });
  const size_t room = Content<ClubRules>().ClubsSuggested;
  // The limit counts the others only, and the promoted all stay. With 3 promoted, 20 others and
  // room for 10, the list has 13.
  if (others.size() > room) suited.erase(others.begin() + room, suited.end());
  return suited;
}

bool IsNamed(const Club& club, const Text& sought) {
  // An empty word is found in every name, so a detailed search without a name is not narrowed by
  // it.
  return Unicode::FoldCase(club.Name).find(Unicode::FoldCase(sought)) != std::string::npos;
}

std::vector<Ref<Club>> FoundClubs(Call& call, const ClubListGetReq& request) {
  using enum SearchType;
  switch (request.SearchType) {
    case Recommend: return SuggestedClubs(call);
    case Top100: return ClubsWhere(call, [](const Club&) { return true; });
    case WaitForApproval:
      return ClubsWhere(call, [&](const Club& club) { return club.HasApplied(call.account->Suid); });
    case Search: return ClubsWhere(call, [&](const Club& club) { return IsNamed(club, request.SearchWord); });
    case SearchDetail: break;
    default: Refuse(Result::InvalidParameter);
  }
  if (!request.SearchDetail) Refuse(Result::InvalidParameter);
  const Zez::SearchDetail& wanted = *request.SearchDetail;
  // What is not given lets every club through: an absent limit becomes the greatest number, and an
  // absent condition is compared with the club's own. The trophy limit is an upper bound, so 300
  // finds clubs that ask for 0 to 300.
  return ClubsWhere(call, [&](const Club& club) {
    return (wanted.Country.empty() || club.Country == wanted.Country) &&
           club.TrophyLimit <= wanted.TrophyLimit.value_or(INT32_MAX) &&
           club.JoinCondition == wanted.JoinCondition.value_or(club.JoinCondition) && IsNamed(club, wanted.Name);
  });
}

void ListClubs(Call& call, const ClubListGetReq& request, ClubListGetRes& answer) {
  constexpr size_t Best = 100;
  TellFarewell(call);
  const auto ranking = LeagueRanking(call);
  std::vector<Ref<Club>> clubs = FoundClubs(call, request);
  // Suggestions have been ordered and cut already, and sorting them by rank would lose the
  // promoted their place in front.
  if (request.SearchType != SearchType::Recommend) {
    const auto rankOf = [&](const Ref<Club>& club) {
      // A club without a place gets the end of the ranking. With 40 placed, all such clubs count
      // as 40 and follow the rest, and the negated Cp puts 900 points before 200.
      const auto placing = std::ranges::find(ranking, club->Seq, &Placing::suid);
      return std::pair(placing - ranking.begin(), -club->Cp);
    };
    std::ranges::stable_sort(clubs, {}, rankOf);
    const size_t most = request.SearchType == SearchType::Top100 ? Best : Content<ClubRules>().ClubsFound;
    // The smaller of the two, since resize would otherwise fill a short list up with absent clubs,
    // which the loop below would read.
    clubs.resize(std::min(clubs.size(), most));
  }
  for (const Ref<Club>& club : clubs) answer.ClubList.Add(SummaryOf(call, *club, ranking));
}

SERVE(Found, TellMembership, TellClub, RequestToJoin, CancelRequest, Leave, Dismiss, ListClubs)

}  // namespace
}  // namespace LocalServer
