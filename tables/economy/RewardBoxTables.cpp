/*
 * Works out what it costs in gems to open a reward box early, and which picture and bonus go with
 * its row.
 */
#include "tables/economy/RewardBoxTables.h"

#include "tables/ConstantTable.h"
#include "tables/economy/SkippedTime.h"

int RewardBoxEx::GemsToOpen(const QuintaroTable::RewardBoxBasic& box, TimeSpan left) {
  // Without a cool time there is no wait to share out, and GemsToSkip would divide by zero. With
  // 10 gems for 3600 seconds, 900 left give 2.5, so 3.
  if (box.OpenCoolTime <= 0) return box.OpenGem;
  return GemsToSkip(left, box.OpenGem, box.OpenCoolTime);
}

int RewardBoxEx::GemsForSecondRow(int checkInsLacking) {
  return checkInsLacking * ConstantTable::Values().Delivery2ndTruckDaySkipGemCost;
}

bool RewardBoxEx::HasLeagueBonus(Row<QuintaroTable::RewardBoxBasic> box) {
  return box && (box->BoxType == Zez::BoxType::RewardCoolTime || box->BoxType == Zez::BoxType::HotTimeStorage);
}

std::string RewardBoxEx::GetBox2DName(Row<QuintaroTable::RewardBoxBasic> box) {
  return box ? box->BoxResource + "_L" : "_L";
}
