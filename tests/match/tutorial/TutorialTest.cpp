// The tutorial match and the practice match, from the lobby and back. A new player's own way is in FirstDayTest.
#include "app/lobby/EnterMatch.h"
#include "app/scenes/LoadingManager.h"
#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Service.h"
#include "localserver/features/player/FirstSteps.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/tutorial/TutorialRule.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/trials/Person.h"
#include "tests/support/LobbyTest.h"
#include "tests/support/LongRun.h"

using ZezGame::ProtocolId;

namespace {

// Drives whole matches by tapping buttons and batting balls, and judges them by the records
// gathered in turns. Most waits go through Await, which names what it waits for.
class TutorialTest : public LobbyTest {
 protected:
  TutorialTest() {
    Onlooker::Attend()->turnEnded.Add({Nobody, [this](const TurnRecord& turn) {
                                         // A pick-off ends a turn without a pitch. It is left out
                                         // here so that the size of the list is the number of
                                         // pitches.
                                         if (turn.isThrown) turns.push_back(turn);
                                       }});
  }

  static void Await(std::string_view what, const std::function<bool()>& done) { Stage::RunUntil(what, done); }
  void AwaitButton(const char* path) {
    Ref<SceneObject> button;
    // The button is searched for until it exists and is then kept, and it must be both shown and
    // open to a tap. A button that is hidden for a while is therefore simply waited for.
    Await(path, [&] { return (button || (button = player.Find(path))) && button->IsShown() && player.CanTap(button); });
  }
  void Tap(const char* path) {
    AwaitButton(path);
    RunSeconds(0.3f);
    player.Tap(path);
  }
  void AwaitHome() {
    Await("the lobby", [] { return LobbyController::Instance() && Lobby().fadeInCallbackFlag; });
    EXPECT_EQ(Lobby().currentPage, LobbyController::Page::Home);
    EXPECT_EQ(app.clock.timeScale, 1);
  }

  // Up to the first turn, behind the batting film.
  void Enter() {
    // Tests that enter several matches in a loop count from zero in each, as with turns.size() ==
    // 3.
    turns.clear();
    // The tutorial's data must be in place before the match is entered, since the next call starts
    // the match that was prepared.
    TutorialRule::TutorialDataSetting();
    Stage::EnterPreparedMatch();
    Tap("TutorialVideoPop/btn_Ok");
  }
  void AwaitPitchingFilm() {
    // A result also ends the wait, so a match that stops after the first half fails at the title
    // below and does not run into the time limit.
    Await("the second half", [] { return UI().GetPopupCount() > 0 || InGame().m_state == State::GameResult; });
    EXPECT_TRUE(player.Sees("How to Pitch"));
  }
  static std::vector<std::string> Reported() {
    std::vector<std::string> events;
    // Each report becomes one line with spaces between its parts, such as "fi_tutorial_completion
    // fi_success=yes", which the tests can compare as plain text.
    for (const Phone::Details& report : Phone::Asked("Reports.Analytics")) events.push_back(Join(report, " "));
    return events;
  }

  using State = InGameController::State;
  std::vector<TurnRecord> turns;  // Without the pick-offs.
};

TEST_F(TutorialTest, TheFirstThreeContactsAreTwoHitsAndAHomeRunAndThePitchingLessonFollows) {
  for (int seed : Runs(2, 300)) {
    // A failure names its seed, with which the same match can be played again.
    SCOPED_TRACE(seed);
    Stage::EnterSeeded(seed, [this] { Enter(); });
    for (int contact = 0; contact < 3; ++contact) Stage::BatBall(20, 60, 10);  // However feeble and foul.
    Await("the third play's end", [&] { return turns.size() == 3; });
    for (const TurnRecord& turn : turns) {
      SCOPED_TRACE(Format("the ball at {0} degrees", turn.angleX));
      EXPECT_GE(turn.basesOfHit, 1);
      // Now and then a runner is thrown out who goes on after a fumble.
      EXPECT_LE(turn.Outs(), turn.isDropped ? 1 : 0);
    }
    // The home run is the third contact, and it brings the away side to the cap on runs. That
    // alone ends the half, without three outs.
    EXPECT_EQ(turns[2].fence, FENCERELSULT::HomeRun);
    EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), Game().MAX_SCORE) << "So it is the cap that changes the sides";
    AwaitPitchingFilm();
  }
}

