/*
 * Adds the league's stakes to the common search screen. SetMatching starts the search with the
 * player's own team and then shows the player's streak, the class's gold, the reward event and the
 * survival event. The opponent is known only once a match has been taken, so that side's streak
 * waits for MatchComplete.
 */
#include "ui/pairing/BattleMatchUI.h"

#include "app/common/Emblems.h"
#include "app/global/ProgressReports.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"
#include "ui/pairing/BattleMatchRewardMoney.h"
#include "ui/pairing/BattleMatchUser.h"
#include "ui/pairing/SuperSurvivalWinningUI.h"

namespace {

constexpr std::array KeysOfFirstGames{"game_1ststart", "game_2ndstart", "game_3rdstart", "game_4thstart"};

// The same number goes in as before and current, so no run appears as just broken: 3 shows a run
// of 3, while 1, 0 or a missing record hides the mark.
void ShowStreakOf(const Ref<UserRecordData>& record, BattleMatchUser& card) {
  const int streak = record ? record->Data->ContinuousWinLose : 0;
  card.SetWinningStreak(streak, streak);
}

}  // namespace

SCREEN(BattleMatchUI, MatchSearchUI,
  WIDGETS(rewardMoney, classEmblem, rewardEvent, rewardEventIcon, superSurvivalMatchWinningUI))
SCREEN_PATH(BattleMatchUI, "UI/Prefabs/pairing/BattleMatchUI")

BattleMatchUI::BattleMatchUI() : MatchSearchUI(E_PVPMODE::CRESTMARK) {}

void BattleMatchUI::SetMatching() {
  const Ref<UserData> user = UserData::Instance();
  StartSearch(BattleTeamData::Of(*user));
  ShowStreakOf(user->record, *matchUser[0]);
  ShowStakes();
}

void BattleMatchUI::ShowStakes() {
  const QuintaroTable::Class& userClass = *UserData::Instance()->Class();
  classEmblem->picture = Common::GetClassEmblem(userClass);
  rewardMoney->Init(userClass.WinGold, TextOf(SysMessageType::Crestmak_WinGold));
  ShowRewardEvent();
  EnterSurvival();
}

void BattleMatchUI::ShowRewardEvent() {
  const Ref<UserRewardBoxesData> boxes = UserData::Instance()->rewardBoxesData;
  // Both the boxes and the event may be missing; the icon is loaded only when there is an event.
  const Ref<Zez::RewardEventData> event = boxes ? boxes->rewardEvent.GetData() : nullptr;
  rewardEvent->SetActive(bool(event));
  if (event) rewardEventIcon->Load("Texture/Event/" + event->Resource);
}

void BattleMatchUI::EnterSurvival() {
  const Ref<SuperSurvivalData> survival = UserData::Instance()->superSurvivalData;
  // The match counts only while the event runs and its info is there without a broken run.
  const bool counts = survival && survival->IsEvent() && survival->Info && !survival->Info->WinningBreak;
  // Written in either case, so a true left by an earlier search does not carry over to this one.
  UserData::SuperSurvivalPlaying.Set(counts);
  superSurvivalMatchWinningUI->object->Hide();
  if (counts) superSurvivalMatchWinningUI->Setting();
}

void BattleMatchUI::MatchComplete(bool rematch) {
  MatchSearchUI::MatchComplete(rematch);
  ShowStreakOf(Game().GetOpponentTeam()->record, *matchUser[1]);
  const auto games = static_cast<size_t>(UserData::Instance()->record->GameCount());
  // The count of games picks the key: 0 reports the first, 3 the fourth, and from 4 on nothing is
  // sent. A negative count would turn into a huge unsigned one and be left out as well.
  if (games < KeysOfFirstGames.size()) ProgressReports::RequestKeyCount(KeysOfFirstGames[games]);
}
