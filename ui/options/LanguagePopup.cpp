/*
 * Selects the current language's tab, and on OK asks the server for the chosen one. The phone's
 * own settings change only in LanguageChange(), when the answer has come.
 */
#include "ui/options/LanguagePopup.h"

#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/settings/LanguageSettings.h"
#include "core/text/TextManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "protocol/player/UserSettingMessages.h"

SCREEN(LanguagePopup, Screen, WIDGETS(languageTap) EVENTS(OnClickOK))
SCREEN_PATH(LanguagePopup, "UI/Prefabs/options/LanguagePopupUI")

void LanguagePopup::OnCreate() {
  languageTap->Init();
  languageTap->SetTap(LanguageSettings::GetIndex(LanguageSettings::Current()));
}

void LanguagePopup::OnClickOK() {
  const Zez::Language chosen = LanguageSettings::LanguageList.at(languageTap->GetCurrentIdx());
  // The same language needs neither a request nor a return to the title.
  if (chosen == LanguageSettings::Current()) return object->Destroy();
  const auto message = New<ZezGame::LanguageSetReq>();
  message->Language = chosen;
  Quintaro2WebClient::Request(message, true, {this, &LanguagePopup::LanguageChange});
}

void LanguagePopup::LanguageChange(Ref<ZezGame::LanguageSetReq> request, Ref<ZezGame::LanguageSetRes>) {
  // Taken from the request, since the tab may have been moved while the answer was awaited. Both
  // settings are made before the title is entered.
  LanguageSettings::SetCurrent(request->Language);
  Vastel::TextManager::SetLanguageSetting(ToText(request->Language));
  ControllerManager::Instance()->ChangeState(GameState::Title);
  object->Destroy();
}
