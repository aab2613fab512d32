// Club cooperation: an event in which the members play computer teams and the club is ranked by their points.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

// A computer team and the club's progress against it.
struct ClubCooperationTeam {
  int32_t TeamId{};
  int32_t PhaseStep{};
  int32_t CurPoint{};     // gathered in this phase
  int32_t CurMaxPoint{};  // completes this phase
  int32_t PreMaxPoint{};  // completed the phase before
  int32_t Ovr{};
  int32_t ChanceMultiple{};  // multiplies the points of a chance match
  int32_t ChanceRemain{};
  int32_t ChanceTotal{};
  FIELDS(TeamId, PhaseStep, CurPoint, CurMaxPoint, PreMaxPoint, Ovr, ChanceMultiple, ChanceRemain, ChanceTotal)
};

// Type 1 takes Value2 off the stat Value1. Type 2 bans the pitches Value1 and Value2. Type 3 goes by its target: 1
// bars the power swing, 2 the bunt, 3 stealing; 4 makes Value1 the maximum score.
struct ClubCooperationRule {
  int16_t CooperationRuleType{};
  int32_t RuleTypeDescId{};  // a system message, whose {0} is the rule's own text
  int16_t CooperationRuleTarget{};
  int32_t RuleDescId{};  // a system message
  int32_t CooperationRuleValue1{};
  int32_t CooperationRuleValue2{};
  FIELDS(CooperationRuleType, RuleTypeDescId, CooperationRuleTarget, RuleDescId, CooperationRuleValue1,
         CooperationRuleValue2)
};

struct ClubCooperationInfo {
  int32_t RemainTickets{};
  int32_t MaxTickets{};
  List<Ref<ClubCooperationTeam>> Teams;
  List<Ref<ClubCooperationRule>> Rules;
  ClubCooperationState State{};
  Ref<ClubReward> CooperationReward;  // absent unless this answer hands one over
  TimeSpan StartRemainTime;
  TimeSpan EndRemainTime;
  TimeSpan RankCalcRemainTime;
  TimeSpan RankCalcTime;  // how long the calculation takes in all
  FIELDS(RemainTickets, MaxTickets, Teams, Rules, State, CooperationReward, StartRemainTime, EndRemainTime,
         RankCalcRemainTime, RankCalcTime)
};

struct ClubCooperationRank {
  int64_t Seq{};  // the club
  int32_t Rank{};
  int32_t Score{};
  Text Name;
  Text Country;
  Ref<Item> Reward;  // may be absent
  FIELDS(Seq, Rank, Score, Name, Country, Reward)

  // This never travels.
  int64_t ClubSeq{};
};

struct ClubCooperationRankRewardInfo {
  int32_t RankingRange{};   // the last rank that gets it
  int32_t RewardBasicId{};  // a reward box
  int32_t RewardCount{};
  FIELDS(RankingRange, RewardBasicId, RewardCount)
};

// What one member has scored.
struct ClubCooperationRecord {
  int64_t Suid{};
  List<int32_t> Scores;  // one for each match
  int32_t Today{};
  int32_t Total{};
  Text UserName;
  Text Country;
  Text PhotoUrl;
  int32_t RemainTicket{};
  FIELDS(Suid, Scores, Today, Total, UserName, Country, PhotoUrl, RemainTicket)
};

}  // namespace Zez
