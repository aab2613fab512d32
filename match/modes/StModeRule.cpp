#include "match/modes/StModeRule.h"

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Chance.h"
#include "core/ui/Open.h"
#include "engine/device/phone/Reports.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/modes/StagedMatch.h"
#include "match/pitch/PitcherCountdown.h"
#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/SysMessageType.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/SituationTrainingTables.h"
#include "ui/drills/SituationBottom.h"
#include "ui/drills/SituationTrainingClear.h"
#include "ui/drills/SituationTrainingResult.h"

namespace {

const QuintaroTable::SituationTrainingBasic& Drill() { return **StModeRule::trainingBasic; }

int RunsInDrill(HomeAway side) {
  return Game().GetTeamScore(side) - (side == HomeAway::Away ? Drill().ScoreAway : Drill().ScoreHome);
}

enum class Verdict { Open, Cleared, Failed };

Verdict JudgeDrill(E_GAMEENDTYPE moment) {
  using enum E_GAMEENDTYPE;
  const int progress = StModeRule::GetCurrentProgress(), goal = Drill().ClearTypeValue;
  const auto either = [](bool cleared, bool failed) {
    return cleared ? Verdict::Cleared : failed ? Verdict::Failed : Verdict::Open;
  };
  const bool isHalfOver = moment == BASIC_ROTATION;
  switch (ClearType(Drill().ClearType)) {
    case ClearType::ClearType_GetScore: return either(moment == ST_GETSCORE && progress >= goal, isHalfOver);
    case ClearType::ClearType_GetStrikeOut:
      return either(moment == ST_STRIKEOUT && progress >= goal,
                    isHalfOver || (moment == BASIC_SCORE && Game().IsEndGameAddScore()));
    case ClearType::ClearType_ScoreDefence_Zero: return either(isHalfOver, moment == ST_LOSE_NO_SCORE && progress != 0);
    case ClearType::ClearType_ScoreDefence: return either(isHalfOver, moment == ST_LOSE_SCORE && progress > goal);
    default: return Verdict::Open;
  }
}

class ResultView_ST : public ReportedResultView {
  static bool IsClear() { return Game().m_data.m_winHomeAway == Game().m_data.m_myHomeAway; }

  void Report(Action<> failed) override {
    banner = Open<SituationTrainingResult>({.layer = UIPanelName::Default});
    banner->SetResult(IsClear());

    const auto message = New<ZezGame::SituationTrainingEndReq>();
    message->SituationTrainingId = (*StModeRule::trainingTable)->SituationTrainingId;
    message->IsSuccess = IsClear();
    Quintaro2WebClient::Request(message, true, {this, &ResultView_ST::RcvSituationTrainingEnd},
                                {this, [this, failed] { LeaveUnpaid(failed); }});
  }

  // The final score leads back to the drills.
  void LeaveUnpaid(const Action<>& showScore) {
    if (!InGameController::Instance()) return;
    banner->object->Destroy();
    Hud().SituationShow(false);
    *LobbyController::startingPage = LobbyController::Page::SituationTraining;
    showScore();
  }

  void RcvSituationTrainingEnd(Ref<ZezGame::SituationTrainingEndRes> answer) {
    UserData& user = *UserData::Instance();
    SituationTrainingData& drills = *user.situationTrainingData;
    drills.TicketCount = answer->TicketCount;
    user.RewardGet(answer->Reward, true);
    const int difficulty = (*StModeRule::trainingTable)->Difficulty;
    // Another day's teams may have come.
    const bool opensNext = IsClear() && drills.SituationTrainingBasicId == Drill().SituationTrainingBasicId;
    for (const Ref<SituationTrainingTeamData>& team : drills.teams) {
      if (opensNext && team->info->Difficulty == difficulty + 1) team->info->IsLocked = false;
    }
    if (InGameController::Instance()) InGame().Start(Co_Result(answer->Reward));

    const std::string rank = ToText(SysMessageType(user.Class()->ClassNumberId));
    const std::string step = ToText(SysMessageType(+SysMessageType::SituationTraining_Step_1 + difficulty - 1));
    Phone::Reports::Attribution("af_challenge_training", {{"af_class", rank}, {"af_mode", step}});
    Phone::Reports::Analytics("fi_challenge_training", {{"fi_class", rank}, {"fi_mode", step}});
  }

