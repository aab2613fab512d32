// The lobby's two bars with many marks lit at once, to see that they leave each other room.
#include "app/lobby/LobbyController.h"
#include "core/common/Click.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "samples/Stage.h"
#include "ui/lobby/BasicBottomUI.h"
#include "ui/lobby/BasicTopUI.h"

SAMPLE(LobbyBars) {
  Stage::StartInLobby();
  const Ref<UserData> user = UserData::Instance();
  user->ClassId = 9;
  user->SetTrophy(user->NextClassTrophy() - 60, 0, true);
  user->myClub = New<Zez::ClubInfoBasic>();
  user->myClub->Name = "Harbor Nine";
  user->myClub->ClubGrade = New<Zez::ClubGradeInfo>(Zez::ClubGradeInfo{.GradeId = 12});
  user->myClubAttend = true;

  const Ref<LobbyController> lobby = LobbyController::Instance();
  lobby->topUI->UpdateUI();
  for (const char* mark : {"newIcon", "point_trophy"}) Common::GetBoneTrans(lobby->topUI->object, mark)->Show();
  for (const char* mark : {"sp_new", "shopEventObj", "shopMemberShipObj", "shopMemberShipRewardObj",
                           "new_ChallengeContents", "notice", "Event_Gold", "tutorialEffObj"}) {
    Common::GetBoneTrans(lobby->bottomUI->object, mark)->Show();
  }
}
