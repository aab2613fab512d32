/*
 * Registers the four requests that change line-ups, captain and shifts.
 */
#include "protocol/player/LineUpMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(BatterLineUpChangeReq, PitcherLineUpChangeReq, CaptainChangeReq, EquipShiftReq)

}  // namespace ZezGame
