/*
 * Tidies a typed or pasted code and hands it to the coupon service while the indicator shows. The
 * answer goes to free functions and not to the popup. It passes through
 * SigningIn::OnRedeemResult(), and a success ends in a new request for the lobby's mail list.
 */
#include "ui/options/CouponPopup.h"

#include "app/global/SigningIn.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Strings.h"
#include "engine/device/phone/Clipboard.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/InputField.h"
#include "services/links/Coupon.h"
#include "tables/SysMessageTable.h"

using Vastel::Coupon::RedeemResultCode;

namespace {

// The result's box also closes with the scene, and then there is no mailbox to fill.
void CouponRedeemCallback(RedeemResultCode result) {
  if (result != RedeemResultCode::SuccessfullyRedeemed || Scenes::Current().IsEnding()) return;
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->RequestMailBoxListGet();
}

void OnRedeemResult(RedeemResultCode result, const List<uint8_t>&) {
  // Takes down the indicator raised in OnClickOk(), whatever the result.
  Quintaro2WebClient::SetIndiCator(false);
  SigningIn::OnRedeemResult(result, {Nobody, CouponRedeemCallback});
}

}  // namespace

SCREEN(CouponPopup, Screen, WIDGETS(input) EVENTS(OnClickPaste, OnClickOk))
SCREEN_PATH(CouponPopup, "UI/Prefabs/options/CouponPopupUI")

void CouponPopup::OnCreate() { input->submitted.Add({this, &CouponPopup::OnClickOk}); }

// Drops the dashes between a code's groups: "AB12-CD34" is entered as "AB12CD34".
void CouponPopup::OnClickPaste() { input->SetText(Replace(Trim(Phone::Clipboard::Current().Read()), "-", "")); }

void CouponPopup::OnClickOk() {
  const std::string code(Trim(input->Text()));
  // An empty code is answered here without asking the service, and the popup stays open for
  // another try.
  if (code.empty()) return void(CreateDefaultPopup({.text = TextOf(SysMessageType::Coupon_Error_WrongNumber)}));
  Quintaro2WebClient::SetIndiCator(true);
  Vastel::Coupon::RedeemCoupon(code, {Nobody, OnRedeemResult});
}
