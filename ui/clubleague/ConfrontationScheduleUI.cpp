/*
 * Pages through the match days, each with its number, state and time. Setting chooses the opening
 * page, and SetPage draws it and answers the cursor buttons. The countdown comes from the league's
 * times, which has an entry for each day in the same order, so one index serves both.
 */
#include "ui/clubleague/ConfrontationScheduleUI.h"

#include "core/common/Countdowns.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "protocol/club/ConfrontationRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/clubleague/ConfrontationUI.h"

using Zez::ConfrontationScheduleState;

SCREEN(ConfrontationScheduleUI, Screen,
  WIDGETS(btnLeft, btnRight, proceeding, waiting, lbDay, lbTime)
  EVENTS(OnClickCursor))

void ConfrontationScheduleUI::Setting(const Ref<ConfrontationUI>& league) {
  confrontationUI = league;
  const auto& days = league->Info().Schedules;
  if (days.empty()) return;
  const auto isToCome = [](const Zez::ConfrontationSchedule& day) {
    return day.State == ConfrontationScheduleState::Wait || day.State == ConfrontationScheduleState::Playing;
  };
  // Stops at the last day even if that is over: with three days, next is 1 when only the first has
  // ended and 2 when all have.
  int next = 0;
  while (next < days.Count() - 1 && !isToCome(*days[next])) ++next;
  // Forgets the old page, or SetPage would return early for the same day and miss its new state.
  page = -1;
  SetPage(next);
}

void ConfrontationScheduleUI::SetPage(int newPage) {
  if (newPage == page) return;
  page = newPage;
  const auto& days = confrontationUI->Info().Schedules;
  const ConfrontationScheduleState state = days[page]->State;
  // Hiding the buttons at either end keeps a step of one within the days.
  btnLeft->SetActive(page > 0);
  btnRight->SetActive(page < days.Count() - 1);
  lbDay->text = Format("{0} / {1}", page + 1, days.Count());
  const bool isPlaying = state == ConfrontationScheduleState::Playing;
  proceeding->SetActive(isPlaying);
  waiting->SetActive(!isPlaying);

  // Has to come before the early return, or the countdown of the page just left could write over
  // the closing text.
  timeCoroutine.Stop();
  if (!isPlaying && state != ConfrontationScheduleState::Wait) {
    lbTime->text = TextOf(SysMessageType::Club_Confrontation_Schedule_End);
    return;
  }
  const SysMessageType message = isPlaying ? SysMessageType::Club_Confrontation_Schedule_Proceeding
                                           : SysMessageType::Club_Confrontation_Schedule_Wait;
  Restart(timeCoroutine, Common::Co_RemainTime(lbTime, confrontationUI->times.at(page), message));
}
