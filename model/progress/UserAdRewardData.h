// The day's ladder of adverts and their rewards.
#pragma once

#include "core/RemainTime.h"
#include "protocol/economy/AdvertMessages.h"

struct UserAdRewardData {
  void SetRewardData(const Ref<ZezGame::AdCheckRes>& answer) {
    AdReward = answer;
    RemainTime->SetTime(answer->RemainTime);
  }

  int GetLastAdNum() const {
    int last = 0;
    for (const auto& reward : AdReward->Rewards) last = std::max<int>(last, reward->AdNumber);
    return last;
  }
  bool IsAllReceived() const { return GetLastAdNum() < AdReward->AdNumber; }
  List<Ref<Zez::AdReward>> GetRewardList(int adNumber) const {
    return AdReward->Rewards.FindAll([adNumber](const auto& reward) { return reward->AdNumber == adNumber; });
  }

  Ref<ZezGame::AdCheckRes> AdReward;                   // Its AdNumber is the next to watch.
  Ref<::RemainTime> RemainTime = New<::RemainTime>();  // Until the ladder starts again.
};
