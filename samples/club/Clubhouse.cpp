// The club's window and what its clubhouse opens.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "ui/club/ClubPopupUI.h"

namespace {

Ref<Zez::ClubInfo> JoinClub(Zez::ClubPositionType position = Zez::ClubPositionType::Master) {
  JoinSampleClub(Stage::StartInLobby(), position);
  const auto club = New<Zez::ClubInfo>();
  club->ClubInfoBasic = UserData::Instance()->myClub;
  club->Introduce = "Night games, daily check-ins, and nobody bunts.";
  club->MasterNickname = "CPU Falk";
  club->Cp = 4100;
  club->ConfrontationState = Zez::ConfrontationState::Schedule;
  return club;
}

}  // namespace

SAMPLE(ClubPopupUI) {
  const auto club = JoinClub();
  Open<ClubPopupUI>()->SetClanData(club);
}
