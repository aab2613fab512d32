#include "match/hud/calls/InGameAlertUI.h"

#include "engine/widgets/Label.h"

SCREEN(InGameAlertUI, Screen, WIDGETS(lbl))
SCREEN_PATH(InGameAlertUI, "UI/Prefabs/InGame/InGameAlertUI")

void InGameAlertUI::Setting(std::string text, float seconds) {
  lbl->text = std::move(text);
  hiding.Stop();
  object->Show();
  if (seconds > 0) Hide(seconds);
}

void InGameAlertUI::Hide(float seconds) {
  if (seconds <= 0) return object->Hide();
  Restart(hiding, Co_Hide(seconds));
}

Sequence InGameAlertUI::Co_Hide(float seconds) {
  co_await Seconds(seconds);
  object->Hide();
}
