// Prices. The styles are Price, and for a CurrencyDcUI DiscountPrice and PriceButton.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/scene/Screen.h"
#include "protocol/core/ItemEnums.h"

class Label;
class Sprite;

// An amount and its currency. On a <table> the two stay together, whatever their width.
class CurrencyUI : public Screen {
 public:
  // Red if the player cannot pay it, else white; with noColor the label keeps its own.
  void Setting(const Decimal& price, Zez::PriceType priceType, bool noColor = false);

  Ref<Label> purchaseValue;

 private:
  void Fill(Layout& layout) override;

  void SetIcon(Zez::PriceType priceType);

  Ref<Sprite> purchaseIcon;
};

// A price, with the basic price struck through beside it if that is higher.
class CurrencyDcUI : public Screen {
 public:
  void Setting(const Decimal& basicPrice, const Decimal& price, Zez::PriceType priceType, bool noColor = false);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> DC, noDc;
  Ref<CurrencyUI> currencyUI_dc_basic, currencyUI_dc, currencyUI;
};
