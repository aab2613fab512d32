// Lessons: one batter against the teams of a stadium, one after another.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct LessonBasic {
  int32_t LessonBasicId{};
  int32_t ClassIdLessonOpen{};
  int16_t StadiumBasicId{};
  int16_t GetXpMin{};
  int16_t GetGoldWin{};
  int16_t GetGoldLoss{};
  bool Enable{};
  FIELDS(LessonBasicId, ClassIdLessonOpen, StadiumBasicId, GetXpMin, GetGoldWin, GetGoldLoss, Enable)
};

// A lesson's teams are played in the order of their rows.
struct LessonTeam {
  int32_t LessonTeamId{};
  int32_t LessonBasicId{};
  ::Zez::BotDifficulty BotDifficulty{};  // not used: a lesson is always played at Normal
  int16_t BotOvr{};
  int32_t NameId{};
  int32_t UniformBasicId{};
  Text Nation;
  int32_t ProfilePictureId{};
  FIELDS(LessonTeamId, LessonBasicId, BotDifficulty, BotOvr, NameId, UniformBasicId, Nation, ProfilePictureId)
};

struct LessonXp {
  int32_t LessonBasicId{};
  Zez::LessonXpGetType XpgetType{};
  int16_t XpgetValue{};
  FIELDS(LessonBasicId, XpgetType, XpgetValue)
};

}  // namespace QuintaroTable

// What one thing of that kind earns the batter of a lesson.
inline int WorthInLesson(const ListDataBase<QuintaroTable::LessonXp>& worths, int lessonId, Zez::LessonXpGetType kind) {
  using QuintaroTable::LessonXp;
  const auto worth = worths.First(&LessonXp::LessonBasicId, lessonId, &LessonXp::XpgetType, kind);
  return worth ? worth->XpgetValue : 0;
}

class LessonBasicTable : public ListDataBase<QuintaroTable::LessonBasic> {
 public:
  Row<Record> Get(int basicId) const { return First(&Record::LessonBasicId, basicId); }
};

class LessonTeamTable : public ListDataBase<QuintaroTable::LessonTeam> {
 public:
  Row<Record> Get(int id) const { return First(&Record::LessonTeamId, id); }
};
