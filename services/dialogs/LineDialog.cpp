/*
 * Fills a one-line dialog and lets the same test, `canSend`, govern both its button and the
 * field's submit event. Since sending closes the dialog, which pops a back-key listener, the
 * caller must have bound the back key after Open.
 */
#include "services/dialogs/LineDialog.h"

#include "engine/widgets/InputField.h"
#include "services/dialogs/EmailAddress.h"

namespace Vastel {

Ref<SdkDialog> LineDialog::Open(const Ref<Template>& layout, const Ref<SceneObject>& canvas,
                                std::function<void(std::string)> entered) const {
  const bool isAddress = kind == Kind::Address;
  Ref<SdkDialog> dialog = SdkDialog::Open(layout, canvas);
  dialog->SetText("TextDesc", description);
  dialog->SetText("Code", TextManager::GetString(isAddress ? StringTag::Email : StringTag::VastelIDCode));
  dialog->SetText("ButtonLogin/Text", TextManager::GetString(StringTag::Okay));
  dialog->SetText("ButtonCancel/Text", TextManager::GetString(cancel));
  // Off at first, because `changed` only updates it from the first edit.
  dialog->SetInteractable("ButtonLogin", false);

  Ref<InputField> input = dialog->PartAt<InputField>("InputField");
  auto canSend = [=] { return isAddress ? CanvasCommon::IsPlainEmail(input->Text()) : !input->Text().empty(); };
  auto send = [=] {
    // Submitting from the field does not pass through the button, so the test is needed here too.
    if (!canSend()) return;
    dialog->Close();
    entered(input->Text());
  };
  input->changed.Add({dialog, [=] { dialog->SetInteractable("ButtonLogin", canSend()); }});
  input->submitted.Add({dialog, send});
  dialog->OnClick("ButtonLogin", send);
  return dialog;
}

}  // namespace Vastel
