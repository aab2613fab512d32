// The only way in which an account gives anything up. Each takes the whole price or refuses with `lacking`; one below
// zero is refused with InvalidValue.
//
//   Pay(call, Gems(30), Result::SuperSurvivalRetryValueNotEnough);
//   Pay(call, {ItemType::StarPiece, piece->BasicId, row->PieceCount}, Result::StarPromoteInsufficientStar);
#pragma once

#include "engine/base/Decimal.h"
#include "localserver/rules/Prize.h"

namespace LocalServer {

// Currencies, honor points, what stacks in the storage, and copies of a card. Nothing else can pay.
void Pay(Call& call, const Prize& price, Result lacking);

// Cash never pays. An advert is believed, within one daily count for all that is priced so; a feature with a count of
// its own also uses an Allowance. A price with a fraction is rounded half to even, as the client does.
void Pay(Call& call, PriceType type, int32_t amount, Result lacking);
void Pay(Call& call, PriceType type, const Decimal& amount, Result lacking);

}  // namespace LocalServer
