// Starting and reporting the matches of a private lesson.
#pragma once

#include "engine/base/Ref.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/modes/LessonRecords.h"
#include "protocol/records/PlayerStatus.h"

namespace ZezGame {

struct LessonDataGetReq : Request<ProtocolId::LessonDataGet, struct LessonDataGetRes> {};

struct LessonDataGetRes : Response<ProtocolId::LessonDataGet> {
  Ref<Zez::LessonData> LessonData;
  FIELDS_AFTER(ProtocolRes, LessonData)
};

// Does not name the batter; that is first told by LessonGameEndReq.
struct LessonGameStartReq : Request<ProtocolId::LessonGameStart, struct LessonGameStartRes> {
  bool SpecialTicket{};  // pays with one instead of a lesson ticket
  int32_t LessonTeamId{};
  FIELDS_AFTER(Protocol, SpecialTicket, LessonTeamId)
};

struct LessonGameStartRes : Response<ProtocolId::LessonGameStart> {
  // The opposing team's players, with levels and skills, for the match about to start.
  Ref<Zez::LessonTeamData> LessonTeamData;
  FIELDS_AFTER(ProtocolRes, LessonTeamData)
};

struct LessonGameEndReq : Request<ProtocolId::LessonGameEnd, struct LessonGameEndRes> {
  int32_t TeamId{};
  int32_t BatterBasicId{};
  Zez::PositionType BatterPositionType{};
  // Told again at the end, since a special ticket earns the extra SpecialXp and SpecialGold.
  bool SpecialTicket{};
  // For something that happened twice, Count is 2 while Xp and SpecialXp stay 0. The records in
  // the answer are where the earnings are read.
  Ref<Zez::LessonRecord> LessonRecord;  // only its counts are filled in
  FIELDS_AFTER(Protocol, TeamId, BatterBasicId, BatterPositionType, SpecialTicket, LessonRecord)
};

struct LessonGameEndRes : Response<ProtocolId::LessonGameEnd> {
  // The whole lesson state again, so tickets and progress need no further LessonDataGetReq.
  Ref<Zez::LessonData> LessonData;
  Ref<Zez::LessonRecord> CurrentRecord;  // of this match
  Ref<Zez::LessonRecord> TotalRecord;    // of the whole lesson
  Ref<Zez::RewardData> RewardData;
  Ref<Zez::PlayerXp> PlayerXp;  // may be absent
  FIELDS_AFTER(ProtocolRes, LessonData, CurrentRecord, TotalRecord, RewardData, PlayerXp)
};

// Sends neither price nor number; the price and the purchase limit are in LessonData.
struct LessonSpecialTicketBuyReq : Request<ProtocolId::LessonSpecialTicketBuy, struct LessonSpecialTicketBuyRes> {};

struct LessonSpecialTicketBuyRes : Response<ProtocolId::LessonSpecialTicketBuy> {
  // No LessonData comes along, so SpecialTicketBuyCount is not refreshed by this answer.
  Ref<Zez::RewardData> RewardData;
  FIELDS_AFTER(ProtocolRes, RewardData)
};

}  // namespace ZezGame
