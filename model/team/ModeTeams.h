// The computer's sides in the modes that are played alone. A match takes a fresh one, made from the same record.
#pragma once

#include "core/RemainTime.h"
#include "model/team/BattleTeamData.h"

namespace QuintaroTable {
struct LessonTeam;
struct StageMode;
}  // namespace QuintaroTable

namespace Zez {
struct LessonTeamData;
}

namespace ZezGame {
struct PomPlayer;
struct SituationTrainingInfoGetRes;
struct SituationTrainingTeam;
}  // namespace ZezGame

class SituationTrainingTeamData : public BattleTeamData {
 public:
  static Ref<SituationTrainingTeamData> Of(const Ref<ZezGame::SituationTrainingTeam>& team);
  Ref<SituationTrainingTeamData> Clone() const { return Of(info); }

  Ref<ZezGame::SituationTrainingTeam> info;  // Also says whether it is locked.
  int defaultOvr = 0;
};

// The drills that are on offer today.
struct SituationTrainingData {
  explicit SituationTrainingData(const ZezGame::SituationTrainingInfoGetRes& answer);

  int SituationTrainingBasicId;
  int TicketMaxCount, TicketCount;
  Ref<RemainTime> RefreshRemainTime;
  std::vector<Ref<SituationTrainingTeamData>> teams;
  int selectedIndex = 0;
};

class MyLessonTeamData : public BattleTeamData {
 public:
  static Ref<MyLessonTeamData> Of(const Ref<Zez::LessonTeamData>& team);
  Ref<MyLessonTeamData> Clone() const { return Of(info); }

  Ref<Zez::LessonTeamData> info;
  Row<QuintaroTable::LessonTeam> teamTable;
};

class POMTeamData : public BattleTeamData {
 public:
  static Ref<POMTeamData> Of(const Row<QuintaroTable::StageMode>& stage, const List<Ref<ZezGame::PomPlayer>>& players);
  Ref<POMTeamData> Clone() const { return Of(stageMode, pomPlayers); }

  Row<QuintaroTable::StageMode> stageMode;
  List<Ref<ZezGame::PomPlayer>> pomPlayers;
};
