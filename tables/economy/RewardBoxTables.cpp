#include "tables/economy/RewardBoxTables.h"

std::string RewardBoxEx::GetBox2DName(Row<QuintaroTable::RewardBoxBasic> box) {
  return box ? box->BoxResource + "_L" : "_L";
}
