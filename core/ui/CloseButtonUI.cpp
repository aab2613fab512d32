#include "core/ui/CloseButtonUI.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"

SCREEN(CloseButtonUI, Screen, SETTINGS(destroys, soundType, closeCall))

void CloseButtonUI::OnStart() {
  Common::ClickEvent(object, {this, &CloseButtonUI::Close});
  if (destroys.empty()) return;
  destroyObject = object;
  while (destroyObject && destroyObject->name != destroys) destroyObject = destroyObject->Parent();
}

void CloseButtonUI::Close() {
  if (soundType == E_SNDTYPE::NORMAL) AudioManager::Instance()->PlayUINormalClk();
  closeCall();
  if (destroyObject) destroyObject->Destroy();
}
