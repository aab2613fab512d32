// Signing in as a guest or with an e-mail ID. The other providers are refused: nothing here could verify their tokens.
#include "engine/base/Strings.h"
#include "localserver/Feature.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Texts.h"
#include "net/account/ProjectSettings.h"
#include "protocol/account/SignInMessages.h"

namespace LocalServer {
namespace {

AccountType TypeOfAccount(const Account& account) {
  return account.Email.empty() ? AccountType::None : AccountType::VastelId;
}

// The id that the phone has presented, if it is this account's; else a new one, since the server knows none.
std::string AccountIdFor(Accounts& accounts, const Account& account, std::initializer_list<std::string> presented) {
  for (const std::string& id : presented) {
    const Ref<Account> owner = accounts.ByAccountId(id);
    if (owner && owner->Suid == account.Suid) return id;
  }
  return accounts.NewAccountId(account);
}

void TellBlock(Call& call, const Account& account, auto& answer) {
  answer.Result = Result::UserBlocked;
  answer.BlockedSuid = account.Suid;
  answer.BlockType = account.BlockType;
  answer.BlockRemainTime = account.BlockedUntil == DateTime::Max() ? TimeSpan::Max() : account.BlockedUntil - call.now;
}

void EraseWithdrawn(Call& call) {
  for (const Ref<Account>& account : call.server.accounts.Withdrawn(call.now)) {
    Call theirs = call;
    theirs.account = account;
    ForgetInClubs(theirs);
    call.server.accounts.Erase(*account);
  }
}

// An account that is being deleted gets its session too: the player needs it to change their mind.
void Admit(Call& call, Account& account, std::initializer_list<std::string> presented, auto& answer) {
  if (account.IsBlocked(call.now)) return TellBlock(call, account, answer);
  if (account.WaitsForConsent()) Refuse(Result::AuthentificationWaitingParentalConsent);

  if (!account.WithdrawnAt) account.Kept<Luck>()->SeedOnce(account.Suid);
  answer.AccountPass = AccountIdFor(call.server.accounts, account, presented);
  account.SignedInAt = call.now;
  answer.Suid = account.Suid;
  answer.Hash = call.server.sessions.Open(account.Suid);
  call.server.sessions.Find(answer.Hash)->heard = call.now;
  if (!account.Email.empty()) answer.AllAccountTypes.Add(AccountType::VastelId);
  answer.WithdrawState = account.WithdrawState(call.now);
  if (answer.WithdrawState == WithdrawState::Withdrawing) answer.WithdrawRemainTime = *account.WithdrawnAt - call.now;
}

void SignInAsGuest(Call& call, const AuthReq& request, AuthRes& answer) {
  Accounts& accounts = call.server.accounts;
  EraseWithdrawn(call);
  const bool isNew = request.AccountPass == Vastel::ProjectSettings::accountIdToCreate();
  const Ref<Account> account = isNew ? accounts.Create() : accounts.ByAccountId(request.AccountPass);
  if (!account) Refuse(Result::UserNotExist);
  answer.AccountType = TypeOfAccount(*account);
  Admit(call, *account, {request.AccountPass}, answer);
}

std::string SignInOf(const std::string& email) { return "sign-in " + email; }

void MailCode(Call& call, const VastelIdEmailReq& request, VastelIdEmailRes&) {
  if (!Post::IsAddress(request.Email)) RefuseWithError(Result::EmailInvalid);
  const Notices& texts = Content<Notices>();
  const bool isMailed = call.server.post.SendCode(
      SignInOf(ToLower(request.Email)), request.Email, TextIn(request.Language, texts.SignInMessageId),
      TextIn(request.Language, texts.TooManyTriesMessageId), TextIn(request.Language, texts.TooManyCodesMessageId));
  if (!isMailed) RefuseWithError(Result::EmailRegisterFailed);
}

// The address that the player has proved to own: by its code, or by the account id of an earlier sign-in.
std::string ProvenEmail(Call& call, const AuthVastelIdReq& request) {
  if (!request.VerifyCode.empty()) {
    const std::string email = ToLower(request.Email);
    if (!call.server.post.Check(SignInOf(email), request.VerifyCode)) Refuse(Result::VastelIdVerifyFail);
    return email;
  }
  const Ref<Account> remembered = call.server.accounts.ByAccountId(request.NewAccountPass);
  if (!remembered || remembered->Email.empty()) Refuse(Result::UserNotExist);
  return remembered->Email;
}

// The account on the phone, and the one that the address belongs to. Either may be absent.
struct Candidates {
  Ref<Account> local, remote;
};

// The question that the player must answer first, or OK when there is none or `link` answers it.
Result OpenQuestion(const Candidates& found, LinkOption link) {
  if (!found.local || found.local == found.remote) return Result::OK;
  const bool isGuest = found.local->Email.empty();
  if (!found.remote && !isGuest) return Result::AuthenticationNeedToLogoutAndClear;
  if (!found.remote) return link == LinkOption::None ? Result::AuthenticationNeedToLink : Result::OK;
  if (link == LinkOption::Auth || (isGuest && link == LinkOption::Local)) return Result::OK;
  return isGuest ? Result::AuthenticationNeedToSelect : Result::AuthenticationNeedToLogout;
}

Ref<AuthInfo> SummaryOf(const Ref<Account>& account) {
  if (!account) return nullptr;
  return New<AuthInfo>(AuthInfo{.AccountType = TypeOfAccount(*account),
                                .Nickname = account->Kept<Profile>()->Nickname,
                                .Gold = account->Wallet->AllGold(),
                                .Gem = account->Wallet->AllGem(),
                                .Trophy = account->Kept<LeagueStanding>()->CappedTrophies()});
}

void Ask(Result question, const Candidates& found, const AuthVastelIdReq& request, AuthVastelIdRes& answer) {
  answer.Result = question;
  answer.AccountPass = request.AccountPass;
  answer.LocalAccountType = TypeOfAccount(*found.local);
  answer.LocalAccountName = found.local->Email.empty() ? found.local->Kept<Profile>()->Nickname : found.local->Email;
  answer.ExtraData = AuthInfos::GetBytes(SummaryOf(found.local), SummaryOf(found.remote));
}

Ref<Account> Chosen(Accounts& accounts, const Candidates& found, LinkOption link) {
  if (found.local && (!found.remote || link == LinkOption::Local)) return found.local;
  return found.remote ? found.remote : accounts.Create();
}

void SignInByEmail(Call& call, const AuthVastelIdReq& request, AuthVastelIdRes& answer) {
  Accounts& accounts = call.server.accounts;
  EraseWithdrawn(call);
  const Ref<Account> local = accounts.ByAccountId(request.AccountPass);
  // Its player hears so, and then begins anew.
  if (local && local->IsErased && request.VerifyCode.empty()) return Admit(call, *local, {request.AccountPass}, answer);
  const std::string email = ProvenEmail(call, request);
  Candidates found{local, accounts.ByEmail(email)};
  if (found.local && found.local->WithdrawState(call.now) == WithdrawState::Withdrawn) found.local = nullptr;

  // The code stays good meanwhile: the client sends it again with the player's choice.
  const Result question = OpenQuestion(found, request.Link);
  if (question != Result::OK) return Ask(question, found, request, answer);

  const Ref<Account> account = Chosen(accounts, found, request.Link);
  if (account->IsBlocked(call.now)) return TellBlock(call, *account, answer);
  if (found.remote) found.remote->Email = {};
  account->Email = email;
  Admit(call, *account, {request.AccountPass, request.NewAccountPass}, answer);
  call.server.post.UseUp(SignInOf(email));
}

template <class Req>
void RefuseProvider(Call&, const Req&, typename Req::Answer&) {
  Refuse(Result::AuthenticationFailed);
}

SERVE(SignInAsGuest, MailCode, SignInByEmail, RefuseProvider<AuthAppleReq>, RefuseProvider<AuthGoogleReq>,
      RefuseProvider<AuthFacebookReq>, RefuseProvider<AuthSteamReq>, RefuseProvider<AuthAppleIdReq>)

}  // namespace
}  // namespace LocalServer
