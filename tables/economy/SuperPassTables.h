// The season pass. Screens read only the pictures of its benefits; the rest comes from the server.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

// Numbered like Zez::TaskType.
ENUM(TaskType, int32_t, None, SuperPassTaskType_Crestmark_Win, SuperPassTaskType_Crestmark_Draw,
     SuperPassTaskType_Crestmark_Lose, End)

namespace QuintaroTable {

struct SuperPassBenefit {
  int32_t SuperPassBenefitId{};  // the set that a pass names
  ::Zez::SuperPassBenefitType SuperPassBenefitType{};
  int32_t TypeValue{};
  Text SuperPassBenefitResource;       // in Texture/Pass/
  int32_t SuperPassBenefitInfoText{};  // unread
  FIELDS(SuperPassBenefitId, SuperPassBenefitType, TypeValue, SuperPassBenefitResource, SuperPassBenefitInfoText)
};

struct SuperPassTask {
  int32_t SuperPassTaskId{};
  int8_t TaskType{};
  FIELDS(SuperPassTaskId, TaskType)
};

struct SuperPassTier {
  int32_t SuperPassTierId{};
  FIELDS(SuperPassTierId)
};

}  // namespace QuintaroTable

class SuperPassBenefitTable : public ListDataBase<QuintaroTable::SuperPassBenefit> {
 public:
  Row<Record> GetBenefitData(int id, Zez::SuperPassBenefitType type) const {
    return First(&Record::SuperPassBenefitId, id, &Record::SuperPassBenefitType, type);
  }
};
