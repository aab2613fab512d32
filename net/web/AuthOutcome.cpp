#include "net/web/AuthOutcome.h"

#include "protocol/account/SignInMessages.h"

namespace Vastel {

using Zez::BlockType;
using Zez::Result;

namespace {

template <class Key>
struct Meaning {
  Key key;
  AuthCode code;
};

constexpr Meaning<BlockType> Blocks[] = {
    {BlockType::UnauthorizedProgram, AuthCode::FAILED_Blocked_UnauthorizedPrograms},
    {BlockType::MisusingBug, AuthCode::FAILED_Blocked_MisusingSystemErrorsAndBugs},
    {BlockType::Abusing, AuthCode::FAILED_Blocked_Abusing},
    {BlockType::BadManner, AuthCode::FAILED_Blocked_InappropriateBehavior},
    {BlockType::InvalidPurchaseUnderMinor, AuthCode::FAILED_Blocked_InvalidPurchaseUnderMinor},
};

constexpr Meaning<Result> Refusals[] = {
    {Result::UserNotExist, AuthCode::FAILED_NotExist},
    {Result::TooManyAccountCreated, AuthCode::FAILED_TooManyAccountCreated},
    {Result::AuthentificationWaitingParentalConsent, AuthCode::FAILED_WaitParentalConsent},
};

constexpr Meaning<Result> GuestRefusals[] = {
    {Result::UserCreationFailed, AuthCode::FAILED_CreationFailed},
};

constexpr Meaning<Result> ProviderRefusals[] = {
    {Result::TransferCodeExpired, AuthCode::FAILED_TRANSFER_CODE_EXPIRED},
    {Result::InvalidTransferCode, AuthCode::FAILED_TRANSFER_CODE_INVALID},
    {Result::AlreadyAccountTransfer, AuthCode::FAILED_TRANSFER_CODE_ALREADY_TRANSFERED},
    {Result::TransferUserNotExist, AuthCode::FAILED_TRANSFER_USER_NOT_EXIST},
    {Result::AuthExistOmbrelAccount, AuthCode::FAILED_TRANSFER_CODE_ORIGIN_ACCOUNT_ALREADY_EXIST},
    {Result::InvalidParameter, AuthCode::FAILED_TRANSFER_CODE_SUID_NOT_MATCHED},
};

// The provider's account and the phone's do not simply match.
constexpr Meaning<Result> Conflicts[] = {
    {Result::AuthenticationNeedToLink, AuthCode::NEED_TO_LINK},
    {Result::AuthenticationNeedToSelect, AuthCode::NEED_TO_SELECT},
    {Result::AuthenticationNeedToLogout, AuthCode::NEED_TO_LOGOUT},
    {Result::AuthenticationNeedToLogoutAndClear, AuthCode::NEED_TO_LOGOUT_CLEAR},
};

template <class Table, class Key>
std::optional<AuthCode> CodeIn(const Table& table, Key key) {
  for (const Meaning<Key>& meaning : table) {
    if (meaning.key == key) return meaning.code;
  }
  return std::nullopt;
}

AuthOutcome Granted(const ZezGame::SignInAnswer& answer) {
  if (answer.WithdrawState == Zez::WithdrawState::Withdrawing) {
    return {.code = AuthCode::FAILED_Withdrawing, .blockRemainTime = answer.WithdrawRemainTime};
  }
  if (answer.WithdrawState == Zez::WithdrawState::Withdrawn) return {.code = AuthCode::FAILED_NotExistWithdrawn};
  return {};
}

AuthOutcome OutcomeOf(Result result, const ZezGame::SignInAnswer& answer, std::optional<AuthCode> ownCode) {
  if (result == Result::OK) return Granted(answer);
  if (result == Result::UserBlocked) {
    return {.code = CodeIn(Blocks, answer.BlockType).value_or(AuthCode::FAILED_Blocked),
            .blockRemainTime = answer.BlockRemainTime,
            .blockSuid = answer.BlockedSuid};
  }
  if (result == Result::AuthenticationExpired) {
    return {ErrorCode::OTHER_DEVICE_LOGIN_ERROR, AuthCode::FAILED_AuthExpired};
  }
  if (auto code = ownCode ? ownCode : CodeIn(Refusals, result)) return {.code = *code};
  return {ErrorCode::NETWORK_ERROR, AuthCode::FAILED};
}

}  // namespace

AuthOutcome AuthOutcome::OfGuest(const ZezGame::AuthRes& answer) {
  AuthOutcome outcome = OutcomeOf(answer.Result, answer, CodeIn(GuestRefusals, answer.Result));
  outcome.accountType = answer.AccountType;
  return outcome;
}

AuthOutcome AuthOutcome::OfProvider(Result result, const ZezGame::ProviderSignInAnswer& answer) {
  std::optional<AuthCode> conflict = CodeIn(Conflicts, result);
  AuthOutcome outcome = OutcomeOf(result, answer, conflict ? conflict : CodeIn(ProviderRefusals, result));
  outcome.blockSuid = answer.BlockedSuid;
  outcome.accountInfo = answer.ExtraData;
  if (conflict || result == Result::OK) {
    outcome.accountId = answer.AccountPass;
    outcome.localAccountType = answer.LocalAccountType;
    outcome.localAccountName = answer.LocalAccountName;
  }
  return outcome;
}

}  // namespace Vastel
