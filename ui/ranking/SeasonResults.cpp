/*
 * Opens the screens that report an ended ranking period or a better league rank, and fills them
 * from the shared RankingNews data. Each SeasonNews function tests its condition, opens a screen
 * and calls SetResult or SetPop on it; the three for ended periods then lower IsEnded on the
 * record they showed. SeasonResultUI gives the screens their reward icons and a back button that
 * waits for the animation. RewardSet and ChangeRankCall are events that complete later what
 * SetResult and SetPop prepared.
 */
#include "ui/ranking/SeasonResults.h"

#include "app/common/Emblems.h"
#include "core/AudioManager.h"
#include "core/CountriesFlags.h"
#include "core/ui/Open.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/PhotoUI.h"

namespace {

// Needs rankingInfo to exist already. The screens read through this reference and SeasonNews
// writes through it, so both work on the same records.
UserRankingData& RankingNews() { return *UserData::Instance()->rankingInfo; }

// Pauses the music without resuming it: the OnDestroy of both calling screens does that, so a new
// caller needs the same counterpart.
void BeginSeasonShow() {
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_GlobalRank_Result");
  AudioManager::Instance()->PauseBGM();
}

}  // namespace

SCREEN(SeasonResultUI, Screen, WIDGETS(animator) OPTIONAL(lb_currentRank, grid) EVENTS(OnClickBack))
SCREEN(MyLeagueResultUI, SeasonResultUI,
  WIDGETS(changeObjs, changeNotices, tx_beforeLeague, tx_currentLeague, lb_currentLeague, rewardObj)
  EVENTS(RewardSet))
SCREEN(GlobalRankResultUI, SeasonResultUI, WIDGETS(tx_RankIcon, rewardParent))
SCREEN(NationRankResultUI, SeasonResultUI, WIDGETS(photoUI, lb_Nation, rewardParent))
SCREEN(MyLeagueRankUp, SeasonResultUI,
  WIDGETS(lb_Before, lb_Current, lb_Rank, lb_RankPoint, lb_Nick, leagueName, photoUI, medalObjs, leagueIcon)
  EVENTS(ChangeRankCall))
SCREEN_PATH(MyLeagueResultUI, "UI/Prefabs/ranking/MyLeaguePromote")
SCREEN_PATH(GlobalRankResultUI, "UI/Prefabs/ranking/GlobalLeaguePromote")
SCREEN_PATH(NationRankResultUI, "UI/Prefabs/ranking/NationalRankResult")
SCREEN_PATH(MyLeagueRankUp, "UI/Prefabs/ranking/RankingUp")

bool SeasonResultUI::ShowRewards(const List<Ref<Zez::Item>>& rewards) {
  // Icons are added to whatever the grid holds, so a second call on the same screen would show
  // them twice. The grid is an optional widget, but a screen that calls this must have one.
  for (const auto& item : rewards) CommonItemUI::CreateItemUI(grid->object)->SetItem(*item);
  grid->Reposition();
  return !rewards.empty();
}

void SeasonResultUI::OnClickBack() {
  // A tap at 0.5 of the animation does nothing, one at 0.995 closes the screen.
  constexpr float NearlyOver = 0.99f;
  if (animator->NormalizedTime() > NearlyOver) object->Destroy();
}

void MyLeagueResultUI::SetResult() {
  const ZezGame::MyLeagueEndCheckRes& end = *RankingNews().MyLeagueEndData;
  // Grades compare by value and a larger one is better: from 3 to 4 is UP, from 4 to 3 is DOWN.
  const auto change = end.ResultGrade > end.PreviousGrade   ? E_CHANGETYPE::UP
                      : end.ResultGrade < end.PreviousGrade ? E_CHANGETYPE::DOWN
                                                            : E_CHANGETYPE::NONE;
  // Both tables follow the order NONE, UP, DOWN, as do changeObjs and changeNotices, so a
  // reordered enum means changing all of them. UP, for example, picks Advancement and Promote.
  constexpr const char* sounds[] = {"Nochange", "Advancement", "Degradation"};
  constexpr const char* states[] = {"Stay", "Promote", "Demolition"};
  AudioManager::Instance()->PlaySFX(std::string("Sound/FX/Effect_Ranking_") + sounds[+change]);
  for (int i = 0; i < +E_CHANGETYPE::MAX; ++i) {
    changeObjs[i]->SetActive(i == +change);
    changeNotices[i]->SetActive(i == +change);
  }
  const auto& grades = Tables().myLeagueGradeTable;
  const auto before = grades.GetLeagueGradeData(+end.PreviousGrade), now = grades.GetLeagueGradeData(+end.ResultGrade);
  // A previous grade without a table row switches its emblem off, so no stale picture is shown.
  tx_beforeLeague->SetEnabled(bool(before));
  if (before) tx_beforeLeague->picture = Common::GetGradeEmblem(before);
  // The rank label is set in here too, so without a row for the new grade it keeps its earlier
  // text along with the emblem and name.
  if (now) {
    tx_currentLeague->picture = Common::GetGradeEmblem(now);
    lb_currentLeague->text = TextOf(now->GradeNameId);
    lb_currentRank->text = SysMessageTableHelper::GetRanking(end.ResultRank);
  }
  // Hidden before the animation starts; RewardSet brings it back only if there is something to
  // show.
  rewardObj->Hide();
  animator->Play(states[+change]);
}

