// The daily drills, played by touches against the local server. Only the ball's flight is decided for the player.
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/modes/StModeRule.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/ModeTeams.h"
#include "model/team/UserTeamData.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "samples/match/MatchStage.h"
#include "tables/TableManager.h"
#include "tables/modes/SituationTrainingTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/drills/Drills.h"
#include "ui/drills/SituationTrainingClear.h"
#include "ui/growth/GrowthPop.h"

using Zez::ItemType;

namespace {

using Kind = ZezGame::ProtocolId;
using Page = LobbyController::Page;

// Plays the Daily Drills by touch, from the game mode page to the drill's own page, into a match,
// and over the end screen back to the page or into another try. The constructor sets the clock and
// the league record on which the tests build. OpenPage, AwaitMatch, Leave and AwaitPage are the
// steps of that road, and the awaiting ones must follow the tap that asks for the new scene.
// Results are read from the screen, from User() and from the number of requests the server has
// heard.
class DailyDrillsTest : public LobbyTest {
 protected:
  static constexpr int CentreFielder = 100007, FirstBaseman = 100002;
  static constexpr int CentreFieldPiece = 1131, FirstBasePiece = 1106;

  // On a Monday, after five league games.
  DailyDrillsTest() {
    // Noon leaves twelve hours to the next day, which the tests that change the day add.
    app.clock.utc = DateTime::FromParts(2030, 1, 7, 12);
    // The wins are written on the server's side, so the game has to restart to begin with them.
    OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 5; });
    RestartGame();
  }

  void OpenPage() {
    Lobby().ChangePage(Page::GameMode);
    RunSeconds(1);
    Tap("btn_Situation");
    RunSeconds(0.5f);
  }

  // Until another match than the last one has its first turn.
  void AwaitMatch() {
    // Kept because a retry leads from one match straight into another: waiting for just any
    // controller would end at once on the old one.
    const auto before = InGameController::Instance();
    Stage::RunUntil("the match", [&] {
      const auto& scene = InGameController::Instance();
      return scene && scene != before && !LoadingManager::Instance()->IsLoading();
    });
    Stage::RunToNextTurn();
  }
  void AwaitPage() {
    Stage::RunUntil("the page", [&] {
      return LobbyController::Instance() && !LoadingManager::Instance()->IsLoading() && player.Find("btnGameStart") &&
             player.CanTap("btnGameStart");
    });
    EXPECT_EQ(Lobby().currentPage, Page::SituationTraining);
  }
  // While the screen fades, what is left stays as it is, and no further tap does anything.
  void Leave(const char* button, const char* other) {
    player.Tap(button);
    // The button just pressed is tried again as well as the other one. A second press must not
    // start the way out twice, and the other must not change where it leads.
    for (const char* again : {button, other}) {
      RunSeconds(0.1f);
      EXPECT_TRUE(Shows(again));
      player.TapOver(again);
    }
  }

  bool Shows(const std::string& path) const {
    // A path that leads to no object counts as not shown.
    const Ref<SceneObject> object = player.Find(path);
    return object && object->IsShown();
  }
  // This is text, so + joins two numbers and does not add them: 3 and 3 make "33". The widget must
  // exist, as it is used unchecked.
  std::string Number(const char* path) const { return player.Find<NumberUI>(path)->strValue; }
  static int Tickets() { return User().situationTrainingData->TicketCount; }
};

