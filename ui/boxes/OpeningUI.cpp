/*
 * Holds the state of an opening from Begin until the result takes over. Begin stores the items,
 * the bonus and the closing callback, and must run before FlowEnd, which passes them on. FlowEnd
 * may be reached by the end of an animation or by a skip.
 */
#include "ui/boxes/OpeningUI.h"

#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "ui/boxes/BoxOpenResultUI.h"

namespace {

constexpr float SecondsBelowResult = 0.1f;

// The server has stored it instead of opening it.
bool HoldsItself(const ReceivedItems& received) {
  return std::ranges::any_of(received.items, [&](const Ref<Zez::Item>& item) {
    return item->Type == received.rootItem->Type && item->BasicId == received.rootItem->BasicId;
  });
}

}  // namespace

Rarity BestRarityOf(const List<Ref<Zez::Item>>& items) {
  // An empty list, or one with lower values only, gives Normal.
  int best = +Rarity::Normal;
  for (const Ref<Zez::Item>& item : items) best = std::max(best, Common::GetItemRarity(*item));
  return Rarity(best);
}

void OpeningUI::Begin(const ReceivedItems& received) {
  const Zez::Item& opened = *received.rootItem;
  if (HoldsItself(received)) Log::Error(Format("{0} {1} comes out of itself", opened.Type, opened.BasicId));
  getRootItem = received.rootItem;
  getItems = received.items.Clone();
  boxBonus = received.boxBonus;
  destroyCallback = received.closed;
  AudioManager::Instance()->PlayBGM("Sound/BGM/BGM_RewardOpen");
}

void OpeningUI::FlowEnd(bool skip) {
  // The screen lives on for a moment below the result, so a late click can still arrive here.
  if (handedOver) return;
  handedOver = true;
  object->DestroyAfter(SecondsBelowResult);
  // The callback is taken out of this screen and bound to nobody, because the screen is destroyed
  // long before the result closes.
  const Action<> closed{Nobody, [callback = destroyCallback.Take()] { callback(); }};
  Open<BoxOpenResultUI>({.closed = closed})->SetResultPop(getRootItem, getItems, boxBonus, skip);
}

void OpeningUI::SkipBtnClk() {
  if (!handedOver) AudioManager::Instance()->PlayUINormalClk();
  FlowEnd(true);
}
