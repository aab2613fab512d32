/*
 * Builds two forms from one template: one takes a parent's address, the other the code sent to the
 * parent. The code form can open the address form over itself; a new address then closes the code
 * form and has the server send the mail again.
 */
#include "services/terms/ParentalConsentDialogs.h"

#include "engine/base/Format.h"
#include "net/web/WebClient.h"
#include "services/dialogs/LineDialog.h"
#include "services/terms/EULA.h"

namespace Vastel::CanvasCommon {

using TextManager::GetString;

// Both dialogs close once they are answered. They lie over every popup, so one that stayed would hide the box that
// offers a way on when the next request fails.

Ref<SceneObject> OpenParantalConsentEmailDialog(const Ref<Template>& parentalConsentEmailDialog,
                                                const Ref<SceneObject>& canvas, int age,
                                                OnParentalConsentEmailDialogClosed callback) {
  LineDialog form{LineDialog::Kind::Address, Format(GetString(StringTag::ParentalConsentDesc), age)};
  // The form hands over just the text, so isCancel is added here as false.
  auto entered = [callback = Pending(callback)](std::string address) { callback(false, std::move(address)); };
  Ref<SdkDialog> dialog = form.Open(parentalConsentEmailDialog, canvas, entered);
  // The button and going back give the same answer: true, with no address.
  dialog->OnClickOrBack("ButtonCancel", dialog->Answer(callback, true, Text()));
  dialog->SetText("Title", GetString(StringTag::ParentalConsent));
  return dialog->object;
}

void OpenParantalConsentVerifyDialog(const Ref<Template>& parentalConsentEmailDialog, const Ref<SceneObject>& canvas,
                                     int age, OnParentalConsentVerifyCodeEntered callback, Action<> resent) {
  LineDialog form{LineDialog::Kind::Code, Format(GetString(StringTag::ParentalConsentVerifyDesc), age),
                  StringTag::ResendEmail};
  Ref<SdkDialog> dialog = form.Open(parentalConsentEmailDialog, canvas, Pending(callback));
  dialog->OnBack();
  dialog->SetText("Title", GetString(StringTag::ParentalConsent));

  // Cancelling the address form leaves the code form open, so a code can still be entered. An
  // address closes it, and the opener must go on from `resent`.
  auto onAddress = [dialog, resent](bool isCancel, Text address) {
    if (isCancel) return;
    dialog->Close();
    WebClient::GetInstance()->RequestResendParentalConsentEmail(address, {Nobody, [resent] { resent(); }});
  };
  // This button asks for the mail again; it does not dismiss the form.
  dialog->OnClick("ButtonCancel", [=] {
    OpenParantalConsentEmailDialog(parentalConsentEmailDialog, canvas, *EULA::ageYears, {dialog, onAddress});
  });
}

}  // namespace Vastel::CanvasCommon
