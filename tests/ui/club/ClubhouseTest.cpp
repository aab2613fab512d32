// The club's window and its clubhouse, played by touches against the local server.
#include "app/lobby/Entries.h"
#include "localserver/features/club/Club.h"
#include "model/account/MoneyManage.h"
#include "protocol/club/ClubMemberRecords.h"
#include "protocol/club/ClubRecords.h"
#include "samples/club/SampleClub.h"
#include "tests/support/LobbyTest.h"
#include "ui/boxes/UnBoxingUI.h"

namespace {

using Kind = ZezGame::ProtocolId;
using enum Zez::ClubPositionType;

class ClubhouseTest : public RichLobbyTest {
 protected:
  // Puts the player into the sample club on the server, then opens the window through the lobby's
  // button. A test that enters again has to dissolve the former club first.
  void Enter(Zez::ClubPositionType position = Master) {
    JoinSampleClub(*server, position);
    Tap("btn_Club");
    RunSeconds(1);
  }
  // Changes the club on the server without telling the client, which sees it when it next fetches
  // the club, for instance on coming back to a tab.
  void ChangeClub(const std::function<void(LocalServer::Club&)>& change) {
    OnServer([&](LocalServer::Call& call) { change(*LocalServer::ClubOf(call)); });
  }
  void CheckIn() { Tap("attendBtn"); }
  int64_t Gold() { return User().money->GetTotalGold(); }
};

TEST_F(ClubhouseTest, TheWindowOpensOnTheClubAndFetchesEachTabThatIsComeBackTo) {
  Enter();
  for (const char* text : {"Owls Nest", "Sandlot II", "17/20", "4,100", "Open to All"}) {
    EXPECT_TRUE(player.Sees(text)) << text;
  }
  TapText("Clubhouse");
  // The window opened on this tab, so tapping it again fetches nothing. Coming back from another
  // tab does, as the changed introduction shows further down.
  EXPECT_EQ(TimesHeard(Kind::ClubInfoGet), 1);

  // The alarms are set on the client and announced through clubUpdate, which makes the open window
  // show its icons. Opening a tab clears its own icon and leaves the other one alone.
  User().myClubAlarm = New<Zez::ClubAlarmData>(Zez::ClubAlarmData{.ClubBoard = true, .ClubConfrontation = true});
  Lobby().clubUpdate.Notify();
  EXPECT_TRUE(player.Find("boardNewIcon")->IsShown());
  TapText("Board");
  EXPECT_FALSE(player.Find("boardNewIcon")->IsShown());
  TapText("Members");
  EXPECT_EQ(TimesHeard(Kind::ClubBoardGet), 1);
  EXPECT_EQ(TimesHeard(Kind::ClubMemberListGet), 1);
  ChangeClub([](LocalServer::Club& club) { club.Introduce = "Now we bunt."; });
  TapText("Clubhouse");
  EXPECT_TRUE(player.Sees("Now we bunt."));
  EXPECT_TRUE(player.Find("coopNewIcon")->IsShown());
  TapText("Club League");
  EXPECT_FALSE(player.Find("coopNewIcon")->IsShown());
}

// The player inspects what they see.
TEST_F(ClubhouseTest, TheLongestWordsFitInAnyScript) {
  auto repeated = [](const std::string& letter, int count) {
    std::string text;
    while (count-- > 0) text += letter;
    return text;
  };
  Enter();
  for (const char* letter : {"o", "글", "漢"}) {
    // Leaving the tab first makes the return fetch the changed club.
    TapText("Members");
    ChangeClub([&](LocalServer::Club& club) {
      club.Name = repeated(letter, 30);
      // Ten words of nine letters, each with a space after it, make 100 characters. The spaces
      // give the text places to wrap, while the name of 30 letters has none.
      club.Introduce = repeated(repeated(letter, 9) + " ", 10);
    });
    TapText("Clubhouse");
    EXPECT_TRUE(player.Sees(letter)) << letter;
  }
}

TEST_F(ClubhouseTest, AfterAClubMatchItOpensOnTheClubLeague) {
  JoinSampleClub(*server);
  Common::EnterClub(ClubEntry::Confrontation);
  Settle();
  RunSeconds(1);
  EXPECT_TRUE(player.Find("confrontationUI")->IsShown());
  EXPECT_FALSE(player.Find("mainUI")->IsShown());
}

TEST_F(ClubhouseTest, EachRoleHasItsStalls) {
  struct Case {
    Zez::ClubPositionType position;
    bool mayEdit, maySeeApplicants;
  };
  // The plus signs below turn the position into a number for the failure message.
  for (const Case& role : {Case{Manager, false, true}, Case{Ace, false, false}, Case{Member, false, false}}) {
    Enter(role.position);
    EXPECT_EQ(player.Find("clubEditBtn")->IsShown(), role.mayEdit) << +role.position;
    EXPECT_EQ(player.Find("clubJoinListBtn")->IsShown(), role.maySeeApplicants) << +role.position;
    player.Back();
    // The player can join the next sample club, in another role, once this one is gone.
    OnServer([](LocalServer::Call& call) { LocalServer::DissolveClub(call, *LocalServer::ClubOf(call)); });
  }
}

TEST_F(ClubhouseTest, ACheckInCountsOnceAndBringsItsGift) {
  Enter();
  const int64_t gold = Gold();
  const std::string before = player.Texts("gaugeLabel").at(0);
  CheckIn();
  // The gift's popup follows the check-in show, so the show needs time to run out first.
  RunSeconds(4);
  EXPECT_TRUE(player.Sees("Club check-in reward"));
  EXPECT_GT(Gold(), gold);
  player.Back();
  RunSeconds(1);
  EXPECT_NE(player.Texts("gaugeLabel").at(0), before);
  EXPECT_FALSE(player.CanTap("attendBtn"));
  EXPECT_TRUE(player.Sees("Checked In"));

  // After a restart the client knows only what the server tells it, so the check-in must have been
  // recorded there.
  RestartGame();
  Tap("btn_Club");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Checked In"));
}

TEST_F(ClubhouseTest, WhoLeavesDuringTheShowHasTheGiftAllTheSame) {
  Enter();
  const int64_t gold = Gold();
  CheckIn();
  // The tab is left while the show still runs. The gold has to be there already, and the show must
  // not open its gift popup later over another tab.
  TapText("Members");
  EXPECT_GT(Gold(), gold);
  RunSeconds(4);
  EXPECT_FALSE(player.Find("CommonGetItemUI"));
}

// The mates have brought it on, too.
TEST_F(ClubhouseTest, AfterAWeekTheNewGradeIsShownAndThenTheBoxOfThatWeek) {
  Enter();
  CheckIn();
  RunSeconds(4);
  TapText("OK");
  player.Back();
  // A week on, opening the window has two things to tell, one after the other: first the new
  // grade, then the box. The grade has to be closed before the box's notice can be read.
  LetPass(TimeSpan::FromDays(7));
  Tap("btn_Club");
  RunSeconds(3);
  Tap("ClubPromote/btn_Back");
  EXPECT_TRUE(player.Sees("Your club reached check-in step"));
  // Back does not close this notice, as the OK button must still be there to lead on to the box.
  player.Back();
  TapText("OK");
  EXPECT_TRUE(UI().GetPopupComponent<UnBoxingUI>());
}

TEST_F(ClubhouseTest, TheBoxIsHandedOutWhereverTheClubIsSeenFirst) {
  Enter(Member);
  OnServer([](LocalServer::Call& call) { LocalServer::ClubOf(call)->Find(call.account->Suid)->BoxStep = 2; });
  // The box is set on the server and the alarm on the client, so both sides agree that a reward is
  // waiting. Reaching the club through the search must hand it out and clear the alarm, just as
  // the club's own window would.
  User().myClubAlarm = New<Zez::ClubAlarmData>(Zez::ClubAlarmData{.WeeklyAttendanceReward = true});
  const int64_t gold = Gold();
  Tap("clubSearchBtn");
  TapText("Search");
  player.Type("nameHint/inputName", "Owls N");
  Tap("searchBtn");
  TapText("Owls Nest");
  EXPECT_TRUE(player.Sees("Your club reached check-in step 2!"));
  TapText("OK");
  EXPECT_TRUE(UI().GetPopupComponent<UnBoxingUI>());
  EXPECT_GT(Gold(), gold);
  EXPECT_FALSE(User().ClubAlarmExist());
}

TEST_F(ClubhouseTest, ARefusedGradeCheckHoldsNoBoxBack) {
  JoinSampleClub(*server);
  OnServer([](LocalServer::Call& call) { LocalServer::ClubOf(call)->Find(call.account->Suid)->BoxStep = 2; });
  // The grade check is refused once, and it has to be planned before the window opens and asks.
  // The box must come all the same, though it is normally shown after the grade.
  server->faults.Add({.trouble = Trouble::BadResult, .kind = Kind::ClubGradeUpCheck, .times = 1});
  const int64_t gold = Gold();
  Tap("btn_Club");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Your club reached check-in step 2!"));
  TapText("OK");
  EXPECT_GT(Gold(), gold);
}

TEST_F(ClubhouseTest, ACheckInCountsForTheWeekThatHasBegunMeanwhile) {
  Enter();
  EXPECT_TRUE(player.Sees("3d 23h"));
  // The window stays open across the turn of the week. Of 3d 23h left, five days use up all and
  // reach 1d 1h into the next seven, so 5d 23h remain once the check-in has brought the new week.
  LetPass(TimeSpan::FromDays(5));
  CheckIn();
  RunSeconds(2);
  EXPECT_TRUE(player.Sees("5d 23h"));
}

TEST_F(ClubhouseTest, ARiseIsCelebratedOnceAndCannotBeTappedAway) {
  Enter();
  TapText("Members");
  // The club stands at 4100 and the next grade begins at 4600, so 4700 lifts it from Sandlot II to
  // Sandlot I.
  ChangeClub([](LocalServer::Club& club) { club.Cp = 4700; });
  TapText("Clubhouse");
  ASSERT_TRUE(player.Find("ClubPromote"));
  // Back must not cut the celebration short. Its own button closes it once the show has run.
  player.Back();
  EXPECT_TRUE(player.Find("ClubPromote"));
  RunSeconds(3);
  EXPECT_TRUE(player.Sees("Sandlot I"));
  Tap("ClubPromote/btn_Back");
  EXPECT_FALSE(player.Find("ClubPromote"));
  TapText("Members");
  TapText("Clubhouse");
  EXPECT_FALSE(player.Find("ClubPromote"));
}

TEST_F(ClubhouseTest, ACheckInCelebratesARiseButNoFallToTheLowestGrade) {
  // 4700 passes the 4600 of the next grade. 0 changes the grade too, but downwards, and must pass
  // without a show.
  for (const auto& [points, celebrates] : {std::pair{4700, true}, {0, false}}) {
    Enter();
    ChangeClub([&](LocalServer::Club& club) { club.Cp = points; });
    CheckIn();
    EXPECT_EQ(bool(player.Find("ClubPromote")), celebrates) << points;
    OnServer([](LocalServer::Call& call) { LocalServer::DissolveClub(call, *LocalServer::ClubOf(call)); });
    // The restart closes the window and makes the client forget the dissolved club before the next
    // round enters a new one.
    RestartGame();
  }
}

TEST_F(ClubhouseTest, TheBannerLeadsToAllGradesAndTheWaysToClimbThem) {
  Enter();
  Tap("Banner");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("4100/4600"));
  EXPECT_TRUE(player.Sees("Up to 22"));
  Tap("rightArrow");
  RunSeconds(1);
  // The own grade's mark belongs to one page of the row, so it is gone one page further on and the
  // test turns back.
  EXPECT_FALSE(player.Find("myGrade")->IsShown());
  Tap("leftArrow");
  RunSeconds(1);
  Tap("btn_GaugeInfo");
  EXPECT_TRUE(player.Sees("Check in at the club"));
}

TEST_F(ClubhouseTest, WhoIsRemovedMeanwhileLearnsItAndIsFree) {
  Enter(Member);
  OnServer([](LocalServer::Call& call) {
    LocalServer::LeaveClub(call, *LocalServer::ClubOf(call), call.account->Suid, true);
  });
  // The tab's request is the first to be refused. The client drops its club at once, and OK then
  // closes the club's window along with the message.
  TapText("Members");
  EXPECT_TRUE(player.Sees("You've been removed from the club."));
  EXPECT_FALSE(User().myClub);
  TapText("OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("No Club"));
}

}  // namespace
