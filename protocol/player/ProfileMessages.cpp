/*
 * Registers the eight profile requests, with the confrontation and team records included on top of
 * what the header needs.
 */
#include "protocol/player/ProfileMessages.h"

#include "protocol/club/ConfrontationRecords.h"
#include "protocol/core/Messages.h"
#include "protocol/records/Team.h"

namespace ZezGame {

REGISTER_MESSAGES(NicknameChangeReq, CountryChangeReq, PhotoChangeReq, HomeStadiumChangeReq, UniformEquipReq,
                  UniformLogoChangeReq, EmoticonIdsChangeReq, UserProfileInfoGetReq)

}  // namespace ZezGame
