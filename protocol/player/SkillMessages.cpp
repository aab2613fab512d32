/*
 * Registers the six requests for skill slots and the unique skill, from levelling up to early
 * opening.
 */
#include "protocol/player/SkillMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(UniqueSkillLevelUpReq, PlayerSkillEquipReq, PlayerSkillChangeReq, PlayerSkillRestoreReq,
                  UniqueSkillActiveReq, PlayerSkillImmediateOpenReq)

}  // namespace ZezGame
