/*
 * Shows the timed gift's wait, claims the gift and hands over what was drawn. Setting chooses
 * between waiting and ready, and Co_Wait calls it again when the wait ends. After a claim the
 * answer is kept in res while the draw animation runs, and AddItem then credits it. Closing the
 * popup early also goes through AddItem, so the reward isn't lost with the animation.
 */
#include "ui/events/TimeGiftPopupUI.h"

#include "app/common/Rewards.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Countdowns.h"
#include "core/settings/ResourceManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/progress/UserTimeGiftData.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr float SecondsOfTheDraw = 3.5f;
constexpr Vec3 NameWithoutIcon{0, -163, 0};  // In the middle of its cell.

UserTimeGiftData& TheGift() { return *UserData::Instance()->timeGiftData; }

}  // namespace

SCREEN(TimeGiftPopupUI, Screen,
  WIDGETS(title, noticLbl1, endTimeLabel, remainTimeObject, rewardableObject, notice, rewardBtnMask, hour, minute, second,
          rewardBtn, items, anim, timeAni)
  EVENTS(OnClickReward))
SCREEN_PATH(TimeGiftPopupUI, "UI/Prefabs/events/TimeGiftPopupUI")

void TimeGiftPopupUI::GiftCell::Fill(Layout& layout) { WIDGETS(cell, texture, iconTexture, itemName) }

void TimeGiftPopupUI::GiftCell::Setting(const Zez::TimeGiftItem& item) const {
  texture->picture = ResourceManager::LoadResource<Picture>("Texture/TimeGift/" + item.GiftResource);
  const bool hasIcon = !item.GiftNameIconResource.empty();
  iconTexture->object->SetActive(hasIcon);
  if (hasIcon) {
    iconTexture->picture = ResourceManager::LoadResource<Picture>("Texture/CardThumbnail/" + item.GiftNameIconResource);
  } else {
    // Without an icon beside it, the name moves to the middle.
    itemName->object->position = NameWithoutIcon;
  }
  itemName->text = TextOf(SysMessageType(item.ItemNameId));
}

void TimeGiftPopupUI::Setting() {
  const bool isReady = TheGift().remainTime->NoTime();
  remainTimeObject->SetActive(!isReady);
  notice->SetActive(!isReady);
  rewardableObject->SetActive(isReady);
  rewardBtn->object->SetActive(isReady);
  title->text = TextOf(SysMessageType(TheGift().info->NameId));
  noticLbl1->text = Format(TextOf(SysMessageType::Event_TimeGift_InfoAcquired), TheGift().info->WaitingTime, 1);
  ShowGifts();
  Restart(following, Co_Wait());
}

// Each kind once.
void TimeGiftPopupUI::ShowGifts() {
  // The first item of each BasicId is kept, in order: ids 5, 5, 8 fill two cells. Cells left over
  // are hidden, and kinds beyond the last cell aren't shown.
  std::vector<Ref<Zez::TimeGiftItem>> kinds;
  for (const auto& item : TheGift().info->Items) {
    if (std::ranges::count(kinds, item->BasicId, &Zez::TimeGiftItem::BasicId) == 0) kinds.push_back(item);
  }
  for (size_t i = 0; i < items.size(); ++i) {
    items[i].cell->SetActive(i < kinds.size());
    if (i < kinds.size()) items[i].Setting(*kinds[i]);
  }
}

Sequence TimeGiftPopupUI::Co_Wait() {
  const Ref<RemainTime> wait = TheGift().remainTime;
  // Once the gift is ready, only the time until it expires is counted, and Setting isn't called
  // again.
  if (wait->NoTime()) co_return co_await Common::Co_RemainTime(endTimeLabel, TheGift().endRemainTime);
  while (!wait->NoTime()) {
    const TimeSpan left = wait->Time();
    // Total hours, because there is no field for days: a wait of 1 day and 2 hours shows 26.
    hour->SetView(Format("{0:D2}", int(left.TotalHours())));
    minute->SetView(Format("{0:D2}", left.Minutes()));
    second->SetView(Format("{0:D2}", left.Seconds()));
    co_await Seconds(1);
  }
  Setting();
}

void TimeGiftPopupUI::TimeAni() { timeAni->Play("TimeGiftTimeOn"); }

void TimeGiftPopupUI::OnClickReward() {
  Quintaro2WebClient::Request(New<ZezGame::TimeGiftRewardGetReq>(), true, {this, &TimeGiftPopupUI::RcvReward});
}

void TimeGiftPopupUI::RcvReward(Ref<ZezGame::TimeGiftRewardGetRes> answer) {
  // From here on Setting must not run, since it reads info. WelcomEventPop counts the gift as done
  // once info is empty, so this comes before the notice.
  TheGift().info = {};
  NotifyLobby(&LobbyController::attendanceUpdate);
  res = answer;
  // The popup may have closed before the answer came. Its OnDestroy then found res empty, so the
  // reward is handed over here without the draw.
  if (!IsLive()) return AddItem();
  anim->Play(Format("TimeGift_Light{0}", answer->TimeGiftId));
  rewardBtn->interactable = false;
  rewardBtnMask->Show();
  rewardableObject->Hide();
  // Takes the place of Co_Wait, so the expiry countdown stops during the draw.
  Restart(following, Co_HandOver());
}

Sequence TimeGiftPopupUI::Co_HandOver() {
  co_await Seconds(SecondsOfTheDraw);
  AddItem();
}

void TimeGiftPopupUI::AddItem() {
  // Emptying res makes this work once: whichever of Co_HandOver and OnDestroy comes second finds
  // nothing and returns.
  const auto taken = std::exchange(res, {});
  if (!taken) return;
  UserData::Instance()->RewardGet(taken->Reward, true);
  // The account has been credited above; only the display is skipped while the app or scene is
  // closing.
  if (App::Current().IsClosing() || Scenes::Current().IsEnding()) return;
  Common::ShowReward(taken->Reward);
  Common::CreateGetMailItemUI(taken->Reward);
}
