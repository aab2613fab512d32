// What happens in a club as time passes: rivals come by and check in, weeks end, and players' clubs get applicants. It
// is caught up with whenever somebody asks for the club.
#pragma once

#include "localserver/features/club/Club.h"

namespace Zez {
struct ClubReward;
struct ClubWeeklyAttendance;
}  // namespace Zez

namespace LocalServer {

void BeginLife(Club& club, DateTime now);
// Up to now. FindClub does it.
void LiveOn(Call& call, Club& club);

// A rival comes by on two days in three.
std::optional<DateTime> VisitOf(int64_t rival, Period day);

// The step that the week's check-ins have reached, and how far it is filled.
struct ClubStep {
  int32_t Id, Exp;
};
ClubStep StepOf(const Club& club);
Prize BoxOfStep(int32_t step);
void CheckIn(Club& club, ClubMate& mate, int32_t day, DateTime now);
// Once a day. The account is a member.
bool MayCheckIn(Call& call, const Club& club);
// What the member has not been shown: a new grade, a better box.
struct Growth {
  bool ofGrade, ofBox;
};
Growth SeeGrowth(const Club& club, ClubMate& mate);

Ref<ClubWeeklyAttendance> WeekOf(Call& call, const Club& club);
// Opens the box that waits for the account from the week before.
Ref<ClubReward> TakeWeeksBox(Call& call, ClubMate& mate);
// Sends a player the box that they have not come for, if there is one.
void MailWeeksBox(Call& call, ClubMate& mate);

}  // namespace LocalServer
