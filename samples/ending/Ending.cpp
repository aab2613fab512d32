// What follows a league match.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserPlayerData.h"
#include "model/match/PlayData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "samples/Stage.h"
#include "samples/ending/EndStage.h"
#include "samples/pairing/SampleMatch.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/ending/ClassPromoteUI.h"
#include "ui/ending/DoubleGoldPopupUI.h"
#include "ui/ending/GameEndPlayerXpEffect.h"

namespace {

// The player is at home, and has now played so many games.
void ShowEnd(ZezBattle::GameEndResult result, int games) {
  Stage::StartInLobby();
  // The games are all entered as wins, and the record's other counts are not given. It replaces
  // the whole record, so it must come after the lobby has loaded the account.
  UserData::Instance()->record = New<UserRecordData>(New<Zez::UserRecord>(Zez::UserRecord{.Win = games}));
  // Filled in here for all samples, which is why `result` is taken by value: a PreClassId given by
  // a caller would be overwritten.
  result.PreClassId = Zez::UserClass(1);
  Stage::EndLeagueMatch(result);
}

void ShowPromotionTo(int classId) {
  Stage::StartInLobby();
  // The class is changed before the screen opens, so the screen finds the new one in the account.
  UserData::Instance()->ClassId = classId;
  const Ref<ClassPromoteUI> screen = Open<ClassPromoteUI>();
  // No flow waits behind the screen in a sample, so its callback just destroys it.
  screen->Setting({screen, [screen] { screen->object->Destroy(); }});
}

// No match comes before this popup, so a sample result with nothing but the earlier class is
// stored first. The popup destroys itself through its callback, as nothing follows it.
void ShowGold(const ZezGame::DoubleGoldCheckRes& gold) {
  SetSampleResult({.PreClassId = Zez::UserClass(1)});
  const Ref<DoubleGoldPopupUI> popup = Open<DoubleGoldPopupUI>();
  popup->Setting(gold, {popup, [popup] { popup->object->Destroy(); }});
}

}  // namespace

SAMPLE(BattleGameEndUI) {
  // A home win is the player's own win, since the player is at home. The winning run goes from 2
  // to 3 with it.
  ShowEnd({.WinTeam = HomeAway::Home,
           .MyRewardGold = 1320,
           .MyRewardStar = 7,
           .MyRewardTrophy = 40,
           .OtherRewardGold = 30,
           .OtherRewardStar = 5,
           .MyLeagueBonusGold = 120,
           .RewardBox = New<Zez::RewardBox>(Zez::RewardBox{.BasicId = 11}),
           .IsRematchable = true,
           .PreContinuousWinLose = 2,
           .PostContinuousWinLose = 3,
           .RewardEventData = New<Zez::RewardEventData>(Zez::RewardEventData{.Resource = "Event_Gem"})},
          3);
}

SAMPLE(LeagueMatchLost) {
  // The trophies are negative here, as a defeat takes some away. The run before the match is 4 and
  // the one after it is left at its default, so the run is shown as broken off.
  ShowEnd({.WinTeam = HomeAway::Away,
           .MyRewardGold = 30,
           .MyRewardStar = 5,
           .MyRewardTrophy = -12,
           .OtherRewardGold = 100,
           .OtherRewardStar = 7,
           .PreContinuousWinLose = 4},
          1);
}

SAMPLE(LeagueMatchTied) {
  // With no winner, both sides get the same gold and stars, no trophies are given, and the run
  // stays at 3 before and after.
  ShowEnd({.WinTeam = HomeAway::None,
           .MyRewardGold = 30,
           .MyRewardStar = 6,
           .OtherRewardGold = 30,
           .OtherRewardStar = 6,
           .IsRematchable = true,
           .PreContinuousWinLose = 3,
           .PostContinuousWinLose = 3},
          1);
}

SAMPLE(LeagueTicketWon) {
  ShowEnd({.WinTeam = HomeAway::Home,
           .MyRewardGold = 100,
           .MyRewardStar = 7,
           .MyRewardTrophy = 40,
           .EarnedQuickDeliveryTicket = New<Zez::Item>(Zez::ItemType::QuickDeliveryTicket, 0, 1)},
          6);
  // Has to follow ShowEnd, which starts the lobby and so loads the account. The end screen is
  // already open by now, so this reaches only what reads the day later.
  UserData::Instance()->rewardBoxesData->info->QuickDeliveryEarnedDay = 1;
}

SAMPLE(BattleGameEndClubUI) {
  Stage::StartInLobby();
  Stage::EndClubMatch(
      {.WinTeam = HomeAway::Home,
       .MyClubRank = 12,
       .ClubPoint = 3,
       .Rewards = {New<Zez::Item>(Zez::ItemType::Gold, 0, 600), New<Zez::Item>(Zez::ItemType::Gem, 0, 5)}});
}

SAMPLE(ClubMatchGivenUp) {
  Stage::StartInLobby();
  // Nobody is the winner here, and the club points and rewards stay at their defaults.
  Stage::EndClubMatch({.IsAllLose = true, .IsUnearnedWin = true, .WinTeam = HomeAway::None});
}

// Gives the same gain to the deck's pitchers and to its nine hitters, and works out the answer
// that a server would send from each card's present XP. The account itself is not changed.
SAMPLE(GameEndPlayerXpEffect) {
  Stage::StartInLobby();
  constexpr int Gain = 160;
  ZezGame::DoubleGoldCheckRes answer;
  const UserTeamData& team = *UserData::Instance()->team;
  std::vector<int> lineUp = team.GetCurrentDeck()->Pitchers();
  // Walks nine defence positions by number from the catcher on, so it depends on their values
  // following one another without a gap.
  for (int i = 0; i < 9; ++i)
    lineUp.push_back(team.CurrentHitterDefence(DefencePosition(+DefencePosition::C + i))->basicId);
  for (const int id : lineUp) {
    const UserPlayerData& card = *team.GetPlayerData(id);
    // The answer holds what is left in the bar and the new card count. With a bar of 100 and 50 XP
    // before, the 160 gained make 210: the bar shows 10, and the count goes up by 2. The bar's
    // size is a divisor, so it must not be zero.
    const int bar = Tables().playerXpTable.GetMaxXP(+card.rarity), xp = card.xp + Gain;
    answer.PlayerXps.Add(New<Zez::PlayerXp>(Zez::PlayerXp{id, xp % bar, card.count + xp / bar, Gain}));
  }
  Open<GameEndPlayerXpEffect>()->Setting(answer, {});
}

SAMPLE(DoubleGoldPopupUI) {
  Stage::StartInLobby();
  ZezGame::DoubleGoldCheckRes gold;
  gold.WinGold = 110;
  ShowGold(gold);
}

SAMPLE(DoubleGoldWithExtras) {
  Stage::StartInLobby();
  // Set after the lobby has loaded the account and before the popup opens.
  UserData::Instance()->LeagueGrade = Zez::LeagueGrade::Gold2;
  ZezGame::DoubleGoldCheckRes gold;
  gold.WinGold = 1240;
  gold.DefeatGold = 180;
  gold.HotTimeAddGem = 2;
  gold.SuperPassItem = New<Zez::Item>(Zez::ItemType::Gold, 0, 250);
  gold.QuickDeliveryItem = New<Zez::Item>(Zez::ItemType::QuickDeliveryTicket, 0, 1);
  ShowGold(gold);
}

SAMPLE(ClassPromoteUI) { ShowPromotionTo(2); }
SAMPLE(ClassPromoteWorldLeague) { ShowPromotionTo(8); }
