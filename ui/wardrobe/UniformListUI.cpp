/*
 * Shows one uniform as a row with its lock, stat icons, logo and new mark. SetUniform binds the
 * widget to an index, a table row and a callback, and has to come before any marking, because Mark
 * compares the bound row's id with the uniform worn. A tap passes the bound index back to the
 * owner.
 */
#include "ui/wardrobe/UniformListUI.h"

#include "app/common/Emblems.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/common/CommonItemUI.h"

namespace {

// Any grade other than 2 or 3 gets the plain back.
std::string BackOfGrade(int grade) { return grade == 2 ? "BackItem1" : grade == 3 ? "BackItem2" : "BackItem"; }

}  // namespace

SCREEN(UniformListUI, Screen,
  WIDGETS(lockObj, selectedObj, teamObj, tx_Logo, sp_BatterStat, sp_PitcherStat, lb_UniformName, sp_NewIcon, itemUI)
  EVENTS(ItemClk))

void UniformListUI::SetUniform(int newIndex, Row<QuintaroTable::Uniform> row, Action<int, bool> callback) {
  index = newIndex;
  data = row;
  callBack = std::move(callback);

  const UserData& user = *UserData::Instance();
  const int id = row->UniformBasicId;
  itemUI->SetItem(Zez::ItemType::Uniform, id);
  itemUI->SetItemCountEnable(false);
  itemUI->SetBack(BackOfGrade(row->UniformGrade));
  lockObj->SetActive(!user.IsExistUniform(id));
  sp_BatterStat->SetActive(Tables().uniformStatusTable.UniformBatterStatExist(id));
  sp_PitcherStat->SetActive(Tables().uniformStatusTable.UniformPitcherStatExist(id));
  lb_UniformName->text = TextOf(row->UniformNameId);
  tx_Logo->picture = Common::GetLogoTextureSmall(id);
  sp_NewIcon->SetActive(user.getUniformList.Contains(id));
}

void UniformListUI::SetSelect(bool selected) { Mark(selected, UserData::Instance()->EquippedUniformID); }
void UniformListUI::SetSelectConfrontation(bool selected) {
  Mark(selected, *ConfrontationTeamManager::currentUniformId);
}

void UniformListUI::Mark(bool selected, int wornUniform) {
  // Worn and selected are independent: a uniform being tried on is selected without being worn.
  teamObj->SetActive(data->UniformBasicId == wornUniform);
  selectedObj->SetActive(selected);
}
