/*
 * Hands the OK tap to the callback given beforehand, then closes itself.
 */
#include "ui/title/LoginFromIOSSettingPopup.h"

SCREEN(LoginFromIOSSettingPopup, Screen,
  EVENTS(OnClickOK))
SCREEN_PATH(LoginFromIOSSettingPopup, "UI/Prefabs/IosLoginPopup")

void LoginFromIOSSettingPopup::OnClickOK() {
  okcallback.Take()();
  object->Destroy();
}
