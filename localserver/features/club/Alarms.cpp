// What is new in the player's club: nothing, without one.
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/CoopEvent.h"
#include "protocol/club/ClubMemberMessages.h"

namespace LocalServer {
namespace {

// Seen is the id of the last post that the mate has looked at. Only the last post is compared,
// which relies on ids growing with each post; the notice has an id of its own.
bool HasNewPosts(const Club& club, int64_t seen) {
  return club.NoticeId > seen || (!club.Posts.empty() && club.Posts.Last().Id > seen);
}

// Without a club the answer keeps its fresh, empty data. With one, the player must be among its
// mates, since self is used unchecked. Applications are shown only to those who may accept them.
void TellClubAlarms(Call& call, const ClubAlarmDataGetReq&, ClubAlarmDataGetRes& answer) {
  answer.AlarmData = New<ClubAlarmData>();
  const Ref<Club> club = ClubOf(call);
  if (!club) return;
  const Ref<ClubMate> self = club->Find(call.account->Suid);
  const bool decides = MayIn(*club, self->Suid, &QuintaroTable::ClubPosition::AuthorityJoinAccept);
  *answer.AlarmData = {.WeeklyAttendanceReward = self->BoxStep > 0,
                       .Applicant = decides && !club->Applications.empty(),
                       .CooperationTicketMax = HasAllCoopTickets(call),
                       .CooperationReward = HasCoopReward(call),
                       .ClubBoard = HasNewPosts(*club, self->SeenPost),
                       .ClubConfrontation = HasLeagueReward(call)};
}

SERVE(TellClubAlarms)

}  // namespace
}  // namespace LocalServer
