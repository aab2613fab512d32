// A club, and who is in it. Clubs 1 to 100 are the computer's: each follows from its number until a player joins it,
// and is stored from then on. Players found those after them. A club of either kind may have rivals as members.
#pragma once

#include "localserver/rules/Prize.h"
#include "localserver/rules/Rivals.h"
#include "protocol/core/ClubEnums.h"
#include "tables/modes/ClubTables.h"

enum class SysMessageType : int32_t;

namespace Zez {
struct ClubInfo;
struct ClubInfoBasic;
}  // namespace Zez

namespace LocalServer {

struct ClubRules {
  static constexpr char File[] = "ServerClubs";

  int32_t LeastMates{}, MostMates{};     // Of the computer's clubs.
  List<int32_t> IntroductionMessageIds;  // Theirs, in turn.
  int32_t MinutesBetweenClubs{};
  int32_t PostsKept{}, NewsKept{}, ApplicationsKept{};
  int32_t ClubsFound{}, ClubsSuggested{}, HoursSuggested{};
  int32_t RivalsPoints{}, CheckInsOfAManager{};
  List<Prize> Gifts;
  FIELDS(LeastMates, MostMates, IntroductionMessageIds, MinutesBetweenClubs, PostsKept, NewsKept, ApplicationsKept,
         ClubsFound, ClubsSuggested, HoursSuggested, RivalsPoints, CheckInsOfAManager, Gifts)
};

struct ClubMate {
  int64_t Suid{};
  ClubPositionType Position{};
  int32_t Cp{};  // The points that they have brought to this club.
  DateTime Joined;
  List<int32_t> CheckIns;  // The days of this week's, as numbers of their Period.
  int32_t CheckInsEver{};
  int32_t BoxStep{};  // The step of the weekly box that waits for them, or 0.
  // What they have been shown of it.
  int32_t SeenGrade{}, SeenStep{};
  int64_t SeenPost{};
  FIELDS(Suid, Position, Cp, Joined, CheckIns, CheckInsEver, BoxStep, SeenGrade, SeenStep, SeenPost)
};

struct ClubApplication {
  int64_t Suid{};
  DateTime Sent;
  FIELDS(Suid, Sent)
};

struct ClubPost {
  int64_t Id{};
  int64_t Suid{};
  Text Message;
  DateTime Written;
  FIELDS(Id, Suid, Message, Written)
};

struct ClubEvent {
  int32_t MessageId{};
  List<Text> Params;
  DateTime Happened;
  FIELDS(MessageId, Params, Happened)
};

// What else a feature remembers of a club is a part of it:  archive.Part<CoopWeek>(Club::KeptAs, club.Seq)
struct Club {
  static constexpr char KeptAs[] = "Club";

  // Absent for who is no member.
  Ref<ClubMate> Find(int64_t suid) const;
  Ref<ClubMate> Master() const;
  int CountOf(ClubPositionType position) const;
  bool HasApplied(int64_t suid) const;
  int32_t GradeId() const;
  Row<QuintaroTable::ClubExtend> Size() const;
  bool IsFull() const { return Mates.Count() >= Size()->ClubMemberMaxCount; }
  // Points for the member and the club.
  void Earn(ClubMate& mate, int32_t points, DateTime now);
  // News for the board: `message` is one of Club_NewsType1 to 19.
  void Tell(SysMessageType message, List<Text> params, DateTime now);

  int64_t Seq{};
  Text Name, Country, Introduce, Notice;
  int32_t TrophyLimit{};
  ClubJoinCondition JoinCondition = ClubJoinCondition::Free;
  int32_t Cp{};
  int32_t ExtendId = 1;  // Its size.
  List<Ref<ClubMate>> Mates;
  List<ClubApplication> Applications;
  List<ClubPost> Posts;  // The oldest first, like the news.
  List<ClubEvent> News;
  int64_t LastPostId{}, NoticeId{};  // The notice is numbered among the posts.
  DateTime Founded;
  DateTime SuggestedUntil;
  bool IsGone{};  // One of the computer's that has been dissolved.

