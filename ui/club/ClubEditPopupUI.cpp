#include "ui/club/ClubEditPopupUI.h"

SCREEN(ClubEditPopupUI, Screen)
SCREEN_PATH(ClubEditPopupUI, "UI/Prefabs/club/ClubEditPopupUI")

void ClubEditPopupUI::Setting(const Ref<Zez::ClubInfo>&, Action<Ref<Zez::ClubInfo>>) {}
