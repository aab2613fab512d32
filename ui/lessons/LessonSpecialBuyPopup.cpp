/*
 * Sells special lesson tickets for gems, up to a maximum count. Setting draws the count, price and
 * tint from MyLessonData and starts Proc, which waits for the remaining time to run out and calls
 * Setting again, so an open popup renews itself. A purchase goes through a request, and its answer
 * hands over the reward and closes the popup.
 */
#include "ui/lessons/LessonSpecialBuyPopup.h"

#include "app/common/Prices.h"
#include "app/common/Rewards.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/looks/UIColorChanger.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "protocol/modes/LessonMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CurrencyUI.h"

namespace {

bool IsSoldOut() {
  MyLessonData& lessons = *UserData::Instance()->myLessonData;
  return lessons.LessonSpecialTicketBuyCount() >= lessons.data->SpecialTicketBuyMaxCount;
}

}  // namespace

SCREEN(LessonSpecialBuyPopup, Screen, WIDGETS(buyCount, buyBtn, buyTint) EVENTS(OnClickBuy))
SCREEN_PATH(LessonSpecialBuyPopup, "UI/Prefabs/lessons/LessonSpecialTicketBuyPopupUI")

void LessonSpecialBuyPopup::Setting() {
  MyLessonData& lessons = *UserData::Instance()->myLessonData;
  buyCount->text = Format(TextOf(SysMessageType::PrivateLessons_Special_Buy_Limit),
                          lessons.LessonSpecialTicketBuyCount(), lessons.data->SpecialTicketBuyMaxCount);
  const int price = lessons.data->SpecialTicketPrice;
  buyBtn->Setting(price, price, Zez::PriceType::Gem);
  // Half brightness marks the button as sold out but does not disable it, so OnClickBuy tests the
  // limit again.
  const float light = IsSoldOut() ? 0.5f : 1;
  buyTint->SetColorTint({light, light, light, 1});
  Start(Proc());
}

// Until the next day.
Sequence LessonSpecialBuyPopup::Proc() {
  co_await Common::Co_RunOut(UserData::Instance()->myLessonData->SpecialTicketRemainTime);
  Setting();
}

void LessonSpecialBuyPopup::OnClickBuy() {
  const int price = UserData::Instance()->myLessonData->data->SpecialTicketPrice;
  // The limit comes first, so the price is not checked for a ticket that cannot be sold anyway.
  if (IsSoldOut() || !Common::CheckPrice(Zez::PriceType::Gem, price)) return;
  Quintaro2WebClient::Request(New<ZezGame::LessonSpecialTicketBuyReq>(), true, {this, &LessonSpecialBuyPopup::RcvBuy});
}

void LessonSpecialBuyPopup::RcvBuy(Ref<ZezGame::LessonSpecialTicketBuyRes> answer) {
  // The reward is taken before the popup goes, because LessonSpecialUsePopup counts the tickets
  // again when this one closes.
  Common::TakeReward(answer->RewardData);
  object->Destroy();
}
