/*
 * Words a span of time or a club position, trying the largest unit first and falling through to
 * minutes.
 */
#include "app/common/ClubPeople.h"

#include "engine/base/Format.h"
#include "tables/SysMessageTable.h"

std::string Common::GetTimeAgo(TimeSpan elapsed) {
  // 49 hours reads as 2 days; the odd hour is dropped.
  if (elapsed.Days() >= 1) return Format(TextOf(SysMessageType::Club_Day), elapsed.Days());
  if (elapsed.Hours() >= 1) return Format(TextOf(SysMessageType::Club_Hour), elapsed.Hours());
  return Format(TextOf(SysMessageType::Club_Minute), elapsed.Minutes());
}

std::string Common::GetLastSeen(bool isOnline, TimeSpan sinceLogin) {
  if (isOnline) return TextOf(SysMessageType::Club_Connected);
  return sinceLogin < TimeSpan::FromMinutes(1) ? "" : GetTimeAgo(sinceLogin);
}

std::string Common::GetClubPosition(Zez::ClubPositionType position) {
  SysMessageType text{};
  // The position's name completes the text's key, so a position without such a key gives an empty
  // string.
  return FromText(Format("Club_Position_{0}", position), text) ? TextOf(text) : "";
}
