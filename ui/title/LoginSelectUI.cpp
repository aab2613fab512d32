/*
 * Lets the player choose between the data of two accounts, A the current one and B the existing
 * one. Setting fills both sides, Choose marks one and brings up the OK button, and OnClickOK leads
 * to Confirm, directly or through a second question. Choosing A runs the no callback and choosing
 * B the yes callback. The dialog type decides the headings, the warning and whether that question
 * is asked.
 */
#include "ui/title/LoginSelectUI.h"

#include "app/common/Texts.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/widgets/Label.h"
#include "protocol/records/Session.h"
#include "tables/SysMessageTable.h"

using Vastel::Account::DialogType;
using enum SysMessageType;

namespace {

void NameProvider(Label& heading, const Ref<Zez::AuthInfo>& account) {
  constexpr std::pair<Zez::AccountType, SysMessageType> Headings[] = {
      {Zez::AccountType::AppleGameCenter, UserAccount_GameCenterData},
      {Zez::AccountType::GooglePlay, UserAccount_GoogleData},
      {Zez::AccountType::Facebook, UserAccount_FacebookData},
      {Zez::AccountType::AppleId, UserAccount_AppleData},
  };
  for (auto [provider, text] : Headings) {
    // Without a match, or without an account, the heading keeps the text it had.
    if (account && account->AccountType == provider) heading.text = TextOf(text);
  }
}

}  // namespace

SCREEN(LoginSelectUI, Screen,
  WIDGETS(btnOK, btnOKOff, selectAOn, selectBOn, title, nickname, trophy, cash, gold, warning)
  EVENTS(Choose, OnClickOK))
SCREEN_PATH(LoginSelectUI, "UI/Prefabs/LoginSelectPopupUI")

void LoginSelectUI::Setting(DialogType type, const Ref<Zez::AuthInfo>& a, const Ref<Zez::AuthInfo>& b, Action<> yes,
                            Action<> no) {
  dialogType = type;
  yesCallback = std::move(yes);
  noCallback = std::move(no);
  ShowAccount(A, a);
  ShowAccount(B, b);

  title[+A]->text = TextOf(UserAccount_CurrentData);
  title[+B]->text = TextOf(UserAccount_ExistingData);
  if (type == DialogType::Select) warning->text = TextOf(UserAccount_UnselectedDeleted);
  if (type != DialogType::Logout) return;
  warning->text = TextOf(UserAccount_LoginSelected);
  // Has to come after the general headings set above, which it replaces only where the provider is
  // known.
  NameProvider(*title[+A], a);
  NameProvider(*title[+B], b);
}

// A missing account gives blank labels rather than zeros, so it cannot be taken for an account
// that owns nothing.
void LoginSelectUI::ShowAccount(Side side, const Ref<Zez::AuthInfo>& account) {
  bool named = account && !account->Nickname.empty();
  nickname[+side]->text = named ? Format("({0})", account->Nickname) : "";
  trophy[+side]->text = account ? Common::GetNumberFormat(account->Trophy) : "";
  cash[+side]->text = account ? Common::GetNumberFormat(account->Gem) : "";
  gold[+side]->text = account ? Common::GetNumberFormat(account->Gold) : "";
}

void LoginSelectUI::Choose(Side side) {
  chosen = side;
  selectAOn->SetActive(side == A);
  selectBOn->SetActive(side == B);
  btnOK->Show();
  btnOKOff->Hide();
}

// Where the other account is lost for good, the player is asked once more.
void LoginSelectUI::OnClickOK() {
  if (dialogType != DialogType::Select) return Confirm();
  // The nickname label already holds its brackets, so an account called Ace enters the question as
  // (Ace).
  std::string question = TextOf(chosen == A ? UserAccount_CurrentPlay : UserAccount_ExistingPlay);
  CreateDefaultPopup({.text = Format(question, nickname[+chosen]->text),
                      .buttons = ButtonType::YesNo,
                      .warns = true,
                      .ok = {this, &LoginSelectUI::Confirm}});
}

void LoginSelectUI::Confirm() {
  // The callbacks belong to this popup, yet one is taken after Destroy, so the members have to
  // stay usable until this method returns.
  Quintaro2WebClient::SetIndiCator(true);
  object->Destroy();
  (chosen == A ? noCallback : yesCallback).Take()();
}
