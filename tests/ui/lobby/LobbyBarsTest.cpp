/*
 * Checks what the lobby's bars, buttons and mode tiles show and where they lead. The tests write
 * new values straight into the client's account, then have the widgets look again through a
 * notification, a page change or passing time. What is visible is read by widget name and compared
 * as a list. Requests are counted as well, so that a countdown or a button that asks the server
 * too often is noticed.
 */
#include "app/global/Addresses.h"
#include "engine/base/Format.h"
#include "engine/widgets/ProgressBar.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "protocol/club/ClubMemberRecords.h"
#include "protocol/club/ClubRecords.h"
#include "tables/ConstantTable.h"
#include "tables/modes/ClassTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/lobby/LobbyBaseUI.h"

namespace {

class LobbyBarsTest : public RichLobbyTest {
 protected:
  using Page = LobbyController::Page;
  using Kind = ZezGame::ProtocolId;
  using Names = std::vector<std::string>;

  // Lets the arrival in the lobby finish, so that each test starts from a page at rest.
  LobbyBarsTest() { Settle(); }

  bool Shows(std::string_view path) const { return player.Find(path)->IsShown(); }
  // Works on its own copy and keeps the order of the names, so an expected list must follow the
  // order in which the names were passed.
  Names ShownOf(Names names) const {
    std::erase_if(names, [&](const std::string& name) { return !Shows(name); });
    return names;
  }

  void Tap(const char* path) {
    player.Tap(path);
    Settle();
  }

