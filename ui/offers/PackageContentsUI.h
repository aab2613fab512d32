// What is in a package: a few lines stand in the middle, more of them scroll.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class CommonItemUI;
class Grid;
class Label;
class ScrollView;
class Template;
struct PackageGoodsData;

namespace Zez {
struct ShopBoxBasic;
}

class PackageContentsUI : public Screen {
 public:
  // Once. A tap on a line tells its place.
  void Setting(const List<Ref<Zez::Item>>& items, const Action<int>& click);

  static List<Ref<Zez::Item>> ItemsOf(const PackageGoodsData& goods);
  // The box that such a line stands for. Absent for anything else, and for a box that the shop's catalogue lacks.
  static Ref<Zez::ShopBoxBasic> BoxOf(const Zez::Item& item);
  // Tells what the box can hold. A plain one has no rare cards to speak of.
  static void ShowBox(const Ref<Zez::ShopBoxBasic>& box, bool isPlain);

 private:
  void Fill(Layout& layout) override;

  Ref<ScrollView> scView;
  Ref<Grid> topGrid, centerGrid;
  Ref<Template> itemInfoPoolObj;
};

// One of the lines.
class PackageContentUI : public Screen {
 public:
  void Setting(const Zez::Item& item, const Action<>& click);

 private:
  void Fill(Layout& layout) override;
  void OnClickLine() { onClick(); }

  Ref<CommonItemUI> Icon;
  Ref<::Label> Label;
  Held<> onClick{this};
};
