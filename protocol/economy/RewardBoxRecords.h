// The timed slots that hold the boxes won in matches. Times are as of the moment the record arrives.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/PlayerEnums.h"

namespace Zez {

// One slot.
struct RewardBox {
  int64_t Seq{};                 // names the box in requests
  RewardBoxSlotStep SlotStep{};  // the row
  int8_t SlotIndex{};
  RewardBoxState State{};  // None for an empty slot
  UserClass ClassId{};
  TimeSpan RemainTime;  // of the unlock, while it runs
  int32_t BasicId{};
  Map<Rarity, int32_t> FixedCardCount;  // the certain cards
  int32_t GoldMax{};
  int32_t GoldMin{};
  int32_t AdViewableCount{};       // adverts that may still speed this box up
  Rarity ProbabilityCardRarity{};  // of the card that may come on top
  bool HasStarPiece{};
  int32_t MyLeagueBonusPercent{};
  FIELDS(Seq, SlotStep, SlotIndex, State, ClassId, RemainTime, BasicId, FixedCardCount, GoldMax, GoldMin,
         AdViewableCount, ProbabilityCardRarity, HasStarPiece, MyLeagueBonusPercent)
};

// Runs until its time or its count is used up; either may be absent.
struct RewardEventData {
  std::optional<TimeSpan> RemainTime;
  std::optional<int32_t> RemainValue;
  Text Resource;  // names the icon under "Texture/Event/" and the lobby's decorations
  int32_t NameId{};
  int32_t InfoId{};  // a system message, whose {0} is EventValue for gold and gems
  RewardEventType EventType{};
  int32_t EventValue{};
  int8_t StrikeCount{};
  int8_t BallCount{};
  FIELDS(RemainTime, RemainValue, Resource, NameId, InfoId, EventType, EventValue, StrikeCount, BallCount)
};

struct RewardBoxesInfo {
  List<Ref<RewardBox>> NormalBoxes;
  List<Ref<RewardBox>> AttendanceBoxes;
  int32_t TargetAttendance{};  // the days that open the attendance row
  int32_t CurrentAttendance{};
  TimeSpan TargetAttendanceRemainTime;
  int32_t AdViewableCount{};              // speed-up adverts left in this period
  TimeSpan AdRemainTime;                  // of this period
  TimeSpan DefaultAdRemainTime;           // the length of a period
  int32_t DefaultAdViewableTotalCount{};  // the adverts of a period
  int32_t DefaultAdViewableEachCount{};
  int32_t AdDecreaseMinute{};                 // what one advert takes off an unlock
  Ref<Zez::RewardEventData> RewardEventData;  // absent when none runs
  int32_t QuickDeliveryMax{};                 // the most quick-delivery tickets that can be held
  int32_t QuickDeliveryEarnedDay{};           // earned today
  int32_t QuickDeliveryMaxDay{};
  FIELDS(NormalBoxes, AttendanceBoxes, TargetAttendance, CurrentAttendance, TargetAttendanceRemainTime, AdViewableCount,
         AdRemainTime, DefaultAdRemainTime, DefaultAdViewableTotalCount, DefaultAdViewableEachCount, AdDecreaseMinute,
         RewardEventData, QuickDeliveryMax, QuickDeliveryEarnedDay, QuickDeliveryMaxDay)
};

// No message carries this.
struct RewardBoxData {
  int64_t RewardBoxSeq{};
  int32_t SlotIndex{};
  int32_t RewardBasicId{};
  bool IsLocked{};
  TimeSpan RemainTime;
  int32_t NormalGradeCount{};
  int32_t MinorGradeCount{};
  int32_t MajorGradeCount{};
  int32_t AllStarGradeCount{};
  int32_t LegendGradeCount{};
  int32_t BonusNormalGradeCount{};
  int32_t BonusMinorGradeCount{};
  int32_t BonusMajorGradeCount{};
  int32_t BonusAllStarGradeCount{};
  int32_t BonusLegendGradeCount{};
  int32_t AcquisitionGoldMin{};
  int32_t AcquisitionGoldMax{};
  int16_t StadiumBasicId{};
  int32_t AdCount{};
  int32_t OriginBoxCoolTime{};
  int32_t OriginBoxOpenCash{};
  int32_t BoxCoolTime{};
  int32_t BoxOpenCash{};
  FIELDS(RewardBoxSeq, SlotIndex, RewardBasicId, IsLocked, RemainTime, NormalGradeCount, MinorGradeCount,
         MajorGradeCount, AllStarGradeCount, LegendGradeCount, BonusNormalGradeCount, BonusMinorGradeCount,
         BonusMajorGradeCount, BonusAllStarGradeCount, BonusLegendGradeCount, AcquisitionGoldMin, AcquisitionGoldMax,
         StadiumBasicId, AdCount, OriginBoxCoolTime, OriginBoxOpenCash, BoxCoolTime, BoxOpenCash)
};

// No message carries this.
struct BuffChestKey {
  int32_t Id{};
  Zez::BuffChestKeyConditionType BuffChestKeyConditionType{};
  int32_t NameId{};
  TimeSpan RemainTime;
  Text Resource;
  int32_t MessageId{};
  FIELDS(Id, BuffChestKeyConditionType, NameId, RemainTime, Resource, MessageId)
};

}  // namespace Zez
