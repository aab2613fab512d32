/*
 * Draws the pass page from the account's pass data. UpdateUI is the one refresh: it runs on
 * showing, on the lobby's pass notice and as the callback of the season countdown, and it goes to
 * the home page when there is no pass. It brings the number of tier rows in line before filling
 * them, because a row's index is its tier. Apart from that, each frame compares the current tier's
 * place with the edges of the view to switch the arrows.
 */
#include "ui/pass/SuperPassPage.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "tables/SysMessageTable.h"
#include "ui/pass/SuperPassBuyPopup.h"
#include "ui/pass/SuperPassHelpPopup.h"
#include "ui/pass/SuperPassRewardUI.h"

namespace {

const UserSuperPassData& Pass() { return *UserData::Instance()->superPassData; }

}  // namespace

SCREEN(SuperPassPage, LobbyBaseUI,
  WIDGETS(btn_Buy, btn_Left, btn_Right, specialIconTrans, tierFullObj, lb_Stamp, lb_BarCount, lb_Tier, lb_TierFull)
  WIDGETS(lb_RemainTime, tx_PassLogo, tx_LeftLogo, tx_RightLogo, sp_Bar, tierTipBtn, twTime, scrollView, track)
  WIDGETS(grid, rewardResObj, sp_scrollBar, sp_scrollBarBack)
  SETTINGS(buyRoom)
  EVENTS(OnClickMove, OnClickBack, OnClickBuy, OnClickToolTip))

void SuperPassPage::OnCreate() {
  // Half a view to the left: a view 1000 wide gives -500. ScrollToCurrentTier takes this offset
  // into account.
  track->position.x = -scrollView->GetPanel()->ViewSize().x / 2;
  WhileShown(&LobbyController::superPassUpdate, &SuperPassPage::UpdateUI);
}

void SuperPassPage::OnShow() {
  UpdateUI();
  ScrollToCurrentTier();
}

void SuperPassPage::UpdateUI() {
  // What follows reads the pass's row, tiers and state, so a missing pass has to leave first.
  if (!Pass().IsSuperPassExist()) {
    UIManager::Instance()->ClearPopup();
    return LobbyController::Instance()->ChangePage(LobbyController::Page::Home);
  }
  ListBaseUISet();
  ShowProgress();
  for (const Ref<Texture>& logo : {tx_PassLogo, tx_LeftLogo, tx_RightLogo}) {
    logo->Load("Texture/Pass/" + Pass().basic->SuperPassResource);
  }
  // The text may be broken in two for the shop's badges.
  lb_Stamp->text = Format(Replace(TextOf(SysMessageType::Shop_Badge_Vaule), "\n", ""),
                          Pass().GetSuperPassBenefit(Zez::SuperPassBenefitType::Reward)->TypeValue);
  for (int tier = 0; tier < std::ssize(rewardList); ++tier) rewardList[tier]->SetReward(tier);
  ShowTimeLeft();

  const bool isActive = Pass().state->IsSpecialActive;
  btn_Buy->SetActive(!isActive);
  specialIconTrans->position.y = isActive ? 0 : buyRoom;
}

void SuperPassPage::ListBaseUISet() {
  const int count = Pass().info->Tiers.Count();
  // Rows come and go at the end only, so those that stay keep their index and thereby their tier.
  // With 30 rows and 28 tiers, the last two are destroyed.
  for (; std::ssize(rewardList) > count; rewardList.pop_back()) rewardList.back()->object->Destroy();
  while (std::ssize(rewardList) < count) rewardList.push_back(Make<SuperPassRewardUI>(rewardResObj, grid->object));
  grid->Reposition();
}

