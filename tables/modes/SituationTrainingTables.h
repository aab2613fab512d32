// Situation training and its rewards.
#pragma once

#include "tables/Table.h"

ENUM(SituationTrainingRewardType, int32_t, None, Reward_Position_CF_1B, Reward_Position_C_RP, Reward_Position_SS_RF,
     Reward_Position_2B_LF, Reward_Position_SP_3B, Reward_Position_CenterLine, Reward_Position_CornerLine, End)

namespace QuintaroTable {

struct SituationTraining {
  FIELDS()
};

struct SituationTrainingBasic {
  FIELDS()
};

struct SituationTrainingPlayer {
  FIELDS()
};

struct SituationTrainingReward {
  FIELDS()
};

struct SituationTrainingStarPiece {
  FIELDS()
};

}  // namespace QuintaroTable