void MyLeagueResultUI::RewardSet() { rewardObj->SetActive(ShowRewards(RankingNews().MyLeagueEndData->Rewards)); }

void GlobalRankResultUI::SetResult() {
  const int rank = RankingNews().GlobalRankEndData->ResultRank;
  // A rank of 0 or below is not looked up. Like a rank without a row, it ends with the
  // Thu_Emblem_Global0 picture.
  const auto row = rank > 0 ? Tables().globalRankingTable.FindData(rank) : nullptr;
  tx_RankIcon->Load("Texture/GlobalEmblem/" + (row ? std::string(row->GlobalEmblemResource) : "Thu_Emblem_Global0"));
  lb_currentRank->text = SysMessageTableHelper::GetRanking(rank);
  const auto band = RankingNews().GetGlobalReward(rank);
  // The reward panel is hidden both when no band matches the rank and when the band's list is
  // empty; in the first case ShowRewards does not run at all.
  rewardParent->SetActive(band && ShowRewards(band->Rewards));
  BeginSeasonShow();
}

void GlobalRankResultUI::OnDestroy() { AudioManager::Instance()->ResumeBGM(); }

void NationRankResultUI::SetResult() {
  const std::string country = UserData::Instance()->Country;
  const int rank = RankingNews().NationRankEndData->ResultRank;
  lb_Nation->text = CountriesFlags::countryCodes_NamesMapping().Find(country);
  photoUI->SetFlag(country);
  lb_currentRank->text = SysMessageTableHelper::GetRanking(rank);
  const auto band = RankingNews().GetNationReward(rank);
  rewardParent->SetActive(band && ShowRewards(band->Rewards));
  BeginSeasonShow();
}

void NationRankResultUI::OnDestroy() { AudioManager::Instance()->ResumeBGM(); }

void MyLeagueRankUp::SetPop(const Ref<Zez::MyLeagueRankInfo>& before, const Ref<Zez::MyLeagueRankInfo>& current) {
  const UserData& user = *UserData::Instance();
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_RankUp");
  // Kept for ChangeRankCall, which runs after this method has returned.
  currentRank = current;
  // Both labels start from the old rank, but only lb_Rank moves on to the new one in
  // ChangeRankCall.
  lb_Before->text = lb_Rank->text = SysMessageTableHelper::GetRanking(before->Rank);
  lb_Current->text = SysMessageTableHelper::GetRanking(current->Rank);
  lb_RankPoint->text = ToText(before->RankPoint);
  lb_Nick->text = user.NickName;
  photoUI->Setting(user.PhotoUrl, user.Country, RankingNews().IsNationPlayer());

  // There are three medals, so rank 2 shows medalObjs[1], hides the other two and plays
  // RankUpMedal. Rank 4 skips the loop and plays RankUp.
  const bool hasMedal = current->Rank <= std::ssize(medalObjs);
  for (int place = 1; hasMedal && place <= std::ssize(medalObjs); ++place) {
    medalObjs[place - 1]->SetActive(place == current->Rank);
  }
  animator->Play(hasMedal ? "RankUpMedal" : "RankUp");
  const auto& grades = Tables().myLeagueGradeTable;
  const auto grade = grades.GetLeagueGradeData(+RankingNews().MyLeagueBeforeData->Channel->LeagueGrade);
  leagueIcon->picture = Common::GetGradeEmblem(grade);
  leagueName->text = TextOf(grade->GradeNameId);
}

void MyLeagueRankUp::ChangeRankCall() {
  lb_Rank->text = SysMessageTableHelper::GetRanking(currentRank->Rank);
  lb_RankPoint->text = ToText(currentRank->RankPoint);
}

void SeasonNews::TellWeek() {
  if (!RankingNews().IsExistMyLeagueReward()) return;
  Open<MyLeagueResultUI>()->SetResult();
  // Only the flag is lowered. The record itself has to stay, since RewardSet reads its Rewards
  // later.
  RankingNews().MyLeagueEndData->IsEnded = false;
}

void SeasonNews::TellSeason() {
  if (!RankingNews().IsExistGlobalReward()) return;
  Open<GlobalRankResultUI>()->SetResult();
  RankingNews().GlobalRankEndData->IsEnded = false;
}

void SeasonNews::TellNations() {
  if (!RankingNews().IsExistNationReward()) return;
  Open<NationRankResultUI>()->SetResult();
  RankingNews().NationRankEndData->IsEnded = false;
}

void SeasonNews::TellRankUp() {
  // Rests on the rank comparison alone and, unlike the three functions above, marks nothing as
  // told.
  if (RankingNews().GetMyRankChangeType() != UserRankingData::E_RANKCHANGE::UP) return;
  Open<MyLeagueRankUp>()->SetPop(RankingNews().MyLeagueBeforeData->MyRank, RankingNews().MyLeagueRankData->MyRank);
}
