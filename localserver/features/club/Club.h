// A club, and who is in it. Clubs 1 to 100 are the computer's: each follows from its number until a player joins it,
// and is stored from then on. Players found those after them. A club of either kind may have rivals as members.
#pragma once

#include "localserver/rules/Rivals.h"
#include "protocol/core/ClubEnums.h"

enum class SysMessageType : int32_t;

namespace Zez {
struct ClubInfoBasic;
}

namespace LocalServer {

struct ClubRules {
  static constexpr char File[] = "ServerClubs";

  int32_t LeastMates{}, MostMates{};  // Of the computer's clubs.
  int32_t MinutesBetweenClubs{};
  int32_t PostsKept{}, NewsKept{};
  FIELDS(LeastMates, MostMates, MinutesBetweenClubs, PostsKept, NewsKept)
};

struct ClubMate {
  int64_t Suid{};
  ClubPositionType Position{};
  int32_t Cp{};  // The points that they have brought to this club.
  DateTime Joined;
  List<int32_t> CheckIns;  // The days of this week's, as numbers of their Period.
  FIELDS(Suid, Position, Cp, Joined, CheckIns)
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
  int32_t GradeId() const;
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
  int64_t LastPostId{};
  DateTime Founded;
  bool IsGone{};  // One of the computer's that has been dissolved.
  FIELDS(Seq, Name, Country, Introduce, Notice, TrophyLimit, JoinCondition, Cp, ExtendId, Mates, Applications, Posts,
         News, LastPostId, Founded, IsGone)
};

// An account's side of it.
struct Membership {
  static constexpr char KeptAs[] = "Membership";

  int64_t Club{};     // 0 without one.
  bool WasRemoved{};  // Out of the last one, and the client has not been told.
  DateTime MayJoinFrom;
  FIELDS(Club, WasRemoved, MayJoinFrom)
};

// Any club as it is now; absent when there is none of that number. Changes to one of the computer's that nobody has
// joined are lost.
Ref<Club> FindClub(Call& call, int64_t seq);
// The account's, or absent.
Ref<Club> ClubOf(Call& call);
// The same for the requests of members. A stranger is refused, and who was removed learns it.
Ref<Club> OwnClub(Call& call);
// Refuses who is not at least that.
Ref<Club> OwnClub(Call& call, ClubPositionType least);

std::vector<int64_t> AllClubs(Call& call);

// Each keeps both sides of it, and stores a club that is not. None asks whether it may be.
Ref<Club> FoundClub(Call& call, const std::string& name);  // With the account as its master.
Ref<Club> JoinClub(Call& call, int64_t seq, int64_t suid);
void LeaveClub(Call& call, Club& club, int64_t suid, bool isRemoved = false);
void DissolveClub(Call& call, Club& club);

// Of an account or a rival: the number of their club, or 0, and its name, or nothing.
int64_t ClubNumberOf(Call& call, int64_t suid);
Text ClubNameOf(Call& call, int64_t suid);

// Clubs ranked by what their members have: the rivals as Race::PointsOf has it, and the players together what stands on
// the race's board under the club's number. As everywhere, `suid` is whose the place is: here a club's number.
std::vector<Placing> ClubRanking(Call& call, const Race& race);

// As every answer shows it to the account.
Ref<ClubInfoBasic> SummaryOf(Call& call, const Club& club);

}  // namespace LocalServer
