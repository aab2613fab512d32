#include "ui/shop/BoxItemInfoPop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(BoxItemInfoPop)

void BoxItemInfoPop::SetPopup(const Ref<BoxGoodsData>&) { ComesLater(); }
void BoxItemInfoPop::SetPopup(const Ref<Zez::ShopBoxBasic>&) { ComesLater(); }
