#include "engine/base/Format.h"
#include "engine/widgets/Sprite.h"
#include "match/fielding/Fielder.h"
#include "match/lesson/ScoreboardUI.h"
#include "match/lesson/SimulationUI.h"
#include "match/modes/LessonRule.h"
#include "model/account/MyLessonData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "samples/match/lesson/LessonStage.h"
#include "samples/match/trials/Person.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/LobbyTest.h"
#include "tests/support/LongRun.h"
#include "tests/support/MatchTest.h"
#include "ui/lessons/LessonGameEnd.h"

namespace {

using State = InGameController::State;
using LocalServer::Call;

class LessonMatchTest : public RichLobbyTest {
 protected:
  LessonMatchTest() {
    server->Instead<ZezGame::LessonGameEndReq>(
        [this](Call&, const ZezGame::LessonGameEndReq& request, ZezGame::LessonGameEndRes& answer) {
          report = request;
          answer.LessonData = New<Zez::LessonData>();
          answer.CurrentRecord = answer.TotalRecord = request.LessonRecord;
        });
  }

  int Times(Zez::LessonXpGetType what) const { return report.LessonRecord->XpGetCount[what]->Count; }

  ZezGame::LessonGameEndReq report;
};

TEST_F(LessonMatchTest, OnlyTheChosenBattersTurnsArePlayed) {
  int runners = 0;
  for (int seed : ::Runs(2, 200)) {
    SCOPED_TRACE(seed);
    Random lot(seed);
    requests.clear();
    Stage::EnterSeeded(seed, [seed] { Stage::EnterLesson(seed % 9); });
    const int batter = User().myLessonData->data->SelectedBatterBasicId;
    Person::Sit(seed % 2 ? Person::Practised : Person::Adventurous(lot), seed);
    int turns = 0;
    for (Stage::RunToNextTurn(); InGame().m_state != State::GameResult; Stage::RunToNextTurn(), ++turns) {
      ASSERT_TRUE(LessonRule::IsLessonBatterUp());
      player.Inspect();
      runners += Runners().Count();
      Stage::RunUntil("the pitch", [] { return !Stage::IsTurnOpen(); });
    }
    EXPECT_GE(turns, 3);
    EXPECT_GE(Game().m_data.m_rotationCount, 16);
    EXPECT_EQ(report.BatterBasicId, batter);
    int outcomes = 0;
    for (const auto& [outcome, line] : report.LessonRecord->GoldGetCount) outcomes += line->Count;
    EXPECT_EQ(outcomes, 1);
    EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::LessonGameEnd), 1);
  }
  EXPECT_GT(runners, 0) << "Nobody came from the boards to his base";

  EXPECT_TRUE(RunUntil([] { return bool(UI().object->GetBelow<LessonGameEnd>()); }));
  RunSeconds(1);
  player.Tap("btnNext");
}

TEST_F(LessonMatchTest, WhatHeDoesOnTheFieldComesBackToTheBoards) {
  Stage::EnterLesson();
  Stage::RunToNextTurn();
  EXPECT_EQ(player.Find<Label>("messageBox/message")->text, "") << "He leads off, and nobody announces him";

  for (int ball = 0; ball < 4; ++ball) Stage::TakePitch(false);
  Stage::RunUntil("the boards", [] { return InGame().m_state == State::SimulationView; });
  EXPECT_THAT(player.Texts("away/Place1"), testing::Contains("BB"));
  EXPECT_TRUE(player.Find("OnFirst")->IsShown());
  EXPECT_FALSE(player.Find("OnSecond")->IsShown());

  RunSeconds(0.2f);
  EXPECT_EQ(player.Find<Sprite>("home/pitcherBar/Lit")->alpha, 1) << "The home side still pitches";
  EXPECT_EQ(player.Find<Sprite>("away/pitcherBar/Lit")->alpha, 0);
}

// The next batter's entrance would flash up between the two.
TEST_F(LessonMatchTest, APlayLeadsStraightToTheBoards) {
  Stage::EnterLesson();
  Stage::BatBall(105, -5, 28);
  const auto isOnTheField = [] { return InGame().m_state == State::DefenseView; };
  ASSERT_TRUE(RunUntil(isOnTheField));
  ASSERT_TRUE(RunUntil(std::not_fn(isOnTheField)));
  EXPECT_EQ(InGame().m_state, State::SimulationView);
}

TEST_F(LessonMatchTest, TheBoardHasRoomForNineInnings) {
  const auto line = [this](std::string_view side) {
    std::string runs;
    for (int inning = 1; inning <= 9; ++inning) {
      const std::string& text = player.Find<Label>(Format("scoreBoard/{0}Runs{1}", side, inning))->text;
      runs += text.empty() ? "." : text;
    }
    return runs;
  };
  Stage::EnterLesson(8);
  EXPECT_EQ(line("Away") + line("Home"), "0.................");

  for (int half = 0; half < 18; ++half) Game().m_data.m_score[half] = half / 2;
  Game().m_data.m_rotationCount = 17;
  const auto board = player.Find<ScoreboardUI>("scoreBoard");
  board->Setting();
  EXPECT_EQ(line("Away") + line("Home"), "012345678012345678");
  ThePlay().m_sceneChangeType = SceneChangeType::AttackRotation;
  board->Setting();
  EXPECT_EQ(line("Away") + line("Home"), "12345678.12345678.");
}

TEST_F(LessonMatchTest, ARefusedReportStillLeadsOn) {
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ZezGame::ProtocolId::LessonGameEnd});
  Stage::EnterLesson();
  RunSeconds(1);  // The scene fades in.
  InGame().Rule->SetGameEnd();
  Settle();
  EXPECT_EQ(InGame().m_state, State::GameResult);
  player.Tap("OKBtn");
  EXPECT_TRUE(RunUntil([] { return bool(UI().object->GetBelow<LessonGameEnd>()); }));
}

TEST_F(LessonMatchTest, TheBatterPlaysWhereHeWasPut) {
  const Ref<UserDeckInfo> deck = User().team->GetCurrentDeck();
  Zez::LessonData& lesson = *User().myLessonData->data;
  User().myLessonData->selectLessonBasicId = 2;
  const int catcher = deck->defencePos[+DefencePosition::C], shortstop = deck->defencePos[+DefencePosition::SS];
  lesson.SelectedBatterBasicId = catcher;
  lesson.SelectedBatterPositionType = Zez::PositionType::SS;
  LessonRule::LessonModeSetting(BattleTeamData::Of(User()));
  EXPECT_EQ(Game().GetMyTeam()->GetCurrentDeck()->defencePos[+DefencePosition::C], shortstop);
  EXPECT_EQ(Game().GetMyTeam()->GetCurrentDeck()->battingOrder, deck->battingOrder);
  EXPECT_EQ(Game().m_data.m_currentStadium->StadiumBasicId, 5);

  // From the bench he takes the shortstop's turns at bat too.
  const int order = deck->GetHitterOrderFromID(shortstop);
  for (const auto& [id, card] : User().team->batters) {
    if (deck->GetHitterOrderFromID(id) < 0) lesson.SelectedBatterBasicId = id;
  }
  LessonRule::LessonModeSetting(BattleTeamData::Of(User()));
  EXPECT_EQ(Game().GetMyTeam()->GetCurrentDeck()->battingOrder[order], lesson.SelectedBatterBasicId);
  EXPECT_EQ(Game().GetMyTeam()->CurrentHitterDefence(DefencePosition::SS)->basicId, lesson.SelectedBatterBasicId);
}

}  // namespace
