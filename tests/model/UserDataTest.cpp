/*
 * Tests what the account does with the server's answers: how it loads them, books rewards and card
 * changes, and keeps wallet, mail, shifts, tickets and ranks. The fixture listens to
 * accountChanged once the account is loaded, so a test can check which changes were announced and
 * in which order. Several tests depend on the order of their steps, since a result is set against
 * the one before or against the clock that LetPass moves.
 */
#include <set>

#include "model/account/AccountChange.h"
#include "model/account/MoneyManage.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/UserShiftData.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/league/RankingMessages.h"
#include "tables/ConstantTable.h"
#include "tests/model/Records.h"

namespace {

using Zez::ItemType;

class UserDataTest : public LoadedAccountTest {
 protected:
  UserDataTest() {
    accountChanged->Add({Nobody, [this](AccountChange change) { told.push_back(change); }});
  }

  static Ref<Zez::Item> Some(ItemType type, int basicId, int count = 1) { return New<Zez::Item>(type, basicId, count); }
  static Ref<Zez::MailItem> Mailed(const Ref<Zez::Item>& item) { return NewRecord<Zez::MailItem>({.Item = item}); }

  std::vector<AccountChange> told;
};

TEST_F(UserDataTest, EveryPlayerHasACardAndASecondLoadReplacesTheFirst) {
  ZezGame::UserDataLoadRes answer = FirstAnswer();
  answer.Costumes = {5};
  // 100001 is in the answer already at level 1, and the first copy wins; 199999 is unknown and is
  // passed over.
  answer.Team->Batters.Add(CardRecord<Zez::Batter>(100001, 9));
  answer.Team->Batters.Add(CardRecord<Zez::Batter>(199999));
  ExpectError("sent twice");
  ExpectError("Data is Null BatterID : 199999");
  user->SetUserDBData(answer);
  user->SetUserDBData(answer);

  EXPECT_GT(user->team->AllPlayerCardCnt(), 100);
  EXPECT_EQ(user->team->AllMyPlayerCardCnt(), 15);
  EXPECT_EQ(Card(100001)->level, 1);
  EXPECT_GT(Card(100066)->uniqueSkillID, 0);
  EXPECT_THAT(user->team->decks, SizeIs(1));
  EXPECT_THAT(user->costumeList, SizeIs(1));
}

TEST_F(UserDataTest, AnUnknownShiftDoesNotBarTheWayIn) {
  ZezGame::UserDataLoadRes answer = FirstAnswer();
  answer.ShiftIds = answer.EquippedShiftIds = {New<Zez::BasicIdLevel>(999, 1), New<Zez::BasicIdLevel>(2, 1)};
  ExpectError("no shift 999");
  user->SetUserDBData(answer);
  EXPECT_TRUE(user->ShiftList[2]->IsOwn());
  // The unknown shift leaves a 0 in its place, so shift 2 keeps the second one.
  EXPECT_THAT(user->equipShiftIds, ElementsAre(0, 2));
}

TEST_F(UserDataTest, AFirstCopyMakesACardOwnedAndCountsForAchievements) {
  user->userAchievements->InitData({NewRecord<Zez::Achievement>({+Zez::AchievementType::PlayerGetPitcher, 1})});
  // Two copies and one more make 3, both as the count and as the achievement's progress, while the
  // new card is listed once. Taking 5 from a card with 1 stops at 0.
  user->AddItemFromServer(
      {Some(ItemType::Pitcher, 200010, 2), Some(ItemType::Pitcher, 200010), Some(ItemType::Batter, 100001, -5)}, false);

  const auto card = Card(200010).As<UserPitcherData>();
  EXPECT_EQ(card->level, 1);
  EXPECT_EQ(card->count, 3);
  EXPECT_TRUE(card->StartAbleFromBallCount());
  EXPECT_EQ(Card(100001)->count, 0);
  EXPECT_THAT(user->newPlayerList.ToVector(), ElementsAre(200010));
  EXPECT_EQ(user->userAchievements->achievementDatas.Values()[0]->achievement->Progress, 3);
  EXPECT_THAT(told, Not(Contains(AccountChange::Cards)));

  // The count sent here replaces the old one: 4, not 3 + 4.
  user->SetPlayerXp({.BasicId = 200010, .CurrentXp = 12, .Count = 4});
  EXPECT_EQ(card->count, 4);
  EXPECT_THAT(told, Contains(AccountChange::Cards));
}

TEST_F(UserDataTest, ARewardGoesToCardsStorageMailAndWalletAndIsLeftAsItCame) {
  const auto reward = New<Zez::RewardData>();
  reward->Money = New<Zez::Money>(0, 0, 5, 6, 0);
  reward->Items = {Some(ItemType::StarPiece, 11, 2), Some(ItemType::StarPiece, 11, 3),
                   Some(ItemType::Uniform, 7),       Some(ItemType::Uniform, 7),
                   Some(ItemType::Gold, 0, 500),     Some(ItemType::HonorPoint, 0, 40)};
  reward->StorageItems = {Mailed(Some(ItemType::Batter, 100020)), Mailed(Some(ItemType::RewardBox, 1))};
  reward->MailItems = {Mailed(Some(ItemType::Gem, 0))};
  user->RewardGet(reward, false);

  // Two records of the same item add up in the inventory but not in the reward itself, whose first
  // record still says 2.
  EXPECT_EQ(user->GetInventoryItemCount(ItemType::StarPiece, 11), 5);
  EXPECT_EQ(reward->Items[0]->Count, 2);
  EXPECT_THAT(user->getUniformList.ToVector(), ElementsAre(7));
  EXPECT_EQ(user->HonorPoint, 40);
  // The reward's wallet is the new total, so the gold item of 500 is not added on top; the honor
  // points do come from their item.
  EXPECT_EQ(user->money->GetTotalGold(), 5);
  EXPECT_THAT(user->userStorageData->MailItems, SizeIs(1));
  EXPECT_THAT(told, ElementsAre(AccountChange::Cards, AccountChange::Inventory, AccountChange::Mail));

  // Taking 9 from 5 removes the entry instead of leaving it below zero.
  user->AddItemFromServer(*Some(ItemType::StarPiece, 11, -9), false);
  EXPECT_THAT(user->userStorageData->Items, IsEmpty());
}

// As after a draw: its screen hands over the reward when it is through.
TEST_F(UserDataTest, ARewardThatWasHeldBackLeavesANewerWallet) {
  const auto reward = New<Zez::RewardData>();
  // This wallet must be made before the purchase is booked: that makes it the older one, whose 150
  // gems may not replace the 50.
  reward->Money = New<Zez::Money>(0, 0, 0, 150, 0);
  reward->Items = {Some(ItemType::HonorPoint, 0, 40)};
  user->money->UpdateMoney(New<Zez::Money>(0, 0, 0, 50, 0));  // A purchase since then.
  user->RewardGet(reward, false);
  EXPECT_EQ(user->money->GetTotalGem(), 50);
  EXPECT_EQ(user->HonorPoint, 40);
}

TEST_F(UserDataTest, TheMailboxHoldsAHundred) {
  UserMailData& box = *user->userMailData;
  // One mail a hundred times over, as only the number counts. A hundred does not set the flag yet;
  // the next mail, which no longer fits, does.
  box.SetMailList(List<Ref<Zez::MailItem>>::From(std::vector(100, Mailed({}))));
  EXPECT_FALSE(box.mailIsFull);
  box.AddMailDatas({Mailed({})});
  EXPECT_TRUE(box.mailIsFull);
  EXPECT_THAT(box.mailDatas, SizeIs(100));
  box.SetMailList({});
  EXPECT_FALSE(box.mailIsFull);
}

TEST_F(UserDataTest, OnlyTheDesignatedHitterGivesWayToAnyBatter) {
  const UserDeckInfo& deck = *user->team->GetCurrentDeck();
  auto positionsFor = [&](int basicId) {
    std::set<PositionType> positions;
    const auto cards = user->GetChangeAblePlayers(*Card(basicId), deck, false);
    EXPECT_TRUE(std::ranges::is_sorted(cards, {}, &UserPlayerData::OVR));
    for (const auto& card : cards) {
      EXPECT_FALSE(deck.IsEquippedPlayer(card->basicId, card->GetPlayerType()));
      positions.insert(card->positionType);
    }
    return positions;
  };
  EXPECT_THAT(positionsFor(100005), ElementsAre(PositionType::SS));
  EXPECT_THAT(positionsFor(200004), ElementsAre(PositionType::RP));
  EXPECT_THAT(positionsFor(100009), SizeIs(8));
}

TEST_F(UserDataTest, TheOpeningOfTheClubsIsToldOnce) {
  const int needed = ConstantTable::Values().Contents_ClubOpenTrophy;
  user->SetTrophy(needed - 1, 0, true);
  user->SetTrophy(needed, 0, false);
  // Falling below the mark again does not undo the opening; asking once uses it up.
  user->SetTrophy(needed - 20, 0, false);
  EXPECT_TRUE(user->TrophyContentsOpenCheck());
  EXPECT_FALSE(user->TrophyContentsOpenCheck());
}

TEST_F(UserDataTest, WhatWasShownIsKeptForEachAccount) {
  UserData::SaveBestClass.Set(4);
  // The saved value goes by the current Suid, so account 8 reads the default 1, and the 4 is back
  // with account 7.
  user->Suid = 8;
  EXPECT_EQ(UserData::SaveBestClass.Get(), 1);
  user->Suid = 7;
  EXPECT_EQ(UserData::SaveBestClass.Get(), 4);
}

TEST_F(UserDataTest, TheLocalAccountFieldsItsNineBatters) {
  user->LocalUserDataSet();
  const UserDeckInfo& deck = *user->team->GetCurrentDeck();
  EXPECT_THAT(deck.DefencePosCopyToServer().ToVector(), testing::UnorderedElementsAreArray(deck.battingOrder));
  EXPECT_THAT(deck.battingOrder, Not(Contains(0)));
  EXPECT_THAT(deck.Pitchers(), Not(Contains(0)));
}

TEST_F(UserDataTest, TheBurstGrowsWithTheGain) {
  // A gain of 3 gives a coin for each unit; larger ones go in steps, with 10 still at 1000 and 20
  // from 1001. Starting at 50 shows that the difference counts, not the total.
  for (auto [gain, coins] : {std::pair{3, 3}, {5, 10}, {1000, 10}, {1001, 20}, {10001, 30}}) {
    EXPECT_EQ(MoneyManage::GetBoomCount(50, 50 + gain), coins);
  }
}

TEST_F(UserDataTest, RecordsAndRanks) {
  // Draws are left out: 3 / (3 + 1), not 3 / 6. Without a match the rate is zero instead of a
  // division by zero.
  EXPECT_EQ(UserRecordData(NewRecord<Zez::UserRecord>({.Win = 3, .Draw = 2, .Lose = 1})).WinRate(), "0.750");
  EXPECT_EQ(user->record->WinRate(), "0.000");

  using enum UserRankingData::E_RANKCHANGE;
  struct League {
    int rank, daysLeft;
    UserRankingData::E_RANKCHANGE change;
  };
  // Each row is compared with the one before, so their order matters. When the days left go up,
  // from 4 to 7, the comparison starts anew: rank 3 counts as no change, though it is better than
  // 96.
  for (auto [rank, daysLeft, change] :
       {League{120, 6, NONE}, {95, 5, UP}, {95, 5, NONE}, {96, 4, DOWN}, {3, 7, NONE}, {2, 6, UP}}) {
    const auto answer = New<ZezGame::MyLeagueRankGetRes>();
    answer->RemainTime = TimeSpan::FromDays(daysLeft);
    answer->MyRank = NewRecord<Zez::MyLeagueRankInfo>({.Rank = rank});
    user->rankingInfo->SetMyLeagueRanking(answer);
    EXPECT_EQ(user->rankingInfo->GetMyRankChangeType(), change) << rank;
  }
}

TEST_F(UserDataTest, LessonTicketsComeBackOneAtATimeAndNotForTheTimeSpentFull) {
  const TimeSpan hour = TimeSpan::FromHours(1);
  MyLessonData lessons(NewRecord<Zez::LessonData>(
      {.LessonTicket = 1, .LessonTicketMax = 3, .ChargeRemainTime = TimeSpan::FromMinutes(5), .ChargeTime = hour}));
  // A day holds far more than one charge, yet it brings one ticket, and the next hour brings the
  // third.
  LetPass(TimeSpan::FromDays(1));
  EXPECT_EQ(lessons.LessonTicket(), 2);
  LetPass(hour);
  EXPECT_EQ(lessons.LessonTicket(), 3);
  LetPass(TimeSpan::FromDays(1));
  // The charge starts only now that a ticket is missing, so the day spent full counts for nothing
  // and a whole hour is left.
  lessons.SetLessonTicket(2);
  EXPECT_EQ(lessons.LessonTicket(), 2);
  EXPECT_EQ(lessons.AddChargePointRemainTime->Time(), hour);

  lessons.SetLessonTicket(3);  // Filled by an answer, in the middle of a charge.
  LetPass(TimeSpan::FromDays(1));
  // The charge begun above must have ended when the tickets filled up, or the day gone by would
  // give a third at once.
  lessons.SetLessonTicket(2);
  EXPECT_EQ(lessons.LessonTicket(), 2);
}

}  // namespace
