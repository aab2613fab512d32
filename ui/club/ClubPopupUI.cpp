#include "ui/club/ClubPopupUI.h"

SCREEN(ClubPopupUI, Screen)
SCREEN_PATH(ClubPopupUI, "UI/Prefabs/club/ClubPopupUI")

void ClubPopupUI::SetClanData(const Ref<Zez::ClubInfo>& newInfo) { info = newInfo; }
