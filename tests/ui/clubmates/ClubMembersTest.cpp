// The members of a club and those who would like to be, played by touches.
#include "engine/base/Format.h"
#include "engine/widgets/ScrollView.h"
#include "protocol/club/ClubMemberMessages.h"
#include "tests/ui/clubmates/ClubWindow.h"
#include "ui/clubmates/ClubAttendancePopupUI.h"
#include "ui/clubmates/ClubJoinListPopupUI.h"
#include "ui/clubmates/ClubMemberListItemUI.h"
#include "ui/clubmates/ClubPopupMemberUI.h"

using ZezGame::ProtocolId;

namespace {

// Opens the club window on its member list and works it by touches: sorting, scrolling, promoting,
// removing, leaving and looking at profiles. Where the order or length of the list matters, the
// server's answer is replaced by members made up here; elsewhere the sample club is used and
// changes are compared with the server's copy. The weekly check-ins are opened directly with their
// own data. ApplicantsTest does the same for those who ask to join, starting as a manager of the
// sample club.
class ClubMembersTest : public ClubWindowTest {
 protected:
  std::vector<std::string> Roles() const { return Column("memberUI/list", "clubPositionLabel"); }
  std::vector<std::string> Points() const { return Column("memberUI/list", "cpLabel"); }

  Ref<SceneObject> Row(int row) const { return player.Find("memberUI/list")->Children().at(row); }
  // Null if the player is not in the list, so callers use it only while they are a member.
  Ref<SceneObject> OwnRow() const {
    for (const auto& row : player.Find("memberUI/list")->Children()) {
      if (row->Get<ClubMemberListItemUI>()->data->Suid == User().Suid) return row;
    }
    return nullptr;
  }
  // From a row's menu, and through its question.
  void Choose(const Ref<SceneObject>& row, const char* button) {
    Tap(row->FindBelow("manageBtn"));
    Tap(button);
    Tap("OKBtn");
  }
  // The name is made from the suid, so suid 7 is "Mate 7", and the sorting tests can tell rows
  // apart by name or by points.
  static Ref<Zez::ClubMember> Member(int64_t suid, Position position, int cp) {
    return New<Zez::ClubMember>(
        Zez::ClubMember{.Suid = suid, .Nickname = Format("Mate {0}", suid), .Cp = cp, .ClubPosition = position});
  }
};

TEST_F(ClubMembersTest, EachColumnSortsAndEqualOnesStayAsTheyWere) {
  server->Instead<ZezGame::ClubMemberListGetReq>([](auto&, const auto&, ZezGame::ClubMemberListGetRes& answer) {
    // The points all differ and so identify the rows, while the two plain members are equal in
    // role and show what a sort does with equals.
    answer.Members = {Member(7, Position::Member, 30), Member(8, Position::Member, 50), Member(9, Position::Ace, 40),
                      Member(10, Position::Manager, 10), Member(11, Position::Master, 20)};
  });
  OpenClub(Position::Member, Window::MEMBER);
  EXPECT_THAT(Points(), ElementsAre("20", "10", "40", "30", "50")) << "the owner first";
  EXPECT_TRUE(player.Sees("Just now"));
  TapText("Club Points");
  EXPECT_THAT(Points(), ElementsAre("50", "40", "30", "20", "10"));
  TapText("Role");
  // The two members are equal here and keep the order that the sort by points left them in, 50
  // before 30.
  EXPECT_THAT(Points(), ElementsAre("20", "10", "40", "50", "30"));
  TapText("Descending");
  // Turning the direction is a new sort and not a reversal: the roles run the other way, yet the
  // equal members still stand 50 before 30.
  EXPECT_THAT(Points(), ElementsAre("50", "30", "40", "10", "20"));
  TapText("Name");
  // Names are compared as text, character by character, so "Mate 10" comes before "Mate 7". The
  // direction chosen before still holds.
  EXPECT_THAT(Column("memberUI/list", "nameLabel"), ElementsAre("Mate 10", "Mate 11", "Mate 7", "Mate 8", "Mate 9"));
}

TEST_F(ClubMembersTest, ARefusedListLeavesATidyPage) {
  server->faults.Add({.trouble = LocalServer::Trouble::BadResult, .kind = ProtocolId::ClubMemberListGet, .times = 1});
  OpenClub(Position::Member, Window::MEMBER);
  Tap("OKBtn");
  // Even without a list the page must show one direction and not the other.
  EXPECT_TRUE(player.Sees("Descending"));
  EXPECT_FALSE(player.Sees("Ascending"));
}

TEST_F(ClubMembersTest, AListThatFitsStandsStill) {
  // Held by reference in the answer below: five members fit and stand still, six can be scrolled.
  int count = 0;
  server->Instead<ZezGame::ClubMemberListGetReq>([&](auto&, const auto&, ZezGame::ClubMemberListGetRes& answer) {
    for (int i = 0; i < count; ++i) answer.Members.Add(Member(i + 1, Position::Member, i));
  });
  JoinSampleClub(*server);
  for (count = 5; count <= 6; ++count) {
    ReopenClub(Window::MEMBER);
    player.Drag("memberUI/scrollView", {0, 200});
    EXPECT_EQ(player.Find<ScrollView>("memberUI/scrollView")->DragAmount().y > 0.5f, count == 6);
  }
}

TEST_F(ClubMembersTest, AnOwnerPromotesAsLongAsThereIsRoomAndThenHandsTheClubOver) {
  OpenClub(Position::Master, Window::MEMBER);
  // This is the window's own record, not a copy, so changing its limits below changes what the
  // window allows.
  const Ref<Zez::ClubInfo> club = player.Find<ClubPopupUI>("ClubPopupUI")->info;
  // An owner has no menu on their own row.
  EXPECT_FALSE(OwnRow()->FindBelow("manageBtn")->IsShown());

  // The first ace, who becomes a manager if a seat is free.
  const int managers = std::ranges::count(Roles(), "Manager");
  EXPECT_EQ(club->ManagerCount, managers);
  // Makes the managers' seats just full, whatever the sample club allows.
  club->MaxManagerCount = managers;
  // The list is sorted by role with the owner in row 0. With two managers in rows 1 and 2, the
  // first ace is in row 3, which is managers + 1.
  Choose(Row(managers + 1), "positionUpBtn");
  EXPECT_TRUE(player.Sees("There's no room left in that role."));
  Tap("OKBtn");
  // The phone refuses by itself and does not trouble the server.
  EXPECT_EQ(TimesHeard(ProtocolId::ClubMemberChangePosition), 0);

  Choose(Row(managers + 1), "positionDownBtn");
  // First the ace goes down to member, then the last manager to ace. One manager fewer is left,
  // and the counts kept in the window must follow the rows.
  Choose(Row(managers), "positionDownBtn");
  EXPECT_EQ(std::ranges::count(Roles(), "Manager"), managers - 1);
  EXPECT_EQ(club->ManagerCount, managers - 1);
  EXPECT_EQ(club->AceCount, std::ranges::count(Roles(), "Ace"));

  // Row 1 is the first manager. There is no rank between manager and owner, so this promotion
  // hands over the club and makes the player a manager.
  Choose(Row(1), "positionUpBtn");
  EXPECT_EQ(User().myClubPosition, Position::Manager);
  // Row 0 is now the new owner, whom the player may not touch, while their own row gains a menu.
  EXPECT_FALSE(Row(0)->FindBelow("manageBtn")->IsShown());
  EXPECT_TRUE(OwnRow()->FindBelow("manageBtn")->IsShown());
  EXPECT_EQ(OwnClub()->Find(User().Suid)->Position, Position::Manager);
  // The window has moved its rows by itself so far; opening it afresh shows whether the server
  // came to the same result.
  const auto shown = Roles();
  ReopenClub(Window::MEMBER);
  EXPECT_EQ(Roles(), shown) << "as the server has it";
}

TEST_F(ClubMembersTest, AManagersMenuOffersWhatManagersMayDo) {
  OpenClub(Position::Manager, Window::MEMBER);
  struct Case {
    const char* role;
    bool up, down, out;
  };
  // A manager may send an ace down but not up, since up would make an equal; a member can only
  // rise, and another manager is out of reach.
  for (const auto& [role, up, down, out] :
       {Case{"Ace", false, true, true}, {"Member", true, false, true}, {"Manager", false, false, false}}) {
    SCOPED_TRACE(role);
    const std::vector<std::string> roles = Roles();
    int row = std::ranges::find(roles, role) - roles.begin();
    // The first manager found may be the player, whose own menu is a different one, so the next
    // row is taken.
    if (Row(row) == OwnRow()) ++row;
    // Brings the row into reach by its share of the list: 0 is the top and 1 the bottom, so row 3
    // of 11 gives 3 / 10 = 0.3. Without the float the division would drop to whole numbers.
    player.Find<ScrollView>("memberUI/scrollView")->SetDragAmount({0, row / float(roles.size() - 1)});
    Tap(Row(row)->FindBelow("manageBtn"));
    EXPECT_EQ(player.Find<TouchArea>("positionUpBtn")->interactable, up);
    EXPECT_EQ(player.Find<TouchArea>("positionDownBtn")->interactable, down);
    EXPECT_EQ(player.Find<TouchArea>("removeMemberBtn")->interactable, out);
    player.TapAt({2, 2});
    RunSeconds(0.3f);
    EXPECT_EQ(UI().GetPopupCount(), 1) << "the next touch closes it";
  }
}

TEST_F(ClubMembersTest, WhoIsRemovedOrLeavesIsGone) {
  OpenClub(Position::Manager, Window::MEMBER);
  const int members = Roles().size();
  // The last row has to be scrolled into view before its menu can be touched.
  player.Find<ScrollView>("memberUI/scrollView")->SetDragAmount({0, 1});
  // Taken before the removal, for afterwards there is no row left to read it from.
  const int64_t last = Row(members - 1)->Get<ClubMemberListItemUI>()->data->Suid;
  Choose(Row(members - 1), "removeMemberBtn");
  EXPECT_EQ(Roles().size(), members - 1);
  EXPECT_FALSE(OwnClub()->Find(last));

  player.Find<ScrollView>("memberUI/scrollView")->SetDragAmount({});
  Tap(OwnRow()->FindBelow("manageBtn"));
  Tap("clubOutBtn");
  Agree("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(User().myClub);
  // Leaving must show on both sides: the phone has no club any more, and the server finds none for
  // this account.
  EXPECT_FALSE(OwnClub());
}

TEST_F(ClubMembersTest, AProfileComesAfterAMomentAndIsFetchedOnce) {
  OpenClub(Position::Member, Window::MEMBER);
  // The second round opens the profile again, but the count of requests has to stay at one.
  for (int times = 1; times <= 2; ++times) {
    player.Tap(Row(0)->FindBelow("photoUI"));
    RunSeconds(0.8f);
    // After 0.8 seconds the club window is still alone; within the next second the profile joins
    // it.
    EXPECT_EQ(UI().GetPopupCount(), 1);
    RunSeconds(1);
    Settle();
    EXPECT_EQ(UI().GetPopupCount(), 2);
    EXPECT_EQ(TimesHeard(ProtocolId::UserProfileInfoGet), 1);
    player.Back();
  }
}

TEST_F(ClubMembersTest, ADaysCheckInHasItsMark) {
  using enum Zez::ClubAttendanceState;
  const auto own = Member(User().Suid, Position::Master, 5);
  // One day for each state. The last, None, stands for no mark at all.
  own->WeeklyAttendanceState = {Attend, Miss, NotAttendYet, Before, None};
  const auto popup = Open<ClubAttendancePopupUI>();
  popup->UpdateList({Member(1, Position::Ace, 9), own});
  RunSeconds(0.5f);
  // The player was passed second and with fewer points, yet comes first.
  EXPECT_THAT(Column("list", "cpLabel"), ElementsAre("5", "9"));
  std::string marks;
  for (const auto& row : player.Find("list")->Children()) {
    for (const auto& day : row->Children()) {
      for (const auto& mark : day->Children()) {
        if (day->name == "attendanceDays" && mark->IsShown()) marks += mark->name + " ";
      }
    }
  }
  // Five days leave four marks, and the other member, who was given no states, adds none.
  EXPECT_EQ(marks, "Attend Miss NotAttendYet Before ");
}

class ApplicantsTest : public ClubWindowTest {
 protected:
  ApplicantsTest() { JoinSampleClub(*server, Position::Manager); }

  void OpenList() {
    const auto message = New<ZezGame::ClubApplicantListGetReq>();
    message->ClubSeq = User().myClub->Seq;
    auto open = [](Ref<ZezGame::ClubApplicantListGetRes> answer) {
      // The list tells the opener when somebody has been let in, and the opener raises the phone's
      // member count.
      Open<ClubJoinListPopupUI>()->UpdateList(answer->ApplicantList, {Nobody, [] { ++User().myClub->MemberCount; }});
    };
    Quintaro2WebClient::Request(message, true, {Nobody, open});
    Settle();
  }
  size_t Rows() const { return player.Find("list")->Children().size(); }
};

TEST_F(ApplicantsTest, WhoIsLetInIsAMemberAndTheLastOneTakesTheMarkAlong) {
  // Joins the applicant already in the sample club, which makes the two rows the test starts from.
  OnServer([](LocalServer::Call& call) { LocalServer::ClubOf(call)->Applications.Add({704, call.now}); });
  const int members = User().myClub->MemberCount;
  OpenList();
  ASSERT_EQ(Rows(), 2);
  EXPECT_TRUE(User().myClubAlarm->Applicant);

  // Full by the phone's own count: the player is told so, and the applicant stays in the list.
  User().myClub->MemberCount = User().myClub->MemberMaxCount;
  Tap("acceptBtn");
  EXPECT_TRUE(player.Sees("full"));
  Tap("OKBtn");
  EXPECT_EQ(Rows(), 2);

  User().myClub->MemberCount = members;
  // Now the phone believes there is room and the server says otherwise. The player must read the
  // same message and again lose no applicant.
  server->faults.Add({.trouble = LocalServer::Trouble::BadResult,
                      .kind = ProtocolId::ClubApplicantApproval,
                      .times = 1,
                      .result = Zez::Result::ClubMemberLimit});
  Tap("acceptBtn");
  EXPECT_TRUE(player.Sees("full")) << "meanwhile, by others";
  Tap("OKBtn");
  EXPECT_EQ(Column("list", "nameLabel").size(), 2);

  // The count is set anew, so that the next try does not depend on what the refusal did to it.
  User().myClub->MemberCount = members;
  Tap("acceptBtn");
  EXPECT_EQ(Rows(), 1);
  EXPECT_EQ(User().myClub->MemberCount, members + 1);
  EXPECT_EQ(OwnClub()->Mates.Count(), members + 1);

  // Turning somebody down takes the row and the application away without adding a mate.
  Tap("cancleBtn");
  EXPECT_EQ(Rows(), 0);
  EXPECT_EQ(OwnClub()->Mates.Count(), members + 1);
  EXPECT_TRUE(OwnClub()->Applications.empty());
  // The mark outlasts the last application and goes only when the empty list is closed.
  EXPECT_TRUE(User().myClubAlarm->Applicant);
  Tap("okBtn");
  EXPECT_FALSE(User().myClubAlarm->Applicant);
}

}  // namespace
