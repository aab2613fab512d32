// The day's row of adverts, and what each of them pays.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/RewardMessages.h"

namespace LocalServer {
namespace {

struct AdvertRow {
  static constexpr char File[] = "ServerAdverts";

  List<Prize> Prizes;
  FIELDS(Prizes)
};

// One after the other.
Allowance HomeAdverts() { return {"HomeAdverts", Cycle::Day, int(Content<AdvertRow>().Prizes.size())}; }

void TellAdverts(Call& call, const AdCheckReq&, AdCheckRes& answer) {
  answer.AdNumber = HomeAdverts().Used(call) + 1;
  answer.ClassId = call.account->Kept<Career>()->Class;
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  for (const Prize& prize : Content<AdvertRow>().Prizes) {
    const auto reward = prize.ShownAs<AdReward>();
    reward->AdNumber = answer.Rewards.Count() + 1;
    reward->NeedToWatchAd = reward->AdNumber > 1;
    answer.Rewards.Add(reward);
  }
}

// The prizes are the same in every class. What does not match is a phone that still shows yesterday's.
void PayForAdvert(Call& call, const AdRewardGetReq& request, AdRewardGetRes& answer) {
  const int next = HomeAdverts().Used(call);
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  answer.IsMatched = request.AdNumber == next + 1 && HomeAdverts().TryToUse(call);
  if (answer.IsMatched) answer.Reward = Grant(call, {Content<AdvertRow>().Prizes[next]});
}

SERVE(TellAdverts, PayForAdvert)

}  // namespace
}  // namespace LocalServer
