/*
 * Two switches turn a group of positions or a kind of reward into a list; a value without a case
 * gives an empty list.
 */
#include "tables/Positions.h"

using enum PositionType;

std::vector<PositionType> Common::GetPositionList(PositionType type) {
  // Relies on P to DH being consecutive in PositionType, with no group among them.
  if (type >= P && type <= DH) return {type};
  switch (type) {
    case IF: return {B1, B3, B2, SS};
    case OF: return {LF, CF, RF};
    case BATTERY: return {P, C};
    case SP:
    case RP: return {P};
    default: return {};
  }
}

// SP and RP stay apart here, whereas GetPositionList folds both into P.
std::vector<PositionType> Common::GetPositionTypes(SituationTrainingRewardType reward) {
  using Reward = SituationTrainingRewardType;
  switch (reward) {
    case Reward::Reward_Position_CF_1B: return {CF, B1};
    case Reward::Reward_Position_C_RP: return {C, RP};
    case Reward::Reward_Position_SS_RF: return {SS, RF};
    case Reward::Reward_Position_2B_LF: return {B2, LF};
    case Reward::Reward_Position_SP_3B: return {SP, B3};
    case Reward::Reward_Position_CenterLine: return {CF, B2, SS, C, SP};
    case Reward::Reward_Position_CornerLine: return {B1, B3, RF, LF, RP};
    default: return {};
  }
}
