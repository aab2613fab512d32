/*
 * Orders the emoticon table for display.
 */
#include "model/progress/UserEmoticonData.h"

#include "tables/TableManager.h"
#include "tables/economy/ShopTables.h"

std::vector<int> UserEmoticonData::GetSortTableIds() const {
  std::vector<int> ids;
  for (const auto& row : Tables().emoticonTable.All()) ids.push_back(row->EmoticonId);
  // False sorts before true: with ids 1 to 4, 3 equipped, 1 and 3 owned, the order is 3, 2, 4, 1.
  std::ranges::sort(ids, {}, [this](int id) { return std::tuple(!IsEquip(id), IsOwn(id), id); });
  return ids;
}
