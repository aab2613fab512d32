// A player's wins and losses.
#pragma once

#include <string>

#include "protocol/records/User.h"

struct UserRecordData {
  // It shares the record. Without one it reads as zeros.
  explicit UserRecordData(const Ref<Zez::UserRecord>& record) : Data(record ? record : New<Zez::UserRecord>()) {}

  int GameCount() const { return Data->Win + Data->Draw + Data->Lose; }
  // "0.750", leaving draws out.
  std::string WinRate() const;
  Ref<UserRecordData> Clone() const;

  Ref<Zez::UserRecord> Data;
};
