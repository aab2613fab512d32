// A card's five stats as bars; a pitcher has a second page for the pitches.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/players/InfoSide.h"

class CustomToggleTap;
class PlayerInfoBallTypeUI;
class Sprite;
class StatBarUI;
class TooltipButton;
class UserPlayerData;

class PlayerInfoStatUI : public Screen {
 public:
  virtual void SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos);

 protected:
  void Fill(Layout& layout) override;

 private:
  struct StatRow {
    void Fill(Layout& layout);

    Ref<Sprite> Icon;
    Ref<StatBarUI> bar;
    Ref<TooltipButton> stat_tooltip, tooltip;  // What the stat does, and what its value is made of.
  };

  std::array<StatRow, 5> statRows;
};

class PlayerInfoPitcherUI : public PlayerInfoStatUI {
 public:
  void SetInfo(const Ref<UserPlayerData>& card, E_UIPOS pos) override;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<CustomToggleTap> pageTabs;
  Ref<PlayerInfoBallTypeUI> balltypeInfo;
};
