// The season pass. None is on offer, so its catalogue gets the plain answer.
#include "localserver/rules/Calendar.h"
#include "protocol/economy/SuperPassMessages.h"

namespace LocalServer {
namespace {

void TellPass(Call& call, const SuperPassStateGetReq&, SuperPassStateGetRes& answer) {
  answer.RemainTime = answer.SeasonRemainTime = Current(call, Cycle::Season).Left(call.now);
}

SERVE(TellPass)

}  // namespace
}  // namespace LocalServer
