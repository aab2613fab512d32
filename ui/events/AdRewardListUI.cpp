/*
 * Draws one row of the day's advert rewards and passes its click on. SetUI stores the row's number
 * and callback, fills the offers and compares the number with the account's next AdNumber to
 * choose the row's look. OnClickReceive makes that comparison again, so a row that isn't next
 * never reaches the callback.
 */
#include "ui/events/AdRewardListUI.h"

#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserAdRewardData.h"

SCREEN(AdRewardListUI, Screen,
  WIDGETS(items, lb_AdNum, adIcon, btn_Receive, btn_End, dimObj, defaultUIObj, lastUIObj)
  EVENTS(OnClickReceive))

void AdRewardListUI::Offer::Fill(Layout& layout) {
  WIDGETS(holder, tx_Item, lb_ItemNum, eventNums, lb_PlainNum, lb_EventNum)
}

void AdRewardListUI::Offer::Set(const Ref<Zez::AdReward>& reward, bool isEvent) const {
  holder->SetActive(bool(reward));
  if (!reward) return;
  const bool isSameItem = reward->ItemType == reward->ItemTypeEvent && reward->BasicId == reward->BasicIdEvent;
  // Only a changed amount of the same item is shown as a raise: 5 becoming 10 leaves lb_ItemNum
  // empty and shows x5 beside x10. A different event item gets its own plain count.
  const bool isRaised = isEvent && isSameItem && reward->Count != reward->CountEvent;
  tx_Item->picture = isEvent ? Common::GetItemTexture(reward->ItemTypeEvent, reward->BasicIdEvent)
                             : Common::GetItemTexture(reward->ItemType, reward->BasicId);
  lb_ItemNum->text = isRaised ? "" : Format("x{0}", isEvent ? reward->CountEvent : reward->Count);
  eventNums->SetActive(isRaised);
  lb_PlainNum->text = Format("x{0}", reward->Count);
  lb_EventNum->text = Format("x{0}", reward->CountEvent);
}

void AdRewardListUI::SetUI(const List<Ref<Zez::AdReward>>& rewards, int adNum, Action<int> receive) {
  const UserAdRewardData& day = *UserData::Instance()->userADReward;
  adNumber = adNum;
  receiveClkCall = std::move(receive);
  lb_AdNum->text = ToText(adNum);
  adIcon->SetActive(adNum != 1);  // The first costs no advert.
  // A slot past the end of the rewards gets null, which hides its holder.
  for (int i = 0; i < std::ssize(items); ++i) {
    items[i].Set(i < rewards.Count() ? rewards[i] : nullptr, day.AdReward->IsEvent);
  }
  const int next = day.AdReward->AdNumber;
  // With next at 3, row 2 shows the end mark, row 3 the button, and row 4 the button under the
  // dimmer.
  btn_Receive->SetActive(adNum >= next);
  btn_End->SetActive(adNum < next);
  dimObj->SetActive(adNum > next);
  lastUIObj->SetActive(adNum == day.GetLastAdNum());
  defaultUIObj->SetActive(adNum != day.GetLastAdNum());
}

void AdRewardListUI::OnClickReceive() {
  if (adNumber == UserData::Instance()->userADReward->AdReward->AdNumber) receiveClkCall(adNumber);
}
