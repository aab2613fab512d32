// Not called by the game: GetRewardList.
// The two calendars of check-ins: the daily one, and the long campaign with a prize for missing few days.
#pragma once

#include "core/RemainTime.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tables/Table.h"

namespace QuintaroTable {
struct LongTermAttendanceBasic;
}

struct UserAttendanceData {
  void SetData(const Ref<ZezGame::AttendanceCheckRes>& answer);

  // Absent for a day that the calendar lacks.
  Ref<Zez::AttendanceReward> GetRewardList(int lv, int day) const;
  bool IsDailyPickEvent() const { return AttendanceData->DailyPickRate > 1; }
  // The first calendar, which newcomers get, is done.
  bool AllReceived() const;

  Ref<ZezGame::AttendanceCheckRes> AttendanceData;
  bool isRewardGet = false;                            // The last check has brought a reward that is still to be shown.
  Ref<::RemainTime> RemainTime = New<::RemainTime>();  // Until the next day.
};

struct LongTermAttendanceData {
  void SetData(const Ref<ZezGame::LongTermAttendanceCheckRes>& answer);
  // Gives the player a reward that nothing will show any more.
  void TakeUnseen();
  // A failed run was given up: none of its days counts any more.
  void StartOver(int days);

  Ref<Zez::AttendanceReward> GetRewardList(int lv, int day) const;
  Ref<Zez::AttendanceReward> GetDayData(int day) const;
  int checkedDay() const;
  // Too many days were missed for the prize.
  bool IsLastRewardFail() const;
  bool IsLastRewardComplete() const;

  Ref<ZezGame::LongTermAttendanceCheckRes> AttendanceData;
  Row<QuintaroTable::LongTermAttendanceBasic> basicData;
  bool isRewardGet = false;
  Ref<::RemainTime> RemainTime = New<::RemainTime>();
};
