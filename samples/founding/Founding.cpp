// A new coach's first minute. The first two samples play on from where they begin.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "samples/Stage.h"
#include "ui/founding/FittingModel.h"
#include "ui/founding/NicknamePopupUI.h"
#include "ui/founding/StadiumSelectPop.h"
#include "ui/founding/TeamSettingResultUI.h"
#include "ui/founding/UniformSelectPop.h"

namespace {

// The starting page must be set before the lobby starts, as it decides where the start leads. The
// account is taken as it is, with no team made for it.
void StartWithoutATeam(LobbyController::Page page) {
  *LobbyController::startingPage = page;
  Stage::StartInLobby(Stage::Account::AsItIs);
}

}  // namespace

SAMPLE(TutorialStartUI) { StartWithoutATeam(LobbyController::Page::TutorialStart); }
SAMPLE(TeamSettingUI) { StartWithoutATeam(LobbyController::Page::TeamSetting); }

SAMPLE(UniformSelectPop) {
  Stage::StartInLobby(Stage::Account::New);
  Open<UniformSelectPop>()->SetPop(2, {});
}

SAMPLE(StadiumSelectPop) {
  Stage::StartInLobby(Stage::Account::New);
  Open<StadiumSelectPop>()->SetPop(1, {});
}

SAMPLE(StadiumsInDetail) {
  Stage::StartInLobby(Stage::Account::New);
  // Raised before the popup opens, so that the stadium list is built for the higher class.
  UserData::Instance()->BestClassId = 14;
  const auto popup = Open<StadiumSelectPop>();
  popup->SetPop(8, {});
  // The details belong to the stadium choice that SetPop has just set up, so the order of the two
  // calls matters.
  popup->DetailInfoSet();
}

SAMPLE(TeamSettingResultUI) {
  Stage::StartInLobby(Stage::Account::New);
  Open<TeamSettingResultUI>();
}

SAMPLE(NicknamePopupUI) {
  StartWithoutATeam(LobbyController::Page::TeamSetting);
  NicknamePopupUI::CreateNickNameChangePopup();
}

// Opens the same popup as the sample above, but in the lobby of an account that already has its
// team, so it serves as a renaming.
SAMPLE(RenameTeam) {
  Stage::StartInLobby();
  NicknamePopupUI::CreateNickNameChangePopup();
}

SAMPLE(RenameCard) {
  Stage::StartInLobby();
  NicknamePopupUI::PlayerNickPop(TutorialPlayer());
}
