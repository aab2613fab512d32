// Tells a drill's task. The first pitch waits until it is closed.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

namespace QuintaroTable {
struct OpeningMission;
}

class OpeningInGameStart : public Screen {
 public:
  void MissionSet(const QuintaroTable::OpeningMission& mission);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Title, lb_Desc;
  Ref<Texture> tx_Char;
};
