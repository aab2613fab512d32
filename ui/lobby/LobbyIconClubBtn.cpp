#include "ui/lobby/LobbyIconClubBtn.h"

#include "app/lobby/LobbyController.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "tables/ConstantTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"

SCREEN(LobbyIconClubBtn, Screen,
  WIDGETS(icon, gradeEmblem, btnLock, trophyLabel, attendanceNotice, ConfrontationRoaster, ConfrontationPlay))

// The club's screens change the account without telling the bar.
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
  if (member) {
    const auto grade = Tables().clubGradeTable.GetClubGrade(user->myClub->ClubGrade->GradeId);
    gradeEmblem->Load(Format("Texture/Club/{0}", grade->ClubGradeEmblem));
  }

  // One call at a time, and the check-in first.
  const Ref<LobbyController> lobby = LobbyController::Instance();
  const auto state = member && !user->myClubAttend && lobby ? lobby->confrontationState : Zez::ConfrontationState::None;
  attendanceNotice->SetActive(member && user->myClubAttend);
  ConfrontationRoaster->SetActive(state == Zez::ConfrontationState::RosterBuild);
  ConfrontationPlay->SetActive(state == Zez::ConfrontationState::Schedule);
}
