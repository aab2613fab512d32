// What the announcer says, a line below the other. The line after the last is the cursor's.
#pragma once

#include <deque>
#include <string>

#include "engine/scene/Screen.h"

class Label;

class SimulationMessageBox : public Screen {
 public:
  void AddMessage(std::string text);
  void CursorAni();

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Cursor();

  std::vector<Ref<Label>> message;
  std::deque<std::string> strings;
  Running cursor;
};
