/*
 * Builds one item per enabled chapter when created and refreshes all of them on each show, since
 * stars and locks may have changed in between. A click on an open chapter stores its id and
 * changes to the chapter's page.
 */
#include "ui/scrapbook/PieceOfMemoryUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "tables/TableManager.h"
#include "ui/scrapbook/PieceOfMemoryItemUI.h"
#include "ui/scrapbook/Stages.h"

SCREEN(PieceOfMemoryUI, ModeScrollIPageUI,
  WIDGETS(chapter, lb_StarAllCnt)
  EVENTS(OnClickBack))

void PieceOfMemoryUI::OnCreate() {
  // Comes first so that the items exist when the scroll is set up.
  Setting();
  InitScroll();
}

void PieceOfMemoryUI::OnShow() {
  UpdateUI();
  ModeScrollIPageUI::OnShow();
}

void PieceOfMemoryUI::Setting() {
  chapterDataList = Tables().stageModeBasicTable.All(&QuintaroTable::StageModeBasic::Enable, true);
  for (int i = 0; i < chapterDataList.Count(); ++i) {
    pomChapters.push_back(Make<PieceOfMemoryItemUI>(chapter, grid->object));
    items.push_back(pomChapters.back());
  }
}

void PieceOfMemoryUI::UpdateUI() {
  for (int i = 0; i < chapterDataList.Count(); ++i) {
    pomChapters[i]->Set(*chapterDataList[i]);
    pomChapters[i]->Setting(IsLock(i));
  }
  lb_StarAllCnt->text =
      Format("{0}/{1}", Scrapbook().GetCurrentAllStar(), UserPieceOfMemoryData::RewardStar3 * chapterDataList.Count());
}

// Chapters count from 1, so item 0 asks about chapter 1.
bool PieceOfMemoryUI::IsLock(int idx) { return !Scrapbook().IsChapterOpened(idx + 1); }

void PieceOfMemoryUI::OnClick(int idx) {
  if (IsLock(idx)) return;
  // Set before the page changes, because the chapter's page reads it when it is shown.
  Scrapbook().selectedChapterId = chapterDataList[idx]->StageModeBasicId;
  LobbyController::Instance()->ChangePage(LobbyController::Page::PieceOfMemoryChapter);
}

void PieceOfMemoryUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}
