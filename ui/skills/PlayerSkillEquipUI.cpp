#include "ui/skills/PlayerSkillEquipUI.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(PlayerSkillEquipUI)

void PlayerSkillEquipUI::SetSkillUI(const Ref<UserPlayerData>&, int) { ComesLater(); }
