// The contest for the longest streak. None runs, and none is announced.
#include "localserver/rules/Content.h"
#include "localserver/rules/Prize.h"
#include "protocol/modes/SuperSurvivalMessages.h"

namespace LocalServer {
namespace {

struct SurvivalRules {
  static constexpr char File[] = "ServerSurvival";

  Prize RetryPrice;
  FIELDS(RetryPrice)
};

void TellSurvival(Call&, const SuperSurvivalInfoGetReq&, SuperSurvivalInfoGetRes& answer) {
  answer.Info = New<SuperSurvivalInfo>(SuperSurvivalInfo{.RetryPrice = Content<SurvivalRules>().RetryPrice.AsItem()});
}

SERVE(TellSurvival)

}  // namespace
}  // namespace LocalServer
