/*
 * Shows the home stadiums as a grid of cards with one of them marked. SetPop adds a cell for each
 * place in the set, so it is to be called once for each popup. A tap on a cell only moves the
 * mark; the opener hears of the choice in ApplyClk.
 */
#include "ui/founding/StadiumSelectPop.h"

#include "app/global/ProgressReports.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "model/account/UserData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "ui/founding/StadiumListUI.h"

SCREEN(StadiumSelectPop, Screen, WIDGETS(scrollView, listParentGrid, listItem) EVENTS(ApplyClk))
SCREEN_PATH(StadiumSelectPop, "UI/Prefabs/founding/HomeStadiumSelectPopupUI")

Row<QuintaroTable::StadiumBasic> StadiumSelectPop::StadiumAt(int idx) {
  // The set counts from 1, so place 0 reads its entry 1.
  return Tables().stadiumBasicTable.GetDataFromBasicID(Tables().homeStadiumSetTable.GetHomeStadiumBasicID(idx + 1));
}

void StadiumSelectPop::SetPop(int idx, Action<int> select) {
  selectCall = std::move(select);
  const int count = Tables().homeStadiumSetTable.Count();
  for (int i = 0; i < count; ++i) {
    stadiumListUI.push_back(Make<StadiumListUI>(listItem, listParentGrid->object));
    stadiumListUI.back()->SetStadiumInfo(i, *StadiumAt(i), {this, &StadiumSelectPop::SelectStadium});
  }
  listParentGrid->Reposition();

  // Scrolls by rows: with 3 cells to a line and 12 stadiums, place 7 is in row 2 and the last row
  // is 3, which gives 0.67. If there is a single row, lastRow is 0 and the max prevents a division
  // by zero.
  const int row = idx / listParentGrid->perLine, lastRow = (count - 1) / listParentGrid->perLine;
  scrollView->SetDragAmount({0, static_cast<float>(row) / static_cast<float>(std::max(lastRow, 1))});
  SelectStadium(idx);
}

void StadiumSelectPop::DetailInfoSet() {
  for (const Ref<StadiumListUI>& cell : stadiumListUI) cell->DetailInfoSet();
}

void StadiumSelectPop::SelectStadium(int idx) {
  stadiumIdx = idx;
  for (int i = 0; i < std::ssize(stadiumListUI); ++i) stadiumListUI[i]->SetSelect(i == idx);
}

void StadiumSelectPop::ApplyClk() {
  // The popup holds this action, so it has to run before the popup is destroyed.
  selectCall(stadiumIdx);
  if (UserData::Instance()->TutorialStep == 1) ProgressReports::RequestKeyCount("team_homestadium");
  object->Destroy();
}
