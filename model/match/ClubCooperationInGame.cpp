/*
 * Turns a co-op event's rules into state that a match can read, and into text for the player. Init
 * clears everything, then SetRule walks the rules, storing each one's effect and adding its line
 * to ruleStr. Pitch counts build up separately as the match goes on.
 */
#include "model/match/ClubCooperationInGame.h"

#include "core/common/Maths.h"
#include "engine/base/Format.h"
#include "protocol/club/CooperationRecords.h"
#include "protocol/records/PlayerStatus.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/match/GameModifierTables.h"

namespace {

// These numbers are matched against the rule records, so their order matters.
enum CoopRuleType { StatChange = 1, BannedPitches, Restriction };
enum CoopRestriction { NoPowerSwing = 1, NoBunt, NoSteal, ScoreCap };

}  // namespace

void ClubCooperationInGame::Init() {
  *this = ClubCooperationInGame();
  // Must follow the reset, which would set it back to 0. A score cap rule may replace it later.
  maxScore = Common::RoundToInt(GameModifierHelper::GetFloat(GMType::MaxScore_Basic));
  pitcherPitchingCounts = List<Ref<Zez::PitcherPitchingCount>>::Empty();
}

const std::string& ClubCooperationInGame::SetRule(const Zez::ClubCooperationInfo& info) {
  // Only the text starts afresh. Banned pitches and restrictions are appended, so a second call
  // without Init would list them twice.
  ruleStr.clear();
  for (size_t i = 0; i < info.Rules.size(); ++i) ruleStr += (i > 0 ? "\n" : "") + SetRuleStr(*info.Rules[i]);
  return ruleStr;
}

std::string ClubCooperationInGame::SetRuleStr(const Zez::ClubCooperationRule& rule) {
  using namespace SysMessageTableHelper;
  const int first = rule.CooperationRuleValue1, second = rule.CooperationRuleValue2;
  const auto inWords = [&](const auto& a, const auto& b) {
    // The rule's own text is filled with the two values first, then set into the text of its type.
    return Format(TextOf(rule.RuleTypeDescId), Format(TextOf(rule.RuleDescId), a, b));
  };
  switch (rule.CooperationRuleType) {
    // Stored as a positive number and negated when read: a value of 5 gives -5.
    case StatChange: stats.Set(StatusType(first), second); return inWords(GetStatName(StatusType(first)), second);
    case BannedPitches:
      banBallTypes.insert(banBallTypes.end(), {first, second});
      return inWords(GetBallTypeName(first), GetBallTypeName(second));
    case Restriction: return Restrict(rule);
    default: return {};
  }
}

std::string ClubCooperationInGame::Restrict(const Zez::ClubCooperationRule& rule) {
  switch (rule.CooperationRuleTarget) {
    case NoPowerSwing: noRule.push_back(ClubCooperationNoRule::Power); break;
    case NoBunt: noRule.push_back(ClubCooperationNoRule::Bunt); break;
    case NoSteal: noRule.push_back(ClubCooperationNoRule::StolenBase); break;
    // Stores the cap and prints it in one step.
    case ScoreCap: return Format(TextOf(rule.RuleDescId), maxScore = rule.CooperationRuleValue1);
    default: return {};
  }
  return TextOf(rule.RuleDescId);
}

void ClubCooperationInGame::AddPitcherPitchingCount(int pitcherBasicId) {
  // Compares with the last entry only, so a pitcher who returns starts a new one: pitches by A, A,
  // B, A give counts 2, 1, 1.
  if (pitcherPitchingCounts.empty() || pitcherPitchingCounts.Last()->BasicId != pitcherBasicId)
    pitcherPitchingCounts.Add(New<Zez::PitcherPitchingCount>(pitcherBasicId, 0));
  ++pitcherPitchingCounts.Last()->PitchingCount;
}
