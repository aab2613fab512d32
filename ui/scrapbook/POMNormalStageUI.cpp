/*
 * Draws one stage from the scrapbook's progress: lock, stars, article, win or defeat look, and the
 * mark of the next stage. Set gives the full state and the click's callback, so it must run before
 * a click. OpenAniBeforeSet puts the cell into its locked, unwon look whatever the progress says,
 * and the animation methods then play single changes.
 */
#include "ui/scrapbook/POMNormalStageUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "ui/scrapbook/Stages.h"

SCREEN(POMNormalStageUI, Screen,
  WIDGETS(lb_StageNum, lb_StageDesc, tx_StageBack, starObj, defeatObj, winObj, lockObj, curObj, winAni, lockAni)
  EVENTS(OnClickStage))

void POMNormalStageUI::Set(const QuintaroTable::StageMode& stageMode, int idx, Action<int> call) {
  const UserPieceOfMemoryData& scrapbook = Scrapbook();
  const int id = stageMode.StageModeId;
  const bool isClear = scrapbook.IsStageClear(id);
  stageIdx = idx;
  clkCall = call;
  // idx counts from 0 and goes back to the callback as it is; only the label counts from 1.
  lb_StageNum->text = ToText(idx + 1);
  lockObj->SetActive(!scrapbook.IsStageUnLocked(id));
  ShowStars(starObj, CountStars(scrapbook.GetStageData(id)));
  ShowArticle(stageMode, isClear);
  defeatObj->SetActive(!isClear);
  winObj->SetActive(isClear);
  lockAni->Play("StageLockDefaultAni");
  winAni->Play(isClear ? "StageWinDefault2Ani" : "StageWinDefaultAni");
  curObj->SetActive(scrapbook.GetNextStageId() == id);
}

void POMNormalStageUI::ShowArticle(const QuintaroTable::StageMode& stageMode, bool isClear) {
  const auto article = Tables().stageArticleTitleTable[stageMode.StageArticleId];
  lb_StageDesc->text = TextOf(isClear ? article->ArticleTitleWin : article->ArticleTitleDefault);
  tx_StageBack->Load("Texture/MemoryPic/" + (isClear ? article->ArticlePicWin : article->ArticlePicDefault));
}

void POMNormalStageUI::DefeatAni() { winAni->Play("StageWinDefaultAni"); }
void POMNormalStageUI::WinAni() { winAni->Play("StageWinAni"); }
void POMNormalStageUI::OpenAni() { lockAni->Play("StageLockOnAni"); }

void POMNormalStageUI::OpenAniBeforeSet(const QuintaroTable::StageMode& stageMode, int idx) {
  lb_StageNum->text = ToText(idx + 1);
  lockObj->Show();
  // Subclasses decide what closing means; POMLastStageUI overrides this with nothing, so its
  // article stays.
  CloseArticle(stageMode);
  defeatObj->Show();
  winObj->Hide();
}

void POMNormalStageUI::OnClickStage() { clkCall(stageIdx); }
