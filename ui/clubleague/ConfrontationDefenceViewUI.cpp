#include "ui/clubleague/ConfrontationDefenceViewUI.h"

SCREEN(ConfrontationDefenceViewUI, Screen)
SCREEN_PATH(ConfrontationDefenceViewUI, "UI/Prefabs/clubleague/ConfrontationDefenceViewUI")

void ConfrontationDefenceViewUI::Setting(const Ref<ConfrontationUI>&) {}
