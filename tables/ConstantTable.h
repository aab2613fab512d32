// Single game-wide numbers. The table's rows are names and texts; the game reads ConstantTable::Values().
#pragma once

#include <string_view>

#include "tables/Table.h"

namespace QuintaroTable {

struct Constant {
  Text ConstantName;
  Text Value;
  int8_t UiValueRound{};
  FIELDS(ConstantName, Value, UiValueRound)
};

}  // namespace QuintaroTable

// Each is the Value of the row of its name. An XRound without a row of its own is the UiValueRound of the row X.
struct Constants {
  float CloverProbability{};  // the percentage points that one clover adds to an upgrade or a promotion
  int32_t CloverProbabilityRound{};
  int32_t Growth_UpgradeOpenTrophy{};
  int32_t Growth_UpgradeOpenTrophyRound{};
  int32_t Growth_StarPromoteOpenTrophy{};
  int32_t Growth_StarPromoteOpenTrophyRound{};
  int32_t Growth_RedistributionOpenTrophy{};
  int32_t Growth_RedistributionOpenTrophyRound{};
  int32_t ADWinGoldBoost{};
  int32_t ADWinGoldBoostRound{};
  int32_t Contents_ClubOpenTrophy{};  // best trophy count
  int32_t Contents_ClubOpenTrophyRound{};
  int32_t Contents_UnlimitHawkEye{};  // the last class that sees the strike zone without a pass
  int32_t Contents_UnlimitHawkEyeRound{};

  // The weights of the stats in an overall rating.
  float OvrPowerRatio{};
  float OvrPowerRatioRound{};
  float OvrContactRatio{};
  float OvrContactRatioRound{};
  float OvrAgilityRatio{};
  float OvrAgilityRatioRound{};
  float OvrBatterDefenceRatio{};
  float OvrBatterDefenceRatioRound{};
  float OvrThrowingRatio{};
  float OvrThrowingRatioRound{};
  float OvrControlRatio{};
  float OvrControlRatioRound{};
  float OvrBallPowerRatio{};
  float OvrBallPowerRatioRound{};
  float OvrBallVelocityRatio{};
  float OvrBallVelocityRatioRound{};
  float OvrBallAngleRatio{};
  float OvrBallAngleRatioRound{};
  float OvrPitcherDefenceRatio{};
  float OvrPitcherDefenceRatioRound{};

  int32_t HomeStadiumBonusRate{};  // percent, only shown
  int32_t Delivery2ndTruckDaySkipGemCost{};

  // Games played before a mode or control opens.
  int32_t ChallengeOpen_POM{};
  int32_t ChallengeOpen_Situation{};
  int32_t ChallengeOpen_WorldLeague{};
  int32_t ChallengeOpen_Lesson{};
  int32_t PowerBattingOpen{};

  FIELDS(CloverProbability, CloverProbabilityRound, Growth_UpgradeOpenTrophy, Growth_UpgradeOpenTrophyRound,
         Growth_StarPromoteOpenTrophy, Growth_StarPromoteOpenTrophyRound, Growth_RedistributionOpenTrophy,
         Growth_RedistributionOpenTrophyRound, ADWinGoldBoost, ADWinGoldBoostRound, Contents_ClubOpenTrophy,
         Contents_ClubOpenTrophyRound, Contents_UnlimitHawkEye, Contents_UnlimitHawkEyeRound, OvrPowerRatio,
         OvrPowerRatioRound, OvrContactRatio, OvrContactRatioRound, OvrAgilityRatio, OvrAgilityRatioRound,
         OvrBatterDefenceRatio, OvrBatterDefenceRatioRound, OvrThrowingRatio, OvrThrowingRatioRound, OvrControlRatio,
         OvrControlRatioRound, OvrBallPowerRatio, OvrBallPowerRatioRound, OvrBallVelocityRatio,
         OvrBallVelocityRatioRound, OvrBallAngleRatio, OvrBallAngleRatioRound, OvrPitcherDefenceRatio,
         OvrPitcherDefenceRatioRound, HomeStadiumBonusRate, Delivery2ndTruckDaySkipGemCost, ChallengeOpen_POM,
         ChallengeOpen_Situation, ChallengeOpen_WorldLeague, ChallengeOpen_Lesson, PowerBattingOpen)
};

class ConstantTable : public ListDataBase<QuintaroTable::Constant> {
 public:
  // Zero until a load finds their rows; one whose row a later load lacks keeps its value.
  static const Constants& Values();

  Row<QuintaroTable::Constant> GetConstantData(std::string_view name) const;

 private:
  void OnReplaced() override;

  Constants values;
};
