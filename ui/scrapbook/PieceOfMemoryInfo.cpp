/*
 * Fills the page from the selected chapter's table rows and the scrapbook's progress, then plays
 * what the last match changed. UpdateUI does this at each show and after a claimed reward; it sets
 * the cards and rewards first and then restarts the animation coroutine over them. A click on a
 * card leads to the stage's popup, and a click on a reward to a server request whose answer marks
 * it taken.
 */
#include "ui/scrapbook/PieceOfMemoryInfo.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Tweens.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "protocol/modes/PomMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "ui/common/CommonItemUI.h"
#include "ui/scrapbook/POMLastStageUI.h"
#include "ui/scrapbook/PieceOfMemoryInfoPop.h"
#include "ui/scrapbook/Stages.h"

namespace {

constexpr std::array StarsForReward{UserPieceOfMemoryData::RewardStar1, UserPieceOfMemoryData::RewardStar2,
                                    UserPieceOfMemoryData::RewardStar3};

bool IsInShownChapter(const Row<QuintaroTable::StageMode>& stage) {
  return stage && stage->StageModeBasicId == Scrapbook().selectedChapterId;
}

}  // namespace

SCREEN(PieceOfMemoryInfo, LobbyBaseUI,
  WIDGETS(normalStageUI_Arr, lastStageUI, lb_Title, lb_TotalStar, tx_TitleBar, barSlider, starCount_Arr, itemCount_Arr)
  WIDGETS(itemUI_Arr, checkObj_Arr, rewardEff_Arr, rewardTween_Arr, maxEffObj)
  EVENTS(OnClickStarRewardGet, OnClickBack))

void PieceOfMemoryInfo::UpdateUI() {
  const int id = Scrapbook().selectedChapterId;
  const QuintaroTable::StageModeBasic& row = *Tables().stageModeBasicTable[id];
  lb_Title->text = TextOf(row.StageModeChapterName);
  tx_TitleBar->Load(Format("Texture/WorldLeague/TitleBar_WorldLeague{0:D2}", id));

  stageList = Tables().stageModeTable.GetChapterStageList(id);
  const Action<int> clicked{this, &PieceOfMemoryInfo::OnClickStage};
  // The card comes from the stage's id, but the number passed on is the position in stageList,
  // which OnClickStage uses to find the stage again.
  for (int i = 0; i < stageList.Count(); ++i) CardOf(*stageList[i])->Set(*stageList[i], i, clicked);

  const int stars = Scrapbook().GetChapterStarNum(id);
  lb_TotalStar->text = ToText(stars);
  barSlider->SetValue(float(stars) / UserPieceOfMemoryData::RewardStar3);
  const Ref<ZezGame::PomChapter> chapter = Scrapbook().GetChaterData(id);
  const int rewards[] = {row.RewardId7Star, row.RewardId14Star, row.RewardId21Star};
  for (int i = 0; i < std::ssize(rewards); ++i) ShowReward(i, rewards[i], chapter);
  // Follows the effect of the third reward, so the loop above has to run first.
  maxEffObj->SetActive(rewardEff_Arr.back()->IsActive());
  Restart(AniCo, Co_WinLockAni());
}

void PieceOfMemoryInfo::ShowReward(int idx, int rewardId, const Ref<ZezGame::PomChapter>& chapter) {
  // A chapter with no record has nothing taken and nothing ready. With 15 stars and the first
  // reward taken, the first slot shows its check, the second (14) glows and the third (21) shows
  // neither.
  const bool isTaken = chapter && chapter->IsStarRewarded[idx], isReady = chapter && !isTaken && CheckStar(idx);
  starCount_Arr[idx]->text = ToText(StarsForReward[idx]);
  ShowStarReward(itemUI_Arr[idx], itemCount_Arr[idx], rewardId);
  checkObj_Arr[idx]->SetActive(isTaken);
  rewardEff_Arr[idx]->SetActive(isReady);
  rewardTween_Arr[idx]->SetEnabled(isReady);
  // A stopped tween would leave the item at whatever size it had reached.
  if (!isReady) rewardTween_Arr[idx]->object->scale = Vec3::One;
}

