/*
 * Fills the wardrobe with the listed uniforms, anew on each show and on honorShopUpdate, and
 * equips the player's choice by a request. The worn uniform changes only in RcvUniformEquip, when
 * the answer is in.
 */
#include "ui/wardrobe/UniformManageUI.h"

#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "model/account/UserData.h"
#include "protocol/player/ProfileMessages.h"
#include "ui/wardrobe/ListedUniforms.h"
#include "ui/wardrobe/UniformListUI.h"

SCREEN(UniformManageUI, UniformChooser)

void UniformManageUI::OnCreate() {
  UniformChooser::OnCreate();
  WhileShown(&LobbyController::honorShopUpdate, &UniformManageUI::UpdateUI);
}

void UniformManageUI::UpdateUI() { SetUniforms(ListedUniforms()); }

int UniformManageUI::WornUniform() const { return UserData::Instance()->EquippedUniformID; }

void UniformManageUI::SetSelect(UniformListUI& row, bool selected) const { row.SetSelect(selected); }

void UniformManageUI::RequestUniformEquip(int uniformId) {
  const auto message = New<ZezGame::UniformEquipReq>();
  message->UniformId = uniformId;
  Quintaro2WebClient::Request(message, true, {this, &UniformManageUI::RcvUniformEquip});
}

void UniformManageUI::RcvUniformEquip(Ref<ZezGame::UniformEquipRes> answer) {
  // Stored before ShowEquipped, which reads the worn id again to mark the rows and dim the button.
  UserData::Instance()->SetCurrentUniform(answer->UniformId);
  NotifyLobby(&LobbyController::uniformChange);
  // The answer may come after the screen has gone; the new uniform is stored all the same.
  if (object) ShowEquipped();
}
