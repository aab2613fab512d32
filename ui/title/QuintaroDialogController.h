// Not called by the game: OnHelpDialog, ShowServiceCheckDialog.
// The game's answers to the SDK's dialog hooks, and the templates that it hands to the SDK's kit. There is one,
// Global::dialogController.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/App.h"
#include "engine/scene/Screen.h"
#include "net/account/Account.h"
#include "services/dialogs/CanvasCommon.h"
#include "services/terms/EULA.h"
#include "services/terms/TermsDialogs.h"

class QuintaroDialogController : public Screen {
 public:
  // The hook of the terms check.
  void OpenEULADialog(const std::vector<std::string>& titles, const std::vector<std::string>& contents,
                      const std::vector<bool>& isChecked, bool checkAge, int ageYears,
                      Vastel::EULA::OnConfirmEULA onConfirm);
  void DestoryEULAPopup();
  // One text, over the wait indicator.
  void OpenEULADetailDialog(const std::string& title, const std::string& content);

  // The hook of sign-in and linking: asks one question, and answers it once.
  void OpenSelectDialog(Vastel::Account::DialogType type, Zez::AccountType localAccountType,
                        const std::string& localAccountName, const std::string& authAccountName,
                        const List<uint8_t>& accountInfo, Vastel::Account::OnSelect callback);

  // In the browser, for the signed-in player.
  void ShowHelpWebview(const std::string& url, Vastel::Help::HelpItem item, const std::string& zendeskPageCode = {});
  // For the SDK's help window: keeps the wait indicator up while it is open.
  void OnHelpDialog(Vastel::CanvasCommon::HelpDialogAction action);

  static Ref<SceneObject> ShowServiceCheckDialog(const Ref<Template>& serviceDialog, const Ref<SceneObject>& canvas,
                                                 std::string_view contents, std::string_view time, Action<> callback);

  // The player has just chosen to change to the provider's account. Every question clears it.
  static inline PerApp<bool> IsSelectLinkedAccount;

  Ref<SceneObject> canvas;
  Ref<Template> eulaText, eulaDetailL, eulaDetailP, helpDialog;
  Ref<Template> vastelIdEmailDialog;  // Also for a parent's address and code.
  Ref<Template> vastelIdVerifyDialog, vastelIdEmailListDialog;
  Ref<SceneObject> eulaPopupUI;

 private:
  void Fill(Layout& layout) override;
  void OnDialogStatus(Vastel::CanvasCommon::DialogStatus status);
  void HideIndicator();
};
