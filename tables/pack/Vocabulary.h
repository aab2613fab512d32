// Lets the cells of plain integer columns name the members of an enumeration.
//
// After TABLE_VOCABULARY(Rarity), in any source file, a column called Rarity takes "Legend", and so does one that is
// headed "Grade:Rarity". One of the wire keeps its namespace in a heading ("Price:Zez::PriceType"), or drops it where
// the game has none of that name.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"

class Vocabulary {
 public:
  using Names = const EnumNames& (*)();

  Vocabulary(std::string_view name, Names names);

  // Null for an unknown one.
  static const EnumNames* Find(std::string_view name);
};

#define TABLE_VOCABULARY(Enum) TABLE_VOCABULARY_ON_LINE(Enum, __LINE__)
#define TABLE_VOCABULARY_ON_LINE(Enum, line) TABLE_VOCABULARY_NUMBERED(Enum, line)
#define TABLE_VOCABULARY_NUMBERED(Enum, number) \
  static const Vocabulary Vocabulary##number(#Enum, []() -> const EnumNames& { return NamesOf(Enum{}); })
