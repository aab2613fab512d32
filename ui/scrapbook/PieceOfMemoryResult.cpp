/*
 * Shows the outcome of the selected stage, then leads to a new try or back to the chapter.
 * SetResult keeps the stage for the later methods, compares each mission's star before and after
 * the match, and ends with the first batter's model in its success or fail animation. A retry asks
 * the server for a new start, which costs a ticket.
 */
#include "ui/scrapbook/PieceOfMemoryResult.h"

#include "app/scenes/ScreenFadeManager.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/CommonItemUI.h"
#include "ui/scrapbook/Stages.h"

SCREEN(PieceOfMemoryResult, Screen,
  WIDGETS(clearObj, failObj, retryBtnDim, starObj_Arr, missionStar_Arr, mission_Dim, clearObj_Arr, failObj_Arr)
  WIDGETS(checkObj_Arr, mission_Arr, rewardCnt_Arr, rewardItems, modelView, lb_Ticket, textWidthActive)
  EVENTS(RetryClk, ExitClk))
SCREEN_PATH(PieceOfMemoryResult, "UI/Prefabs/scrapbook/MemoryStageResult")

void PieceOfMemoryResult::SetResult(const Ref<ZezGame::PomStage>& stageResult, bool isClear, bool isRewardGet,
                                    const List<bool>& beforeClear) {
  stageTable = Scrapbook().selectedStage;
  clearObj->SetActive(isClear);
  failObj->SetActive(!isClear);
  ShowStars(starObj_Arr, CountStars(stageResult));
  for (int i = 0; const StageMission& mission : MissionsOf(*stageTable)) {
    mission_Arr[i]->text = mission.Text();
    ShowStarReward(rewardItems[i], rewardCnt_Arr[i], mission.rewardId);
    // An absent result counts as no star for any mission.
    ShowMission(i, beforeClear[i], stageResult && stageResult->Stars[i]);
    ++i;
  }
  lb_Ticket->text = Format("{0}/{1}", Scrapbook().ticketCount, Scrapbook().ticketMax);
  retryBtnDim->SetActive(Scrapbook().ticketCount < 1);
  textWidthActive->SetActive(0, isRewardGet);
  ShowPlayer(isClear);
}

void PieceOfMemoryResult::ShowMission(int idx, bool before, bool after) {
  // Before false and after true is a new star: no shade, and the new mark. Held before and still
  // held gives the shade and the held mark; neither gives the shade and the failed mark.
  const bool isNew = after && !before;
  missionStar_Arr[idx]->SetActive(after);
  mission_Dim[idx]->SetActive(!isNew);
  clearObj_Arr[idx]->SetActive(before);
  failObj_Arr[idx]->SetActive(!after);
  checkObj_Arr[idx]->SetActive(isNew);
}

void PieceOfMemoryResult::ShowPlayer(bool isClear) {
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  ShowFirstBatter(modelView, *stageTable);
  modelView->GetModelViewTrans()->rotation = {};
  // The camera is moved only if a match still exists.
  if (const auto match = InGameController::Instance()) match->mainCamera->CameraSet(VirCamType::Hitter_Cam1);
  if (!isClear) return modelView->GetCharacterManager()->FailAniStart();
  modelView->GetCharacterManager()->SuccessAniStart();
  PlayEffect("KX_SFX_08_WIN");
}

bool PieceOfMemoryResult::OnBackKey() {
  if (!ScreenFadeManager::Instance()->IsFadeEnd()) return true;  // The next match has been paid for.
  // Leaves only as the sole popup; with another open the key isn't handled here.
  if (UIManager::Instance()->GetPopupCount() != 1) return false;
  ExitClk();
  return true;
}

void PieceOfMemoryResult::RetryClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // The stage's players were stored for the match just played, so no fetch comes before the start.
  if (Scrapbook().ticketCount > 0) RequestPomGameStart(stageTable);
}

void PieceOfMemoryResult::ExitClk() {
  AudioManager::Instance()->PlayUINormalClk();
  ReturnToChapter();
}
