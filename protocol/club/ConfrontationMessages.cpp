/*
 * Puts the seven confrontation requests into the request union and, through the Answer type of
 * each, their answers into the answer union.
 */
#include "protocol/club/ConfrontationMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ConfrontationInfoReq, ConfrontationLineUpChangeReq, ConfrontationUniformEquipReq,
                  ConfrontationRecordReq, ConfrontationRewardReq, ConfrontationEnterReq, ConfrontationScheduleGetReq)

}  // namespace ZezGame
