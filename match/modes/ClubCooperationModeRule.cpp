#include "match/modes/ClubCooperationModeRule.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/UIManager.h"
#include "match/modes/StagedMatch.h"
#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"
#include "protocol/club/CooperationMessages.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubModeTables.h"

namespace {

// Once, before the first pitch of either side.
void TellCoopRules() {
  constexpr float ReadingSeconds = 2;
  ClubCooperationInGame& coop = Game().clubCooperationInGame;
  if (std::exchange(coop.isAlert, true) || coop.ruleStr.empty()) return;
  UIManager::Instance()->ShowAlert(coop.ruleStr, ReadingSeconds, true);
}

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
    Quintaro2WebClient::Request(message, true,
                                {this, [this](Ref<ZezGame::ClubCooperationEndResultRes>) { ShowResult(); }}, failed);
  }
};

}  // namespace

ClubCooperationModeRule::ClubCooperationModeRule()
    : SingleModeRule(Tables().cooperationTeamTable.Get(Game().clubCooperationInGame.teamId)->BotDifficulty) {}

Ref<InGameStateBase> ClubCooperationModeRule::GetBatterView() { return New<Batterview_ClubCooperation>(); }
Ref<InGameStateBase> ClubCooperationModeRule::GetPitcherView() { return New<PitcherView_ClubCooperation>(); }
Ref<InGameStateBase> ClubCooperationModeRule::GetResultView() { return New<ResultView_ClubCooperation>(); }
