/*
 * Keeps the stage records by chapter and makes a new one from a match. SetData replaces
 * everything, SetTicket only the tickets, SetStageData one stage; stars and unlocks are worked out
 * from pomInfo at each call. During a match the reports fill pomInGame, from which POMEndDataSet
 * builds the result for selectedStage. That result enters pomInfo only through SetStageData.
 */
#include "model/progress/UserPieceOfMemoryData.h"

#include "engine/base/Format.h"
#include "model/match/GameManager.h"
#include "protocol/modes/PomMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"

namespace {

constexpr size_t StarsOfAStage = 3;

bool IsStageMatch() { return GameManager::Instance()->GameMode == GameMode::Pom; }

// The last stage always comes at the end, whatever the order of the normal ones. GetNextStageId
// relies on this.
std::vector<Ref<ZezGame::PomStage>> StagesOf(const ZezGame::PomChapter& chapter) {
  std::vector<Ref<ZezGame::PomStage>> stages(chapter.NormalStages.begin(), chapter.NormalStages.end());
  if (chapter.LastStage) stages.push_back(chapter.LastStage);
  return stages;
}

int StarsOf(const std::vector<Ref<ZezGame::PomStage>>& stages) {
  int stars = 0;
  for (const auto& stage : stages) stars += static_cast<int>(std::ranges::count(stage->Stars, true));
  return stars;
}

}  // namespace

// An empty answer stands in until SetData, so that the lookups find no chapters rather than a null
// pomInfo.
UserPieceOfMemoryData::UserPieceOfMemoryData() : pomInfo(New<ZezGame::PomInfoGetRes>()) {}

void UserPieceOfMemoryData::SetData(const Ref<ZezGame::PomInfoGetRes>& answer) {
  pomInfo = answer;
  ticketCount = answer->TicketCount;
  ticketMax = answer->TicketMax;
  RemainTime->SetTime(answer->RemainTime);
}

void UserPieceOfMemoryData::SetTicket(const ZezGame::PomTicketInfoGetRes& answer) {
  ticketCount = answer.TicketCount;
  ticketMax = answer.TicketMax;
  RemainTime->SetTime(answer.RemainTime);
}

void UserPieceOfMemoryData::SetStageData(const Ref<ZezGame::PomStage>& stage) {
  const int chapterId = Tables().stageModeTable[stage->PomId]->StageModeBasicId;
  // The first result in a chapter finds no record of it. One is added with no star reward taken,
  // because the line after this block dereferences it.
  if (!GetChaterData(chapterId)) {
    pomInfo->Chapters.Add(New<ZezGame::PomChapter>(
        ZezGame::PomChapter{.PomBasicId = chapterId, .IsStarRewarded = {false, false, false}}));
  }
  ZezGame::PomChapter& chapter = *GetChaterData(chapterId);
  // Ids 7, 14 and so on close a chapter and have a record type of their own. POMEndDataSet picks
  // the type by the same test, so the two must stay in step.
  if (IsLastStage(stage->PomId)) {
    chapter.LastStage = stage.As<ZezGame::PomLastStage>();
    return;
  }
  // The old record goes first, or the stage's stars would be counted twice. A stage played again
  // therefore moves to the end of the list.
  chapter.NormalStages.RemoveIf([&](const auto& old) { return old->PomId == stage->PomId; });
  chapter.NormalStages.Add(stage.As<ZezGame::PomNormalStage>());
}

// The way so far.

std::vector<Ref<ZezGame::PomStage>> UserPieceOfMemoryData::AllStages() const {
  std::vector<Ref<ZezGame::PomStage>> stages;
  for (const auto& chapter : pomInfo->Chapters) std::ranges::copy(StagesOf(*chapter), std::back_inserter(stages));
  return stages;
}

Ref<ZezGame::PomChapter> UserPieceOfMemoryData::GetChaterData(int basicID) const {
  return pomInfo->Chapters.Find([basicID](const auto& chapter) { return chapter->PomBasicId == basicID; });
}

Ref<ZezGame::PomStage> UserPieceOfMemoryData::GetStageData(int id) const {
  for (const auto& stage : AllStages()) {
    if (stage->PomId == id) return stage;
  }
  return {};
}

Ref<Zez::PomStarReward> UserPieceOfMemoryData::GetRewardData(int rewardId) const {
  return pomInfo->StarRewards.Find([rewardId](const auto& reward) { return reward->StageModeRewardId == rewardId; });
}

int UserPieceOfMemoryData::GetChapterStarNum(int basicID) const {
  const auto chapter = GetChaterData(basicID);
  return chapter ? StarsOf(StagesOf(*chapter)) : 0;
}

int UserPieceOfMemoryData::GetCurrentAllStar() const { return StarsOf(AllStages()); }

