/*
 * Shows one item slot as a count or as a running time, and opens its shop on a tap. Setting draws
 * everything from the slot, and the end of the countdown runs it again on the same one.
 */
#include "ui/league/ConsumableItemSlotUI.h"

#include "app/common/Texts.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/progress/UserConsumableData.h"
#include "ui/league/ConsumableItemBuyPopupUI.h"

SCREEN(ConsumableItemSlotUI, Screen,
  WIDGETS(ItemIcon, ItemCount, EventBadge, UnlimitedObject, UnlimitedLabel, NoItem, ExistItem)
  SETTINGS(Slot)
  EVENTS(OnClickSlot))

void ConsumableItemSlotUI::Setting(Ref<UserConsumableItemSlot> slot) {
  data = slot;
  // Unlimited time makes the item usable even at count 0. At 0 without it, NoItem shows and the
  // count reads x0.
  const bool unlimited = slot->Unilimited(), usable = unlimited || slot->Count() > 0;
  ItemIcon->Load("Texture/CardThumbnail/" + slot->GetData()->ResourceBasic);
  EventBadge->SetActive(slot->IsEvent());
  NoItem->SetActive(!usable);
  ExistItem->SetActive(usable);
  UnlimitedObject->SetActive(unlimited);
  ItemCount->text = unlimited ? "" : "x" + Common::GetNumberFormat(slot->Count());

  // Stopped first, or a countdown from an earlier filling would go on after the slot is no longer
  // unlimited.
  unlimitedTime.Stop();
  if (!unlimited) return;
  Restart(unlimitedTime,
          Common::Co_RemainTime(UnlimitedLabel, slot->unlimitedRemainTime, {}, {this, [this] { Setting(data); }}));
}

void ConsumableItemSlotUI::OnClickSlot() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ConsumableItemBuyPopupUI>()->Setting(data);
}
