// What each member has done in this week's co-op event.
#pragma once

#include "ui/clubleague/ClubRecordUI.h"

namespace ZezGame {
struct ClubCooperationRecordRes;
}

class ClubCooperationRecordUI : public ClubRecordUI {
 public:
  ENUM_IN_CLASS(SORT, int32_t, TICKET, TODAY, TOTAL, MAX)

  void Set(const ZezGame::ClubCooperationRecordRes& answer);

 private:
  void Fill(Layout& layout) override;
};