  // The bottom bar looks at the account when the home page comes back.
  void ComeHomeAfter(int games) {
    // The wins written on GameMode are there in time for Home to open. They are written again with
    // Home open, so the account ends with that number too.
    for (Page page : {Page::GameMode, Page::Home}) {
      Lobby().ChangePage(page);
      Settle();
      User().record->Data->Win = games;
    }
  }
};

TEST_F(LobbyBarsTest, TheTopBarShowsWhatEachPageNeeds) {
  // An empty list means that none of the eight widgets asked about below is shown. Home stands
  // last, so its widgets have to come back after being hidden.
  const std::pair<Page, Names> pages[] = {
      {Page::Shop, {"honorUI", "goldUI", "btn_Home"}},
      {Page::Crestmark, {"btn_Trophy", "goldUI", "btn_Home"}},
      {Page::SituationTraining, {"goldUI", "btn_Home"}},
      {Page::PieceOfMemoryChapter, {"pomUI", "goldUI", "btn_Home"}},
      {Page::LessonBatterSelect, {"LessonTicket", "goldUI", "btn_Home"}},
      {Page::TeamSetting, {}},
      {Page::Home, {"btn_Profile", "btn_Trophy", "goldUI", "btn_Mail"}},
  };
  Lobby().PageOf(Page::Home)->object->Hide();
  for (const auto& [page, shown] : pages) {
    Lobby().topUI->PageStateSet(page);
    EXPECT_EQ(
        ShownOf({"btn_Profile", "btn_Trophy", "honorUI", "pomUI", "LessonTicket", "goldUI", "btn_Mail", "btn_Home"}),
        shown)
        << ToText(page);
    player.Inspect();
  }
}

TEST_F(LobbyBarsTest, TheTrophyGaugeGivesWayToTheSurplusAtTheTop) {
  User().ClassId = 2;
  const int from = User().Class()->ClassOpenTrophy;
  // A quarter of the way from the opening of this class to the next. The division drops the
  // remainder: a span of 102 gives 25, or 0.245, which the tolerance of 0.02 allows for.
  User().SetTrophy(from + (User().NextClassTrophy() - from) / 4, 0, true);
  Lobby().trophyUpdate.Notify();
  EXPECT_NEAR(player.Find<ProgressBar>("trophySlider")->Value(), 0.25f, 0.02f);
  EXPECT_FALSE(Shows("trophyMaxUI"));

  // In the highest class there is no next one to fill the gauge for. The second number lies 137
  // above the limit, and that surplus is what gets shown.
  User().ClassId = User().MaxClassId;
  User().SetTrophy(User().NextClassTrophy(), User().NextClassTrophy() + 137, true);
  Lobby().trophyUpdate.Notify();
  EXPECT_FALSE(Shows("trophySlider"));
  EXPECT_TRUE(player.Sees("+137"));
}

TEST_F(LobbyBarsTest, MailAndNewsAreMarkedUntilTheyAreDealtWith) {
  EXPECT_EQ(player.Texts("mailAlert"), Names{"12"});
  Tap("btn_Mail");
  EXPECT_EQ(TimesHeard(Kind::MailBoxListGet), 1);
  Tap("btn_All");
  // The mark is checked after the mail popup is gone, since the bar has to drop it without a new
  // login.
  UI().ClearPopup();
  Settle();
  EXPECT_FALSE(Shows("mailAlert"));

  Tap("btn_Notice");
  EXPECT_TRUE(player.Sees("Nothing here yet."));
  // Until now there was no address, so the button could only say that nothing is there. UpdateUI
  // makes the bar look at the new one, and opening the notice clears its mark.
  Addresses::Current().noticeUrl = server->FilesUrl() + "notice";
  Lobby().topUI->UpdateUI();
  EXPECT_TRUE(Shows("noticeAlert"));
  Tap("btn_Notice");
  EXPECT_FALSE(Shows("noticeAlert"));
}

TEST_F(LobbyBarsTest, AnEmptyTicketBarCountsDownAndAsksOnceForTheNext) {
  UserPieceOfMemoryData& scrapbook = *User().pieceOfMemoryData;
  scrapbook.ticketCount = 0;
  // Two and a half seconds read as 00:02, since the text drops the fraction. The answer fetched
  // when they run out fills the bar.
  scrapbook.RemainTime->SetTime(TimeSpan::FromSeconds(2.5));
  Lobby().topUI->PageStateSet(Page::PieceOfMemory);
  EXPECT_EQ(player.Texts("pomUI"), Names{"00:02"});
  RunSeconds(5);
  EXPECT_EQ(player.Texts("pomUI"), Names{Format("{0}/{0}", scrapbook.ticketMax)});

  // The tickets are full now, so a countdown standing at zero must not ask again. The count of one
  // covers both halves of the test.
  scrapbook.RemainTime->SetTime(TimeSpan::Zero());
  RunSeconds(3);
  EXPECT_EQ(TimesHeard(Kind::PomTicketInfoGet), 1);
}

TEST_F(LobbyBarsTest, TheChallengesOpenWithTheirGamesAndAfterTheVideo) {
  const int games = ConstantTable::Values().ChallengeOpen_POM;
  // One game short of the limit shows the lock, and the limit itself replaces it with the mark for
  // something new.
  ComeHomeAfter(games - 1);
  EXPECT_EQ(ShownOf({"btn_ChallengeLock", "new_ChallengeContents"}), Names{"btn_ChallengeLock"});
  Tap("btn_Challenge");
  EXPECT_TRUE(player.Sees(Format("Play {0} league games", games)));
  Tap("OKBtn");

  ComeHomeAfter(games);
  EXPECT_EQ(ShownOf({"btn_ChallengeLock", "new_ChallengeContents"}), Names{"new_ChallengeContents"});
  // The first tap plays the video and stays on Home, and only the tap after it changes the page.
  // The server is told once that the video was seen.
  Tap("btn_Challenge");
  EXPECT_EQ(Lobby().currentPage, Page::Home);
  EXPECT_TRUE(player.Sees("Power Swing"));
  Tap("TutorialVideoPop/btn_Ok");
  Tap("btn_Challenge");
  EXPECT_EQ(Lobby().currentPage, Page::GameMode);
  EXPECT_EQ(TimesHeard(Kind::PowerTutorialView), 1);

  // The two modes have limits of their own: these games are enough for the first tile, while the
  // second keeps its shade and names its number.
  EXPECT_EQ(ShownOf({"btn_POM/shade", "btn_Situation/shade"}), Names{"btn_Situation/shade"});
  Tap("btn_Situation");
  EXPECT_TRUE(player.Sees(Format("Play {0} league games", ConstantTable::Values().ChallengeOpen_Situation)));
  Tap("OKBtn");
  Tap("btn_Back");
  EXPECT_TRUE(Shows("btn_Challenge"));
  EXPECT_FALSE(Shows("new_ChallengeContents"));

  // The account is loaded afresh, and the flag is still set, so it outlives the run in which the
  // video was seen.
  RestartGame();
  EXPECT_TRUE(User().IsPowerTutorialView);
}

TEST_F(LobbyBarsTest, EachTileLeadsToItsMode) {
  // Enough wins to open each of the tiles, so that a tap leads to the mode and not to a message
  // about missing games.
  User().record->Data->Win = 100;
  const std::tuple<const char*, int, Page> tiles[] = {
      {"btn_POM", 0, Page::PieceOfMemory},           {"btn_Situation", 0, Page::SituationTraining},
      {"btn_WorldLeague", 0, Page::WorldLeague},     {"btn_Lesson", 0, Page::LessonBatterSelect},
      {"btn_Lesson", 11, Page::LessonStadiumSelect},
  };
  for (const auto& [tile, clearedTeam, page] : tiles) {
    // The lesson tile has two destinations. With team 0 there is no lesson going on and a batter
    // is chosen first; with team 11 and a batter set, it goes on to the stadiums.
    User().myLessonData->data->LessonTeamId = clearedTeam;
    User().myLessonData->data->SelectedBatterBasicId = clearedTeam > 0 ? 100009 : 0;
    Lobby().ChangePage(Page::GameMode);
    Settle();
    Tap(tile);
    EXPECT_EQ(Lobby().currentPage, page) << tile;
  }
}

TEST_F(LobbyBarsTest, TheClubButtonIsLockedAndThenBelievesOnlyTheServer) {
  const int needed = ConstantTable::Values().Contents_ClubOpenTrophy;
  User().CurrentBestTrophy = needed - 1;
  // Nothing is notified here: the lock looks at the trophies by itself, and a little over a second
  // gives it time to do so.
  RunSeconds(1.1f);
  EXPECT_EQ(player.Texts("btnLock"), Names{ToText(needed)});
  heard.clear();
  // While locked, the button neither asks the server nor makes a sound.
  Tap("btn_Club");
  EXPECT_EQ(TimesHeard(Kind::ClubJoinCheck), 0);
  EXPECT_THAT(heard, IsEmpty());

  User().CurrentBestTrophy = needed;
  // The client is made to believe in a club twice, since each round takes it away. First the
  // server refuses with a ban, then it answers normally; both times its word replaces what the
  // client held.
  for (bool refused : {true, false}) {
    User().myClub = New<Zez::ClubInfoBasic>(
        Zez::ClubInfoBasic{.Name = "Night Owls", .ClubGrade = New<Zez::ClubGradeInfo>(Zez::ClubGradeInfo{1})});
    User().myClubAlarm = New<Zez::ClubAlarmData>(Zez::ClubAlarmData{.ClubBoard = true});
    Lobby().clubUpdate.Notify();
    Lobby().topUI->UpdateUI();
    EXPECT_TRUE(player.Sees("Night Owls"));
    EXPECT_EQ(ShownOf({"btnLock", "gradeEmblem"}), Names{"gradeEmblem"});

    if (refused)
      server->faults.Add({.trouble = Trouble::BadResult, .times = 1, .result = Zez::Result::ClubMemberBanished});
    Tap("btn_Club");
    // A refusal is shown in a popup that has to be confirmed before the bar can be looked at.
    if (refused) Tap("OKBtn");
    RunSeconds(1);
    EXPECT_FALSE(player.Sees("Night Owls")) << refused;
    EXPECT_FALSE(Shows("gradeEmblem")) << refused;
    EXPECT_FALSE(Shows("btn_Club/sp_new")) << refused;
  }
  EXPECT_THAT(heard, Contains("UI_Common_ButtonAll")) << "with the clubs to choose from";
}

TEST_F(LobbyBarsTest, ThePlayButtonWearsOneEventAtATimeUntilItEnds) {
  const Names faces{"defaultBtn", "btn_Crestmark/Event_Gem", "btn_Crestmark/Event_Gold", "SuperSurvivalBtn"};
  // The survival event lasts five seconds and the gem event, added below, two. While both run, the
  // gem event has the button.
  User().superSurvivalData = New<SuperSurvivalData>(
      New<Zez::SuperSurvivalInfo>(Zez::SuperSurvivalInfo{.EndRemainTime = TimeSpan::FromSeconds(5)}));
  Lobby().playBtnUpdate.Notify();
  EXPECT_EQ(ShownOf(faces), Names{"SuperSurvivalBtn"});

  const Ref<Zez::RewardBoxesInfo> boxes = User().rewardBoxesData->info;
  boxes->RewardEventData =
      New<Zez::RewardEventData>(Zez::RewardEventData{.RemainTime = TimeSpan::FromSeconds(2), .Resource = "Event_Gem"});
  // Built anew from the changed info, so that the event and its countdown are taken from it.
  User().rewardBoxesData = New<UserRewardBoxesData>(boxes);
  int told = 0;
  Lobby().homeRewardEventUpdate.AddObserver({Nobody, [&] { ++told; }});
  Lobby().playBtnUpdate.Notify();
  EXPECT_EQ(ShownOf(faces), Names{"btn_Crestmark/Event_Gem"});

  // After 3.5 seconds the gem event is over and the survival event still has 1.5 to go, so its
  // face returns. Four more seconds end that one too.
  RunSeconds(3.5f);
  EXPECT_EQ(ShownOf(faces), Names{"SuperSurvivalBtn"});
  EXPECT_EQ(told, 1);
  RunSeconds(4);
  EXPECT_EQ(ShownOf(faces), Names{"defaultBtn"});
  EXPECT_EQ(TimesHeard(Kind::SuperSurvivalInfoGet), 1);

  // The count stays at the one request made when the five seconds ran out.
  User().superSurvivalData =
      New<SuperSurvivalData>(New<Zez::SuperSurvivalInfo>(Zez::SuperSurvivalInfo{.EndRemainTime = TimeSpan::Zero()}));
  Lobby().playBtnUpdate.Notify();
  RunSeconds(3);
  EXPECT_EQ(TimesHeard(Kind::SuperSurvivalInfoGet), 1) << "a countdown that begins at zero asks for nothing";
}

TEST_F(LobbyBarsTest, ThePlayButtonMayBeGoneWhenItsAnswerComes) {
  const auto ending = New<SuperSurvivalData>(
      New<Zez::SuperSurvivalInfo>(Zez::SuperSurvivalInfo{.EndRemainTime = TimeSpan::FromSeconds(1)}));
  User().superSurvivalData = ending;
  // The slow answer leaves time to remove the button between the request and its arrival.
  server->faults.Add({.trouble = Trouble::Slow, .kind = Kind::SuperSurvivalInfoGet});
  Lobby().playBtnUpdate.Notify();
  while (TimesHeard(Kind::SuperSurvivalInfoGet) == 0) app.Frame();
  const Ref<Zez::RewardBoxesInfo> boxes = User().rewardBoxesData->info;
  // An event that is still running gives the play button's update something to show when the late
  // answer comes.
  boxes->RewardEventData = New<Zez::RewardEventData>(Zez::RewardEventData{.RemainTime = TimeSpan::FromSeconds(60)});
  User().rewardBoxesData = New<UserRewardBoxesData>(boxes);
  player.Find("btn_Crestmark")->DestroyNow();
  RunSeconds(4);
  // The answer is stored in the account even though the button that asked for it no longer exists.
  EXPECT_NE(User().superSurvivalData, ending);
}

}  // namespace
