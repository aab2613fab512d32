/*
 * Tries club requests once in each role a player can have towards a club and compares the results
 * with a table of seven. For each role a new club is founded, the player is moved into the role,
 * the request is sent and everything is rolled back, so no role sees what another did. The
 * requests are filled in so that they would otherwise succeed, which leaves the role to decide.
 * Most expectations share a few tables, and a request with rules of its own brings its own row.
 */
#include "engine/base/Format.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/league/LeagueStanding.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "protocol/club/CooperationMessages.h"
#include "tests/localserver/features/PlayerTest.h"

using namespace LocalServer;

namespace {

// The order carries meaning: results and names are indexed by it, everything from OfMember on is
// inside the club, and the steps between those roles match the steps between club positions. The
// last entry is the number of roles.
enum Role { Stranger, Applicant, Removed, OfMember, OfAce, OfManager, OfMaster, Roles };
constexpr const char* RoleNames[] = {"stranger", "applicant", "removed", "member", "ace", "manager", "master"};

using Results = std::array<Result, Roles>;

// The player beside a rival of each position, one who applies, and a post.
class ClubRightsTest : public SettledPlayerTest {
 protected:
  static constexpr int64_t TheMaster = 700, AManager = 701, AnAce = 702, AMember = 703, AnApplicant = 704;

  // Some requests cost gems. Without enough of them a request would fail for its price and hide
  // what the role allows.
  ClubRightsTest() { Give({Gems(5000)}); }

  // The player founds the club and so begins as its master. Every other role is reached from there
  // by changing his position or by leaving.
  void Become(Call& call, Role role) {
    using enum ClubPositionType;
    const auto standing = call.account->Kept<LeagueStanding>();
    standing->Trophies = standing->BestTrophies = 500;
    const Ref<Club> club = FoundClub(call, "Owls");
    seq = club->Seq;
    club->JoinCondition = ClubJoinCondition::Approval;
    // Enough points for the club to be enlarged, so that request can succeed for those who may
    // make it.
    club->Cp = 2000;
    const auto seat = [&](int64_t suid, ClubPositionType position) {
      JoinClub(call, seq, suid)->Find(suid)->Position = position;
    };
    // Seats a rival as master unless the player keeps that position himself, so the club has one
    // master in every role.
    if (role != OfMaster) seat(TheMaster, Master);
    seat(AManager, Manager);
    seat(AnAce, Ace);
    seat(AMember, Member);
    ApplyTo(call, seq, AnApplicant);
    // The first post of a new club gets the number 1, which the request to remove a post relies
    // on.
    club->Posts.Add({++club->LastPostId, AMember, "Hi", call.now});
    const int64_t self = call.account->Suid;
    if (role >= OfMember) {
      // Positions count down towards the master. For OfManager the distance from OfMember is 2, so
      // the position is two below Member, past Ace, which is Manager.
      club->Find(self)->Position = ClubPositionType(+Member - (role - OfMember));
      return;
    }
    // The last argument tells a removal from leaving of one's own will. Only the removed player is
    // to be answered with Gone.
    LeaveClub(call, *club, self, role == Removed);
    // Lifts the wait that follows leaving a club. It has to come after LeaveClub, and without it
    // the outsiders would be refused for the wait instead of being let in.
    call.account->Kept<Membership>()->MayJoinFrom = {};
    if (role == Applicant) ApplyTo(call, seq, self);
  }

  // Of a request by the player in each role, each in a club of its own that nothing remains of.
  template <class Req>
  void Expect(const Req& request, const Results& expected) {
    for (int role = 0; role < Roles; ++role) {
      // Is never committed, so the end of each turn takes back the club, the payment and the
      // membership. The same player can then found a club of the same name for the next role.
      Transaction undone(*server->archive);
      Call call{*server, app.clock.utc, MyAccount()};
      Become(call, Role(role));
      Result result;
      try {
        Req sent = request;
        // The club's number is known only once Become has run, so it is filled into a copy.
        // Requests without such a field are sent as they are.
        if constexpr (requires { sent.ClubSeq; }) sent.ClubSeq = seq;
        result = call.Ask(sent)->Result;
      } catch (const Refusal& refusal) {
        // A refusal is thrown and not returned. Catching it here lets both outcomes be compared in
        // one way.
        result = refusal.result;
      }
      EXPECT_EQ(result, expected[role]) << ToText(Req::MessageKind) << " of a " << RoleNames[role];
    }
  }

  static constexpr Result OK = Result::OK, None = Result::ClubNotExists, Gone = Result::ClubMemberBanished,
                          Forbidden = Result::ClubInsufficientAuthority;
  static constexpr Results ForMembers = {None, None, Gone, OK, OK, OK, OK};
  static constexpr Results ForManagers = {None, None, Gone, Forbidden, Forbidden, OK, OK};
  static constexpr Results ForTheMaster = {None, None, Gone, Forbidden, Forbidden, Forbidden, OK};

