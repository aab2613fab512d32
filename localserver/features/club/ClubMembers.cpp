// Who is in the player's club, in which position, and who would like to be.
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "protocol/club/ClubMemberMessages.h"
#include "tables/SysMessageType.h"

namespace LocalServer {
namespace {

using QuintaroTable::ClubPosition;

constexpr int DaysOfWeek = 7;

struct LastSeen {
  bool isOnline;
  TimeSpan ago;
};

// Searches backwards from today through seven days for the latest visit. Today's visit may still
// lie ahead, hence the comparison with now. If there was none, the rival counts as last seen seven
// days ago, and a rival is never shown as online.
LastSeen RivalSeen(int64_t suid, DateTime now) {
  const Period today = Period::At(Cycle::Day, now);
  for (int32_t day = today.number; day > today.number - DaysOfWeek; --day) {
    const auto visit = VisitOf(suid, {Cycle::Day, day});
    if (visit && *visit <= now) return {false, now - *visit};
  }
  return {false, TimeSpan::FromDays(DaysOfWeek)};
}

LastSeen SeenOf(Call& call, int64_t suid) {
  if (IsRival(suid)) return RivalSeen(suid, call.now);
  const Ref<Session> session = call.server.sessions.Of(suid);
  // Whoever is asking is online by that very fact, whatever the session says. For other players
  // who aren't there, the time runs from their last sign-in, not from when they left.
  if (suid == call.account->Suid || (session && session->IsThere(call.now))) return {true, TimeSpan::Zero()};
  return {false, call.now - call.server.accounts.BySuid(suid)->SignedInAt};
}

// Rivals have no account to look up, so they must be told apart before BySuid is used.
int32_t TrophiesOfMate(Call& call, int64_t suid) {
  if (IsRival(suid)) return RivalsTrophies(suid);
  return call.server.accounts.BySuid(suid)->Kept<LeagueStanding>()->CappedTrophies();
}

// The days before a member came are left blank.
List<ClubAttendanceState> DaysOf(const Club& club, const ClubMate& mate, int32_t today) {
  // The days are those of the club's current week, to which the check-ins also belong, and they
  // are compared as day numbers.
  const int32_t monday = Period::At(Cycle::Day, Period{Cycle::Week, club.Week}.Start()).number;
  const int32_t joined = Period::At(Cycle::Day, mate.Joined).number;
  List<ClubAttendanceState> days;
  for (int32_t day = monday; day < monday + DaysOfWeek; ++day) {
    using enum ClubAttendanceState;
    // The order of the tests decides. For a member who joined on Wednesday, checked in that day
    // and is looked at on Friday, the week reads None, None, Attend, Miss, NotAttendYet, Before,
    // Before. Today is tested ahead of Miss because the member can still come.
    days.Add(mate.CheckIns.Contains(day) ? Attend
             : day > today               ? Before
             : day == today              ? NotAttendYet
             : day < joined              ? None
                                         : Miss);
  }
  return days;
}

void ListMembers(Call& call, const ClubMemberListGetReq& request, ClubMemberListGetRes& answer) {
  const Ref<Club> club = OwnClub(call, request.ClubSeq);
  const int32_t today = Current(call, Cycle::Day).number;
  for (const Ref<ClubMate>& mate : club->Mates) {
    const Face face = FaceOf(call, mate->Suid);
    const LastSeen seen = SeenOf(call, mate->Suid);
    answer.Members.Add(New<ClubMember>(ClubMember{.Suid = mate->Suid,
                                                  .Country = face.Country,
                                                  .Nickname = face.Nickname,
                                                  .PhotoUrl = face.Photo,
                                                  .Trophy = TrophiesOfMate(call, mate->Suid),
                                                  .Cp = mate->Cp,
                                                  .Online = seen.isOnline,
                                                  .LastLoginTime = seen.ago,
                                                  .ClubPosition = mate->Position,
                                                  .TodayAttendance = mate->CheckIns.Contains(today),
                                                  .WeeklyAttendanceState = DaysOf(*club, *mate, today)}));
  }
}

// Only managers and aces have limited seats; for other positions the largest number stands for no
// limit.
int SeatsOf(const Club& club, ClubPositionType position) {
  if (position == ClubPositionType::Manager) return club.Size()->PositionManagerCount;
  return position == ClubPositionType::Ace ? club.Size()->PositionAceCount : INT32_MAX;
}

void TellPosition(Call& call, Club& club, const ClubMate& mate) {
  using enum SysMessageType;
  // The entries follow the order of the positions from Master down, and the position is the index.
  // The mate must already hold the new position when this is called.
  constexpr SysMessageType News[] = {Club_NewsType5, Club_NewsType6, Club_NewsType7, Club_NewsType8};
  club.Tell(News[+mate.Position - +ClubPositionType::Master], {FaceOf(call, mate.Suid).Nickname}, call.now);
}

// Who moves another stands above both positions. Only the mastership is handed over, and then nobody needs a new seat.
void ChangePosition(Call& call, const ClubMemberChangePositionReq& request, ClubMemberChangePositionRes& answer) {
  const ClubPositionType next = request.NextPosition;
  // Smaller values stand higher, so a negative step is a promotion. Which right is needed depends
  // on the direction, and handing over the mastership has one of its own.
  const int steps = +next - +request.CurrentPosition;
  const ClubRight right = next == ClubPositionType::Master ? &ClubPosition::AuthorityMandate
                          : steps < 0                      ? &ClubPosition::AuthorityRankUp
                                                           : &ClubPosition::AuthorityRankDown;
  const Ref<Club> club = OwnClub(call, right);
  const Ref<ClubMate> self = club->Find(call.account->Suid), mate = club->Find(request.Suid);
  if (!mate) Refuse(Result::ClubMemberNotExists);
  // The right and the direction were worked out from the position that the client sent, so a
  // request based on an outdated list has to end here.
  if (mate->Position != request.CurrentPosition) Refuse(Result::ClubPositionNotMatched);
  // Positions change one step at a time. For the mastership this means that only someone directly
  // below the master can receive it.
  if (std::abs(steps) != 1 || next < ClubPositionType::Master || next > ClubPositionType::Member) {
    Refuse(Result::InvalidParameter);
  }
  // Equals are refused as well, which also keeps members from changing their own position.
  if (mate->Position <= self->Position) Refuse(Result::ClubInsufficientAuthority);
  if (next == ClubPositionType::Master) {
    // The old master takes the position that the new one leaves, so the number of managers stays
    // the same and no seat has to be checked.
    self->Position = ClubPositionType::Manager;
  } else {
    // Nobody can raise another to their own level or above it.
    if (next <= self->Position) Refuse(Result::ClubInsufficientAuthority);
    // Counted before the mate moves, so a position that has reached its limit takes nobody else.
    if (club->CountOf(next) >= SeatsOf(*club, next)) Refuse(Result::ClubPositionMax);
  }
  mate->Position = next;
  TellPosition(call, *club, *mate);
  answer.ManagerCount = club->CountOf(ClubPositionType::Manager);
  answer.AceCount = club->CountOf(ClubPositionType::Ace);
}

void RemoveMember(Call& call, const ClubMemberRemoveReq& request, ClubMemberRemoveRes&) {
  const Ref<Club> club = OwnClub(call, &ClubPosition::AuthorityBan);
  const Ref<ClubMate> mate = club->Find(request.Suid);
  if (!mate) Refuse(Result::ClubMemberNotExists);
  // The comparison includes equals, so this can't be used on a member of the same position or on
  // oneself.
  if (mate->Position <= club->Find(call.account->Suid)->Position) Refuse(Result::ClubInsufficientAuthority);
  LeaveClub(call, *club, mate->Suid, true);
}

void ListApplicants(Call& call, const ClubApplicantListGetReq& request, ClubApplicantListGetRes& answer) {
  const Ref<Club> club = OwnClub(call, request.ClubSeq);
  // The club is looked up by its number here and not by a right, so the right to accept applicants
  // is checked separately.
  if (!MayIn(*club, call.account->Suid, &ClubPosition::AuthorityJoinAccept)) Refuse(Result::ClubInsufficientAuthority);
  // Applicants may be rivals or players; SeenOf and TrophiesOfMate tell the two apart, although
  // the applicants aren't mates yet.
  for (const ClubApplication& sent : club->Applications) {
    const Face face = FaceOf(call, sent.Suid);
    const LastSeen seen = SeenOf(call, sent.Suid);
    answer.ApplicantList.Add(New<ClubApplicant>(ClubApplicant{.Suid = sent.Suid,
                                                              .Country = face.Country,
                                                              .Nickname = face.Nickname,
                                                              .PhotoUrl = face.Photo,
                                                              .Trophy = TrophiesOfMate(call, sent.Suid),
                                                              .LastTime = seen.ago,
                                                              .Online = seen.isOnline}));
  }
}

void DecideOnApplicant(Call& call, const ClubApplicantApprovalReq& request, ClubApplicantApprovalRes&) {
  const Ref<Club> club =
      OwnClub(call, request.Approval ? &ClubPosition::AuthorityJoinAccept : &ClubPosition::AuthorityRefuse);
  if (!club->HasApplied(request.Suid)) {
    // Another has decided, or the applicant has found a club elsewhere.
    const bool hasClub = ClubNumberOf(call, request.Suid) != 0;
    // The two results let the client tell an applicant who now has a club from one whose
    // application is simply gone.
    Refuse(hasClub ? Result::ClubAlreadyJoined : Result::ClubMemberNotExists);
  }
  // A refusal only drops the application, so it works in a full club too; the limit is checked for
  // approvals alone.
  if (!request.Approval) {
    club->Applications.RemoveIf([&](const ClubApplication& sent) { return sent.Suid == request.Suid; });
    return;
  }
  if (club->IsFull()) Refuse(Result::ClubMemberLimit);
  JoinClub(call, club->Seq, request.Suid);
}

SERVE(ListMembers, ChangePosition, RemoveMember, ListApplicants, DecideOnApplicant)

}  // namespace
}  // namespace LocalServer
