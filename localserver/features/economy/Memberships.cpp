// Memberships: paid once, they bring something on each of their days. All of it comes by mail.
#include "localserver/features/economy/Shelves.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "localserver/rules/Texts.h"
#include "protocol/economy/ShopMessages.h"

namespace LocalServer {
namespace {

// Sells memberships and hands out what each of their days brings. The offers come from the
// ServerMemberships content, and the account keeps the first day and the claimed days of what it
// bought. A MembershipCard joins the two with the current day, and buying, claiming and listing
// all read the state from it. A purchase or a claim checks that state, takes the gems and ends in
// Deliver, which marks the day and mails its gifts.
struct MembershipDay {
  bool Shines{};
  List<Prize> Gifts;
  FIELDS(Shines, Gifts)
};

struct MembershipOffer {
  int32_t MembershipBasicId{};
  int32_t NameId{};
  Text Picture;
  Text Place;
  StampType Stamp{};
  Text Worth;
  int32_t Price{};
  int32_t MissedDayPrice{};
  // The first entry is day 1, so code that counts days from 1 takes one off for the index. The
  // count is also how long the membership runs.
  List<MembershipDay> Days;
  FIELDS(MembershipBasicId, NameId, Picture, Place, Stamp, Worth, Price, MissedDayPrice, Days)
};

struct MembershipShelf {
  static constexpr char File[] = "ServerMemberships";

  List<MembershipOffer> Memberships;
  FIELDS(Memberships)
};

struct HeldMembership {
  // The number of the calendar day of the purchase. 0 means that none was bought, which the card
  // tests for.
  int32_t FirstDay{};
  List<int8_t> ClaimedDays;
  FIELDS(FirstDay, ClaimedDays)
};

struct HeldMemberships {
  static constexpr char KeptAs[] = "Memberships";

  // By MembershipBasicId. A membership that has run out keeps its entry until a new purchase
  // overwrites it.
  Map<int32_t, HeldMembership> ById;
  FIELDS(ById)
};

// How the account stands with one of them today.
struct MembershipCard {
  // The record is held as a copy, so a change to it reaches the account only through Deliver.
  MembershipCard(Call& call, int32_t id) : held(call.account->Kept<HeldMemberships>()->ById.Find(id)) {
    offer = Content<MembershipShelf>().Memberships.Find([=](const auto& one) { return one.MembershipBasicId == id; });
    // A failed search leaves an empty offer with id 0, so no real offer may use that id.
    if (offer.MembershipBasicId == 0) Refuse(Result::MembershipNotExists);
    // The day of purchase counts as day 1: bought on day 100, day 102 gives 102 - 100 + 1 = 3.
    // With 30 days, day 129 is the last; on day 130 the result is 31, today stays 0, and the
    // membership can be bought again.
    const int day = Current(call, Cycle::Day).number - held.FirstDay + 1;
    if (held.FirstDay > 0 && day <= offer.Days.Count()) today = day;
  }

  // Days ahead, days out of range and those of a membership that has run out give None. Of the
  // days reached, a claimed one is Rewarded; an unclaimed one is Attendance if it is today's and
  // Absent if it is past.
  MembershipState StateOf(int day) const {
    if (today == 0 || day < 1 || day > today) return MembershipState::None;
    if (held.ClaimedDays.Contains(day)) return MembershipState::Rewarded;
    return day == today ? MembershipState::Attendance : MembershipState::Absent;
  }

  // What shows nothing but itself is no mail.
  Ref<RewardData> Deliver(Call& call, int day) {
    // Callers must pass a day between 1 and the number of days, since it also serves as the index
    // into the offer's days.
    held.ClaimedDays.Add(day);
    // Writes the whole copy back, which for a new purchase also stores its first day.
    call.account->Kept<HeldMemberships>()->ById.Set(offer.MembershipBasicId, held);
    const auto gifts =
        offer.Days[day - 1].Gifts.FindAll([](const Prize& gift) { return gift.Type != ItemType::AdPass; });
    return GrantByMail(call, MembershipBasic{.MembershipBasicId = offer.MembershipBasicId}.GetMailTitle(), gifts);
  }

