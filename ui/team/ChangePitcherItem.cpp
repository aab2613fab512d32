/*
 * Fills a pitcher's column with his remaining and full ball count and a row for each pitch. Set
 * writes the pitches even while the stats are showing, so SetChangeInfo only has to switch between
 * the two.
 */
#include "ui/team/ChangePitcherItem.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"

SCREEN(ChangePitcherItem, ChangePlayerItem,
  WIDGETS(lb_PitchingCnt, ballTypeObj, statObj, ballTypeObjs, ballTypeLvs, ballTypeNames))

void ChangePitcherItem::Set(const Ref<UserPitcherData>& pitcher) {
  SetPlayer(pitcher);
  lb_PitchingCnt->text = Format("{0} / {1}", pitcher->pitchAbleCount, pitcher->GetBallCountMax());
  for (int row = 0; row < std::ssize(ballTypeObjs); ++row) {
    // With three pitches and five rows, rows 0 to 2 are filled and 3 and 4 hidden. Pitches beyond
    // the last row are not shown.
    const bool isFilled = row < pitcher->GetPitchingBallTypeCount();
    ballTypeObjs[row]->SetActive(isFilled);
    if (!isFilled) continue;
    const auto pitch = Tables().pitchingBallTable[pitcher->GetBallTypeIDFromOrder(row, false)];
    ballTypeNames[row]->text = SysMessageTableHelper::GetBallTypeName(pitch);
    ballTypeLvs[row]->text = ToText(+pitch->BallLv);
  }
}

void ChangePitcherItem::SetChangeInfo(bool showsPitches) {
  ballTypeObj->SetActive(showsPitches);
  statObj->SetActive(!showsPitches);
}
