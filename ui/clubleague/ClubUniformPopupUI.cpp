#include "ui/clubleague/ClubUniformPopupUI.h"

#include "core/ui/PopupBase.h"
#include "ui/clubleague/ConfrontationUniformManageUI.h"
#include "ui/clubleague/RostManagementPopupUI.h"

SCREEN(ClubUniformPopupUI, Screen, WIDGETS(uniformUI))
SCREEN_PATH(ClubUniformPopupUI, "UI/Prefabs/clubleague/ClubUniformPopupUI")

void ClubUniformPopupUI::Setting(Action<> close, Action<Zez::ConfrontationResult> networkError) {
  object->Get<PopupBase>()->SetDestroyCallback(std::move(close));
  this->networkError = networkError;
  uniformUI->Setting({this, &ClubUniformPopupUI::BuyCallback}, {this, &ClubUniformPopupUI::NetworkError});
}

// The way to the shop closes the roster's editor as well, which would lose what has been changed there.
void ClubUniformPopupUI::BuyCallback() {
  object->Get<PopupBase>()->SetDestroyCallback({});
  RostManagementPopupUI::RequestLineUpChange();
}

void ClubUniformPopupUI::NetworkError(Zez::ConfrontationResult result) {
  networkError(result);
  if (object) object->Destroy();
}
