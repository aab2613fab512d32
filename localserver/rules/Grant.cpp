/*
 * Turns prizes into changes of the account and into the one record that tells the client of them.
 * Grant and GrantByMail each make a Delivery, which first completes a prize, throwing if it cannot
 * be granted, and then gives or mails it. KeepingOf decides which part of the account a given
 * prize goes to. XP takes another path: TrainCard changes the card directly, and GrantXp wraps it
 * to report the copies that came of it.
 */
#include "localserver/rules/Grant.h"

#include "engine/base/Format.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/ItemKinds.h"
#include "localserver/rules/Open.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/economy/ConsumableTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

// Each copy counts for up to three achievements: any player, the kind of player, and the rarity. A
// count of 0 is harmless, since Report ignores it.
void ReportCopies(Call& call, const CardFacts& card, int count) {
  using enum AchievementType;
  Report(call, PlayerGet, count);
  Report(call, card.type == ItemType::Batter ? PlayerGetBatter : PlayerGetPitcher, count);
  if (card.rarity == Rarity::Legend) return;  // No achievement counts them.
  // Needs the kinds from PlayerGetNormal on to stand in the order of the rarities: the rarity
  // after Normal gives the kind after PlayerGetNormal.
  Report(call, AchievementType(+PlayerGetNormal + +card.rarity - +Rarity::Normal), count);
}

void AddCopies(Call& call, const CardFacts& card, int count) {
  const auto collection = call.account->Kept<Collection>();
  if (!collection->Find(card.basicId)) {
    if (card.type == ItemType::Batter) {
      collection->Batters.Add(NewBatter(card.basicId));
    } else {
      collection->Pitchers.Add(NewPitcher(card.basicId));
    }
  }
  // Looked up again, because the card may have been added only just now; new and old cards thus
  // share this step.
  collection->Find(card.basicId)->Count += count;
  ReportCopies(call, card, count);
}

// One grant, and the record that tells of it.
class Delivery {
 public:
  explicit Delivery(Call& call) : call(call) {}

  // With all that the giver left open.
  Prize Completed(Prize prize) const {
    // A count of 0 passes here, and Give and Send then do nothing with it.
    if (prize.Count < 0 || !CanBeGranted(prize)) {
      Fail(Format("{0} of {1} {2} cannot be granted", prize.Count, prize.Type, prize.BasicId));
    }
    // Must come before PlayersInPack, which picks the cards of a pack by its class.
    if (prize.ClassId == UserClass::None) prize.ClassId = call.account->Kept<Career>()->Class;
    if (prize.Type == ItemType::RewardCard) prize.CardKind = PlayersInPack(prize);
    return WithItsId(prize);
  }

  // The cases that return write their own entries, because what they record differs from the prize
  // as it came. Those that break are shown in full below.
  void Give(const Prize& prize) {
    if (prize.Count == 0) return;
    switch (KeepingOf(prize)) {
      case Keeping::Locker: return PutInLocker(prize);
      case Keeping::Stack: return PutOnStack(prize);
      case Keeping::Sealed: return PutInStorage(prize);
      case Keeping::Wallet: PutInWallet(prize); break;
      case Keeping::Honor: call.account->Kept<Storage>()->HonorPoints += prize.Count; break;
      case Keeping::Card: AddCopies(call, FactsOf(prize.BasicId), prize.Count); break;
      case Keeping::Period: ExtendSlot(prize); break;
      case Keeping::Shown:
      case Keeping::Nowhere: break;
    }
    Show(prize);
  }

  void Send(const Prize& prize, MailTitle title, Text body = {}) {
    if (prize.Count > 0) reward->MailItems.Add(SendMail(call, prize, title, body));
  }

  Ref<RewardData> Record() const {
    if (reward->Items.empty() && reward->MailItems.empty() && reward->StorageItems.empty()) return nullptr;
    reward->Money = call.account->Wallet;
    return reward;
  }

 private:
  static Prize Share(Prize prize, int count) {
    prize.Count = count;
    return prize;
  }

  // One entry for each thing: the client has few places for currencies.
  void Show(const Prize& prize) {
    // PutInLocker comes here with 0 when the outfit is already owned, and PutOnStack when no
    // ticket fits.
    if (prize.Count == 0) return;
    // Gold 500 followed by Gold 200 is one entry of 700. The entry keeps the ByChance of the
    // first.
    const Ref<Item> shown = reward->Items.Find(
        [&](const Ref<Item>& item) { return item->Type == prize.Type && item->BasicId == prize.BasicId; });
    if (!shown) return reward->Items.Add(prize.AsItem());
    shown->Count += prize.Count;
  }

  void PutInWallet(const Prize& prize) {
    const Money::Amounts amounts = Money::FromItem(prize.Type, prize.Count);
    call.account->Wallet->AddMoney(amounts.gold, amounts.gem, amounts.clover);
  }

