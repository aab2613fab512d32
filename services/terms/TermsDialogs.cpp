/*
 * Shows the terms form and the window that displays one text in full. The form is remembered per
 * app, so a detail window opened without a callback can lock it, and release it once the page has
 * loaded or the window is closed. The player's choice leaves through Confirm: directly from either
 * button, or after a parent's address when the age is checked and its toggle is off.
 */
#include "services/terms/TermsDialogs.h"

#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/Widget.h"
#include "net/ThreadSafeDispatcher.h"
#include "services/dialogs/SdkDialog.h"
#include "services/help/WebViewObject.h"
#include "services/terms/ParentalConsentDialogs.h"

namespace Vastel::CanvasCommon {

namespace {

constexpr float DetailTitleShift = 90;  // How far the page lies below the middle, for the title above it.

constexpr std::array Toggles{"List1/EULAToggle1", "List2/EULAToggle2", "List3/EULAToggle3"};
constexpr std::array Details{"List1/ButtonEULADetail1", "List2/ButtonEULADetail2", "List3/ButtonEULADetail3"};
constexpr char AgeToggle[] = "AgeCheck/AgeCheckToggle";
// A control's position here is also its slot in backupValues.
constexpr std::array Lockable{"ButtonStart",    Toggles[0], Toggles[1], Toggles[2],
                              "ButtonAllAgree", Details[0], Details[1], Details[2]};

PerApp<Ref<SdkDialog>> EULAWin;
PerApp<std::array<bool, Lockable.size()>> backupValues;

void CloseUpWithoutThirdRow(SdkDialog& form) {
  form.RemovePart("List3");
  for (auto [path, drop] : {std::pair("List1", 40.0f), std::pair("List2", 60.0f)}) {
    Ref<SceneObject> row = form.PartAt(path);
    row->SetWorldPosition(row->WorldPosition() - Vec3{0, drop, 0});
  }
}

void Confirm(SdkDialog& form, const decltype(Pending(EULA::OnConfirmEULA()))& onConfirm, const Text& email = {}) {
  form.Close();
  onConfirm(form.IsOn(Toggles[0]), form.IsOn(Toggles[1]), form.IsOn(Toggles[2]), form.IsOn(AgeToggle), email);
}

// Takes in the age toggle as well, where the form has one, so agreeing to all also states that the
// player is over the limit.
void TickAll(SdkDialog& form) {
  for (const Ref<Toggle>& toggle : form.object->GetAllBelow<Toggle>()) toggle->SetOn(true);
}

// Tags within the content take effect as markup. Line feeds would show as mere spaces there, so
// they become breaks.
std::string PageWith(const std::string& content) {
  return "<html><head>"
         "<meta name='viewport' content='user-scalable=no'>"
         "<meta http-equiv='Pragma' content='no-cache'>"
         "<meta http-equiv='Expires' content='-1'>"
         "<meta http-equiv='Cache-Control' content='no-store'>"
         "<meta http-equiv='content-type' content='text/html; charset=utf-8'>"
         "<link rel='stylesheet' href='" +
         Settings::Get("helpStyleSheetUrl") + "'></head><body><section><p>" + Replace(content, "\n", "<br>") +
         "</p></section></body></html>";
}

// Without a callback both statuses unlock the form, so a window closed before its page has loaded
// does not leave it locked.
void Tell(const Pending<DialogStatus>& statusCallback, DialogStatus status) {
  if (!statusCallback) return SetEULAInteractable(true);
  ThreadSafeDispatcher::Invoke({Nobody, [=] { statusCallback(status); }});
}

}  // namespace

void OpenEULADialog(const Ref<Template>& eulabg, const Ref<Template>& parentalConsentDialog,
                    const Ref<SceneObject>& canvasEULA, const std::vector<std::string>& titles,
                    const std::vector<std::string>& contents, const std::vector<bool>& isChecked, bool checkAge,
                    int age, OnOpenEULADetailDialog onOpenDetail, EULA::OnConfirmEULA onConfirm,
                    Action<> onParentNamed) {
  Ref<SdkDialog> form = *EULAWin = SdkDialog::Open(eulabg, canvasEULA);
  form->OnBack();
  // Titles and contents need an entry for each one of isChecked, up to three; at() throws
  // otherwise. Index 1 fills List2/EULATitle2 from titles[1].
  for (size_t i = 0; i < std::min(isChecked.size(), Toggles.size()); ++i) {
    form->PartAt<Toggle>(Toggles[i])->SetOn(isChecked[i]);
    form->SetText(Format("List{0}/EULATitle{0}", i + 1), titles.at(i));
    form->OnClick(Details[i], [open = Pending(onOpenDetail), title = titles.at(i), content = contents.at(i)] {
      open(title, content);
    });
  }
  if (isChecked.size() < Toggles.size()) CloseUpWithoutThirdRow(*form);
  form->SetText("AgeCheck/AgeCheckTitle", Format(TextManager::GetString(StringTag::OverYearsOld), age));
  if (!checkAge) form->RemovePart("AgeCheck");
  // The first two terms gate the button, and the third may stay off. With isChecked of true,
  // false, true it starts out disabled.
  form->SetInteractable("ButtonStart", form->IsOn(Toggles[0]) && form->IsOn(Toggles[1]));
  form->EnableWhenBothOn("ButtonStart", Toggles[0], Toggles[1]);

  const Pending confirmed(onConfirm);
  // Cancelling confirms nothing and leaves the form open.
  auto onAddress = [=](bool isCancel, Text address) {
    if (isCancel) return;
    onParentNamed();
    Confirm(*form, confirmed, address);
  };
  form->OnClick("ButtonStart", [=] {
    if (!checkAge || form->IsOn(AgeToggle)) return Confirm(*form, confirmed);
    OpenParantalConsentEmailDialog(parentalConsentDialog, canvasEULA, age, {form, onAddress});
  });
  form->OnClick("ButtonAllAgree", [=] {
    TickAll(*form);
    Confirm(*form, confirmed);
  });
}

// Lock and unlock must alternate: a second lock would save the locked state over the real one. A
// start button that was disabled is saved as false, so on unlocking, true && false leaves it
// disabled.
void SetEULAInteractable(bool value) {
  Ref<SdkDialog> form = *EULAWin;
  for (size_t slot = 0; form && slot < Lockable.size(); ++slot) {
    // With two terms the third row is gone, and its slots are passed over.
    if (!form->Has(Lockable[slot])) continue;
    bool& interactable = form->PartAt<TouchArea>(Lockable[slot])->interactable;
    if (!value) (*backupValues)[slot] = interactable;
    interactable = value && (*backupValues)[slot];
  }
}

void ShowEULADetailWindow(const Ref<Template>& euladetail_l, const Ref<Template>& euladetail_p,
                          const Ref<SceneObject>& canvasEULA, std::string_view title, const std::string& content,
                          OnDialogStatus statusCallback) {
  if (!statusCallback) SetEULAInteractable(false);
  const Pending status(statusCallback);
  // Wider than high takes euladetail_l, as 1280 by 720 would; a square takes euladetail_p.
  Vec2 reference = canvasEULA->Get<Canvas>()->referenceSize;
  Ref<SdkDialog> window = SdkDialog::Open(reference.x > reference.y ? euladetail_l : euladetail_p, canvasEULA);
  window->SetText("EULATitle", title);
  // Measured before the part is removed, because the margins still need its size later.
  Vec2 area = window->PartAt<Widget>("bg")->Size();
  window->RemovePart("bg");
  window->TakeOutOfSight();

  auto margins = [=] { return window->MarginsAround(area, DetailTitleShift, -DetailTitleShift); };
  auto loaded = [=] {
    window->BringIntoSight();
    Tell(status, DialogStatus::Opened);
  };
  Ref<WebViewObject> view = WebViewObject::Open(margins(), {window, loaded});
  view->placing = margins;
  window->webView = view->object;
  window->OnClickOrBack("ButtonClose", [=] {
    window->Close();
    if (view) view->Close();
    Tell(status, DialogStatus::Closed);
  });

  // Content is loaded as an address only if it begins with one of these; text with an address
  // further in is shown as text.
  bool isAddress = content.starts_with("http://") || content.starts_with("https://");
  if (isAddress) {
    view->LoadUrl(content);
  } else {
    view->LoadMarkup(PageWith(content));
  }
}

}  // namespace Vastel::CanvasCommon
