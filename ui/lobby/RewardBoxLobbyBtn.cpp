#include "ui/lobby/RewardBoxLobbyBtn.h"

#include "app/common/ComesLater.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "ui/lobby/LobbyRightUI.h"

SCREEN(RewardBoxLobbyBtn, Screen, WIDGETS(rewardCount, rightUI) EVENTS(OnClickBtn))

void RewardBoxLobbyBtn::Setting() {
  const UserRewardBoxesData& boxes = *UserData::Instance()->rewardBoxesData;
  auto isTaken = [](const Ref<UserRewardBox>& slot) { return slot->State() != Zez::RewardBoxState::None; };
  const int taken =
      std::ranges::count_if(boxes.NormalBoxes, isTaken) + std::ranges::count_if(boxes.AttendanceBoxes, isTaken);
  rewardCount->text = Format("{0}/{1}", taken, boxes.SlotCount());
}

void RewardBoxLobbyBtn::OnClickBtn() {
  rightUI->SetTutorialBoxEff(false);
  ComesLater();
}
