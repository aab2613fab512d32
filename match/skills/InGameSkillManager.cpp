#include "match/skills/InGameSkillManager.h"

#include "core/common/Chance.h"
#include "match/Match.h"
#include "match/fielding/FielderData.h"
#include "match/running/Runner.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

namespace InGameSkillManager {
namespace {

using Cards = std::vector<Ref<UserPlayerData>>;

PlayerType TypeAt(DefencePosition position) { return PlayerType(+PlayerType::Fielder + +position); }

SkillOwner TheBatter() { return {Game().GetNowHitter(), Game().GetHomeAwayAttack(), PlayerType::Batter}; }
SkillOwner ThePitcher() { return {Game().GetNowPitcher(), Game().GetHomeAwayDefence(), PlayerType::Pitcher}; }

SkillOwner FielderAt(DefencePosition position) {
  return {Game().GetFielder(position), Game().GetHomeAwayDefence(), TypeAt(position)};
}

Cards Relievers(const BattleTeamData& team) {
  Cards relievers;
  for (int order = 0; order < CommonDefine::RELAYPITMAX; ++order)
    relievers.push_back(team.CurrentRelayPitcherFromOrder(order));
  return relievers;
}

std::vector<SkillOwner> BothLineUps() {
  std::vector<SkillOwner> players;
  for (HomeAway side : BothSides) {
    const BattleTeamData& team = *Game().GetTeam(side);
    for (int order = 0; order < CommonDefine::BATTERODERMAX; ++order)
      players.push_back({team.GetHitterData(order), side, PlayerType::Batter});
    players.push_back({team.GetCurrentStartPitcher(), side, PlayerType::Pitcher});
    for (const Ref<UserPlayerData>& card : Relievers(team)) players.push_back({card, side, PlayerType::Pitcher});
  }
  return players;
}

std::vector<SkillOwner> PlayersExamined(ApplyTimingType timing) {
  switch (timing) {
    case ApplyTimingType::AT_IngameStart: return BothLineUps();
    case ApplyTimingType::AT_BatterTurn: return {TheBatter()};
    case ApplyTimingType::AT_PitcherTurn: return {FielderAt(DefencePosition::C), ThePitcher()};
    case ApplyTimingType::AT_DefenceRunningTurn: return PlayersOnTheField();
    default: return {};
  }
}

// Both phones check the skills of a play in the field, so those draw from the list that they share.
bool WinsItsChance(float percent, ApplyTimingType timing) {
  if (percent <= 0) return true;
  return timing == ApplyTimingType::AT_DefenceRunningTurn ? Game().GetRandomRatio(percent) : Common::RandRatio(percent);
}

bool Passes(const SkillOwner& owner, const QuintaroTable::Skill& skill, ApplyTimingType timing) {
  const QuintaroTable::SkillBasic& kind = *Tables().skillBasicTable[skill.SkillBasicId];
  return kind.CheckTimingEnumId == +timing &&
         CheckCondition(owner, kind.ApplyConditionEnumId, kind.ApplyConditionValue) &&
         WinsItsChance(skill.OperationProbability, timing);
}

// A skill for the whole match belongs to the role in which it shows.
PlayerType RoleForTheMatch(const SkillOwner& owner, AppearConditionType appearsAs) {
  switch (appearsAs) {
    case AppearConditionType::AppearC_Batter: return PlayerType::Batter;
    case AppearConditionType::AppearC_Runner: return PlayerType::Runner;
    case AppearConditionType::AppearC_Pitcher: return PlayerType::Pitcher;
    case AppearConditionType::AppearC_Defender:
      return TypeAt(Game().GetTeam(owner.side)->GetCurrentDeck()->GetDefenceFromHitterID(owner.card->basicId));
    default: return owner.type;
  }
}

Cards GetPlayers(const BattleTeamData& team, PositionType group) {
  using enum PositionType;
  const auto at = [&team](PositionType position) { return team.CurrentHitterDefence(DefencePosition(+position)); };
  if (group >= C && group <= DH) return {at(group)};
  switch (group) {
    case P: return {team.GetCurrentPitcher()};
    case IF: return {at(B1), at(B3), at(B2), at(SS)};
    case OF: return {at(LF), at(CF), at(RF)};
    case SP: return {team.GetCurrentStartPitcher()};
    case RP: return Relievers(team);
    case BATTERY: return {at(C), team.GetCurrentPitcher()};
    case CURRENTBATTER: return {Game().GetNowHitter()};
    case BATTERALL: {
      Cards batters;
      for (const auto& [id, card] : team.batters) batters.push_back(card);
      return batters;
    }
    default: return {};
  }
}

Cards TargetsOf(const SkillOwner& owner, const QuintaroTable::SkillBasic& kind) {
  const auto group = PositionType(kind.TargetPositionType);
  switch (TargetType(kind.TargetEnumId)) {
    case TargetType::Target_Self: return {owner.card};
    case TargetType::Target_OurTeam: return GetPlayers(*Game().GetTeam(owner.side), group);
    case TargetType::Target_OpponentTeam: return GetPlayers(*Game().GetTeam(OtherSide(owner.side)), group);
    default: return {};
  }
}

}  // namespace

std::vector<SkillOwner> PlayersOnTheField() {
  std::vector<SkillOwner> players{TheBatter(), ThePitcher()};
  for (DefencePosition position : std::span(AllFielders).subspan(+DefencePosition::C))
    players.push_back(FielderAt(position));
  for (const STRunner& runner : Runners().All())
    players.push_back({runner.batter, Game().GetHomeAwayAttack(), PlayerType::Runner});
  return players;
}

std::vector<ZezBattleCommon::ApplySkill> CheckSkill(ApplyTimingType timing, bool apply) {
  if (Game().GameMode == GameMode::TutorialMode) return {};
  if (timing == ApplyTimingType::AT_IngameStart) InitSkill(timing);
  std::vector<ZezBattleCommon::ApplySkill> passed;
  for (const SkillOwner& owner : PlayersExamined(timing)) {
    for (const Row<QuintaroTable::Skill>& skill : owner.card->GetAllSkillList()) {
      if (!Passes(owner, *skill, timing)) continue;
      passed.push_back({skill->SkillId, +owner.type});
      if (apply) ApplySkill(owner, skill);
    }
  }
  return passed;
}

void ApplySkill(SkillOwner owner, const Row<QuintaroTable::Skill>& skill) {
  const QuintaroTable::SkillBasic& kind = *Tables().skillBasicTable[skill->SkillBasicId];
  const auto timing = ApplyTimingType(kind.CheckTimingEnumId);
  if (timing == ApplyTimingType::AT_IngameStart)
    owner.type = RoleForTheMatch(owner, AppearConditionType(kind.AppearConditionEnumId));
  for (const Ref<UserPlayerData>& target : TargetsOf(owner, kind))
    target->applySkill.push_back(New<InGameSkill>(InGameSkill{owner.card, skill, timing, owner.side, owner.type}));
}

void InitSkill(ApplyTimingType timing) {
  for (HomeAway side : BothSides) {
    for (const Ref<UserPlayerData>& card : Game().GetTeam(side)->AllPlayers())
      std::erase_if(card->applySkill, [timing](const Ref<InGameSkill>& skill) { return skill->applyTime == timing; });
  }
}

}  // namespace InGameSkillManager
