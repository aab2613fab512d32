/*
 * Gives club members their order in a list.
 */
#include "protocol/club/ClubMemberRecords.h"

namespace Zez {

int32_t ClubMember::CompareTo(const ClubMember& other) const {
  // The lower enum value is the higher position, and it decides before Cp is looked at.
  if (ClubPosition != other.ClubPosition) return ClubPosition < other.ClubPosition ? -1 : 1;
  // Turned round against the line above, as more points come first: 500 against 300 gives -1.
  if (Cp != other.Cp) return Cp > other.Cp ? -1 : 1;
  return 0;
}

}  // namespace Zez
