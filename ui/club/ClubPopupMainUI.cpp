#include "ui/club/ClubPopupMainUI.h"

SCREEN(ClubPopupMainUI, Screen)
SCREEN_PATH(ClubPopupMainUI, "UI/Prefabs/club/ClubPopupMainUI")

void ClubPopupMainUI::SetClubInfo(Ref<Zez::ClubInfo>) {}
void ClubPopupMainUI::AddMember() {}
