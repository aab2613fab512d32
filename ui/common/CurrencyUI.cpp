/*
 * Writes a price with its currency and colours it by whether the player can pay. CurrencyDcUI
 * chooses between a discounted and a plain layout, then leaves the amounts to the CurrencyUI parts
 * inside. Parts that a layout leaves out are skipped.
 */
#include "ui/common/CurrencyUI.h"

#include "app/common/Prices.h"
#include "app/common/Texts.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"

SCREEN(CurrencyUI, Screen, WIDGETS(purchaseValue) OPTIONAL(purchaseIcon))
SCREEN(CurrencyDcUI, Screen, OPTIONAL(DC, noDc, currencyUI_dc_basic, currencyUI_dc, currencyUI))

void CurrencyUI::Setting(const Decimal& price, Zez::PriceType priceType, bool noColor) {
  const bool isCash = priceType == Zez::PriceType::Cash;
  // Halves go to the even number: 2.5 becomes 2 and 3.5 becomes 4. Cash is written from the
  // unrounded price, but the check below uses this one for it too.
  const int64_t toPay = price.RoundHalfToEven();
  purchaseValue->text = isCash ? Format("US$ {0:N}", price) : Common::GetNumberFormat(toPay);
  if (!noColor) {
    const bool affordable = UserData::Instance()->PriceValueCheck(priceType, toPay);
    purchaseValue->color = affordable ? Color::White : Common::GetMoneyNeedsColor();
  }
  if (purchaseIcon) SetIcon(priceType);
  // Comes last, as the new text and icon can change the widths.
  if (const auto row = object->Get<Arrangement>()) row->Reposition();
}

void CurrencyUI::SetIcon(Zez::PriceType priceType) {
  switch (priceType) {
    case Zez::PriceType::Gold: purchaseIcon->image = "Money_Gold"; break;
    case Zez::PriceType::Gem: purchaseIcon->image = "Money_Dia"; break;
    case Zez::PriceType::HonorPoint: purchaseIcon->image = "Honor_PointIcon"; break;
    case Zez::PriceType::Cash: return purchaseIcon->object->Hide();
    // Other currencies leave the icon as it was.
    default: return;
  }
  purchaseIcon->object->Show();
}

void CurrencyDcUI::Setting(const Decimal& basicPrice, const Decimal& price, Zez::PriceType priceType, bool noColor) {
  // Equal prices are no discount: 500 to 300 is reduced, 300 to 300 is plain, and so is a basic
  // price of 0.
  const bool reduced = basicPrice > price;
  if (DC) DC->SetActive(reduced);
  if (noDc) noDc->SetActive(!reduced);
  // The basic price is not what the player pays, so it keeps its own colour.
  if (reduced && currencyUI_dc_basic) currencyUI_dc_basic->Setting(basicPrice, priceType, true);
  if (const auto& toPay = reduced ? currencyUI_dc : currencyUI) toPay->Setting(price, priceType, noColor);
  if (const auto row = DC ? DC->Get<Arrangement>() : nullptr) row->RepositionLater();
}
