// The lesson tickets that the player has, and the time until the next one.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class LessonTicketTopUI : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  void ShowCount();
  Sequence AddTicketProc();

  Ref<Label> ticket, ticketRemainTime;
  Ref<SceneObject> timeObject;
};
