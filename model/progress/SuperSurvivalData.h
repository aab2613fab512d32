// When the survival event runs.
#pragma once

#include "core/RemainTime.h"
#include "protocol/modes/SuperSurvivalRecords.h"

struct SuperSurvivalData {
  // The record may be absent.
  explicit SuperSurvivalData(const Ref<Zez::SuperSurvivalInfo>& info) : Info(info) {
    // A time that was not sent leaves its timer as it was created.
    if (info && info->StartRemainTime) StartRemainTime->SetTime(*info->StartRemainTime);
    if (info && info->EndRemainTime) EndRemainTime->SetTime(*info->EndRemainTime);
  }

  bool IsEvent() const { return !EndRemainTime->NoTime(); }
  // Goes by whether a start time was sent, not by the timer, so it stays true after the countdown
  // has ended.
  bool IsNextEvent() const { return Info && Info->StartRemainTime; }

  Ref<Zez::SuperSurvivalInfo> Info;
  Ref<RemainTime> StartRemainTime = New<RemainTime>(), EndRemainTime = New<RemainTime>();
};
