/*
 * Shows a club's step up to a new grade: the new grade's name, the emblems on either side of the
 * step, and a sound.
 */
#include "ui/club/ClubGradePromoteUI.h"

#include "app/common/Emblems.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"

SCREEN(ClubGradePromoteUI, SeasonResultUI, WIDGETS(gradeLabel, beforeGrade, afterGrade))
SCREEN_PATH(ClubGradePromoteUI, "UI/Prefabs/club/ClubPromote")

void ClubGradePromoteUI::Setting(int gradeId) {
  gradeLabel->text = TextOf(Tables().clubGradeTable.GetClubGrade(gradeId)->ClubGradeNameId);
  // The old grade is taken as one id lower, so grade 4 shows emblems 3 and 4.
  beforeGrade->picture = Common::GetClubEmblem(gradeId - 1);
  afterGrade->picture = Common::GetClubEmblem(gradeId);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_ClubGradeUp");
}
