#include "ui/clubleague/RostManagementUI.h"

SCREEN(RostManagementUI, Screen)
SCREEN_PATH(RostManagementUI, "UI/Prefabs/clubleague/RostManagementUI")

void RostManagementUI::Setting(const Ref<ConfrontationUI>&) {}
