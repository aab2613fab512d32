// The club confrontation: a league of clubs, each with one team made of its members' cards.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Item.h"
#include "protocol/records/Player.h"

namespace Zez {

// The line-up. An entry names a card of the team by its owner and its basic id.
struct ConfrontationDeck {
  int32_t CurrentPitcherIndex{};            // whose turn it is among the starters
  List<Ref<SuidBasicIdLevel>> BatterIds;    // nine, in batting order
  List<Ref<SuidBasicIdLevel>> DefenderIds;  // nine: C, B1, B3, B2, SS, LF, CF, RF, DH
  List<Ref<SuidBasicIdLevel>> StartingPitcherIds;
  List<Ref<SuidBasicIdLevel>> RelayPitcherIds;
  Ref<SuidBasicIdLevel> CaptainBasicId;
  FIELDS(CurrentPitcherIndex, BatterIds, DefenderIds, StartingPitcherIds, RelayPitcherIds, CaptainBasicId)
};

// The line-up and the cards that it may use. A card whose Suid is 0 belongs to nobody.
struct ConfrontationTeam {
  Ref<ConfrontationDeck> Deck;
  List<Ref<UserAndBatter>> Batters;
  List<Ref<UserAndPitcher>> Pitchers;
  FIELDS(Deck, Batters, Pitchers)
};

struct ConfrontationSchedule {
  ConfrontationScheduleState State{};
  TimeSpan RemainTime;  // until it starts, or until it ends
  FIELDS(State, RemainTime)
};

struct ConfrontationRank {
  int64_t ClubSeq{};
  int32_t Rank{};
  int32_t ClubPoint{};
  Text Name;
  Text Country;
  List<Ref<Item>> Rewards;
  FIELDS(ClubSeq, Rank, ClubPoint, Name, Country, Rewards)
};

// What the club's final rank has earned.
struct ConfrontationReward {
  int32_t Rank{};
  List<Ref<Item>> Rewards;
  FIELDS(Rank, Rewards)
};

struct ConfrontationInfo {
  ConfrontationState State{};
  TimeSpan RemainTime;  // of this state
  List<Ref<ConfrontationSchedule>> Schedules;
  Ref<ConfrontationTeam> Team;
  int32_t CurrentUniformId{};
  List<Ref<Uniform>> Uniforms;
  List<Ref<ConfrontationRank>> TopRanks;
  List<Ref<ConfrontationRank>> MyRanks;  // around the player's club
  Text LastEditorNickname;               // who last saved the line-up
  ClubPositionType PositionType{};       // the player's
  int32_t ScheduleId{};
  Zez::ConfrontationType ConfrontationType{};        // the match rule of this period
  Ref<ConfrontationReward> ConfrontationRankReward;  // absent unless this answer hands one over
  FIELDS(State, RemainTime, Schedules, Team, CurrentUniformId, Uniforms, TopRanks, MyRanks, LastEditorNickname,
         PositionType, ScheduleId, ConfrontationType, ConfrontationRankReward)
};

// One tier of the rewards by rank.
struct ConfrontationRankReward {
  ConfrontationRankReward() = default;
  ConfrontationRankReward(int32_t rank, Zez::RangeType rangeType, List<Ref<Item>> rewards)
      : Rank(rank), RangeType(rangeType), Rewards(rewards) {}

  int32_t Rank{};  // a rank or a percentage, as RangeType says
  Zez::RangeType RangeType{};
  List<Ref<Item>> Rewards;
  FIELDS(Rank, RangeType, Rewards)
};

struct ConfrontationPlayReward {
  ConfrontationPlayReward() = default;
  ConfrontationPlayReward(Ref<Item> reward, int32_t clubPoint) : Reward(reward), ClubPoint(clubPoint) {}

  Ref<Item> Reward;  // may be absent
  int32_t ClubPoint{};
  FIELDS(Reward, ClubPoint)
};

// What one member has scored.
struct ConfrontationRecord {
  int64_t Suid{};
  Text UserNickname;
  Text Country;
  Text Photo;
  int32_t PlayCount{};
  int32_t Score{};
  FIELDS(Suid, UserNickname, Country, Photo, PlayCount, Score)
};

// A club's cards by position. No message carries this.
struct ClubRoster {
  List<Ref<UserAndBatter>> Cs;
  List<Ref<UserAndBatter>> B1s;
  List<Ref<UserAndBatter>> B3s;
  List<Ref<UserAndBatter>> B2s;
  List<Ref<UserAndBatter>> SSs;
  List<Ref<UserAndBatter>> LFs;
  List<Ref<UserAndBatter>> CFs;
  List<Ref<UserAndBatter>> RFs;
  List<Ref<UserAndBatter>> DHs;
  List<Ref<UserAndPitcher>> SPs;
  List<Ref<UserAndPitcher>> RPs;
  FIELDS(Cs, B1s, B3s, B2s, SSs, LFs, CFs, RFs, DHs, SPs, RPs)

  void Initialize();  // gives every position a new, empty list; whoever holds an old list keeps its cards
};

}  // namespace Zez
