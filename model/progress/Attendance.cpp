/*
 * Keeps the latest answer of each attendance check and works out from it which rewards are due and
 * how the run of days stands. SetData has to come first, since the other methods read the stored
 * answer without testing it. It also decides whether isRewardGet is raised, which TakeUnseen later
 * uses up for the long campaign.
 */
#include "model/progress/Attendance.h"

#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"
#include "tables/TableManager.h"
#include "tables/economy/AttendanceTables.h"

namespace {

// A list of mails counts even when it is empty.
bool BringsSomething(const Ref<Zez::RewardData>& reward) {
  return reward && (!ShopEx::GetRewardItems(*reward).empty() || !reward->MailItems.IsAbsent());
}

Ref<Zez::AttendanceReward> RewardOfDay(const List<Ref<Zez::AttendanceReward>>& calendar, int lv, int day) {
  return calendar.Find([=](const auto& reward) { return reward->Day == day && reward->AttendanceLvGroup == lv; });
}

}  // namespace

void UserAttendanceData::SetData(const Ref<ZezGame::AttendanceCheckRes>& answer) {
  AttendanceData = answer;
  RemainTime->SetTime(answer->RemainTime);
  isRewardGet = BringsSomething(answer->Reward);
}

Ref<Zez::AttendanceReward> UserAttendanceData::GetRewardList(int lv, int day) const {
  return RewardOfDay(AttendanceData->AttendanceRewards, lv, day);
}

bool UserAttendanceData::AllReceived() const {
  const auto& calendar = AttendanceData->AttendanceRewards;
  // Any level but 1 means that the first calendar is behind the player. On level 1 the days must
  // reach the number of entries: with 7 entries, day 6 is not enough and day 7 is. A calendar that
  // was not sent at all counts as unfinished.
  return AttendanceData->Level != 1 || (!calendar.IsAbsent() && AttendanceData->Days >= calendar.Count());
}

void LongTermAttendanceData::SetData(const Ref<ZezGame::LongTermAttendanceCheckRes>& answer) {
  AttendanceData = answer;
  RemainTime->SetTime(answer->RemainTime);
  basicData = Tables().longTermAttendanceBasicTable.GetData(answer->BasicId);
  isRewardGet = BringsSomething(answer->Reward);
}

void LongTermAttendanceData::TakeUnseen() {
  if (isRewardGet) {
    // Lowered before the reward is handed over, so a second call gives nothing.
    isRewardGet = false;
    UserData::Instance()->RewardGet(AttendanceData->Reward, true);
  }
}

void LongTermAttendanceData::StartOver(int days) {
  AttendanceData->Days = days;
  // The checks go together with the day count, because checkedDay counts them; left standing, they
  // would count toward the prize of the new run.
  for (const auto& reward : AttendanceData->AttendanceRewards) reward->IsChecked = false;
}

Ref<Zez::AttendanceReward> LongTermAttendanceData::GetRewardList(int lv, int day) const {
  return RewardOfDay(AttendanceData->AttendanceRewards, lv, day);
}

Ref<Zez::AttendanceReward> LongTermAttendanceData::GetDayData(int day) const {
  return AttendanceData->AttendanceRewards.Find([day](const auto& reward) { return reward->Day == day; });
}

int LongTermAttendanceData::checkedDay() const {
  return static_cast<int>(std::ranges::count_if(AttendanceData->AttendanceRewards, &Zez::AttendanceReward::IsChecked));
}

bool LongTermAttendanceData::IsLastRewardFail() const {
  const int days = AttendanceData->Days;
  // Compares the days missed so far with the number that may be missed. With 28 days in total and
  // 25 needed, 3 may be missed: on day 10, 7 checks are still enough and 6 are not. Day 0 is never
  // a failure.
  return days != 0 && days - checkedDay() > basicData->TotalDays - basicData->CompleteRewardDays;
}

bool LongTermAttendanceData::IsLastRewardComplete() const { return checkedDay() >= basicData->CompleteRewardDays; }
