// How far a card is from its next level.
#pragma once

#include <array>
#include <string>

#include "engine/scene/Screen.h"

class Label;
class Sprite;
class UserPlayerData;

// A text over a bar. One that only ever shows a text needs no bar.
class CardGauge : public Screen {
 public:
  void SetText(std::string text);
  // "3 / 10"
  void SetValue(int current, int need);
  // At the highest level there is nothing to fill: the count alone.
  void SetMax(int count);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Txt;
  Ref<Sprite> sp_Bar, sp_UpAble;
  int maxSize = 178;  // The width of the full bar.
};

// A card's level, and the one of four gauges that fits it.
class CardBarSetUI : public Screen {
 public:
  void SetCardBar(const UserPlayerData& card);

 private:
  enum Gauge { NotOwned, Collecting, UpAble, MaxLevel, GaugeCount };

  void Fill(Layout& layout) override;

  CardGauge& ShowOnly(Gauge gauge);

  std::array<Ref<CardGauge>, GaugeCount> cardGauges;
  Ref<Label> lb_Lv;  // Its parent is hidden for a card that is not owned.
  Ref<Sprite> sp_LvIcon;
};
