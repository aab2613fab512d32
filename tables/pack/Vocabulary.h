// Lets the cells of plain integer columns name the members of an enumeration.
//
// After TABLE_VOCABULARY(Rarity), in any source file, a column called Rarity takes "Legend", and so does one that is
// headed "Grade:Rarity". One of the wire keeps its namespace in a heading ("Price:Zez::PriceType"), or drops it where
// the game has none of that name.
#pragma once

#include <string_view>

#include "engine/base/Enum.h"
#include "engine/base/UniqueName.h"

class Vocabulary {
 public:
  using Names = const EnumNames& (*)();

  Vocabulary(std::string_view name, Names names);

  // Null for an unknown one.
  static const EnumNames* Find(std::string_view name);
};

#define TABLE_VOCABULARY(Enum) \
  static const Vocabulary UNIQUE_NAME(vocabulary)(#Enum, []() -> const EnumNames& { return NamesOf(Enum{}); })
