/*
 * Resets a roster, giving each of its eleven positions an empty list.
 */
#include "protocol/club/ConfrontationRecords.h"

namespace Zez {

void ClubRoster::Initialize() {
  // The loop goes over the addresses of the members, so that the assignment replaces the lists in
  // the roster and not copies of them.
  for (auto* batters : {&Cs, &B1s, &B3s, &B2s, &SSs, &LFs, &CFs, &RFs, &DHs}) {
    *batters = List<Ref<UserAndBatter>>::Empty();
  }
  // Pitchers have another element type, so these two lists cannot join the loop above.
  SPs = List<Ref<UserAndPitcher>>::Empty();
  RPs = List<Ref<UserAndPitcher>>::Empty();
}

}  // namespace Zez
