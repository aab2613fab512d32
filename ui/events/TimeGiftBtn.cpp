/*
 * Shows the timed gift's button and keeps it current. Setting picks the waiting or ready look and
 * starts Co_Follow, which counts down to the end of that phase and calls Setting again, until the
 * gift has expired and the button hides.
 */
#include "ui/events/TimeGiftBtn.h"

#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/progress/UserTimeGiftData.h"
#include "ui/events/TimeGiftPopupUI.h"

SCREEN(TimeGiftBtn, Screen, WIDGETS(reward, rewardTime, rewardAble, endTime) EVENTS(OnClickTimeGift))

void TimeGiftBtn::Setting() {
  const Ref<UserTimeGiftData> gift = UserData::Instance()->timeGiftData;
  const bool isOpen = gift && gift->info && !gift->endRemainTime->NoTime();
  object->SetActive(isOpen);
  // Returning here matters: Co_Follow reads the gift without checking it.
  if (!isOpen) return;
  const bool isReady = gift->remainTime->NoTime();
  reward->SetActive(!isReady);
  rewardAble->SetActive(isReady);
  Restart(following, Co_Follow());
}

Sequence TimeGiftBtn::Co_Follow() {
  const Ref<UserTimeGiftData> gift = UserData::Instance()->timeGiftData;
  const bool isReady = gift->remainTime->NoTime();
  co_await Common::Co_RemainTime(isReady ? endTime : rewardTime, isReady ? gift->endRemainTime : gift->remainTime);
  Setting();
}

void TimeGiftBtn::OnClickTimeGift() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<TimeGiftPopupUI>();
}
