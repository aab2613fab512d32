#include "ui/players/SkillIConUI.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(SkillIConUI)

void SkillIConUI::SetSkillInfoIcon(const Ref<UserPlayerData>&, int, Action<int>) { ComesLater(); }
void SkillIConUI::SetTooltipIcon(const Ref<UserPlayerData>&, int, float) { ComesLater(); }