TEST_F(DailyDrillsTest, AWinBringsStarPiecesThatPromoteACard) {
  OnServer([](LocalServer::Call& call) {
    // One piece of each kind is there beforehand, so the kind that the drill pays can be told
    // later by its count of two.
    Grant(call, {{ItemType::StarPiece, CentreFieldPiece},
                 {ItemType::StarPiece, FirstBasePiece},
                 LocalServer::Gold(5000),
                 LocalServer::Clovers(500)});
    // Both cards are raised, since it is not known yet which of them will get the second piece.
    for (const int card : {CentreFielder, FirstBaseman}) {
      const auto owned = call.account->Kept<LocalServer::Collection>()->Find(card);
      owned->Level = 20;
      owned->Upgrade = 2;
    }
  });
  RestartGame();
  Lobby().ChangePage(Page::GameMode);
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Walk-Off Time"));
  Tap("btn_Situation");
  RunSeconds(0.5f);

  // The page tells how the match begins.
  EXPECT_EQ(Number("awayScore") + Number("homeScore"), "33");
  EXPECT_TRUE(Shows("homeMe"));
  EXPECT_TRUE(player.Sees("1Out"));
  EXPECT_TRUE(player.Sees("3/3"));
  // All texts of the page are compared, so a tap on the fourth team that changed any of them would
  // be noticed.
  const auto texts = player.Texts();
  player.TapOver(player.Find("SituationTraining/toggle")->Child(3));
  EXPECT_EQ(player.Texts(), texts) << "A locked team cannot be chosen.";
  Tap("btnGameStart");
  AwaitMatch();
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 3);
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Home), 3);
  EXPECT_EQ(Game().m_data.m_outCount, 1);
  // An empty base holds -1, so the only runner asked for here stands on second.
  EXPECT_EQ(Game().Runner1, -1);
  EXPECT_GE(Game().Runner2, 0);
  EXPECT_TRUE(Game().IsMyAttack());
  EXPECT_TRUE(player.Sees("0/1"));

  Stage::BatBall(90, 35, 48);
  Stage::RunToNextTurn();
  RunSeconds(0.5f);
  EXPECT_TRUE(player.Sees("DRILL COMPLETE!"));
  // The end screen follows the banner. The clear has spent a ticket, 3/3 becoming 2/3, while a
  // lost match leaves all three.
  RunSeconds(5);
  EXPECT_TRUE(player.Sees("2/3"));
  EXPECT_TRUE(player.Sees("x200"));
  Leave("btn_Exit", "btn_Retry");
  AwaitPage();
  EXPECT_TRUE(player.CanTap("toggle/enableToggles"));
  // Reads User() anew at each call, so it can be asked again after the restart.
  const auto isLocked = [](int team) { return User().situationTrainingData->teams[team]->info->IsLocked; };
  // One clear opens the next team only: team 1 is free, team 2 still waits.
  EXPECT_FALSE(isLocked(1));
  EXPECT_TRUE(isLocked(2));

  const bool isCentre = User().GetInventoryItemCount(ItemType::StarPiece, CentreFieldPiece) == 2;
  const int card = isCentre ? CentreFielder : FirstBaseman;
  // If neither count had risen to two, the choice above would fall on the first baseman and fail
  // here.
  EXPECT_EQ(User().GetInventoryItemCount(ItemType::StarPiece, isCentre ? CentreFieldPiece : FirstBasePiece), 2);
  Open<GrowthPop>()->SetPopup(User().team->GetPlayerData(card), {});
  RunSeconds(0.5f);
  Tap("btn_Promote");
  player.Tap("PromotePopupUI/btn_Max");
  Tap("PromotePopupUI/btn_Upgrade");
  Tap("PromoteNoticePopupUI/btn_Promote");
  EXPECT_EQ(User().team->GetPlayerData(card)->star, 1);

  // After the restart the star, the spent ticket and the opened team must still be there, so they
  // were more than a change on the screen.
  RestartGame();
  EXPECT_EQ(User().team->GetPlayerData(card)->star, 1);
  EXPECT_EQ(Tickets(), 2);
  EXPECT_FALSE(isLocked(1));
}

