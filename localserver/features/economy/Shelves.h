// The shop's catalogue and its list of goods, to which every file that sells something there adds its own part.
//
//   void DescribePackages(Call& call, Language language, ShopInfoGetRes& catalogue) { ... }
//   void ListPackages(Call& call, Language language, ShopGoodsListRes& goods) { ... }
//   SHELF(DescribePackages, ListPackages)
//
// Names are told in the player's language: TextIn(language, offer.NameId). Countdowns that no file sets stand at the
// end of the day.
#pragma once

#include "localserver/Feature.h"
#include "protocol/economy/ShopMessages.h"

namespace LocalServer {

struct Shelf {
  void (*describe)(Call& call, Language language, ShopInfoGetRes& catalogue);
  void (*list)(Call& call, Language language, ShopGoodsListRes& goods);
};

// Filled before main.
std::vector<Shelf>& Shelves();

// A thing in the catalogue has a name for each language. The player's own goes into all of them.
inline void SetNames(std::initializer_list<Text*> names, const Text& name) {
  for (Text* one : names) *one = name;
}

}  // namespace LocalServer

#define SHELF(describe, list) AT_START((::LocalServer::Shelves().push_back({describe, list}), true))
