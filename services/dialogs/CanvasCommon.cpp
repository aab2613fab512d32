/*
 * Builds each common dialog by opening a copy of a template through SdkDialog, binding its buttons
 * and the back key, and filling in its texts; the function then returns while the dialog stays up.
 * The answer arrives later, through a handler that closes the dialog first and calls back second.
 * SdkDialog::Close pops a back-key listener, so each dialog here that closes itself has pushed
 * one. The service check pushes none and is therefore ended with Discard. The display size kept
 * here also serves SdkDialog::MarginsAround.
 */
#include "services/dialogs/CanvasCommon.h"

#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/device/Display.h"
#include "engine/device/phone/System.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/InputField.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/EmailAddress.h"
#include "services/dialogs/SdkDialog.h"
#include "services/help/WebViewObject.h"

namespace Vastel::CanvasCommon {

namespace {

// Which of the two becomes the width is decided in ResetCanvasReferenceSize.
constexpr float LongSide = 2560, ShortSide = 1600;
constexpr float HelpButtonStrip = 154;  // Below the page, for the close button.
constexpr char DialogContent[] = "Scroll View/Viewport/DialogContent";
constexpr char DialogInput[] = "Scroll View/Viewport/InputField";

// A width above zero marks both as taken.
PerApp<int> displayWidth, displayHeight;

// The label is the button's child named "Text", so "DialogYes" leads to "DialogYes/Text".
void SetLabel(SdkDialog& dialog, const std::string& button, const Text& label) {
  if (!label.IsAbsent()) dialog.SetText(button + "/Text", label);
}

// The system template carries the buttons of both questions and messages. A question removes
// "DialogOk", and ShowMessageDialog removes the other two.
void FillQuestion(SdkDialog& dialog, const Ref<Template>& eulatext, std::string_view title, std::string_view message,
                  const Text& btnYesLabel, const Text& btnNoLabel) {
  dialog.SetText("DialogTitle", title);
  dialog.AddParagraphs(DialogContent, eulatext, message);
  SetLabel(dialog, "DialogYes", btnYesLabel);
  SetLabel(dialog, "DialogNo", btnNoLabel);
  dialog.RemovePart("DialogOk");
}

// Also pushes the back-key listener that the dialog's Close will pop, so a dialog that uses this
// needs no OnBack of its own.
void LetCancel(SdkDialog& dialog, std::string_view button, const OnButtonWithStringDelegate& callback) {
  dialog.OnClickOrBack(button, dialog.Answer(callback, ButtonType::No, std::string()));
}

}  // namespace

void ResetCanvasReferenceSize(const Ref<SceneObject>& canvas) {
  if (!canvas) return;
  Log::Info("ResetCanvasReferenceSize 1");
  Ref<Canvas> scaler = canvas->Get<Canvas>();
  if (!scaler) return;
  Log::Info(Format("ResetCanvasReferenceSize 2 {0}, {1}", scaler->referenceSize.x, scaler->referenceSize.y));

  Vec2 screen = Display::Current().Size();
  // A square screen counts as upright. 1920 by 1080 gives a reference of 2560 by 1600, and 1080 by
  // 1920 gives 1600 by 2560.
  bool landscape = screen.x > screen.y;
  Log::Info(landscape ? "ResetCanvasReferenceSize 3" : "ResetCanvasReferenceSize 4");
  scaler->referenceSize = landscape ? Vec2{LongSide, ShortSide} : Vec2{ShortSide, LongSide};
  scaler->scaling = Canvas::Scaling::Expand;
  scaler->space = Canvas::Space::Overlay;
}

void SaveDisplaySize() {
  // Only the width is tested, since the height is always stored right after it. Later changes of
  // the display are not followed.
  if (*displayWidth > 0) return;
  *displayWidth = Trunc(Display::Current().nativeSize.x);
  *displayHeight = Trunc(Display::Current().nativeSize.y);
}

int GetDisplayWidth() {
  // Takes the size if nobody has yet, so callers need not call SaveDisplaySize first.
  SaveDisplaySize();
  return *displayWidth;
}

int GetDisplayHeight() {
  SaveDisplaySize();
  return *displayHeight;
}

void ShowYesNoDialog(const Ref<Template>& systemdialog, const Ref<Template>& eulatext, const Ref<SceneObject>& canvas,
                     std::string_view title, std::string_view message, OnButtonDelegate callback,
                     const Text& btnYesLabel, const Text& btnNoLabel) {
  Ref<SdkDialog> dialog = SdkDialog::Open(systemdialog, canvas);
  dialog->OnClickOrBack("DialogNo", dialog->Answer(callback, ButtonType::No));
  dialog->OnClick("DialogYes", dialog->Answer(callback, ButtonType::Yes));
  FillQuestion(*dialog, eulatext, title, message, btnYesLabel, btnNoLabel);
}

void ShowMessageDialog(const Ref<Template>& systemdialog, const Ref<Template>& eulatext, const Ref<SceneObject>& canvas,
                       std::string_view title, std::string_view message, OnButtonDelegate callback,
                       const Text& btnLabel) {
  Ref<SdkDialog> dialog = SdkDialog::Open(systemdialog, canvas);
  // The back key answers No and the button Ok, so the callback can tell the two apart.
  dialog->OnBack(dialog->Answer(callback, ButtonType::No));
  dialog->OnClick("DialogOk", dialog->Answer(callback, ButtonType::Ok));
  dialog->SetText("DialogTitle", title);
  dialog->AddParagraphs(DialogContent, eulatext, message);
  SetLabel(*dialog, "DialogOk", btnLabel);
  dialog->RemovePart("DialogYes");
  dialog->RemovePart("DialogNo");
}

void ShowTextInputDialog(const Ref<Template>& systemdialog, const Ref<Template>& eulatext,
                         const Ref<SceneObject>& canvas, std::string_view title, std::string_view message,
                         OnButtonWithStringDelegate callback, const Text& btnYesLabel, const Text& btnNoLabel) {
  Ref<SdkDialog> dialog = SdkDialog::Open(systemdialog, canvas);
  LetCancel(*dialog, "DialogNo", callback);
  Ref<InputField> input = dialog->PartAt<InputField>(DialogInput);
  // Shown explicitly, so that a template may keep the field hidden for dialogs that ask for no
  // text.
  input->object->Show();
  // Answer would fix its values now, but the text must be read at the click. Reading it after
  // Close works because the objects exist until the frame ends. The text is passed on unchecked
  // and may be empty even with Yes.
  dialog->OnClick("DialogYes", [dialog, input, callback = Pending(callback)] {
    dialog->Close();
    callback(ButtonType::Yes, input->Text());
  });
  FillQuestion(*dialog, eulatext, title, message, btnYesLabel, btnNoLabel);
}

void ShowRegisterEmailDialog(const Ref<Template>& registerEmailDialog, const Ref<Template>& systemdialog,
                             const Ref<Template>& eulatext, const Ref<SceneObject>& canvas,
                             OnButtonWithStringDelegate callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(registerEmailDialog, canvas);
  LetCancel(*dialog, "ButtonCancel", callback);
  // The button's first state is the template's, because the toggles are only heeded from their
  // next change.
  dialog->EnableWhenBothOn("ButtonSubscribe", "AgreeToggle", "AgeToggle");
  // Captures copies, because the click comes after this function has returned and its reference
  // parameters may be gone.
  dialog->OnClick("ButtonSubscribe", [=, callback = Pending(callback)] {
    std::string address = dialog->PartAt<InputField>("InputField")->Text();
    if (!IsValidEmail(address)) {
      // The message opens over this dialog, which stays open with its text for another try. The
      // message's listener lies above this one's, so closing it pops its own and leaves the one
      // below in place.
      return ShowMessageDialog(systemdialog, eulatext, canvas,
                               TextManager::GetString(StringTag::EmailRegisterInvalidTitle),
                               TextManager::GetString(StringTag::EmailRegisterInvalidMessage), {});
    }
    dialog->Close();
    callback(ButtonType::Yes, address);
  });
}

void ShowLinkTransferCoderDialog(const Ref<Template>& linkTransferCodeDialog, const Ref<SceneObject>& canvas,
                                 OnButtonWithStringDelegate callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(linkTransferCodeDialog, canvas);
  LetCancel(*dialog, "ButtonCancel", callback);
  // Usable whatever the template says. The code is not checked here, so an empty one is passed on
  // too.
  dialog->SetInteractable("ButtonLink", true);
  dialog->OnClick("ButtonLink", [dialog, callback = Pending(callback)] {
    std::string code = dialog->PartAt<InputField>("InputField")->Text();
    dialog->Close();
    // The dialog is already closed when this runs, so the call is bound to Nobody instead of to
    // it. Only Yes takes this way; No is answered directly by LetCancel's handler.
    ThreadSafeDispatcher::Invoke({Nobody, [callback, code] { callback(ButtonType::Yes, code); }});
  });
}

void ShowVersionUpWindow(const Ref<Template>& updatemessage, const Ref<Template>& eulatext,
                         const Ref<SceneObject>& canvas, OnFinishedDelegate callback, bool isOption,
                         std::string_view versionInfo, std::string urlString) {
  Ref<SdkDialog> dialog = SdkDialog::Open(updatemessage, canvas);
  if (isOption) {
    dialog->OnClickOrBack("Cancel", dialog->Answer(callback));
  } else {
    // A required update offers no way out: the key is swallowed, "Cancel" is removed and the
    // callback is never bound.
    dialog->OnBack();
    dialog->RemovePart("Cancel");
  }
  // Opening the address neither closes the window nor calls back, whether the update is optional
  // or not.
  dialog->OnClick("GoToUpdate", [urlString] { Phone::System::Current().OpenUrl(urlString); });
  dialog->AddParagraphs("Scroll View/Viewport/UpdateContent", eulatext, versionInfo);
}

// Binds no back key. The returned object is what CloseServiceCheckDialog takes to end the dialog.
Ref<SceneObject> ShowServiceCheckDialog(const Ref<Template>& serviceDialog, const Ref<SceneObject>& canvas,
                                        std::string_view contents, std::string_view time, Action<> callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(serviceDialog, canvas);
  dialog->OnClick("ServerCheckWinButtonRetry", Pending(callback));
  dialog->SetText("MaintenanceTimeBg/MaintenanceTime", time);
  dialog->SetText("MaintenanceContents", contents);
  return dialog->object;
}

void CloseServiceCheckDialog(const Ref<SceneObject>& dialog) {
  // Discard and not Close, which would pop a listener that belongs to something else. An absent
  // dialog is accepted, and the help page is closed in either case.
  if (dialog) dialog->Get<SdkDialog>()->Discard();
  Help::CloseHelpWebView();
}

void ShowHelpWindow(const Ref<Template>& helpDialog, const Ref<SceneObject>& canvas, Help::Page page,
                    const Help::Visitor& visitor, OnHelpDialog callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(helpDialog, canvas);
  dialog->TakeOutOfSight();
  // A function and not a value, because the web view keeps it as its `placing` and can work the
  // margins out again from the sizes of that moment.
  auto margins = [dialog] { return dialog->MarginsAround(dialog->object->Get<Widget>()->Size(), 0, HelpButtonStrip); };
  auto loaded = [dialog, callback = Pending(callback)] {
    dialog->BringIntoSight();
    callback(HelpDialogAction::Open);
  };
  // Replaces whatever languages the caller had set, in this function's own copy of the page.
  page.supportedLanguages = std::vector<std::string>{"English", "Korean"};
  Help::OpenHelpWebView(page, margins(), visitor, {dialog, loaded});

  // There is none if another was open: that has only been closed, and this window would never show.
  Ref<WebViewObject> view = *Help::webViewObject;
  // Discard fits here because no back-key listener has been pushed yet. The callback hears nothing
  // in this case.
  if (!view) return dialog->Discard();
  view->placing = margins;
  // From here on the dialog's OnDestroy takes the view with it.
  dialog->webView = view->object;
  // Bound only once the window is sure to stay. It works while the page is still loading, so Close
  // may reach the callback without an Open before it.
  dialog->OnClickOrBack("HelpWinButtonClose", [dialog, callback = Pending(callback)] {
    dialog->Close();
    Help::CloseHelpWebView();
    callback(HelpDialogAction::Close);
  });
}

Ref<SceneObject> ShowRequestPermission(const Ref<Template>& systemdialog, const Ref<SceneObject>& canvas,
                                       std::string_view title, std::string_view message, OnButtonDelegate callback) {
  Ref<SdkDialog> dialog = SdkDialog::Open(systemdialog, canvas);
  dialog->OnBack(dialog->Answer(callback, ButtonType::Ok));
  // A template may lack this button; the back key is then the only way to answer.
  if (dialog->Has("Okay")) dialog->OnClick("Okay", dialog->Answer(callback, ButtonType::Ok));
  dialog->SetText("ReqTitle", title);
  dialog->SetText("ReqMessage", message);
  return dialog->object;
}

// The root must not be absent. The fallback is the first child whatever its name, so a result does
// not prove that the name was found.
Ref<SceneObject> FindObject(const Ref<SceneObject>& rootTransform, std::string_view name) {
  if (Ref<SceneObject> found = rootTransform->Find(name)) return found;
  return rootTransform->ChildCount() > 0 ? rootTransform->Child(0) : nullptr;
}

}  // namespace Vastel::CanvasCommon
