/*
 * Shows a closed pack with its picture and the number of cards, then tears it open and hands over
 * to the result. A drag and UnPackStart lead to the same coroutine, which picks its animation by
 * the best rarity inside. Skipping goes through the base class and may happen while the pack is
 * tearing.
 */
#include "ui/boxes/CardPackOpenUI.h"

#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/TouchArea.h"
#include "engine/world/Animator.h"
#include "tables/TableManager.h"
#include "tables/economy/RewardCardTables.h"

SCREEN(CardPackOpenUI, Screen,
  WIDGETS(eventListener, tx_PackImg, animator, cardNumber)
  EVENTS(UnPackStart, OnClickSkip))
SCREEN_PATH(CardPackOpenUI, "UI/Prefabs/boxes/UnBoxingCardPackUI")

void CardPackOpenUI::SetUI(const ReceivedItems& received) {
  Begin(received);
  eventListener->dragEnded.Add({this, [this](const Gesture&) { UnPackStart(); }});
  int cards = 0;
  // Adds up copies, not entries: items with counts 3 and 2 show 5.
  for (const Ref<Zez::Item>& item : getItems) cards += item->Count;
  cardNumber->SetView(cards);

  const auto pack = Tables().rewardCardBasicTable.GetData(getRootItem->BasicId);
  if (!pack) return;
  for (const Ref<Texture>& part : tx_PackImg) {
    part->picture = ResourceManager::LoadResource<Picture>("Texture/CardPack/" + pack->CardResource + "_Pack");
  }
}

void CardPackOpenUI::UnPackStart() {
  // A second gesture must not start the animation again, nor may one start it after a skip has
  // handed over.
  if (!tearing && !handedOver) tearing = Start(Co_UnPack());
}

Sequence CardPackOpenUI::Co_UnPack() {
  const Rarity best = BestRarityOf(getItems);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardOpen");
  animator->Play(best == Rarity::Legend    ? "CardPackUnpack_Legend"
                 : best == Rarity::AllStar ? "CardPackUnpack_Allstar"
                                           : "CardPackUnpack_Etc");
  co_await NextFrame();
  co_await While([this] { return !animator->HasEnded(); });
  // Does nothing if a skip came first during the animation.
  FlowEnd(false);
}
