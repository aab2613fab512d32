// A club as lists and its own pages show it.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace Zez {

struct ClubGradeInfo {
  int32_t GradeId{};  // a row of the club grade table
  int32_t LevelMaxCp{};
  FIELDS(GradeId, LevelMaxCp)
};

// The summary of a club.
struct ClubInfoBasic {
  int64_t Seq{};         // its id, ClubSeq in requests
  int32_t BattleRank{};  // 0 when it is not ranked
  Text Name;
  Text Country;
  int32_t TrophyLimit{};  // needed to join; 0 for no limit
  int32_t MemberCount{};
  int32_t MemberMaxCount{};
  ClubJoinCondition JoinCondition{};
  bool RequestJoin{};  // the player's request to join is pending
  Ref<ClubGradeInfo> ClubGrade;
  int32_t CountryChangeCost{};  // in gems
  FIELDS(Seq, BattleRank, Name, Country, TrophyLimit, MemberCount, MemberMaxCount, JoinCondition, RequestJoin,
         ClubGrade, CountryChangeCost)
};

// The FixGet members count the certain cards of the week's box.
struct ClubWeeklyAttendance {
  int32_t Step{};             // a row of the club attendance table
  int32_t StepExp{};          // gathered within the step
  TimeSpan RemainTime;        // of the week
  int32_t WeeklyClubGrade{};  // the grade that fixes this week's steps
  int32_t RewardBoxBasicId{};
  int16_t FixGetLegend{};
  int16_t FixGetAllStar{};
  int16_t FixGetMajor{};
  int16_t FixGetMinor{};
  int16_t FixGetNormal{};
  FIELDS(Step, StepExp, RemainTime, WeeklyClubGrade, RewardBoxBasicId, FixGetLegend, FixGetAllStar, FixGetMajor,
         FixGetMinor, FixGetNormal)
};

struct ClubReward {
  ClubRewardType Type{};
  int32_t State{};  // the number in the reward's notice
  Ref<Item> Reward;
  Ref<MoneyItems> BoxItems;  // what the reward box held
  Ref<Zez::Money> Money;     // the balances after the reward
  FIELDS(Type, State, Reward, BoxItems, Money)
};

// The Upgrade members describe the next expansion of the member limit.
struct ClubInfo {
  Ref<Zez::ClubInfoBasic> ClubInfoBasic;
  Text Introduce;
  Text MasterNickname;
  int32_t Cp{};  // club points
  int32_t ManagerCount{};
  int32_t AceCount{};
  int32_t MaxManagerCount{};
  int32_t MaxAceCount{};
  PriceType UpgradeMemberPriceType{};
  int32_t UpgradeMemberPriceValue{};
  int32_t UpgradeMemberMaxCount{};
  int32_t UpgradeMemberManagerCount{};
  bool CanUpgradeMember{};
  Ref<ClubWeeklyAttendance> WeeklyAttendance;
  Ref<ClubReward> WeeklyAttendanceReward;  // absent unless one waits for the player
  Zez::ClubRecommendState ClubRecommendState{};
  Zez::ConfrontationState ConfrontationState{};
  bool HasConfrontationRankReward{};
  FIELDS(ClubInfoBasic, Introduce, MasterNickname, Cp, ManagerCount, AceCount, MaxManagerCount, MaxAceCount,
         UpgradeMemberPriceType, UpgradeMemberPriceValue, UpgradeMemberMaxCount, UpgradeMemberManagerCount,
         CanUpgradeMember, WeeklyAttendance, WeeklyAttendanceReward, ClubRecommendState, ConfrontationState,
         HasConfrontationRankReward)
};

// The filters of a club search. An absent one does not filter.
struct SearchDetail {
  Text Country;
  std::optional<int32_t> TrophyLimit;
  std::optional<ClubJoinCondition> JoinCondition;
  Text Name;
  FIELDS(Country, TrophyLimit, JoinCondition, Name)
};

// No message carries this.
struct JoinRequestClub {
  Ref<ClubInfoBasic> ClubInfo;
  TimeSpan RequestTime;
  FIELDS(ClubInfo, RequestTime)
};

}  // namespace Zez
