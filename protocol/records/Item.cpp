/*
 * Gives each concrete item class the number that tags it when it travels as an IItem. Reader and
 * writer must agree on the numbers, so existing ones must stay.
 */
#include "protocol/records/Item.h"

#include "engine/base/Type.h"
#include "protocol/records/Player.h"

namespace Zez {

static const UnionCase<IItem, Item> ItemCase(0);
static const UnionCase<IItem, Player> PlayerCase(1);
static const UnionCase<IItem, Batter> BatterCase(4);
static const UnionCase<IItem, Pitcher> PitcherCase(5);
static const UnionCase<IItem, Uniform> UniformCase(6);
static const UnionCase<IItem, Shift> ShiftCase(7);
static const UnionCase<IItem, UserAndBatter> UserAndBatterCase(8);
static const UnionCase<IItem, UserAndPitcher> UserAndPitcherCase(9);

}  // namespace Zez
