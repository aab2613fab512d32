// Two players found and share a club, each on their own phone, by touches alone.
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "engine/widgets/Label.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/records/Player.h"
#include "tests/support/TwoPhones.h"
#include "ui/coop/ClubCooperationTeamUI.h"
#include "ui/team/ChangeBatterItem.h"

namespace {

using testing::Contains;

// Given to both players at the start, then put on in SheSetsTheRoster, which expects to read the
// same id back.
constexpr int NewUniform = 7;

class ClubStory : public testing::Test {
 protected:
  using Phone = TwoPhones::Phone;

  // On a Monday, the day of the roster.
  ClubStory() {
    SetTime(DateTime::FromParts(2030, 1, 7, 12));
    for (Phone* phone : {&ana, &ben}) phone->Do([this] { GiveSomeLeagueGames(); });
  }

  // The gifts of a new day are closed unread.
  void SetTime(DateTime now) {
    // Boxes are closed first, then the clocks of the server's host and of both phones are set
    // together, so that all three agree on the day.
    for (Phone* phone : {&ana, &ben}) CloseAll(*phone);
    world.host.app.clock.utc = now;
    for (Phone* phone : {&ana, &ben}) phone->app.clock.utc = now;
    world.RunSeconds(2);
    // Closing one box may let the next one up, so this repeats until none is left.
    for (Phone* phone : {&ana, &ben}) {
      while (phone->Do([] { return UIManager::Instance()->GetPopupCount() > 0; })) CloseAll(*phone);
    }
  }
  void CloseAll(Phone& phone) {
    phone.Do([] { UIManager::Instance()->ClearPopup(); });
    Settle(phone);
  }

  // Meant to run inside Do, where UserData::Instance() is the user of that phone.
  void GiveSomeLeagueGames() {
    constexpr int Trophies = 250;
    UserData& user = *UserData::Instance();
    Stage::OnServer(*world.server, [&](LocalServer::Call& call) {
      const auto standing = call.account->Kept<LocalServer::LeagueStanding>();
      // Set straight in the server's data, so no message tells the client. The trophies are
      // therefore repeated on the client's side below.
      standing->Trophies = standing->BestTrophies = Trophies;
      const auto things = Grant(call, {LocalServer::Gems(200), {Zez::ItemType::Uniform, NewUniform}});
      // The client gets a clone, so that it doesn't share objects with the server.
      user.RewardGet(Clone(things), false);
    });
    user.SetTrophy(Trophies, Trophies, true);
    user.SetBestTrophy(Trophies, true);
  }

  // Every touch helper ends here: first the wait indicator must go, within 10 seconds, then 0.7
  // seconds let the screen come to rest. Without it the next touch could meet a box that is still
  // moving or data still on their way.
  void Settle(Phone& phone) {
    EXPECT_TRUE(world.RunUntil([&] { return phone.Do([] { return !Quintaro2WebClient::IsIndicator(); }); }, 10));
    world.RunSeconds(0.7f);
  }
  void Tap(Phone& phone, const Player::Target& target) {
    phone.player.Tap(target);
    Settle(phone);
  }
  void TapText(Phone& phone, std::string_view text) {
    phone.player.TapText(text);
    Settle(phone);
  }
  void Back(Phone& phone) {
    phone.player.Back();
    Settle(phone);
  }
  void Type(Phone& phone, const char* field, const char* text) {
    phone.player.Type(field, text);
    Settle(phone);
  }
  // Closes whatever is open and comes in again from the home page, so it can be called from any of
  // the club's pages. The story also uses it to have a phone show what the other one has changed.
  void EnterClub(Phone& phone) {
    CloseAll(phone);
    Tap(phone, "btn_Club");
    world.RunSeconds(1);
  }
  // The return type is spelled out so that the text is copied within Do and no reference to the
  // label gets out.
  static std::string TextAt(Phone& phone, std::string_view label) {
    return phone.Do([&]() -> std::string { return phone.player.Find<Label>(label)->text; });
  }
  // The object has to exist, shown or hidden: the result of Find is used without a check.
  static bool Shows(Phone& phone, std::string_view path) {
    return phone.Do([&] { return phone.player.Find(path)->IsShown(); });
  }
  static std::vector<Ref<SceneObject>> Members(Phone& phone) {
    return phone.Do([&] { return phone.player.Find("memberUI/list")->Children(); });
  }
  // From the menu of a member's row, and through its question.
  void Choose(Phone& phone, int row, const char* button) {
    // Rows count from 0 in the order of the list, and at() throws if there are too few. The row is
    // looked up afresh on each call, as the list may have been rebuilt.
    Tap(phone, phone.Do([&] { return Members(phone).at(row)->FindBelow("manageBtn"); }));
    Tap(phone, button);
    Tap(phone, "OKBtn");
  }
  static int64_t GemsOf(Phone& phone) {
    return phone.Do([] { return UserData::Instance()->money->GetTotalGem(); });
  }

