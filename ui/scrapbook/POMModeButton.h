// The scrapbook's tickets, on its tile among the challenges.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class POMModeButton : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { Setting(); }

  void Setting();
  void Request();

  Ref<Label> ticket;
  Running TicketCo;
};
