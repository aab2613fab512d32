#include "ui/coop/ClubCooperationUI.h"

SCREEN(ClubCooperationUI, Screen)
SCREEN_PATH(ClubCooperationUI, "UI/Prefabs/coop/ClubCooperationUI")

void ClubCooperationUI::ResetUI() {}
