#include "ui/title/MaintenancePopupUI.h"

#include "core/common/Click.h"
#include "core/text/TextManager.h"
#include "engine/widgets/Label.h"

SCREEN(MaintenancePopupUI, Screen,
  WIDGETS(title, time, contents, btnOK, okButtonText))

void MaintenancePopupUI::Setting(std::string_view titleText, std::string_view contentsText, std::string_view timeText,
                                 Action<> retry) {
  callback = std::move(retry);
  Common::ClickEvent(btnOK, {this, [this] { Pending<>{callback}(); }});
  title->text = titleText;
  okButtonText->text = Vastel::TextManager::GetString(Vastel::StringTag::Okay);
  Setting(contentsText, timeText);
}

void MaintenancePopupUI::Setting(std::string_view contentsText, std::string_view timeText) {
  contents->text = contentsText;
  time->text = timeText;
  SetOKButton(true);
}

void MaintenancePopupUI::SetOKButton(bool visible) { btnOK->SetActive(visible); }
