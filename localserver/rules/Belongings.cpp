/*
 * Keeps an account's cards, stacks of items, sealed entries and mails, and turns an entry back
 * into a Prize when it is taken. Mails and sealed entries share Entries, which numbers them and
 * finds them again by Seq. The expiry of a mail is not stored but worked out from its time of
 * receipt, so a change of MailDays also moves it for mails that have already arrived.
 */
#include "localserver/rules/Belongings.h"

#include "engine/base/Records.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "tables/cards/GrowthTables.h"

namespace LocalServer {
namespace {

auto IsStackOf(ItemType type, int32_t basicId) {
  return [=](const Ref<Item>& stack) { return stack->Type == type && stack->BasicId == basicId; };
}

DateTime ExpiryOf(const MailItem& mail) { return mail.ReceivedTime + TimeSpan::FromDays(Content<Economy>().MailDays); }

Entries& LivingMails(Call& call) {
  Entries& mails = call.account->Kept<Inbox>()->Mails;
  mails.All.RemoveIf([&](const Ref<MailItem>& mail) { return call.now >= ExpiryOf(*mail); });
  return mails;
}

Ref<MailItem> WithTimeLeft(Ref<MailItem> mail, DateTime now) {
  // Writes to the record it is handed, so callers pass a clone and not the one in the inbox.
  mail->RemainTime = Countdown(now, ExpiryOf(*mail));
  return mail;
}

Prize PrizeIn(const MailItem& entry) {
  return {entry.Item->Type, entry.Item->BasicId, entry.Item->Count, entry.CardKind, entry.ClassId};
}

}  // namespace

Ref<Player> Collection::Find(int basicId) const {
  auto isIt = [&](const auto& card) { return card->BasicId == basicId; };
  if (const Ref<Batter> batter = Batters.Find(isIt)) return batter;
  return Pitchers.Find(isIt);
}

// They went by position and star: 703 was the third of the centre fielder.
void RenumberPiece(Item& item) {
  const StarPieceTable& pieces = Tables().starPieceTable;
  // An id that the table already knows is left alone, so running this again on a renumbered item
  // changes nothing.
  if (item.Type != ItemType::StarPiece || pieces[item.BasicId]) return;
  // 703 is split into 703 / 100 = 7 and 703 % 100 = 3. When the table has no such piece, the old
  // id stays.
  if (const auto piece = pieces.GetStarPiece(::PositionType(item.BasicId / 100), item.BasicId % 100)) {
    item.BasicId = piece->BasicId;
  }
}

Ref<MailItem> Entries::Add(const Prize& prize, DateTime now, MailTitle title, Text body) {
  // The first entry gets Seq 1. Remove leaves LastSeq as it is, so a number is not given to a
  // second entry.
  All.Add(New<MailItem>(MailItem{.Seq = ++LastSeq,
                                 .MailTitle = title,
                                 .Body = body,
                                 .ClassId = prize.ClassId,
                                 .Item = prize.AsItem(),
                                 .CardKind = prize.CardKind,
                                 .ReceivedTime = now}));
  return Clone(All.Last());
}

Ref<MailItem> Entries::Remove(int64_t seq) {
  const Ref<MailItem> entry = All.Find([&](const Ref<MailItem>& each) { return each->Seq == seq; });
  All.Remove(entry);
  return entry;
}

int32_t Storage::CountOf(ItemType type, int32_t basicId) const {
  const Ref<Item> stack = Stacks.Find(IsStackOf(type, basicId));
  return stack ? stack->Count : 0;
}

void Storage::Change(ItemType type, int32_t basicId, int32_t by) {
  Ref<Item> stack = Stacks.Find(IsStackOf(type, basicId));
  if (!stack) Stacks.Add(stack = New<Item>(type, basicId, 0));
  stack->Count += by;
  // A stack of 3 changed by -3 reaches 0 and goes. A change of 0 for an item not held adds a stack
  // above and drops it again here.
  if (stack->Count < 1) Stacks.Remove(stack);
}

void Storage::OnRead() {
  for (const Ref<Item>& stack : Stacks) RenumberPiece(*stack);
}

void Inbox::OnRead() {
  for (const Ref<MailItem>& mail : Mails.All) RenumberPiece(*mail->Item);
}

List<Ref<MailItem>> ListMails(Call& call) {
  auto listed = List<Ref<MailItem>>::Empty();
  for (const Ref<MailItem>& mail : LivingMails(call).All) {
    if (listed.Count() == Content<Economy>().MailsListed) break;
    listed.Add(WithTimeLeft(Clone(mail), call.now));
  }
  return listed;
}

Ref<MailItem> SendMail(Call& call, const Prize& prize, MailTitle title, Text body) {
  return WithTimeLeft(LivingMails(call).Add(prize, call.now, title, body), call.now);
}

Prize TakeMail(Call& call, int64_t seq) {
  // Takes from Mails directly and not through LivingMails, which would drop expired mails first.
  // So an expired one is still found, and is refused as MailExpired rather than MailNotExists.
  const Ref<MailItem> mail = call.account->Kept<Inbox>()->Mails.Remove(seq);
  if (!mail) Refuse(Result::MailNotExists);
  if (call.now >= ExpiryOf(*mail)) Refuse(Result::MailExpired);
  return PrizeIn(*mail);
}

Prize TakeFromStorage(Call& call, int64_t seq) {
  const Ref<MailItem> entry = call.account->Kept<Storage>()->Sealed.Remove(seq);
  if (!entry) Refuse(Result::InvalidItem);
  return PrizeIn(*entry);
}

}  // namespace LocalServer
