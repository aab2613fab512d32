// The day's row of adverts, and what each of them pays.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "protocol/economy/RewardMessages.h"

namespace LocalServer {
namespace {

struct AdvertRow {
  static constexpr char File[] = "ServerAdverts";

  List<Prize> Prizes;
  FIELDS(Prizes)
};

void TellAdverts(Call& call, const AdCheckReq&, AdCheckRes& answer) {
  answer.AdNumber = 1;
  answer.ClassId = call.account->Kept<Career>()->Class;
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  for (const Prize& prize : Content<AdvertRow>().Prizes) {
    const auto reward = prize.ShownAs<AdReward>();
    reward->AdNumber = answer.Rewards.Count() + 1;
    reward->NeedToWatchAd = true;
    answer.Rewards.Add(reward);
  }
}

SERVE(TellAdverts)

}  // namespace
}  // namespace LocalServer
