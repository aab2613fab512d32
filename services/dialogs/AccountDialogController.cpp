/*
 * Opens the account dialogs that the sign-in code asks for and sends the player's choice back
 * through its callback. OpenSelectDialog picks a helper by the dialog's type, and most helpers go
 * through Ask, which opens a layout and ties its buttons to answers. They then replace texts or
 * remove parts, so a few layouts serve several questions. The dialogs for an email, a code and the
 * stored ids are left to VastelIdDialogs, and the question about linking is put off through the
 * dispatcher.
 */
#include "services/dialogs/AccountDialogController.h"

#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/SdkDialog.h"
#include "services/dialogs/VastelIdDialogs.h"

namespace Vastel {

using Account::DialogType;
using Account::SelectButton;
using TextManager::GetString;

// Each layout that the helpers below open is named here, so a new one has to be added to a list as
// well.
SCREEN(AccountDialogController, Screen,
  WIDGETS(linkDialog, selectDialog, logoutDialog, selectSocialAccountDialog, warningRemovingFacebookDialog)
  WIDGETS(vastelIdEmailDialog, vastelIdVerifyDialog, vastelIdEmailListDialog))

void AccountDialogController::OpenSelectDialog(DialogType type, Zez::AccountType, const std::string& localAccountName,
                                               const std::string& authAccountName, const List<uint8_t>&,
                                               Account::OnSelect callback) {
  // The account type and the byte list have no names because no case uses them.
  switch (type) {
    case DialogType::Link:
    case DialogType::LinkOrNew:
      return AskToLinkNextFrame(type, Format(GetString(StringTag::AccountLinkMsg2), localAccountName, authAccountName),
                                callback);
    // The cast drops the dialog that the helper returns, as this method returns nothing and the
    // layout's own texts are kept.
    case DialogType::Select: return void(AskYesOrNo(selectDialog, callback));
    case DialogType::MustLogout: return Tell(callback)->SetText("MsgText", GetString(StringTag::AccountLogoutMsg2));
    case DialogType::Logout: return AskToLogOut(callback);
    case DialogType::CannotLogin: return void(Tell(callback));
    case DialogType::LoginFromIOSSetting:
      return Tell(callback)->SetText("MsgText", GetString(StringTag::AccountLoginIOSSetting));
    case DialogType::SelectSocialAccount: return AskHowToSignIn(callback);
    case DialogType::WarningRemovingFacebook: return WarnOfRemovingFacebook(callback);
    case DialogType::VastelIdEmailInput: return VastelIdDialogs::AskForEmail(vastelIdEmailDialog, canvas, callback);
    // Here authAccountName is passed on to the code dialog. In the linking question it is the
    // second name in the message.
    case DialogType::VastelIdVerifyCodeInput:
      return VastelIdDialogs::AskForCode(vastelIdVerifyDialog, canvas, authAccountName, callback);
    case DialogType::VastelIdEmailList:
      return VastelIdDialogs::OfferStoredIds(vastelIdEmailListDialog, canvas, callback);
    // No dialog is opened and the callback is not used: the First scene is loaded instead.
    case DialogType::RestartApp: return Scenes::Current().Load("First");
  }
}

// The common way to open a dialog: each pair names a button's path in the layout and the answer
// that a click on it gives. The dialog is returned so that the caller can still change its texts
// and parts.
Ref<SdkDialog> AccountDialogController::Ask(const Ref<Template>& layout, Buttons buttons,
                                            const Account::OnSelect& callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(layout, canvas);
  dialog->OnBack();
  // The text that goes with an answer is empty, since these dialogs have buttons and no input.
  for (auto [path, answer] : buttons) dialog->OnClick(path, dialog->Answer(callback, answer, std::string()));
  return dialog;
}

// The layout must have parts named Yes and No. Both the link and the select layout are opened this
// way.
Ref<SdkDialog> AccountDialogController::AskYesOrNo(const Ref<Template>& layout, const Account::OnSelect& callback) {
  return Ask(layout, {{"Yes", SelectButton::YES}, {"No", SelectButton::NO}}, callback);
}

// A message with one button, which answers YES. It uses the logout layout for every such message,
// so callers set MsgText unless the layout's own text will do.
Ref<SdkDialog> AccountDialogController::Tell(const Account::OnSelect& callback) {
  return Ask(logoutDialog, {{"Ok", SelectButton::YES}}, callback);
}

void AccountDialogController::AskToLinkNextFrame(DialogType type, std::string question,
                                                 const Account::OnSelect& callback) {
  // The callback is a reference that may be gone when this runs, so it is wrapped by Pending and
  // captured by value, along with the type and the finished question.
  auto ask = [=, this, kept = Pending(callback)] {
    Ref<SdkDialog> dialog = AskYesOrNo(linkDialog, {Nobody, kept});
    dialog->SetText("MsgText", question);
    // Only LinkOrNew gives the second button another label. For Link the layout's own label stays.
    if (type == DialogType::LinkOrNew) dialog->SetText("No/NoText", GetString(StringTag::AccountLogoutMsg));
  };
  // Handed to the dispatcher and not called here, so OpenSelectDialog returns before the dialog is
  // there.
  ThreadSafeDispatcher::Invoke({this, ask});
}

// Borrows the link layout and replaces its message and both labels, so nothing of the linking
// question is left. The caller still gets YES or NO.
void AccountDialogController::AskToLogOut(const Account::OnSelect& callback) {
  Ref<SdkDialog> dialog = AskYesOrNo(linkDialog, callback);
  dialog->SetText("MsgText", GetString(StringTag::AccountLogoutMsg));
  dialog->SetText("Yes/YesText", GetString(StringTag::AccountLogout1));
  dialog->SetText("No/NoText", GetString(StringTag::AccountLink4));
}

void AccountDialogController::AskHowToSignIn(const Account::OnSelect& callback) {
  // Each way to sign in has its own answer, so the callback learns the choice from the button
  // alone.
  Ref<SdkDialog> dialog = Ask(selectSocialAccountDialog,
                              {{"DialogGuest", SelectButton::GUEST},
                               {"DialogGooglePlayGameService", SelectButton::GooglePlayGames},
                               {"DialogFacebook", SelectButton::Facebook},
                               {"DialogVastelId", SelectButton::VastelID}},
                              callback);
  // These parts of the layout have no answer in the list above, so they are removed and cannot be
  // pressed without effect.
  for (const char* path : {"DialogAppleId", "DialogAppleGameCenter", "DialogSteam"}) dialog->RemovePart(path);
  // It covers the guest's button.
  dialog->OnClick("DialogMore", [dialog] {
    // The removal goes through the dispatcher so that the button is not taken away while its own
    // click is still being handled.
    ThreadSafeDispatcher::Invoke({dialog, [dialog] { dialog->RemovePart("DialogMore"); }});
  });
}

void AccountDialogController::WarnOfRemovingFacebook(const Account::OnSelect& callback) {
  // The player can skip the warning, which answers NO, or choose Google Play Games, which gives
  // the same answer as in the sign-in dialog.
  Ref<SdkDialog> dialog =
      Ask(warningRemovingFacebookDialog,
          {{"DialogNo", SelectButton::NO}, {"DialogGooglePlayGameService", SelectButton::GooglePlayGames}}, callback);
  // Neither part is tied to an answer above, so both are taken out before the texts are set.
  for (const char* path : {"DialogAppleId", "DialogSteam"}) dialog->RemovePart(path);
  dialog->SetText("DialogTitle", GetString(StringTag::WarningRemovingFacebookTitle));
  dialog->SetText("DialogMessage", GetString(StringTag::WarningRemovingFacebookMessage));
  dialog->SetText("DialogNo/Text", GetString(StringTag::WarningRemovingFacebookSkip));
  dialog->SetText("DialogGooglePlayGameService/Text", GetString(StringTag::WarningRemovingFacebookLinkGPGS));
}

}  // namespace Vastel
