// The first tasks of a new player, and the pitches that the computer throws in them.
#pragma once

#include "tables/Table.h"

namespace Zez {
ENUM(OpeningMissionType, int8_t, None, HitFourSeam, HitCurve, HitFastOrSlowBall, ThrowStrike, ThrowBall,
     ThrowPerfectOrCritical, AllClear, End)
}  // namespace Zez

ENUM(OpeningMissionGroup, int16_t, Batting = 1, Pitching, AllClear)

namespace QuintaroTable {

struct OpeningMission {
  int32_t OpeningMissionId{};  // also in the names of the texts OpeningMission_TitleN and OpeningMission_ExplainN
  ::OpeningMissionGroup OpeningMissionGroup{};
  int16_t OpeningMissionType{};
  int16_t StepNumber{};
  int32_t StepTextId{};  // takes StepNumber
  int32_t TitleTextId{};
  int32_t ExplainTextId{};  // unread
  bool UserRole{};          // the user pitches, else bats
  int16_t StadiumResourceId{};
  int32_t BatterBasicId{};
  int32_t PitcherBasicId{};
  int16_t OpeningMissionPitchingBallId{};
  int16_t GoalValue{};  // successes that clear it
  int32_t RewardId{};
  FIELDS(OpeningMissionId, OpeningMissionGroup, OpeningMissionType, StepNumber, StepTextId, TitleTextId, ExplainTextId,
         UserRole, StadiumResourceId, BatterBasicId, PitcherBasicId, OpeningMissionPitchingBallId, GoalValue, RewardId)
};

// One pitch of a sequence, which is thrown in the order of its rows, over and over.
struct OpeningMissionPitchingBall {
  int16_t OpeningMissionPitchingBallId{};
  int16_t PitchingBallNumber{};
  int32_t PitchingBallId{};
  int32_t BallSpeed{};
  int16_t StrikeZone{};  // 1 to 9, row by row from the top
  FIELDS(OpeningMissionPitchingBallId, PitchingBallNumber, PitchingBallId, BallSpeed, StrikeZone)
};

}  // namespace QuintaroTable

class OpeningMissionTable : public ListDataBase<QuintaroTable::OpeningMission> {
 public:
  Row<Record> Get(int id) const { return First(&Record::OpeningMissionId, id); }
};

class OpeningMissionPitchingBallTable : public ListDataBase<QuintaroTable::OpeningMissionPitchingBall> {
 public:
  List<Row<Record>> GetMissionBallDatas(int id) const { return All(&Record::OpeningMissionPitchingBallId, id); }
};
