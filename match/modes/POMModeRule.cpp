#include "match/modes/POMModeRule.h"

#include "app/common/ComesLater.h"
#include "app/requests/Quintaro2WebClient.h"
#include "match/control/InGameController.h"
#include "match/modes/StagedMatch.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/PomMessages.h"

namespace {

UserPieceOfMemoryData& Scrapbook() { return *UserData::Instance()->pieceOfMemoryData; }

class ResultView_POM : public ReportedResultView {
  // A stage that is cleared by its mission counts, also from behind.
  void Report(Action<> failed) override {
    const HomeAway mine = Game().m_data.m_myHomeAway;
    resultData = Scrapbook().POMEndDataSet();
    if (Game().m_data.m_winHomeAway != mine && Game().GetHomeAwayWinTeam() != mine) return ShowResult();
    const auto message = New<ZezGame::PomGameClearReq>();
    message->NormalStage = resultData.As<ZezGame::PomNormalStage>();
    message->LastStage = resultData.As<ZezGame::PomLastStage>();
    Quintaro2WebClient::Request(message, true, {this, &ResultView_POM::RcvPomGameClear}, failed);
  }

  void RcvPomGameClear(Ref<ZezGame::PomGameClearRes> answer) {
    Scrapbook().SetStageData(resultData);
    UserData::Instance()->RewardGet(answer->Reward, true);
    ShowResult();
  }

  Ref<ZezGame::PomStage> resultData;
};

}  // namespace

void POMModeRule::POMModeDataSetting(const Ref<BattleTeamData>& opponent) {
  const QuintaroTable::StageMode& stage = *Scrapbook().selectedStage;
  Game().GameMode = GameMode::Pom;
  SetStagedMatch({.stadium = stage.StadiumResourceId,
                  .mySide = stage.UserRole == E_ROLE::FIRSTATTACK ? HomeAway::Away : HomeAway::Home,
                  .isBottom = stage.UserRole == E_ROLE::LASTATTACK,
                  .scoreAway = stage.ScoreAway,
                  .scoreHome = stage.ScoreHome,
                  .outs = stage.OutCount,
                  .batter = stage.BatterOrder - 1,
                  .first = stage.Runner1B,
                  .second = stage.Runner2B,
                  .third = stage.Runner3B},
                 opponent);
  Scrapbook().pomInGame.Init(Scrapbook().selectedStage);
  Scrapbook().SetStartingPitcher(Game().GetMyTeam()->currentPitcherId);
}

POMModeRule::POMModeRule() : SingleModeRule(Scrapbook().selectedStage->BotDifficulty) {}

Ref<InGameStateBase> POMModeRule::GetResultView() { return New<ResultView_POM>(); }

bool POMModeRule::GameEndCheck(E_GAMEENDTYPE endType) {
  // The end of the play asks once more, and must not overturn a mission by the score.
  if (isDecided) return endType == E_GAMEENDTYPE::BASIC_ROTATION;
  switch (endType) {
    case E_GAMEENDTYPE::BASIC_SCORE:
      return Scrapbook().selectedStage->UserRole == E_ROLE::LASTALL && Game().IsEndGameAddScore() &&
             End(Game().GetHomeAwayWinTeam());
    case E_GAMEENDTYPE::BASIC_ROTATION: return CheckEndOfHalf();
    case E_GAMEENDTYPE::ST_GETSCORE: return Scrapbook().MainMissionClearCheck() && End(Game().m_data.m_myHomeAway);
    default: return false;
  }
}

bool POMModeRule::CheckEndOfHalf() {
  const GameManager& game = Game();
  const HomeAway mine = game.m_data.m_myHomeAway, byScore = game.GetHomeAwayWinTeam();
  const E_ROLE role = Scrapbook().selectedStage->UserRole;
  if (role == E_ROLE::FIRSTATTACK) return End(Scrapbook().MainMissionClearCheck() ? mine : OtherSide(mine));
  if (role == E_ROLE::LASTALL && game.GetTeamScore(HomeAway::Away) >= game.MAX_SCORE) return End(HomeAway::Away);
  if (!game.IsEndGameRotation(game.m_data.m_rotationCount + 1)) return false;
  return End(role == E_ROLE::LASTALL && byScore == HomeAway::None ? OtherSide(mine) : byScore);
}

bool POMModeRule::End(HomeAway winner) {
  winHomeAway = winner;
  return isDecided = true;
}

void POMModeRule::SetGameEnd() {
  Game().m_data.m_winHomeAway = winHomeAway;
  InGame().SetState(InGameController::State::GameResult);
}

void POMModeRule::AskToGiveUp() { ComesLater(); }
