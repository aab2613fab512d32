// The items that are used in a match: their slots, their shop and their use.
#pragma once

#include "localserver/Feature.h"
#include "protocol/records/Item.h"

namespace LocalServer {

// Takes one of each item that a client names for a play, unless it is unlimited just now, and gives the stacks as they
// are afterwards. It refuses what is no such item, or has run out.
List<Ref<Item>> UseConsumables(Call& call, const List<Ref<Item>>& used);

}  // namespace LocalServer
