// Deleting an account, which the player can take back for a week. The first sign-in after that erases its things.
#include "localserver/Feature.h"
#include "protocol/account/AccountMessages.h"

namespace LocalServer {
namespace {

constexpr TimeSpan TimeToThink = {7 * TimeSpan::TicksPerDay};

void Withdraw(Call& call, const WithdrawReq& request, WithdrawRes& answer) {
  Account& account = *call.account;
  const WithdrawState before = account.WithdrawState(call.now);
  switch (request.Action) {
    case WithdrawAction::Check: break;
    case WithdrawAction::Withdraw:
      if (before == WithdrawState::None) account.WithdrawnAt = call.now + TimeToThink;
      break;
    case WithdrawAction::Cancel:
      if (before == WithdrawState::Withdrawing) account.WithdrawnAt.reset();
      break;
    default: Refuse(Result::InvalidParameter);
  }
  answer.State = account.WithdrawState(call.now);
  if (answer.State == WithdrawState::Withdrawing) answer.RemainTime = *account.WithdrawnAt - call.now;
}

SERVE(Withdraw)

}  // namespace
}  // namespace LocalServer
