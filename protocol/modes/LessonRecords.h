// The private lesson: one batter plays a row of computer teams for XP and gold.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/PlayerEnums.h"

namespace Zez {

struct LessonPlayerData {
  int32_t BasicId{};
  int32_t Level{};
  Zez::PositionType PositionType{};  // SP or RP for a pitcher
  int32_t SkillId1{};                // the unique skill
  int32_t SkillId2{};
  int32_t SkillId3{};
  int32_t BotStatusId{};
  FIELDS(BasicId, Level, PositionType, SkillId1, SkillId2, SkillId3, BotStatusId)
};

struct LessonTeamData {
  int32_t LessonTeamId{};
  List<Ref<LessonPlayerData>> Players;  // in batting and in pitching order
  FIELDS(LessonTeamId, Players)
};

struct LessonXp {
  int32_t Count{};
  int32_t Xp{};
  int32_t SpecialXp{};  // the extra of a special ticket
  FIELDS(Count, Xp, SpecialXp)
};

struct LessonGold {
  int32_t Count{};
  int32_t Gold{};
  int32_t SpecialGold{};  // the extra of a special ticket
  FIELDS(Count, Gold, SpecialGold)
};

// How often each thing happened and what it earned, in one match or in the whole lesson.
struct LessonRecord {
  Map<LessonXpGetType, Ref<LessonXp>> XpGetCount;
  Map<WinLoseType, Ref<LessonGold>> GoldGetCount;
  FIELDS(XpGetCount, GoldGetCount)
};

struct LessonData {
  int32_t LessonTicket{};
  int32_t LessonTicketMax{};
  int32_t LessonTicketPassMax{};  // the limit while the season pass's special track is active
  TimeSpan ChargeRemainTime;      // until the next ticket
  TimeSpan ChargeTime;            // from one ticket to the next
  int32_t SpecialTicketPrice{};   // in gems
  int32_t SpecialTicketBuyCount{};
  int32_t SpecialTicketBuyMaxCount{};
  TimeSpan SpecialTicketResetRemainTime;
  int32_t LessonTeamId{};           // the last team beaten in this lesson; 0 for none
  int32_t SelectedBatterBasicId{};  // 0 for none
  PositionType SelectedBatterPositionType{};
  int32_t RewardXp{};  // earned so far in this lesson
  int32_t RewardGold{};
  Ref<Zez::LessonRecord> LessonRecord;
  FIELDS(LessonTicket, LessonTicketMax, LessonTicketPassMax, ChargeRemainTime, ChargeTime, SpecialTicketPrice,
         SpecialTicketBuyCount, SpecialTicketBuyMaxCount, SpecialTicketResetRemainTime, LessonTeamId,
         SelectedBatterBasicId, SelectedBatterPositionType, RewardXp, RewardGold, LessonRecord)
};

}  // namespace Zez
