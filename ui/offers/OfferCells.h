// The cells of a list of offers. They are made when they are first needed, and then kept.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"

template <class Cell, class Goods, class Shower>
void ShowOffers(std::vector<Ref<Cell>>& cells, const List<Ref<Goods>>& goods, void (Shower::*show)(const Ref<Goods>&),
                const Ref<Template>& pattern, Grid& grid) {
  while (cells.size() < goods.size()) cells.push_back(Make<Cell>(pattern, grid.object));
  for (size_t i = 0; i < cells.size(); ++i) {
    cells[i]->object->SetActive(i < goods.size());
    if (i < goods.size()) ((*cells[i]).*show)(goods[i]);
  }
  grid.Reposition();
}
