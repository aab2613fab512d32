// Not called by the game: GetBallStatFromIDInGame, GetBallStatFromIndexInGame, GetBadStepFromIndex.
// A pitcher's card, with its pitches and its stamina.
#pragma once

#include "model/cards/UserPlayerData.h"

namespace QuintaroTable {
struct Pitcher;
struct PitcherBasic;
struct PitchingBall;
}  // namespace QuintaroTable

namespace Zez {
struct Pitcher;
struct PitcherStatus;
struct UserAndPitcher;
}  // namespace Zez

// What a pitcher has done in one match.
struct PitcherRecord {
  int strikeOutCount = 0;
  int R = 0;  // The runs that scored while on the mound.
};

class UserPitcherData final : public UserPlayerData {
 public:
  // Both throw for a card that the tables do not know.
  explicit UserPitcherData(const Zez::Pitcher& record);
  explicit UserPitcherData(const Zez::UserAndPitcher& offered);
  // The same, but a computer's card if the record names a row of bot stats.
  static Ref<UserPitcherData> PitcherDataCreate(const Zez::Pitcher& record);

  int GetBaseCostume() const override;
  float ExactOvr() const override;
  bool IsPlayerTypeStat(StatusType stat) const override;
  void SetBonusStatus(const Ref<Zez::PlayerStatus>& status) override;
  Ref<Zez::PlayerStatus> GetBonusStatus() const override;
  void SetLevel(int newLevel) override;
  Ref<UserPlayerData> Clone() const override;

  // Pitches, as ids of PitchingBall; 0 is none. A slot holds a pitch's first level (`origin`), and the card's stats
  // lift it to a higher one. An index counts all six slots, an order only those that are filled.
  int GetBallTypeIDFromIndex(int index, bool origin) const;
  int GetBallTypeIDFromOrder(int order, bool origin) const;
  int GetPitchingBallTypeCount() const;
  // The slot's pitch of the same type.
  int FindOriginBallType(const Row<QuintaroTable::PitchingBall>& ball) const;
  int BadBallId() const;

  // How good a pitch is. Screens ask by the slot that it comes from, the match by the level that it has reached.
  int GetBallStatFromID(int ballID, E_STATFLAG flag) const;
  int GetBallStatFromIndex(int index) const;
  int GetBallStatFromIDInGame(int ballID) const { return GetBallStat(ballID, E_STATFLAG::ALL); }
  int GetBallStatFromIndexInGame(int index) const;
  // Its penalty on the timing bar, which the match too takes from the slot.
  float GetBadStepFromID(int ballID) const;
  float GetBadStepFromIndex(int index) const;

  // Stamina.
  int GetBallCountMax() const;
  bool StartAbleFromBallCount() const { return pitchAbleCount >= GetBallCountMax(); }

  Row<QuintaroTable::PitcherBasic> basic;
  Row<QuintaroTable::Pitcher> pitcher;  // Its level's row.
  Ref<Zez::PitcherStatus> bonusStats;
  int pitchAbleCount = 0;  // The pitches that it has left.
  PitcherRecord record;

 private:
  int GetDefaultStat(StatusType stat) const override;
  int GetBotStat(StatusType stat, const BotStats& stats) const override;
  int GetBonusStat(StatusType stat) const override;
  std::optional<LevelPrice> NextLevelPrice() const override;

  int LevelReached(int slotId) const;
  int GetBallStat(int ballID, E_STATFLAG flag) const;
};
