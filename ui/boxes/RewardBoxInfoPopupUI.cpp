/*
 * Draws the popup for one box and turns its buttons into server requests. Setting keeps the box,
 * its truck and the slot behind it, and fills in the name, picture and contents once. SetBottom
 * draws what depends on the box's state, and runs again on a delivery update, after an answer that
 * changes the box, and when a watching sequence ends. Answers about unlocking and adverts change
 * the local record and go through ShowChange; those about gems and tickets close the popup and
 * pass the rewards to Deliveries::Unpack. Setting must come first, since the rest reads box
 * without a null check.
 */
#include "ui/boxes/RewardBoxInfoPopupUI.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/common/Reports.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/LeagueTables.h"
#include "ui/boxes/RewardBoxItemUI.h"
#include "ui/boxes/RewardBoxUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/ranking/MyLeagueGradeInfoPop.h"

SCREEN(RewardBoxInfoPopupUI, Screen,
  WIDGETS(BoxName, ClassNumber, TotalFixCardCount, BoxTexture, FixCard, ProbabilityCard, ProbabilityItem)
  WIDGETS(btnLeagueGrade, leagueIcon, leagueBonus, status, explain, timeObject, remainTime, TimeBonusAni)
  WIDGETS(buttons, btnAd, btnAdSpeedTime, btnOpen, btnImmCurrency, btnQuickDelivery, btnUnlock, btnUnlockTime)
  EVENTS(OnClickUnlock, OnClickAd, OnClickImmOpen, OnClickQuickDelivery, OnClickOpen, OnClickLeagueGrade))
SCREEN_PATH(RewardBoxInfoPopupUI, "UI/Prefabs/boxes/RewardBoxInfoPopupUI")

void RewardBoxInfoPopupUI::OnCreate() {
  // Redraws just the part that depends on the box's state; name, picture and contents stay as
  // Setting drew them.
  WhileShown(&LobbyController::deliveryUpdate, &RewardBoxInfoPopupUI::SetBottom);
}

// Changes made to the box while this was open reach the other screens here.
void RewardBoxInfoPopupUI::OnDestroy() { Deliveries::TellScreens(); }

void RewardBoxInfoPopupUI::Setting(const Ref<UserRewardBox>& shown, RewardBoxCoreType truck,
                                   const Ref<RewardBoxUI>& slot) {
  box = shown;
  coreType = truck;
  ui = slot;
  // Comes after the three fields, which it reads, and before the rest, because it may replace box
  // with a newer record of the same Seq.
  SetBottom();
  BoxName->text = TextOf(box->Kind()->BoxNameId);
  BoxTexture->picture = Common::GetItemTexture(Zez::ItemType::RewardBox, box->info->BasicId);
  ClassNumber->text = TextOf(Tables().classTable.Get(+box->info->ClassId)->ClassNameId);
  ShowContents();
  ShowLeagueGrade();
}

// The best of the sure rarities, as many as there are rows.
void RewardBoxInfoPopupUI::ShowContents() {
  const Zez::RewardBox& promise = *box->info;
  for (const Ref<RewardBoxItemUI>& row : FixCard) row->object->Hide();
  int total = 0;
  size_t rows = 0;
  // Counts down through the numeric values of the enum. The total takes in rarities that found no
  // row: with two rows and counts of 1, 2 and 10, the rows show 1 and 2, and the total reads
  // "x13~".
  for (int rarity = +Zez::Rarity::Legend; rarity >= +Zez::Rarity::Normal; --rarity) {
    const int count = promise.FixedCardCount.Find(Zez::Rarity(rarity));
    total += count;
    if (count > 0 && rows < FixCard.size()) FixCard[rows++]->Setting(Zez::Rarity(rarity), count);
  }
  TotalFixCardCount->text = Format("x{0}~", total);

  // Hidden first, because Setting on a row shows it again. The counts of 0 below leave the row
  // without a number.
  ProbabilityCard->object->Hide();
  ProbabilityItem->object->Hide();
  if (promise.ProbabilityCardRarity != Zez::Rarity::None) ProbabilityCard->Setting(promise.ProbabilityCardRarity, 0);
  if (promise.HasStarPiece) ProbabilityItem->Setting(Zez::Item(Zez::ItemType::StarPiece, 0, 0));
}

void RewardBoxInfoPopupUI::ShowLeagueGrade() {
  const auto grade = Common::GetOwnGrade();
  btnLeagueGrade->SetActive(bool(grade));
  if (!grade) return;
  leagueIcon->picture = Common::GetGradeEmblem(grade);
  leagueBonus->text = TextOf(grade->GradeNameId);
}

