/*
 * Lists the trucks and shows how many express tickets are held out of the most allowed. UpdateUI
 * sets the rows and the gauge again, both on opening and on a delivery update while this is shown.
 */
#include "ui/boxes/RewardBoxesPopupUI.h"

#include "app/lobby/LobbyController.h"
#include "core/settings/SaveData.h"
#include "core/ui/Open.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "tables/SysMessageTable.h"
#include "ui/boxes/Deliveries.h"
#include "ui/boxes/RewardBoxCoreUI.h"

SCREEN(RewardBoxesPopupUI, Screen, WIDGETS(coreUI, quickDeliverGauge, quickDeliverCount, quickDeliverTooltip))
SCREEN_PATH(RewardBoxesPopupUI, "UI/Prefabs/boxes/DeliverPopUpUI")

void RewardBoxesPopupUI::OnCreate() { WhileShown(&LobbyController::deliveryUpdate, &RewardBoxesPopupUI::UpdateUI); }

// The other screens catch up when this closes.
void RewardBoxesPopupUI::OnDestroy() { Deliveries::TellScreens(); }

void RewardBoxesPopupUI::Setting() {
  UpdateUI();
  if (!SaveData::Instance()->TutorialBoxQuick()) return;
  Open({.path = "UI/Prefabs/boxes/QuickDeliveryOpenUI"});
  // Cleared as soon as the explanation opens, so the next call of Setting returns early.
  SaveData::Instance()->SetTutorialBoxQuick(false);
}

void RewardBoxesPopupUI::UpdateUI() {
  for (const Ref<RewardBoxCoreUI>& row : coreUI) row->Setting();
  SetQuickDeliverGauge();
}

void RewardBoxesPopupUI::SetQuickDeliverGauge() {
  const Zez::RewardBoxesInfo& limits = *Deliveries::Boxes().info;
  const int held = UserRewardBoxesData::GetQuickTicketCount();
  // Three tickets of ten fill 0.3 of the gauge. A maximum of 0 is divided as 1 to avoid a division
  // by zero, though the label still shows the 0.
  quickDeliverGauge->SetValue(static_cast<float>(held) / static_cast<float>(std::max(limits.QuickDeliveryMax, 1)));
  quickDeliverCount->text = Format("{0}/{1}", held, limits.QuickDeliveryMax);
  quickDeliverTooltip->SetText(Format(TextOf(SysMessageType::Item_QuickDeliveryTicket_Info2), limits.QuickDeliveryMax,
                                      limits.QuickDeliveryMaxDay));
}
