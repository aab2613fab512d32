/*
 * Puts the uniform chooser in a popup and passes its outcomes on to whoever opened it.
 */
#include "ui/clubleague/ClubUniformPopupUI.h"

#include "core/ui/PopupBase.h"
#include "ui/clubleague/ConfrontationUniformManageUI.h"

SCREEN(ClubUniformPopupUI, Screen, WIDGETS(uniformUI))
SCREEN_PATH(ClubUniformPopupUI, "UI/Prefabs/clubleague/ClubUniformPopupUI")

void ClubUniformPopupUI::Setting(Action<> close, Action<Zez::ConfrontationResult> networkError) {
  object->Get<PopupBase>()->SetDestroyCallback(std::move(close));
  this->networkError = networkError;
  uniformUI->Setting({this, &ClubUniformPopupUI::BuyCallback}, {this, &ClubUniformPopupUI::NetworkError});
}

// Clears the close callback, so that closing after this no longer runs it.
void ClubUniformPopupUI::BuyCallback() { object->Get<PopupBase>()->SetDestroyCallback({}); }

void ClubUniformPopupUI::NetworkError(Zez::ConfrontationResult result) {
  networkError(result);
  // The callback has run by now and may have closed the popup itself, hence the check.
  if (object) object->Destroy();
}
