#include "ui/inventory/UnlimitedConsumableApplyPopupUI.h"

#include "app/common/Items.h"
#include "core/ui/PopupBase.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"

SCREEN(UnlimitedConsumableApplyPopupUI, Screen, WIDGETS(itemTexture, itemName))
SCREEN_PATH(UnlimitedConsumableApplyPopupUI, "UI/Prefabs/inventory/ConsumableItemNoticePopupUI")

// Several may lie on each other, and their covers would add up to black.
void UnlimitedConsumableApplyPopupUI::OnStart() { object->Get<PopupBase>()->SetPopupBackAlpha(0.01f); }

void UnlimitedConsumableApplyPopupUI::Setting(const Zez::Item& item) {
  itemTexture->picture = Common::GetItemTexture(item);
  itemName->text = Common::GetItemName(item);
}
