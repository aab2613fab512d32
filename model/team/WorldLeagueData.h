// A world league: far-away teams to which the player sends cards for a season.
#pragma once

#include "core/RemainTime.h"
#include "model/team/UserTeamData.h"
#include "protocol/league/WorldLeagueRecords.h"

// It is only shown and rated.
class WorldLeagueTeamData : public UserTeamData {
 public:
  static Ref<WorldLeagueTeamData> Of(const Ref<Zez::WorldLeagueTeam>& team);

  // Puts a copy of the account's card there, in place of whoever was sent there before.
  void InsertDispatchPlayer(const UserPlayerData& card, PositionType position);
  // Sends all of them home.
  void ResetData();
  Ref<UserPlayerData> GetMainChar() const override { return bestPlayer; }

  Ref<Zez::WorldLeagueTeam> info;
  Map<int, PositionType> dispatchPlayers;  // By basic id.
  int defaultOvr = 0;                      // Without them.
  Ref<UserPlayerData> bestPlayer;

 private:
  void SetDeck();
  void SetDispatchPlayer(int basicId, PositionType position);
};

struct WorldLeagueData {
  explicit WorldLeagueData(const Ref<Zez::WorldLeagueInfo>& record);

  // Brings info->State up to date: a season ends with its time, and a league opens with the player's best class.
  Zez::WorldLeagueState State();
  // Whether that card is away here.
  bool Holds(int basicId);
  void SetWorldLeagueDetailData(const List<Ref<Zez::WorldLeagueTeam>>& records);

  Ref<Zez::WorldLeagueInfo> info;
  Ref<RemainTime> remainTime;  // Until the season's reward.
  std::vector<Ref<WorldLeagueTeamData>> teams;
};
