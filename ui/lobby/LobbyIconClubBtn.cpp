/*
 * Draws the club button from the account's club data. While the button is shown, a pass of
 * UpdateUI runs at once, then once a second, and also whenever the lobby's clubUpdate is notified.
 * A pass works everything out afresh from UserData and keeps nothing between runs, so an extra
 * call does no harm.
 */
#include "ui/lobby/LobbyIconClubBtn.h"

#include "app/common/Emblems.h"
#include "app/lobby/LobbyController.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "tables/ConstantTable.h"

SCREEN(LobbyIconClubBtn, Screen,
  WIDGETS(icon, gradeEmblem, btnLock, trophyLabel, attendanceNotice, ConfrontationRoaster, ConfrontationPlay))

void LobbyIconClubBtn::OnCreate() { WhileShown(&LobbyController::clubUpdate, &LobbyIconClubBtn::UpdateUI); }

// What changes without telling the bar is seen within a second.
Sequence LobbyIconClubBtn::ClubButtonSet() {
  while (true) {
    UpdateUI();
    co_await Seconds(1);
  }
}

void LobbyIconClubBtn::UpdateUI() {
  const Ref<UserData> user = UserData::Instance();
  const bool open = user->AbleClubContent();
  const bool member = open && user->myClub;
  btnLock->SetActive(!open);
  trophyLabel->text = ToText(ConstantTable::Values().Contents_ClubOpenTrophy);
  icon->SetActive(!member);
  gradeEmblem->object->SetActive(member);
  // The emblem is looked up for members alone, since myClub is empty for everybody else.
  if (member) gradeEmblem->picture = Common::GetClubEmblem(user->myClub->ClubGrade->GradeId);

  // One call at a time, and the check-in first.
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // None turns both match marks off. It stands for a player without a club, for a check-in that is
  // still waiting, and for a lobby that does not exist.
  const auto state = member && !user->myClubAttend && lobby ? lobby->confrontationState : Zez::ConfrontationState::None;
  attendanceNotice->SetActive(member && user->myClubAttend);
  ConfrontationRoaster->SetActive(state == Zez::ConfrontationState::RosterBuild);
  ConfrontationPlay->SetActive(state == Zez::ConfrontationState::Schedule);
}
