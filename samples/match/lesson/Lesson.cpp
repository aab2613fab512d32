#include "engine/scene/Sample.h"
#include "localserver/rules/ComputerTeam.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/modes/LessonRule.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/ModeTeams.h"
#include "samples/Stage.h"
#include "samples/match/hud/HudStage.h"
#include "samples/match/lesson/LessonStage.h"
#include "tables/TableManager.h"
#include "tables/modes/LessonTables.h"

namespace {

void AwaitBoards() {
  Stage::RunUntil("the boards", [] { return InGame().m_state == InGameController::State::SimulationView; });
}

}  // namespace

void Stage::SetUpLesson(const QuintaroTable::LessonTeam& team, int battingOrder) {
  const Ref<UserDeckInfo> deck = UserData::Instance()->team->GetCurrentDeck();
  MyLessonData& lesson = *UserData::Instance()->myLessonData;
  lesson.data->SelectedBatterBasicId = deck->battingOrder[battingOrder];
  lesson.data->SelectedBatterPositionType =
      Zez::PositionType(+deck->GetDefenceFromHitterID(deck->battingOrder[battingOrder]));
  lesson.selectLessonBasicId = team.LessonBasicId;
  lesson.SelectTeamId = team.LessonTeamId;
  lesson.PlayRecordInit();

  const auto opponent = New<Zez::LessonTeamData>();
  opponent->LessonTeamId = team.LessonTeamId;
  opponent->Players = LocalServer::RosterOf<Zez::LessonPlayerData>(
      *LocalServer::ComputerTeam(team.BotOvr, LocalServer::Dice::For("Lesson", team.LessonTeamId)));
  LessonRule::LessonModeSetting(MyLessonTeamData::Of(opponent));
}

void Stage::EnterLesson(int battingOrder) {
  SetUpLesson(*Tables().lessonTeamTable.All()[0], battingOrder);
  EnterPreparedMatch();
  AwaitBoards();
}

void Stage::LeaveBoards() {
  AwaitBoards();
  InGame().SetState(InGameController::State::None);
}

// To be played by hand: the third batter's turns.
SAMPLE(LessonMatch) {
  Stage::StartInLobby();
  Stage::EnterLesson(2);
}

SAMPLE(LessonPlayBall) {
  Stage::StartInLobby();
  Stage::EnterLesson(2);
  HoldAfter(0.7f);
}

SAMPLE(SimulationUI) {
  Stage::StartInLobby();
  Stage::EnterLesson(2);
  Stage::RunUntil("the fourth", [] { return Game().m_data.m_rotationCount == 7 && Game().m_data.m_outCount == 1; });
  HoldAfter(0.1f);
}

SAMPLE(LessonResult) {
  Stage::StartInLobby();
  Stage::EnterLesson(2);
  Game().m_data.m_score = {0, 1, 0, 0, 2, 0, 0, 0, 0, 0, 3, 1};
  Game().m_data.m_rotationCount = 17;
  Game().m_data.m_winHomeAway = HomeAway::Away;
  InGame().SetState(InGameController::State::GameResult);
  HoldAfter(1.5f);
}

SAMPLE(LessonScore) {
  Stage::StartInLobby();
  Stage::EnterLesson(0);
  Stage::RunToNextTurn();
  Game().AddScore(1);
  Hud().TootaHide();
  DefenceHud().ShowScore(0, 0, 2);
  HoldAfter(1);
}
