// What waits in the player's club. Whoever has shown it clears its alarm, and every mark in the lobby follows.
#pragma once

#include "protocol/club/ClubMemberRecords.h"

namespace ClubAlarms {

bool Has(bool Zez::ClubAlarmData::*alarm);
void Raise(bool Zez::ClubAlarmData::*alarm);
void Clear(bool Zez::ClubAlarmData::*alarm);

}  // namespace ClubAlarms
