/*
 * Tests what happens to an account when prizes are granted, mailed, stored and paid with. Most
 * tests call the rules directly on the call held by RulesTest, turn the returned reward into text
 * with Told, and then read the records kept with the account. Taking something from mail or
 * storage only yields a Prize, so tests that want it credited hand it to Grant again. A listener
 * registered here notes the deeds that grants report, and only while a test has switched it on.
 */
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/account/AccountMessages.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"
#include "tests/localserver/rules/RulesTest.h"

namespace LocalServer {
namespace {

using GrantTest = RulesTest;
using PayTest = RulesTest;
using testing::ElementsAre;

// Flattens a reward to one line, so a whole outcome compares as a string: direct items first, then
// stored ones, then mailed ones. Two Gold give "Gold 0 x2;", and an absent reward gives "nothing".
std::string Told(const Ref<RewardData>& reward) {
  std::string told;
  auto tell = [&](const char* where, const Item& item) {
    told += Format("{0}{1} {2} x{3};", where, item.Type, item.BasicId, item.Count);
  };
  if (!reward) return "nothing";
  for (const auto& item : reward->Items) tell("", *item);
  for (const auto& entry : reward->StorageItems) tell("stored ", *entry->Item);
  for (const auto& mail : reward->MailItems) tell("mailed ", *mail->Item);
  return told;
}

struct HeardDeeds {
  static constexpr char KeptAs[] = "HeardDeeds";

