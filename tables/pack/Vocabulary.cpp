/*
 * Keeps the register of enumerations whose members may be named in integer columns. Each
 * TABLE_VOCABULARY line makes a static object whose constructor enters a name and a function; Find
 * looks the name up later and only then calls the function.
 */
#include "tables/pack/Vocabulary.h"

#include <map>
#include <string>

#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "tables/CardEnums.h"
#include "tables/SysMessageType.h"
#include "tables/match/GameModifierTables.h"

namespace {

// Filled before main, only read afterwards.
std::map<std::string_view, Vocabulary::Names>& Known() {
  // Built at its first use, because statics in other source files may register before those of
  // this one are set up.
  static std::map<std::string_view, Vocabulary::Names> known;
  return known;
}

}  // namespace

Vocabulary::Vocabulary(std::string_view name, Names names) { Known()[name] = names; }

const EnumNames* Vocabulary::Find(std::string_view name) {
  auto found = Known().find(name);
  // The exact name goes first: PositionType gives the one without a namespace, while ItemType is
  // found as Zez::ItemType.
  if (found == Known().end()) found = Known().find("Zez::" + std::string(name));
  return found == Known().end() ? nullptr : &found->second();
}

// Those that several families use. A family adds its own in its own source file.
TABLE_VOCABULARY(SysMessageType);
TABLE_VOCABULARY(GMType);
TABLE_VOCABULARY(GMHit);
TABLE_VOCABULARY(GMPitching);
TABLE_VOCABULARY(GMAi);
TABLE_VOCABULARY(GMDefence);
TABLE_VOCABULARY(GMRunning);
TABLE_VOCABULARY(Rarity);
TABLE_VOCABULARY(PositionType);
TABLE_VOCABULARY(ThrowHand);
TABLE_VOCABULARY(PitchingBallType);
TABLE_VOCABULARY(Zez::StatusType);
TABLE_VOCABULARY(Zez::PlayerType);
TABLE_VOCABULARY(Zez::BotDifficulty);
TABLE_VOCABULARY(Zez::PositionType);
TABLE_VOCABULARY(Zez::ItemType);
TABLE_VOCABULARY(Zez::PriceType);
TABLE_VOCABULARY(Zez::BoxType);
TABLE_VOCABULARY(Zez::UserClass);
TABLE_VOCABULARY(Zez::LeagueGrade);