TEST_F(DailyDrillsTest, AMatchIsPausedGivenUpLostAndTriedAgain) {
  OpenPage();
  Tap("btnGameStart");
  AwaitMatch();
  player.Tap("pauseBtn");
  // The pause is judged by the game's own clock: two seconds must not add a tick, and after the
  // back key it has to move again.
  const int64_t stopped = app.clock.gameTime.ticks;
  RunSeconds(2);
  EXPECT_EQ(app.clock.gameTime.ticks, stopped);
  player.Back();
  RunSeconds(1);
  EXPECT_GT(app.clock.gameTime.ticks, stopped);

  player.Tap("pauseBtn");
  RunSeconds(0.5f);
  player.Tap("btnRetry");
  // The back key comes while the old match is still fading out, where it must not resume it.
  RunSeconds(0.2f);
  player.Back();
  EXPECT_EQ(app.clock.timeScale, 0) << "the old match would play on with the new one's count";
  AwaitMatch();
  // The drill begins with one out, so two strikeouts of three pitches each make the third and lose
  // it.
  for (int out = 1; out <= 2; ++out) {
    for (int strike = 0; strike < 3; ++strike) Stage::TakePitch(true);
    Stage::RunToNextTurn();
  }
  RunSeconds(0.5f);
  EXPECT_TRUE(player.Sees("Drill Failed"));
  RunSeconds(4);
  EXPECT_EQ(Tickets(), 3);
  Leave("btn_Retry", "btn_Exit");
  AwaitMatch();
  // The new try begins from the drill's own situation, not from the three outs of the lost one.
  EXPECT_EQ(Game().m_data.m_outCount, 1);

  player.Tap("pauseBtn");
  RunSeconds(0.5f);
  EXPECT_EQ(app.clock.timeScale, 0);
  Leave("btnExit", "btnRetry");
  // Leaving sets the time running during the fade already, before the lobby is there.
  EXPECT_EQ(app.clock.timeScale, 1);
  AwaitPage();
  // The starts are the first match, the retry from the pause and the retry after the loss. Only
  // the lost match is reported as ended; the two given up are not.
  EXPECT_EQ(TimesHeard(Kind::SituationTrainingStart), 3);
  EXPECT_EQ(TimesHeard(Kind::SituationTrainingEnd), 1);
  EXPECT_EQ(app.clock.timeScale, 1);
}

TEST_F(DailyDrillsTest, ATicketOfTheStorageOpensOneMoreAndTheNextDayBringsAnotherDrill) {
  OnServer([](LocalServer::Call& call) {
    Grant(call, {{ItemType::SituationTrainingTicket, 0, 1}});
    // Spends the day's three tickets, so that the page opens masked and only the stored ticket is
    // left.
    for (int i = 0; i < 3; ++i) LocalServer::DrillTickets().Use(call, LocalServer::Result::InvalidTime);
  });
  RestartGame();
  OpenPage();
  EXPECT_TRUE(Shows("btnGameStartMask"));
  Tap("btnGameStart");
  // Without a ticket of the day, the start button led to this offer and not into a match. Using
  // the stored one turns 0/3 into 1/3.
  Tap("SituationTicketUsePopupUI/btn");
  EXPECT_FALSE(Shows("btnGameStartMask"));
  EXPECT_TRUE(player.Sees("1/3"));

  Tap("btnRewardInfo");
  EXPECT_TRUE(player.Sees("90%"));
  player.Back();
  Tap("btnDayInfo");
  EXPECT_EQ(player.Texts("SituationDayPopUpUI").size(), 23);
  player.Back();

  // Noon plus twelve hours is the next day. The new drill has the player on the away side, and the
  // tickets are back at three, not added to the one left.
  LetPass(TimeSpan::FromHours(12));
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Strikeout Clinic"));
  EXPECT_TRUE(player.Sees("3/3"));
  EXPECT_TRUE(Shows("awayMe"));
  EXPECT_EQ(TimesHeard(Kind::SituationTrainingInfoGet), 1);
  player.Back();
  RunSeconds(1);
  EXPECT_EQ(Lobby().currentPage, Page::GameMode);
  LetPass(TimeSpan::FromDays(1));
  RunSeconds(1);
  EXPECT_EQ(TimesHeard(Kind::SituationTrainingInfoGet), 1) << "The tile counts down only without a ticket.";
}

