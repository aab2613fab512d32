#include "core/ui/DialogBackUI.h"

#include "core/ui/UIManager.h"

KNOWN_TO_LAYOUTS(DialogBackUI)

void DialogBackUI::OnShow() {
  back = UIManager::Instance()->Create(UIPanelName::Popup, "UI/Prefabs/PopupCover", true, false);
}

void DialogBackUI::OnHide() {
  if (back) back->Destroy();
}
