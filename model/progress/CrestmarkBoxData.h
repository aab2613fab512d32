// The stars of league matches. So many of them open a box, twice in a period.
#pragma once

#include "core/RemainTime.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "tables/economy/RewardBoxTables.h"

class CrestmarkBoxData {
 public:
  static constexpr int OpenNeedStar = RewardBoxEx::StarsPerBox, MaxOpen = RewardBoxEx::StarBoxesPerPeriod;

  void SetData(const ZezGame::CrestmarkRewardBoxInfoRes& answer) {
    starCount = answer.StarCount;
    opendBox = answer.OpenedBox;
    remainTime->SetTime(answer.RemainTime);
  }

  // As many as the period still has room for.
  void AddStar(int add) {
    add = std::min(add, OpenNeedStar * MaxOpen - starCount);
    addCount += add;
    starCount += add;
  }

  // Toward the next box: now, and before the last match.
  int GetCurrentStar() const { return starCount - opendBox * OpenNeedStar; }
  int GetBeforeStar() const { return GetCurrentStar() - addCount; }

  int starCount = 0;
  int addCount = 0;  // Won, and not yet shown.
  int opendBox = 0;
  Ref<RemainTime> remainTime = New<RemainTime>();
};
