// The tickets on the button that leads to the lessons.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class LessonModeBtn : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Start(TicketProc()); }

  Sequence TicketProc();

  Ref<Label> ticket;
};
