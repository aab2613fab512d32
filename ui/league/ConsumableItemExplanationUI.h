// Not called by the game: Setting.
// A note on what a match item does. The screen below stays lit, and a tap beside the note closes it.
#pragma once

#include "engine/scene/Screen.h"

class Label;

namespace QuintaroTable {
struct ConsumableItemBasic;
}

class ConsumableItemExplanationUI : public Screen {
 public:
  void Setting(const QuintaroTable::ConsumableItemBasic& row);

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;

  Ref<Label> Title, Explain;
};
