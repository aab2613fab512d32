// The long calendar. A run begins with a check-in and lasts its days whether the player comes or not. Each attended day
// pays its own prize, and enough of them the last one. Whoever has earned that gets the next calendar afterwards.
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "tables/economy/AttendanceTables.h"

namespace LocalServer {
namespace {

using QuintaroTable::LongTermAttendance;
using QuintaroTable::LongTermAttendanceBasic;

struct CalendarRun {
  static constexpr char KeptAs[] = "CalendarRun";

  const LongTermAttendanceBasic& Calendar() const {
    const auto& calendars = Tables().longTermAttendanceBasicTable;
    return *calendars[Completed % calendars.Count()];
  }

  // From 1, and beyond the calendar's end; 0 without a run.
  int DayOf(Period day) const { return FirstDay ? day.number - *FirstDay + 1 : 0; }

  bool HasFailed(Period today) const {
    const int missed = std::min<int>(DayOf(today), Calendar().TotalDays) - Attended.Count();
    return missed > Calendar().TotalDays - Calendar().CompleteRewardDays;
  }

  void End() {
    if (Attended.Count() >= Calendar().CompleteRewardDays) ++Completed;
    FirstDay.reset();
    Attended.Clear();
  }

  int32_t Completed{};              // The runs before this one that earned their last prize.
  std::optional<int32_t> FirstDay;  // The number of its Period.
  List<int32_t> Attended;           // Days of the calendar.
  FIELDS(Completed, FirstDay, Attended)
};

Ref<RewardData> AttendCalendar(Call& call, CalendarRun& run, Period today) {
  if (run.DayOf(today) > run.Calendar().TotalDays) run.End();
  if (!run.FirstDay) run.FirstDay = today.number;
  const int day = run.DayOf(today);
  run.Attended.Add(day);

  const LongTermAttendanceBasic& calendar = run.Calendar();
  List<Prize> prizes{Prize::Of(*Tables().longTermAttendanceTable.GetData(calendar.LongTermAttendanceBasicId, day))};
  if (run.Attended.Count() == calendar.CompleteRewardDays) {
    prizes.Add({calendar.CompleteRewardItemType, calendar.CompleteRewardBasicId, calendar.CompleteRewardCount});
  }
  return Grant(call, prizes);
}

void CheckCalendar(Call& call, const LongTermAttendanceCheckReq&, LongTermAttendanceCheckRes& answer) {
  const auto run = call.account->Kept<CalendarRun>();
  const Period today = Current(call, Cycle::Day);
  if (Allowance{"CalendarCheckIn", Cycle::Day, 1}.TryToUse(call)) answer.Reward = AttendCalendar(call, *run, today);

  answer.BasicId = run->Calendar().LongTermAttendanceBasicId;
  answer.Days = run->DayOf(today);
  answer.AttendanceStartAble = true;
  // Until the run ends, or the next can begin.
  const int daysToCome = run->FirstDay ? run->Calendar().TotalDays - answer.Days : 0;
  answer.RemainTime = Period{Cycle::Day, today.number + daysToCome}.Left(call.now);
  for (const auto& row :
       Tables().longTermAttendanceTable.All(&LongTermAttendance::LongTermAttendanceBasicId, answer.BasicId)) {
    const auto slot = Prize::Of(*row).ShownAs<AttendanceReward>();
    slot->Day = row->Day;
    slot->IsChecked = run->Attended.Contains(row->Day);
    answer.AttendanceRewards.Add(slot);
  }
}

// The new run begins with the next day's check-in; until then the answer's Days is 0.
void GiveUpCalendar(Call& call, const LongTermAttendanceResetReq&, LongTermAttendanceResetRes&) {
  const auto run = call.account->Kept<CalendarRun>();
  if (!run->HasFailed(Current(call, Cycle::Day))) Refuse(Result::InvalidTime);
  run->End();
}

SERVE(CheckCalendar, GiveUpCalendar)

}  // namespace
}  // namespace LocalServer
