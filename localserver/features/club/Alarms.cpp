// What is new in the player's club: nothing, without one. The club league's schedule gets the plain answer then, since
// the client sets a reminder for every time that it is told.
#include "localserver/Feature.h"
#include "protocol/club/ClubMemberMessages.h"

namespace LocalServer {
namespace {

void TellClubAlarms(Call&, const ClubAlarmDataGetReq&, ClubAlarmDataGetRes& answer) {
  answer.AlarmData = New<ClubAlarmData>();
}

SERVE(TellClubAlarms)

}  // namespace
}  // namespace LocalServer
