/*
 * Lists the formations that are in none of the player's slots, three to a row, in a scroll view
 * that reuses its cells. Init connects the view to myshiftList through lambdas that look an index
 * up at the time of the call, so they keep working when Set rebuilds the list. FormationChangePop
 * calls Init once and Set each time the list is shown.
 */
#include "ui/formations/FormationListUI.h"

#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/Label.h"
#include "match/hud/shifts/ShiftPosUI.h"
#include "model/account/UserData.h"
#include "model/team/UserShiftData.h"
#include "tables/SysMessageTable.h"

using namespace CustomReuseScroll;

namespace {

constexpr int CellsInARow = 3;

}  // namespace

SCREEN(FormationListItem, ReuseScrollItem, WIDGETS(lb_Name, lockObj, shiftPosUI))

void FormationListItem::UpdateItem(int idx, const Ref<ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const Ref<UserShiftData> shift = UserData::Instance()->ShiftList[Data<int>()];
  lb_Name->text = TextOf(shift->tableBasicData->ShiftNameId);
  lockObj->SetActive(!shift->IsOwn());
  shiftPosUI->Setting(shift->basicId);
}

SCREEN(FormationListUI, Screen,
  WIDGETS(reuseView)
  SETTINGS(firstCell, cellStep)
  EVENTS(CloseClk))

void FormationListUI::Init(Action<int> shiftClk, Action<> close) {
  closeCall = std::move(close);
  auto shiftAt = [this](int index) { return myshiftList.at(index); };
  const Action<int> tapped{this, [this, shiftClk](int index) { shiftClk(myshiftList.at(index)); }};
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<int>>(shiftAt, tapped));
}

void FormationListUI::Set() {
  const UserData& user = *UserData::Instance();
  myshiftList.clear();
  for (const auto& [id, shift] : user.ShiftList) {
    if (std::ranges::count(user.equipShiftIds, id) == 0) myshiftList.push_back(id);
  }
  // False sorts before true, so the owned formations lead, and within each group the id decides:
  // owned 7 and 3 with a locked 5 give 3, 7, 5.
  std::ranges::sort(myshiftList, {}, [&](int id) { return std::pair(!user.ShiftList[id]->IsOwn(), id); });
  reuseView->Initialize(
      ReuseDataGropVertical(firstCell, cellStep, CellsInARow, std::ssize(myshiftList)).GetReuseDataList());
}
