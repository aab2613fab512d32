#include "core/ui/DialogBackUI.h"

#include "core/ui/Open.h"

KNOWN_TO_LAYOUTS(DialogBackUI)

void DialogBackUI::OnShow() { back = Open({.path = "UI/Prefabs/PopupCover", .cover = false}); }

void DialogBackUI::OnHide() {
  if (back) back->Destroy();
}