  int64_t seq = 0;
};

TEST_F(ClubRightsTest, WhoIsOutsideMayLookAndJoinUnlessTheyHaveNotHeardOfTheirRemoval) {
  // Whoever was removed is told so first, whatever they ask, and only the two requests further
  // down get past that.
  constexpr Results Anybody = {OK, OK, Gone, OK, OK, OK, OK};
  constexpr Result In = Result::ClubExists;
  constexpr Results ForTheFree = {OK, OK, Gone, In, In, In, In};
  Expect(With(&ClubListGetReq::SearchType, SearchType::WaitForApproval), Anybody);
  Expect(ClubInfoGetReq(), Anybody);
  Expect(ClubJoinCancelReq(), Anybody);
  // The club admits by approval, and a request that said otherwise would be refused for that
  // reason.
  Expect(With(&ClubRequestJoinReq::IsApprovalClub, true), ForTheFree);
  ClubCreateReq founding;
  founding.Name = "Hawks";
  founding.Country = "US";
  founding.JoinCondition = ClubJoinCondition::Free;
  Expect(founding, ForTheFree);
  constexpr Results Always = {OK, OK, OK, OK, OK, OK, OK};
  Expect(ClubJoinCheckReq(), Always);
  Expect(ClubAlarmDataGetReq(), Always);
}

TEST_F(ClubRightsTest, EveryMemberMaySeeTheClubFromWithinWriteCheckInAndGo) {
  Expect(ClubMemberListGetReq(), ForMembers);
  Expect(ClubBoardGetReq(), ForMembers);
  Expect(With(&ClubBoardRegisterReq::Content, "Hello"), ForMembers);
  Expect(ClubAttendReq(), ForMembers);
  Expect(ClubGradeUpCheckReq(), ForMembers);
  Expect(ClubCooperationInfoReq(), ForMembers);
  Expect(ClubCooperationRankReq(), ForMembers);
  Expect(ClubCooperationRecordReq(), ForMembers);
  Expect(With(&ClubCooperationEnterReq::TeamId, 1), ForMembers);
  Expect(ConfrontationInfoReq(), ForMembers);
  Expect(ConfrontationRecordReq(), ForMembers);
  Expect(ConfrontationRewardReq(), ForMembers);
  // Sent without a deck, and still OK for every member: whether a line-up is accepted or the
  // member may change it is told in a separate field of the answer. The same goes for the uniform.
  Expect(ConfrontationLineUpChangeReq(), ForMembers);
  Expect(ConfrontationUniformEquipReq(), ForMembers);
  // The master is the one member who cannot simply go, and gets an error of his own instead of a
  // lack of authority.
  Expect(ClubLeaveReq(), {None, None, Gone, OK, OK, OK, Result::ClubMasterLeaveError});
}

TEST_F(ClubRightsTest, ManagersDecideAboutApplicantsRoomTheBoardAndLowerMembers) {
  Expect(ClubApplicantListGetReq(), ForManagers);
  Expect(ClubUpgradeMemberReq(), ForManagers);
  ClubApplicantApprovalReq decision;
  // Tried first as a rejection and then as an approval. The applicant is waiting both times,
  // because each attempt has a new club.
  decision.Suid = AnApplicant;
  Expect(decision, ForManagers);
  decision.Approval = true;
  Expect(decision, ForManagers);
  Expect(With(&ClubNoticeEditReq::Content, "Play!"), ForManagers);
  Expect(With(&ClubBoardRemoveReq::BoardId, 1), ForManagers);
  Expect(With(&ClubMemberRemoveReq::Suid, AMember), ForManagers);

  // The position given as the current one has to be the one that Become assigned, or the request
  // fails for the mismatch and not for the role.
  const auto move = [](int64_t suid, ClubPositionType from, ClubPositionType to) {
    ClubMemberChangePositionReq request;
    request.Suid = suid;
    request.CurrentPosition = from;
    request.NextPosition = to;
    return request;
  };
  using enum ClubPositionType;
  Expect(move(AMember, Member, Ace), ForManagers);
  Expect(move(AnAce, Ace, Member), ForManagers);
  // Managers may move members between Member and Ace. As soon as Manager is where the move starts
  // or ends, it takes the master.
  Expect(move(AnAce, Ace, Manager), ForTheMaster);
  Expect(move(AManager, Manager, Ace), ForTheMaster);
  Expect(move(AManager, Manager, Master), ForTheMaster);
}

TEST_F(ClubRightsTest, OnlyTheMasterChangesAndDissolvesTheClub) {
  // The same request that managers may make against a plain member. Here the target is a manager,
  // and that alone makes it the master's decision.
  Expect(With(&ClubMemberRemoveReq::Suid, AManager), ForTheMaster);
  Expect(With(&ClubEditReq::JoinCondition, ClubJoinCondition::Free), ForTheMaster);
  Expect(With(&ClubEditCountryReq::Country, "JP"), ForTheMaster);
  Expect(With(&ClubNameChangeReq::Name, "Hawks"), ForTheMaster);
  Expect(ClubDismissReq(), ForTheMaster);
}

}  // namespace
