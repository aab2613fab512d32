// The emoticons that the player owns, and those that a match offers.
#pragma once

#include <vector>

struct UserEmoticonData {
  UserEmoticonData(std::vector<int> owned, std::vector<int> equipped)
      : EmoticonIds(std::move(owned)), EquipEmoticonIds(std::move(equipped)) {}

  bool IsOwn(int id) const { return std::ranges::count(EmoticonIds, id) > 0; }
  bool IsEquip(int id) const { return std::ranges::count(EquipEmoticonIds, id) > 0; }
  // All there are: the equipped ones, then those that are not owned yet, then the rest, each by id.
  std::vector<int> GetSortTableIds() const;

  std::vector<int> EmoticonIds;
  std::vector<int> EquipEmoticonIds;  // By slot.
};
