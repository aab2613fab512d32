// A card's five stats as bars, each with what the clothes add to it. Its style is PlayerStats.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Sprite;
class StatBarUI;
class TooltipButton;
class UserPlayerData;

class PlayerStatRows : public Screen {
 public:
  static constexpr int STATCOUNT = 5;

  void SetInfo(const UserPlayerData& card);

 private:
  void Fill(Layout& layout) override;

  std::array<Ref<StatBarUI>, STATCOUNT> statBarUIs;
  std::array<Ref<Sprite>, STATCOUNT> statIcons;
  std::array<Ref<TooltipButton>, STATCOUNT> stat_tooltips;  // What the stat is for.
  std::array<Ref<TooltipButton>, STATCOUNT> tooltips;       // Its sum. Hidden without a bonus.
};
