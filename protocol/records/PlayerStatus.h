// A card's bonus stats, and the small records that report its progress.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/base/Union.h"
#include "protocol/core/PlayerEnums.h"

namespace Zez {

// A batter's or a pitcher's: ask with As<BatterStatus>().
struct PlayerStatus {
  virtual ~PlayerStatus() = default;
  UNION(PlayerStatus, "Zez.PlayerStatus")
};

struct BatterStatus : PlayerStatus {
  BatterStatus() = default;
  BatterStatus(int32_t power, int32_t contact, int32_t agility, int32_t defence, int32_t throwing)
      : Power(power), Contact(contact), Agility(agility), Defence(defence), Throwing(throwing) {}

  int32_t Power{};
  int32_t Contact{};
  int32_t Agility{};
  int32_t Defence{};
  int32_t Throwing{};
  FIELDS(Power, Contact, Agility, Defence, Throwing)
};

struct PitcherStatus : PlayerStatus {
  PitcherStatus() = default;
  PitcherStatus(int32_t control, int32_t ballPower, int32_t ballVelocity, int32_t ballAngle, int32_t defence)
      : Control(control), BallPower(ballPower), BallVelocity(ballVelocity), BallAngle(ballAngle), Defence(defence) {}

  int32_t Control{};
  int32_t BallPower{};
  int32_t BallVelocity{};
  int32_t BallAngle{};
  int32_t Defence{};
  FIELDS(Control, BallPower, BallVelocity, BallAngle, Defence)
};

// A new record with the sums, which wrap.
Ref<BatterStatus> operator+(const Ref<BatterStatus>& a, const Ref<BatterStatus>& b);
Ref<PitcherStatus> operator+(const Ref<PitcherStatus>& a, const Ref<PitcherStatus>& b);
// The same record, not a copy.
Ref<BatterStatus> operator+(const Ref<BatterStatus>& status);
Ref<PitcherStatus> operator+(const Ref<PitcherStatus>& status);

// One card after it was given experience.
struct PlayerXp {
  int32_t BasicId{};
  int32_t CurrentXp{};
  int32_t Count{};  // copies held
  int32_t AddXp{};  // what it was given
  FIELDS(BasicId, CurrentXp, Count, AddXp)
};

// A skill step that was bought instead of reached by upgrades.
struct PlayerSkillOpen {
  int32_t SlotIdx{};
  int32_t SkillOpenCount{};
  FIELDS(SlotIdx, SkillOpenCount)
};

struct PitcherPitchingCount {
  PitcherPitchingCount() = default;
  PitcherPitchingCount(int32_t basicId, int32_t pitchingCount) : BasicId(basicId), PitchingCount(pitchingCount) {}

  int32_t BasicId{};
  int32_t PitchingCount{};  // pitches left
  FIELDS(BasicId, PitchingCount)
};

// Where a card's unique-skill mission stands after a match.
struct UniqueSkillMissionData {
  Zez::PlayerType PlayerType{};
  int32_t BasicId{};
  int16_t Progress{};
  FIELDS(PlayerType, BasicId, Progress)
};

// What a card has added to that mission in the running match.
struct UniqueSkillMissionProgress {
  Zez::PlayerType PlayerType{};
  int32_t BasicId{};
  int16_t AddProgress{};
  FIELDS(PlayerType, BasicId, AddProgress)
};

}  // namespace Zez