  void PutInLocker(const Prize& prize) {
    Locker& locker = *call.account->Kept<Locker>();
    List<int32_t>& owned = prize.Type == ItemType::Uniform   ? locker.Uniforms
                           : prize.Type == ItemType::Costume ? locker.Costumes
                                                             : locker.Shifts;
    // An outfit is owned once at most. Three of a new uniform add one to the locker and turn two
    // into gems; three of an owned one turn all three into gems.
    const int wanted = owned.Contains(prize.BasicId) ? 0 : 1;
    if (wanted) owned.Add(prize.BasicId);
    Show(Share(prize, wanted));
    // Goes through Give again, so the gems reach both wallet and record; none are shown when
    // nothing was left over. A surplus shift is worth nothing.
    if (prize.Type != ItemType::Shift) Give(Gems((prize.Count - wanted) * Content<Economy>().GemsForASecondOutfit));
  }

  void PutOnStack(const Prize& prize) {
    const bool isLimited = prize.Type == ItemType::QuickDeliveryTicket;
    // With room for 2 and a prize of 5, 2 tickets go on the stack and 3 are mailed.
    const int fitting = isLimited ? std::min(RoomForExpressTickets(call), prize.Count) : prize.Count;
    call.account->Kept<Storage>()->Change(prize.Type, prize.BasicId, fitting);
    Show(Share(prize, fitting));
    Send(Share(prize, prize.Count - fitting), MailTitle::Gift);
  }

  // The client opens an entry as one thing.
  void PutInStorage(const Prize& prize) {
    // Five boxes become five entries of 1, but a pack of 20 cards stays one entry of 20. Give has
    // turned away a count of 0, so the division below is sound.
    const int entries = prize.Type == ItemType::RewardCard ? 1 : prize.Count;
    for (int i = 0; i < entries; ++i) {
      reward->StorageItems.Add(
          call.account->Kept<Storage>()->Sealed.Add(Share(prize, prize.Count / entries), call.now));
    }
  }

  void ExtendSlot(const Prize& prize) {
    const auto row = Tables().consumableItemBasicTable.Get(prize.BasicId);
    auto& until = call.account->Kept<Storage>()->UnlimitedUntil;
    // Counts from the later of now and the present end, so time still running is not lost. With 10
    // minutes left, two items of 30 minutes make it 70. Consumables with the same LinkId extend
    // the same period.
    const DateTime from = std::max(call.now, until.Find(row->LinkId));
    until.Set(row->LinkId, from + TimeSpan::FromMinutes(row->DurationMin) * prize.Count);
  }

  Call& call;
  Ref<RewardData> reward = New<RewardData>();
};

}  // namespace

Ref<RewardData> Grant(Call& call, const List<Prize>& prizes) {
  Delivery delivery(call);
  // Each prize is given before the next is looked at, so a second lot of express tickets finds
  // only the room that the first has left.
  for (const Prize& prize : prizes) delivery.Give(delivery.Completed(prize));
  return delivery.Record();
}

// Changes nothing but the mailbox. The prize is completed now, so a box keeps the class the
// account had when the mail was sent.
Ref<RewardData> GrantByMail(Call& call, MailTitle title, const List<Prize>& prizes, Text body) {
  Delivery delivery(call);
  for (const Prize& prize : prizes) delivery.Send(delivery.Completed(prize), title, body);
  return delivery.Record();
}

Ref<PlayerXp> GrantXp(Call& call, int32_t cardId, int32_t xp) {
  const Ref<Player> card = call.account->Kept<Collection>()->Find(cardId);
  // Taken before TrainCard, which raises the count of this same card. The 0 for a missing card
  // goes no further, as TrainCard throws for it.
  const int before = card ? card->Count : 0;
  const Ref<PlayerXp> after = TrainCard(call, cardId, xp);
  ReportCopies(call, FactsOf(cardId), after->Count - before);
  return after;
}

Ref<PlayerXp> TrainCard(Call& call, int32_t cardId, int32_t xp) {
  const Ref<Player> card = call.account->Kept<Collection>()->Find(cardId);
  if (!card || xp < 0) Fail(Format("The card {0} cannot be granted {1} XP", cardId, xp));
  const int gauge = Tables().playerXpTable.GetMaxXP(+FactsOf(cardId).rarity);
  // In 64 bits, so that a large gift on top of the present XP cannot overflow. With a gauge of
  // 100, 80 XP plus 250 make 330: three copies, and 30 XP stay.
  const int64_t total = int64_t{card->Xp} + xp;
  card->Xp = total % gauge;
  card->Count += total / gauge;
  return New<PlayerXp>(PlayerXp{.BasicId = cardId, .CurrentXp = card->Xp, .Count = card->Count, .AddXp = xp});
}

int RoomForExpressTickets(Call& call) {
  const Prize ticket = WithItsId({ItemType::QuickDeliveryTicket});
  const int limit = Tables().classTable.Get(+call.account->Kept<Career>()->Class)->QuickDeliveryTicketMaxHold;
  // An account may hold more than its class allows; without the 0, PutOnStack would then take
  // tickets away.
  return std::max(0, limit - call.account->Kept<Storage>()->CountOf(ticket.Type, ticket.BasicId));
}

bool CanBeGranted(const Prize& prize) { return KeepingOf(prize) != Keeping::Nowhere; }

}  // namespace LocalServer
