// What players may set and write in a club. Each refuses what it does not allow.
#pragma once

#include "localserver/Feature.h"
#include "protocol/core/ClubEnums.h"

namespace LocalServer {

void CheckClubName(const std::string& name);
void CheckClubCountry(const std::string& code);
void CheckEntryTerms(int32_t trophyLimit, ClubJoinCondition condition);
// Of so many characters at least, and not of blanks alone.
void CheckClubText(const std::string& text, int least, Result refusal);

}  // namespace LocalServer
