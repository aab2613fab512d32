/*
 * Shows the terms, gathers what the player accepts and reports it through onConfirm. Setting fills
 * one of two layouts, the Korean one with a box per text or the other with one button, and both
 * work on the same check toggles. The confirm buttons lead through Agree to Confirm, which stops
 * for a parent's email if the age box is shown but not ticked, and then to Report. Setting has to
 * run before the taps, because it stores the texts, the age and the callback.
 */
#include "ui/title/EULAPopupUI.h"

#include "app/global/PhoneDialogs.h"
#include "app/global/ProgressReports.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/title/TitleController.h"
#include "core/AudioManager.h"
#include "core/settings/LanguageSettings.h"
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Toggle.h"
#include "services/terms/ParentalConsentDialogs.h"
#include "ui/title/QuintaroDialogController.h"

using Vastel::StringTag;
using Vastel::TextManager::GetString;

namespace {

constexpr char WrittenLineBreak[] = "\\n";          // As the server's titles have it.
// Zero is left free, since Agree takes it to mean that no way has been noted yet.
constexpr int AgreedToAll = 1, AgreedByButton = 2;  // TitleController::eulaCheckType

}  // namespace

SCREEN(EULAPopupUI, Screen,
  WIDGETS(Title, Kr, Lines, cTitles, check, Eng, Lines2, cTitles2)
  WIDGETS(check_ageObj, check_age, ageLabel)
  WIDGETS(ConfirmButton, ConfirmOffButton, ConfirmAllButton, confirmText, confirmOffText, confirmAllText)
  EVENTS(OnClickDetail, OnClickConfirm, OnClickConfirmAll))
SCREEN_PATH(EULAPopupUI, "UI/Prefabs/EULAPopupUI")

void EULAPopupUI::Setting(const std::vector<std::string>& titles, const std::vector<std::string>& contents,
                          const std::vector<bool>& isChecked, bool checkAge, int age,
                          Vastel::EULA::OnConfirmEULA onConfirm) {
  Quintaro2WebClient::SetIndiCator(false);
  this->titles = titles;
  this->contents = contents;
  this->age = age;
  this->onConfirm = std::move(onConfirm);

  Title->text = GetString(StringTag::EULATtitle);
  confirmText->text = confirmOffText->text = GetString(StringTag::EULAAgree);
  ageLabel->text = Format(GetString(StringTag::OverYearsOld), age);
  check_ageObj->SetActive(checkAge);

  bool korean = LanguageSettings::Current() == Zez::Language::Korean;
  if (korean) {
    SetRows(Lines, cTitles, isChecked.size());
    SetKoreanLayout();
  } else {
    SetRows(Lines2, cTitles2, isChecked.size());
    SetOtherLayout();
  }
  // Korean starts with the off button because no box is ticked yet; OnChangeToggle exchanges the
  // two.
  ConfirmButton->SetActive(!korean);
  ConfirmOffButton->SetActive(korean);
  ConfirmAllButton->SetActive(korean);
  // Both layouts share one age box, so it is moved under whichever is shown.
  check_ageObj->SetParent(korean ? Kr : Eng, SceneObject::Placement::KeepLocal);
  Kr->SetActive(korean);
  Eng->SetActive(!korean);
}

void EULAPopupUI::OnStart() { AudioManager::Instance()->PlayUINormalClk(); }

// Swept away for a box about the connection, the popup must not leave its dialog over that box.
void EULAPopupUI::OnDestroy() {
  if (parentDialog) parentDialog->Destroy();
}

void EULAPopupUI::SetRows(const Rows<SceneObject>& lines, const Rows<Label>& labels, size_t count) {
  for (size_t i = 0; i < RowCount; ++i) {
    lines[i]->SetActive(i < count);
    // There must be at least count titles, as at throws beyond the end; rows from count on are
    // only hidden.
    if (i < count) labels[i]->text = Replace(titles.at(i), WrittenLineBreak, "\n");
  }
}

