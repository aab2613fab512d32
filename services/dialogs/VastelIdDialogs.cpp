/*
 * Builds dialogs from the templates it is given and reports the player's choice through one
 * callback. The two entry dialogs share Ask, which opens a LineDialog and answers YES with the
 * entered line, while the chooser wires its buttons itself. All of them go through LetCancel, so a
 * NO comes with an empty text.
 */
#include "services/dialogs/VastelIdDialogs.h"

#include "engine/base/Format.h"
#include "net/account/ID.h"
#include "services/dialogs/LineDialog.h"

namespace Vastel::VastelIdDialogs {

namespace {

using Account::SelectButton;
using TextManager::GetString;

// The buttons are numbered from one, so the layout needs ButtonLogin1 to ButtonLogin3 to match
// this count.
constexpr size_t OfferedIds = 3;

void LetCancel(SdkDialog& dialog, const Account::OnSelect& callback) {
  dialog.OnClickOrBack("ButtonCancel", dialog.Answer(callback, SelectButton::NO, std::string()));
}

void Ask(const LineDialog& form, const Ref<Template>& layout, const Ref<SceneObject>& canvas,
         const Account::OnSelect& callback) {
  // The callback is copied into the lambda, not moved, because LetCancel needs it afterwards.
  auto entered = [callback = Pending(callback)](std::string line) { callback(SelectButton::YES, std::move(line)); };
  LetCancel(*form.Open(layout, canvas, entered), callback);
}

}  // namespace

void AskForEmail(const Ref<Template>& layout, const Ref<SceneObject>& canvas, Account::OnSelect callback) {
  Ask({LineDialog::Kind::Address, GetString(StringTag::VastelIDEmail)}, layout, canvas, callback);
}

void AskForCode(const Ref<Template>& layout, const Ref<SceneObject>& canvas, const std::string& email,
                Account::OnSelect callback) {
  Ask({LineDialog::Kind::Code, Format(GetString(StringTag::VastelIDVerify), email)}, layout, canvas, callback);
}

void OfferStoredIds(const Ref<Template>& layout, const Ref<SceneObject>& canvas, Account::OnSelect callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(layout, canvas);
  LetCancel(*dialog, callback);
  // YES carries no address here, while a stored one comes with VastelID, so the caller must look
  // at the button before the text.
  dialog->OnClick("ButtonOther", dialog->Answer(callback, SelectButton::YES, std::string()));
  dialog->SetText("ButtonCancel/Text", GetString(StringTag::Cancel));
  dialog->SetText("ButtonOther/Text", GetString(StringTag::VastelIDLoginWithOtherAccount));

  const std::vector<std::string> emails = ID::GetIDsExceptCurrent();
  for (size_t i = 0; i < OfferedIds; ++i) {
    const std::string button = Format("ButtonLogin{0}", i + 1);
    // With two addresses the first two buttons are filled and ButtonLogin3 is removed; with five,
    // the last two are not offered.
    if (i >= emails.size()) {
      dialog->RemovePart(button);
      continue;
    }
    dialog->SetText(button + "/Text", Format(GetString(StringTag::VastelIDLoginWithEmail), emails[i]));
    dialog->OnClick(button, dialog->Answer(callback, SelectButton::VastelID, emails[i]));
  }
}

}  // namespace Vastel::VastelIdDialogs
