// One line of what a box promises: cards of a rarity, or an item. Its style is BoxPromise.
#pragma once

#include <utility>
#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/records/Item.h"

class Label;
class Picture;
class Texture;

class RewardBoxItemUI : public Screen {
 public:
  // Both show the object. A count below 1 is not told.
  void Setting(Zez::Rarity rarity, int count);
  void Setting(const Zez::Item& item);

 private:
  void Fill(Layout& layout) override;

  void Show(const Ref<Picture>& picture, std::string name, int count);

  Ref<::Texture> Texture;
  Ref<Label> Name, Count;
};

// The rarities of which a record's box holds certain cards, and how many, the best first.
template <class Record>
std::vector<std::pair<Zez::Rarity, int>> CertainCards(const Record& box) {
  using enum Zez::Rarity;
  std::vector<std::pair<Zez::Rarity, int>> certain = {{Legend, box.FixGetLegend},
                                                      {AllStar, box.FixGetAllStar},
                                                      {Major, box.FixGetMajor},
                                                      {Minor, box.FixGetMinor},
                                                      {Normal, box.FixGetNormal}};
  std::erase_if(certain, [](const auto& cards) { return cards.second <= 0; });
  return certain;
}
