// The boxes that league matches have won, in their two rows of slots.
#pragma once

#include <vector>

#include "core/RemainTime.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "tables/economy/RewardBoxTables.h"

struct UserRewardBox {
  explicit UserRewardBox(const Ref<Zez::RewardBox>& box) : info(box), RemainTime(New<::RemainTime>(box->RemainTime)) {}

  // Brings info->State up to date: a delivery ends with its time.
  Zez::RewardBoxState State();
  Row<QuintaroTable::RewardBoxBasic> Kind() const;
  // Of opening it now.
  int GemCost();

  Ref<Zez::RewardBox> info;
  Ref<::RemainTime> RemainTime;  // Of its delivery.
};

// An event that raises the rewards of matches.
struct UserRewardEvent {
  // Absent if there is none, or it is over or used up.
  Ref<Zez::RewardEventData> GetData() const;

  Ref<Zez::RewardEventData> data;
  Ref<RemainTime> remainTime;
};

class UserRewardBoxesData {
 public:
  static constexpr int SlotCountCore = RewardBoxEx::SlotsPerRow;

  explicit UserRewardBoxesData(const Ref<Zez::RewardBoxesInfo>& record);

  // Both rows, without their empty slots.
  std::vector<Ref<UserRewardBox>> All() const;
  // Absent once it has been opened.
  Ref<UserRewardBox> Find(int64_t seq) const;

  // The second row opens with enough check-ins, or with the special pass.
  bool AttendanceLock() const;
  int SlotCount() const { return AttendanceLock() ? SlotCountCore : 2 * SlotCountCore; }
  bool IsFull() const;
  bool RewardAble() const;
  // How the box screen last showed the second row: 1 open, 0 locked, -1 never.
  static int AttendenceCoreOpen();
  static void SetAttendenceCoreOpen(int shown);

  // The adverts that are left to shorten deliveries. They come back with each period.
  int AdViewableCount();
  static int GetQuickTicketCount();

  Ref<Zez::RewardBoxesInfo> info;  // The limits and the check-ins.
  std::vector<Ref<UserRewardBox>> NormalBoxes, AttendanceBoxes;
  Ref<RemainTime> AdRemainTime;
  UserRewardEvent rewardEvent;
};
