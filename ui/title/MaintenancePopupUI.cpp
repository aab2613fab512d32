/*
 * Fills the notice that the service is closed: the longer Setting stores the retry action and the
 * title, then passes the other two texts to the shorter one, which can be called again alone and
 * leaves both untouched.
 */
#include "ui/title/MaintenancePopupUI.h"

#include "engine/widgets/Label.h"

SCREEN(MaintenancePopupUI, Screen,
  WIDGETS(title, time, contents, btnOK)
  EVENTS(OnClickOK))
SCREEN_PATH(MaintenancePopupUI, "UI/Prefabs/MaintenancePopupUI")

void MaintenancePopupUI::Setting(std::string_view titleText, std::string_view contentsText, std::string_view timeText,
                                 Action<> retry) {
  callback = std::move(retry);
  title->text = titleText;
  Setting(contentsText, timeText);
}

void MaintenancePopupUI::Setting(std::string_view contentsText, std::string_view timeText) {
  contents->text = contentsText;
  time->text = timeText;
  SetOKButton(true);
}

void MaintenancePopupUI::SetOKButton(bool visible) { btnOK->SetActive(visible); }
