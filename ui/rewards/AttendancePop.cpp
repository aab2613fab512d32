/*
 * Draws the attendance board in a single pass, UpdateUI, which runs on show and again at each
 * attendanceUpdate while the screen is shown. PageLv is taken from the data first, because
 * ShowLevel and the reward lookup both depend on it; then the slots are filled and the countdown
 * is restarted.
 */
#include "ui/rewards/AttendancePop.h"

#include "app/common/Items.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr char PlainDayBack[] = "Attendance_02";
constexpr SysMessageType GiftWeekNames[] = {SysMessageType::Attendance_WelcomeLabel,
                                            SysMessageType::Attendance_ConsecutiveLabel_1,
                                            SysMessageType::Attendance_ConsecutiveLabel_2};

}  // namespace

SCREEN(AttendancePop, Screen,
  WIDGETS(daySlots, titleObjs, lb_Lv, sp_LevelBar, lb_RemainTime, tp_RemainTime)
  EVENTS(OnClickOk))
SCREEN_PATH(AttendancePop, "UI/Prefabs/rewards/AttendancePopupUI")

void AttendancePop::OnCreate() { WhileShown(&LobbyController::attendanceUpdate, &AttendancePop::UpdateUI); }

void AttendancePop::UpdateUI() {
  const UserAttendanceData& attendance = *UserData::Instance()->userAttendance;
  PageLv = attendance.AttendanceData->Level;
  ShowLevel();
  // Days count from 1. The increment sits in the last use, so SetDay and SetReward see the same
  // day for a slot.
  for (int day = 1; const DaySlot& slot : daySlots) {
    slot.SetDay(day, attendance.AttendanceData->Days);
    slot.SetReward(attendance.GetRewardList(PageLv, day++));
  }
  // Replaces the countdown of an earlier pass, so that two of them do not write to the same label.
  Restart(TimeCoroutine, Common::Co_RemainTime(lb_RemainTime, attendance.RemainTime, tp_RemainTime,
                                               SysMessageType::Common_RemainTime));
}

void AttendancePop::ShowLevel() {
  titleObjs[0]->SetActive(PageLv == 1);
  titleObjs[1]->SetActive(PageLv != 1);
  // PageLv counts from 1: week 2 takes GiftWeekNames[1] and AttendanceRibbon02. Outside 1 to 3 the
  // bar is hidden, and the return below keeps the index in range.
  const bool hasName = PageLv >= 1 && PageLv <= std::ssize(GiftWeekNames);
  sp_LevelBar->object->SetActive(hasName);
  if (!hasName) return;
  lb_Lv->text = TextOf(GiftWeekNames[PageLv - 1]);
  sp_LevelBar->image = Format("AttendanceRibbon0{0}", PageLv);
}

void AttendancePop::OnClickOk() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}

void AttendancePop::DaySlot::Fill(Layout& layout) {
  WIDGETS(lb_Day, lb_Count, tx_Reward, sp_Back, getObj, todayObj, effObj)
}

void AttendancePop::DaySlot::SetDay(int day, int today) const {
  lb_Day->text = Format(TextOf(SysMessageType::Shop_Membership_Day), day);
  todayObj->SetActive(day == today);
  // Today counts as received: with today at 3, slots 1 to 3 show getObj while only slot 3 shows
  // todayObj.
  getObj->SetActive(day <= today);
}

void AttendancePop::DaySlot::SetReward(const Ref<Zez::AttendanceReward>& reward) const {
  sp_Back->image = reward ? reward->SlotBackResource : Text(PlainDayBack);
  // Decided by the background alone, so a slot without a reward, which has just been given
  // PlainDayBack, has effObj off.
  effObj->SetActive(sp_Back->image != PlainDayBack);
  tx_Reward->object->SetActive(bool(reward));
  lb_Count->object->SetActive(bool(reward));
  if (!reward) return;
  tx_Reward->picture = Common::GetItemTexture(reward->ItemType, reward->BasicId);
  lb_Count->text = Format("{0}\nx{1}", Common::GetItemName(reward->ItemType, reward->BasicId), reward->Count);
}
