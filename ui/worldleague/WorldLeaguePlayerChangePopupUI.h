// Lists the cards that could go abroad for one position.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class PlayerListUI;

class WorldLeaguePlayerChangePopupUI : public Screen {
 public:
  Ref<PlayerListUI> listUI;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Label> limitOvr;
};
