/*
 * Shows the nine batters of the current deck with their rating and captain, and offers two ways to
 * reorder them. UpdateUI reads everything anew from the shared team data. The change button opens
 * a popup to set the order by hand, and the auto button sends the line-up that BestBatters works
 * out.
 */
#include "ui/team/BatterManageUI.h"

#include "app/common/Cards.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "ui/team/BatOrderLineUpPop.h"
#include "ui/team/BestLineUp.h"
#include "ui/team/PlayerLineUpCard.h"

SCREEN(BatterManageUI, LineUpManageUI,
  WIDGETS(batterLineUpCards, captainIcons)
  EVENTS(HitterClk, OnClickChange, OnclickAuto))

void BatterManageUI::UpdateUI(bool effectSet) {
  const UserTeamData& team = *UserData::Instance()->team;
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  lb_Ovr->text = Format("{0}  {1}", TextOf(SysMessageType::Management_BatterOvr), team.GetBatterTeamOvr(deck));
  for (int slot = 0; slot < std::ssize(batterLineUpCards); ++slot) {
    const auto batter = team.GetHitterData(slot);
    batterLineUpCards[slot]->SetData(batter, effectSet);
    // Only the designated hitter has his icon replaced. This follows SetData so that the
    // replacement is what remains.
    if (deck.GetDefenceFromHitterID(batter->basicId) == DefencePosition::DH) {
      batterLineUpCards[slot]->SetPositionIcon(Common::GetPositionString(DefencePosition::DH));
    }
    captainIcons[slot]->SetActive(batter->basicId == deck.CaptainPlayerBasicID);
  }
}

// The batter is looked up at the tap, so it is whoever holds the slot by then.
void BatterManageUI::HitterClk(int slot) { OpenChangePop(UserData::Instance()->team->GetHitterData(slot)); }

void BatterManageUI::OnClickChange() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<BatOrderLineUpPop>()->Init(false);
}

void BatterManageUI::OnclickAuto() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const auto best = BestBatters(*UserData::Instance()->team);
  // Without a batter for some position there is no result, and the line-up stays as it is.
  if (best) LobbyController::Instance()->RequestBatterLineUpChange(best->order, best->defence);
}
