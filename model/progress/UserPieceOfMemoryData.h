// The player's way through the memory chapters. Stage ids run on through all chapters, from 1; a stage has a star for
// each of its three missions, and is cleared with the first.
#pragma once

#include <string>

#include "core/RemainTime.h"
#include "engine/base/Action.h"
#include "model/progress/POMInGameData.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/modes/PomRecords.h"

namespace ZezGame {
struct PomInfoGetRes;
struct PomTicketInfoGetRes;
}  // namespace ZezGame

class UserPieceOfMemoryData {
 public:
  static constexpr int StageCount = 7;  // In a chapter.
  static constexpr int RewardStar1 = 7, RewardStar2 = 14, RewardStar3 = 21;

  UserPieceOfMemoryData();

  void SetData(const Ref<ZezGame::PomInfoGetRes>& answer);
  void SetTicket(const ZezGame::PomTicketInfoGetRes& answer);
  // A result that the server has accepted.
  void SetStageData(const Ref<ZezGame::PomStage>& stage);

  // Absent for what has not been played.
  Ref<ZezGame::PomChapter> GetChaterData(int basicID) const;
  Ref<ZezGame::PomStage> GetStageData(int id) const;
  Ref<Zez::PomStarReward> GetRewardData(int rewardId) const;
  int GetChapterStarNum(int basicID) const;
  int GetCurrentAllStar() const;

  static bool IsLastStage(int stageID) { return stageID % StageCount == 0; }
  static int IndexInChapter(int stageID) { return (stageID - 1) % StageCount; }
  bool IsStageClear(int id) const;
  bool IsStageUnLocked(int id) const { return id == 1 || IsStageClear(id - 1); }
  // The one after the last record: until the next loading, that is the stage that was played last in its chapter.
  int GetNextStageId() const;
  bool BeforeChapterClear(int id) const;
  bool IsChapterStarLockCheck(int id) const;  // There are enough stars for it.
  bool IsChapterOpened(int id) const { return BeforeChapterClear(id) && IsChapterStarLockCheck(id); }
  static std::string GetMissionString(E_MISSION_TYPE missionType, int missionValue);

  // At a match's set-up, after pomInGame.Init.
  void SetStartingPitcher(int basicID);
  // What a match reports. In other modes they do nothing; of the hitters the first stays, of the relievers the last.
  void POMAddMissionProgress(E_MISSION_TYPE type, int add);
  void SetHRHitter(int basicID);
  void SetFirstScoreHitter(int basicID);
  void SetLastRelayPitcher(int basicID);
  bool MainMissionClearCheck() const;
  // The result of the match just ended, for the server. It keeps the stars that the stage had.
  Ref<ZezGame::PomStage> POMEndDataSet();

  Ref<ZezGame::PomInfoGetRes> pomInfo;
  int ticketCount = 0, ticketMax = 0;
  Ref<::RemainTime> RemainTime = New<::RemainTime>();    // Until the next ticket.
  Map<int, List<Ref<ZezGame::PomPlayer>>> stagePlayers;  // By stage, as far as they were fetched.

  int selectedChapterId = 1;
  Row<QuintaroTable::StageMode> selectedStage;
  POMInGameData pomInGame;
  Action<> updateUICall;  // When a mission has come further.

  // For the chapter's screen: the stage that the last result has cleared for the first time, and the one that it opens.
  Row<QuintaroTable::StageMode> firstClearStage, openStage;

 private:
  std::vector<Ref<ZezGame::PomStage>> AllStages() const;
};
