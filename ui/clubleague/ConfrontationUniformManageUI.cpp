/*
 * Lets the club team's uniform be changed or bought, on top of the shared chooser. Picking one
 * sends a request, and ConfrontationTeamManager takes the new uniform when the server answers Ok.
 * Buying goes the longer way: the roster is sent first, and an Ok answer then opens the shop and
 * calls buyBtnCallback. Both refusals end in the networkError given to Setting.
 */
#include "ui/clubleague/ConfrontationUniformManageUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tables/economy/UniformTables.h"
#include "ui/clubleague/RostManagementPopupUI.h"
#include "ui/wardrobe/ListedUniforms.h"
#include "ui/wardrobe/UniformListUI.h"

SCREEN(ConfrontationUniformManageUI, UniformChooser)

void ConfrontationUniformManageUI::Setting(Action<> buyCallback, Action<Zez::ConfrontationResult> networkError) {
  buyBtnCallback = buyCallback;
  this->networkError = networkError;
  SetUniforms(AllUniforms());
}

int ConfrontationUniformManageUI::WornUniform() const { return *ConfrontationTeamManager::currentUniformId; }

bool ConfrontationUniformManageUI::IsForSale(const QuintaroTable::Uniform& uniform) const {
  return uniform.ViewType != Zez::ViewType::End;
}

void ConfrontationUniformManageUI::SetSelect(UniformListUI& row, bool selected) const {
  row.SetSelectConfrontation(selected);
}

void ConfrontationUniformManageUI::RequestUniformEquip(int uniformId) {
  const auto message = New<ZezGame::ConfrontationUniformEquipReq>();
  message->UniformId = uniformId;
  Quintaro2WebClient::Request(message, true, {this, &ConfrontationUniformManageUI::RcvUniformEquip});
}

void ConfrontationUniformManageUI::RcvUniformEquip(Ref<ZezGame::ConfrontationUniformEquipRes> answer) {
  if (answer->ConfrontationResult != Zez::ConfrontationResult::Ok) return networkError(answer->ConfrontationResult);
  ConfrontationTeamManager::SetCurrentUniform(answer->UniformId);
  // The worn uniform is kept even if the screen has gone by now; just the redraw needs its object.
  if (object) ShowEquipped();
}

// The shop closes the roster's editor, which would lose what has been changed there.
void ConfrontationUniformManageUI::BuyBtnClk() {
  Quintaro2WebClient::Request(RostManagementPopupUI::KeptLineUp(), true,
                              {this, &ConfrontationUniformManageUI::RcvLineUpChange});
}

void ConfrontationUniformManageUI::RcvLineUpChange(Ref<ZezGame::ConfrontationLineUpChangeRes> answer) {
  if (answer->ConfrontationResult != Zez::ConfrontationResult::Ok) return networkError(answer->ConfrontationResult);
  if (!object) return;
  // The base class has to be named here: a plain call would reach the override above and send the
  // roster again, round after round.
  UniformChooser::BuyBtnClk();
  buyBtnCallback();
}
