#include "samples/match/MatchStage.h"

#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/Onlooker.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

bool Stage::IsTurnOpen() {
  const Ref<InGameStateBase> state = InGame().InGameState();
  if (const auto batting = state.As<BatterView>()) return batting->state == BatterView::ViewState::TurnStart_End;
  const auto pitching = state.As<PitcherView>();
  return pitching && pitching->state == PitcherView::ViewState::Ready;
}

void Stage::EnterMatch(const MatchSetUp& setUp) {
  UserData& user = *UserData::Instance();
  if (user.team->batters.empty()) user.LocalUserDataSet();
  const Ref<BattleTeamData> mine = BattleTeamData::Of(user), other = BattleTeamData::Of(user);
  other->TestInit(2);
  other->nickname = "CPU";
  if (setUp.prepare) setUp.prepare(*mine, *other);

  GameManager& game = Game();
  game.GameMode = setUp.mode;
  game.m_data.m_currentStadium = Tables().stadiumResourceTable.Get(setUp.stadium);
  game.SetLastInning(setUp.mySide, mine, other);
  game.SetRunners(setUp.first, setUp.second, setUp.third);
  game.m_data.m_outCount = setUp.outs;
  EnterPreparedMatch();

  game.difficulty_AI = setUp.difficulty;
  InGame().AIManager->Init();
  InGame().UserAutoClk = setUp.autoPlay;
}

void Stage::EnterPreparedMatch() {
  Onlooker::Attend();
  const Ref<InGameController> before = InGameController::Instance();
  ControllerManager::Instance()->ChangeState(GameState::InGame, true);
  RunUntil("the loading", [&] {
    const Ref<InGameController>& scene = InGameController::Instance();
    return scene && scene != before && !LoadingManager::Instance()->IsLoading();
  });
}

void Stage::EnterSeeded(uint64_t seed, const std::function<void()>& enter) {
  App& app = App::Current();
  // What an earlier match has left of a fixed step would decide in which frame the first turn opens.
  app.clock.timeScale = 1;
  app.Frame(Clock::FixedStep - (app.clock.gameTime - Clock::FixedStep * app.clock.fixedStep));
  app.random = Random(seed);
  enter();
  app.Frame();  // Without it, every seed that has been noted would play another match.
  // The first match of an App draws more while it loads than those after it.
  app.random = Random(seed);
  InGameRandom::InitRandom(seed);
  Game().InitRandomValue({});
}

void Stage::RunUntil(std::string_view what, const std::function<bool()>& done, TimeSpan frame) {
  constexpr float SecondsOfPatience = 900;
  App& app = App::Current();
  for (const TimeSpan limit = app.clock.realTime + Clock::Span(SecondsOfPatience); !done(); app.Frame(frame)) {
    if (app.clock.realTime > limit) Fail(Format("The match waits in vain for {0}", what));
  }
  (*Samples::startedUp)();
}

void Stage::RunToNextTurn(TimeSpan frame) {
  RunUntil(
      "a turn", [] { return IsTurnOpen() || InGame().m_state == InGameController::State::GameResult; }, frame);
}

void Stage::TakePitch(bool isStrike) {
  RunToNextTurn();
  // As a mere stand-in the computer pitches, but never picks off.
  std::swap(Game().IsAiPlay, Game().IsBotPlay);
  RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
  std::swap(Game().IsAiPlay, Game().IsBotPlay);
  ThePitch().pitchingArrive.arrivePos = {isStrike ? 0 : 0.45f, 0.75f, 0};
  RunUntil("the call", [] { return ThePitch().CatcherBall; });
}

void Stage::BatBall(int angleX, int angleY, float speed, TimeSpan frame) {
  constexpr float NearThePlate = 3;  // Metres: the computer has not yet decided on a swing of its own.
  RunToNextTurn(frame);
  const bool wasAuto = InGame().UserAutoClk;
  if (Game().IsMyDefence()) InGame().UserAutoClk = Game().IsUserAutoPlay = true;
  RunUntil(
      "the pitch", [] { return Defence().m_pitchingBallShow && InGame().pitchingBall->BallZ() < NearThePlate; }, frame);
  InGame().UserAutoClk = wasAuto;

  SwingModel& swing = TheSwing();
  swing.isSwing = swing.initSwing = swing.isAiCheck = true;
  swing.hitSpot = HitSpot::Good;
  swing.swingTiming = SwingTiming::Good;
  swing.resultX = angleX;
  swing.resultY = angleY;
  swing.resultV = speed;
  swing.startPos = {0, 0.75f, 0.5f};
  InGame().Rule->HitBall();
}
