/*
 * Gives the delivery screens one view of the account's boxes and carries out the opening of a box.
 * RequestOpen sends the box's Seq, and the answer goes to Unpack, which changes the account first,
 * then notifies the screens and at last shows the reward. With no lobby the account is still
 * updated, but nothing is shown.
 */
#include "ui/boxes/Deliveries.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "engine/scene/App.h"
#include "engine/scene/Scenes.h"
#include "model/account/UserData.h"
#include "protocol/economy/RewardBoxMessages.h"

UserRewardBoxesData& Deliveries::Boxes() { return *UserData::Instance()->rewardBoxesData; }

std::vector<Ref<UserRewardBox>> Deliveries::BoxesOn(RewardBoxCoreType truck) {
  // The list is copied, so removing the empty slots leaves the account's own list whole.
  auto boxes = truck == RewardBoxCoreType::Normal ? Boxes().NormalBoxes : Boxes().AttendanceBoxes;
  std::erase_if(boxes, [](const Ref<UserRewardBox>& box) { return box->State() == Zez::RewardBoxState::None; });
  return boxes;
}

bool Deliveries::IsOnTheRoad(RewardBoxCoreType truck) {
  return std::ranges::count(BoxesOn(truck), Zez::RewardBoxState::Processing, &UserRewardBox::State) > 0;
}

void Deliveries::TellScreens() {
  if (App::Current().IsClosing() || Scenes::Current().IsEnding()) return;
  NotifyLobby(&LobbyController::deliveryUpdate);
}

void Deliveries::Unpack(const Zez::RewardBox& box, const Ref<Zez::RewardData>& reward, int bonusGold, int bonusCard) {
  // Looked up by Seq because the records may have been replaced while the request was on its way.
  // It must precede TellScreens, or the screens would still draw the box.
  if (const Ref<UserRewardBox> slot = Boxes().Find(box.Seq)) slot->info->State = Zez::RewardBoxState::None;
  UserData::Instance()->RewardGet(reward, true);
  if (!LobbyController::Instance()) return;
  TellScreens();
  Common::ShowReward(reward, {.rootItem = New<Zez::Item>(Zez::ItemType::RewardBox, box.BasicId, 1),
                              .boxBonus = BoxBonusData::Of(bonusGold, bonusCard)});
}

void Deliveries::RequestOpen(const Ref<UserRewardBox>& box, Action<> opened) {
  const auto message = New<ZezGame::RewardBoxOpenReq>();
  message->Seq = box->info->Seq;
  auto unpack = [box, then = Pending<>(opened)](Ref<ZezGame::RewardBoxOpenRes> answer) {
    Unpack(*box->info, answer->Reward, answer->BonusGold, answer->BonusCard);
    then();
  };
  Quintaro2WebClient::Request(message, true, {Nobody, unpack});
}
