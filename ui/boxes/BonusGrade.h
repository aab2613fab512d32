// The grade with which the last weekly league ended, for which boxes hold more.
#pragma once

#include "tables/modes/LeagueTables.h"

class Picture;

namespace BonusGrade {

// Both are absent for a player without one.
Row<QuintaroTable::MyLeagueGrade> Current();
Ref<Picture> Emblem();

}  // namespace BonusGrade
