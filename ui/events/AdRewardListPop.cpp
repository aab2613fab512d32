/*
 * Lists the day's advert rewards as numbered rows and collects them one at a time. A row's click
 * passes through ReceiveClk, RequestReward and RcvReward, with an advert in between for every
 * number but the first. Answers do not touch the rows: they change the account's advert data and
 * notify the lobby, and UpdateUI, which listens while the popup is shown, redraws from that data.
 */
#include "ui/events/AdRewardListPop.h"

#include "app/common/Emblems.h"
#include "app/common/Prices.h"
#include "app/common/Reports.h"
#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserAdRewardData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/AdvertMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "ui/events/AdRewardListUI.h"
#include "ui/offers/ShopMembershipPop.h"

namespace {

// Gives the account's own record and not a copy, so changes made through it are what UpdateUI
// reads next. The record must exist.
UserAdRewardData& AdvertDay() { return *UserData::Instance()->userADReward; }

}  // namespace

SCREEN(AdRewardListPop, Screen,
  WIDGETS(adListObjRes, grid, tx_Class, eventObj, btn_adPass, lb_Class, lb_RemainTime, tp_Time)
  EVENTS(AdPassClk))
SCREEN_PATH(AdRewardListPop, "UI/Prefabs/events/ADRewardPopup")

void AdRewardListPop::OnCreate() {
  WhileShown(&LobbyController::adRewardUpdate, &AdRewardListPop::UpdateUI);
  WhileShown(&LobbyController::shopUpdate, &AdRewardListPop::UpdateUI);
  // The rows are made once, numbered from 1, and UpdateUI only refills them. A changed last number
  // would not add or remove rows.
  for (int step = 1; step <= AdvertDay().GetLastAdNum(); ++step) {
    rewardList.push_back(Make<AdRewardListUI>(adListObjRes, grid->object));
  }
  grid->Reposition();
  UpdateUI();
}

void AdRewardListPop::UpdateUI() {
  const UserAdRewardData& day = AdvertDay();
  // If the class has no row in the table, the emblem and name stay as they were.
  if (const auto row = Tables().classTable.Get(+day.AdReward->ClassId)) {
    tx_Class->picture = Common::GetClassEmblem(*row);
    lb_Class->text = TextOf(row->ClassNameId);
  }
  eventObj->SetActive(day.AdReward->IsEvent);
  for (int i = 0; i < std::ssize(rewardList); ++i) {
    // Index 0 holds advert number 1, and that number comes back through ReceiveClk.
    rewardList[i]->SetUI(day.GetRewardList(i + 1), i + 1, {this, &AdRewardListPop::ReceiveClk});
  }
  const ShopData& shop = *UserData::Instance()->shopData;
  // The button needs a pass to offer, and goes once the membership is active.
  btn_adPass->SetActive(shop.GetAdMemberShipData() && !shop.IsAdMemberShipActive());
  // UpdateUI runs many times, and restarting replaces the earlier countdown instead of leaving two
  // to write the same label.
  Restart(TimeCoroutine,
          Common::Co_RemainTime(lb_RemainTime, day.RemainTime, tp_Time, SysMessageType::Common_RemainTime));
}

void AdRewardListPop::ReceiveClk(int adNumber) {
  AudioManager::Instance()->PlayUINormalClk();
  const Action<> request{this, [this, adNumber] { RequestReward(adNumber); }};
  // The first reward is asked for at once, without an advert.
  if (adNumber == 1) {
    request();
  } else {
    Common::ShowAd(AdMediationClient::AdType::mainlobby, request);
  }
}

void AdRewardListPop::RequestReward(int adNumber) {
  const auto message = New<ZezGame::AdRewardGetReq>();
  // The request repeats the offer as the client knows it: event flag, class and number. The
  // answer's IsMatched tells whether to go on with it.
  message->IsEvent = AdvertDay().AdReward->IsEvent;
  message->ClassId = AdvertDay().AdReward->ClassId;
  message->AdNumber = adNumber;
  Quintaro2WebClient::Request(message, true, {this, &AdRewardListPop::RcvReward});
}

void AdRewardListPop::RcvReward(Ref<ZezGame::AdRewardGetRes> answer) {
  if (!answer->IsMatched) {
    // Nothing is taken or counted here. The advert data is fetched anew and redrawn, and the
    // player has to click again.
    return Quintaro2WebClient::Request(New<ZezGame::AdCheckReq>(), true, {this, &AdRewardListPop::RcvAdCheck});
  }
  UserAdRewardData& day = AdvertDay();
  day.RemainTime->SetTime(answer->RemainTime);
  // The old number is kept for the report while the record moves on. From 3, the report reads
  // free_gold_3 and the record holds 4. This has to precede the notification, so that the redraw
  // sees the new number.
  const int taken = day.AdReward->AdNumber++;
  Common::TakeReward(answer->Reward);
  NotifyLobby(&LobbyController::adRewardUpdate);
  Common::ReportAdView(Format("free_gold_{0}", taken));
}

void AdRewardListPop::RcvAdCheck(Ref<ZezGame::AdCheckRes> answer) {
  AdvertDay().SetRewardData(answer);
  NotifyLobby(&LobbyController::adRewardUpdate);
}

void AdRewardListPop::AdPassClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // Without pass data the click only makes its sound.
  if (const auto pass = UserData::Instance()->shopData->GetAdMemberShipData()) Open<ShopMembershipPop>()->SetPop(pass);
}
