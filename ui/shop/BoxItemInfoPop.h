// What a box of the shop can hold. Opened for goods, it sells them too.
#pragma once

#include "engine/scene/Screen.h"

struct BoxGoodsData;

namespace Zez {
struct ShopBoxBasic;
}

class BoxItemInfoPop : public Screen {
 public:
  void SetPopup(const Ref<BoxGoodsData>& goods);
  void SetPopup(const Ref<Zez::ShopBoxBasic>& boxBasic);
};
