#include "match/show/RunnerStateCamera.h"

#include "app/common/Grades.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/cards/UserBatterData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

SCREEN(RunnerStateCamera, Screen,
  WIDGETS(view, charInfo, noRunner, skill, hitNum, runnerName, skillName, ovr, skillIcon))

void RunnerStateCamera::Setting(const Ref<UserBatterData>& batter, int number, const Ref<Picture>& film) {
  constexpr int RunnersBoard = 4;
  view->picture = film;
  charInfo->SetActive(bool(batter));
  noRunner->SetActive(!batter);
  skill->Hide();
  if (!batter) return;

  Common::SetOvrNumberUI(ovr, batter->OVR());
  hitNum->text = ToText(number);
  runnerName->text = batter->name();
  for (const Row<QuintaroTable::Skill>& active : batter->GetActiveSkillList()) {
    const Row<QuintaroTable::SkillBasic> basic = Tables().skillBasicTable[active->SkillBasicId];
    if (basic->UiboardType != RunnersBoard) continue;
    skillName->text = TextOf(SysMessageType(active->SkillNameId));
    skillIcon->image = basic->SkillIcon;
    skill->Show();
  }
}
