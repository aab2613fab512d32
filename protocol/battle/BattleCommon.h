// What the match hands to a battle connection and gets back from it, whichever of the two battle servers it speaks to.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "protocol/core/PlayerEnums.h"

namespace ZezBattleCommon {

// How a play ends.
ENUM(SceneChangeType, int32_t, None, GroundRuleDouble, HomeRun, Foul, AttackRotation, GameEnd, FourBalls, HitByPitched,
     End)

// A batted ball's launch: its angles in degrees, its speed and its starting point.
struct HittingBallData {
  int32_t X{}, Y{};
  double V{};
  double BallPosX{}, BallPosY{}, BallPosZ{};
  FIELDS(X, Y, V, BallPosX, BallPosY, BallPosZ)
};

// A swing or bunt as the batting phone has judged it.
struct HittingData {
  std::optional<HittingBallData> BallData;
  float SwingBallZ{};
  Zez::SwingTiming SwingTiming{};
  Zez::HitSpot HitSpot{};
  bool IsBunt{}, IsPower{};
};
using HittingDataQ = HittingData;
using HittingDataA = HittingData;

struct ApplySkill {
  int32_t SkillId{};
  int32_t MasterType{};  // an InGameSkillManager::PlayerType
  FIELDS(SkillId, MasterType)

  bool operator==(const ApplySkill&) const = default;
};

}  // namespace ZezBattleCommon
