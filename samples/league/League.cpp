// The league's page, for a newcomer and for a veteran with everything going on, and its popups.
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/league/RankingMessages.h"
#include "samples/Stage.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/ConsumableTables.h"
#include "tables/match/StadiumTables.h"
#include "ui/league/BuffItemPopUpUI.h"
#include "ui/league/ConsumableItemBuyConfirmUI.h"
#include "ui/league/ConsumableItemBuyPopupUI.h"
#include "ui/league/ConsumableItemExplanationUI.h"
#include "ui/league/StadiumInfoPopupUI.h"

namespace {

void RankHigh(UserRankingData& rankings) {
  rankings.MyLeagueRankData->MyRank = New<Zez::MyLeagueRankInfo>(Zez::MyLeagueRankInfo{.Rank = 2});
  rankings.MyLeagueRankData->PromoteType = Zez::PromoteType::Promote;
  rankings.GlobalRankData->MyRank = 348;
  rankings.GlobalRankData->MyRanks = {New<Zez::GlobalRankInfo>(Zez::GlobalRankInfo{.Rank = 348})};
  rankings.NationRankData->MyRank = 11;
}

void HoldASale(UserConsumableData& consumables) {
  consumables.currentEventRemainTime = New<RemainTime>(TimeSpan::FromHours(30));
  consumables.infos[0]->EventBadge = true;
  consumables.infos[0]->GoodsInfos[1]->PriceValue = 240;
  consumables.slots[2]->unlimitedRemainTime->SetTime(TimeSpan::FromMinutes(24));
}

UserData& StartAsAVeteran() {
  Stage::StartInLobby();
  UserData& user = *UserData::Instance();
  user.record->Data->Win = 40;
  user.SetTrophy(1562, 1562, true);
  user.ClassId = user.BestClassId = 8;
  for (int i = 0; i < 7; ++i) user.userStadiumRewards[i]->CurrentCount = (i * 4 + 3) % 12;
  user.rewardBoxesData->rewardEvent = {
      New<Zez::RewardEventData>(Zez::RewardEventData{.RemainValue = 3,
                                                     .Resource = "Event_Gold",
                                                     .InfoId = +SysMessageType::Event_RewardFestBoxInfo_Booster,
                                                     .BallCount = 2}),
      New<RemainTime>(TimeSpan::FromMinutes(95))};
  RankHigh(*user.rankingInfo);
  HoldASale(*user.consumableData);
  return user;
}

void TurnToTheLeague() { LobbyController::Instance()->ChangePage(LobbyController::Page::Crestmark); }

}  // namespace

SAMPLE(LeagueHelp) {
  Stage::StartInLobby(Stage::Account::New);
  TurnToTheLeague();
}

SAMPLE(LobbyCrestmarkUI) {
  Stage::StartInLobby(Stage::Account::New);
  UserData::Instance()->record->Data->Lose = 1;
  TurnToTheLeague();
}

SAMPLE(BusyLeague) {
  StartAsAVeteran();
  TurnToTheLeague();
}

SAMPLE(LeagueStepInfoPopupUI) {
  StartAsAVeteran();
  Open({.path = "UI/Prefabs/league/LeagueStepInfoPopupUI"});
}

SAMPLE(StadiumInfoPopupUI) {
  const int home = StartAsAVeteran().HomeBasicStadiumID;
  Open<StadiumInfoPopupUI>()->Setting(*Tables().stadiumBasicTable.GetDataFromBasicID(home));
}

SAMPLE(BuffItemPopUpUI) {
  Stage::Start();
  Open<BuffItemPopUpUI>();
}

SAMPLE(ConsumableItemBuyPopupUI) {
  const auto onSale = StartAsAVeteran().consumableData->slots[0];
  Open<ConsumableItemBuyPopupUI>()->Setting(onSale);
}

SAMPLE(UnlimitedConsumable) {
  const auto unlimited = StartAsAVeteran().consumableData->slots[2];
  Open<ConsumableItemBuyPopupUI>()->Setting(unlimited);
}

SAMPLE(ConsumableItemBuyConfirmUI) {
  const auto sale = StartAsAVeteran().consumableData->infos[0];
  Open<ConsumableItemBuyConfirmUI>()->Setting(sale, 1);
}

SAMPLE(ConsumableItemExplanationUI) {
  Stage::Start();
  Open<ConsumableItemExplanationUI>()->Setting(*Tables().consumableItemBasicTable.Get(1));
}

SAMPLE(PitcherRecoverPop) {
  Stage::StartInLobby();
  UserData::Instance()->team->GetCurrentStartPitcher()->pitchAbleCount = 8;
  Common::GamePlayAbleCheck();
}