void EULAPopupUI::SetKoreanLayout() {
  for (size_t i = 0; i < RowCount; ++i) {
    check[i]->object->Show();
    check[i]->SetOn(false);
    check[i]->changed.Add({this, [this, i] { OnChangeToggle(i); }});
  }
  IgnorToggleSound.fill(true);
  confirmAllText->text = GetString(StringTag::EULAAgreeAll);
}

void EULAPopupUI::SetOtherLayout() {
  // Nothing is ticked by hand in this layout, so all are set on here, or RequiredAreAccepted would
  // fail and the button would report nothing.
  for (const Ref<Toggle>& toggle : check) toggle->SetOn(true);
}

// The first two texts are the required ones; the third may stay off and is only passed on by
// Report.
bool EULAPopupUI::RequiredAreAccepted() const { return check[0]->IsOn() && check[1]->IsOn(); }

void EULAPopupUI::OnChangeToggle(size_t idx) {
  if (!IgnorToggleSound[idx]) AudioManager::Instance()->PlayUINormalClk();
  IgnorToggleSound[idx] = false;
  ConfirmButton->SetActive(RequiredAreAccepted());
  ConfirmOffButton->SetActive(!RequiredAreAccepted());
}

void EULAPopupUI::OnClickDetail(int idx) {
  AudioManager::Instance()->PlayUINormalClk();
  PhoneDialogs::Current().dialogController->OpenEULADetailDialog(Replace(titles.at(idx), WrittenLineBreak, ""),
                                                                 contents.at(idx));
}

void EULAPopupUI::OnClickConfirmAll() {
  // Silenced before the toggles move, so that their clicks do not sound along with the confirm
  // sound from Agree.
  IgnorToggleSound.fill(true);
  for (const Ref<Toggle>& toggle : check) toggle->SetOn(true);
  if (check_ageObj->IsActive()) check_age->SetOn(true);
  Agree(AgreedToAll);
}

void EULAPopupUI::OnClickConfirm() { Agree(AgreedByButton); }

void EULAPopupUI::Agree(int how) {
  AudioManager::Instance()->PlayUIConfirmClk();
  Quintaro2WebClient::SetIndiCator(true);
  Ref<TitleController> title = TitleController::Instance();
  // The first way of agreeing is kept: a later tap, say after a cancelled email dialog, does not
  // overwrite it.
  if (title && title->eulaCheckType == 0) title->eulaCheckType = how;
  if (RequiredAreAccepted()) Confirm();
  ProgressReports::RequestKeyCount3("complete_agreement");
}

void EULAPopupUI::Confirm() {
  // Without an age box, or with a ticked one, no parent is asked and an empty email is reported.
  if (!check_ageObj->IsActive() || check_age->IsOn()) return Report({});

  auto onClosed = [this](bool isCancel, Text email) {
    Quintaro2WebClient::SetIndiCator(false);
    // Cancelling keeps the popup open, so the player can tick the age box or try again.
    if (isCancel) return;
    object->Destroy();
    Report(email);
  };
  const PhoneDialogs& dialogs = PhoneDialogs::Current();
  // Kept so that OnDestroy can take the dialog away together with the popup.
  parentDialog = Vastel::CanvasCommon::OpenParantalConsentEmailDialog(dialogs.dialogController->vastelIdEmailDialog,
                                                                      dialogs.canvas, age, {this, onClosed});
}

void EULAPopupUI::Report(const Text& parentalConsentEmail) {
  // The wait indicator is no guard: it goes with the server's next answer, seconds before the check ends.
  for (const Ref<Button>& button : object->GetAllBelow<Button>()) button->interactable = false;

  // The other layout switches the third box on as well, so being on counts only while its object
  // is active.
  bool nightSMS = check[2]->object->IsActive() && check[2]->IsOn();
  bool overAge = check_ageObj->IsActive() && check_age->IsOn();
  onConfirm(check[0]->IsOn(), check[1]->IsOn(), nightSMS, overAge, parentalConsentEmail);
}