  List<Text> All;
  FIELDS(All)
};

// The listener below is registered for the whole test program, so it would also write to accounts
// in tests that have nothing to do with deeds. It stays silent until this is set.
PerApp<bool> isHearingDeeds;

void HearDeed(Call& call, AchievementType kind, int count) {
  if (*isHearingDeeds) call.account->Kept<HeardDeeds>()->All.Add(Format("{0} {1}", kind, count));
}

LISTEN(HearDeed)

TEST_F(GrantTest, EveryTypeGoesWhereTheClientLooksForItOrIsRejected) {
  using enum ItemType;
  struct Case {
    int id;
    const char* told;
  };
  // Each type is granted twice over in one prize, which shows how doubles are treated. A second
  // uniform or costume turns into 50 gems, a second shift into nothing. Boxes and card selections
  // are stored one by one, while a RewardCard stays one entry with its count. Tickets asked for
  // with id 0 are told with id 1.
  const std::map<ItemType, Case> cases = {
      {Gold, {1, "Gold 0 x2;"}},
      {Gem, {0, "Gem 0 x2;"}},
      {Clover, {0, "Clover 0 x2;"}},
      {HonorPoint, {0, "HonorPoint 0 x2;"}},
      {Batter, {100001, "Batter 100001 x2;"}},
      {Pitcher, {200001, "Pitcher 200001 x2;"}},
      {Uniform, {3, "Uniform 3 x1;Gem 0 x50;"}},
      {Costume, {1000491, "Costume 1000491 x1;Gem 0 x50;"}},
      {Shift, {20, "Shift 20 x1;"}},
      {StatusResetTicket, {0, "StatusResetTicket 1 x2;"}},
      {SkillChangeTicket, {0, "SkillChangeTicket 1 x2;"}},
      {QuickDeliveryTicket, {0, "QuickDeliveryTicket 1 x2;"}},
      {POMTicket, {1, "POMTicket 1 x2;"}},
      {SituationTrainingTicket, {0, "SituationTrainingTicket 1 x2;"}},
      {SpecialLessonTicket, {0, "SpecialLessonTicket 1 x2;"}},
      {StarPiece, {1101, "StarPiece 1101 x2;"}},
      {Consumable, {1, "Consumable 1 x2;"}},
      {AdPass, {0, "AdPass 0 x2;"}},
      {RewardBox, {11, "stored RewardBox 11 x1;stored RewardBox 11 x1;"}},
      {ShopBox, {1, "stored ShopBox 1 x1;stored ShopBox 1 x1;"}},
      {RewardCardSelection, {2, "stored RewardCardSelection 2 x1;stored RewardCardSelection 2 x1;"}},
      {RewardCard, {1, "stored RewardCard 1 x2;"}},
  };
  for (ItemType type : MembersOf<ItemType>()) {
    SCOPED_TRACE(ToText(type));
    if (cases.contains(type)) {
      EXPECT_EQ(Told(Grant(call, {{type, cases.at(type).id, 2}})), cases.at(type).told);
    } else {
      // A type missing from the table must be refused, so a new member of ItemType fails here
      // until it has a row or is rejected by Grant.
      EXPECT_THROW(Grant(call, {{type, 1}}), Failure);
    }
  }
  // 2 gems granted as such, and 50 each for the second uniform and the second costume.
  EXPECT_EQ(call.account->Wallet->AllGem(), 102);
  EXPECT_EQ(Kept<Storage>()->HonorPoints, 2);
  EXPECT_EQ(Kept<Storage>()->Stacks.Count(), 8);
  // Two RewardBox, two ShopBox and two RewardCardSelection entries, and one for both RewardCards.
  EXPECT_EQ(Kept<Storage>()->Sealed.All.Count(), 7);
  EXPECT_THAT(Kept<Locker>()->Costumes, ElementsAre(1000491));
  EXPECT_THAT(Kept<Locker>()->Shifts, ElementsAre(20));
  // The uniform is owned since the loop above, so now even a single one is turned into gems.
  EXPECT_EQ(Told(Grant(call, {{Uniform, 3}})), "Gem 0 x50;");

  // The mail refuses the same prizes as the direct grant, so a wrong one fails when it is sent and
  // not when the player opens it. The first pairs the type Batter with the id of a pitcher.
  for (const Prize& wrong : {Prize{Batter, 200001}, Prize{RewardBox, 0}, Prize{POMTicket, 2}, Gems(-1)}) {
    EXPECT_THROW(Grant(call, {wrong}), Failure);
    EXPECT_THROW(GrantByMail(call, MailTitle::Gift, {wrong}), Failure);
  }
}

TEST_F(GrantTest, TheRecordHasTheFinalWalletAndNothingEmpty) {
  EXPECT_EQ(Told(Grant(call, {})), "nothing");
  // A prize of none leaves no trace, so the result is absent and not a reward with empty lists.
  EXPECT_EQ(Told(Grant(call, {Gold(0)})), "nothing");
  EXPECT_EQ(Told(GrantByMail(call, MailTitle::Gift, {Gold(0)})), "nothing");

  // The two amounts of gold are merged into one item of 100. The payment comes after the grant,
  // yet the reward's Money shows 100 - 40 = 60: it follows the wallet, while the items keep what
  // was given.
  const auto reward = Grant(call, {Gold(70), Gems(5), Gold(30)});
  Pay(call, Gold(40), Result::ItemNotEnough);
  EXPECT_EQ(Told(reward), "Gold 0 x100;Gem 0 x5;");
  EXPECT_EQ(reward->Money->AllGold(), 60);
  EXPECT_TRUE(reward->MailItems.IsAbsent());
  EXPECT_TRUE(reward->StorageItems.IsAbsent());
}

TEST_F(GrantTest, ANewCardIsReadyToPlayAndLaterOnesOnlyAddCopies) {
  // The first grant creates the card and fills its pitching count, costume and skill from the
  // tables.
  Grant(call, {{ItemType::Pitcher, 200030, 2}});
  const Ref<Pitcher> card = Kept<Collection>()->Pitchers[0];
  const auto row = Tables().pitcherBasicTable[200030];
  const auto skill = Tables().skillTable[card->UniqueSkillId];
  EXPECT_EQ(card->Level, 1);
  EXPECT_EQ(card->PitchingCount, row->BallCount);
  EXPECT_EQ(card->EquippedCostume, row->CostumeBasicId);
  EXPECT_EQ(skill->SkillDrawGroupId, row->AbilitySkillDrawGroupId);
  EXPECT_EQ(skill->Level, 1);

  // Values a new card would not have, so that a card made anew or refilled by the second grant
  // would show.
  card->Level = 4;
  card->PitchingCount = 3;
  // Paying both copies brings the count to 0 but keeps the card. The next grant therefore finds it
  // again: the count is 5, with level and pitching count untouched.
  Pay(call, {ItemType::Pitcher, 200030, 2}, Result::ItemNotEnough);
  Grant(call, {{ItemType::Pitcher, 200030, 5}});
  EXPECT_EQ(Kept<Collection>()->Pitchers.Count(), 1);
  EXPECT_EQ(std::tuple(card->Count, card->Level, card->PitchingCount), std::tuple(5, 4, 3));
}

TEST_F(GrantTest, CopiesAreDeedsWhetherGivenOrEarnedByXpButNotByTraining) {
  *isHearingDeeds = true;
  Grant(call, {{ItemType::Batter, 100018, 3}, {ItemType::Pitcher, 200036}});
  // A copy costs this card 200 XP. 199 is one short, so the count stays 3. With 251 more there are
  // 450, which makes two copies and leaves 50.
  EXPECT_EQ(GrantXp(call, 100018, 199)->Count, 3);
  const auto xp = GrantXp(call, 100018, 251);
  EXPECT_EQ(std::tuple(xp->Count, xp->CurrentXp, xp->AddXp), std::tuple(5, 50, 251));
  // Training adds 300 to those 50 and so earns a sixth copy, but no deed for it may appear in the
  // list below.
  EXPECT_EQ(TrainCard(call, 100018, 300)->Count, 6);
  // None of these three may reach the listener: a negative count, a kind that is no member of the
  // enum, and a mission in place of an achievement.
  Report(call, AchievementType::CrestmarkK, -4);
  Report(call, AchievementType(77));
  Report(call, MissionType::HitCount);
  // One grant is told under several kinds, each with the number of new copies. The last three
  // entries are the two copies earned by XP; the 199 XP before them earned none and are not told.
  EXPECT_THAT(Kept<HeardDeeds>()->All,
              ElementsAre("PlayerGet 3", "PlayerGetBatter 3", "PlayerGetMinor 3", "PlayerGet 1", "PlayerGetPitcher 1",
                          "PlayerGet 2", "PlayerGetBatter 2", "PlayerGetMinor 2"));
}

TEST_F(GrantTest, ExpressTicketsBeyondTheClassesLimitWaitInTheMail) {
  const Prize three{ItemType::QuickDeliveryTicket, 0, 3};
  Grant(call, {three});
  // Three are held and one more fits, so the first class holds 4 and the other two are mailed.
  EXPECT_EQ(Told(Grant(call, {three})), "QuickDeliveryTicket 1 x1;mailed QuickDeliveryTicket 1 x2;");
  Kept<Career>()->Class = UserClass::Pro1;
  // Pro1 holds 5. Of the two taken from the mail one fits, and the other goes back into the mail.
  EXPECT_EQ(Told(Grant(call, {TakeMail(call, ListMails(call)[0]->Seq)})),
            "QuickDeliveryTicket 1 x1;mailed QuickDeliveryTicket 1 x1;");
}

TEST_F(GrantTest, AnUnlimitedConsumableExtendsItsSlotFromNowOrFromItsEnd) {
  // Grants the consumable and gives the minutes its slot still has to run, measured from the
  // call's own time, which the test moves by hand.
  auto minutesLeftAfter = [&](int count) {
    Grant(call, {{ItemType::Consumable, 12, count}});
    return (Kept<Storage>()->UnlimitedUntil[2] - call.now).TotalMinutes();
  };
  EXPECT_EQ(minutesLeftAfter(1), 30);
  call.now += TimeSpan::FromMinutes(10);
  // Each piece is worth 30 minutes. 20 are left of the first, and two more pieces add 60 to its
  // end.
  EXPECT_EQ(minutesLeftAfter(2), 80);
  call.now += TimeSpan::FromDays(1);
  // The slot ended long ago, so the 30 minutes count from now and not from the old end.
  EXPECT_EQ(minutesLeftAfter(1), 30);
  // It takes effect when granted, so nothing is left to stack.
  EXPECT_TRUE(Kept<Storage>()->Stacks.empty());
}

TEST_F(GrantTest, TheOldestMailsAreListedAndEachIsTakenOnceWithinThirtyDays) {
  // Each mail carries a different amount of gold, so the count tells which mail it is.
  const int64_t old = GrantByMail(call, MailTitle::Event, {Gold(1)})->MailItems[0]->Seq;
  call.now += TimeSpan::FromDays(29);
  for (int i = 2; i <= 103; ++i) GrantByMail(call, MailTitle::Gift, {Gold(i)});
  EXPECT_EQ(ListMails(call)[0]->RemainTime, TimeSpan::FromDays(1));
  // The list starts with the oldest and is cut at its end: it runs from 1 to 101, though 103 mails
  // are waiting.
  EXPECT_EQ(ListMails(call).Last()->Item->Count, 101);

  call.now += TimeSpan::FromDays(1);
  // The first mail is now thirty days old and drops out, which makes room for the next one at the
  // end.
  EXPECT_EQ(ListMails(call).Last()->Item->Count, 102);
  EXPECT_EQ(TakeMail(call, old + 1).Count, 2);
  EXPECT_EQ(RefusalOf([&] { TakeMail(call, old + 1); }), Result::MailNotExists);
  // The later mails were sent on day 29 and it is now day 59, so they too have reached thirty
  // days.
  call.now += TimeSpan::FromDays(29);
  EXPECT_EQ(RefusalOf([&] { TakeMail(call, old + 2); }), Result::MailExpired);
  EXPECT_TRUE(ListMails(call).empty());
  // TakeMail hands out the prize and marks the mail as taken, but credits nothing. That is left to
  // the caller.
  EXPECT_FALSE(call.account->Wallet->HasAny());
}

TEST_F(GrantTest, APackKeepsItsClassAndItsPlayersThroughMailAndStorage) {
  Kept<Career>()->Class = UserClass::Pro1;
  // The pack takes on the class the player has when it is mailed. The promotion to Champ before it
  // is opened must not change that, so Pro1 is expected at the end.
  const auto mail = GrantByMail(call, MailTitle::Gift, {{ItemType::RewardCard, 2, 10, 2}})->MailItems[0];
  Kept<Career>()->Class = UserClass::Champ;
  const int64_t seq = Grant(call, {TakeMail(call, mail->Seq)})->StorageItems[0]->Seq;
  EXPECT_THAT(TakeFromStorage(call, seq), SameAs(Prize{ItemType::RewardCard, 2, 10, 2, UserClass::Pro1}));
  // The entry left the storage when it was taken, so its number is refused the second time.
  EXPECT_EQ(RefusalOf([&] { TakeFromStorage(call, seq); }), Result::InvalidItem);
}

TEST_F(GrantTest, WhatIsGrantedOutlivesTheServerAndACouponComesByMail) {
  // The grant goes through a served request, so that what it changes is kept as in real play and
  // can be read after the restart.
  Serve([](Call& served) {
    Grant(served, {{ItemType::Pitcher, 200001}, {ItemType::RewardBox, 11}, {ItemType::Consumable, 11}});
  });
  phone.Ask(With(&CouponReq::Coupon, "PLAY-BALL"));
  RestartServer();
  // The call held by the test was made before the restart, so a new one is built on the server
  // that runs now.
  Call later{*server, app.clock.utc, MyAccount()};
  EXPECT_GT(later.account->Kept<Collection>()->Find(200001).As<Pitcher>()->PitchingCount, 0);
  EXPECT_GT(later.account->Kept<Storage>()->UnlimitedUntil[1], later.now);
  EXPECT_EQ(TakeFromStorage(later, 1).BasicId, 11);
  // The coupon fills only the inbox. Its gold and gems come with the two mails taken below.
  EXPECT_FALSE(later.account->Wallet->HasAny());
  EXPECT_EQ(Told(Grant(later, {TakeMail(later, 1), TakeMail(later, 2)})), "Gold 0 x5000;Gem 0 x100;");
}

TEST_F(GrantTest, StarPiecesOfTheFormerNumberingGetTodaysIds) {
  using enum ItemType;
  {
    // The old ids are written in a committed step, as an earlier save would hold them. What is
    // read afterwards has the new ids with the counts kept: 703 is found as 1133, 1301 as 1141,
    // and the mailed 1405 as 1150.
    Transaction step(*server->archive);
    for (const auto& [piece, count] : {std::pair{703, 4}, {1301, 2}}) Kept<Storage>()->Change(StarPiece, piece, count);
    Kept<Inbox>()->Mails.Add({StarPiece, 1405}, call.now);
    step.Commit();
  }
  EXPECT_EQ(Kept<Storage>()->CountOf(StarPiece, 1133), 4);
  EXPECT_EQ(Kept<Storage>()->CountOf(StarPiece, 1141), 2);
  EXPECT_EQ(TakeMail(call, 1).BasicId, 1150);
}

TEST_F(PayTest, TakesAllOfAPriceOrNothing) {
  constexpr Result Lacking = Result::ItemNotEnough;
  for (Prize price :
       {Gold(5), Gems(5), Clovers(5), Prize{ItemType::HonorPoint, 1, 5}, Prize{ItemType::Batter, 100001, 5},
        Prize{ItemType::StarPiece, 1101, 5}, Prize{ItemType::StatusResetTicket, 0, 5}}) {
    SCOPED_TRACE(ToText(price.Type));
    // Nothing is owned yet, so the price is refused whatever kind it is.
    EXPECT_EQ(RefusalOf([&] { Pay(call, price, Lacking); }), Lacking);
    Grant(call, {price});
    // Run against the 5 just granted, in this order. 6 is refused and takes nothing, or the 2 and
    // 3 that follow could not both succeed. They use up all 5, so 1 is then refused, while 0 can
    // still be paid with nothing left.
    for (const auto& [count, result] : {std::pair{6, Lacking},
                                        {-1, Result::InvalidValue},
                                        {2, Result::OK},
                                        {3, Result::OK},
                                        {1, Lacking},
                                        {0, Result::OK}}) {
      price.Count = count;
      EXPECT_EQ(RefusalOf([&, paid = price] { Pay(call, paid, Lacking); }), result) << count;
    }
  }
  EXPECT_TRUE(Kept<Storage>()->Stacks.empty());

  // These are owned but cannot be spent, so they are refused as if they were lacking.
  for (const Prize& owned : {Prize{ItemType::Uniform, 1}, Prize{ItemType::RewardBox, 11}}) {
    Grant(call, {owned});
    EXPECT_EQ(RefusalOf([&] { Pay(call, owned, Lacking); }), Lacking);
  }
}

TEST_F(PayTest, KnowsEveryPriceType) {
  constexpr Result Lacking = Result::ShopBuyInsufficientPayment;
  Grant(call, {Gold(1), Gems(2), {ItemType::HonorPoint, 0, 3}});
  auto pay = [&](PriceType type, int amount) { return RefusalOf([&] { Pay(call, type, amount, Lacking); }); };
  // Each type is asked for one more than is held, then for exactly that, then for one again. None
  // acts as a purse that holds 0: a price of 0 passes and a price of 1 does not.
  for (const auto& [type, held] :
       {std::pair{PriceType::Gold, 1}, {PriceType::Gem, 2}, {PriceType::HonorPoint, 3}, {PriceType::None, 0}}) {
    EXPECT_EQ(pay(type, held + 1), Lacking);
    EXPECT_EQ(pay(type, held), Result::OK);
    EXPECT_EQ(pay(type, 1), Lacking);
  }
  // Cash is refused even when the amount is 0.
  EXPECT_EQ(pay(PriceType::Cash, 0), Lacking);

  // The bound of 100 ends the loop even if adverts never ran out. A day allows 20, and the next
  // day starts a new count.
  int adverts = 0;
  while (adverts < 100 && pay(PriceType::AD, 0) == Result::OK) ++adverts;
  EXPECT_EQ(adverts, 20);
  call.now += TimeSpan::FromDays(1);
  EXPECT_EQ(pay(PriceType::AD, 0), Result::OK);
}

}  // namespace
}  // namespace LocalServer
