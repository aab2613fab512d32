// The picture, name and rarity of anything that can be owned.
#pragma once

#include <string>

#include "protocol/records/Item.h"

class Picture;

namespace Common {

// Absent, or empty, for a kind that has none, and for a box that the shop's catalogue lacks. Id 0 of a star piece
// stands for any piece; that of a reroll ticket, a skill ticket or a choice of cards has no picture.
Ref<Picture> GetItemTexture(Zez::ItemType type, int basicId);
std::string GetItemName(Zez::ItemType type, int basicId);
// Of the box in 3D. Absent for one that no table and no catalogue knows.
Ref<Picture> GetBoxSkin(const Zez::Item& box);
// The name of the small sprite beside an amount. Empty for what nothing is paid with.
std::string GetItemCurrencyIconStr(Zez::ItemType type);

inline Ref<Picture> GetItemTexture(const Zez::Item& item) { return GetItemTexture(item.Type, item.BasicId); }
inline std::string GetItemName(const Zez::Item& item) { return GetItemName(item.Type, item.BasicId); }
inline std::string GetItemCurrencyIconStr(const Zez::Item& item) { return GetItemCurrencyIconStr(item.Type); }

// 1 to 5, as Rarity counts.
int GetItemRarity(const Zez::Item& item);

}  // namespace Common
