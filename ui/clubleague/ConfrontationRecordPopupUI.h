// What each member has done for their club in the club league.
#pragma once

#include "ui/clubleague/ClubRecordUI.h"

namespace ZezGame {
struct ConfrontationRecordRes;
}

class ConfrontationRecordPopupUI : public ClubRecordUI {
 public:
  ENUM_IN_CLASS(SORT, int32_t, CP, COUNT, MAX)

  void Setting(const ZezGame::ConfrontationRecordRes& answer);

 private:
  void Fill(Layout& layout) override;
};
