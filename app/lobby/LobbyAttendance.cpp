// Hands out what the day's check-ins have brought.
#include "app/lobby/LobbyController.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/shop/ShopEx.h"
#include "tables/SysMessageTable.h"
#include "ui/rewards/AttendancePop.h"
#include "ui/rewards/AttendanceRewardGetPop.h"
#include "ui/rewards/LongTermAttendancePop.h"

namespace {

// Chooses the calendar that is opened, and whether the reward popups get the long-term title.
enum class CheckIn { Daily, LongTerm };

// The player meets these popups in the opposite order, and the calendar below them last.
void HandOutCheckIn(const Ref<Zez::RewardData>& reward, CheckIn kind) {
  // Ends as the last reward popup opened: the one for mailed items if there are any, else the one
  // for direct items. It stays absent if both lists are empty.
  Ref<SceneObject> lastShown;
  const auto show = [&](const List<Ref<Zez::Item>>& items) {
    if (items.empty()) return;
    const auto popup = Open<AttendanceRewardGetPop>();
    // Noted before SetPop, so that RewardGet still gets the popup if filling it fails.
    lastShown = popup->object;
    popup->SetPop(items);
    if (kind == CheckIn::LongTerm) popup->SetLongTermTitle();
  };

  // A screen that fails must not cost the reward.
  Guard([&] {
    if (kind == CheckIn::Daily) Open<AttendancePop>();
    if (kind == CheckIn::LongTerm) Open<LongTermAttendancePop>()->SetPop();
    // With two direct items and one mailed item, the calendar opens first, then a popup for the
    // two, one for the mailed item, and the mailbox notice on top.
    show(ShopEx::GetRewardItems(*reward));
    show(Common::ChangeDataListMailToItem(reward->MailItems));
    if (!reward->MailItems.empty()) CreateDefaultPopup({.text = TextOf(SysMessageType::Common_inputMailbox)});
  });
  UserData::Instance()->RewardGet(reward, true, lastShown);
}

}  // namespace

void LobbyController::AttendanceRewardGet() {
  UserAttendanceData& attendance = *UserData::Instance()->userAttendance;
  if (attendance.isRewardGet) {
    // Cleared before the handing out, so that a second call finds nothing to grant, even if a
    // popup fails on the way.
    attendance.isRewardGet = false;
    HandOutCheckIn(attendance.AttendanceData->Reward, CheckIn::Daily);
  }
}

void LobbyController::LongTermAttendanceRewardGet() {
  LongTermAttendanceData& run = *UserData::Instance()->longtermAttendance;
  // This flag is separate from the daily one: both check-ins can be due in the same visit, and
  // each is granted by its own call.
  if (run.isRewardGet) {
    run.isRewardGet = false;
    HandOutCheckIn(run.AttendanceData->Reward, CheckIn::LongTerm);
  }
}
