// The pitches, the bonus of a signature pitch, and the price of a pitcher's rest.
#pragma once

#include "tables/CardEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

// One variant of a pitch. The variants of a kind follow each other with rising PitchingBallBasicStatus.
struct PitchingBall {
  int32_t PitchingBallId{};
  int8_t PitchingBallGroupType{};  // 1 is a fastball, anything else a breaking ball
  int8_t PitchingBallClassType{};  // unread
  int8_t PitchingBallType{};
  int8_t SpecialType{};  // above 0 for a signature pitch
  Text PathAssetName;    // under BallTypeBezier/
  int32_t BallNameId{};
  int32_t BallNameinitialId{};
  int32_t BallAngleUiInfo{};  // the arrow on a right-hander's button, in degrees
  int8_t BallLv{};
  int32_t PitchingBallBasicStatus{};  // the pitch stat from which this variant is thrown
  int32_t TimingBarCriticalRange{};   // these three in steps of the gauge
  int32_t TimingBarPerfectRange{};
  int32_t TimingBarBadRange{};
  int32_t BallSpeed{};  // km/h
  int32_t AimAngle{};   // the turn of the aim ellipse, in degrees
  float AimLongAxisLength{};
  float AimShotAxisRatio{};
  float AimPitchingPointer{};  // the ellipse's offset along its axis, in halves of its length
  Text AimPitchingSpotMark;    // unread
  FIELDS(PitchingBallId, PitchingBallGroupType, PitchingBallClassType, PitchingBallType, SpecialType, PathAssetName,
         BallNameId, BallNameinitialId, BallAngleUiInfo, BallLv, PitchingBallBasicStatus, TimingBarCriticalRange,
         TimingBarPerfectRange, TimingBarBadRange, BallSpeed, AimAngle, AimLongAxisLength, AimShotAxisRatio,
         AimPitchingPointer, AimPitchingSpotMark)
};

struct PitcherSignatureBallEffect {
  int8_t Rarity{};
  int8_t PitcherLv{};
  int32_t EffectActiveProbability{};  // percent
  FIELDS(Rarity, PitcherLv, EffectActiveProbability)
};

struct PitcherBallRecover {
  int8_t Rarity{};
  int8_t PitcherLv{};
  int16_t ItemType{};   // unread
  int32_t ItemValue{};  // gems for each pitch of stamina
  FIELDS(Rarity, PitcherLv, ItemType, ItemValue)
};

}  // namespace QuintaroTable

class PitchingBallTable : public DictionaryDataBase<QuintaroTable::PitchingBall, int32_t> {
 public:
  // The variant of that pitch which the stat reaches, at least its first. Absent for an unknown id.
  Row<Record> GetBallDataFromStat(int ballId, int stat) const;
};

class PitcherSignatureBallEffectTable : public ListDataBase<QuintaroTable::PitcherSignatureBallEffect> {
 public:
  // The chance, in percent, that a signature pitch earns its bonus; 0 without a row. Level 0 counts as 1.
  int GetRateValue(Rarity rarity, int level) const;
};

class PitcherBallRecoverTable : public ListDataBase<QuintaroTable::PitcherBallRecover> {
 public:
  Row<Record> GetRecoverData(int rarity, int level) const {
    return First(&Record::Rarity, rarity, &Record::PitcherLv, level);
  }
  // The gems that so many pitches of stamina cost.
  int PriceOf(int rarity, int level, int pitches) const { return GetRecoverData(rarity, level)->ItemValue * pitches; }
};
