/*
 * Shows the missions of the user's record as rows, sets the AllClear mission apart as the prize,
 * and claims rewards from the server. Setting() draws everything from the record. Claim() sends a
 * request, and RcvReward() marks the mission in that same record, so that the next Setting() shows
 * it as taken. Setting() must have run before the prize can be claimed or an answer handled, since
 * it is what finds allClearMission.
 */
#include "ui/opening/OpeningMissionPopupUI.h"

#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "model/account/UserData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "tables/TableManager.h"
#include "tables/modes/OpeningMissionTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/opening/OpeningMissionItemUI.h"

namespace {

constexpr float StampSeconds = 0.8f;

UserOpeningMissionData& CampRecord() { return *UserData::Instance()->openingMissionData; }

// The home page's button listens to this.
void TellHomeOfCamp() { NotifyLobby(&LobbyController::attendanceUpdate); }

}  // namespace

SCREEN(OpeningMissionPopupUI, Screen,
  WIDGETS(items, slider, sliderLabel, maxGauge, allclearReward, allclearRewardBtn, allclearTooltip)
  EVENTS(OnClickAllClear))
SCREEN_PATH(OpeningMissionPopupUI, "UI/Prefabs/LobbyUI/OpeningMission/OpeningMission")

void OpeningMissionPopupUI::OnStart() {
  // Once the flag is set, further openings neither set it again nor tell the home page.
  if (UserData::openingMissionPopupOpen.Get()) return;
  UserData::openingMissionPopupOpen.Set(true);
  TellHomeOfCamp();
}

void OpeningMissionPopupUI::Setting() {
  // Counts the rows filled so far. Those beyond it are hidden below, and at() throws if there are
  // more missions than rows.
  size_t rows = 0;
  for (const auto& mission : CampRecord().Missions) {
    if (Tables().openingMissionTable.Get(mission->MissionId)->OpeningMissionGroup == OpeningMissionGroup::AllClear) {
      allClearMission = mission;
    } else {
      items.at(rows++)->Setting(mission, Self(this));
    }
  }
  for (size_t row = 0; row < items.size(); ++row) items[row]->object->SetActive(row < rows);
  ShowProgress();
  ShowPrize();
}

void OpeningMissionPopupUI::ShowProgress() {
  const auto& missions = CampRecord().Missions;
  // The AllClear mission is in the list but is no step of the bar: 8 missions give 7 steps.
  const int all = missions.Count() - 1;
  // The count takes in the AllClear mission too. Once that is rewarded it would be 8 of 7, so it
  // is capped.
  const int done = std::min<int>(all, std::ranges::count_if(missions, &Zez::OpeningMissionData::Rewarded));
  // Testing for equality first also avoids 0 / 0 when the prize is the only mission.
  slider->SetValue(done == all ? 1 : float(done) / all);
  sliderLabel->text = Format("{0}/{1}", done, all);
  maxGauge->SetActive(done == all);
}

void OpeningMissionPopupUI::ShowPrize() {
  const Zez::Item& prize = *allClearMission->Rewards[0];
  allclearReward->SetItem(prize);
  allclearTooltip->SetText(Common::GetItemName(prize));
  allclearRewardBtn->interactable = CampRecord().Rewardable(allClearMission->MissionId) && !allClearMission->Rewarded;
}

void OpeningMissionPopupUI::Claim(int missionId) {
  // Two fingers can tap two rows at once, and only the later request would be answered.
  if (!CampRecord().Rewardable(missionId) || Quintaro2WebClient::IsIndicator()) return;
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::OpeningMissionRewardReq>();
  message->MissionId = missionId;
  Quintaro2WebClient::Request(message, true, {this, &OpeningMissionPopupUI::RcvReward});
}

void OpeningMissionPopupUI::RcvReward(Ref<ZezGame::OpeningMissionRewardReq> request,
                                      Ref<ZezGame::OpeningMissionRewardRes> answer) {
  const auto mission =
      CampRecord().Missions.Find([&](const auto& one) { return one->MissionId == request->MissionId; });
  // Marked before the lobby is looked for, so that the record is right even if nothing is left to
  // redraw.
  mission->Rewarded = true;
  const bool isPrize = mission == allClearMission;
  Common::TakeReward(answer->Reward, isPrize ? mission->Rewards[0] : nullptr);
  if (!LobbyController::Instance()) return;

  if (isPrize) {
    TellHomeOfCamp();
    return object->Destroy();
  }
  for (const Ref<OpeningMissionItemUI>& row : items) {
    if (row && row->data == mission) Start(ResettingUI(row));
  }
}

// The stamp falls when the reward's popups have gone, so that it is seen.
Sequence OpeningMissionPopupUI::ResettingUI(Ref<OpeningMissionItemUI> row) {
  // The button goes before the first wait, so it is not there to be tapped again while the reward
  // is shown.
  row->HideRewardButton();
  co_await While([this] { return UIManager::Instance()->GetCurrentPopup() != object; });
  row->Stamp();
  co_await Seconds(StampSeconds);
  // Only this redraw counts the claimed mission in the bar and may free the prize's button.
  Setting();
}
