#include "ui/players/PlayerInfoUniqueSkillToolTip.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TouchRouter.h"
#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

SCREEN(PlayerInfoUniqueSkillToolTip, Screen,
  WIDGETS(sp_Back, statIcons, tooltipList)
  SETTINGS(margins, cell))

void PlayerInfoUniqueSkillToolTip::LevelRow::Fill(Layout& layout) { WIDGETS(content, current, Level, statTexts) }

void PlayerInfoUniqueSkillToolTip::OnCreate() {
  TouchRouter::Current().pressed.Add({this, [this] { object->Hide(); }});
}

void PlayerInfoUniqueSkillToolTip::SetTooltip(const UserPlayerData& card) {
  const auto skill = Tables().skillTable[card.uniqueSkillID];
  if (!skill) return;
  const auto effects = Tables().skillEffectTable.GetSkillEffects(skill->SkillEffectId);
  for (int i = 0; i < std::ssize(statIcons); ++i) {
    statIcons[i]->SetEnabled(i < effects.Count());
    if (i < effects.Count()) statIcons[i]->image = effects[i]->SkillEffectIcon;
  }

  const auto levels = Tables().skillTable.GetAllLvSkill(skill->SkillDrawGroupId);
  sp_Back->size = margins + cell * Vec2{static_cast<float>(effects.Count()), static_cast<float>(levels.Count())};
  for (int i = 0; i < std::ssize(tooltipList); ++i) {
    const LevelRow& row = tooltipList[i];
    row.content->SetActive(i < levels.Count());
    if (i >= levels.Count()) continue;
    row.Level->text = ToText(+levels[i]->Level);
    row.current->SetActive(levels[i]->Level == skill->Level);
    const auto values = Tables().skillEffectTable.GetSkillEffects(levels[i]->SkillEffectId);
    for (int k = 0; k < std::ssize(row.statTexts); ++k) {
      row.statTexts[k]->text = k < values.Count() ? SkillEffectTable::GetSkillEffectValueString(values[k]) : "";
    }
  }
}
