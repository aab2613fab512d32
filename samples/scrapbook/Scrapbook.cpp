// The scrapbook: its shelf, a chapter, a stage, and what its match shows.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "samples/scrapbook/ScrapbookStage.h"
#include "tables/TableManager.h"
#include "ui/scrapbook/PieceOfMemoryClear.h"
#include "ui/scrapbook/PieceOfMemoryGiveup.h"
#include "ui/scrapbook/PieceOfMemoryInfoPop.h"
#include "ui/scrapbook/PieceOfMemoryResult.h"
#include "ui/scrapbook/Stages.h"

namespace {

// ClearStages ends by giving the client fresh scrapbook data, so it has to run before the page is
// opened. The chapter is chosen first too, since ChangePage is not told which one to show.
void OpenChapter(int chapter, int cleared) {
  Stage::ClearStages(Stage::StartInLobby(), cleared);
  Scrapbook().selectedChapterId = chapter;
  LobbyController::Instance()->ChangePage(LobbyController::Page::PieceOfMemoryChapter);
}

// Shows the end of stage 1 without playing it. The result is built by hand and not asked of the
// server, so a failure can be shown as easily as a success.
void OpenResult(bool isClear) {
  Stage::EnterStage(Stage::StartInLobby(), 1);
  const auto result = New<ZezGame::PomNormalStage>();
  // A clear gives the first and third star, a failure gives none.
  result->Stars = {isClear, false, isClear};
  // The match entered above is stopped before its result is laid over it.
  InGame().StopAll();
  Open<PieceOfMemoryResult>({.back = BackKeyAction::None})->SetResult(result, isClear, isClear, {false, false, false});
}

}  // namespace

SAMPLE(PieceOfMemoryUI) {
  Stage::ClearStages(Stage::StartInLobby(), 9);
  LobbyController::Instance()->ChangePage(LobbyController::Page::PieceOfMemory);
}
SAMPLE(PieceOfMemoryInfo) { OpenChapter(1, 4); }
SAMPLE(ScrapbookFinal) { OpenChapter(1, 7); }
SAMPLE(PieceOfMemoryInfoPop) {
  // The popup is opened over the chapter's page, so that page is set up first.
  OpenChapter(1, 4);
  Open<PieceOfMemoryInfoPop>()->Set(Tables().stageModeTable[3]);
}

SAMPLE(PieceOfMemoryInGameMission) {
  LocalServer::Server& server = Stage::StartInLobby();
  // Stages 1 to 4 are cleared first, so that the match is entered at the next one, stage 5.
  Stage::ClearStages(server, 4);
  Stage::EnterStage(server, 5);
  // One step of progress is added on the client once the match is running, as EnterStage has by
  // then chosen the stage.
  Scrapbook().POMAddMissionProgress(E_MISSION_TYPE::POWERHIT, 1);
  DefenceHud().SetPauseEnable(true);
}
SAMPLE(PieceOfMemoryGiveup) {
  Stage::EnterStage(Stage::StartInLobby(), 1);
  Open<PieceOfMemoryGiveup>();
}
SAMPLE(PieceOfMemoryClear) {
  Stage::EnterStage(Stage::StartInLobby(), 1);
  InGame().StopAll();
  Open<PieceOfMemoryClear>({.layer = UIPanelName::Default})->SetResult(true);
}
SAMPLE(PieceOfMemoryResult) { OpenResult(true); }
SAMPLE(ScrapbookFailure) { OpenResult(false); }
