// The chapters and stages of the story mode, and the reports on them.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct StageArticleFinal {
  FIELDS()
};

struct StageArticleTitle {
  FIELDS()
};

struct StageMode {
  FIELDS()
};

struct StageModeBasic {
  FIELDS()
};

}  // namespace QuintaroTable
