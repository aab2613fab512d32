// The day's row of adverts, and what each of them pays.
#include "localserver/features/economy/Events.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/AdvertMessages.h"

namespace LocalServer {
namespace {

struct Advert {
  Prize Usual, OfTheEvent;
  FIELDS(Usual, OfTheEvent)
};

struct AdvertRow {
  static constexpr char File[] = "ServerAdverts";

  List<Advert> Adverts;
  FIELDS(Adverts)
};

// One after the other.
Allowance HomeAdverts() { return {"HomeAdverts", Cycle::Day, Content<AdvertRow>().Adverts.Count()}; }

void TellAdverts(Call& call, const AdCheckReq&, AdCheckRes& answer) {
  // The advert whose turn it is, from 1. When all are used, it is one past the end of the list.
  answer.AdNumber = HomeAdverts().Used(call) + 1;
  answer.ClassId = call.account->Kept<Career>()->Class;
  answer.IsEvent = Events().Adverts.AreOn(call);
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  for (const Advert& advert : Content<AdvertRow>().Adverts) {
    const auto reward = advert.Usual.ShownAs<AdReward>();
    const Ref<Item> ofTheEvent = advert.OfTheEvent.AsItem();
    reward->ItemTypeEvent = ofTheEvent->Type;
    reward->BasicIdEvent = ofTheEvent->BasicId;
    reward->CardKindEvent = advert.OfTheEvent.CardKind;
    reward->CountEvent = ofTheEvent->Count;
    // Counted before this one is added, so the first gets 1.
    reward->AdNumber = answer.Rewards.Count() + 1;
    // The first of the day is free.
    reward->NeedToWatchAd = reward->AdNumber > 1;
    answer.Rewards.Add(reward);
  }
}

// The prizes are the same in every class. What does not match is a phone that still shows yesterday's.
void PayForAdvert(Call& call, const AdRewardGetReq& request, AdRewardGetRes& answer) {
  // Read before TryToUse below, which would raise it. With two used it is 2: the phone has to ask
  // for number 3, and Adverts[2] is paid.
  const int next = HomeAdverts().Used(call);
  const bool isEvent = Events().Adverts.AreOn(call);
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  // TryToUse must stay last: a request that does not match stops before it, and costs none of the
  // day's adverts.
  answer.IsMatched = request.AdNumber == next + 1 && request.IsEvent == isEvent && HomeAdverts().TryToUse(call);
  if (!answer.IsMatched) return;
  const Advert& advert = Content<AdvertRow>().Adverts[next];
  answer.Reward = Grant(call, {isEvent ? advert.OfTheEvent : advert.Usual});
}

SERVE(TellAdverts, PayForAdvert)

}  // namespace
}  // namespace LocalServer
