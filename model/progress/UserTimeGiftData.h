// A gift that has to be waited for, and then waits for a while itself.
#pragma once

#include <string>

#include "core/RemainTime.h"
#include "protocol/economy/TimeGiftRecords.h"

struct UserTimeGiftData {
  // Without a gift, all members stay absent.
  explicit UserTimeGiftData(const Ref<Zez::TimeGiftData>& gift);

  // The player has seen it on this phone, or there is none.
  bool ViewCheck() const;
  void SetViewCheck(bool seen) const;

  Ref<Zez::TimeGiftData> info;
  Ref<RemainTime> remainTime, endRemainTime;

 private:
  std::string StoreKey() const;
};
