/*
 * Shows the league page in the states None, RankCalc and End, and hides it in the others. Setting
 * keeps the league page and decides, and Show picks the marks and starts a countdown. When that is
 * up it asks the league page for new info, and the answer comes back through Setting while that
 * page is shown.
 */
#include "ui/clubleague/ConfrontationStayUI.h"

#include "app/common/Waits.h"
#include "core/AudioManager.h"
#include "core/RemainTime.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "protocol/club/ConfrontationRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/clubleague/ConfrontationRankingUI.h"
#include "ui/clubleague/ConfrontationUI.h"

using enum Zez::ConfrontationState;

SCREEN(ConfrontationStayUI, Screen,
  WIDGETS(rest, rankCalc, noMatchDay, time, lbTime)
  EVENTS(OnClickRankBtn))

void ConfrontationStayUI::Setting(const Ref<ConfrontationUI>& league) {
  confrontationUI = league;
  const Zez::ConfrontationState state = league->Info().State;
  const bool isShown = state == None || state == RankCalc || state == End;
  object->SetActive(isShown);
  if (isShown) Show();
}

// After the last season there is nothing to wait for.
void ConfrontationStayUI::Show() {
  const Zez::ConfrontationInfo& info = confrontationUI->Info();
  // The end of the league lights rest together with noMatchDay; only RankCalc turns rest off.
  rest->SetActive(info.State != RankCalc);
  rankCalc->SetActive(info.State == RankCalc);
  noMatchDay->SetActive(info.State == End);
  time->SetActive(info.State != End);
  // Comes before the return, or a countdown from an earlier state would run on and ask for info
  // after the end.
  timeCoroutine.Stop();
  if (info.State == End) return;
  const Action<> renew{this, [this] { confrontationUI->ConfrontationInfoReq(); }};
  Restart(timeCoroutine,
          Common::Co_RenewAfter(lbTime, New<RemainTime>(info.RemainTime), SysMessageType::Common_RemainTime, renew));
}

void ConfrontationStayUI::OnClickRankBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ConfrontationRankingUI>()->Setting(confrontationUI);
}
