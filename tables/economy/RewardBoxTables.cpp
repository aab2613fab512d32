#include "tables/economy/RewardBoxTables.h"

#include <charconv>
#include <cmath>

#include "tables/ConstantTable.h"

int RewardBoxEx::GemsToOpen(const QuintaroTable::RewardBoxBasic& box, TimeSpan left) {
  if (box.OpenCoolTime <= 0) return box.OpenGem;
  const double seconds = static_cast<double>(std::max<int64_t>(left.ticks, 0)) / TimeSpan::TicksPerSecond;
  double gems = seconds * box.OpenGem / box.OpenCoolTime;
  // To 15 digits, or noise in the last bits would cost a gem.
  char digits[32];
  std::from_chars(digits, std::to_chars(digits, std::end(digits), gems, std::chars_format::scientific, 14).ptr, gems);
  return static_cast<int>(std::ceil(gems));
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
