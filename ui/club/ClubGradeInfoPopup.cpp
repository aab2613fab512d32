/*
 * Shows the club grades as pages to scroll through, opening on the club's own. Setting makes a
 * page for each enabled grade and keeps gradeInfoList in the same order, so a page number is also
 * an index into that list. ShowGrade writes the limits of the page in the centre, and on the
 * club's own page the progress to the next grade as well. Setting adds to the list without
 * clearing it, so it is meant for one call per popup.
 */
#include "ui/club/ClubGradeInfoPopup.h"

#include "app/common/Emblems.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"
#include "ui/club/ClubCPInfoPopupUI.h"

SCREEN(ClubGradeInfoItem, ModeScrollItem, WIDGETS(emblem, gradeLabel))
SCREEN(ClubGradeInfoPopup, ModeScrollIPageUI,
  WIDGETS(item, myGrade, myGradeGauge, myGradeLabel, maxMember, maxManager, maxAce, attendanceStart, attendanceEnd)
  EVENTS(OnClickGaugeInfo))
SCREEN_PATH(ClubGradeInfoPopup, "UI/Prefabs/club/ClubTierInfoPopupUI")

// A grade that is not shown leaves it on the first one.
void ClubGradeInfoPopup::Setting(int gradeId, int clubCp) {
  myGradeId = gradeId;
  myCp = clubCp;
  int start = 0;
  for (const auto& grade : Tables().clubGradeTable.All()) {
    if (!grade->Enable) continue;
    // Taken before the push, so it is the index this grade is about to get. If the first grade is
    // enabled, the second is not and the third is the club's, start is 1.
    if (grade->ClubGradeId == gradeId) start = static_cast<int>(gradeInfoList.size());
    gradeInfoList.push_back(grade);
    const auto page = Make<ClubGradeInfoItem>(item, grid->object);
    page->emblem->picture = Common::GetClubEmblem(grade->ClubGradeId);
    page->gradeLabel->text = TextOf(grade->ClubGradeNameId);
  }
  grid->Reposition();
  InitScroll();
  SetAutoScrollIndex(start);
  onCenterCall = {this, &ClubGradeInfoPopup::ShowGrade};
  // Called directly, so the first page is written without waiting for a scroll.
  ShowGrade(start);
}

void ClubGradeInfoPopup::ShowGrade(int page) {
  const QuintaroTable::ClubGrade& grade = *gradeInfoList.at(page);
  myGrade->SetActive(grade.ClubGradeId == myGradeId);
  if (grade.ClubGradeId == myGradeId) ShowProgress(page);

  // The row is read without a test, so each grade shown must name a size that the table has.
  const auto size = Tables().clubExtendTable.First(&QuintaroTable::ClubExtend::ClubExtendId, grade.ClubExtendId);
  auto write = [](const Ref<Label>& label, SysMessageType unit, int value) {
    label->text = Format(TextOf(unit), value);
  };
  write(maxMember, SysMessageType::Club_Unit_Members, size->ClubMemberMaxCount);
  write(maxManager, SysMessageType::Club_Unit_Members, size->PositionManagerCount);
  write(maxAce, SysMessageType::Club_Unit_Members, size->PositionAceCount);
  write(attendanceStart, SysMessageType::Club_Unit_Step, grade.ClubAttendanceIdStart);
  write(attendanceEnd, SysMessageType::Club_Unit_Step, grade.ClubAttendanceIdEnd);
}

void ClubGradeInfoPopup::ShowProgress(int page) {
  const bool isLast = page + 1 == std::ssize(gradeInfoList);
  // The goal is what the next page's grade asks for: 300 points towards 1200 fill a quarter. The
  // last grade has no next one, so its own points are the goal and the bar is full.
  const int target = isLast ? myCp : gradeInfoList[page + 1]->ClubCp;
  // The test for 0 also keeps a last grade without points from dividing 0 by 0.
  myGradeGauge->SetValue(myCp > 0 ? float(myCp) / target : 0);
  myGradeLabel->text = Format("{0}/{1}", myCp, target);
}

void ClubGradeInfoPopup::OnClickGaugeInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubCPInfoPopupUI>();
}
