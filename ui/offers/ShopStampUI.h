// The seal that says how much more an offer is worth than it costs. With it comes the offer's name, in its colours,
// unless the layout has no titles. The style is OfferStamp.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "protocol/core/ItemEnums.h"

class Label;
class Text;

class ShopStampUI : public Screen {
 public:
  // Without a type there is no name either, and without a value no seal.
  void Setting(Zez::StampType type, const Text& value, const Text& name);
  void PlaceName(Vec2 place);

 private:
  void Fill(Layout& layout) override;

  std::vector<Ref<SceneObject>> stampObj_Arr;  // From Cool on.
  std::vector<Ref<Label>> title_Arr;
  Ref<Label> lb_PriceValue;
};
