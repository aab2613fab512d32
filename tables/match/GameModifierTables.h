// The tuning numbers of a match, each under an id of one of six enumerations. An id without a row reads 0.
//
// A number that differs by rarity or difficulty is a family of five neighbouring ids:
//   GameModifierRunningHelper::GetFloat(GMRunning::RunnerBasicSpeed_Normal + (+rarity - 1))
#pragma once

#include "tables/Table.h"

enum class GMType : int32_t {
#include "tables/match/ids/GMType.inc"
};
LONG_ENUM(GMType);

enum class GMHit : int32_t {
#include "tables/match/ids/GMHit.inc"
};
LONG_ENUM(GMHit);

enum class GMPitching : int32_t {
#include "tables/match/ids/GMPitching.inc"
};
LONG_ENUM(GMPitching);

enum class GMAi : int32_t {
#include "tables/match/ids/GMAi.inc"
};
LONG_ENUM(GMAi);

enum class GMDefence : int32_t {
#include "tables/match/ids/GMDefence.inc"
};
LONG_ENUM(GMDefence);

enum class GMRunning : int32_t {
#include "tables/match/ids/GMRunning.inc"
};
LONG_ENUM(GMRunning);

// Limits the operator and TuningTable below to these six enumerations; a seventh has to be added
// here before either will take it.
template <class Id>
concept TuningId = std::same_as<Id, GMType> || std::same_as<Id, GMHit> || std::same_as<Id, GMPitching> ||
                   std::same_as<Id, GMAi> || std::same_as<Id, GMDefence> || std::same_as<Id, GMRunning>;

// Steps to a neighbour in a family, as a scoped enumeration has no arithmetic of its own. The
// caller must keep the step inside the family: for five ids, 0 to 4 from the first.
template <TuningId Id>
constexpr Id operator+(Id id, int steps) {
  // The fixed underlying type lets the cast hold a number that has no enumerator.
  return Id(+id + steps);
}

namespace QuintaroTable {

// The value has the same name, SingleValue, in all six rows, because TuningTable reads it by that
// name whatever the row type.
struct GameModifier {
  GMType Gmtype{};
  float SingleValue{};
  FIELDS(Gmtype, SingleValue)
};

struct GameModifierHit {
  GMHit Gmhit{};
  float SingleValue{};
  FIELDS(Gmhit, SingleValue)
};

struct GameModifierPitching {
  GMPitching Gmpitching{};
  float SingleValue{};
  FIELDS(Gmpitching, SingleValue)
};

struct GameModifierAi {
  GMAi Gmai{};
  float SingleValue{};
  FIELDS(Gmai, SingleValue)
};

struct GameModifierDefence {
  GMDefence Gmdefence{};
  float SingleValue{};
  FIELDS(Gmdefence, SingleValue)
};

struct GameModifierRunning {
  GMRunning Gmrunning{};
  float SingleValue{};
  FIELDS(Gmrunning, SingleValue)
};

}  // namespace QuintaroTable

// The dictionary is keyed by plain numbers, so the Id parameter is what keeps an id of one
// enumeration out of another's table.
template <class T, TuningId Id>
class TuningTable : public DictionaryDataBase<T, int32_t> {
 public:
  float GetFloat(Id id) const {
    Row<T> row = (*this)[+id];
    // A stored 0 and a missing row look the same to the caller.
    return row ? row->SingleValue : 0;
  }
};

// Row and enumeration must be paired by hand: a wrong pair would still compile, since only the
// id's number reaches the dictionary.
class GameModifierTable : public TuningTable<QuintaroTable::GameModifier, GMType> {};
class GameModifierHitTable : public TuningTable<QuintaroTable::GameModifierHit, GMHit> {};
class GameModifierPitchingTable : public TuningTable<QuintaroTable::GameModifierPitching, GMPitching> {};
class GameModifierAiTable : public TuningTable<QuintaroTable::GameModifierAi, GMAi> {};
class GameModifierDefenceTable : public TuningTable<QuintaroTable::GameModifierDefence, GMDefence> {};
class GameModifierRunningTable : public TuningTable<QuintaroTable::GameModifierRunning, GMRunning> {};

namespace GameModifierHelper {
// Ids with equal numbers but different types read different tables.
float GetFloat(GMType id);
float GetFloat(GMHit id);
float GetFloat(GMPitching id);
float GetFloat(GMAi id);
}  // namespace GameModifierHelper

namespace GameModifierDefenceHelper {
// Defence ids, like running ids below, have a namespace of their own; GameModifierHelper has no
// overload for them, and a scoped enumeration doesn't convert to another.
float GetFloat(GMDefence id);
}

namespace GameModifierRunningHelper {
float GetFloat(GMRunning id);
}