bool UserPieceOfMemoryData::IsStageClear(int id) const {
  const auto stage = GetStageData(id);
  return stage && stage->Stars[0];
}

int UserPieceOfMemoryData::GetNextStageId() const {
  const auto stages = AllStages();
  // If the final chapter in the list has stage 7 recorded, replaying 3 still gives 8, since the
  // last stage is listed after the normal ones.
  return stages.empty() ? 1 : stages.back()->PomId + 1;
}

bool UserPieceOfMemoryData::BeforeChapterClear(int id) const {
  // Chapter ids must run without gaps, as the one before is found by id - 1. Its last stage needs
  // only the first star.
  const auto before = GetChaterData(id - 1);
  return id == 1 || (before && before->LastStage && before->LastStage->Stars[0]);
}

bool UserPieceOfMemoryData::IsChapterStarLockCheck(int id) const {
  // The stars of all chapters count together, not just those of the chapter before.
  return GetCurrentAllStar() >= Tables().stageModeBasicTable[id]->OpenStar;
}

std::string UserPieceOfMemoryData::GetMissionString(E_MISSION_TYPE missionType, int missionValue) {
  SysMessageType text = SysMessageType::Common_Unknown;
  // The message's name is put together from the type's number, 4 giving StageMode_Misson_4, so it
  // has to follow the spelling of the message names.
  FromText(Format("StageMode_Misson_{0}", int(+missionType)), text);
  return Format(TextOf(text), missionValue);
}

// A match.

void UserPieceOfMemoryData::SetStartingPitcher(int basicID) {
  // An id below 1 counts as not set, so the first call stays. Unlike the reports below, this does
  // not test the mode.
  if (pomInGame.startingPitcherBasicID < 1) pomInGame.startingPitcherBasicID = basicID;
}

void UserPieceOfMemoryData::POMAddMissionProgress(E_MISSION_TYPE type, int add) {
  // The mode is tested first, so other matches leave the progress alone. The screen is called only
  // if AddMissionProgress says that something changed.
  if (IsStageMatch() && pomInGame.AddMissionProgress(type, add)) updateUICall();
}

void UserPieceOfMemoryData::SetHRHitter(int basicID) {
  if (IsStageMatch() && pomInGame.hrHitterBasicID < 1) pomInGame.hrHitterBasicID = basicID;
}

void UserPieceOfMemoryData::SetFirstScoreHitter(int basicID) {
  if (IsStageMatch() && pomInGame.firstScoreHitterBasicID < 1) pomInGame.firstScoreHitterBasicID = basicID;
}

void UserPieceOfMemoryData::SetLastRelayPitcher(int basicID) {
  if (IsStageMatch()) pomInGame.lastRelayPitcherBasicID = basicID;
}

bool UserPieceOfMemoryData::MainMissionClearCheck() const {
  return pomInGame.MissionClearCheck(selectedStage->Mission1, selectedStage->Mission1Value);
}

// Needs selectedStage and the pomInGame of that match, so call it before either is set anew.
// Besides the result it may set firstClearStage and openStage.
Ref<ZezGame::PomStage> UserPieceOfMemoryData::POMEndDataSet() {
  const QuintaroTable::StageMode& played = *selectedStage;
  Ref<ZezGame::PomStage> result = New<ZezGame::PomNormalStage>();
  if (IsLastStage(played.StageModeId)) {
    result = New<ZezGame::PomLastStage>();
    // This is filled in before the missions are checked, so a failed last stage carries it too.
    pomInGame.FillFinalArticle(*result.As<ZezGame::PomLastStage>());
  }
  const auto before = GetStageData(played.StageModeId);
  result->PomId = played.StageModeId;
  // The stars are cloned because those set below must not show in the stored record before the
  // server has accepted the result.
  result->Stars = before ? before->Stars.Clone() : List<bool>::OfSize(StarsOfAStage);
  // Without the main mission the other two earn nothing: the stage keeps the stars it had, even if
  // Mission2 was met.
  if (!MainMissionClearCheck()) return result;

  if (!result->Stars[0]) {
    result->Stars[0] = true;
    firstClearStage = selectedStage;
    // Stage 7 opens 8, the first of the next chapter. After the table's last stage there is no
    // row, and openStage stays as it was.
    if (const auto next = Tables().stageModeTable[played.StageModeId + 1]) openStage = next;
  }
  // A star once won is never lost: with the first two held, a match that meets only missions 1 and
  // 3 ends with all three.
  result->Stars[1] |= pomInGame.MissionClearCheck(played.Mission2, played.Mission2Value);
  result->Stars[2] |= pomInGame.MissionClearCheck(played.Mission3, played.Mission3Value);
  return result;
}
