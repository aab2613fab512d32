/*
 * Works out the win rate and copies a record.
 */
#include "model/account/UserRecordData.h"

#include "engine/base/Format.h"

std::string UserRecordData::WinRate() const {
  // Without wins the division is skipped, so 0 / 0 cannot occur.
  return Format("{0:f3}", Data->Win < 1 ? 0 : float(Data->Win) / float(Data->Win + Data->Lose));
}

Ref<UserRecordData> UserRecordData::Clone() const {
  const auto copy = New<Zez::UserRecord>(*Data);
  copy->BestSuperRank = Data->BestSuperRank.Clone();
  return New<UserRecordData>(copy);
}
