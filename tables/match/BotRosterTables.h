// The computer's players. Only BotStatus is read.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

// The base stats of a computer's card. A column is named after the two StatusType numbers that it serves.
struct BotStatus {
  int32_t BotStatusId{};
  int32_t Status16{};   // Power, Control
  int32_t Status27{};   // Contact, BallPower
  int32_t Status38{};   // BatterDefence, BallVelocity
  int32_t Status49{};   // Throwing, BallAngle
  int32_t Status510{};  // Agility, PitcherDefence
  FIELDS(BotStatusId, Status16, Status27, Status38, Status49, Status510)
};

struct Bot {
  int32_t BotId{};
  Text BotName;
  int32_t ProfilePictureId{};
  Text LogoResource;
  int32_t UniformBasicId{};
  Text CountryCode;
  FIELDS(BotId, BotName, ProfilePictureId, LogoResource, UniformBasicId, CountryCode)
};

struct BotList {
  int32_t BotId{};
  Text BotName;
  Text LogoResource;
  int8_t UniformBasicId{};
  Text Nation;
  FIELDS(BotId, BotName, LogoResource, UniformBasicId, Nation)
};

struct BotPitchingPattern {
  int32_t PitchingPatternId{};
  Text PitchingNumber;
  Text PitchingBallId;
  Text BallSpeed;
  bool Strike{};
  Text PitchingZone;
  int8_t PitchingDecision{};
  FIELDS(PitchingPatternId, PitchingNumber, PitchingBallId, BallSpeed, Strike, PitchingZone, PitchingDecision)
};

}  // namespace QuintaroTable