  template <class Part>
  static Ref<SceneObject> InTopPopup(Phone& phone, int n) {
    // The nth Part below the current popup, counted from 0. It needs an open popup with more than
    // n of them.
    return phone.Do([n] { return UIManager::Instance()->GetCurrentPopup()->GetAllBelow<Part>().at(n)->object; });
  }
  std::string LeadOff() {
    return ana.Do([] { return ToText(ConfrontationTeamManager::GetBatter(0)->BasicId); });
  }

  // With somebody practised at the phone, until that button can be tapped.
  void PlayTo(const char* button) {
    const auto person = ana.Do([] { return Person::Sit(Person::Practised, 3); });
    // Find comes first because the button may not exist yet while the match is running.
    EXPECT_TRUE(world.RunUntil([&] { return ana.player.Find(button) && ana.player.CanTap(button); })) << button;
    // The person must leave the phone again, or they would go on touching it during the steps that
    // follow.
    ana.Do([&] { person->object->Destroy(); });
  }
  // Past the day's news, if there are any, to where the home page comes to rest or the club opens by itself.
  void AwaitTheLobby() {
    const auto hasArrived = [] {
      // There is no controller until the lobby is loaded, so its existence is checked before its
      // flag.
      return LobbyController::Instance() && LobbyController::Instance()->fadeInCallbackFlag;
    };
    EXPECT_TRUE(world.RunUntil([&] { return ana.Do(hasArrived); }, 60));
    // Ends after five seconds without news, or as soon as the club is open. News closed on the way
    // set quiet to 0 and the loop then makes it 1, so four more quiet seconds are enough.
    for (int quiet = 0; quiet < 5 && !ana.player.Find("ClubPopupUI"); ++quiet) {
      world.RunSeconds(1);
      // The club counts as a popup as well and may have opened during that second, so it is looked
      // for again before everything is closed.
      if (ana.Do([] { return UIManager::Instance()->GetPopupCount() > 0; }) && !ana.player.Find("ClubPopupUI")) {
        CloseAll(ana);
        quiet = 0;
      }
    }
    Settle(ana);
  }

  void AnaFoundsAClub();
  void SheChecksIn();
  void SheWantsToBeAsked();
  void BenApplies();
  void SheLetsHimInAndPromotesHim();
  void HeWritesOnTheBoard();
  void SheSetsTheRoster();
  void SheBeatsTheVisitors();
  void ShePlaysForTheClub();
  void HeLeavesAndCannotComeBackAtOnce();
  void SheDissolvesTheClub();

