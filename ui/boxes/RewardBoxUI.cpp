/*
 * Draws one slot in one of four looks, empty, locked, under way or openable, and handles taps on
 * it. Setting picks the look from the box's state and starts a countdown for a box under way. When
 * that runs out, the truck above is asked to set itself again, and a tap either requests opening
 * or shows the info popup.
 */
#include "ui/boxes/RewardBoxUI.h"

#include "app/common/Items.h"
#include "app/common/Texts.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "ui/boxes/RewardBoxCoreUI.h"
#include "ui/boxes/RewardBoxInfoPopupUI.h"

SCREEN(RewardBoxUI, Screen,
  WIDGETS(Empty, EmptySlotLock, Locked, Locked_Time, Locked_Class, Locked_Texture, BoxNameBack)
  WIDGETS(Processing, Processing_Time, Processing_Gem, Processing_Texture, Processing_TimerIcon)
  WIDGETS(Openable, Openable_Texture)
  EVENTS(OnClickItem))

// Hiding has ended the countdown.
void RewardBoxUI::OnShow() {
  // The truck's lock is not passed on; it matters just to a slot in state None.
  if (box) Setting(box);
}

void RewardBoxUI::Setting(const Ref<UserRewardBox>& shown, bool truckIsLocked) {
  using State = Zez::RewardBoxState;
  box = shown;
  // Must come before the return for empty slots, or the old countdown would go on and read a null
  // box.
  countdown.Stop();
  // No box counts as state None, which returns below before box is read.
  const State state = box ? box->State() : State::None;
  Empty->SetActive(state == State::None);
  EmptySlotLock->SetActive(state == State::None && truckIsLocked);
  Locked->SetActive(state == State::Locked);
  Processing->SetActive(state == State::Processing);
  Openable->SetActive(state == State::Openable);
  if (state == State::None) return;

  const auto kind = box->Kind();
  // The three looks have a picture each. All are filled, though one look at most is visible.
  Locked_Texture->picture = Processing_Texture->picture = Openable_Texture->picture =
      Common::GetItemTexture(Zez::ItemType::RewardBox, box->info->BasicId);
  Locked_Class->text = TextOf(Tables().classTable.Get(+box->info->ClassId)->ClassNameId);
  Locked_Time->text = SysMessageTableHelper::GetShortTimeStr(TimeSpan::FromSeconds(kind->OpenCoolTime));
  BoxNameBack->object->SetActive(!kind->Nameplate.empty());
  if (!kind->Nameplate.empty()) BoxNameBack->image = kind->Nameplate;
  if (state == State::Processing) Restart(countdown, Co_CountDown());
}

Ref<RewardBoxCoreUI> RewardBoxUI::CoreUI() const { return object->GetAbove<RewardBoxCoreUI>(); }

Sequence RewardBoxUI::Co_CountDown() {
  while (box->State() == Zez::RewardBoxState::Processing) {
    Processing_Time->text = SysMessageTableHelper::GetRemainTimeStr(box->RemainTime);
    Processing_TimerIcon->Set();
    // The price is asked for again each second, along with the time.
    Processing_Gem->text = Common::GetNumberFormat(box->GemCost());
    co_await Seconds(1);
  }
  // The whole truck is set again, not just this slot, since its own state depends on its boxes.
  CoreUI()->Setting();
}

void RewardBoxUI::OnClickItem() {
  if (!box || box->State() == Zez::RewardBoxState::None) return;
  AudioManager::Instance()->PlayUINormalClk();
  // The popup gets this slot too, so that it can redraw it when the box changes.
  if (box->State() != Zez::RewardBoxState::Openable)
    return Open<RewardBoxInfoPopupUI>()->Setting(box, CoreUI()->type, Self(this));
  Deliveries::RequestOpen(box);
}
