// A tab of the shop that shows its offers side by side.
#pragma once

#include "ui/offers/OfferCells.h"
#include "ui/shop/ShopCategory.h"

class ScrollView;

class OfferShelf : public ShopCategory {
 protected:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // One whose offers all fit cannot be scrolled, and stands in the middle; a long one starts beside the tabs.
  void SetScrolling(bool isLong, bool initPos);

  Ref<ScrollView> scView;
  Ref<Grid> grid;
  Ref<Template> listItem;

 private:
  Vec3 scrollPos;
};
