// Situation training: a bottom of the ninth for each day of the week, against teams of rising strength.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

ENUM(SituationTrainingRewardType, int32_t, None, Reward_Position_CF_1B, Reward_Position_C_RP, Reward_Position_SS_RF,
     Reward_Position_2B_LF, Reward_Position_SP_3B, Reward_Position_CenterLine, Reward_Position_CornerLine, End)

// A situation's goal. The numbers stand in the names of the texts SituationTraining_ClearType_N.
ENUM(ClearType, int32_t, None, ClearType_GetScore, ClearType_GetStrikeOut, ClearType_ScoreDefence_Zero,
     ClearType_ScoreDefence, End)

namespace QuintaroTable {

// One of the computer's teams in a situation.
struct SituationTraining {
  int32_t SituationTrainingId{};
  int8_t SituationTrainingBasicId{};
  int16_t TeamOvr{};
  int8_t Difficulty{};  // from 1
  ::Zez::BotDifficulty BotDifficulty{};
  Text LogoResource;
  int32_t UniformBasicId{};
  int32_t SituationTrainingStarPieceId{};
  int32_t SituationTrainingRewardId{};
  FIELDS(SituationTrainingId, SituationTrainingBasicId, TeamOvr, Difficulty, BotDifficulty, LogoResource,
         UniformBasicId, SituationTrainingStarPieceId, SituationTrainingRewardId)
};

struct SituationTrainingBasic {
  int8_t SituationTrainingBasicId{};  // the day, 1 for Monday
  int32_t SituationTrainingName{};
  int32_t SituationTrainingDesc{};
  int8_t RewardType{};  // a SituationTrainingRewardType
  int16_t StadiumResourceId{};
  bool UserRole{};  // the user is away and pitches, else home and bats
  int8_t ScoreAway{};
  int8_t ScoreHome{};
  int8_t OutCount{};
  bool Runner1B{};
  bool Runner2B{};
  bool Runner3B{};
  int8_t ClearType{};
  int8_t ClearTypeValue{};  // runs to score, strike-outs to get, or runs that may be allowed
  FIELDS(SituationTrainingBasicId, SituationTrainingName, SituationTrainingDesc, RewardType, StadiumResourceId,
         UserRole, ScoreAway, ScoreHome, OutCount, Runner1B, Runner2B, Runner3B, ClearType, ClearTypeValue)
};

struct SituationTrainingPlayer {
  FIELDS()
};

struct SituationTrainingReward {
  int32_t SituationTrainingRewardId{};
  FIELDS(SituationTrainingRewardId)
};

struct SituationTrainingStarPiece {
  FIELDS()
};

}  // namespace QuintaroTable

class SituationTrainingTable : public ListDataBase<QuintaroTable::SituationTraining> {
 public:
  Row<Record> GetData(int id) const { return First(&Record::SituationTrainingId, id); }
};

class SituationTrainingBasicTable : public ListDataBase<QuintaroTable::SituationTrainingBasic> {
 public:
  Row<Record> GetData(int basicId) const { return First(&Record::SituationTrainingBasicId, basicId); }
};
