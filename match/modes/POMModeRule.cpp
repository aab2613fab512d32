#include "match/modes/POMModeRule.h"

#include "app/common/Rewards.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/Open.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/modes/StagedMatch.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/PomMessages.h"
#include "ui/scrapbook/PieceOfMemoryClear.h"
#include "ui/scrapbook/PieceOfMemoryGiveup.h"
#include "ui/scrapbook/PieceOfMemoryResult.h"
#include "ui/scrapbook/Stages.h"

namespace {

class ResultView_POM : public ResultView {
  void Start() override {
    const HomeAway mine = Game().m_data.m_myHomeAway;
    isClear = Game().m_data.m_winHomeAway == mine;
    Open<PieceOfMemoryClear>({.layer = UIPanelName::Default})->SetResult(isClear);
    ClearField();

    before = Scrapbook().GetStageData(Scrapbook().selectedStage->StageModeId);
    waiting = {Scrapbook().firstClearStage, Scrapbook().openStage};
    result = Scrapbook().POMEndDataSet();
    // A stage that is cleared by its mission counts, also from behind.
    if (isClear || Game().GetHomeAwayWinTeam() == mine) {
      Report();
    } else {
      ShowResult({});
    }
  }

  void Report() {
    const auto message = New<ZezGame::PomGameClearReq>();
    message->NormalStage = result.As<ZezGame::PomNormalStage>();
    message->LastStage = result.As<ZezGame::PomLastStage>();
    Quintaro2WebClient::Request(message, true, {this, &ResultView_POM::RcvPomGameClear},
                                {this, &ResultView_POM::OnRefused});
  }

  void RcvPomGameClear(Ref<ZezGame::PomGameClearRes> answer) {
    Scrapbook().SetStageData(result);
    UserData::Instance()->RewardGet(answer->Reward, true);
    ShowResult(answer->Reward);
  }

  // What was not kept is not shown, nor played in the chapter.
  void OnRefused() {
    result = before;
    std::tie(Scrapbook().firstClearStage, Scrapbook().openStage) = waiting;
    ShowResult({});
  }

  // A lost connection may have led to the title meanwhile.
  void ShowResult(const Ref<Zez::RewardData>& reward) {
    if (InGameController::Instance()) InGame().Start(Co_ShowResult(reward));
  }

  Sequence Co_ShowResult(Ref<Zez::RewardData> reward) {
    co_await Seconds(1);
    const List<bool> held = before ? before->Stars : List<bool>::OfSize(3);
    const bool isRewardGet = result && CountStars(result) > CountStars(before);
    Open<PieceOfMemoryResult>({.back = BackKeyAction::None})->SetResult(result, isClear, isRewardGet, held);
    Common::CreateGetMailItemUI(reward);
  }

  bool isClear = false;
  Ref<ZezGame::PomStage> before, result;
  std::pair<Row<QuintaroTable::StageMode>, Row<QuintaroTable::StageMode>> waiting;  // To be played in the chapters.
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

std::vector<Action<>> POMModeRule::GetLoadActions() {
  std::vector<Action<>> actions = SingleModeRule::GetLoadActions();
  actions.push_back({Nobody, [] { Hud().POMUILoad(); }});
  return actions;
}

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
  Hud().POMMissionShow(true);
  InGame().SetState(InGameController::State::GameResult);
}

void POMModeRule::AskToGiveUp() { Open<PieceOfMemoryGiveup>(); }
