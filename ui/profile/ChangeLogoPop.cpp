/*
 * Lets the player pick a team logo from the listed uniforms and sends the pick to the server. The
 * popup builds one item per listed uniform; an unlocked item reports its uniform's basic id
 * through a callback when tapped. The popup keeps that id and has every item redraw its selection.
 * Confirming sends a request only if the id differs from the current one, and it is the answer,
 * not the tap, that changes the account and refreshes the lobby's profile.
 */
#include "ui/profile/ChangeLogoPop.h"

#include "app/common/Emblems.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/UniformTables.h"
#include "ui/wardrobe/ListedUniforms.h"

SCREEN(ChangeLogoItem, Screen, WIDGETS(selectObj, lockObj, lb_Name, tx_Logo) EVENTS(LogoItemClk))
SCREEN(ChangeLogoPop, Screen, WIDGETS(logoItemObj, grid) EVENTS(OkClk))
SCREEN_PATH(ChangeLogoPop, "UI/Prefabs/profile/ChangeLogoIconPopUpUI")

void ChangeLogoItem::SetLogo(const Row<QuintaroTable::Uniform>& uniform, Action<int> callback) {
  uniformData = uniform;
  clkCall = std::move(callback);
  lb_Name->text = TextOf(uniform->UniformNameId);
  tx_Logo->picture = Common::GetLogoTexture(uniform);
  // LogoItemClk reads this object's visibility as the lock itself, so showing or hiding it also
  // decides whether the item reacts to taps.
  lockObj->SetActive(!UserData::Instance()->IsExistUniform(uniform->UniformBasicId));
}

void ChangeLogoItem::SetSelect(int logo) { selectObj->SetActive(uniformData->UniformBasicId == logo); }

void ChangeLogoItem::LogoItemClk() {
  if (lockObj->IsShown()) return;
  AudioManager::Instance()->PlayUINormalClk();
  clkCall(uniformData->UniformBasicId);
}

void ChangeLogoPop::OnCreate() {
  const Ref<UserData> user = UserData::Instance();
  for (const auto& uniform : ListedUniforms()) {
    itemList.push_back(Make<ChangeLogoItem>(logoItemObj, grid->object));
    itemList.back()->SetLogo(uniform, {this, &ChangeLogoPop::ItemListClk});
  }
  grid->Reposition();
  // The current logo is marked by the same path as a tap. This has to follow the loop, because
  // only items already in the list are marked.
  ItemListClk(user->CurrentLogoID);
  // Emptied before the lobby is told, since UserInfoPop::UpdateLogo shows its alert for as long as
  // this list has entries.
  user->getLogoList.Clear();
  NotifyLobby(&LobbyController::profileUpdate);
}

void ChangeLogoPop::ItemListClk(int logo) {
  selectedLogo = logo;
  for (const Ref<ChangeLogoItem>& item : itemList) item->SetSelect(logo);
}

void ChangeLogoPop::OkClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (selectedLogo == UserData::Instance()->CurrentLogoID) return object->Destroy();
  const auto message = New<ZezGame::UniformLogoChangeReq>();
  message->UniformLogoId = selectedLogo;
  Quintaro2WebClient::Request(message, true, {this, &ChangeLogoPop::RcvUniformLogoChange});
}

void ChangeLogoPop::RcvUniformLogoChange(Ref<ZezGame::UniformLogoChangeRes> answer) {
  // The account takes the id that the server answered with, not selectedLogo.
  UserData::Instance()->CurrentLogoID = answer->UniformLogoId;
  NotifyLobby(&LobbyController::profileUpdate);
  object->Destroy();
}
