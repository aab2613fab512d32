// The scrapbook by touches, from the lobby into a stage and back, against the local server.
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "engine/scene/Clock.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "protocol/modes/BeginnerMessages.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/scrapbook/ScrapbookStage.h"
#include "tests/support/LobbyTest.h"
#include "ui/scrapbook/Stages.h"

namespace {

using Id = ZezGame::ProtocolId;
using Page = LobbyController::Page;

// Plays the scrapbook's stages from the lobby into a match and back, with their tickets, missions,
// stars and prizes. The fixture gives the server's account what opens the scrapbook, then restarts
// so that the client learns of it. Tests enter a stage by touches or through Stage::EnterStage,
// and the Await helpers carry them over the loading between scenes. Results are read from the
// client's model, the requests and the sounds heard, and some again after a restart, when they
// come from the server.
class ScrapbookTest : public LobbyTest {
 protected:
  ScrapbookTest() {
    OnServer([](LocalServer::Call& call) {
      call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 3;
      call.Ask<ZezGame::PowerTutorialViewReq>();
    });
    RestartGame();
  }

  bool Shows(std::string_view path) const { return player.Find(path) && player.Find(path)->IsShown(); }
  void OpenPage(Page page) {
    Lobby().ChangePage(page);
    RunSeconds(1);
  }
  // The nth child of that name.
  Ref<SceneObject> Nth(std::string_view parent, std::string_view name, int n) const {
    // A copy of the children, so that dropping the other names leaves the scene alone. Counting
    // starts at 0, and at() throws if there are too few.
    std::vector<Ref<SceneObject>> found = player.Find(parent)->Children();
    std::erase_if(found, [name](const auto& child) { return child->name != name; });
    return found.at(n);
  }
  Ref<SceneObject> Photograph(int n) const { return Nth("MemoryStageInfo", "normalStageUI_Arr", n); }

  // After a retry the old match may still be the current one for a while. Passing it as before
  // makes the wait go on until another has taken its place; without it the first match found will
  // do.
  void AwaitMatch(const Ref<InGameController>& before = {}) {
    Onlooker::Attend();
    Stage::RunUntil("a match", [&] {
      const Ref<InGameController>& match = InGameController::Instance();
      return match && match != before && !LoadingManager::Instance()->IsLoading();
    });
    Stage::RunToNextTurn();
  }
  void Await(const char* path) {
    Stage::RunUntil(path, [&] { return player.Find(path) && player.CanTap(path); });
  }
  // The state, the lobby itself and the end of loading must all have come, as one alone may be
  // early. The seconds after that give the page time to come to rest.
  void AwaitLobby() {
    Stage::RunUntil("the lobby", [] {
      return ControllerManager::Instance()->currentState == GameState::Lobby && LobbyController::Instance() &&
             !LoadingManager::Instance()->IsLoading();
    });
    RunSeconds(4);
  }
};

TEST_F(ScrapbookTest, AStageIsGivenUpBegunAnewWonAndOpensTheNext) {
  Tap("btn_Challenge");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("5/5"));
  Tap("btn_POM");
  RunSeconds(1);
  Tap("MemoryStageLobby/grid/0");
  RunSeconds(1);
  Tap(Photograph(1));
  EXPECT_EQ(UI().GetPopupCount(), 0) << "still locked";
  Tap(Photograph(0));
  EXPECT_TRUE(player.Sees("Runs to score: 1"));
  Tap("btn_Start");
  AwaitMatch();
  // A ticket is spent when the match begins, not when it is won: 5 become 4 here, and the retry
  // below takes another.
  EXPECT_EQ(Scrapbook().ticketCount, 4);
  for (const char* mission : {"Runs to score: 1", "Fastballs put in play: 1", "Don't strike out"}) {
    EXPECT_TRUE(player.Sees(mission)) << mission;
  }

  player.Tap("pauseBtn");
  RunSeconds(0.5f);
  EXPECT_EQ(Clock::Current().timeScale, 0);
  // Back closes the pause, so time runs again and the button can be tapped anew.
  player.Back();
  RunSeconds(0.5f);
  EXPECT_EQ(Clock::Current().timeScale, 1);
  player.Tap("pauseBtn");
  RunSeconds(0.5f);
  // Remembered before the retry, since AwaitMatch could otherwise be content with the match that
  // is being left.
  const Ref<InGameController> before = InGameController::Instance();
  player.Tap("btnRetry");
  AwaitMatch(before);
  EXPECT_EQ(Scrapbook().ticketCount, 3);
  EXPECT_EQ(Clock::Current().timeScale, 1);
  // The retry costs a ticket but does not ask for the stage's player a second time.
  EXPECT_EQ(TimesHeard(Id::PomStagePlayerGet), 1);

  const int64_t gold = User().money->GetTotalGold();
  // This one hit fulfils what the stage asks for, and the match ends with it.
  Stage::BatBall(90, 35, 48);
  Await("exitBtn");
  EXPECT_TRUE(player.Sees("Stage Cleared!"));
  EXPECT_TRUE(player.Sees("You received your rewards."));
  EXPECT_EQ(User().money->GetTotalGold(), gold + 250);
  EXPECT_EQ(TimesHeard(Id::PomGameClear), 1);
  player.Back();
  AwaitLobby();
  EXPECT_EQ(Lobby().currentPage, Page::PieceOfMemoryChapter);
  EXPECT_FALSE(Scrapbook().firstClearStage || Scrapbook().openStage) << "both have been played";
  Tap(Photograph(1));
  EXPECT_EQ(UI().GetPopupCount(), 1) << "no longer locked";

  RestartGame();
  EXPECT_TRUE(Scrapbook().IsStageUnLocked(2));
  EXPECT_EQ(User().money->GetTotalGold(), gold + 250);
}