// The line through the ladder grows with the points, from the middle of the first tier to that of the last.
void SuperPassPage::ShowProgress() {
  const int tier = Pass().state->CurrentTier, points = Pass().state->CurrentPoint, last = Pass().GetPassMaxTier();
  // An empty way is drawn as a finished ladder: a full bar, no tooltip button and no count.
  const auto way = Pass().WayToNextTier();
  tierFullObj->SetActive(!way);
  tierTipBtn->object->SetActive(bool(way));
  sp_Bar->SetValue(way ? way->Share() : 1);
  if (way) {
    tierTipBtn->SetText(Format(TextOf(SysMessageType::SuperPass_InfoNow), tier + 1));
    lb_Tier->text = ToText(tier + 1);
    lb_BarCount->text = Pass().seasonRemainTime->NoTime() ? TextOf(SysMessageType::SuperPass_NotActivated)
                                                          : Format("{0}/{1}", way->earned, way->needed);
  } else {
    lb_TierFull->text = ToText(tier);
    lb_BarCount->text = "";
  }
  // From the middle of tier 0 to the middle of the last there are `last` cells, not one more:
  // cells of 200 and a last tier of 30 give 6000.
  const float whole = grid->cell.x * last;
  const int needed = Pass().GetPassPointFromTier(last);
  sp_scrollBarBack->size.x = whole;
  // Points are capped at what the last tier needs, so the line cannot run past its end: 1500 of
  // 3000 fills half, 3500 fills it all. A need of zero fills it without dividing.
  sp_scrollBar->size.x = needed > 0 ? whole * std::min(points, needed) / needed : whole;
}

void SuperPassPage::ShowTimeLeft() {
  using enum SysMessageType;
  const Action<> renew{this, [] { LobbyController::Instance()->RequestSuperPass(); }};
  // The season's countdown calls UpdateUI, which comes back here. Once no season time is left, the
  // countdown for collecting rewards takes its place, and its callback requests the pass anew.
  Restart(timeCo,
          Pass().seasonRemainTime->NoTime()
              ? Common::Co_RemainTime(lb_RemainTime, Pass().remainTime, twTime, SuperPass_RewardRemainTime, renew)
              : Common::Co_RemainTime(lb_RemainTime, Pass().seasonRemainTime, twTime, SuperPass_RemainTime,
                                      {this, &SuperPassPage::UpdateUI}));
}

// An arrow points to the current tier while that is out of sight.
void SuperPassPage::MoveBtnUpdate() {
  const int tier = Pass().state ? Pass().state->CurrentTier : 0;
  // Without a row for the tier, the arrows stay as they are.
  if (tier < 0 || tier >= std::ssize(rewardList)) return;
  // The position is compared with half the view's width on either side of the middle: in a view
  // 1000 wide, a tier at -510 turns on the left arrow.
  const float x = UIManager::Instance()->ChangeToPosition(rewardList[tier]->object->WorldPosition()).x;
  const float edge = scrollView->GetPanel()->ViewSize().x / 2;
  btn_Left->SetActive(x < -edge);
  btn_Right->SetActive(x > edge);
}

// Into the middle of what the names of the two tracks leave free.
void SuperPassPage::ScrollToCurrentTier() {
  const float cell = grid->cell.x, view = scrollView->GetPanel()->ViewSize().x;
  // With a view of 1000, cells of 200 and the grid at 300, the room is 800. Tier 5 then gives a
  // distance of 1000 - 300 = 700, which puts its middle 400 into the room.
  const float room = view - grid->object->position.x + cell / 2;
  const float distance = cell * Pass().state->CurrentTier - (room - cell) / 2;
  // The far end of the scroll. Rows that all fit give 0, and early tiers, whose distance is
  // negative, are clamped to 0 as well.
  const float most = std::max(cell * std::ssize(rewardList) + scrollView->padding.x - room, 0.f);
  // Cancels the track's own offset: with the -500 from OnCreate in a view of 1000, the start is 0.
  const float start = -view / 2 - track->position.x;
  Spring::Begin(scrollView->object, {start - std::clamp(distance, 0.f, most), 0, 0});
}

void SuperPassPage::OnClickMove() {
  AudioManager::Instance()->PlayUINormalClk();
  ScrollToCurrentTier();
}

void SuperPassPage::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  UIManager::Instance()->ClearPopup();
  LobbyController::Instance()->Back();
}

void SuperPassPage::OnClickBuy() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<SuperPassBuyPopup>();
}

void SuperPassPage::OnClickToolTip() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<SuperPassHelpPopup>();
}