void RewardBoxInfoPopupUI::FindBoxAgain() {
  // A delivery update may have put a new record in place of the one held here. If none has this
  // Seq any more, the old one stays, so box does not become null.
  if (const Ref<UserRewardBox> newer = Deliveries::Boxes().Find(box->info->Seq)) box = newer;
}

void RewardBoxInfoPopupUI::SetBottom() {
  FindBoxAgain();
  const bool locked = box->State() == Zez::RewardBoxState::Locked;
  const bool underWay = box->State() == Zez::RewardBoxState::Processing;
  // A locked box whose truck is out with another box. It cannot be unlocked now, so it gets the
  // gem price instead of the unlock button.
  const bool queued = locked && Deliveries::IsOnTheRoad(coreType);
  explain->text = queued     ? TextOf(SysMessageType::RewardBox_DeliveryOtherBox)
                  : underWay ? TextOf(SysMessageType::MainLobby_Delivery_On)
                             : "";
  timeObject->SetActive(underWay);
  status->Reposition();
  btnUnlock->SetActive(locked && !queued);
  btnImmCurrency->object->SetActive(queued || underWay);
  // A ticket works on a locked box whether its truck is free or not, and also on one under way.
  btnQuickDelivery->SetActive((locked || underWay) && UserRewardBoxesData::GetQuickTicketCount() > 0);
  btnAd->SetActive(CanWatchAd());
  btnOpen->SetActive(box->State() == Zez::RewardBoxState::Openable);
  buttons->Reposition();

  btnUnlockTime->text = SysMessageTableHelper::GetShortTimeStr(TimeSpan::FromSeconds(box->Kind()->OpenCoolTime));
  btnAdSpeedTime->text =
      Format("-{0}{1}", Deliveries::Boxes().info->AdDecreaseMinute, TextOf(SysMessageType::Common_Time_M));
  // The sequence belongs to the state drawn before, so it ends before another may start. Both
  // sequences also finish by calling this method, which picks the buttons for the new state.
  watch.Stop();
  if (queued || underWay) Restart(watch, queued ? Co_WaitForTruck() : Co_CountDown());
}

// The day's adverts may have gone to other boxes, and the server would refuse one that has been watched.
bool RewardBoxInfoPopupUI::CanWatchAd() {
  // Both the box's own count and the one shared by the boxes must allow it. A box count below zero
  // passes too, and RcvAd does not lower it.
  return box->State() == Zez::RewardBoxState::Processing && box->info->AdViewableCount != 0 &&
         Deliveries::Boxes().AdViewableCount() != 0;
}

Sequence RewardBoxInfoPopupUI::Co_WaitForTruck() {
  // Set once, while Co_CountDown asks for the price again each second.
  btnImmCurrency->Setting(box->GemCost(), box->GemCost(), Zez::PriceType::Gem);
  while (Deliveries::IsOnTheRoad(coreType)) co_await Seconds(1);
  SetBottom();
}

Sequence RewardBoxInfoPopupUI::Co_CountDown() {
  // Once the state moves on, SetBottom hides the timer and offers the open button if the box is
  // openable.
  while (box->State() == Zez::RewardBoxState::Processing) {
    const int gems = box->GemCost();
    btnImmCurrency->Setting(gems, gems, Zez::PriceType::Gem);
    remainTime->text = SysMessageTableHelper::GetRemainTimeStr(box->RemainTime);
    co_await Seconds(1);
  }
  SetBottom();
}

// The truck itself starts when this closes, where it can be seen.
void RewardBoxInfoPopupUI::ShowChange() {
  // The answer came after the popup had closed. OnDestroy told the screens before this change, so
  // they have to be told again.
  if (!IsLive()) return Deliveries::TellScreens();
  // Raised before the buttons change places, so that a second tap meant for the old button does
  // not spend anything.
  offerGuard.Raise();
  SetBottom();
  // Redraws the slot that opened this, if there is one, without waiting for the popup to close.
  if (ui) ui->Setting(box);
}

// The server is told which box is meant by its Seq alone, so Message needs a field of that name.
template <class Message>
Ref<Message> RewardBoxInfoPopupUI::AboutBox() const {
  const auto message = New<Message>();
  message->Seq = box->info->Seq;
  return message;
}

