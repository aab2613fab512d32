#include "ui/clubleague/ConfrontationUI.h"

SCREEN(ConfrontationUI, Screen)
SCREEN_PATH(ConfrontationUI, "UI/Prefabs/clubleague/ConfrontationUI")

void ConfrontationUI::Setting(Ref<ZezGame::ConfrontationInfoRes>) {}
void ConfrontationUI::ConfrontationInfoReq() {}
void ConfrontationUI::ResetUI() {}
