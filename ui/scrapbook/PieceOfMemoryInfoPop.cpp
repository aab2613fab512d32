/*
 * Shows one stage before play and starts it. Set stores the stage and chapter rows that the other
 * methods read, then fills each part; deck, uniform and ticket events later refresh only the
 * batter with the report, or the ticket. Both the opponents' view and the start need the stage's
 * players, so they pass through WithStagePlayers, which fetches them if the scrapbook has none and
 * keeps them there. The start then goes to RequestPomGameStart.
 */
#include "ui/scrapbook/PieceOfMemoryInfoPop.h"

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/PomMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/ItemTables.h"
#include "tables/match/StadiumTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/CommonItemUI.h"
#include "ui/inventory/TicketUsePop.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/scrapbook/Stages.h"
#include "ui/team/LobbyManageUI.h"
#include "ui/worldleague/WorldLeageTeamlineup.h"

SCREEN(PieceOfMemoryInfoPop, Screen,
  WIDGETS(lb_Title, lb_Situation, lb_Desc, lb_Out, lb_BattingOrder, lb_Ticket, tx_Stadium, awayMeObj, homeMeObj)
  WIDGETS(awayScoreNum, homeScoreNum, outObjs, runnerObjs, modelUI, startBtnDim, completeObj, starObjs)
  WIDGETS(missionStars, getIconObjs, lb_Mission, lb_RewardCnt, rewardItem)
  EVENTS(TeamManagerClk, TeamInfoClk, StartClk))
SCREEN_PATH(PieceOfMemoryInfoPop, "UI/Prefabs/scrapbook/MemoryStagePopUpUI")

void PieceOfMemoryInfoPop::OnCreate() {
  WhileShown(&LobbyController::deckUpdate, &PieceOfMemoryInfoPop::CharInfoUpdate);
  WhileShown(&LobbyController::uniformChange, &PieceOfMemoryInfoPop::CharInfoUpdate);
  WhileShown(&LobbyController::pomTicketUpdate, &PieceOfMemoryInfoPop::TicketUpdate);
}

void PieceOfMemoryInfoPop::Set(const Row<QuintaroTable::StageMode>& stage) {
  stageTable = stage;
  chapterTable = Tables().stageModeBasicTable[stage->StageModeBasicId];
  lb_Title->text = TextOf(Tables().stageArticleTitleTable[stage->StageArticleId]->ArticleTitleDefault);
  ShowMoment();
  ShowMissions();
  TicketUpdate();
  modelUI->Init(UIModelView::E_DEPTH::DEPTHM4);
  CharInfoUpdate();
}

void PieceOfMemoryInfoPop::ShowMoment() {
  const QuintaroTable::StageMode& stage = *stageTable;
  const auto stadium = Tables().stadiumResourceTable.Get(stage.StadiumResourceId);
  // The image is shared: a name with _Add loads the picture of the name without it.
  tx_Stadium->Load("Texture/StadiumImage/Main_" + Replace(stadium->StadiumResourceName, "_Add", ""));
  // The side that attacks first is the visiting team, so any other role counts as home.
  const bool isHome = stage.UserRole != E_ROLE::FIRSTATTACK;
  homeMeObj->SetActive(isHome);
  awayMeObj->SetActive(!isHome);
  awayScoreNum->SetView(stage.ScoreAway);
  homeScoreNum->SetView(stage.ScoreHome);
  // One out lights the first lamp only, two light both.
  for (int i = 0; i < std::ssize(outObjs); ++i) outObjs[i]->SetActive(stage.OutCount > i);
  lb_Out->text = Format(TextOf(SysMessageType::StageMode_Outs), int(stage.OutCount));
  const bool runners[] = {stage.Runner1B, stage.Runner2B, stage.Runner3B};
  for (size_t i = 0; i < runnerObjs.size(); ++i) runnerObjs[i]->SetActive(runners[i]);
  lb_BattingOrder->text = ToText(int(stage.BatterOrder));
}

void PieceOfMemoryInfoPop::ShowMissions() {
  const Ref<ZezGame::PomStage> result = Scrapbook().GetStageData(stageTable->StageModeId);
  ShowStars(starObjs, CountStars(result));
  // Complete means all three stars; a stage without a result counts none.
  completeObj->SetActive(CountStars(result) == std::ssize(starObjs));
  for (int i = 0; const StageMission& mission : MissionsOf(*stageTable)) {
    // A missing result means no star is earned; otherwise Stars and the missions share one order.
    const bool isEarned = result && result->Stars[i];
    missionStars[i]->SetActive(isEarned);
    getIconObjs[i]->SetActive(isEarned);
    lb_Mission[i]->text = mission.Text();
    ShowStarReward(rewardItem[i], lb_RewardCnt[i], mission.rewardId);
    ++i;
  }
}

