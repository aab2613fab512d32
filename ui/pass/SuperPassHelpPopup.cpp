/*
 * Fills three labels with the points that a league win, draw and loss bring, each read from the
 * pass's task for that result.
 */
#include "ui/pass/SuperPassHelpPopup.h"

#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "tables/SysMessageTable.h"

SCREEN(SuperPassHelpPopup, Screen, WIDGETS(lb_PointInfo))
SCREEN_PATH(SuperPassHelpPopup, "UI/Prefabs/pass/SuperPassHelpPopupUI")

void SuperPassHelpPopup::OnCreate() {
  constexpr std::pair<Zez::TaskType, SysMessageType> lines[] = {
      {Zez::TaskType::MyLeagueWin, SysMessageType::SuperPass_ActionInfo01},
      {Zez::TaskType::MyLeagueDraw, SysMessageType::SuperPass_ActionInfo02},
      {Zez::TaskType::MyLeagueLose, SysMessageType::SuperPass_ActionInfo03}};
  for (size_t i = 0; const auto& [type, text] : lines) {
    const auto task = UserData::Instance()->superPassData->TaskOf(type);
    if (task) lb_PointInfo[i]->text = Format(TextOf(text), task->SuperPassPointGet);
    // Counted even when a task is missing, so the results after it keep their own labels and the
    // skipped label keeps its text.
    ++i;
  }
}
