// The computer's teams in the club cooperation, and the brackets of both club rankings.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct CooperationTeam {
  int32_t CooperationTeamId{};
  Text TeamThu;      // in Texture/Club/
  Text TeamProfile;  // after Texture/Face/Face_
  int32_t TeamNameId{};
  int32_t TeamDescId{};
  int32_t UniformBasicId{};
  ::Zez::BotDifficulty BotDifficulty{};
  FIELDS(CooperationTeamId, TeamThu, TeamProfile, TeamNameId, TeamDescId, UniformBasicId, BotDifficulty)
};

struct CooperationRanking {
  int16_t RankingRange{};  // the last place of the bracket
  FIELDS(RankingRange)
};

struct ConfrontationRanking {
  int8_t RangeType{};  // a Zez::RangeType
  int16_t RankingRange{};
  FIELDS(RangeType, RankingRange)
};

}  // namespace QuintaroTable

class CooperationTeamTable : public ListDataBase<QuintaroTable::CooperationTeam> {
 public:
  Row<Record> Get(int teamId) const { return First(&Record::CooperationTeamId, teamId); }
};
