#include "ui/title/LoginFromIOSSettingPopup.h"

#include "core/common/Click.h"

SCREEN(LoginFromIOSSettingPopup, Screen,
  WIDGETS(btnOK))

void LoginFromIOSSettingPopup::OnStart() { Common::ClickEvent(btnOK, {this, &LoginFromIOSSettingPopup::OnClickOK}); }

void LoginFromIOSSettingPopup::OnClickOK() {
  std::exchange(okcallback, {})();
  object->Destroy();
}
