/*
 * Wraps the reward box records in objects with running timers and works out states, prices and
 * free slots from them. Time is applied when someone asks: State() turns a finished delivery into
 * an openable box, and AdViewableCount() starts a new advert period. Both write into the shared
 * records, so read a box's state through State() and not from info directly.
 */
#include "model/progress/UserRewardBoxesData.h"

#include "engine/device/Store.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "tables/TableManager.h"
#include "tables/economy/ItemTables.h"

namespace {

constexpr char SecondRowKey[] = "AttendenceBoxesOpen";

// Counting goes through State(), so it also brings each box up to date.
int CountInState(const std::vector<Ref<UserRewardBox>>& boxes, Zez::RewardBoxState state) {
  return static_cast<int>(std::ranges::count(boxes, state, &UserRewardBox::State));
}

int CountFilled(const std::vector<Ref<UserRewardBox>>& boxes) {
  return static_cast<int>(boxes.size()) - CountInState(boxes, Zez::RewardBoxState::None);
}

}  // namespace

Zez::RewardBoxState UserRewardBox::State() {
  // Only a running delivery can end. A Locked box stays Locked, whatever its timer says.
  if (info->State == Zez::RewardBoxState::Processing && RemainTime->NoTime())
    info->State = Zez::RewardBoxState::Openable;
  return info->State;
}

Row<QuintaroTable::RewardBoxBasic> UserRewardBox::Kind() const {
  return Tables().rewardBoxBasicTable.GetData(info->BasicId);
}

int UserRewardBox::GemCost() {
  // A locked box costs the full price of its kind. For the others the price follows from the time
  // left.
  return State() == Zez::RewardBoxState::Locked ? Kind()->OpenGem
                                                : RewardBoxEx::GemsToOpen(*Kind(), RemainTime->Time());
}

Ref<Zez::RewardEventData> UserRewardEvent::GetData() const {
  // An absent RemainValue means no limit of uses, so 1 stands in for it; 0 ends the event.
  // Likewise an event without a timer does not run out.
  if (!data || (remainTime && remainTime->NoTime()) || data->RemainValue.value_or(1) < 1) return {};
  return data;
}

UserRewardBoxesData::UserRewardBoxesData(const Ref<Zez::RewardBoxesInfo>& record)
    : info(record), AdRemainTime(New<RemainTime>(record->AdRemainTime)), rewardEvent{record->RewardEventData} {
  for (const auto& box : record->NormalBoxes) NormalBoxes.push_back(New<UserRewardBox>(box));
  for (const auto& box : record->AttendanceBoxes) AttendanceBoxes.push_back(New<UserRewardBox>(box));
  // The timer can only be made here, as it is read from data that may be absent.
  if (rewardEvent.data) rewardEvent.remainTime = RemainTime::IfAny(rewardEvent.data->RemainTime);
}

std::vector<Ref<UserRewardBox>> UserRewardBoxesData::All() const {
  // The row is copied, so the erasing below leaves the slots alone. The boxes themselves are
  // shared with the rows.
  std::vector<Ref<UserRewardBox>> boxes = NormalBoxes;
  boxes.insert(boxes.end(), AttendanceBoxes.begin(), AttendanceBoxes.end());
  std::erase_if(boxes, [](const Ref<UserRewardBox>& box) { return box->State() == Zez::RewardBoxState::None; });
  return boxes;
}

Ref<UserRewardBox> UserRewardBoxesData::Find(int64_t seq) const {
  for (const Ref<UserRewardBox>& box : All()) {
    if (box->info->Seq == seq) return box;
  }
  return {};
}

bool UserRewardBoxesData::AttendanceLock() const {
  // Either way is enough: at 3 of 5 check-ins the row is locked, unless the pass applies.
  return info->CurrentAttendance < info->TargetAttendance && !UserData::Instance()->superPassData->IsSuperPassApply();
}

bool UserRewardBoxesData::IsFull() const {
  // While the second row is locked its boxes are left out, because SlotCount() leaves out its
  // slots too. Both sides must follow the same lock.
  return CountFilled(NormalBoxes) + (AttendanceLock() ? 0 : CountFilled(AttendanceBoxes)) >= SlotCount();
}

bool UserRewardBoxesData::RewardAble() const {
  return CountInState(NormalBoxes, Zez::RewardBoxState::Openable) +
             CountInState(AttendanceBoxes, Zez::RewardBoxState::Openable) >
         0;
}

int UserRewardBoxesData::AttendenceCoreOpen() { return Store::Current().GetInt(SecondRowKey, -1); }
void UserRewardBoxesData::SetAttendenceCoreOpen(int shown) { Store::Current().SetInt(SecondRowKey, shown); }

int UserRewardBoxesData::AdViewableCount() {
  // When the period is over, the full count returns and the timer starts again at once. Without
  // the new time every later call would refill the count.
  if (AdRemainTime->NoTime()) {
    info->AdViewableCount = info->DefaultAdViewableTotalCount;
    AdRemainTime->SetTime(info->DefaultAdRemainTime);
  }
  return info->AdViewableCount;
}

int UserRewardBoxesData::GetQuickTicketCount() {
  constexpr Zez::ItemType Ticket = Zez::ItemType::QuickDeliveryTicket;
  // The ticket's basic id is not fixed here but read from the table row of its item type.
  return UserData::Instance()->GetInventoryItemCount(Ticket, Tables().itemManageListTable[+Ticket]->BasicId);
}
