// Whom a club's co-op match is played against, and by what rules. They hold for both sides.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "protocol/core/PlayerEnums.h"

namespace Zez {
struct ClubCooperationInfo;
struct ClubCooperationRule;
struct PitcherPitchingCount;
}  // namespace Zez

ENUM(ClubCooperationNoRule, int32_t, Bunt, Power, StolenBase)

struct ClubCooperationInGame {
  void Init();
  // Takes the event's rules, and gives them in words, a line for each.
  const std::string& SetRule(const Zez::ClubCooperationInfo& info);
  // What the rules add to a stat.
  int GetClubCooperationStat(Zez::StatusType stat) const { return -stats.Find(stat); }
  // A pitch of the user's side.
  void AddPitcherPitchingCount(int pitcherBasicId);

  int teamId = 0;
  bool chance = false;  // Its points are multiplied.

  Map<Zez::StatusType, int> stats;  // So much is taken off each.
  std::vector<int> banBallTypes;
  std::vector<ClubCooperationNoRule> noRule;
  int maxScore = 0;
  std::string ruleStr;
  bool isAlert = false;  // The match has shown them.

  List<Ref<Zez::PitcherPitchingCount>> pitcherPitchingCounts;  // One for each time that a pitcher took the mound.

 private:
  std::string SetRuleStr(const Zez::ClubCooperationRule& rule);
  std::string Restrict(const Zez::ClubCooperationRule& rule);
};
