// A battle server opens and closes every turn for both clients together.
#pragma once

#include "engine/base/List.h"
#include "protocol/battle/BattleCommon.h"
#include "protocol/battle/Protocol.h"

namespace Zez {
struct AchievementProgress;
struct Item;
struct PitcherPitchingCount;
struct SuperSevenProgress;
struct UniqueSkillMissionProgress;
}  // namespace Zez

namespace ZezBattle {

using ZezBattleCommon::ApplySkill;
using ZezBattleCommon::SceneChangeType;

// The match as one client sees it after a turn.
struct BattleTurnInfo {
  // Of the even cells, or of the odd ones.
  int GetScore(int parity) const;
  int GetAwayTeamScore() const { return GetScore(0); }
  int GetHomeTeamScore() const { return GetScore(1); }
  // In all that two clients must agree on.
  bool Equals(const BattleTurnInfo& other) const;
  // Whether a match could stand so. Whoever takes a peer's summary over asks first.
  bool IsSound() const;

  ZezBattle::SceneChangeType SceneChangeType{};
  int32_t Base1Runner{}, Base2Runner{}, Base3Runner{};  // by batting order from 1; 0 is nobody
  int32_t OutCount{}, BallCount{}, StrikeCount{};
  int32_t RotationCount{};  // at a change of sides, the new half-inning already
  List<int32_t> Score;      // by half-inning
  Zez::HomeAway AttackTeam{};
  int32_t CurrentBattingOrder{};  // from 0
  Zez::HomeAway Homerun{};
  Zez::HomeAway StrikeOut{};                     // the side that pitched it
  Ref<Zez::PitcherPitchingCount> PitchingCount;  // what the pitcher has left
  // The sender's own, since its last summary.
  List<Ref<Zez::SuperSevenProgress>> SuperSevenProgresses;
  List<Ref<Zez::UniqueSkillMissionProgress>> UniqueSkillMissionProgresses;
  List<Ref<Zez::AchievementProgress>> AchievementProgresses;
  FIELDS(SceneChangeType, Base1Runner, Base2Runner, Base3Runner, OutCount, BallCount, StrikeCount, RotationCount, Score,
         AttackTeam, CurrentBattingOrder, Homerun, StrikeOut, PitchingCount, SuperSevenProgresses,
         UniqueSkillMissionProgresses, AchievementProgresses)
};

struct TurnStartQ : Message<ProtocolId::TurnStartQ> {
  List<ApplySkill> ApplySkills;
  int32_t CurrentShiftBasicId{};
  int32_t CurrentPickOffCount{};
  FIELDS_AFTER(Protocol, ApplySkills, CurrentShiftBasicId, CurrentPickOffCount)
};
struct TurnStartAll : Message<ProtocolId::TurnStartAll> {
  List<int32_t> RandomSeeds;
  bool IsBotPlay{};
  List<ApplySkill> HomeApplySkills, AwayApplySkills;
  FIELDS_AFTER(Protocol, RandomSeeds, IsBotPlay, HomeApplySkills, AwayApplySkills)
};

struct TurnEndQ : Message<ProtocolId::TurnEndQ> {
  List<Ref<Zez::Item>> UsedConsumableItems;  // absent after a pick-off
  Ref<ZezBattle::BattleTurnInfo> BattleTurnInfo;
  FIELDS_AFTER(Protocol, UsedConsumableItems, BattleTurnInfo)
};
struct TurnEndAll : Message<ProtocolId::TurnEndAll> {
  bool IsWrong{};                        // the receiver's own summary
  List<Ref<Zez::Item>> ConsumableItems;  // with the counts that are left
  Ref<ZezBattle::BattleTurnInfo> BattleTurnInfo;
  FIELDS_AFTER(Protocol, IsWrong, ConsumableItems, BattleTurnInfo)
};

// Every further end of the same turn: the walk after ball four, the steal after the call.
struct Summary : Protocol {
  Ref<ZezBattle::BattleTurnInfo> BattleTurnInfo;
  FIELDS_AFTER(Protocol, BattleTurnInfo)
};
struct TurnEnd2Q : Message<ProtocolId::TurnEnd2Q, Summary> {};
struct TurnEnd2All : Message<ProtocolId::TurnEnd2All> {
  bool IsWrong{};
  Ref<ZezBattle::BattleTurnInfo> BattleTurnInfo;
  FIELDS_AFTER(Protocol, IsWrong, BattleTurnInfo)
};
struct CheatTurnEndQ : Message<ProtocolId::CheatTurnEndQ, Summary> {};

// Where a match stands that is joined again.
struct ReconnectGameStart : Message<ProtocolId::ReconnectGameStart> {
  Ref<ZezBattle::BattleTurnInfo> BattleTurnInfo;  // absent before the first turn has ended
  List<Ref<Zez::PitcherPitchingCount>> AwayPitchingCounts, HomePitchingCounts;
  int32_t AwayCurrentPitcherId{}, HomeCurrentPitcherId{};
  int32_t CurrentShiftBasicId{};
  int32_t CurrentPickOffCount{};
  FIELDS_AFTER(Protocol, BattleTurnInfo, AwayPitchingCounts, HomePitchingCounts, AwayCurrentPitcherId,
               HomeCurrentPitcherId, CurrentShiftBasicId, CurrentPickOffCount)
};

}  // namespace ZezBattle
