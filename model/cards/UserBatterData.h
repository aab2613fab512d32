// A batter's card.
#pragma once

#include "model/cards/UserPlayerData.h"

enum class GMHit : int32_t;

namespace QuintaroTable {
struct Batter;
struct BatterBasic;
}  // namespace QuintaroTable

namespace Zez {
struct Batter;
struct BatterStatus;
struct UserAndBatter;
}  // namespace Zez

ENUM(HITTER_RECORD, int32_t, H1B, H2B, H3B, HR, SB, HBP, BB, PA, RBI, RC, GAME, AB, HIT, DP, HITAVG, OBP, SLG, OPS, K,
     ERROR, SBF, SBAVG, RCHIT, RCAB, RCHITAVG, SF, BK, SBBLK, LP_AB, LP_HIT, RP_AB, RP_HIT, LP_HITAVG, RP_HITAVG, MAX)

// What a batter has done in one match.
struct BatterRecord {
  int& operator[](HITTER_RECORD kind) { return recordValue.at(+kind); }

  std::array<int, static_cast<size_t>(HITTER_RECORD::MAX)> recordValue{};
};

class UserBatterData final : public UserPlayerData {
 public:
  // Both throw for a card that the tables do not know.
  explicit UserBatterData(const Zez::Batter& record);
  explicit UserBatterData(const Zez::UserAndBatter& offered);
  // The same, but a computer's card if the record names a row of bot stats.
  static Ref<UserBatterData> BatterDataCreate(const Zez::Batter& record);

  bool NoneMatchPosion(DefencePosition deckPos) const override { return deckPos != cardPosition; }
  int GetBaseCostume() const override;
  float ExactOvr() const override;
  bool IsPlayerTypeStat(StatusType stat) const override;
  void SetBonusStatus(const Ref<Zez::PlayerStatus>& status) override;
  Ref<Zez::PlayerStatus> GetBonusStatus() const override;
  void SetLevel(int newLevel) override;
  Ref<UserPlayerData> Clone() const override;

  // The tuning number of its rarity, from a family of five:  Tuning(GMHit::PowHBallV1_Normal)
  float Tuning(GMHit forNormal) const;

  Row<QuintaroTable::BatterBasic> basic;
  Row<QuintaroTable::Batter> batter;  // Its level's row.
  Ref<Zez::BatterStatus> bonusStats;
  HitterPosition hitterPos{};  // The side of the plate, so Right is a left-handed hitter.

  // Of one match.
  BatterRecord record;
  std::array<bool, 4> baseOn{};  // The bases that it has reached, by Zez::Base.
  bool baseOnFlag = false;       // Its runner's mission was counted in this turn.

 private:
  int GetDefaultStat(StatusType stat) const override;
  int GetBotStat(StatusType stat, const BotStats& stats) const override;
  int GetBonusStat(StatusType stat) const override;
  std::optional<LevelPrice> NextLevelPrice() const override;
};