// Does not ask offerGuard, unlike the handlers for adverts, gems and tickets.
void RewardBoxInfoPopupUI::OnClickUnlock() {
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(AboutBox<ZezGame::RewardBoxUnlockReq>(), true, {this, &RewardBoxInfoPopupUI::RcvUnlock});
}

// Nothing is read from the answer: the new state and the full waiting time are set here. The box
// is looked up first, so that the change lands on the record that the deliveries hold now, not on
// one replaced during the request.
void RewardBoxInfoPopupUI::RcvUnlock(Ref<ZezGame::RewardBoxUnlockRes>) {
  FindBoxAgain();
  box->info->State = Zez::RewardBoxState::Processing;
  box->RemainTime->SetTime(TimeSpan::FromSeconds(box->Kind()->OpenCoolTime));
  ShowChange();
}

void RewardBoxInfoPopupUI::OnClickAd() {
  if (offerGuard.IsUp()) return;
  AudioManager::Instance()->PlayUINormalClk();
  if (CanWatchAd()) Common::ShowAd(AdMediationClient::AdType::boxspeedup, {this, &RewardBoxInfoPopupUI::ReportAd});
}

// The box may have arrived during the advert.
void RewardBoxInfoPopupUI::ReportAd() {
  FindBoxAgain();
  // Checked again, since the state or the counts may have changed since the tap.
  if (!CanWatchAd()) return;
  Quintaro2WebClient::Request(AboutBox<ZezGame::RewardBoxAdCompleteReq>(), true, {this, &RewardBoxInfoPopupUI::RcvAd});
}

void RewardBoxInfoPopupUI::RcvAd(Ref<ZezGame::RewardBoxAdCompleteRes> answer) {
  FindBoxAgain();
  // The server's remaining time replaces the local one; AdDecreaseMinute serves just for the
  // button's text.
  box->RemainTime->SetTime(answer->RemainTime);
  if (box->info->AdViewableCount > 0) {
    // One advert uses up one from the box and one from the shared count: 3 and 10 become 2 and 9.
    --box->info->AdViewableCount;
    Deliveries::Boxes().info->AdViewableCount = Deliveries::Boxes().AdViewableCount() - 1;
  }
  ShowChange();
  // ShowChange copes with a closed popup, but the animation needs a live one.
  if (IsLive()) TimeBonusAni->Play("TimeBonusAni");
  Common::ReportAdView("box_speed_up");
}

void RewardBoxInfoPopupUI::OnClickImmOpen() {
  if (offerGuard.IsUp()) return;
  AudioManager::Instance()->PlayUINormalClk();
  // The price is asked for at the tap, not taken from the button. Without enough gems no request
  // goes out.
  if (!Common::CheckPrice(Zez::PriceType::Gem, box->GemCost())) return;
  Quintaro2WebClient::Request(AboutBox<ZezGame::RewardBoxImmediateOpenReq>(), true,
                              {this, &RewardBoxInfoPopupUI::RcvImmOpen});
}

// Leaves the box's state alone, unlike RcvUnlock and RcvAd; Unpack takes the record and the
// rewards from here.
void RewardBoxInfoPopupUI::RcvImmOpen(Ref<ZezGame::RewardBoxImmediateOpenRes> answer) {
  object->Destroy();
  Deliveries::Unpack(*box->info, answer->Reward, answer->BonusGold, answer->BonusCard);
}

void RewardBoxInfoPopupUI::OnClickQuickDelivery() {
  if (offerGuard.IsUp()) return;
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(AboutBox<ZezGame::RewardBoxQuickImmediateOpenReq>(), true,
                              {this, &RewardBoxInfoPopupUI::RcvQuickDelivery});
}

void RewardBoxInfoPopupUI::RcvQuickDelivery(Ref<ZezGame::RewardBoxQuickImmediateOpenRes> answer) {
  object->Destroy();
  // The answer may come without a ticket record, and then the held count stays as it is.
  if (answer->QuickDeliveryTicket) UserData::Instance()->SetItemCount(answer->QuickDeliveryTicket);
  Deliveries::Unpack(*box->info, answer->RewardData, answer->BonusGold, answer->BonusCard);
}

void RewardBoxInfoPopupUI::OnClickOpen() {
  AudioManager::Instance()->PlayUINormalClk();
  // The popup closes when the callback runs, not at the tap.
  Deliveries::RequestOpen(box, {this, [this] { object->Destroy(); }});
}

void RewardBoxInfoPopupUI::OnClickLeagueGrade() {
  AudioManager::Instance()->PlayUINormalClk();
  MyLeagueGradeInfoPop::OpenOwn();
}