TEST_F(ScrapbookTest, TheWaitForATicketBeginsWhenTheFirstIsSpent) {
  // With all tickets in hand no wait may be running. Had it begun at the login, 40 of the 60
  // minutes would be gone and only 20 left; more than 50 shows that it began with the spending.
  LetPass(TimeSpan::FromMinutes(40));
  OpenPage(Page::PieceOfMemoryChapter);
  Tap(Photograph(0));
  Tap("btn_Start");
  AwaitMatch();
  player.Tap("pauseBtn");
  RunSeconds(0.5f);
  player.Tap("btnExit");
  AwaitLobby();
  EXPECT_EQ(Scrapbook().ticketCount, 4);
  EXPECT_GT(Scrapbook().RemainTime->Time(), TimeSpan::FromMinutes(50));
}

// The server's word is what counts, and the player gets out of the match all the same.
TEST_F(ScrapbookTest, AResultThatIsRefusedBringsNothing) {
  Stage::EnterStage(*server, 1);
  server->faults.Add({.trouble = Trouble::BadResult, .kind = Id::PomGameClear});
  Stage::BatBall(90, 35, 48);
  // The refusal is told in a popup of its own, which has to be closed before the way out can be
  // tapped.
  Await("OKBtn");
  player.Tap("OKBtn");
  Await("exitBtn");
  EXPECT_FALSE(player.Sees("You received your rewards."));
  player.Tap("exitBtn");
  AwaitLobby();
  EXPECT_FALSE(Scrapbook().IsStageUnLocked(2));
  EXPECT_FALSE(Scrapbook().openStage);
}

TEST_F(ScrapbookTest, TheStarForNoStrikeOutIsLitUntilThereIsOne) {
  Stage::EnterStage(*server, 1);
  // The third mission is the one against striking out. It counts as fulfilled from the start, so
  // its star is lit before any pitch.
  const auto star = Nth("MemoryStageMission/Missions", "starObj_Arr", 2);
  EXPECT_TRUE(star->IsShown());
  // Forgets the sounds of entering, so that the count below covers only what follows.
  heard.clear();
  // Three strikes taken without a swing make the strikeout. The star goes out in silence.
  for (int strike = 0; strike < 3; ++strike) Stage::TakePitch(true);
  Stage::RunToNextTurn();
  EXPECT_FALSE(star->IsActive());
  EXPECT_EQ(std::ranges::count(heard, "Effect_POM_Star"), 0);
}

TEST_F(ScrapbookTest, TwoMissionsOfOnePlayLightBothStarsAndRingOnce) {
  Stage::EnterStage(*server, 1);
  heard.clear();
  for (const auto mission : {E_MISSION_TYPE::FASTBALLHIT, E_MISSION_TYPE::SCOREGET}) {
    Scrapbook().POMAddMissionProgress(mission, 1);
    // A few frames between the two let the first star begin its show before the second mission
    // arrives, as happens within one play.
    RunFrames(5);
  }
  // Two stars come from the missions just reported; the third was lit already.
  for (int star = 0; star < 3; ++star) EXPECT_TRUE(Nth("MemoryStageMission/Missions", "starObj_Arr", star)->IsActive());
  EXPECT_EQ(std::ranges::count(heard, "Effect_POM_Star"), 1);
}

TEST_F(ScrapbookTest, StarsOfAChapterAreClaimedOnceAndPacksComeByMail) {
  Stage::ClearStages(*server, 7);
  RestartGame();
  OpenPage(Page::PieceOfMemoryChapter);
  EXPECT_TRUE(player.Sees("Otters won the Sandlot Cup!")) << testing::PrintToString(player.Texts());

  const int64_t gold = User().money->GetTotalGold();
  const auto mails = std::ssize(User().userMailData->mailDatas);
  // The first prize is tapped twice and the third needs more than the 19 stars. Of four taps only
  // two therefore become requests, one for each prize that is due.
  for (const int step : {0, 0, 1, 2}) {
    Tap(Nth("MemoryStageInfo/Prizes", "Prize", step)->FindBelow("itemUI_Arr"));
    // Clears away what a claim has opened, so that it does not cover the next prize.
    UI().ClearPopup();
    RunSeconds(1);
  }
  EXPECT_EQ(User().money->GetTotalGold(), gold + 600);
  EXPECT_EQ(std::ssize(User().userMailData->mailDatas), mails + 1);
  EXPECT_EQ(TimesHeard(Id::PomStarRewardGet), 2) << "19 stars";
}

TEST_F(ScrapbookTest, WithoutATicketOneFromTheStorageWillDo) {
  OnServer([](LocalServer::Call& call) {
    LocalServer::Grant(call, {{Zez::ItemType::POMTicket}});
    // Spends all five on the server, which leaves only the ticket in the storage.
    for (int spent = 0; spent < 5; ++spent) call.account->Kept<LocalServer::ScrapbookTickets>()->Spend(call.now);
  });
  RestartGame();
  OpenPage(Page::PieceOfMemoryChapter);
  Tap(Photograph(0));
  EXPECT_TRUE(Shows("startBtnDim"));
  Tap("btn_Start");
  Tap("PomTicketUsePopupUI/btn");
  // The ticket from the storage is added to the count but not spent yet, so the start button is no
  // longer dimmed.
  EXPECT_EQ(Scrapbook().ticketCount, 1);
  EXPECT_FALSE(Shows("startBtnDim"));

  // The next one comes by itself, and the page asks for it.
  LetPass(TimeSpan::FromHours(1));
  RunSeconds(2);
  EXPECT_EQ(Scrapbook().ticketCount, 2);
}

}  // namespace
