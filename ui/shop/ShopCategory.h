// What a tab of the shop lists. The shop's page tells the open one when to show the goods anew.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"

class ScrollView;

class ShopCategory : public Screen {
 public:
  // With `initPos` it scrolls back to its start.
  virtual void UpdateUI(bool initPos) {}
  // Turns to the part that LobbyController::shopEnterType asks for, if the tab has parts.
  virtual void AutoMove() {}

 protected:
  // Goods in cells of one class, which has a SetGoods for them. Cells are made as the list grows, and only hidden when
  // it shrinks.
  template <class Cell, class Goods>
  static void ShowInCells(const List<Ref<Goods>>& goods, const Ref<Template>& cell, const Ref<Grid>& grid) {
    const Ref<SceneObject>& row = grid->object;
    for (int i = 0; i < goods.Count(); ++i) {
      const Ref<SceneObject> shown = i < row->ChildCount() ? row->Child(i) : MakeHidden(cell, row);
      shown->Show();
      Guard([&] { shown->Get<Cell>()->SetGoods(goods[i]); });
    }
    for (int i = goods.Count(); i < row->ChildCount(); ++i) row->Child(i)->Hide();
    grid->Reposition();
  }
};

// A tab with one list, which can only be dragged when it holds more than fit.
class ShopListCategory : public ShopCategory {
 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  template <class Cell, class Goods>
  void ShowGoods(const List<Ref<Goods>>& goods, bool initPos) {
    ShowInCells<Cell>(goods, listItem, grid);
    Settle(goods.Count(), initPos);
  }

  Ref<ScrollView> scView;
  Ref<Grid> grid;
  Ref<Template> listItem;
  Ref<SceneObject> soldOutObj;  // Shown in place of goods.
  int mostAtRest = 0;           // So many fit.

 private:
  void Settle(int count, bool initPos);

  Vec3 scrollPos;  // Where the list begins.
};
