/*
 * Fills one calendar cell from the account's attendance run. The prize and its checked state come
 * from the run itself, the background from the table row for the run's calendar and that day, and
 * the marks from comparing the day with the run's Days.
 */
#include "ui/rewards/LongTermAttendanceItem.h"

#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/AttendanceTables.h"

SCREEN(LongTermAttendanceItem, Screen,
  WIDGETS(lb_Day, lb_Count, tx_RewardIcon, backObjs, todayObj, completeObj, failObj))

void LongTermAttendanceItem::SetItem(int day) {
  const LongTermAttendanceData& run = *UserData::Instance()->longtermAttendance;
  const Ref<Zez::AttendanceReward> reward = run.GetDayData(day);
  lb_Day->text = Format(TextOf(SysMessageType::Shop_Membership_Day), day);
  tx_RewardIcon->picture = Common::GetItemTexture(reward->ItemType, reward->BasicId);
  lb_Count->text = Format("x{0}", reward->Count);

  const int back = Tables().longTermAttendanceTable.GetData(run.AttendanceData->BasicId, day)->SlotBackResource;
  for (int i = 0; i < std::ssize(backObjs); ++i) backObjs[i]->SetActive(i == back);

  const int today = run.AttendanceData->Days;
  todayObj->SetActive(day == today);
  completeObj->SetActive(reward->IsChecked);
  // Today is still open, so it can't have failed: with Days at 5, an unchecked day 4 gets this
  // mark, days 5 and 6 don't.
  failObj->SetActive(!reward->IsChecked && day < today);
}
