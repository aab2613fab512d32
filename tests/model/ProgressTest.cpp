/*
 * Checks how rewards, missions, passes and shop goods are counted, ordered and offered. Most tests
 * build a server's answer or fill in records by hand, give them to the user's data or to an object
 * of their own, and ask what waits to be taken. Time is moved with LetPass, so waits of hours or
 * days take no real time. Progress made in a match depends on the mode of the shared match
 * manager, which those tests set before they add anything.
 */
#include "model/match/GameManager.h"
#include "model/progress/Attendance.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/progress/TrophyRewardData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserEmoticonData.h"
#include "model/progress/UserEventPopupData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserSuperPassData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tests/model/Records.h"

namespace {

class ProgressTest : public LoadedAccountTest {
 protected:
  void GiveSpecialPass(TimeSpan time) {
    user->superPassData->info = New<ZezGame::SuperPassInfoGetRes>();
    // The state refers to its pass by id, so the pass with the id 1 is put in place before the
    // state is set.
    user->superPassData->info->Basics = {NewRecord<Zez::SuperPassBasic>({.SuperPassBasicId = 1})};
    const auto state = New<ZezGame::SuperPassStateGetRes>();
    state->SuperPassBasicId = 1;
    state->IsSpecialActive = true;
    state->RemainTime = time;
    user->superPassData->SetState(state);
  }

  // Plays a stage with so many runs, and stores its result.
  Ref<ZezGame::PomStage> PlayStage(int id, int runs) {
    UserPieceOfMemoryData& memory = *user->pieceOfMemoryData;
    match->GameMode = GameMode::Pom;
    // The stage becomes the selected one and starts its count of the match in the same step. The
    // runs have to come after it and before the result is drawn up.
    memory.pomInGame.Init(memory.selectedStage = Tables().stageModeTable[id]);
    memory.POMAddMissionProgress(E_MISSION_TYPE::SCOREGET, runs);
    const Ref<ZezGame::PomStage> result = memory.POMEndDataSet();
    // The result is stored as well as returned, so a second call for the same stage is a replay.
    memory.SetStageData(result);
    return result;
  }

