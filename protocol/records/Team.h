// Line-ups, teams, and the situation that a match starts from.
#pragma once

#include "protocol/records/Ids.h"
#include "protocol/records/Player.h"

namespace Zez {

// One line-up. The lengths are what a server should send; nothing here checks them.
struct Deck {
  int32_t Index{};
  int32_t CurrentPitcherIndex{};               // whose turn it is among the starters
  List<Ref<BasicIdLevel>> BatterIds;           // nine, in batting order
  List<Ref<BasicIdLevel>> DefenderIds;         // nine: C, B1, B3, B2, SS, LF, CF, RF, DH
  List<Ref<BasicIdLevel>> StartingPitcherIds;  // three
  List<Ref<BasicIdLevel>> RelayPitcherIds;     // three
  int32_t CaptainBasicId{};
  FIELDS(Index, CurrentPitcherIndex, BatterIds, DefenderIds, StartingPitcherIds, RelayPitcherIds, CaptainBasicId)
};

// All line-ups and all cards of an account.
struct Team {
  int32_t CurrentDeckIndex{};
  List<Ref<Deck>> Decks;
  List<Ref<Batter>> Batters;
  List<Ref<Pitcher>> Pitchers;
  FIELDS(CurrentDeckIndex, Decks, Batters, Pitchers)
};

// One side of a match: its line-up and the cards in it.
struct BattleTeam {
  Ref<Zez::Deck> Deck;
  List<Ref<Batter>> Batters;
  List<Ref<Pitcher>> Pitchers;
  FIELDS(Deck, Batters, Pitchers)
};

struct BattleStatusOption {
  int16_t StadiumResourceId{};
  int32_t Base1Runner{};  // a place in the batting order, from 1; 0 for an empty base
  int32_t Base2Runner{};
  int32_t Base3Runner{};
  int32_t StartHitNum{};  // the place that bats first, from 1
  int32_t StartOutCount{};
  int32_t StartStrikeCount{};
  int32_t StartBallCount{};
  FIELDS(StadiumResourceId, Base1Runner, Base2Runner, Base3Runner, StartHitNum, StartOutCount, StartStrikeCount,
         StartBallCount)
};

}  // namespace Zez