  TwoPhones world{1};
  // These must stay below world: members are initialized in the order of their declaration, and
  // both refer into it.
  Phone &ana = *world.phones[0], &ben = *world.phones[1];
};

// One story and not eleven tests: each step builds on the club, the ranks and the open pages that
// the earlier ones leave behind, so the order cannot be changed.
TEST_F(ClubStory, FromItsFoundingToItsEnd) {
  AnaFoundsAClub();
  SheChecksIn();
  SheWantsToBeAsked();
  BenApplies();
  SheLetsHimInAndPromotesHim();
  HeWritesOnTheBoard();
  SheSetsTheRoster();
  // The roster is set on Monday; the matches are played on Tuesday.
  SetTime(DateTime::FromParts(2030, 1, 8, 12));
  SheBeatsTheVisitors();
  ShePlaysForTheClub();
  HeLeavesAndCannotComeBackAtOnce();
  SheDissolvesTheClub();
}

void ClubStory::AnaFoundsAClub() {
  // Read before the founding, which costs 100 gems. The 200 from the set-up are enough for it.
  const int64_t gems = GemsOf(ana);
  EnterClub(ana);
  Tap(ana, "makeClanBtn");
  Type(ana, "inputName", "Lanterns");
  Tap(ana, "createBtn");
  world.RunSeconds(1);
  EXPECT_EQ(TextAt(ana, "mainUI/clubNameLabel"), "Lanterns");
  EXPECT_THAT(ana.player.Texts("TopUI"), Contains("Lanterns"));
  EXPECT_EQ(GemsOf(ana), gems - 100);
}

void ClubStory::SheChecksIn() {
  const std::string before = TextAt(ana, "gaugeLabel");
  Tap(ana, "attendBtn");
  // Time for what the check-in shows before the back key closes it. Afterwards the gauge must have
  // moved and the button must refuse a second check-in.
  world.RunSeconds(4);
  Back(ana);
  EXPECT_NE(TextAt(ana, "gaugeLabel"), before);
  EXPECT_FALSE(ana.player.CanTap("attendBtn"));
}

void ClubStory::SheWantsToBeAsked() {
  Tap(ana, "clubEditBtn");
  TapText(ana, "By Approval");
  Tap(ana, "okBtn");
  EXPECT_TRUE(Shows(ana, "mainUI/clubApprovalJoin"));
}

void ClubStory::BenApplies() {
  EnterClub(ben);
  Tap(ben, "joinClanBtn");
  TapText(ben, "Search");
  // Part of the name in small letters must be enough to find "Lanterns".
  Type(ben, "inputName", "lant");
  Tap(ben, "searchBtn");
  TapText(ben, "Lanterns");
  Tap(ben, "clubJoinBtn");
  TapText(ben, "Applied");
  EXPECT_TRUE(ben.player.Sees("Lanterns"));
}

void ClubStory::SheLetsHimInAndPromotesHim() {
  Tap(ana, "clubJoinListBtn");
  Tap(ana, "acceptBtn");
  Back(ana);
  EXPECT_EQ(TextAt(ana, "clubMemberCountLabel"), "2/20");
  TapText(ana, "Members");
  EnterClub(ben);
  // Ben comes in as an ordinary member and doesn't see the applications. After two promotions, and
  // after entering again, he can open them.
  EXPECT_FALSE(Shows(ben, "clubJoinListBtn"));
  // Row 1 is Ben, as Ana stands first in a list of two.
  for (int step = 0; step < 2; ++step) Choose(ana, 1, "positionUpBtn");
  EnterClub(ben);
  EXPECT_TRUE(ben.player.CanTap("clubJoinListBtn"));
}

void ClubStory::HeWritesOnTheBoard() {
  TapText(ben, "Board");
  Type(ben, "talkInput", "Who plays tonight?");
  Tap(ben, "talkBtn");
  Tap(ben, "noticeEditBtn");
  Type(ben, "input", "Roster day!");
  Tap(ben, "okBtn");

  // What is new is told whenever the lobby is entered.
  ana.Do([] { LobbyController::Instance()->RequsetClubAlarmGet(); });
  Settle(ana);
  EXPECT_TRUE(Shows(ana, "boardNewIcon"));
  TapText(ana, "Board");
  EXPECT_TRUE(ana.player.Sees("Who plays tonight?"));
  EXPECT_TRUE(ana.player.Sees("Roster day!"));
  EXPECT_FALSE(Shows(ana, "boardNewIcon"));
}

void ClubStory::SheSetsTheRoster() {
  EnterClub(ana);
  TapText(ana, "Club League");
  Tap(ana, "managementBtn");
  const std::string first = LeadOff();
  Tap(ana, "btnLineUp");
  // Two batters are picked, the first and the second, and btn_Change swaps them. That puts
  // somebody else in the lead-off place.
  for (const int row : {0, 1}) Tap(ana, InTopPopup<ChangeBatterItem>(ana, row));
  Tap(ana, "btn_Change");
  Tap(ana, "btnUniform");
  TapText(ana, "Copper Foxes");
  Tap(ana, "btn_Apply");
  Back(ana);
  Tap(ana, "btnExit");

  // The page is left and opened again, so that the checks see a roster that has outlasted the page
  // it was made on.
  EnterClub(ana);
  TapText(ana, "Club League");
  Tap(ana, "managementBtn");
  EXPECT_NE(LeadOff(), first);
  EXPECT_EQ(ana.Do([] { return *ConfrontationTeamManager::currentUniformId; }), NewUniform);
}

void ClubStory::SheBeatsTheVisitors() {
  EnterClub(ana);
  TapText(ana, "Club Co-op");
  // Reads the first team in the list anew at each call. After the win another team must stand
  // there.
  const auto visitors = [this] { return ana.player.Texts(InTopPopup<ClubCooperationTeamUI>(ana, 0)); };
  const auto before = visitors();
  Tap(ana, "btn_Start");
  PlayTo("btnExit");
  Tap(ana, "btnExit");
  AwaitTheLobby();

  EnterClub(ana);
  TapText(ana, "Club Co-op");
  // One of the three tickets has been used.
  EXPECT_EQ(TextAt(ana, "lb_Ticket"), "2 / 3");
  EXPECT_NE(visitors(), before);
  Tap(ana, "btn_Record");
  EXPECT_TRUE(ana.player.Sees("Otters"));
}

void ClubStory::ShePlaysForTheClub() {
  EnterClub(ana);
  TapText(ana, "Club League");
  EXPECT_TRUE(ana.player.Sees("The Club League has begun!"));
  Back(ana);
  Tap(ana, "btnStart");
  PlayTo("btnRegame");
  EXPECT_TRUE(ana.Do([] { return Game().IsClubMatch(); }));
  // The points are read before btnGameOut, while the match and its result are still there, and are
  // then compared with the club's record.
  const int points = ana.Do([] { return Game().m_data.gameEndClub->GameEndResult->ClubPoint; });
  Tap(ana, "btnGameOut");
  AwaitTheLobby();
  world.RunSeconds(1);
  Tap(ana, "btnRecord");
  const auto record = ana.player.Texts("ConfrontationRecordPopupUI");
  EXPECT_THAT(record, Contains(ToText(points)));
  // Needs a text that is exactly "1"; a longer number with a 1 in it doesn't count.
  EXPECT_THAT(record, Contains("1"));
}

void ClubStory::HeLeavesAndCannotComeBackAtOnce() {
  EnterClub(ben);
  TapText(ben, "Members");
  // On Ben's phone, too, his own row is the second.
  Choose(ben, 1, "clubOutBtn");
  EXPECT_THAT(ben.player.Texts("TopUI"), Contains("No Club"));
  EnterClub(ben);
  EXPECT_TRUE(ben.player.Sees("You left a club recently."));
  EnterClub(ana);
  TapText(ana, "Members");
  EXPECT_EQ(Members(ana).size(), 1);
}

void ClubStory::SheDissolvesTheClub() {
  EnterClub(ana);
  Tap(ana, "clubEditBtn");
  Tap(ana, "dismissBtn");
  Tap(ana, "OKBtn");
  EnterClub(ana);
  // Dissolving a club counts as leaving it, so the founder has to wait as well.
  EXPECT_TRUE(ana.player.Sees("You left a club recently."));
  // An hour and a minute later the wait must be over, and both founding and joining are open
  // again.
  SetTime(world.host.app.clock.utc + TimeSpan::FromMinutes(61));
  EnterClub(ana);
  EXPECT_TRUE(ana.player.CanTap("makeClanBtn"));
  EXPECT_TRUE(ana.player.CanTap("joinClanBtn"));
}

}  // namespace
