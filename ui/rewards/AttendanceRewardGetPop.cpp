/*
 * Lists granted items in a fixed row of slots and closes on OK. SetPop fills the slots and
 * SetLongTermTitle changes only the title, so either may come first.
 */
#include "ui/rewards/AttendanceRewardGetPop.h"

#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CommonItemUI.h"

SCREEN(AttendanceRewardGetPop, Screen,
  WIDGETS(lb_Title, grid, itemTransList)
  EVENTS(OnClickOk))
SCREEN_PATH(AttendanceRewardGetPop, "UI/Prefabs/rewards/AttendanceRewardPopupUI")

void AttendanceRewardGetPop::Slot::Fill(Layout& layout) { WIDGETS(holder, item, lb_Name) }

void AttendanceRewardGetPop::SetPop(const List<Ref<Zez::Item>>& items) {
  const auto things = items.FindAll([](const auto& item) { return bool(item); });  // A mail may be words alone.
  for (int i = 0; i < std::ssize(itemTransList); ++i) {
    const Slot& slot = itemTransList[i];
    // Nulls are already gone, so filled slots have no gaps: an item, a null and another item take
    // slots 0 and 1.
    slot.holder->SetActive(i < things.Count());
    if (i >= things.Count()) continue;
    slot.item->SetItem(*things[i]);
    slot.lb_Name->text = Common::GetItemName(*things[i]);
  }
  // Comes last, once it is settled which holders are active.
  grid->Reposition();
}

void AttendanceRewardGetPop::SetLongTermTitle() { lb_Title->text = TextOf(SysMessageType::Attendance_LongTerm_Title2); }

void AttendanceRewardGetPop::OnClickOk() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}
