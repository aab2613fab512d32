// What the answer to a sign-in request means.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "net/web/WebCodes.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Result.h"

namespace ZezGame {
struct AuthRes;
struct ProviderSignInAnswer;
}  // namespace ZezGame

namespace Vastel {

struct AuthOutcome {
  static AuthOutcome OfGuest(const ZezGame::AuthRes& answer);
  static AuthOutcome OfProvider(Zez::Result result, const ZezGame::ProviderSignInAnswer& answer);

  bool IsError() const { return error != ErrorCode::SUCCESS; }
  bool Is(AuthCode wanted) const { return !IsError() && code == wanted; }

  ErrorCode error = ErrorCode::SUCCESS;
  AuthCode code = AuthCode::SUCCESS;
  TimeSpan blockRemainTime;  // Of a block, or until a withdrawal is carried out.
  int64_t blockSuid = 0;

  // Of a guest sign-in: None unless a provider is linked.
  Zez::AccountType accountType = Zez::AccountType::None;

  // Of a provider's: the account granted, and in a conflict the one on this phone.
  Text accountId;
  Zez::AccountType localAccountType = Zez::AccountType::None;
  Text localAccountName;
  List<uint8_t> accountInfo;  // See Zez::AuthInfos.
};

}  // namespace Vastel
