/*
 * Promises an account one gift, makes it wait, and then lets it take one random prize within a
 * limited time. The first TellTimeGift call stores the starting moment in PromisedGift, and the
 * two deadlines are worked out from it and GiftTerms on each call. GiveTimeGift refuses until the
 * waiting is over, then marks the gift as taken and grants the prize. IsTimeGiftOpen reads the
 * same kept state, and both handlers depend on it.
 */
#include "localserver/features/economy/TimeGift.h"

#include "localserver/rules/Calendar.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/TimeGiftTables.h"

namespace LocalServer {
namespace {

struct GiftTerms {
  static constexpr char File[] = "ServerTimeGift";

  int32_t WaitingHours{};
  int32_t RewardDays{};
  List<Prize> Prizes;  // One for each row of the table TimeGiftItem.
  FIELDS(WaitingHours, RewardDays, Prizes)
};

// A default Since means that the account has not heard of the gift yet. Only the moment of the
// promise is kept, so a change of GiftTerms also moves the deadlines of gifts already promised.
struct PromisedGift {
  static constexpr char KeptAs[] = "TimeGift";

  DateTime Since;
  bool IsTaken{};
  FIELDS(Since, IsTaken)
};

constexpr int TheGift = 1;

DateTime ReadyAt(const PromisedGift& gift) {
  return gift.Since + TimeSpan::FromHours(Content<GiftTerms>().WaitingHours);
}
// The days to take it count from the end of the waiting, not from the promise. With 1 hour and 2
// days, a gift promised on Monday at 10:00 is ready at 11:00 and gone on Wednesday at 11:00.
DateTime GoneAt(const PromisedGift& gift) {
  return ReadyAt(gift) + TimeSpan::FromDays(Content<GiftTerms>().RewardDays);
}

void TellTimeGift(Call& call, const TimeGiftGetReq&, TimeGiftGetRes& answer) {
  const auto gift = call.account->Kept<PromisedGift>();
  // This must come before the check below, which takes a default Since for a closed gift. Later
  // calls leave the moment alone, so asking again does not restart the waiting.
  if (gift->Since == DateTime()) gift->Since = call.now;
  if (!IsTimeGiftOpen(call)) return;

  const GiftTerms& terms = Content<GiftTerms>();
  const auto title = Tables().timeGiftBasicTable.All()[0];
  answer.TimeGiftData = New<TimeGiftData>(TimeGiftData{.BasicId = TheGift,
                                                       .NameId = title->TimeGiftNameId,
                                                       .WaitingRemainTime = ReadyAt(*gift) - call.now,
                                                       .RewardRemainTime = GoneAt(*gift) - call.now,
                                                       .WaitingTime = int8_t(terms.WaitingHours),
                                                       .RewardTime = int8_t(terms.RewardDays),
                                                       .IconResource = title->IconResource,
                                                       .BgResource = title->BgResource,
                                                       .PushTitle = +SysMessageType::Option_Push_TimeGift_Title,
                                                       .PushDesc = +SysMessageType::Option_Push_TimeGift_Desc});
  // Table rows and Prizes are walked in step, so Prizes needs at least as many entries as the
  // table has rows.
  for (const auto& row : Tables().timeGiftItemTable.All()) {
    const int32_t number = answer.TimeGiftData->Items.Count() + 1;
    const auto item = terms.Prizes[number - 1].ShownAs<TimeGiftItem>();
    if (item->BasicId == 0) item->BasicId = number;  // The client shows each id once.
    item->TimeGiftBasicId = TheGift;
    item->TimeGiftId = number;
    item->GiftResource = row->GiftResource;
    item->GiftNameIconResource = row->GiftNameIconResource;
    item->ItemNameId = row->ItemNameId;
    answer.TimeGiftData->Items.Add(item);
  }
}

void GiveTimeGift(Call& call, const TimeGiftRewardGetReq&, TimeGiftRewardGetRes& answer) {
  const auto gift = call.account->Kept<PromisedGift>();
  // Asked first, because IsTimeGiftOpen is false for a taken gift too and the player would get the
  // wrong refusal.
  if (gift->IsTaken) Refuse(Result::TimeGiftRewarded);
  if (!IsTimeGiftOpen(call)) Refuse(Result::TimeGiftNotExists);
  if (call.now < ReadyAt(*gift)) Refuse(Result::TimeGiftWaiting);
  gift->IsTaken = true;
  // The draw counts from 1, as the ids in TellTimeGift do: a 3 stands for Prizes[2].
  answer.TimeGiftId = Dice::Of(call).Between(1, Content<GiftTerms>().Prizes.Count());
  answer.Reward = Grant(call, {Content<GiftTerms>().Prizes[answer.TimeGiftId - 1]});
}

SERVE(TellTimeGift, GiveTimeGift)

}  // namespace

bool IsTimeGiftOpen(Call& call) {
  const auto gift = call.account->Kept<PromisedGift>();
  return gift->Since != DateTime() && !gift->IsTaken && call.now < GoneAt(*gift);
}

}  // namespace LocalServer
