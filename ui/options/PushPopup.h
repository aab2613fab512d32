// Switches the phone's reminders on and off: each kind alone, or all at once.
#pragma once

#include "app/global/Reminders.h"
#include "engine/scene/Screen.h"
#include "ui/options/OnOff.h"

class PushPopup : public Screen {
 private:
  using Kind = Reminders::LocalNotificationType;

  void Fill(Layout& layout) override;
  void OnCreate() override { UpdateUI(); }
  void UpdateUI();

  void PushAllClk();
  void PushClk(Kind kind);

  OnOff allOnOff, boxOnOff, myLeagueOnOff, worldLeagueOnOff, clubOnOff;
};
