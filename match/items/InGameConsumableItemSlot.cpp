/*
 * Ties one slot on screen to the account's slot of the same index, and keeps whether its item is
 * ticked. Offer looks the account's slot up and sets the starting tick, Recount redraws what
 * depends on the count, and a tap flips the tick. All three end in SetCheck, which also switches
 * the item's graphic effect on or off.
 */
#include "match/items/InGameConsumableItemSlot.h"

#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"

SCREEN(InGameConsumableItemSlot, Screen,
  WIDGETS(Checked, NoItem, ExistItem, Unlimited, ItemTexture, ItemCount)
  SETTINGS(Slot)
  EVENTS(OnClickSlot))

void InGameConsumableItemSlot::Offer() {
  const auto& slots = UserData::Instance()->consumableData->slots;
  const auto found = std::ranges::find(slots, Slot, &UserConsumableItemSlot::Index);
  data = found == slots.end() ? nullptr : *found;
  // Both flags are set before Recount, which reads them. Without an account slot both are false.
  Check = unlimited = data && data->Unilimited();
  Recount();
}

void InGameConsumableItemSlot::Recount() {
  const bool has = HasItem();
  ExistItem->SetActive(has);
  NoItem->SetActive(!has);
  Unlimited->SetActive(unlimited);
  ItemTexture->Load(has ? "Texture/CardThumbnail/" + data->GetData()->ResourceBasic : std::string());
  ItemCount->text = has ? Format("{0}", data->Count()) : std::string();
  SetCheck(Check && has);
}

Row<QuintaroTable::ConsumableItemBasic> InGameConsumableItemSlot::GetCheckItem() const {
  // A tick implies that data is set, because SetCheck gets true only when HasItem holds, so there
  // is no test for null here.
  return Check ? data->GetData() : nullptr;
}

void InGameConsumableItemSlot::OnClickSlot() {
  if (!HasItem()) return;
  AudioManager::Instance()->PlaySFX("Sound/FX/" + data->GetData()->UseSfx);
  SetCheck(!Check);
}

// An unlimited item counts as present whatever its count. The flag is set only from a slot that
// exists, so a true result also means that data may be read.
bool InGameConsumableItemSlot::HasItem() const { return unlimited || (data && data->Count() > 0); }

void InGameConsumableItemSlot::SetCheck(bool check) {
  Check = check;
  Checked->SetActive(check);
  if (!data) return;
  // Rosin shows only as the pitch is released.
  const E_CONSUM_EFF look = data->GetData()->GraphicEffectType;
  if (look != E_CONSUM_EFF::ROSIN) InGame().inGameGoPool->SetConsumItemEffect(look, check);
}
