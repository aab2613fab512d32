// A stat as one to five lit segments beside an icon: a runner's speed on the mini-map, a fielder's arm over his head.
#pragma once

#include <array>

#include "match/hud/FieldTag.h"
#include "protocol/core/PlayerEnums.h"

class Sprite;

class StatGaugeIcon : public FieldTag {
 public:
  // Shows it. The kind None keeps the icon as it is.
  void Setting(Zez::StatusType type, int stat);
  // After half a second.
  void Hide();

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Hide();

  Ref<Sprite> icon;
  std::array<Ref<Sprite>, 5> gague;
  Running hiding;
};
