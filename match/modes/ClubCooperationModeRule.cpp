#include "match/modes/ClubCooperationModeRule.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/AlertUI.h"
#include "core/ui/Open.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/modes/StagedMatch.h"
#include "match/show/ClubMatchUI.h"
#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/club/CooperationMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubModeTables.h"
#include "ui/coop/ClubCooperationResultUI.h"

namespace {

// Once, before the first pitch of either side.
void TellCoopRules() {
  constexpr float ReadingSeconds = 2;
  ClubCooperationInGame& coop = Game().clubCooperationInGame;
  if (coop.isAlert) return;
  coop.isAlert = true;
  if (coop.ruleStr.empty()) return;
  Open<AlertUI>({.path = "UI/Prefabs/coop/ClubIngameNoticePopupUI"})->ViewTimeStop(coop.ruleStr, ReadingSeconds, true);
}

class ClubCooperationPreview : public InGameStateBase {
  void Start() override {
    Cameras().CameraSet(VirCamType::Effect_TeamPreview_Right);
    DefenceHud().clubMatch->Setting();
  }
};

class Batterview_ClubCooperation : public BatterView_Single {
  void Start() override {
    BatterView_Single::Start();
    TellCoopRules();
  }
};

class PitcherView_ClubCooperation : public PitcherView_Single {
  void OnTurnStart() override {
    PitcherView_Single::OnTurnStart();
    TellCoopRules();
  }
};

class ResultView_ClubCooperation : public ReportedResultView {
  void Report(Action<> failed) override {
    const GameManager& game = Game();
    const auto message = New<ZezGame::ClubCooperationEndResultReq>();
    message->TeamId = game.clubCooperationInGame.teamId;
    message->MyScore = game.GetTeamScore(game.m_data.m_myHomeAway);
    message->OtherScore = game.GetTeamScore(OtherSide(game.m_data.m_myHomeAway));
    message->IsChance = game.clubCooperationInGame.chance;
    message->PitchingCounts = game.clubCooperationInGame.pitcherPitchingCounts;
    Quintaro2WebClient::Request(message, true, {this, &ResultView_ClubCooperation::RcvEndResult}, failed);
  }

  // A lost connection may have led to the title meanwhile.
  void RcvEndResult(Ref<ZezGame::ClubCooperationEndResultRes> answer) {
    UserData::Instance()->money->UpdateMoney(answer->Money);
    if (InGameController::Instance()) Open<ClubCooperationResultUI>({.layer = UIPanelName::Default})->Set(*answer);
  }
};

void ChangeStats(const BattleTeamData& team, const ClubCooperationInGame& coop) {
  for (const Ref<UserPlayerData>& card : team.AllPlayers()) {
    for (const auto& [stat, change] : coop.stats) card->RuleStat.Set(stat, coop.GetClubCooperationStat(stat));
  }
}

}  // namespace

void ClubCooperationModeRule::ClubCooperationDataSetting(const ZezGame::ClubCooperationEnterRes& answer) {
  GameManager& game = Game();
  game.GameMode = GameMode::ClubCooperation;
  game.BattleTeamSetting(*answer.AwayTeam, *answer.HomeTeam, *answer.BattleStatusOption);
  game.InitRandomValue({});
  game.MAX_SCORE = game.clubCooperationInGame.maxScore;
  for (const HomeAway side : BothSides) ChangeStats(*game.GetTeam(side), game.clubCooperationInGame);
  const QuintaroTable::CooperationTeam& row = *Tables().cooperationTeamTable.Get(game.clubCooperationInGame.teamId);
  const Ref<BattleTeamData> visitors = game.GetOpponentTeam();
  visitors->nickname = TextOf(row.TeamNameId);
  visitors->isClubCooperationBot = true;
  visitors->CurrentLogoID = row.UniformBasicId;
}

ClubCooperationModeRule::ClubCooperationModeRule()
    : SingleModeRule(Tables().cooperationTeamTable.Get(Game().clubCooperationInGame.teamId)->BotDifficulty) {}

Ref<InGameStateBase> ClubCooperationModeRule::GetPreview() { return New<ClubCooperationPreview>(); }
Ref<InGameStateBase> ClubCooperationModeRule::GetBatterView() { return New<Batterview_ClubCooperation>(); }
Ref<InGameStateBase> ClubCooperationModeRule::GetPitcherView() { return New<PitcherView_ClubCooperation>(); }
Ref<InGameStateBase> ClubCooperationModeRule::GetResultView() { return New<ResultView_ClubCooperation>(); }
