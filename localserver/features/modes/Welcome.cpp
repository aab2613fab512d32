/*
 * Pays the prizes of ServerWelcome once per account, and no sooner than the first week and the
 * camp are over and no time gift is open.
 */
#include "localserver/features/modes/Welcome.h"

#include "localserver/features/economy/Attendance.h"
#include "localserver/features/economy/TimeGift.h"
#include "localserver/features/modes/SpringCamp.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/modes/BeginnerMessages.h"

namespace LocalServer {
namespace {

struct WelcomePrizes {
  static constexpr char File[] = "ServerWelcome";

  List<Prize> Prizes;
  FIELDS(Prizes)
};

void PayWelcome(Call& call, const WelcomeClearGetReq&, WelcomeClearGetRes& answer) {
  const auto event = call.account->Kept<WelcomeEvent>();
  // Checked first, so whoever has been paid is told so, whatever the other conditions say.
  if (event->IsRewarded) Refuse(Result::WelcomeClearAlreadyGet);
  if (!IsFirstWeekOver(call)) Refuse(Result::WelcomeClearGetAttendanceConditionError);
  if (!IsCampOver(call) || IsTimeGiftOpen(call)) Refuse(Result::InvalidParameter);
  event->IsRewarded = true;
  answer.RewardData = Grant(call, Content<WelcomePrizes>().Prizes);
}

SERVE(PayWelcome)

}  // namespace
}  // namespace LocalServer
