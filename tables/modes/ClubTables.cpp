/*
 * Chooses a club's next size and invokes TABLE_VOCABULARY for club positions.
 */
#include "tables/modes/ClubTables.h"

#include "protocol/core/ClubEnums.h"
#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(Zez::ClubPositionType);

Row<QuintaroTable::ClubExtend> ClubExtendTable::GetNextExpand(int grade, int memberCount) const {
  // Row order decides. With limits 20, 30 and 40 in ascending rows, a memberCount of 30 gives 40.
  return First([&](const Record& size) { return size.ClubGradeId <= grade && memberCount < size.ClubMemberMaxCount; });
}
