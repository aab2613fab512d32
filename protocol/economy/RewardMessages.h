// Rewards for playing: the trophy road, double gold, the day's adverts, stadiums, achievements and the long-term
// attendance.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/User.h"

namespace ZezGame {

// One step of the trophy road.
struct TrophyRewardInfo {
  int32_t TrophyCount{};  // the best trophy count that opens it
  Zez::UserClass ClassId{};
  Ref<Zez::Item> Item;  // the free reward
  int8_t CardKind{};
  bool Rewarded{};
  bool Purchased{};
  Ref<Zez::Item> SalesItem;  // absent, or of type None, when the step sells nothing
  Zez::PriceType PriceType{};
  Decimal PriceValue;
  FIELDS(TrophyCount, ClassId, Item, CardKind, Rewarded, Purchased, SalesItem, PriceType, PriceValue)
};

struct TrophyRewardInfosGetReq : Request<ProtocolId::TrophyRewardInfosGet, struct TrophyRewardInfosGetRes> {};

struct TrophyRewardInfosGetRes : Response<ProtocolId::TrophyRewardInfosGet> {
  int32_t BestTrophy{};
  List<Ref<TrophyRewardInfo>> TrophyRewardInfos;
  FIELDS_AFTER(ProtocolRes, BestTrophy, TrophyRewardInfos)
};

struct TrophyRewardGetReq : Request<ProtocolId::TrophyRewardGet, struct TrophyRewardGetRes> {
  int32_t Trophy{};  // the step's TrophyCount
  FIELDS_AFTER(Protocol, Trophy)
};

struct TrophyRewardGetRes : Response<ProtocolId::TrophyRewardGet> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct TrophyRewardBuyReq : Request<ProtocolId::TrophyRewardBuy, struct TrophyRewardBuyRes> {
  int32_t TrophyCount{};
  FIELDS_AFTER(Protocol, TrophyCount)
};

struct TrophyRewardBuyRes : Response<ProtocolId::TrophyRewardBuy> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

// What the league match just played has earned.
struct DoubleGoldCheckReq : Request<ProtocolId::DoubleGoldCheck, struct DoubleGoldCheckRes> {};

struct DoubleGoldCheckRes : Response<ProtocolId::DoubleGoldCheck> {
  bool NeedToPopUp{};  // an advert is offered that doubles WinGold
  int32_t WinGold{};
  int32_t DefeatGold{};
  int32_t HotTimeAddGold{};
  int32_t HotTimeAddGem{};
  Ref<Zez::Item> SuperPassItem;  // gold or gems; absent, or a count of 0, for none
  Ref<Zez::Item> QuickDeliveryItem;
  List<Ref<Zez::PlayerXp>> PlayerXps;
  FIELDS_AFTER(ProtocolRes, NeedToPopUp, WinGold, DefeatGold, HotTimeAddGold, HotTimeAddGem, SuperPassItem,
               QuickDeliveryItem, PlayerXps)
};

struct DoubleGoldGetReq : Request<ProtocolId::DoubleGoldGet, struct DoubleGoldGetRes> {};

struct DoubleGoldGetRes : Response<ProtocolId::DoubleGoldGet> {
  Ref<Zez::Money> Money;
  int32_t WinGold{};
  int32_t DefeatGold{};
  FIELDS_AFTER(ProtocolRes, Money, WinGold, DefeatGold)
};

// The day's series of adverts.
struct AdCheckReq : Request<ProtocolId::AdCheck, struct AdCheckRes> {};

struct AdCheckRes : Response<ProtocolId::AdCheck> {
  int8_t AdNumber{};  // the next one, from 1
  bool IsEvent{};
  Zez::UserClass ClassId{};  // the rewards were made for this class
  TimeSpan RemainTime;       // until the series starts over
  List<Ref<Zez::AdReward>> Rewards;
  FIELDS_AFTER(ProtocolRes, AdNumber, IsEvent, ClassId, RemainTime, Rewards)
};

// Repeats what the client knows of the series, so that the server can tell when it is stale.
struct AdRewardGetReq : Request<ProtocolId::AdRewardGet, struct AdRewardGetRes> {
  bool IsEvent{};
  int8_t AdNumber{};
  Zez::UserClass ClassId{};
  FIELDS_AFTER(Protocol, IsEvent, AdNumber, ClassId)
};

struct AdRewardGetRes : Response<ProtocolId::AdRewardGet> {
  bool IsMatched{};  // when false, nothing was granted
  Ref<Zez::RewardData> Reward;
  TimeSpan RemainTime;
  FIELDS_AFTER(ProtocolRes, IsMatched, Reward, RemainTime)
};

struct StadiumRewardGetReq : Request<ProtocolId::StadiumRewardGet, struct StadiumRewardGetRes> {
  int16_t StadiumBasicId{};
  FIELDS_AFTER(Protocol, StadiumBasicId)
};

struct StadiumRewardGetRes : Response<ProtocolId::StadiumRewardGet> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct AchievementInfoGetReq : Request<ProtocolId::AchievementInfoGet, struct AchievementInfoGetRes> {};

struct AchievementInfoGetRes : Response<ProtocolId::AchievementInfoGet> {
  List<Ref<Zez::Achievement>> Achievements;
  FIELDS_AFTER(ProtocolRes, Achievements)
};

struct AchievementRewardGetReq : Request<ProtocolId::AchievementRewardGet, struct AchievementRewardGetRes> {
  Zez::AchievementType AchievementType{};
  FIELDS_AFTER(Protocol, AchievementType)
};

struct AchievementRewardGetRes : Response<ProtocolId::AchievementRewardGet> {
  Ref<Zez::RewardData> RewardData;
  Ref<Zez::Achievement> Achievement;  // after the claim
  FIELDS_AFTER(ProtocolRes, RewardData, Achievement)
};

struct LongTermAttendanceCheckReq : Request<ProtocolId::LongTermAttendanceCheck, struct LongTermAttendanceCheckRes> {};

struct LongTermAttendanceCheckRes : Response<ProtocolId::LongTermAttendanceCheck> {
  int8_t Days{};  // the campaign's current day, from 1; 0 before it starts
  List<Ref<Zez::AttendanceReward>> AttendanceRewards;
  Ref<Zez::RewardData> Reward;  // what this check-in granted
  TimeSpan RemainTime;
  int32_t BasicId{};           // the campaign
  bool AttendanceStartAble{};  // a failed campaign may be reset
  FIELDS_AFTER(ProtocolRes, Days, AttendanceRewards, Reward, RemainTime, BasicId, AttendanceStartAble)
};

struct LongTermAttendanceResetReq : Request<ProtocolId::LongTermAttendanceReset, struct LongTermAttendanceResetRes> {};

struct LongTermAttendanceResetRes : Response<ProtocolId::LongTermAttendanceReset> {
  int8_t Days{};
  FIELDS_AFTER(ProtocolRes, Days)
};

}  // namespace ZezGame
