/*
 * Stops the game clock while it exists and shows the ticket count. A retry asks the server for a
 * new start of the selected stage, and the exit goes back to the chapter's page.
 */
#include "ui/scrapbook/PieceOfMemoryGiveup.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "ui/scrapbook/Stages.h"

SCREEN(PieceOfMemoryGiveup, Screen,
  WIDGETS(lb_Ticket, retryBtnDim)
  EVENTS(RetryClk, ExitClk))
SCREEN_PATH(PieceOfMemoryGiveup, "UI/Prefabs/scrapbook/MemoryGiveUpPopUI")

void PieceOfMemoryGiveup::OnCreate() {
  Clock::Current().timeScale = 0;
  lb_Ticket->text = Format("{0}/{1}", Scrapbook().ticketCount, Scrapbook().ticketMax);
  retryBtnDim->SetActive(Scrapbook().ticketCount < 1);
}

void PieceOfMemoryGiveup::OnDestroy() { Clock::Current().timeScale = 1; }

void PieceOfMemoryGiveup::RetryClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (Scrapbook().ticketCount > 0) RequestPomGameStart(Scrapbook().selectedStage);
}

void PieceOfMemoryGiveup::ExitClk() {
  // Set here too, so that time runs before the change to the lobby begins, whenever OnDestroy
  // comes.
  Clock::Current().timeScale = 1;
  AudioManager::Instance()->PlayUINormalClk();
  ReturnToChapter();
}
