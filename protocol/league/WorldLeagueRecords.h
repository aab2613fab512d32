// The world league: the player sends cards to a computer team, and the server plays its season out.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

struct WorldLeagueReward {
  List<Ref<Zez::Item>> Item;
  FIELDS(Item)
};

// Where the player stands with one league.
struct WorldLeagueInfo {
  int32_t BasicId{};
  WorldLeagueState State{};
  TimeSpan RewardRemainTime;  // until the dispatch is over
  int32_t DispatchTeamId{};
  List<int32_t> DispatchPlayers;  // the basic ids of the cards sent
  Map<WorldLeagueRewardType, Ref<WorldLeagueReward>> Rewards;
  FIELDS(BasicId, State, RewardRemainTime, DispatchTeamId, DispatchPlayers, Rewards)
};

struct WorldLeaguePlayer {
  int32_t BasicId{};
  int8_t Level{};
  Zez::PositionType PositionType{};  // SP or RP for a pitcher
  int32_t BotStatusId{};
  FIELDS(BasicId, Level, PositionType, BotStatusId)
};

struct WorldLeagueTeam {
  int32_t TeamId{};
  List<PositionType> RequiredPositions;     // the player's cards must fill these
  List<Ref<WorldLeaguePlayer>> AllPlayers;  // in batting and in pitching order
  Map<WorldLeagueRewardType, Ref<WorldLeagueReward>> Rewards;
  FIELDS(TeamId, RequiredPositions, AllPlayers, Rewards)
};

struct WorldLeagueAwardPlayer {
  WorldLeagueAwardPlayer() = default;
  WorldLeagueAwardPlayer(int32_t teamId, int32_t basicId, int32_t botStatusId, WorldLeagueAwardType type, int32_t count)
      : TeamId(teamId), BasicId(basicId), BotStatusId(botStatusId), Type(type), Count(count) {}

  int32_t TeamId{};
  int32_t BasicId{};
  int32_t BotStatusId{};
  WorldLeagueAwardType Type{};
  int32_t Count{};  // of home runs, hits, or whatever the award is for
  FIELDS(TeamId, BasicId, BotStatusId, Type, Count)
};

// The team's standing so far.
struct WorldLeagueProcessingInfo {
  int32_t Rank{};
  int32_t Win{};
  int32_t Draw{};
  int32_t Lose{};
  int32_t TotalMatch{};
  List<Ref<WorldLeagueAwardPlayer>> AwardPlayers;
  FIELDS(Rank, Win, Draw, Lose, TotalMatch, AwardPlayers)
};

// One line of the final standings. Here the losses come before the draws.
struct WorldLeagueTeamResult {
  int32_t TeamId{};
  int32_t Rank{};
  int32_t Win{};
  int32_t Lose{};
  int32_t Draw{};
  FIELDS(TeamId, Rank, Win, Lose, Draw)

  // This never travels.
  bool IsMyTeam{};
};

struct WorldLeagueResultReward {
  bool Success{};  // it was earned
  List<Ref<Item>> Items;
  FIELDS(Success, Items)
};

}  // namespace Zez
