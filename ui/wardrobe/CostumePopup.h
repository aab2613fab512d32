// The costumes of a card: to try on, to wear and to buy.
#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/Table.h"

class CostumeBonusUI;
class CostumePopItemList;
class Grid;
class NumberUI;
class PlayerInfoStatUI;
class Template;
class UIModelView;
class UserPlayerData;
struct CostumeGoodsClientData;

namespace QuintaroTable {
struct CostumeBasic;
}

namespace ZezGame {
struct BuyCostumeReq;
struct BuyCostumeRes;
struct EquipCostumeReq;
struct EquipCostumeRes;
}  // namespace ZezGame

class CostumePopup : public Screen {
 public:
  // `changed` hears of each change of clothes.
  void SetPopup(const Ref<UserPlayerData>& player, Action<Ref<UserPlayerData>> changed);

 private:
  static constexpr int FewestCells = 4;

  void Fill(Layout& layout) override;

  void ListCostumes();
  // Gives 0 for the team's uniform. `index` must lie within costumeList, or `at` throws.
  int IdAt(int index) const;
  int IndexOf(int costumeId) const;
  // Needs a valid selectCostumeIdx, so SetPopup must have run.
  void UpdateUI();

  void CostumeClk(int index);
  void HelpClk();
  void EquipClk(int index);
  void RcvEquipCostume(Ref<ZezGame::EquipCostumeReq> request, Ref<ZezGame::EquipCostumeRes> answer);
  void BuyClk(int index);
  void PurchaseCostume();
  void RequestBuyCostume();
  void RcvBuyCostume(Ref<ZezGame::BuyCostumeReq> request, Ref<ZezGame::BuyCostumeRes> answer);

  Ref<UIModelView> modelView;
  Ref<NumberUI> ovr;
  Ref<Grid> grid;
  Ref<Template> custumeItemObj;
  Ref<PlayerInfoStatUI> playerStatUI;
  Ref<CostumeBonusUI> bonusUI;

  // Run when the reply to an equip request arrives, not on the tap.
  Held<Ref<UserPlayerData>> updatePlayerCall{this};
  // The real card, which RcvEquipCostume changes. UpdateUI previews on a clone of it.
  Ref<UserPlayerData> player;
  std::vector<Row<QuintaroTable::CostumeBasic>> costumeList;  // The absent one is the team's uniform.
  // Cell i shows costume i. There are never fewer cells than costumes, and those past the end of
  // costumeList are blank.
  std::vector<Ref<CostumePopItemList>> costumeUIList;
  // A position in costumeList, not a costume id; -1 until SetPopup.
  int selectCostumeIdx = -1;
  // Set by BuyClk, then read by PurchaseCostume and RequestBuyCostume.
  Ref<CostumeGoodsClientData> buyCostumeGoods;
};
