// A bar that shows one of the player's balances and keeps it up to date. Gold and gems that come from somewhere fly to
// the newest bar that is shown, which then counts up. A layout is all it takes:  <TopMoneyUI style="GoldBar"/>
#pragma once

#include <vector>

#include "engine/scene/App.h"
#include "engine/scene/Screen.h"

class Label;

class TopMoneyUI : public Screen {
 public:
  ENUM_IN_CLASS(E_MONEYUITYPE, int32_t, GOLD, GEM, CLOVER, RESETTICKET, POMTICKET, HONORPOINT, MAX)

  // Absent if none is shown.
  static Ref<TopMoneyUI> GetCurrentGoldUI() { return Current(E_MONEYUITYPE::GOLD); }
  static Ref<TopMoneyUI> GetCurrentGemUI() { return Current(E_MONEYUITYPE::GEM); }

  // Shows the balance at once, also in the middle of a gain.
  void UpdateUI();

  Ref<Label> GetMoneyLabel() const { return lb_MoneyAmount; }
  Vec3 GetIconPosition() const { return (Icon ? Icon : object)->WorldPosition(); }

  E_MONEYUITYPE type = E_MONEYUITYPE::GOLD;

 private:
  struct Rise {
    int64_t from = 0;
    int64_t frame = -1;
  };

  static Ref<TopMoneyUI> Current(E_MONEYUITYPE type);

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  int64_t Balance() const;
  void Write(int64_t amount);
  void OnMoneyChanged(Ref<SceneObject> source);
  Sequence Co_Gain(int64_t from, Vec3 start);
  void BtnClk();

  static inline PerApp<std::vector<Ref<TopMoneyUI>>> bars;  // Oldest first.

  Ref<Label> lb_MoneyAmount;
  Ref<SceneObject> Icon;
  int64_t balance = 0;  // What it shows, or is on its way to.
  Rise unflown;
  Running gain;
  int flights = 0, landedFlight = 0;
};
