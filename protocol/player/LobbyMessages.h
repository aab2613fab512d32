// What the lobby needs when it opens, and the daily check-in.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/Protocol.h"

namespace Zez {
struct AttendanceReward;
struct RewardBoxesInfo;
struct RewardData;
}  // namespace Zez

namespace ZezGame {

struct AchievementInfoGetRes;
struct ClubAlarmDataGetRes;
struct CostumeGoodsListRes;
struct GlobalRankEndCheckRes;
struct GlobalRankGetRes;
struct HonorShopGoodsListRes;
struct MailBoxListGetRes;
struct MyLeagueEndCheckRes;
struct MyLeagueRankGetRes;
struct NationalRankEndCheckRes;
struct NationalRankGetRes;
struct NoticeRes;
struct ShopGoodsListRes;
struct StorageListGetRes;
struct SuperPassStateGetRes;
struct SuperSevenGetRes;
struct SuperSurvivalEndCheckRes;

struct AttendanceCheckReq : Request<ProtocolId::AttendanceCheck, struct AttendanceCheckRes> {};

struct AttendanceCheckRes : Response<ProtocolId::AttendanceCheck> {
  int8_t Days{};  // attended in this cycle
  List<Ref<Zez::AttendanceReward>> AttendanceRewards;
  int8_t Level{};
  TimeSpan RemainTime;  // until the next check
  Ref<Zez::RewardBoxesInfo> RewardBoxesInfo;
  Ref<Zez::RewardData> Reward;  // absent or empty when this check gave nothing
  bool IsDailyPickAble{};
  float DailyPickRate{};  // above 1 during an event
  int32_t DailyPickXp{};
  int32_t DailyPickAdXp{};
  bool WelcomeClearGet{};  // the welcome event's last reward was taken
  FIELDS_AFTER(ProtocolRes, Days, AttendanceRewards, Level, RemainTime, RewardBoxesInfo, Reward, IsDailyPickAble,
               DailyPickRate, DailyPickXp, DailyPickAdXp, WelcomeClearGet)
};

// Brings the answers of eighteen other requests at once. Each has a Result of its own, and any may be absent.
struct LobbyEnterReq : Request<ProtocolId::LobbyEnter, struct LobbyEnterRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

struct LobbyEnterRes : Response<ProtocolId::LobbyEnter> {
  Ref<ZezGame::StorageListGetRes> StorageListGetRes;
  Ref<ZezGame::ShopGoodsListRes> ShopGoodsListRes;
  Ref<ZezGame::HonorShopGoodsListRes> HonorShopGoodsListRes;
  Ref<ZezGame::MyLeagueEndCheckRes> MyLeagueEndCheckRes;
  Ref<ZezGame::GlobalRankEndCheckRes> GlobalRankEndCheckRes;
  Ref<ZezGame::NationalRankEndCheckRes> NationalRankEndCheckRes;
  Ref<ZezGame::MyLeagueRankGetRes> MyLeagueRankGetRes;
  Ref<ZezGame::GlobalRankGetRes> GlobalRankGetRes;
  Ref<ZezGame::NationalRankGetRes> NationalRankGetRes;
  Ref<ZezGame::AttendanceCheckRes> AttendanceCheckRes;
  Ref<ZezGame::SuperSevenGetRes> SuperSevenGetRes;
  Ref<ZezGame::NoticeRes> NoticeRes;
  Ref<ZezGame::MailBoxListGetRes> MailBoxListGetRes;
  Ref<ZezGame::ClubAlarmDataGetRes> ClubAlarmDataGetRes;
  Ref<ZezGame::AchievementInfoGetRes> AchievementInfoGetRes;
  Ref<ZezGame::SuperPassStateGetRes> SuperPassStateGetRes;
  Ref<ZezGame::SuperSurvivalEndCheckRes> SuperSurvivalEndCheckRes;
  Ref<ZezGame::CostumeGoodsListRes> CostumeGoodsListRes;
  Zez::ConfrontationState ConfrontationState{};
  bool IsPowerTutorialView{};  // the power tutorial was shown before
  FIELDS_AFTER(ProtocolRes, StorageListGetRes, ShopGoodsListRes, HonorShopGoodsListRes, MyLeagueEndCheckRes,
               GlobalRankEndCheckRes, NationalRankEndCheckRes, MyLeagueRankGetRes, GlobalRankGetRes, NationalRankGetRes,
               AttendanceCheckRes, SuperSevenGetRes, NoticeRes, MailBoxListGetRes, ClubAlarmDataGetRes,
               AchievementInfoGetRes, SuperPassStateGetRes, SuperSurvivalEndCheckRes, CostumeGoodsListRes,
               ConfrontationState, IsPowerTutorialView)
};

}  // namespace ZezGame
