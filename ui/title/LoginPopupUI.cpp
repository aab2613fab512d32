/*
 * Offers the ways to sign in and either hands the choice to the callback or signs in itself.
 * Choose checks the device, notes the type and looks up its row in Methods; the answer arrives in
 * OnLoggedIn, which goes on with the title or returns to it from the lobby. One accepted choice
 * locks the popup, and Co_Wait shows the wait sign meanwhile.
 */
#include "ui/title/LoginPopupUI.h"

#include "app/global/PhoneDialogs.h"
#include "app/global/ProgressReports.h"
#include "app/global/SigningIn.h"
#include "app/requests/Indicator.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/title/TitleController.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "engine/device/phone/Reports.h"
#include "engine/widgets/Grid.h"
#include "tables/SysMessageTable.h"
#include "ui/title/QuintaroDialogController.h"

using namespace Vastel::Account;

namespace {

constexpr float LobbyCellHeight = 140;  // There is one button fewer.

// One way to sign in. A new type needs a row in Methods before a button may choose it, because
// Choose uses the row without asking whether there is one.
struct Method {
  VastelAccountType type;
  SelectButton choice;
  const char* reportedAs;
  bool asksForProfile;
};

constexpr Method Methods[] = {
    {VastelAccountType::GooglePlayGameService, SelectButton::GooglePlayGames, "google", false},
    {VastelAccountType::AppleId, SelectButton::AppleId, "appleId", false},
    {VastelAccountType::Facebook, SelectButton::Facebook, "facebook", true},
    {VastelAccountType::VastelID, SelectButton::VastelID, "", true},
    {VastelAccountType::Guest, SelectButton::GUEST, "guest", false},
};

const Method* MethodOf(VastelAccountType type) {
  auto found = std::ranges::find(Methods, type, &Method::type);
  return found == std::end(Methods) ? nullptr : found;
}

}  // namespace

SCREEN(LoginPopupUI, Screen,
  WIDGETS(buttons, btnGoogleLogin, btnAppleIdLogin, btnGuestLogin, btnClose)
  EVENTS(Choose))
SCREEN_PATH(LoginPopupUI, "UI/Prefabs/LoginPopupUI")

void LoginPopupUI::OnCreate() {
  AudioManager::Instance()->PlayUINormalClk();

  PhoneDialogs::Current().canvas->DestroyChildren();
  PhoneDialogs::Current().dialogController->DestoryEULAPopup();
}

void LoginPopupUI::OnShow() {
  btnGoogleLogin->Show();
  btnAppleIdLogin->Hide();
  // Guest can be chosen on the title only, and the close button is there only away from the title.
  btnGuestLogin->SetActive(ControllerManager::IsOnTitle());
  btnClose->SetActive(!ControllerManager::IsOnTitle());
  if (!ControllerManager::IsOnTitle()) buttons->cell.y = LobbyCellHeight;
  buttons->Reposition();
}

bool LoginPopupUI::CanUse(VastelAccountType type) {
  if (IsAvailable(type)) return true;
  CreateDefaultPopup({.text = TextOf(SysMessageType::Login_Unavailable)});
  return false;
}

void LoginPopupUI::Choose(VastelAccountType type) {
  // An unavailable way does not set hasChosen, so the player may pick another; once it is set,
  // further taps do not even show the message.
  if (hasChosen || !CanUse(type)) return;
  hasChosen = true;
  if (ControllerManager::IsOnTitle()) ProgressReports::RequestKeyCount3("complete_registration");
  AudioManager::Instance()->PlayUIConfirmClk();
  Start(Co_Wait());
  SigningIn::Current().loginAccountType = type;

  const Method& method = *MethodOf(type);
  // The sign-in is then the caller's, but loginAccountType has already been noted.
  if (callback) return callback(method.choice, {});
  std::vector<std::string> permissions;
  if (method.asksForProfile) permissions.push_back("public_profile");
  LoginAccount(type, {PhoneDialogs::Current().dialogController, &QuintaroDialogController::OpenSelectDialog},
               {this, &LoginPopupUI::OnLoggedIn}, std::move(permissions));
}

// The sign asks for patience whenever no question lies over the popup.
Sequence LoginPopupUI::Co_Wait() {
  const auto isOnTop = [this] { return UIManager::Instance()->GetCurrentPopup() == object; };
  while (true) {
    {
      // Released at the end of this block, so the sign is gone while a question waits for an
      // answer, and taken again on the next round.
      const Indicator::Token waiting;
      co_await While(isOnTop);
    }
    co_await While([isOnTop] { return !isOnTop(); });
  }
}

// Also runs after the popup has gone: for an account that the player has restored.
void LoginPopupUI::OnLoggedIn(bool, Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid) {
  if (code != Vastel::AuthCode::SUCCESS) {
    // Handing on this same method lets a restored account come back through the success branch.
    SigningIn::LoginResultFail(code, rTime, blockSuid, {this, &LoginPopupUI::OnLoggedIn}, {});
    return object->Destroy();
  }
  Quintaro2WebClient::SetIndiCator(false);
  // From here on the popup is gone: only the arguments and shared objects may be used.
  object->DestroyNow();
  if (Ref<TitleController> title = TitleController::Instance()) return title->OnLoggedIn(true, code, rTime, blockSuid);
  *QuintaroDialogController::IsSelectLinkedAccount = false;
  // Reached without a title controller, as when accounts are changed in the lobby, so the game
  // goes back to the title.
  ControllerManager::Instance()->ChangeState(GameState::Title);
}

void LoginPopupUI::LoginLog(VastelAccountType loginType) {
  const Method* method = MethodOf(loginType);
  // A type without a row is still reported.
  std::string name = method ? method->reportedAs : "";
  Phone::Reports::Attribution("af_complete_registration", {{"af_registration_method", name}});
  Phone::Reports::Analytics("fi_complete_registration", {{"fi_registration_method", name}});
}
