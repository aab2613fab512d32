/*
 * Brings the scrapbook to a wanted state by sending the local server the requests of a real game
 * and copying the answers into the client's data. Clearing starts and finishes each stage in turn,
 * then reloads the client. Entering fetches the opponents, starts the stage, and only then builds
 * the match from what was stored. Both ways share the same start request, which spends a ticket,
 * and clearing puts the ticket timer back afterwards.
 */
#include "samples/scrapbook/ScrapbookStage.h"

#include "localserver/Feature.h"
#include "localserver/features/modes/Tickets.h"
#include "match/modes/POMModeRule.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/PomMessages.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "ui/scrapbook/Stages.h"

namespace {

void StartStageOnServer(LocalServer::Call& call, int id) {
  ZezGame::PomGameStartReq start;
  start.PomId = id;
  Scrapbook().ticketCount = call.Ask(start)->TicketCount;
}

void ClearStageOnServer(LocalServer::Call& call, int id) {
  // The third star is missing where the id leaves 2 when divided by 3: stages 2, 5 and 8 get two
  // stars, stages 1, 3 and 4 get three.
  const List<bool> stars{true, true, id % 3 != 2};
  // FullAt is read before the start and written back after it, which undoes the cost of the
  // ticket. Read any later, it would already hold the spent one.
  const DateTime full = call.account->Kept<LocalServer::ScrapbookTickets>()->FullAt;
  StartStageOnServer(call, id);
  call.account->Kept<LocalServer::ScrapbookTickets>()->FullAt = full;

  ZezGame::PomGameClearReq result;
  // A last stage is reported in its own part of the request, with the final articles and their
  // players. Just one of the two parts is filled.
  if (UserPieceOfMemoryData::IsLastStage(id)) {
    result.LastStage = New<ZezGame::PomLastStage>();
    result.LastStage->PomId = id;
    result.LastStage->Stars = stars;
    result.LastStage->FinalArticleTypes = {+E_FINAL_ART::HR, +E_FINAL_ART::STARTING};
    result.LastStage->FinalArticlePlayers = {100009, 200001};
  } else {
    result.NormalStage = New<ZezGame::PomNormalStage>();
    result.NormalStage->PomId = id;
    result.NormalStage->Stars = stars;
  }
  call.Ask(result);
}

}  // namespace

void Stage::ClearStages(LocalServer::Server& server, int last) {
  OnServer(server, [last](LocalServer::Call& call) {
    // Stages are cleared in rising order from 1. With last at 0 the loop does nothing and the
    // client is still refreshed.
    for (int id = 1; id <= last; ++id) ClearStageOnServer(call, id);
    Scrapbook().SetData(call.Ask<ZezGame::PomInfoGetReq>());
  });
}

void Stage::EnterStage(LocalServer::Server& server, int id) {
  // The selection is stored on the client as well as kept here, because the match is built from
  // this row below.
  const auto stage = Scrapbook().selectedStage = Tables().stageModeTable[id];
  Scrapbook().selectedChapterId = stage->StageModeBasicId;
  OnServer(server, [id](LocalServer::Call& call) {
    ZezGame::PomStagePlayerGetReq opponents;
    opponents.PomId = id;
    // The opponents are stored under the stage's id, and POMTeamData::Of reads them from there
    // once the server call is over.
    Scrapbook().stagePlayers.Set(id, call.Ask(opponents)->Players);
    StartStageOnServer(call, id);
  });
  // The mode's data must be in place before EnterPreparedMatch, which takes no arguments of its
  // own.
  POMModeRule::POMModeDataSetting(POMTeamData::Of(stage, Scrapbook().stagePlayers[id]));
  EnterPreparedMatch();
  RunToNextTurn();
}
