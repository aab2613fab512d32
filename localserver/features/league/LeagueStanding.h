// What league games have brought an account, beside the class and the grade of its Career.
#pragma once

#include "localserver/rules/Prize.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/User.h"

namespace LocalServer {

struct LeagueRules {
  static constexpr char File[] = "ServerLeague";

  UserClass TopClassId{};
  struct Beginners {
    int32_t BelowTrophies{}, Rung{};
    FIELDS(BelowTrophies, Rung)
  };

  int32_t EasyBelowTrophies{};
  List<Beginners> FirstRivals;
  int32_t GamesForStadiumPrize{};
  Prize StadiumPrize;
  FIELDS(TopClassId, EasyBelowTrophies, FirstRivals, GamesForStadiumPrize, StadiumPrize)
};

struct LeagueStanding {
  static constexpr char KeptAs[] = "LeagueStanding";

  // No more than the top class holds.
  int32_t CappedTrophies() const;
  // The challenges open one after another by it.
  int32_t GamesPlayed() const { return Record->Win + Record->Draw + Record->Lose; }

  int32_t Trophies{};
  int32_t BestTrophies{};
  Ref<UserRecord> Record = New<UserRecord>();
  Map<int32_t, int32_t> GamesByStadium;  // Since its last prize.
  Ref<UserRecord> LastRivalsRecord;      // After the last match with one of the computer's, for a rematch.
  int64_t LastRival{};                   // That one.
  FIELDS(Trophies, BestTrophies, Record, GamesByStadium, LastRivalsRecord, LastRival)
};

UserClass ClassReachedWith(int32_t trophies);

// That share of what a league game of the account's class pays. A draw pays as a defeat does.
Prize ShareOfLeagueGold(Call& call, int percent, bool hasWon);

List<Ref<StadiumReward>> StadiumRewardsOf(Account& account);

}  // namespace LocalServer
