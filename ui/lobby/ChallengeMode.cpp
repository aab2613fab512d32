/*
 * Builds the table of challenge modes afresh on each call, from thresholds in the constant table
 * and the player's lesson progress, and holds a mode's threshold against the games in the player's
 * record. A kept copy of the table can go stale, since the lesson entry's page depends on that
 * progress.
 */
#include "ui/lobby/ChallengeMode.h"

#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Format.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserRecordData.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"

std::array<ChallengeMode, 4> ChallengeMode::All() {
  using enum LobbyController::Page;
  const auto& opens = ConstantTable::Values();
  // Decides the lesson entry's page: any cleared team leads to the stadium choice, none to the
  // batter choice.
  const bool lessonBegun = UserData::Instance()->myLessonData->ClearedTeamId() > 0;
  return {{
      {opens.ChallengeOpen_POM, SysMessageType::Notice_ChallengeOpen_1_Info, UserData::PieceOfMemoryOpen,
       PieceOfMemory},
      {opens.ChallengeOpen_Situation, SysMessageType::Notice_ChallengeOpen_2_Info, UserData::SituationTrainingOpen,
       SituationTraining},
      {opens.ChallengeOpen_WorldLeague, SysMessageType::Notice_ChallengeOpen_3_Info, UserData::WorldLeagueOpen,
       WorldLeague},
      {opens.ChallengeOpen_Lesson, SysMessageType::Notice_ChallengeOpen_4_Info, UserData::LessonOpen,
       lessonBegun ? LessonStadiumSelect : LessonBatterSelect},
  }};
}

// Reaching the number is enough: with games at 5, the fifth game opens the mode.
bool ChallengeMode::IsOpen() const { return UserData::Instance()->record->GameCount() >= games; }

bool ChallengeMode::CheckOpen() const {
  if (!IsOpen()) CreateDefaultPopup({.text = Format(TextOf(lockedText), games)});
  return IsOpen();
}
