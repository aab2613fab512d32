// The SDK's own answer to the account hook, with a template for every question ("UI/Sdk/AccountDialogController").
// The game uses QuintaroDialogController in its place.
#pragma once

#include <initializer_list>
#include <string>

#include "engine/scene/Screen.h"
#include "net/account/Account.h"

namespace Vastel {

class SdkDialog;

class AccountDialogController : public Screen {
 public:
  void OpenSelectDialog(Account::DialogType type, Zez::AccountType localAccountType,
                        const std::string& localAccountName, const std::string& authAccountName,
                        const List<uint8_t>& accountInfo, Account::OnSelect callback);

  Ref<SceneObject> canvas;

 private:
  using Buttons = std::initializer_list<std::pair<const char*, Account::SelectButton>>;

  void Fill(Layout& layout) override;

  // The back key does nothing in these.
  Ref<SdkDialog> Ask(const Ref<Template>& layout, Buttons buttons, const Account::OnSelect& callback);
  Ref<SdkDialog> AskYesOrNo(const Ref<Template>& layout, const Account::OnSelect& callback);
  Ref<SdkDialog> Tell(const Account::OnSelect& callback);
  void AskToLinkNextFrame(Account::DialogType type, std::string question, const Account::OnSelect& callback);
  void AskToLogOut(const Account::OnSelect& callback);
  void AskHowToSignIn(const Account::OnSelect& callback);
  void WarnOfRemovingFacebook(const Account::OnSelect& callback);

  Ref<Template> linkDialog, selectDialog, logoutDialog, selectSocialAccountDialog, warningRemovingFacebookDialog;
  Ref<Template> vastelIdEmailDialog, vastelIdVerifyDialog, vastelIdEmailListDialog;
};

}  // namespace Vastel
