/*
 * Fills one result cell and plays its turning. SetItem tells two kinds apart: a card that the
 * account owns gets the card view, anything else the item view with a name and a frame. Open works
 * once and, for a card, starts a count from the old number of copies to the new one. The result
 * screen waits on isOpenEnd, which a cell without a card sets at once.
 */
#include "ui/boxes/BoxOpenResultItem.h"

#include "app/common/Cards.h"
#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "core/widgets/looks/UIWidgetColorSet.h"
#include "engine/base/Format.h"
#include "engine/scene/Finally.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/UserDeckInfo.h"
#include "model/team/UserTeamData.h"
#include "ui/cards/CardUI.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/StarGradeUI.h"

namespace {

constexpr int ANIFRAME = 10;  // Steps in which the copies are counted.
constexpr float NUMBER_ANITIME = 0.05f;

Ref<UserPlayerData> HeldCardOf(const Zez::Item& item) {
  if (!CommonItemUI::IsCardType(item.Type)) return {};
  const Ref<UserPlayerData> card = UserData::Instance()->team->GetPlayerData(item.BasicId);
  return card && card->IsOwn() ? card : nullptr;
}

}  // namespace

SCREEN(BoxOpenResultItem, Screen,
  WIDGETS(anim, rarityColors, sp_Position, pieceUIObj, starUI, tx_Back, cardUI, itemUI, lb_playerCount, lb_Name, effects)
  EVENTS(ListClk, BackTextureSet, EffectSet))

void BoxOpenResultItem::SetItem(const Ref<Zez::Item>& item, Action<> call) {
  itemData = item;
  clkCall = std::move(call);
  rarity = Rarity(Common::GetItemRarity(*item));
  playerData = HeldCardOf(*item);
  for (const Ref<UIWidgetColorSet>& colors : rarityColors) colors->SetColor(+rarity - +Rarity::Normal);
  lb_playerCount->text = Format("x{0}", item->Count);
  pieceUIObj->SetActive(item->Type == Zez::ItemType::StarPiece);
  starUI->SetStar(+rarity);

  sp_Position->object->SetActive(bool(playerData));
  cardUI->object->SetActive(bool(playerData));
  tx_Back->object->SetActive(!playerData);
  if (playerData) {
    sp_Position->image = "CardTImg_" + Common::GetPositionString(playerData->cardPosition);
    cardUI->BonusUISet(item->ProbabilityItem);
    // The card's face stays unfilled here; Co_CountCopies fills it when the cell is opened.
    return;
  }
  itemUI->SetItem(*item);
  itemUI->SetItemCountEnable(false);
  itemUI->SetBackObj(CommonItemUI::E_BACKTYPE::NONE);
  itemUI->BonusUISet(item->ProbabilityItem);
  lb_Name->text = Common::GetItemName(*item);
}

void BoxOpenResultItem::Open() {
  if (isOpen) return;
  isOpen = true;
  anim->Play(Format("CardOpen{0}", rarity));
  isOpenEnd = !playerData;
  if (playerData) Start(Co_CountCopies());
}

void BoxOpenResultItem::ShowCard(const Ref<UserPlayerData>& card) {
  cardUI->Setting(card);
  cardUI->SetDispatchOff();
  cardUI->SetXPEnable(false);
}

Sequence BoxOpenResultItem::Co_CountCopies() {
  // Set on leaving the coroutine in whatever way, since BoxOpenResultUI::Co_Turn waits for this
  // flag and would otherwise hang.
  Finally done([this] { isOpenEnd = true; });
  // A copy, so that the counting never touches the account's own record, which includes the new
  // copies already.
  const Ref<UserPlayerData> counted = playerData->Clone();
  counted->count = playerData->count - itemData->Count;
  ShowCard(counted);
  if (rarity >= Rarity::AllStar) {
    co_await Seconds(0.3f);
    AudioManager::Instance()->PlaySFX("Sound/FX/Effect_AllstarOpen");
  }
  co_await Seconds(rarity >= Rarity::AllStar ? 1.2f : 0.5f);
  for (int stepsLeft = ANIFRAME; stepsLeft > 0; --stepsLeft) {
    // Multiplying before dividing keeps the integer steps even. With 40 held and 25 of them new,
    // the count starts at 40 - 250 / 10 = 15, then shows 40 - 225 / 10 = 18, and ends the loop at
    // 38; the call after the loop shows the full 40.
    counted->count = playerData->count - stepsLeft * itemData->Count / ANIFRAME;
    ShowCard(counted);
    co_await Seconds(NUMBER_ANITIME);
  }
  ShowCard(playerData);
  const Ref<UserDeckInfo> deck = UserData::Instance()->team->GetCurrentDeck();
  cardUI->UsingObjEnable(deck->IsEquippedPlayer(playerData->basicId, playerData->GetPlayerType()));
}

void BoxOpenResultItem::BackTextureSet() {
  tx_Back->picture = ResourceManager::LoadResource<Picture>(Format("Texture/ThumbnailEtc/Thu_Card_{0}", rarity));
}

void BoxOpenResultItem::EffectSet() {
  // The list starts at Minor, so Minor takes index 0 and lower rarities have no effect to show.
  if (rarity >= Rarity::Minor) effects.at(+rarity - +Rarity::Minor)->Show();
}