bool PieceOfMemoryInfo::CheckStar(int idx) const {
  return Scrapbook().GetChapterStarNum(Scrapbook().selectedChapterId) >= StarsForReward.at(idx);
}

// The last stage has a card of its own; the others go by their place in the chapter, from 0 to 5,
// and at() throws outside that.
Ref<POMNormalStageUI> PieceOfMemoryInfo::CardOf(const QuintaroTable::StageMode& stage) const {
  if (UserPieceOfMemoryData::IsLastStage(stage.StageModeId)) return lastStageUI;
  return normalStageUI_Arr.at(UserPieceOfMemoryData::IndexInChapter(stage.StageModeId));
}

Sequence PieceOfMemoryInfo::Co_WinLockAni() {
  constexpr float BeforeClear = 0.5f, BeforeOpening = 1.5f;
  // Nothing plays while the screen is still faded or loading, where the player would miss it.
  co_await While([] { return !ScreenFadeManager::Instance()->IsFadeEnd() || LoadingManager::Instance()->IsLoading(); });
  const bool hasClear = IsInShownChapter(Scrapbook().firstClearStage);
  if (hasClear) {
    const Ref<POMNormalStageUI> card = CardOf(*Scrapbook().firstClearStage);
    card->DefeatAni();
    co_await Seconds(BeforeClear);
    // Emptied only after the wait, so if UpdateUI restarts the sequence during it, the clear is
    // still played. hasClear keeps the fact for the pause below.
    Scrapbook().firstClearStage = {};
    AudioManager::Instance()->PlaySFX("Sound/FX/Effect_POM_StageClear");
    card->WinAni();
  }
  if (!IsInShownChapter(Scrapbook().openStage)) co_return;
  // Taken out at once, so a later update doesn't play the opening again. A stage of another
  // chapter stays stored until that chapter is shown.
  const auto opened = std::exchange(Scrapbook().openStage, {});
  const Ref<POMNormalStageUI> card = CardOf(*opened);
  card->OpenAniBeforeSet(*opened, UserPieceOfMemoryData::IndexInChapter(opened->StageModeId));
  if (hasClear) co_await Seconds(BeforeOpening);
  card->OpenAni();
}

void PieceOfMemoryInfo::OnClickStage(int idx) {
  AudioManager::Instance()->PlayUINormalClk();
  if (Scrapbook().IsStageUnLocked(stageList[idx]->StageModeId)) Open<PieceOfMemoryInfoPop>()->Set(stageList[idx]);
}

void PieceOfMemoryInfo::OnClickStarRewardGet(int idx) {
  const Ref<ZezGame::PomChapter> chapter = Scrapbook().GetChaterData(Scrapbook().selectedChapterId);
  // The same test as isReady in ShowReward, so a click on a reward that isn't ready sends nothing.
  if (chapter && !chapter->IsStarRewarded[idx] && CheckStar(idx)) RequestPomStarRewardGet(idx);
}

void PieceOfMemoryInfo::RequestPomStarRewardGet(int idx) {
  const auto message = New<ZezGame::PomStarRewardGetReq>();
  message->PomBasicId = Scrapbook().selectedChapterId;
  message->Index = idx;
  Quintaro2WebClient::Request(message, true, {this, &PieceOfMemoryInfo::RcvPomStarRewardGet});
}

void PieceOfMemoryInfo::RcvPomStarRewardGet(Ref<ZezGame::PomStarRewardGetReq> request,
                                            Ref<ZezGame::PomStarRewardGetRes> answer) {
  UserData::Instance()->RewardGet(answer->Reward, true, object);
  // Uses the ids of the request, not the current selection, and comes before UpdateUI, which reads
  // this flag.
  Scrapbook().GetChaterData(request->PomBasicId)->IsStarRewarded[request->Index] = true;
  Common::CreateGetMailItemUI(answer->Reward);
  UpdateUI();
}

void PieceOfMemoryInfo::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}
