// Lessons: their opponents and the experience they give.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct LessonBasic {
  FIELDS()
};

struct LessonTeam {
  FIELDS()
};

struct LessonXp {
  FIELDS()
};

}  // namespace QuintaroTable