// Each wins, and each hits well on the way.
TEST_F(TutorialTest, WhoeverBatsWinsWithCleanHitsOfHisOwn) {
  constexpr float Never = 1000;
  const struct {
    const char* person;
    // The times are compared with the seconds since release. A first tap at -1 is due at once, and
    // the next ones at -0.85, -0.7 and so on are overdue as well, so they follow on successive
    // checks until the schedule has caught up. With Never as the interval there is one tap for a
    // pitch, and with Never as the first tap there is none.
    float firstTap, tapsEvery;  // Seconds after the pitcher's release, in real time.
    float longestHalf;
  } cases[] = {{"taps at once and all the time", -1, 0.15f, 75},
               {"taps late", 2.5f, Never, 75},
               {"only looks on", Never, Never, 100}};
  for (const auto& one : cases) {
    SCOPED_TRACE(one.person);
    Enter();
    const TimeSpan start = app.clock.realTime;
    float next = one.firstTap;
    bool wasInTheAir = false;
    TimeSpan release;
    Await("the pitching film", [&] {
      const bool isInTheAir = Defence().m_pitchingBallShow;
      // The ball's appearance marks the release, and the schedule of taps starts afresh with each
      // pitch. Without the memory of the last check, release would move along with the clock and
      // the later taps would not fall due.
      if (isInTheAir && !wasInTheAir) {
        release = app.clock.realTime;
        next = one.firstTap;
      }
      wasInTheAir = isInTheAir;
      if (isInTheAir && (app.clock.realTime - release).TotalSeconds() > next) {
        player.TapAt(Display::Current().Size() * Vec2{0.4f, 0.4f});
        next += one.tapsEvery;
      }
      return UI().GetPopupCount() > 0;
    });
    // Real time is what the player sits through, including any stretch in which the tutorial slows
    // or stops the game clock.
    EXPECT_LT((app.clock.realTime - start).TotalSeconds(), one.longestHalf);
    ASSERT_THAT(turns, SizeIs(3));
    for (const TurnRecord& turn : turns) {
      EXPECT_GE(turn.basesOfHit, 1);
      EXPECT_EQ(turn.timing, SwingTiming::Good);
      EXPECT_NE(turn.contact, HitSpot::Good) << "it is better than that";
    }
    Tap("TutorialVideoPop/btn_Ok");
    Tap("Btn1");  // Only the first pitch waits for him.
    Await("the result", [] { return InGame().m_state == State::GameResult; });
    EXPECT_EQ(Game().m_data.m_winHomeAway, HomeAway::Away);
    // The next person's match is entered from the lobby, so this one has to be left completely
    // first.
    AwaitHome();
  }
}

TEST_F(TutorialTest, APickOffInThePlaceOfAPitchTakesNoHelpAway) {
  // Replaces the whole table, with the given percentage in the row that decides on a pick-off. At
  // 100 the pitcher throws to a base, and at 0 he goes back to pitching.
  const auto givenChance = [](int percent) {
    GivenTable("GameModifierAi", Format("Gmai,SingleValue\nAiCheckProbability1,1\nAiCheckProbability3,{0}\n", percent));
  };
  Enter();
  givenChance(100);
  Await("a pick-off", [] { return Defence().m_status == DefenceManager::Status::PickOff; });
  EXPECT_FALSE(player.Find("TutorialHitTimming/holdObj")->IsShown()) << "there is no pitch to wait for";
  givenChance(0);
  // The pick-off is not in the list, so the first record is the first real pitch, and it must
  // still get the well-timed hit that the tutorial gives.
  Await("the play", [&] { return !turns.empty(); });
  EXPECT_GE(turns[0].basesOfHit, 1);
  EXPECT_EQ(turns[0].timing, SwingTiming::Good);
}

TEST_F(TutorialTest, TheFourthContactIsTheUsersOwn) {
  Enter();
  // Three helped contacts reach the usual cap and would end the half. With a cap of 100 a fourth
  // batter comes up.
  Game().MAX_SCORE = 100;
  for (int contact = 0; contact < 4; ++contact) Stage::BatBall(90, 70, 20);
  Await("the fourth play's end", [&] { return turns.size() == 4; });
  // The angle of 70 comes through as it was given, whereas the contacts before it are replaced by
  // the tutorial's own hits.
  EXPECT_EQ(turns[3].angleY, 70);
}

TEST_F(TutorialTest, TheComputerSwingsByItsScriptAndThenNoMore) {
  Enter();
  AwaitPitchingFilm();
  Tap("TutorialVideoPop/btn_Ok");
  // The batting half has left its turns in the list. From here on it holds only what the user
  // throws.
  turns.clear();
  RunSeconds(15);
  EXPECT_THAT(turns, IsEmpty()) << "his first pitch has no countdown";
  // With outs to spare the half lasts to the end of the script.
  Onlooker::Attend()->excuses = true;
  // From -1 it takes four outs to reach three, so the ground out and the fly out of the script
  // leave room for the remaining pitches.
  Game().m_data.m_outCount = -1;
  Person::Sit(Person::Practised, 1);
  // A match that is over too soon ends the wait as well, and the comparison below then shows which
  // swings there were.
  Await("seven pitches", [&] { return turns.size() == 7 || InGame().m_state == State::GameResult; });

  std::vector<std::string> swings;
  for (const TurnRecord& turn : turns) {
    // The first condition that fits decides, so the order matters: a foul is called a foul
    // whatever became of the ball, and an out counts as a ground out only after the fly outs are
    // taken away.
    swings.push_back(!turn.isSwungAt    ? "take"
                     : !turn.IsBatted() ? "miss"
                     : turn.isFoul      ? "foul"
                     : turn.isFlyOut    ? "fly out"
                     : turn.Outs() > 0  ? "ground out"
                                        : "hit");
  }
  EXPECT_THAT(swings, ElementsAre("take", "miss", "ground out", "miss", "foul", "fly out", "take"));
}

