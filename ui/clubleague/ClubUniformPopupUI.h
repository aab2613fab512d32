// Chooses what the club's team plays in.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "protocol/core/ClubEnums.h"

class ConfrontationUniformManageUI;

class ClubUniformPopupUI : public Screen {
 public:
  // The first runs when it has closed, unless the player has gone to the shop. The second hears of a refused change.
  void Setting(Action<> close, Action<Zez::ConfrontationResult> networkError);

 private:
  void Fill(Layout& layout) override;

  void BuyCallback();
  void NetworkError(Zez::ConfrontationResult result);

  Ref<ConfrontationUniformManageUI> uniformUI;
  Held<Zez::ConfrontationResult> networkError{this};
};
