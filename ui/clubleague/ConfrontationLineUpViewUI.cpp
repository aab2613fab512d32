#include "ui/clubleague/ConfrontationLineUpViewUI.h"

SCREEN(ConfrontationLineUpViewUI, Screen)
SCREEN_PATH(ConfrontationLineUpViewUI, "UI/Prefabs/clubleague/ConfrontationLineUpViewUI")

void ConfrontationLineUpViewUI::Setting(const Ref<ConfrontationUI>&) {}