  Sequence Co_Result(Ref<Zez::RewardData> reward) {
    constexpr float BannerSeconds = 3;
    co_await Seconds(BannerSeconds);
    banner->object->Destroy();
    Hud().SituationShow(false);
    if (!IsClear()) co_return void(Open<SituationTrainingFail>({.layer = UIPanelName::Default}));
    Cameras().CameraSet(VirCamType::Effect_STModeResult);
    const auto screen = Open<SituationTrainingClear>({.layer = UIPanelName::Default});
    if (reward) {
      screen->SetClearResult(ShopEx::GetRewardItems(*reward), reward->MailItems);
    } else {
      screen->SetClearResult({}, {});
    }
  }

  Ref<SituationTrainingResult> banner;
};

}  // namespace

void StModeRule::STModeDataSetting(int trainingId, const Ref<BattleTeamData>& opponent) {
  *trainingTable = Tables().situationTrainingTable.GetData(trainingId);
  *trainingBasic = Tables().situationTrainingBasicTable.GetData((*trainingTable)->SituationTrainingBasicId);
  const QuintaroTable::SituationTrainingBasic& drill = Drill();
  Game().GameMode = GameMode::STMode;
  SetStagedMatch({.stadium = drill.StadiumResourceId,
                  .mySide = drill.UserRole ? HomeAway::Away : HomeAway::Home,
                  .isBottom = true,
                  .scoreAway = drill.ScoreAway,
                  .scoreHome = drill.ScoreHome,
                  .outs = drill.OutCount,
                  .batter = Common::Rand(0, CommonDefine::BATTERODERMAX),
                  .first = drill.Runner1B,
                  .second = drill.Runner2B,
                  .third = drill.Runner3B},
                 opponent);
}

int StModeRule::GetCurrentProgress() {
  const HomeAway mine = Game().m_data.m_myHomeAway;
  const auto goal = ClearType(Drill().ClearType);
  if (goal == ClearType::ClearType_GetScore) return RunsInDrill(mine);
  if (goal != ClearType::ClearType_GetStrikeOut) return RunsInDrill(OtherSide(mine));
  int strikeOuts = 0;
  for (const auto& [id, pitcher] : Game().GetMyTeam()->pitchers) strikeOuts += pitcher->record.strikeOutCount;
  return strikeOuts;
}

StModeRule::StModeRule() : SingleModeRule((*trainingTable)->BotDifficulty) {}

std::vector<Action<>> StModeRule::GetLoadActions() {
  std::vector<Action<>> actions = SingleModeRule::GetLoadActions();
  actions.push_back({Nobody, [] { Hud().SituationUILoad(); }});
  return actions;
}

Ref<InGameStateBase> StModeRule::GetResultView() { return New<ResultView_ST>(); }

bool StModeRule::GameEndCheck(E_GAMEENDTYPE endType) {
  if (winHomeAway != HomeAway::None) return endType == E_GAMEENDTYPE::BASIC_ROTATION;
  const Verdict verdict = JudgeDrill(endType);
  if (verdict == Verdict::Open) return false;
  const HomeAway mine = Game().m_data.m_myHomeAway;
  winHomeAway = verdict == Verdict::Cleared ? mine : OtherSide(mine);
  return true;
}

void StModeRule::SetGameEnd() {
  Game().m_data.m_winHomeAway = winHomeAway;
  Hud().SituationShow(true);
  Hud().situationBottom->ShowEnd(winHomeAway == Game().m_data.m_myHomeAway);
  InGame().SetState(InGameController::State::GameResult);
}

void StModeRule::AskToGiveUp() {
  Hud().pitcherCountdown->LoopSoundOff();
  Open<SituationGiveup>();
}
