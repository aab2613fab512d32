// What the checks of cards, growth and skills share.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/CardEnums.h"
#include "tables/check/Checker.h"

inline constexpr int HighestStarGrade = 5;

inline void ForEachRarity(Checker& check, const std::function<void(Rarity)>& work) {
  for (Rarity rarity : Rarities) check.At(Format("{0}", rarity), [&] { work(rarity); });
}

// The card screens know no other currency.
inline void CheckGoldOrGems(Checker& check, int itemType, double price) {
  REQUIRE(itemType == +Zez::ItemType::Gold || itemType == +Zez::ItemType::Gem);
  REQUIRE(price > 0);
}
