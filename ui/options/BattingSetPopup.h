// Chooses between batting with one hand and with two. Only OK keeps the choice.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class CustomToggleTap;

class BattingSetPopup : public Screen {
 public:
  // `call` runs once a choice has been kept.
  void SetPop(Action<> call);

 private:
  void Fill(Layout& layout) override;

  void OkClk();

  Ref<CustomToggleTap> modeTap;  // By E_OPERATIONTYPE.
  Held<> chosen{this};
};
