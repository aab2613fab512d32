/*
 * Keeps the time of the last seen notice in the device's store; any other time, even an earlier
 * one, counts as new.
 */
#include "app/global/Addresses.h"

#include "engine/base/Format.h"
#include "engine/device/Store.h"

namespace {

constexpr char NoticeKey[] = "";

}  // namespace

bool Addresses::CheckNoticeUpdated() const {
  return !noticeUrl.empty() && Store::Current().GetText(NoticeKey) != ToText(noticeTime);
}

void Addresses::SaveNoticeTime() { Store::Current().SetText(NoticeKey, ToText(noticeTime)); }