// Without a ticket the time until the next one takes the place of the count.
void PieceOfMemoryInfoPop::TicketUpdate() {
  const UserPieceOfMemoryData& scrapbook = Scrapbook();
  lb_Ticket->text = Format("{0}/{1}", scrapbook.ticketCount, scrapbook.ticketMax);
  startBtnDim->SetActive(scrapbook.ticketCount < 1);
  LobbyController::Instance()->topUI->UpdateUI();
  // The old countdown writes to the same label and would overwrite a count that has come back, so
  // it stops on each update and starts anew only at zero tickets.
  TicketCo.Stop();
  if (scrapbook.ticketCount < 1) Restart(TicketCo, Common::Co_RemainTimeSimple(lb_Ticket, scrapbook.RemainTime));
}

void PieceOfMemoryInfoPop::CharInfoUpdate() {
  lb_Situation->text = TextOf(SysMessageType::StageMode_Stage_Memory);
  // The report may name the first batter, so a changed deck needs the text rebuilt along with the
  // model.
  lb_Desc->text = GetReportStr();
  ShowFirstBatter(modelUI, *stageTable);
}

std::string PieceOfMemoryInfoPop::GetReportStr() const {
  using enum E_REPORTVALUE;
  const std::string report = TextOf(stageTable->StageReport);
  // Values below 1 mean that the report has nothing to fill in, so it is returned as it is,
  // without passing through Format.
  if (+stageTable->StageReportValue < 1) return report;
  switch (stageTable->StageReportValue) {
    case PLAYER: return Format(report, UserData::Instance()->NickName);
    case LEAGUE: return Format(report, TextOf(chapterTable->StageModeChapterTitle));
    case MISSION1_SCORE: return Format(report, int(stageTable->Mission1Value));
    case SCOREAWAY: return Format(report, int(stageTable->ScoreAway));
    case BATTER_ORDER: return Format(report, FirstBatterOf(*stageTable)->name());
    // A value with no case of its own fills the place with nothing.
    default: return Format(report, "");
  }
}

void PieceOfMemoryInfoPop::TeamManagerClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<LobbyManageUI>();
}

void PieceOfMemoryInfoPop::TeamInfoClk() {
  AudioManager::Instance()->PlayUINormalClk();
  WithStagePlayers({this, &PieceOfMemoryInfoPop::ShowOpponents});
}

void PieceOfMemoryInfoPop::ShowOpponents() {
  // Runs only after WithStagePlayers, so the entry for this stage is there.
  const auto& players = Scrapbook().stagePlayers[stageTable->StageModeId];
  Open<WorldLeageTeamlineup>()->Setting(*stageTable, *POMTeamData::Of(stageTable, players));
}

void PieceOfMemoryInfoPop::StartClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // A click without a ticket only offers one; the player has to press start again after using it.
  if (Scrapbook().ticketCount < 1) return OfferTicket();
  // The players come first because StartGame prepares the match's team data from them once the
  // server has answered.
  WithStagePlayers({this, [this] { RequestPomGameStart(stageTable); }});
}

void PieceOfMemoryInfoPop::OfferTicket() {
  constexpr auto Ticket = Zez::ItemType::POMTicket;
  const int id = Tables().itemManageListTable[+Ticket]->BasicId;
  // With no ticket item in the inventory nothing opens.
  if (UserData::Instance()->GetInventoryItemCount(Ticket, id) < 1) return;
  Open<PomTicketUsePopup>()->SetOkCallback({this, &PieceOfMemoryInfoPop::TicketUpdate});
}

void PieceOfMemoryInfoPop::WithStagePlayers(Action<> endCall) {
  if (Scrapbook().stagePlayers.Contains(stageTable->StageModeId)) {
    endCall();
  } else {
    RequestStagePlayerGet(endCall);
  }
}

void PieceOfMemoryInfoPop::RequestStagePlayerGet(Action<> endCall) {
  playgetEndCall = endCall;
  const auto message = New<ZezGame::PomStagePlayerGetReq>();
  message->PomId = stageTable->StageModeId;
  Quintaro2WebClient::Request(message, true, {this, &PieceOfMemoryInfoPop::RcvStagePlayerGet});
}

void PieceOfMemoryInfoPop::RcvStagePlayerGet(Ref<ZezGame::PomStagePlayerGetRes> answer) {
  // Stored before the call, since both ShowOpponents and the game start read the players from
  // here.
  Scrapbook().stagePlayers.Set(stageTable->StageModeId, answer->Players);
  playgetEndCall();
}