TEST_F(TutorialTest, TheOptionsReplayItWithTheFilmsOnCallAndAWayOut) {
  Tap("btn_Option");
  RunSeconds(0.5f);
  player.TapText("Support");
  Tap("btn_Tutorial");
  Await("the film", [&] { return InGameController::Instance() && UI().GetPopupCount() > 0; });
  RunSeconds(0.5f);
  player.Tap("TutorialVideoPop/btn_Ok");

  Tap("btn_Video");
  RunSeconds(0.5f);
  EXPECT_TRUE(player.Sees("How to Bat"));
  player.Back();

  // Neither a no nor the back key leaves, and the pitch waits for the answer.
  for (bool byKey : {false, true}) {
    Tap("btn_Skip");
    RunSeconds(20);
    EXPECT_THAT(turns, IsEmpty());
    if (byKey) {
      player.Back();
    } else {
      player.Tap("CancelBtn");
    }
    // Either way of saying no must set the clock going again, or the pitch that waited would not
    // come.
    EXPECT_EQ(app.clock.timeScale, 1);
  }

  Stage::BatBall(90, 10, 30);
  Await("the play", [] { return InGame().m_state == State::DefenseView; });
  EXPECT_FALSE(player.Find("btn_Skip")->IsShown());
  EXPECT_FALSE(player.Find("btn_Video")->IsShown());
  // The button was hidden a moment ago. Tap waits until it is back, which is after the play.
  Tap("btn_Skip");
  Tap("OKBtn");
  AwaitHome();
  // A replay leaves the account alone: the server is told of no step, and no tutorial event is
  // reported.
  EXPECT_EQ(TimesHeard(ProtocolId::TutorialStepChange), 0);
  EXPECT_THAT(Reported(), Each(Not(HasSubstr("tutorial"))));
}

// No first run offers the button today.
TEST_F(TutorialTest, SkippingAFirstRunWouldFinishIt) {
  Enter();
  // This makes the running match a first run in the eyes of the account. The same two taps that
  // left a replay without a trace now send one change of step and two reports.
  User().TutorialStep = 1;
  Tap("btn_Skip");
  Tap("OKBtn");
  AwaitHome();
  EXPECT_EQ(TimesHeard(ProtocolId::TutorialStepChange), 1);
  EXPECT_THAT(Reported(), IsSupersetOf({"fi_tutorial_skip fi_success=yes fi_scenes=away",
                                        "fi_tutorial_completion fi_success=yes"}));
}

TEST_F(TutorialTest, ARefusedReportOfItsEndLeadsHomeAndIsMadeAgainThere) {
  // The server's record is put at the first match, to agree with the step that the client is given
  // below.
  OnServer([](LocalServer::Call& call) {
    call.account->Kept<LocalServer::Tutorial>()->Step = LocalServer::TutorialStage::FirstMatch;
  });
  // Only the first request is refused, so a second one from the lobby can succeed.
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ProtocolId::TutorialStepChange, .times = 1});
  Enter();
  User().TutorialStep = 1;
  InGame().Rule->SetGameEnd();
  AwaitHome();
  // The choice of a representative comes after the tutorial. Its appearance and step 2 show that
  // the repeated report went through.
  AwaitButton("TutorialRepresentativePickUI/btn_Select");
  EXPECT_EQ(User().TutorialStep, 2);
}

TEST_F(TutorialTest, APracticeMatchPlaysItselfToAResultAndCountsForNothing) {
  // The pitches left to the first starter would drop if the match counted, so they are read before
  // it and compared after it.
  const auto stamina = [] { return User().team->CurrentStartPitcherFromOrder(0)->pitchAbleCount; };
  const int before = stamina();
  Lobby().ChangePage(LobbyController::Page::GameMode);
  Tap("btn_Single");
  // This is the last tap of the match. From here it has to reach its result with no one at the
  // controls.
  Tap("autoBtn");
  EXPECT_EQ(Game().GetOpponentTeam()->nickname, "CPU");
  Await("the result", [] { return InGame().m_state == State::GameResult; });
  RunSeconds(1.5f);
  EXPECT_THAT(player.Texts("GameResult"), IsSupersetOf({"Otters", "CPU"}));
  AwaitHome();
  EXPECT_EQ(User().record->GameCount(), 0);
  EXPECT_EQ(stamina(), before);
}

}  // namespace
