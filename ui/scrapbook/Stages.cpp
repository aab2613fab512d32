/*
 * Holds what the scrapbook's screens share: reading a stage's missions and stars, showing rewards
 * and the first batter, and the way into and out of a match. A start goes from RequestPomGameStart
 * to the server; its answer first updates the tickets, then StartGame stores the stage, prepares
 * the mode's data and changes the state. The stage's players must be in the scrapbook by then.
 */
#include "ui/scrapbook/Stages.h"

#include "app/global/GameMusic.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "engine/base/Format.h"
#include "engine/device/phone/Reports.h"
#include "engine/widgets/Label.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/modes/POMModeRule.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/PomMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/CommonItemUI.h"

using QuintaroTable::StageMode;

UserPieceOfMemoryData& Scrapbook() { return *UserData::Instance()->pieceOfMemoryData; }

std::string StageMission::Text() const { return UserPieceOfMemoryData::GetMissionString(type, value); }

// The place in this array is also the index into a result's Stars and into the screens' widgets,
// so the order must not change.
std::array<StageMission, 3> MissionsOf(const StageMode& stage) {
  return {{{stage.Mission1, stage.Mission1Value, stage.RewardId1Star},
           {stage.Mission2, stage.Mission2Value, stage.RewardId2Star},
           {stage.Mission3, stage.Mission3Value, stage.RewardId3Star}}};
}

int CountStars(const Ref<ZezGame::PomStage>& result) {
  return result ? static_cast<int>(std::ranges::count(result->Stars, true)) : 0;
}

void ShowStars(const std::array<Ref<SceneObject>, 3>& stars, int count) {
  // Lights from the first on, whichever missions were met: a result of true, false, true counts 2
  // and lights the first two.
  for (int i = 0; i < std::ssize(stars); ++i) stars[i]->SetActive(i < count);
}

void ShowStarReward(const Ref<CommonItemUI>& item, const Ref<Label>& count, int rewardId) {
  const Ref<Zez::PomStarReward> reward = Scrapbook().GetRewardData(rewardId);
  item->SetItem(reward->ItemType, reward->BasicId);
  item->SetItemCountEnable(false);
  count->text = Format("x{0}", reward->Count);
}

Ref<UserPlayerData> FirstBatterOf(const StageMode& stage) {
  // The order counts from 1 and the team from 0: batter 4 is at index 3.
  return UserData::Instance()->team->GetHitterData(stage.BatterOrder - 1);
}

void ShowFirstBatter(const Ref<UIModelView>& view, const StageMode& stage) {
  view->ModelSet(FirstBatterOf(stage), UserData::Instance()->EquippedUniformID,
                 stage.UserRole == E_ROLE::FIRSTATTACK ? Zez::HomeAway::Away : Zez::HomeAway::Home);
}

// The way into a match.

namespace {

void ReportStageStart(const StageMode& stage) {
  const std::string level = ToText(SysMessageType(UserData::Instance()->Class()->ClassNumberId));
  // The index counts from 0, the report from 1: the first stage of chapter 2 becomes 2-1.
  const std::string chapter =
      Format("{0}-{1}", stage.StageModeBasicId, UserPieceOfMemoryData::IndexInChapter(stage.StageModeId) + 1);
  Phone::Reports::Attribution("af_challenge_memory", {{"af_class", level}, {"af_chapter", chapter}});
  Phone::Reports::Analytics("fi_challenge_memory", {{"fi_class", level}, {"fi_chapter", chapter}});
}

// The wait for the next ticket begins when the first is spent, and the lobby asks how long it is.
void TakeTicketCount(int count) {
  UserPieceOfMemoryData& scrapbook = Scrapbook();
  // Compares the old count, so it must precede the assignment. Going from 5 of 5 to 4 resets the
  // wait; from 4 to 3 the running one goes on.
  if (scrapbook.ticketCount >= scrapbook.ticketMax) scrapbook.RemainTime->SetTime(TimeSpan::Zero());
  scrapbook.ticketCount = count;
}

void StartGame(const Row<StageMode>& stage) {
  const bool isAgain = bool(InGameController::Instance());
  if (isAgain) InGame().StopAll();  // While it fades, the old match must not play on with the new one's score.
  Scrapbook().selectedStage = stage;
  POMModeRule::POMModeDataSetting(POMTeamData::Of(stage, Scrapbook().stagePlayers[stage->StageModeId]));
  ControllerManager::Instance()->ChangeState(GameState::InGame, isAgain);
  GameMusic::PlayMatchBgm();
  // A retry from within a match isn't reported as a start.
  if (!isAgain) ReportStageStart(*stage);
}

}  // namespace

void RequestPomGameStart(const Row<StageMode>& stage) {
  const auto message = New<ZezGame::PomGameStartReq>();
  message->PomId = stage->StageModeId;
  // The answer is bound to no screen and the lambda holds its own row, so it doesn't depend on the
  // popup that asked.
  Quintaro2WebClient::Request(message, true, {Nobody, [stage](Ref<ZezGame::PomGameStartRes> answer) {
                                                TakeTicketCount(answer->TicketCount);
                                                StartGame(stage);
                                              }});
}

void ReturnToChapter() {
  *LobbyController::startingPage = LobbyController::Page::PieceOfMemoryChapter;
  // The starting page is set first so that the lobby opens on the chapter, which is still the
  // selected one.
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}
