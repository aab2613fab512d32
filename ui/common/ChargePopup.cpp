/*
 * Builds an OK and Cancel box whose OK runs the purchase, then puts the price on its button.
 */
#include "ui/common/ChargePopup.h"

#include "ui/common/CurrencyUI.h"

Ref<DefaultPopupUI> CreateChargePopup(const ChargeBox& box) {
  MessageBox question{.text = box.text, .buttons = ButtonType::OKCancel, .ok = box.buy, .closed = box.closed};
  // An empty title leaves the one MessageBox starts with.
  if (!box.title.empty()) question.title = box.title;
  const auto popup = CreateDefaultPopup(question);
  popup->SetChargeButton()->Get<CurrencyDcUI>()->Setting(box.basicPrice, box.price, box.priceType);
  return popup;
}
