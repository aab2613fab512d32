#include "ui/shop/ShopListUniform.h"

#include "app/common/Emblems.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/shop/Goods.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/shop/ShopItemInfoPop.h"

SCREEN(ShopListUniform, ShopListCell,
  WIDGETS(lb_Names, gradeBacks, tx_Icon, tx_Logo, batterStatIcon, pitcherStatIcon)
  ROWS(lb_Names, 3) ROWS(gradeBacks, 3))

void ShopListUniform::SetGoods(const Ref<UniformGoodsData>& goods) {
  uniformGoods = goods;
  const int id = goods->uniformBasic->UniformBasicId;
  const auto uniform = Tables().uniformTable.Get(id);
  const int grade = uniform ? uniform->UniformGrade : 1;
  for (int i = 0; i < std::ssize(gradeBacks); ++i) gradeBacks[i]->SetActive(i == grade - 1);
  lb_Names.at(grade - 1)->text = TextOf(goods->goods->ProductNameId);
  tx_Icon->picture = Common::GetUniformTexture(uniform);
  tx_Logo->picture = Common::GetLogoTexture(uniform);
  SetPrice(*goods->uniformBasic);
  SetSoldOut(!goods->BuyAbleCountCheck());
  SetSale(*goods);
  batterStatIcon->SetActive(Tables().uniformStatusTable.UniformBatterStatExist(id));
  pitcherStatIcon->SetActive(Tables().uniformStatusTable.UniformPitcherStatExist(id));
}

void ShopListUniform::OpenGoods() { Open<ShopItemInfoPop>()->SetPopup(uniformGoods); }
