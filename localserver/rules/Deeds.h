// Whoever sees something happen reports it once; achievements, missions, the pass, events and clubs listen.
//
//   Report(call, AchievementType::CrestmarkHomerun, homeRuns);
//
//   void Progress(Call& call, AchievementType kind, int count) { ... }
//   LISTEN(Progress)
#pragma once

#include <vector>

#include "localserver/Feature.h"
#include "protocol/core/LeagueEnums.h"

namespace LocalServer {

// What only clubs count: a check-in, a game of the club league, one of the co-op event.
ENUM(ClubDeed, int8_t, CheckIn, Game, CoopGame)

template <class Kind>
concept DeedKind =
    std::same_as<Kind, AchievementType> || std::same_as<Kind, MissionType> || std::same_as<Kind, ClubDeed>;

// Filled before main, in no order to rely on.
template <DeedKind Kind>
std::vector<void (*)(Call&, Kind, int)>& DeedListeners() {
  static std::vector<void (*)(Call&, Kind, int)> listeners;
  return listeners;
}

template <DeedKind Kind>
bool RegisterListener(void (*listener)(Call&, Kind, int)) {
  DeedListeners<Kind>().push_back(listener);
  return true;
}

// Kind and count may come from a client: a kind without a name and a count below 1 are no deed.
template <DeedKind Kind>
void Report(Call& call, Kind kind, int count = 1) {
  if (count < 1 || !HasName(kind)) return;
  for (const auto listener : DeedListeners<Kind>()) listener(call, kind, count);
}

}  // namespace LocalServer

#define LISTEN(listener) AT_START(::LocalServer::RegisterListener(listener))
