/*
 * Makes an entry for each received item and then, unless they went to the mailbox, presents the
 * cards that are new to the account one after another. OK does nothing until that is over. After a
 * club reward, OK also adds what its box held to the account and opens another popup for it.
 * CreatePop fills the popup before returning it, and the notices are set on it afterwards.
 */
#include "ui/common/CommonGetItemPop.h"

#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/scene/Finally.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Tween.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/club/ConfrontationRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/cards/CharGetFlow.h"
#include "ui/common/CommonItemUI.h"

namespace {

constexpr int LINE_ITEM_COUNT = 5;  // So many fit without scrolling.

}  // namespace

SCREEN(CommonGetItemPop, Screen,
  WIDGETS(listItemObj, scrollView, scrollGrid, textWidthActive, clubAttendanceLabel, clubCoopLabel, confLb)
  SETTINGS(entryDelay)
  EVENTS(OkClk))
SCREEN_PATH(CommonGetItemPop, "UI/Prefabs/common/CommonGetItemUI")

Ref<CommonGetItemPop> CommonGetItemPop::CreatePop(bool isMail, const List<Ref<Zez::Item>>& items, Action<> closed) {
  const auto popup = Open<CommonGetItemPop>({.closed = std::move(closed)});
  popup->SetPop(isMail, items);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_Acquire");
  return popup;
}

void CommonGetItemPop::SetPop(bool isMail, const List<Ref<Zez::Item>>& items) {
  for (const Ref<Zez::Item>& item : items) {
    if (item) AddEntry(*item);  // A mail may be words alone.
  }
  // Laid out once all entries are in. Five entries leave the view fixed; a sixth turns scrolling
  // on.
  scrollGrid->Reposition();
  const bool scrolls = scrollGrid->object->ChildCount() > LINE_ITEM_COUNT;
  scrollView->SetEnabled(scrolls);
  if (scrolls) scrollView->ResetPosition();
  // The flow goes on after this call has returned, so it gets a list of its own.
  if (!isMail) Start(Co_GetPlayerFlow(items.Clone()));
}

void CommonGetItemPop::AddEntry(const Zez::Item& item) {
  // Read before the entry is added, so the first has place 0. With an entryDelay of 0.1 the third
  // waits 0.2 seconds longer than its tweens already do. From the sixth on the place stays 5, so a
  // long list does not keep the player waiting.
  const int place = std::min(scrollGrid->object->ChildCount(), LINE_ITEM_COUNT);
  const Ref<SceneObject> entry = Make(listItemObj, scrollGrid->object);
  entry->GetBelow<CommonItemUI>()->SetItem(item);
  PartAt(entry, "lb_Name")->Get<Label>()->text = Common::GetItemName(item);
  for (const Ref<Tween>& tween : entry->GetAllBelow<Tween>()) tween->delay += entryDelay * static_cast<float>(place);
}

Sequence CommonGetItemPop::Co_GetPlayerFlow(List<Ref<Zez::Item>> items) {
  isOpenAni = true;
  // Clears the flag however the flow ends. If it stayed set, OkClk would ignore every tap.
  Finally done([this] { isOpenAni = false; });
  const Ref<UserData> user = UserData::Instance();
  for (const Ref<Zez::Item>& item : items) {
    // getPlayerList holds the ids of cards still to be presented. Empty items, other kinds and
    // cards not in it are passed over.
    if (!item || !CommonItemUI::IsCardType(item->Type) || !user->getPlayerList.Contains(item->BasicId)) continue;
    // Taken out before the presentation, so a second copy of the card in the same list is not
    // presented again.
    user->getPlayerList.Remove(item->BasicId);
    const Ref<CharGetFlow> show = CharGetFlow::Present(*user->team->GetPlayerData(item->BasicId));
    // Holds the loop until this presentation is gone, so that two never overlap.
    co_await While([show] { return bool(show); });
  }
}

void CommonGetItemPop::SetNotice(E_TEXTWIDTH notice, bool shown) {
  // The notice's number is the index of its object, so the order of E_TEXTWIDTH must match the
  // order in the widget.
  textWidthActive->SetActive(static_cast<int>(notice), shown);
}

void CommonGetItemPop::SetClubAttend() {
  clubAttendanceLabel->text = TextOf(SysMessageType::Club_Attend_Reward);
  SetNotice(E_TEXTWIDTH::CLUB_ATT);
}

void CommonGetItemPop::SetConfrontation(const Zez::ConfrontationReward& reward) {
  confLb->text = Format(TextOf(SysMessageType::Club_Confrontation_RankingReward), reward.Rank);
  SetNotice(E_TEXTWIDTH::CONFRONTATION);
}

void CommonGetItemPop::SetClubReward(const Ref<Zez::ClubReward>& reward) {
  // The back key would close the popup without OkClk, which is where the contents of the box are
  // granted.
  object->Get<PopupBase>()->SetBackKeyAction(BackKeyAction::None);
  // Kept for OkClk whatever its type. A type that is neither of the two below just gets no notice.
  clubReward = reward;
  if (reward->Type == Zez::ClubRewardType::WeeklyAttendance) {
    clubAttendanceLabel->text = Format(TextOf(SysMessageType::Club_AttendanceRewardGetInfo), reward->State);
    SetNotice(E_TEXTWIDTH::CLUB_ATT);
  } else if (reward->Type == Zez::ClubRewardType::Cooperation) {
    clubCoopLabel->text = Format(TextOf(SysMessageType::Club_CooperationRankingRewardGetInfo), reward->State);
    SetNotice(E_TEXTWIDTH::CLUB_COOP);
  }
}

void CommonGetItemPop::OkClk() {
  if (isOpenAni) return;
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
  if (!clubReward || !clubReward->BoxItems) return;
  const List<Ref<Zez::Item>> contents = clubReward->BoxItems->Items;
  // The contents join the account first, since presenting a new card reads it from UserData.
  UserData::Instance()->AddItemFromServer(contents, true);
  Common::CreateGetItemUI({.rootItem = clubReward->Reward, .items = contents, .money = clubReward->Money});
}
