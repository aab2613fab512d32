/*
 * Fills one chapter's entry from its table row and the scrapbook's progress: texts, pictures, star
 * count and locks. Set is called again to refresh it.
 */
#include "ui/scrapbook/PieceOfMemoryItemUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "tables/SysMessageTable.h"
#include "ui/scrapbook/Stages.h"

SCREEN(PieceOfMemoryItemUI, ModeScrollItem,
  WIDGETS(lb_Title, lb_Desc, lb_StarCount, lb_starLock, tx_Title, tx_Book, bookDeco_Arr, chapterLockObj, starLockObj))

void PieceOfMemoryItemUI::Set(const QuintaroTable::StageModeBasic& modeBasic) {
  const int id = modeBasic.StageModeBasicId;
  lb_Title->text = TextOf(modeBasic.StageModeChapterName);
  lb_Desc->text = TextOf(modeBasic.StageModeChapterDesc);
  lb_StarCount->text = Format("{0}/{1}", Scrapbook().GetChapterStarNum(id), UserPieceOfMemoryData::RewardStar3);
  tx_Book->Load(Format("Texture/WorldLeague/Memory{0:D2}", id));
  tx_Title->Load(Format("Texture/WorldLeague/TitleBar_WorldLeague{0:D2}", id));
  // Chapter ids start at 1 and the list at 0, so chapter 3 shows entry 2.
  bookDeco_Arr.at(id - 1)->Show();

  const bool follows = Scrapbook().BeforeChapterClear(id);
  chapterLockObj->SetActive(!follows);
  // Stays hidden until the chapter before is cleared, so the two locks never show together.
  starLockObj->SetActive(follows && !Scrapbook().IsChapterStarLockCheck(id));
  lb_starLock->text = ToText(int(modeBasic.OpenStar));
}
