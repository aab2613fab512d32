// The delivery trucks and the star box, as they stand before the first league game.
#include "localserver/features/economy/Attendance.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

struct TruckRules {
  static constexpr char File[] = "ServerTrucks";

  int32_t CheckInsForSecondTruck{};
  int32_t AdvertsPerDay{};
  int32_t AdvertsPerBox{};
  int32_t MinutesPerAdvert{};
  FIELDS(CheckInsForSecondTruck, AdvertsPerDay, AdvertsPerBox, MinutesPerAdvert)
};

// An empty slot is not listed: the home page counts the entries as boxes.
void TellTrucks(Call& call, const RewardBoxesInfoGetReq&, RewardBoxesInfoGetRes& answer) {
  const TruckRules& rules = Content<TruckRules>();
  const auto userClass = Tables().classTable.Get(+call.account->Kept<Career>()->Class);
  const TimeSpan restOfDay = Current(call, Cycle::Day).Left(call.now);
  answer.RewardBoxesInfo = New<RewardBoxesInfo>(RewardBoxesInfo{
      .NormalBoxes = List<Ref<RewardBox>>::Empty(),
      .AttendanceBoxes = List<Ref<RewardBox>>::Empty(),
      .TargetAttendance = rules.CheckInsForSecondTruck,
      .CurrentAttendance = std::min(call.account->Kept<CheckIns>()->Count, rules.CheckInsForSecondTruck),
      .TargetAttendanceRemainTime = restOfDay,
      .AdViewableCount = rules.AdvertsPerDay,
      .AdRemainTime = restOfDay,
      .DefaultAdRemainTime = TimeSpan::FromDays(1),
      .DefaultAdViewableTotalCount = rules.AdvertsPerDay,
      .DefaultAdViewableEachCount = rules.AdvertsPerBox,
      .AdDecreaseMinute = rules.MinutesPerAdvert,
      .QuickDeliveryMax = userClass->QuickDeliveryTicketMaxHold,
      .QuickDeliveryMaxDay = userClass->QuickDeliveryTicketDayMax});
}

void TellStarBox(Call& call, const CrestmarkRewardBoxInfoReq&, CrestmarkRewardBoxInfoRes& answer) {
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
}

SERVE(TellTrucks, TellStarBox)

}  // namespace
}  // namespace LocalServer
