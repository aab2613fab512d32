// One costume of a card, 428 by 354.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class CurrencyDcUI;
class Label;
class Texture;
class UserPlayerData;

namespace QuintaroTable {
struct CostumeBasic;
}

// What a tap does, each with the cell's index.
struct CostumeCalls {
  Action<int> select, equip, buy;
};

class CostumePopItemList : public Screen {
 public:
  // Whether the player may dress the card in it at once. The team's uniform, which is absent, and the card's own
  // costume need not be bought.
  static bool IsUsable(const Row<QuintaroTable::CostumeBasic>& costume, const UserPlayerData& player);

  void SetCostume(int index, bool selected, const Row<QuintaroTable::CostumeBasic>& costume,
                  const UserPlayerData& player, const CostumeCalls& callBacks);
  void SetEmpty();
  void BuyEffectOn();

 private:
  void Fill(Layout& layout) override;

  void ShowPicture(const Row<QuintaroTable::CostumeBasic>& costume);
  void ItemClk();
  void EquipClk() { callBacks.equip(index); }
  void BuyClk() { callBacks.buy(index); }

  Ref<SceneObject> onObj, offObj, btn_Equip, btn_Equipped, saleObj, buyEffObj;
  Ref<Label> lb_Name, lb_salePer;
  Ref<Texture> tx_Costume;
  Ref<CurrencyDcUI> currencyDcUI;

  int index = 0;
  CostumeCalls callBacks;
};
