/*
 * Tags the two kinds of bonus stats, so that a PlayerStatus can travel as either, and sums records
 * of one kind stat by stat. The sums are passed by position, so their order must follow the
 * constructors.
 */
#include "protocol/records/PlayerStatus.h"

#include "engine/base/Type.h"

namespace Zez {

static const UnionCase<PlayerStatus, BatterStatus> BatterStatusCase(1);
static const UnionCase<PlayerStatus, PitcherStatus> PitcherStatusCase(2);

// Both operands must be present; neither is changed.
Ref<BatterStatus> operator+(const Ref<BatterStatus>& a, const Ref<BatterStatus>& b) {
  return New<BatterStatus>(a->Power + b->Power, a->Contact + b->Contact, a->Agility + b->Agility,
                           a->Defence + b->Defence, a->Throwing + b->Throwing);
}

Ref<PitcherStatus> operator+(const Ref<PitcherStatus>& a, const Ref<PitcherStatus>& b) {
  return New<PitcherStatus>(a->Control + b->Control, a->BallPower + b->BallPower, a->BallVelocity + b->BallVelocity,
                            a->BallAngle + b->BallAngle, a->Defence + b->Defence);
}

Ref<BatterStatus> operator+(const Ref<BatterStatus>& status) { return status; }
Ref<PitcherStatus> operator+(const Ref<PitcherStatus>& status) { return status; }

}  // namespace Zez