  const Ref<GameManager> match = GameManager::Instance();
};

TEST_F(ProgressTest, OnlyALeagueMatchCollectsAndACardsMissionStopsAtItsGoal) {
  using Mission = Zez::AbilityLevelUpMissionType;
  // The card has skill 1, which links to skill 2. The mission with its goal of 10 belongs to that
  // second skill.
  GivenTable("Skill",
             "SkillId,AbilityLevelUpLink,AbilityLevelUpMissionType,AbilityLevelUpMissionCount\n1,2,0,0\n2,0,2,10\n");
  const Ref<UserPlayerData> card = Card(100001);
  // The chain also sets the skill's id, where true becomes 1, the first row of the table above.
  card->uniqueSkillID = card->UniqueSkillActive = true;
  card->MissionProgress = 8;
  user->userSuperSeven->SetData(NewRecord<Zez::SuperSevenInfo>({.MissionType = Zez::MissionType::Score, .Step = 1}), 1);
  auto play = [&](GameMode mode, E_PVPMODE kind) {
    match->GameMode = mode;
    match->PvPMode = kind;
    // Three hits and a home run are offered. From 8 the card lacks only 2 to its goal of 10, so
    // the third hit is not counted.
    for (Mission mission : {Mission::Hit, Mission::HR, Mission::Hit, Mission::Hit})
      user->userAbilityMission->AddMissionProgress(mission, card, 1);
    for (auto type : {Zez::MissionType::Score, Zez::MissionType::HitCount})
      user->userSuperSeven->AddMissionProgress(type, 3);
    user->userAchievements->AddProgress_Ingame(Zez::AchievementType::CrestmarkK, 1);
  };
  play(GameMode::Single, E_PVPMODE::NONE);
  play(GameMode::PVP, E_PVPMODE::CLUB);
  // Neither the single match nor the club match has collected anything, so the amounts below come
  // from the last call alone.
  EXPECT_THAT(user->userAbilityMission->missionProgress, IsEmpty());

  play(GameMode::PVP, E_PVPMODE::CRESTMARK);
  EXPECT_EQ(user->userAbilityMission->missionProgress[100001]->AddProgress, 2);
  // Two kinds are reported but the current mission asks for runs, so there is one entry, with its
  // 3.
  EXPECT_THAT(user->userSuperSeven->progressList.Values().ToVector(), ElementsAre(3));
  EXPECT_EQ(user->userAchievements->GetInGameProgress()[0]->AddProgress, 1);
}

TEST_F(ProgressTest, AReplayKeepsTheStarsAndTakesTheMarkerAlong) {
  UserPieceOfMemoryData& memory = *user->pieceOfMemoryData;
  EXPECT_FALSE(memory.IsStageUnLocked(2));
  EXPECT_THAT(PlayStage(1, 1)->Stars.ToVector(), ElementsAre(true, false, true));
  EXPECT_EQ(memory.openStage->StageModeId, 2);
  PlayStage(2, 2);
  // The mark of a first clear is wiped here, so that a replay which set it again would be noticed.
  memory.firstClearStage = {};

  // Without a run this time the result still has both stars, because those earned earlier are
  // kept.
  EXPECT_THAT(PlayStage(1, 0)->Stars.ToVector(), ElementsAre(true, false, true));
  PlayStage(1, 1);
  EXPECT_FALSE(memory.firstClearStage);
  // Two stars come from each of the two stages. The replays have added none.
  EXPECT_EQ(memory.GetCurrentAllStar(), 4);
  for (int id : {3, 4, 5}) PlayStage(id, 3);
  EXPECT_EQ(memory.GetNextStageId(), 6);
  PlayStage(2, 2);
  // The next stage follows the one played last, even if that was a replay far behind. After stage
  // 2 it is 3, although 5 had been reached.
  EXPECT_EQ(memory.GetNextStageId(), 3);
  PlayStage(7, 9);
  EXPECT_EQ(memory.GetNextStageId(), 8);
}

TEST_F(ProgressTest, TheFinalArticleNamesTheFirstSluggerAndTheLastReliever) {
  GivenTable("StageArticleFinal",
             "StageArticleId,StageState,ArticleSentence,ArticleType\n7,true,1,NOHR\n7,true,2,HR\n7,true,2,NOHR\n7,true,"
             "3,STARTING\n7,true,3,RELAY\n");
  UserPieceOfMemoryData& memory = *user->pieceOfMemoryData;
  const auto quiet = PlayStage(7, 0).As<ZezGame::PomLastStage>();
  // With no home run and no reliever the article falls back on its sentences for those cases. The
  // plus signs turn the enum values into the plain numbers that the list holds.
  EXPECT_THAT(quiet->FinalArticleTypes.ToVector(), ElementsAre(+E_FINAL_ART::NOHR, +E_FINAL_ART::STARTING));

  for (int id : {200003, 200004}) memory.SetStartingPitcher(id);
  // Two starters are named and the first one stays.
  EXPECT_EQ(memory.POMEndDataSet().As<ZezGame::PomLastStage>()->FinalArticlePlayers[1], 200003);

  for (int id : {1, 2}) {
    memory.SetHRHitter(100000 + id);
    memory.SetLastRelayPitcher(200000 + id);
  }
  // Of two sluggers the first is kept, of two relievers the last. A reliever also takes the place
  // in the article that the starter had.
  EXPECT_THAT(memory.POMEndDataSet().As<ZezGame::PomLastStage>()->FinalArticlePlayers.ToVector(),
              ElementsAre(100001, 200002));
}

TEST_F(ProgressTest, EmoticonsComeByWhetherTheyAreEquippedThenOwnedThenById) {
  GivenTable("Emoticon", "EmoticonId\n6\n5\n4\n3\n2\n1\n");
  // 2 and 4 are in both lists and come first. Then come 5 and 6, which are in neither, and last 1
  // and 3, which are in the first list only. Within each group the ids rise, whatever the order of
  // the table.
  EXPECT_THAT(UserEmoticonData({1, 2, 3, 4}, {4, 2}).GetSortTableIds(), ElementsAre(2, 4, 5, 6, 1, 3));
}

TEST_F(ProgressTest, TheLastOpeningRewardWaitsForAllTheOthers) {
  UserOpeningMissionData opening({});
  for (int id = 1; id <= 7; ++id)
    opening.Missions.Add(NewRecord<Zez::OpeningMissionData>({.MissionId = id, .Cleared = id < 7, .Rewarded = id < 6}));
  // Mission 7 is not cleared itself and does not count here. Its reward depends on the others
  // being both cleared and rewarded, and the sixth still lacks its reward.
  EXPECT_TRUE(opening.AllClear());
  EXPECT_FALSE(opening.Rewardable(7));
  opening.Missions[5]->Rewarded = true;
  EXPECT_TRUE(opening.Rewardable(7));
  // With mission 2 open again it becomes the one to play, while the third does not.
  opening.Missions[1]->Cleared = false;
  EXPECT_TRUE(opening.Playable(2));
  EXPECT_FALSE(opening.Playable(3));
}

TEST_F(ProgressTest, BoxesRipenWithTimeAndThePassOpensTheSecondRowWhileItLasts) {
  const auto info = NewRecord<Zez::RewardBoxesInfo>({.TargetAttendance = 7});
  for (int i = 0; i < 5; ++i)
    info->NormalBoxes.Add(
        NewRecord<Zez::RewardBox>({.State = Zez::RewardBoxState::Processing, .RemainTime = TimeSpan::FromHours(2)}));
  UserRewardBoxesData boxes(info);
  GiveSpecialPass(TimeSpan::FromHours(1));
  // The five boxes fill the first row, but the pass has an hour left and its second row has room.
  EXPECT_FALSE(boxes.IsFull());
  LetPass(TimeSpan::FromHours(1));
  // The pass has run out and its row is gone, so the same five boxes now fill everything. They
  // still need another hour.
  EXPECT_TRUE(boxes.IsFull());
  EXPECT_FALSE(boxes.RewardAble());
  LetPass(TimeSpan::FromHours(1));
  EXPECT_TRUE(boxes.RewardAble());
}

TEST_F(ProgressTest, APassRewardWaitsOnlyOnATierThatIsReached) {
  GiveSpecialPass({});
  auto& state = *user->superPassData->state;
  state.IsRewardedFree = {true, false};
  state.IsRewardedSpecial = {true, false};
  // The second tier is unrewarded in both lists but has not been reached, so nothing waits. A
  // missing reward on the first tier is enough to change that.
  EXPECT_FALSE(user->superPassData->IsRewardExist());
  state.IsRewardedSpecial[0] = false;
  EXPECT_TRUE(user->superPassData->IsRewardExist());
}

TEST_F(ProgressTest, StarsStopAtTwoBoxes) {
  CrestmarkBoxData stars;
  stars.starCount = 35;
  stars.opendBox = 1;
  stars.AddStar(8);
  // 35 and 8 would be 43, but two boxes hold 40. The opened box takes 20 off, which leaves 20 now
  // and 15 before the stars were added.
  EXPECT_EQ(stars.GetCurrentStar(), 20);
  EXPECT_EQ(stars.GetBeforeStar(), 15);
}

TEST_F(ProgressTest, TheTrophyRoadPointsAtWhatWaitsOrComesNext) {
  ZezGame::TrophyRewardInfosGetRes answer;
  answer.BestTrophy = 25;
  for (int trophies : {10, 20, 30})
    answer.TrophyRewardInfos.Add(NewRecord<ZezGame::TrophyRewardInfo>({.TrophyCount = trophies}));
  TrophyRewardData road(answer);
  // The best count of 25 reaches the rewards at 10 and 20 but not the one at 30. Each round takes
  // the reward it was pointed at. After the last is taken the index stays at 2 and does not run
  // past the end.
  for (auto [next, waits] : {std::pair{0, true}, {1, true}, {2, false}, {2, false}}) {
    EXPECT_EQ(road.NextTrophyRewardIndex(), next);
    EXPECT_EQ(road.IsTrophyRewardAble(), waits);
    road.trophyRewardInfos[next]->Rewarded = true;
  }
}

TEST_F(ProgressTest, ACheckInRewardsWithEvenAnEmptyListOfMailsAndACampaignBearsSomeMissedDays) {
  GivenTable("LongTermAttendanceBasic", "LongTermAttendanceBasicId,TotalDays,CompleteRewardDays\n1,28,20\n");
  const auto answer = New<ZezGame::LongTermAttendanceCheckRes>();
  answer->BasicId = 1;
  // Of 28 days 20 are needed, so 8 may be missed. On day 9 with one check-in exactly 8 are
  // missing, and on day 10 it is 9, which is too many.
  answer->Days = 9;
  answer->AttendanceRewards = {NewRecord<Zez::AttendanceReward>({.IsChecked = true})};
  answer->Reward = New<Zez::RewardData>();
  LongTermAttendanceData& campaign = *user->longtermAttendance;
  campaign.SetData(answer);
  EXPECT_FALSE(campaign.isRewardGet);
  EXPECT_FALSE(campaign.IsLastRewardFail());

  answer->Days = 10;
  // An empty list is enough to count as a reward. Before this the reward had no list at all, and
  // that did not count.
  answer->Reward->MailItems = List<Ref<Zez::MailItem>>::Empty();
  campaign.SetData(answer);
  EXPECT_TRUE(campaign.isRewardGet);
  EXPECT_TRUE(campaign.IsLastRewardFail());
}

TEST_F(ProgressTest, AnEventIsHiddenUntilTheDayEndsAndConsumablesHaveSlotsOnlyWithoutAnAnswer) {
  const UserEventPopupData event({.Id = 3});
  event.TodayDisable();
  EXPECT_FALSE(event.Viewable());
  LetPass(TimeSpan::FromDays(1));
  EXPECT_TRUE(event.Viewable());

  // With no answer there are four slots to show. An answer without slots is taken at its word and
  // leaves none.
  EXPECT_THAT(UserConsumableData({}).slots, SizeIs(4));
  EXPECT_THAT(UserConsumableData(New<ZezGame::ConsumableItemSaleInfoGetRes>()).slots, IsEmpty());
}

TEST_F(ProgressTest, AnUnlimitedItemRunsInEverySlotThatItIsFor) {
  const QuintaroTable::ConsumableItemBasic& item = *Tables().consumableItemBasicTable.Get(11);
  const auto answer = New<ZezGame::ConsumableItemSaleInfoGetRes>();
  // A slot matches by the item's link or by its own id. The second slot has a neighbouring id and
  // must stay as it is.
  for (int basicId : {item.LinkId, item.LinkId + 1, item.LinkId, item.BasicId})
    answer->ConsumableItemSlots.Add(NewRecord<Zez::ConsumableItemSlot>({.BasicId = basicId}));
  UserConsumableData consumables(answer);
  consumables.AddUnlimitedTime(item, 1);
  std::vector<bool> run;
  for (const auto& slot : consumables.slots) run.push_back(slot->Unilimited());
  EXPECT_THAT(run, ElementsAre(true, false, true, true));
}

TEST_F(ProgressTest, TheShopListsWhatIsDefinedAndForSaleInItsOrder) {
  const auto info = New<ZezGame::ShopInfoGetRes>();
  info->ShopBoxList = {New<Zez::ShopBox>()};
  info->ShopBoxBasicList = {NewRecord<Zez::ShopBoxBasic>({.ShopBoxBasicId = 1, .UiPosition = 2}),
                            NewRecord<Zez::ShopBoxBasic>({.ShopBoxBasicId = 2, .UiPosition = 1}),
                            NewRecord<Zez::ShopBoxBasic>({.ShopBoxBasicId = 3, .ClassId = Zez::UserClass::Pro1})};
  ZezGame::ShopGoodsListRes list;
  for (int id : {1, 9, 2, 3})
    list.BoxGoodsList.Add(NewRecord<Zez::BoxGoods>({.ProductId = id, .BuyLimitCount = 1, .EventBadge = id == 2}));
  ShopData& shop = *user->shopData;
  // The definitions have to be there before the list of goods, which is matched against them by
  // id.
  shop.SetShopInfo(info);
  ExpectError("goods 9 without defining it");
  shop.SetShopListData(list);

  // Of the four goods, 9 has no definition and is logged, and 3 is defined with a ClassId of its
  // own and left out. The other two are sorted by UiPosition, which puts 2 before 1.
  ASSERT_THAT(shop.boxGoods, SizeIs(2));
  EXPECT_EQ(shop.boxGoods[0]->GetProductID(), 2);
  // MAX asks about all the categories together, and the badge is on a box.
  EXPECT_TRUE(shop.isExistEventGoods(E_CATEGORY::MAX));
  EXPECT_FALSE(shop.isExistEventGoods(E_CATEGORY::CURRENCY));
  // The limit is one purchase, so the goods are now sold out and their badge no longer counts.
  shop.boxGoods[0]->AddBuyCount();
  EXPECT_FALSE(shop.isExistEventGoods(E_CATEGORY::BOX));
}

TEST_F(ProgressTest, AStepWaitsIfItIsTheFirstOrFreeAndReached) {
  using Step = Zez::StepPackageGoods;
  ShopData& shop = *user->shopData;
  const List<Ref<Step>> steps{NewRecord<Step>({.Step = 1, .PriceType = Zez::PriceType::Gem}),
                              NewRecord<Step>({.Step = 2, .PriceType = Zez::PriceType::Gem}),
                              NewRecord<Step>({.Step = 9, .BonusStep = 2})};
  shop.StepPackageInfo = NewRecord<Zez::StepPackageInfo>({.Goods = steps});
  // The first step waits although it costs gems. The second costs gems too and does not. The last
  // has no price set and waits once two steps are bought, as its BonusStep says.
  for (auto [step, waits] : {std::pair{0, true}, {1, false}, {2, true}}) {
    EXPECT_EQ(shop.StepPackageRewardable(), waits) << step;
    steps[step]->Purchased = true;
  }
}

TEST_F(ProgressTest, AMembershipLastsUntilItsLastDayHasRunOut) {
  using enum Zez::MembershipState;
  MembershipGoodsData goods;
  goods.basic = NewRecord<Zez::MembershipBasic>({.TotalDays = 3});
  goods.membership = NewRecord<Zez::MembershipGoods>({.Day = 3, .MembershipStates = {Rewarded, Attendance, Absent}});
  user->shopData->MembershipRemainTime->SetTime(TimeSpan::FromHours(1));
  EXPECT_TRUE(goods.RewardExist());
  // Days count from 1, so day 3 is the last entry. Day 5 is beyond the list and gives None, not an
  // error.
  EXPECT_EQ(goods.GetMemberShipDayState(3), Absent);
  EXPECT_EQ(goods.GetMemberShipDayState(5), None);
  LetPass(TimeSpan::FromHours(1));
  // Day 3 of 3 was still valid while its last hour ran. The membership ends with that hour, not
  // when the last day begins.
  EXPECT_FALSE(goods.IsActive());
}

}  // namespace
