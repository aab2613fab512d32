/*
 * Builds one item for each entry of the account's trophy road and a gauge whose segments match the
 * items' even spacing. OnCreate makes items and gauge; each showing and each finished claim then
 * runs ReSetting, which refills the items and scrolls to the next stop. OnFrame compares that
 * stop's place with the view's edges to switch the arrows.
 */
#include "ui/road/LobbyTrophyRewardUI.h"

#include <climits>

#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/progress/TrophyRewardData.h"
#include "ui/road/TrophyRewardItemUI.h"

namespace {

constexpr int GaugeRims = 6;
constexpr float RoomBeforeStops = 270;

const TrophyRewardData& TheRoad() { return *UserData::Instance()->trophyRewardData; }

}  // namespace

SCREEN(LobbyTrophyRewardUI, LobbyBaseUI,
  WIDGETS(scroll, track, grid, plainStop, classStop, bgGauge, fgGauge, fgBestGauge, myTrophyObject, leftArrow,
          rightArrow, currentTrophy)
  SETTINGS(startgauge)
  EVENTS(OnClickNextReward, OnClickBack))

void LobbyTrophyRewardUI::OnCreate() {
  track->position.x = -scroll->GetPanel()->ViewSize().x / 2;
  for (const auto& stop : TheRoad().trophyRewardInfos) {
    items.push_back(Make<TrophyRewardItemUI>(+stop->ClassId > 0 ? classStop : plainStop, grid->object));
  }
  grid->Reposition();
  SettingGauge();
}

void LobbyTrophyRewardUI::ReSetting() {
  // Items and entries are paired by index, so the road must keep the order and at least the length
  // it had in OnCreate.
  for (int i = 0; i < std::ssize(items); ++i) {
    items[i]->Setting(TheRoad().trophyRewardInfos[i], {this, &LobbyTrophyRewardUI::ReSetting});
  }
  ScrollToNext();
}

void LobbyTrophyRewardUI::SettingGauge() {
  const Ref<UserData> user = UserData::Instance();
  // No count lies above INT_MAX, so this gives the width up to the last stop.
  bgGauge->size.x = GaugeWidth(INT_MAX) + GaugeRims;
  fgGauge->size.x = GaugeWidth(user->CurrentTrophy);
  fgBestGauge->size.x = GaugeWidth(user->CurrentBestTrophy);
  // Added to the marker's placed position, so a second call would push it further; only OnCreate
  // calls this method.
  myTrophyObject->position.x += fgGauge->size.x;
  currentTrophy->text = Common::GetNumberFormat(user->CurrentTrophy);
}

// The stops stand evenly, however many trophies lie between them.
int LobbyTrophyRewardUI::GaugeWidth(int trophies) const {
  // With startgauge 300, cells 200 wide and stops at 100 and 300 trophies, 150 trophies give 300 +
  // 50 * 200 / 200 = 350. From the last stop on the width stays at 500.
  int width = 0, before = 0, segment = startgauge;
  for (const auto& stop : TheRoad().trophyRewardInfos) {
    const int span = stop->TrophyCount - before;
    if (trophies < stop->TrophyCount) return span == 0 ? width : width + (trophies - before) * segment / span;
    width += std::exchange(segment, Trunc(grid->cell.x));
    before = stop->TrophyCount;
  }
  return width;
}

void LobbyTrophyRewardUI::ScrollToNext() {
  nextScrollIndex = TheRoad().NextTrophyRewardIndex();
  const float view = scroll->GetPanel()->ViewSize().x, cell = grid->cell.x;
  // With a view 1000 wide and cells of 200, (500 - 270 + 100) / 200 is 1.65, cut to 1, plus 1:
  // stops 0 and 1 scroll to the start.
  const int seenFromTheStart = Trunc((view / 2 - RoomBeforeStops + cell / 2) / cell) + 1;
  if (nextScrollIndex < seenFromTheStart) {
    Spring::Begin(scroll->object, {-view / 2 - track->position.x, 0, 0});
  } else {
    const int nearAnEnd = Trunc((view - cell) / 2 / cell) + 1;
    UIManager::Instance()->AutoScroll(nextScrollIndex, std::ssize(items), nearAnEnd, grid, scroll);
  }
}

// An arrow points to the next stop while that is out of sight.
void LobbyTrophyRewardUI::OnFrame() {
  if (items.empty()) return;
  const float x = UIManager::Instance()->ChangeToPosition(items.at(nextScrollIndex)->object->WorldPosition()).x;
  const float edge = scroll->GetPanel()->ViewSize().x / 2;
  leftArrow->SetActive(x < -edge);
  rightArrow->SetActive(x > edge);
}

void LobbyTrophyRewardUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}
