// The survival event: a ranking of league wins in a row.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/records/Item.h"

namespace Zez {

struct SuperSurvivalInfo {
  std::optional<TimeSpan> StartRemainTime;  // none when no event is announced
  std::optional<TimeSpan> EndRemainTime;    // none when no event runs
  Ref<Item> RetryPrice;                     // gold, or else gems
  int32_t BestContinuousWin{};
  int32_t CurrentContinuousWin{};
  bool WinningBreak{};   // the streak is broken
  int8_t StrikeCount{};  // the count that batters start with in this event
  int8_t BallCount{};
  FIELDS(StartRemainTime, EndRemainTime, RetryPrice, BestContinuousWin, CurrentContinuousWin, WinningBreak, StrikeCount,
         BallCount)
};

struct SuperSurvivalRankInfo {
  int32_t Rank{};  // 0 when not ranked
  int64_t Suid{};
  Text Nickname;
  Text Country;
  Text PhotoUrl;
  int32_t RankPoint{};
  bool IsNationalPlayer{};
  Text ClubName;
  List<Ref<Item>> Rewards;
  bool WinningBreak{};
  FIELDS(Rank, Suid, Nickname, Country, PhotoUrl, RankPoint, IsNationalPlayer, ClubName, Rewards, WinningBreak)
};

struct SuperSurvivalRankReward {
  int8_t RangeType{};  // RankingRange is a last rank (1) or a percentage (2)
  int16_t RankingRange{};
  List<Ref<Item>> Rewards;
  FIELDS(RangeType, RankingRange, Rewards)
};

// No message carries this; SuperSurvivalEndCheckRes has the same facts in another order.
struct SuperSurvivalEndCheck {
  bool IsEnded{};
  int32_t Rank{};
  List<Ref<Item>> RewardItems;
  int32_t ContinuousWinBest{};
  FIELDS(IsEnded, Rank, RewardItems, ContinuousWinBest)
};

}  // namespace Zez
