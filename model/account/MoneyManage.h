// The wallets as the server last reported them. The client never subtracts a price: every answer brings the whole.
#pragma once

#include "engine/scene/App.h"
#include "protocol/records/Money.h"

class SceneObject;

class MoneyManage {
 public:
  // The most that is shown and counted.
  static constexpr int64_t GoldCap = 9'999'999'999, GemCap = 9'999'999;

  // For the bars that show a balance. With an object, what was gained flies to them from there.
  static inline PerApp<Event<Ref<SceneObject>>> changed;

  void SetMoney(const Ref<Zez::Money>& money) { UpdateMoney(money); }
  // An absent wallet changes nothing. Nor does one that a screen has held back while a newer one came.
  void UpdateMoney(const Ref<Zez::Money>& money, const Ref<SceneObject>& getTransform = {});
  // After a change of what the bars show beside money: tickets and honour points.
  void UpdateResetTicket() const { (*changed)({}); }

  int64_t GetTotalGold() const { return currentMoney->AllGold(); }
  int64_t GetTotalGem() const { return currentMoney->AllGem(); }
  int GetClover() const { return currentMoney->Clover; }
  // How many coins or gems fly for a rise.
  static int GetBoomCount(int64_t current, int64_t next);

  Ref<Zez::Money> currentMoney = New<Zez::Money>();
};
