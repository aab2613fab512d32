/*
 * Plays the club's co-op event from its page through a match to the result, and follows the page,
 * ranking and prize as the event's week goes by. The client and the local server share one
 * simulated clock: LetPass moves it to the week or hour a test needs, after which the page is
 * opened again to fetch the new state. OnServer acts behind the client's back, so a test can make
 * the two disagree. Matches are either played by a simulated person or ended at once where just
 * the result matters.
 */
#include "localserver/features/club/Club.h"
#include "match/control/InGameController.h"
#include "match/rules/InGameRule.h"
#include "model/cards/UserPitcherData.h"
#include "model/match/GameManager.h"
#include "model/team/BattleTeamData.h"
#include "protocol/club/CooperationMessages.h"
#include "samples/club/SampleClub.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/trials/Person.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/PitchTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/coop/ClubCooperationUI.h"

namespace {

// On a Tuesday of the event.
class CoopTest : public RichLobbyTest {
 protected:
  CoopTest() {
    // Moves the clock by the gap to the wanted noon, and does so before the club is joined, so the
    // membership begins inside the event.
    LetPass(DateTime::FromParts(2030, 1, 8, 12) - app.clock.utc);
    JoinSampleClub(*server);
  }

  void OpenPage() {
    Open<ClubCooperationUI>()->ResetUI();
    Settle();
  }
  void StartMatch(int weeksLater, std::string_view rule) {
    // Whole weeks keep the weekday, so the event is still open, while the rule in force changes
    // with the week. The page must name that rule before the match starts.
    LetPass(TimeSpan::FromDays(7 * weeksLater));
    OpenPage();
    EXPECT_TRUE(player.Sees(rule));
    Tap("btn_Start");
    ASSERT_TRUE(RunUntil([] { return bool(InGameController::Instance()); }));
  }
  // Before anything has happened in it.
  void EndMatch() {
    // Waits for the match itself, because some callers arrive here right after tapping the start
    // button.
    ASSERT_TRUE(RunUntil([] { return bool(InGameController::Instance()); }));
    Stage::RunToNextTurn();
    Onlooker::Attend()->excuses = true;
    // Halts what is running before the end is declared, so play can't go on underneath the result.
    InGameController::Instance()->StopAll();
    InGameController::Instance()->Rule->SetGameEnd();
  }
  std::string TextAt(std::string_view name) const { return player.Find<Label>(name)->text; }
};

TEST_F(CoopTest, AMatchIsPlayedFromThePageToItsResultAndBack) {
  OpenPage();
  EXPECT_EQ(TextAt("lb_Ticket"), "3 / 3");
  // These visitors are still guarded by others, and the page says so both when they are chosen and
  // when their check button is tapped. The next tap goes back to a team that can be played.
  Tap(Nth("teams", 2));
  EXPECT_TRUE(player.Sees("They have guarded this field"));
  Tap(Nth("btn_Check", 1));
  EXPECT_TRUE(player.Sees("They have guarded this field"));
  Tap(Nth("teams", 1));
  player.Tap("btn_Start");
  ASSERT_TRUE(RunUntil([] { return bool(InGameController::Instance()); }));
  Stage::RunUntil("the visitors",
                  [] { return InGameController::Instance()->m_state == InGameController::State::TeamPreview; });
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Whirlwind Weasels"));
  Stage::RunUntil("the rules", [] { return GameManager::Instance()->clubCooperationInGame.isAlert; });
  RunSeconds(0.5f);
  EXPECT_TRUE(player.Sees("No bunts"));

  const auto person = Person::Sit(Person::Practised, 5);
  // Plays on until the exit button can be tapped, not merely found, as the result screen is
  // animated.
  Stage::RunUntil("the result", [this] { return bool(player.Find("btnExit")) && player.CanTap("btnExit"); });
  person->object->Destroy();
  const GameManager& match = *GameManager::Instance();
  const HomeAway mine = match.m_data.m_myHomeAway;
  // Each run is worth 20 points. The result shows these alone; the record adds 60 for a win, so
  // three runs in a won match read 60 here and 120 there.
  const int points = 20 * match.GetTeamScore(mine);
  const bool hasWon = match.GetHomeAwayWinTeam() == mine;
  EXPECT_EQ(player.Sees("Victory"), hasWon);
  EXPECT_TRUE(player.Sees(ToText(points)));
  EXPECT_FALSE(player.Find("autoBtn")->IsShown());
  player.Tap("btnExit");
  const auto isBack = [this] {
    if (player.Find("btn_Club") && player.CanTap("btn_Club")) return true;
    // Popups cover the club button on return to the lobby, so they are cleared on every try until
    // it can be tapped.
    UI().ClearPopup();  // The day's news.
    return false;
  };
  ASSERT_TRUE(RunUntil(isBack));

  OpenPage();
  EXPECT_EQ(TextAt("lb_Ticket"), "2 / 3");
  Tap("btn_Record");
  TapText("Ascending");  // Who has the most tries left comes first then.
  EXPECT_TRUE(player.Sees(ToText(points + 60 * hasWon)));
}

TEST_F(CoopTest, AChangedStatIsChangedForBothSides) {
  StartMatch(1, "Velocity -30");
  for (const HomeAway side : BothSides) {
    const auto pitcher = GameManager::Instance()->GetTeam(side)->GetCurrentPitcher();
    // The second reading leaves the rule out: a pitcher at 100 there has to read 70 in the match.
    // Both sides are checked, as the rule isn't a handicap for one of them.
    EXPECT_EQ(pitcher->GetStat(StatusType::BallVelocity),
              pitcher->GetStat(StatusType::BallVelocity, E_STATFLAG::NOSKILL) - 30);
  }
}

TEST_F(CoopTest, BannedPitchesAreLockedAndNoPitcherIsLeftWithHisFastballAlone) {
  // The comma shows that the slider is one of several banned pitches.
  StartMatch(4, "Slider, ");
  const auto isAllowed = [](const auto& ball) { return GameManager::Instance()->AllowsPitch(*ball); };
  EXPECT_FALSE(isAllowed(Tables().pitchingBallTable[+PitchingBallType::Slider]));
  // Goes through every pitcher of the table, because a ban that is harmless for one may take
  // nearly all the pitches of another. Two must remain, or the batter would know what is coming.
  for (const auto& row : Tables().pitcherBasicTable.All()) {
    const auto card = UserPlayerData::Of(PlayerType::Pitcher, row->PitcherBasicId).As<UserPitcherData>();
    int pitches = 0;
    for (int order = 0; order < card->GetPitchingBallTypeCount(); ++order)
      pitches += isAllowed(Tables().pitchingBallTable[card->GetBallTypeIDFromOrder(order, true)]);
    EXPECT_GT(pitches, 1) << card->name();
  }
}

TEST_F(CoopTest, WhoIsRemovedFromTheClubDuringAMatchFindsTheWayHome) {
  OpenPage();
  player.Tap("btn_Start");
  RunSeconds(1);
  // Happens on the server while the match is loading, so the client plays on as a member and
  // learns of it when the match ends.
  OnServer([](LocalServer::Call& call) { LeaveClub(call, *LocalServer::ClubOf(call), call.account->Suid); });
  EndMatch();
  Settle();
  // Confirms the message that takes the place of a result. This must lead to the lobby, with the
  // club gone from the client's data as well.
  player.Tap("OKBtn");
  ASSERT_TRUE(RunUntil([] { return bool(LobbyController::Instance()); }));
  EXPECT_FALSE(User().myClub);
}

TEST_F(CoopTest, TheResultWearsTheVisitorsDownThroughTheEndOfTheirPhase) {
  server->Instead<ZezGame::ClubCooperationEndResultReq>(
      [](auto&, const auto&, ZezGame::ClubCooperationEndResultRes& answer) {
        // The answer describes the state after the match: phase 3 with 70 of 100 left, and 80 as
        // the full gauge of the phase before.
        answer.Team = New<Zez::ClubCooperationTeam>(Zez::ClubCooperationTeam{
            .TeamId = 1, .PhaseStep = 3, .CurPoint = 70, .CurMaxPoint = 100, .PreMaxPoint = 80});
        answer.ScorePoint = 50;
      });
  OpenPage();
  player.Tap("btn_Start");
  EndMatch();
  ASSERT_TRUE(RunUntil([this] { return bool(player.Find("ClubCooperationResultUI")); }));
  // The screen works backwards from the answer. Of the 50 points, 100 - 70 = 30 fell in phase 3,
  // so the first 20 finished phase 2; it therefore starts at 20/80 and shows the hits as 20 and
  // 30.
  EXPECT_EQ(TextAt("lb_Phase"), "PHASE 2");
  EXPECT_EQ(TextAt("lb_Gauge"), "20/80");
  EXPECT_EQ(TextAt("Hit1/count"), "20");
  EXPECT_EQ(TextAt("Hit2/count"), "30");
  // Gives both hits time to run; the gauge must end on the server's own numbers.
  RunSeconds(5);
  EXPECT_TRUE(player.CanTap("btnExit"));
  EXPECT_EQ(TextAt("lb_Phase"), "PHASE 3");
  EXPECT_EQ(TextAt("lb_Gauge"), "70/100");
}

TEST_F(CoopTest, ThePageKeepsWhatCannotBePlayedFromBeingTapped) {
  OnServer([](LocalServer::Call& call) {
    ZezGame::ClubCooperationEnterReq request;
    request.TeamId = 1;
    request.IsChance = true;
    // Uses two of the three tries, both as a chance against the first team. Its chance mark
    // disappears while the second team keeps its own.
    for (int game = 0; game < 2; ++game) (void)call.Ask(request);
  });
  OpenPage();
  EXPECT_FALSE(Nth("chanceObj", 0)->IsShown());
  EXPECT_TRUE(Nth("chanceObj", 1)->IsShown());
  // Spends the last try while the page is open. The page still offers the start, so the refusal
  // has to come from the server, and opening the page again then shows the button as off.
  OnServer([](LocalServer::Call& call) {
    ZezGame::ClubCooperationEnterReq request;
    request.TeamId = 2;
    (void)call.Ask(request);
  });
  Tap("btn_Start");
  EXPECT_TRUE(player.Sees("You have no Co-op tries left today."));
  Tap("OKBtn");
  player.Back();
  OpenPage();
  EXPECT_EQ(TextAt("lb_Ticket"), "0 / 3");
  EXPECT_TRUE(player.Find("startOff")->IsShown());
}

TEST_F(CoopTest, ThePageFollowsTheEventThroughItsWeekAndHandsOverThePrize) {
  // Gives the club a finished match with a score, without which there would be no place and no
  // prize later on.
  OnServer([](LocalServer::Call& call) {
    ZezGame::ClubCooperationEnterReq enter;
    enter.TeamId = 1;
    (void)call.Ask(enter);
    ZezGame::ClubCooperationEndResultReq end;
    end.TeamId = 1;
    end.MyScore = 5;
    (void)call.Ask(end);
  });
  // Half a minute before play closes for the week. The page is open as the hour passes and must
  // change by itself.
  LetPass(DateTime::FromParts(2030, 1, 13, 22, 59, 30) - app.clock.utc);
  OpenPage();
  EXPECT_TRUE(player.CanTap("btn_Start"));
  RunSeconds(32);
  Settle();
  EXPECT_TRUE(player.Sees("Counting the results. This takes about 60 min."));
  EXPECT_TRUE(player.Sees("Scrapyard Sluggers"));
  EXPECT_TRUE(player.Find("rankOff")->IsShown());
  // Counting lasts an hour, and the page must not keep asking the server meanwhile: a further
  // minute adds no request.
  const int asked = TimesHeard(ZezGame::ProtocolId::ClubCooperationInfo);
  RunSeconds(60);
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::ClubCooperationInfo), asked);

  player.Back();
  // Just past the end of the counting, so opening the page brings the prize. It is offered once
  // and is gone after OK.
  LetPass(DateTime::FromParts(2030, 1, 14, 0, 10) - app.clock.utc);
  OpenPage();
  EXPECT_TRUE(player.Sees("in Co-op!"));
  Tap("btn_OK");
  EXPECT_FALSE(player.Sees("in Co-op!"));
}

TEST_F(CoopTest, TheRankingShowsTheClubInBothWeeksAndEachClubsPage) {
  OpenPage();
  Tap("btn_Rank");
  EXPECT_TRUE(player.Sees("Owls Nest"));
  EXPECT_TRUE(player.Sees("CPU "));
  // Taps the reward pictures inside a line and not its name, as they might otherwise swallow the
  // tap.
  Tap(player.Find("reuseView")->FindBelow("rewardItems"));
  EXPECT_TRUE(player.Find("ClubDetailPopupUI")) << "all of a line leads to its club";
  player.Back();
  // Last Week comes twice to cover a tap on the tab that is already open: it asks the server
  // again, just as a change of week does.
  for (const char* week : {"Last Week", "Last Week", "This Week"}) {
    // Forgets earlier requests, so the count of 1 belongs to this tap.
    requests.clear();
    TapText(week);
    EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::ClubCooperationRank), 1) << "shown already or not";
    EXPECT_TRUE(player.Sees("CPU "));
  }
  Tap("btn_Reward");
  EXPECT_TRUE(player.Sees("500"));
}

}  // namespace