  MembershipOffer offer;
  HeldMembership held;
  int8_t today = 0;  // From 1; 0 without the membership.
};

void DescribeMemberships(Call&, Language language, ShopInfoGetRes& catalogue) {
  for (const MembershipOffer& offer : Content<MembershipShelf>().Memberships) {
    const auto row = New<MembershipBasic>(MembershipBasic{.MembershipBasicId = offer.MembershipBasicId,
                                                          .TotalDays = int8_t(offer.Days.Count()),
                                                          .AttendanceCheckPrice = offer.MissedDayPrice,
                                                          .Resource = offer.Picture,
                                                          .ResourceBg = offer.Place,
                                                          .StampType = offer.Stamp,
                                                          .StampValue = offer.Worth,
                                                          .PriceType = PriceType::Gem,
                                                          .PriceValue = offer.Price,
                                                          .Uiposition = catalogue.MembershipBasicList.Count(),
                                                          .Enable = true});
    SetNames({&row->NameKr, &row->NameEn, &row->NameJp, &row->NameTw, &row->NameEs, &row->NameCn, &row->NameDe,
              &row->NameFr},
             TextIn(language, offer.NameId));
    catalogue.MembershipBasicList.Add(row);
    // The client gets one row for each gift, and the day number ties the gifts of a day together.
    for (int day = 1; day <= offer.Days.Count(); ++day) {
      for (const Prize& gift : offer.Days[day - 1].Gifts) {
        const auto item = gift.ShownAs<MembershipItem>();
        item->MembershipBasicId = offer.MembershipBasicId;
        item->Days = day;
        item->GraphicEffect = offer.Days[day - 1].Shines;
        catalogue.MembershipItemList.Add(item);
      }
    }
  }
}

void ListMemberships(Call& call, Language, ShopGoodsListRes& goods) {
  for (const MembershipOffer& offer : Content<MembershipShelf>().Memberships) {
    const MembershipCard card(call, offer.MembershipBasicId);
    goods.MembershipList.Add(
        New<MembershipGoods>(MembershipGoods{.MembershipBasicId = offer.MembershipBasicId, .Day = card.today}));
    // One state for each day in order, so the first in the list belongs to day 1.
    for (int day = 1; day <= offer.Days.Count(); ++day) {
      goods.MembershipList.Last()->MembershipStates.Add(card.StateOf(day));
    }
  }
}

void BuyMembership(Call& call, const ShopMembershipBuyReq& request, ShopMembershipBuyRes& answer) {
  MembershipCard card(call, request.MembershipBasicId);
  if (card.today > 0) Refuse(Result::ShopBuyAlreadyOwn);
  Pay(call, PriceType::Gem, card.offer.Price, Result::ShopBuyInsufficientPayment);
  // Replaces the whole record. Were the old claimed days kept, a renewed membership would find its
  // new days already rewarded.
  card.held = {.FirstDay = Current(call, Cycle::Day).number};
  // The first day's gifts come with the purchase, so that day needs no claim.
  answer.RewardData = card.Deliver(call, 1);
}

void ClaimMembershipDay(Call& call, const ShopMembershipRewardGetReq& request, ShopMembershipRewardGetRes& answer) {
  MembershipCard card(call, request.MembershipBasicId);
  if (card.today == 0) Refuse(Result::MembershipAbsent);
  const MembershipState state = card.StateOf(request.Day);
  if (state == MembershipState::Rewarded) Refuse(Result::MembershipAlreadyReward);
  // IsBuyOpen asks to open a missed day for gems, and without it the claim is for today's. A day
  // still ahead has the state None and fits neither, so Deliver gets only days that have been
  // reached.
  if (state != (request.IsBuyOpen ? MembershipState::Absent : MembershipState::Attendance)) {
    Refuse(Result::MembershipRewardConditionError);
  }
  if (request.IsBuyOpen) Pay(call, Gems(card.offer.MissedDayPrice), Result::MembershipInsufficientPayment);
  answer.RewardData = card.Deliver(call, request.Day);
}

SHELF(DescribeMemberships, ListMemberships)
SERVE(BuyMembership, ClaimMembershipDay)

}  // namespace
}  // namespace LocalServer
