// Where each type of item is kept: what Grant and Pay go by.
#pragma once

#include "localserver/rules/Prize.h"

namespace LocalServer {

enum class Keeping {
  Wallet,
  Honor,
  Card,
  Locker,
  Stack,
  Period,  // An unlimited consumable.
  Sealed,
  Shown,  // The advert pass. It lasts as long as its membership, which knows that itself.
  Nowhere,
};

// Nowhere for what does not exist, too.
Keeping KeepingOf(const Prize& prize);
// With the one id that currencies and tickets have, whatever was said.
Prize WithItsId(Prize prize);

}  // namespace LocalServer
