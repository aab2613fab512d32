// The week's three missions, which go on in steps. What a league match adds is collected apart, for the battle server.
#pragma once

#include <array>

#include "core/RemainTime.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "tables/modes/SuperSevenTables.h"

struct SuperSevenData {
  bool HasStepLeft() const { return mission && mission->Step > 0; }

  Ref<Zez::SuperSevenInfo> mission;  // Absent until the server has named one.
  Row<QuintaroTable::SuperSeven> tableData;
};

struct UserSuperSevenData {
  static constexpr int MISSIONCOUNT = 3;

  void InitData(const ZezGame::SuperSevenGetRes& answer);
  // A slot's next step, after its reward. IsClearCheck follows.
  void SetData(const Ref<Zez::SuperSevenInfo>& info, int idx);
  void IsClearCheck();
  bool RewardExist() const;

  bool IsPlayingMissionType(Zez::MissionType type) const;
  // Only a league match counts.
  void AddMissionProgress(Zez::MissionType type, int addCount);
  void ClearAddProgress() { progressList.Clear(); }

  std::array<SuperSevenData, MISSIONCOUNT> missionList;
  Map<Zez::MissionType, int> progressList;
  Ref<::RemainTime> RemainTime = New<::RemainTime>();
  bool IsCleared = false;   // Every step is done,
  bool IsRewarded = false;  // and the reward for that is taken.
  Ref<Zez::Item> clearReward;
};
