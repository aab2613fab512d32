/*
 * Opens the terms popup, the terms detail window and the help page, and switches the wait
 * indicator around them. The consent popup turns the indicator off as it opens, while the detail
 * window and the help window turn it on and lead back to HideIndicator when they close. The
 * consent popup's scene object is kept, so that a later call can destroy it.
 */
#include "ui/title/QuintaroDialogController.h"

#include "app/global/Addresses.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/UserIds.h"
#include "core/ui/UIManager.h"
#include "model/account/UserData.h"
#include "net/ThreadSafeDispatcher.h"
#include "ui/title/EULAPopupUI.h"

using namespace Vastel;

namespace {

constexpr int UserIdGroup = 4;
constexpr float HelpIndicatorLinger = 0.02f;  // So that the touch that closed the window goes no further.

}  // namespace

SCREEN(QuintaroDialogController, Screen,
  WIDGETS(eulaText, eulaDetailL, eulaDetailP, helpDialog)
  WIDGETS(vastelIdEmailDialog, vastelIdVerifyDialog, vastelIdEmailListDialog))

void QuintaroDialogController::OpenEULADialog(const std::vector<std::string>& titles,
                                              const std::vector<std::string>& contents,
                                              const std::vector<bool>& isChecked, bool checkAge, int ageYears,
                                              EULA::OnConfirmEULA onConfirm) {
  Quintaro2WebClient::SetIndiCator(false);
  const Ref<EULAPopupUI> popup = Open<EULAPopupUI>();
  eulaPopupUI = popup->object;
  popup->Setting(titles, contents, isChecked, checkAge, ageYears, std::move(onConfirm));
}

void QuintaroDialogController::DestoryEULAPopup() {
  // eulaPopupUI is empty until OpenEULADialog has run, so a call before that does nothing.
  if (eulaPopupUI) eulaPopupUI->Destroy();
}

void QuintaroDialogController::OpenEULADetailDialog(const std::string& title, const std::string& content) {
  Quintaro2WebClient::SetIndiCator(true);
  // The window reports back through OnDialogStatus, which is what turns the indicator off again.
  CanvasCommon::ShowEULADetailWindow(eulaDetailL, eulaDetailP, canvas, title, content,
                                     {this, &QuintaroDialogController::OnDialogStatus});
}

void QuintaroDialogController::OnDialogStatus(CanvasCommon::DialogStatus status) {
  // Any other status leaves the indicator as it is, so it stays up until the window reports
  // Closed.
  if (status == CanvasCommon::DialogStatus::Closed) HideIndicator();
}

void QuintaroDialogController::ShowHelpWebview(const std::string& url, Help::HelpItem item,
                                               const std::string& zendeskPageCode) {
  Ref<UserData> user = UserData::Instance();
  Help::OpenHelpBrowserDirect({item, url, zendeskPageCode},
                              {Common::SuidToString(user->Suid, UserIdGroup), user->NickName, *Addresses::version});
}

void QuintaroDialogController::OnHelpDialog(CanvasCommon::HelpDialogAction action) {
  if (action == CanvasCommon::HelpDialogAction::Open) return Quintaro2WebClient::SetIndiCator(true);
  // Every action but Open ends here. The indicator is hidden through the dispatcher after
  // HelpIndicatorLinger, not at once.
  ThreadSafeDispatcher::Invoke({this, &QuintaroDialogController::HideIndicator}, HelpIndicatorLinger);
}

void QuintaroDialogController::HideIndicator() { Quintaro2WebClient::SetIndiCator(false); }

Ref<SceneObject> QuintaroDialogController::ShowServiceCheckDialog(const Ref<Template>& serviceDialog,
                                                                  const Ref<SceneObject>& canvas,
                                                                  std::string_view contents, std::string_view time,
                                                                  Action<> callback) {
  // The method is static, so `canvas` is the parameter here and not the member of the same name.
  return CanvasCommon::ShowServiceCheckDialog(serviceDialog, canvas, contents, time, std::move(callback));
}
