// The daily check-in at the club, and the points that members bring it.
#include "engine/base/Format.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/SysMessageType.h"

namespace LocalServer {
namespace {

// The rows of the table ClubCpGet.
enum class PointsFor { CheckIn, LeagueWin, LeagueGame, CoopGame, ClubLeagueGame };

// So many times a day, in whichever club.
void EarnPoints(Call& call, PointsFor kind, int count) {
  const Ref<Club> club = ClubOf(call);
  if (!club) return;
  const auto row = Tables().clubCpGetTable[int(kind)];
  const Allowance times{Format("Club points {0}", int(kind)), Cycle::Day, row->DailyLimit / row->Cp};
  while (count-- > 0 && times.TryToUse(call)) club->Earn(*club->Find(call.account->Suid), row->Cp, call.now);
}

void EarnByDeed(Call& call, ClubDeed deed, int count) {
  constexpr PointsFor Rows[] = {PointsFor::CheckIn, PointsFor::ClubLeagueGame, PointsFor::CoopGame};
  EarnPoints(call, Rows[+deed], count);
}

void EarnByAchievement(Call& call, AchievementType kind, int count) {
  if (kind == AchievementType::CrestmarkWin) EarnPoints(call, PointsFor::LeagueWin, count);
  if (kind == AchievementType::CrestmarkPlay) EarnPoints(call, PointsFor::LeagueGame, count);
}

LISTEN(EarnByDeed)
LISTEN(EarnByAchievement)

// A rival master thanks whoever comes often. If need be, a rival gives up the seat.
void ThankRegular(Call& call, Club& club, ClubMate& mate) {
  using enum ClubPositionType;
  const bool isRegular = mate.CheckInsEver >= Content<ClubRules>().CheckInsOfAManager;
  if (!IsRival(club.Master()->Suid) || !isRegular || mate.Position <= Manager) return;
  if (club.CountOf(Manager) >= club.Size()->PositionManagerCount) {
    const Ref<ClubMate> rival =
        club.Mates.Find([](const Ref<ClubMate>& other) { return other->Position == Manager && IsRival(other->Suid); });
    if (!rival) return;
    rival->Position = Member;
  }
  mate.Position = Manager;
  club.Tell(SysMessageType::Club_NewsType6, {FaceOf(call, mate.Suid).Nickname}, call.now);
}

// Another club on the same day counts the check-in too, but brings no second gift.
void CheckInAtClub(Call& call, const ClubAttendReq&, ClubAttendRes& answer) {
  const Ref<Club> club = OwnClub(call);
  if (!MayCheckIn(call, *club)) Refuse(Result::ClubWeeklyAttendanceDataNotExists);
  const Ref<ClubMate> self = club->Find(call.account->Suid);
  CheckIn(*club, *self, Current(call, Cycle::Day).number, call.now);
  Report(call, ClubDeed::CheckIn);
  ThankRegular(call, *club, *self);
  if (Allowance{"Club gift", Cycle::Day, 1}.TryToUse(call)) answer.Reward = Grant(call, Content<ClubRules>().Gifts);
  if (!answer.Reward) answer.Reward = New<RewardData>();
  answer.WeeklyAttendance = WeekOf(call, *club);
  call.account->Kept<Membership>()->HasJustCheckedIn = true;
}

void TellGrowth(Call& call, const ClubGradeUpCheckReq&, ClubGradeUpCheckRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const Growth growth = SeeGrowth(*club, *club->Find(call.account->Suid));
  answer.GradeUp = growth.ofGrade;
  answer.BoxUp = growth.ofBox;
}

SERVE(CheckInAtClub, TellGrowth)

}  // namespace
}  // namespace LocalServer
