/*
 * Joins a gift to its two countdowns, and keeps in the device's store whether it has been seen.
 */
#include "model/progress/UserTimeGiftData.h"

#include "engine/base/Format.h"
#include "engine/device/Store.h"
#include "model/account/UserData.h"

UserTimeGiftData::UserTimeGiftData(const Ref<Zez::TimeGiftData>& gift) : info(gift) {
  if (!gift) return;
  remainTime = New<RemainTime>(gift->WaitingRemainTime);
  endRemainTime = New<RemainTime>(gift->RewardRemainTime);
}

bool UserTimeGiftData::ViewCheck() const { return !info || Store::Current().GetInt(StoreKey()) != 0; }
// Needs a gift, because StoreKey reads `info` unchecked; ViewCheck tests for one first.
void UserTimeGiftData::SetViewCheck(bool seen) const { Store::Current().SetInt(StoreKey(), seen); }

std::string UserTimeGiftData::StoreKey() const {
  // Gift 7 for Suid 42 gives "TimeGift_7_42", so accounts on one phone stay apart.
  return Format("TimeGift_{0}_{1}", info->BasicId, UserData::Instance()->Suid);
}
