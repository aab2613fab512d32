/*
 * Presents the outcome of a finished season: the rows of the table, the team's words and its main
 * character, with effects for a title. Setting finds the team's own rank while it fills the rows,
 * and that rank then decides the effects, the speech and the achievement for a title. A tap closes
 * the screen and hands the same answer on to WorldLeagueAwardEffectUI.
 */
#include "ui/worldleague/WorldLeagueResultUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/progress/UserAchievementsData.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeagueAwardEffectUI.h"
#include "ui/worldleague/WorldLeagueTeamResultItemUI.h"

namespace {

// The lowest place that still gets the speech with the rank in it.
constexpr int LastGoodRank = 4;

}  // namespace

SCREEN(WorldLeagueResultUI, Screen,
  WIDGETS(items, speech, ChampEffect, ChampTrailEffect, modelView)
  EVENTS(OnClickTab))
SCREEN_PATH(WorldLeagueResultUI, "UI/Prefabs/worldleague/WorldLeagueResult")

void WorldLeagueResultUI::OnCreate() {
  AudioManager::Instance()->PlaySFX("Sound/FX/SFX_WorldLeague_Result");
  AudioManager::Instance()->PlayBGM("Sound/BGM/KX_BGM_11", 1, AudioManager::BGMType::Main,
                                    AudioManager::FadeType::MuteAndPlay, true);
}

void WorldLeagueResultUI::Setting(const Ref<ZezGame::WorldLeagueCompleteRes>& answer) {
  res = answer;
  // Stays 0 if no shown row is the player's team; then there are no champion effects and no
  // achievement for a title.
  int ourRank = 0;
  for (int i = 0; i < std::ssize(items); ++i) {
    const bool isUsed = i < res->WorldLeagueTeamResults.Count();
    items[i]->object->SetActive(isUsed);
    if (!isUsed) continue;
    const Zez::WorldLeagueTeamResult& result = *res->WorldLeagueTeamResults[i];
    const bool isOurs = result.TeamId == res->WorldLeagueTeamId;
    if (isOurs) ourRank = result.Rank;
    items[i]->Setting(result, isOurs);
  }
  ChampEffect->SetActive(ourRank == 1);
  ChampTrailEffect->SetActive(ourRank == 1);
  SetSpeech(ourRank);
  CountDeeds(ourRank);
  SetCharacter(res->WorldLeagueTeamId);
}

// The texts are named for other occasions than they are used for.
void WorldLeagueResultUI::SetSpeech(int rank) {
  using enum SysMessageType;
  // Rank 1 takes the first text, ranks from 5 on the second, and 2 to 4 the third with the number
  // filled in.
  speech->text = rank == 1             ? TextOf(WorldLeague_Team_NotChampion_01)
                 : rank > LastGoodRank ? TextOf(WorldLeague_Team_Under5_01)
                                       : Format(TextOf(WorldLeague_Team_Champion_01), rank);
}

// Adds progress on each call, so Setting must run once for a result or its deeds count twice. A
// title counts once, and each award of the player's own cards counts towards the achievement for
// its type.
void WorldLeagueResultUI::CountDeeds(int rank) const {
  UserAchievementsData& achievements = *UserData::Instance()->userAchievements;
  if (rank == 1) achievements.AddProgress(Zez::AchievementType::WorldLeagueChapionShip, 1);
  for (const auto& award : res->AwardPlayers) {
    if (Abroad::IsOwn(*Abroad::League(), *award)) {
      achievements.AddProgress(WorldLeagueEx::DeedOfWinning(award->Type), 1);
    }
  }
}

void WorldLeagueResultUI::SetCharacter(int teamId) {
  const auto& teams = Abroad::League()->teams;
  const auto team = std::ranges::find_if(teams, [=](const auto& one) { return one->info->TeamId == teamId; });
  // If the league does not list the team, the model is left as it was.
  if (team == teams.end()) return;
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet((*team)->GetMainChar(), Abroad::TeamRow(teamId)->UniformBasicId);
  modelView->GetCharacterManager()->SetAnimatorLayer("");
  modelView->GetCharacterManager()->SetLobbyAni("WorldLeagueResult");
}

void WorldLeagueResultUI::OnClickTab() {
  object->Destroy();  // First, or a result that cannot be shown would leave no way on.
  Open<WorldLeagueAwardEffectUI>({.back = BackKeyAction::OnlyBackDestroy})->Setting(res);
  AudioManager::Instance()->PlayUIConfirmClk();
}
