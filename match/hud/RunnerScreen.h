// The small diamond on which the runners of a play are followed.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"

namespace QuintaroTable {
struct SkillBasic;
}

class RunnerScreen : public Screen {
 public:
  void SetOut();
  void SetSkillIcon(int slot, const Row<QuintaroTable::SkillBasic>& skill);
};
