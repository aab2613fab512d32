/*
 * Shows the league page's roster panel while the state is RosterBuild, and hides it in any other.
 * Setting has to come first, since the countdown, the field's editor and the renewing all go
 * through the page it keeps.
 */
#include "ui/clubleague/RostManagementUI.h"

#include "app/common/Waits.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/clubleague/ConfrontationPlayerUI.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/clubleague/RostManagementPopupUI.h"

SCREEN(RostManagementUI, Screen,
  WIDGETS(remainTimeLb, clubName, managementBtn, notiLb, field)
  EVENTS(OnClickManagement))

void RostManagementUI::Setting(const Ref<ConfrontationUI>& league) {
  confrontationUI = league;
  const bool isShown = league->Info().State == Zez::ConfrontationState::RosterBuild;
  object->SetActive(isShown);
  if (isShown) Show();
}

void RostManagementUI::Show() {
  const UserData& user = *UserData::Instance();
  clubName->text = user.myClub->Name;
  const Action<> renew{this, [this] { confrontationUI->ConfrontationInfoReq(); }};
  // Setting may come again during the same phase, so the countdown is restarted under its one
  // handle instead of being started beside the old one.
  Restart(TimeCoroutine,
          Common::Co_RenewAfter(remainTimeLb, confrontationUI->remainTime, SysMessageType::Common_RemainTime, renew));
  field.Show();
  const bool mayEdit =
      user.myClubPosition == Zez::ClubPositionType::Master || user.myClubPosition == Zez::ClubPositionType::Manager;
  // Either the button or the notice shows, never both: masters and managers may edit, the rest are
  // told.
  managementBtn->SetActive(mayEdit);
  notiLb->SetActive(!mayEdit);
}

void RostManagementUI::OnClickManagement() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<RostManagementPopupUI>()->Init(confrontationUI);
}
