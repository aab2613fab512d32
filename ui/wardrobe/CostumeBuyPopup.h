// Asks whether a costume is to be bought.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class CostumeBonusUI;
class CurrencyDcUI;
class Label;
class Texture;
struct CostumeGoodsClientData;

class CostumeBuyPopup : public Screen {
 public:
  // `offer` must have both its goods and its costumeBasic set. `buy` runs on a tap of the buy
  // button, just before the popup closes.
  void SetPopup(const Ref<CostumeGoodsClientData>& offer, Action<> buy);

 private:
  void Fill(Layout& layout) override;

  void BuyClk();

  Ref<Label> lb_Name, lb_salePer;
  Ref<Texture> tx_Costume;
  Ref<SceneObject> saleObj;
  Ref<CostumeBonusUI> bonusUI;
  Ref<CurrencyDcUI> currencyDcUI;
  // Replaced by each SetPopup and run by BuyClk.
  Held<> buyCall{this};
};