TEST_F(DailyDrillsTest, ADrillThatIsOverLeadsToTheTitleAlsoByTheBackKey) {
  OpenPage();
  server->faults.Add({.trouble = Trouble::BadResult,
                      .kind = Kind::SituationTrainingStart,
                      .result = Zez::Result::SituationTrainingNeedToRefresh});
  Tap("btnGameStart");
  EXPECT_TRUE(player.Sees("A new drill has begun. Please open Daily Drills again."))
      << testing::PrintToString(player.Texts());
  // The page's drill is outdated, so closing the message by the back key must not leave the player
  // there.
  player.Back();
  RunSeconds(2);
  EXPECT_EQ(ControllerManager::Instance()->currentState, GameState::Title);
}

TEST_F(DailyDrillsTest, AClearOnTheNextDayOpensNoneOfItsTeams) {
  OpenPage();
  Tap("btnGameStart");
  AwaitMatch();
  // The day changes in the middle of the match and the drills are renewed before the winning hit.
  // The end is still reported, but team 1 of the new drill stays locked, though the same hit opens
  // it within one day.
  app.clock.utc += TimeSpan::FromHours(12);
  Drills::Renew({});
  Settle();
  Stage::BatBall(90, 35, 48);
  Stage::RunToNextTurn();
  RunSeconds(1);
  EXPECT_EQ(TimesHeard(Kind::SituationTrainingEnd), 1);
  EXPECT_TRUE(User().situationTrainingData->teams[1]->info->IsLocked);
}

TEST_F(DailyDrillsTest, ATeamThatCannotPitchIsNotPlayed) {
  OpenPage();
  // Only the phone's copy is emptied. The start must then end in a message with the lobby still
  // there.
  User().situationTrainingData->teams[0]->info->Players = {};
  Tap("btnGameStart");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Something went wrong. Please try again."));
  EXPECT_TRUE(LobbyController::Instance());
}

TEST_F(DailyDrillsTest, AClearGathersThePiecesOfEachPositionAndPassesOverWhatIsUnknown) {
  // No match has been played here, so the items, the drill's row and the tickets that the screen
  // shows are all set by hand.
  const auto mailed = New<Zez::MailItem>();
  mailed->Item = New<Zez::Item>(ItemType::StarPiece, CentreFieldPiece, 2);
  *StModeRule::trainingTable = Tables().situationTrainingTable.GetData(12);
  // With no ticket left, the tap on retry below must send no start.
  User().situationTrainingData->TicketCount = 0;
  Open<SituationTrainingClear>()->SetClearResult(
      {New<Zez::Item>(ItemType::StarPiece, CentreFieldPiece + 4, 1),
       New<Zez::Item>(ItemType::StarPiece, FirstBasePiece + 1, 1), New<Zez::Item>(ItemType::StarPiece, 9999, 1),
       New<Zez::Item>(ItemType::Gold, 0, 200)},
      {New<Zez::MailItem>(), mailed});
  RunSeconds(1.5f);
  // Gold comes first, though it is listed last. Then each position's pieces follow with their step
  // and count: 1131 from the mail gives 1 and x2, 1135 gives 5 and x1, and 1107, one above the
  // first baseman's 1106, gives 2 and x1. The unknown 9999 and the mail without an item leave
  // nothing.
  EXPECT_THAT(player.Texts("rewardGrid"), testing::ElementsAre("x200", "1", "x2", "5", "x1", "2", "x1"));
  EXPECT_THAT(player.Texts("difficultObjs"), testing::ElementsAre("Normal"));
  EXPECT_TRUE(player.Sees("0/3"));
  player.TapOver("btn_Retry");
  Settle();
  EXPECT_EQ(TimesHeard(Kind::SituationTrainingStart), 0);
}

}  // namespace
