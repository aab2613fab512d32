// The season pass: what it is, and how far the player has come. Looking for what it lacks gives an absent record.
#pragma once

#include <optional>

#include "core/RemainTime.h"
#include "protocol/economy/SuperPassMessages.h"

struct UserSuperPassData {
  // `info` comes first. An absent state changes nothing.
  void SetState(const Ref<ZezGame::SuperPassStateGetRes>& answer);

  bool IsSuperPassExist() const { return basic && state->SuperPassBasicId > 0; }
  // The special pass is active: what every benefit asks.
  bool IsSuperPassApply() const { return IsSuperPassExist() && state->IsSpecialActive && !remainTime->NoTime(); }
  bool IsRewardExist() const;

  int GetPassMaxTier() const { return info->Tiers.Count() - 1; }
  int GetPassPointFromTier(int tier) const;
  Ref<Zez::SuperPassFreeReward> GetFreeReward(int tier) const;
  Ref<Zez::SuperPassReward> GetSpecialReward(int tier) const;
  Ref<Zez::SuperPassBenefit> GetSuperPassBenefit(Zez::SuperPassBenefitType type) const;
  List<Ref<Zez::SuperPassTask>> GetSuperPassTasks() const;
  // What a league game that ends so earns. Absent if it earns nothing.
  Ref<Zez::SuperPassTask> TaskOf(Zez::TaskType result) const;
  // The points of the way to the next tier. Absent at the last one.
  struct Way {
    float Share() const { return needed > 0 ? float(earned) / float(needed) : 0; }
    int earned = 0, needed = 0;
  };
  std::optional<Way> WayToNextTier() const;
  Ref<Zez::SuperPassPurchase> GetPurChase() const { return info->PurchaseDatas[0]; }

  Ref<ZezGame::SuperPassInfoGetRes> info;
  Ref<ZezGame::SuperPassStateGetRes> state;
  Ref<Zez::SuperPassBasic> basic;                  // Of the pass that runs.
  Ref<RemainTime> remainTime = New<RemainTime>();  // Of the special pass.
  Ref<RemainTime> seasonRemainTime = New<RemainTime>();
};
