/*
 * Fills a card with one stadium's pictures, texts and fence distances. SetBasicInfo does this for
 * any stadium and leaves it unlocked; SetStadiumInfo builds on it and then either locks the card
 * or connects a tap. The distances are filled in both cases, so DetailInfoSet has only to show
 * them.
 */
#include "ui/founding/StadiumListUI.h"

#include "app/common/Emblems.h"
#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"

SCREEN(StadiumListUI, Screen,
  WIDGETS(tx_StadiumIcon, tx_StadiumBack, lb_Name, lb_Area, lb_Size, selectedEffObj)
  WIDGETS(DetailInfoObj, lb_LeftSize, lb_CenterSize, lb_RightSize, lb_MaxLenth)
  WIDGETS(lockObj, tx_LockLogo, lb_LockNumber, lb_LockClass))
SCREEN_PATH(StadiumListUI, "UI/Prefabs/founding/StadiumListItem")

void StadiumListUI::SetBasicInfo(const QuintaroTable::StadiumBasic& stadium) {
  tx_StadiumIcon->picture = Common::GetStadiumIcon(stadium);
  tx_StadiumBack->picture = Common::GetStadiumBack(stadium);
  lb_Name->text = TextOf(stadium.StaduimNameId);
  lb_Area->text = TextOf(SysMessageType::StadiumLocation_Set) + " : " + TextOf(stadium.StadiumLocationTxtId);
  lb_Size->text = TextOf(SysMessageType::Stadium_AreaSize) + " : " + TextOf(stadium.AreaSizeTextId);
  lb_LeftSize->text = stadium.LeftLength;
  lb_CenterSize->text = stadium.CenterLength;
  lb_RightSize->text = stadium.RightLength;
  lb_MaxLenth->text = stadium.LongestLength;
  lockObj->Hide();
}

void StadiumListUI::SetStadiumInfo(int idx, const QuintaroTable::StadiumBasic& stadium, Action<int> call) {
  SetBasicInfo(stadium);
  // Compares the class ids by size: with a best class of 4, a stadium that opens at 5 is locked
  // and one that opens at 4 is not.
  if (UserData::Instance()->BestClassId < stadium.ClassIdStadiumOpen) {
    lockObj->Show();
    // Reuses the picture that SetBasicInfo has just set, so that call has to come first.
    tx_LockLogo->picture = tx_StadiumIcon->picture;
    const auto opening = Tables().classTable.Get(stadium.ClassIdStadiumOpen);
    lb_LockNumber->text = TextOf(opening->ClassNumberId);
    lb_LockClass->text = TextOf(opening->ClassNameId);
    // Leaving before the click is connected is what keeps a locked card from being selected by a
    // tap.
    return;
  }
  auto tapped = [idx, call] {
    AudioManager::Instance()->PlayUINormalClk();
    call(idx);
  };
  Common::ClickEvent(object, {this, tapped});
}
