// What a thing that can be owned is good for, in words.
#pragma once

#include <string>

#include "protocol/records/Item.h"

namespace Common {

struct ItemAbout {
  std::string kind, text;  // Each may be empty. A currency has neither.
};

// players: so many different ones are in a pack of cards.
ItemAbout AboutItem(const Zez::Item& item, int players);

}  // namespace Common
