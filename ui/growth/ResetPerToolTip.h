// Says how likely a bonus point falls on each stat of a card.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "ui/growth/CardStats.h"

class ResetPerToolTip : public Screen {
 public:
  void SetTip(const UserPlayerData& player);

 private:
  struct StatRow : StatSign {
    void Fill(Layout& layout);

    Ref<Label> Chance;
  };

  void Fill(Layout& layout) override;
  void OnClickTip() { object->Hide(); }

  std::array<StatRow, 5> statRows;
};
