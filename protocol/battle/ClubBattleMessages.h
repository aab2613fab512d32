// The club league's battle server speaks the league's messages, but for three.
#pragma once

#include "engine/base/List.h"
#include "protocol/battle/SessionMessages.h"
#include "protocol/core/ClubEnums.h"

namespace Zez {
struct Item;
struct Money;
}  // namespace Zez

namespace ZezClubBattle {

// Adds to the league's message of the same name. The added fields follow all of the base's on the
// wire.
struct BattleMatch : ZezBattle::BattleMatch {
  Zez::ConfrontationType ConfrontationType{};
  int32_t HomeClubRank{}, AwayClubRank{};
  FIELDS_AFTER(ZezBattle::BattleMatch, ConfrontationType, HomeClubRank, AwayClubRank)
};

struct Reconnect : ZezBattle::Reconnect {
  Zez::ConfrontationType ConfrontationType{};
  FIELDS_AFTER(ZezBattle::Reconnect, ConfrontationType)
};

// Stands apart from the league's GameEndResult, with its own shorter list of fields, so neither
// can be read as the other.
struct GameEndResult {
  bool IsAllLose{};
  bool IsUnearnedWin{};
  Zez::HomeAway WinTeam{};
  int32_t MyClubRank{};
  Ref<Zez::Money> Money;
  int32_t ClubPoint{};
  List<Ref<Zez::Item>> Rewards;
  List<int32_t> Score;
  FIELDS(IsAllLose, IsUnearnedWin, WinTeam, MyClubRank, Money, ClubPoint, Rewards, Score)
};

// Reuses the league's GameEnd id with a different body: the id alone doesn't tell which layout
// follows.
struct GameEnd : ZezBattle::Message<ZezBattle::ProtocolId::GameEnd> {
  Ref<ZezClubBattle::GameEndResult> GameEndResult;
  FIELDS_AFTER(Protocol, GameEndResult)
};

extern const ZezBattle::MessageSet Messages;

}  // namespace ZezClubBattle