  // ClubLife's: up to when the rivals have lived, and the week of the check-ins, by the number of its Period.
  DateTime LivedTo;
  int32_t Week{}, WeeksGrade{}, WeeksCheckIns{};
  FIELDS(Seq, Name, Country, Introduce, Notice, TrophyLimit, JoinCondition, Cp, ExtendId, Mates, Applications, Posts,
         News, LastPostId, NoticeId, Founded, SuggestedUntil, IsGone, LivedTo, Week, WeeksGrade, WeeksCheckIns)
};

// An account's side of it.
struct Membership {
  static constexpr char KeptAs[] = "Membership";

  int64_t Club{};          // 0 without one.
  Zez::Result Farewell{};  // Why they are out of the last one, until the client enters the clubs anew.
  DateTime MayJoinFrom;
  bool HasJustCheckedIn{};  // The next look at the club belongs to the check-in's show.
  FIELDS(Club, Farewell, MayJoinFrom, HasJustCheckedIn)
};

using ClubRight = bool QuintaroTable::ClubPosition::*;

// Any club as it is now; absent when there is none of that number. Changes to one of the computer's that nobody has
// joined are lost.
Ref<Club> FindClub(Call& call, int64_t seq);
// The account's, or absent.
Ref<Club> ClubOf(Call& call);
// The same for the requests of members. A stranger is refused, and who was removed learns it.
Ref<Club> OwnClub(Call& call);
// Refuses who names another than their own.
Ref<Club> OwnClub(Call& call, int64_t seq);
// Refuses who is not at least that, or whose position lacks the right.
Ref<Club> OwnClub(Call& call, ClubPositionType least);
Ref<Club> OwnClub(Call& call, ClubRight right);
bool MayIn(const Club& club, int64_t suid, ClubRight right);
// Refuses who has been put out of a club and does not know it yet. For the requests that strangers may send too.
void TellFarewell(Call& call);
// The client is about to learn where it belongs. Rival masters have decided about the account by now.
void EnterClubs(Call& call);

std::vector<int64_t> AllClubs(Call& call);

// Each keeps both sides of it, tells the club's news, and stores a club that is not. None asks whether it may be, but a
// name that is taken is refused.
Ref<Club> FoundClub(Call& call, const std::string& name);  // With the account as its master.
void NameClub(Call& call, Club& club, const std::string& name);
// Out of any other club, and with no application left.
Ref<Club> JoinClub(Call& call, int64_t seq, int64_t suid);
Ref<Club> ApplyTo(Call& call, int64_t seq, int64_t suid);
// The highest who stay follow a master, players before rivals. Without anybody the club is dissolved.
void LeaveClub(Call& call, Club& club, int64_t suid, bool isRemoved = false);
void DissolveClub(Call& call, Club& club);
// One whose account is blocked for good. Any other who is away stays the master.
void ReplaceLostMaster(Call& call, Club& club);
// Before the account is erased: with all that it has written.
void ForgetInClubs(Call& call);

std::vector<int64_t> RivalsWithoutClub(Call& call);

// Of an account or a rival: the number of their club, or 0, and its name, or nothing.
int64_t ClubNumberOf(Call& call, int64_t suid);
Text ClubNameOf(Call& call, int64_t suid);

// Clubs ranked by what their members have: the rivals as Race::PointsOf has it, and the players together what stands on
// the race's board under the club's number. As everywhere, `suid` is whose the place is: here a club's number. A rival
// who joins after the end changes nothing in it.
std::vector<Placing> ClubRanking(Call& call, const Race& race, DateTime end);

// As every answer shows it to the account. Whoever shows several makes the ranking once, by LeagueRanking.
Ref<ClubInfoBasic> SummaryOf(Call& call, const Club& club);
Ref<ClubInfoBasic> SummaryOf(Call& call, const Club& club, const std::vector<Placing>& ranking);
Ref<ClubInfo> FullInfoOf(Call& call, const Club& club);

}  // namespace LocalServer
