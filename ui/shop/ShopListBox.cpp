#include "ui/shop/ShopListBox.h"

#include "core/ui/Open.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/shop/Goods.h"
#include "model/shop/ShopEx.h"
#include "tables/SysMessageTable.h"
#include "ui/shop/BoxItemInfoPop.h"

SCREEN(ShopListBox, ShopListCell,
  WIDGETS(lb_Name, tx_Icon, lb_Tip, tx_TipIcon)
  OPTIONAL(tp_Tip)
  SETTINGS(tipWithIcon, tipWidth, tipWidthWithIcon))

void ShopListBox::SetGoods(const Ref<BoxGoodsData>& goods) {
  boxGoods = goods;
  const Zez::ShopBoxBasic& box = *goods->boxBasic;
  lb_Name->text = goods->goods->ProductName;
  tx_Icon->Load("Texture/Box/" + ShopEx::GetBox2DName(box));
  SetPrice(box);
  SetSale(*goods);
  SetLimit(goods->goods->BuyLimitCount, goods->goods->BuyCount);

  const bool hasIcon = !box.BoxAdIconResource.empty();
  tx_TipIcon->object->SetActive(hasIcon);
  if (hasIcon) tx_TipIcon->Load("Texture/CardThumbnail/" + box.BoxAdIconResource);
  lb_Tip->object->position.x = hasIcon ? tipWithIcon : 0;
  lb_Tip->size.x = hasIcon ? tipWidthWithIcon : tipWidth;
  lb_Tip->text = box.BoxAdMessageId < 1 ? "" : TextOf(box.BoxAdMessageId);
  if (tp_Tip) tp_Tip->Set();
}

void ShopListBox::OpenGoods() { Open<BoxItemInfoPop>()->SetPopup(boxGoods); }
