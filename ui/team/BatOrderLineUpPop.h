// Sets the batting order, of the player's own line-up or of a club's. Who fields where stays as it is.
#pragma once

#include <array>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "ui/team/OrderControl.h"

class ChangeBatterItem;

class BatOrderLineUpPop : public Screen {
 public:
  // A club's roster takes the order at once, and then tells the opener.
  void Init(bool confrontation, Action<> closeCallback = {});

 private:
  using BatOrderControl = OrderControl<9>;

  void Fill(Layout& layout) override;

  void UpdateUI();
  void CardClk(int row);
  void ChangeOKClk();
  void RequestBatterLineUpChange();
  void BatterLineUpChangeEnd() { object->Destroy(); }

  std::array<Ref<ChangeBatterItem>, 9> changeBatterItems;

  bool isConfrontation = false;
  BatOrderControl batOrderData;  // Of basic ids; of a club's batters, their present places.
  Held<> closeCallback{this};
};
