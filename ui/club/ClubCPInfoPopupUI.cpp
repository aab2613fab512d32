#include "ui/club/ClubCPInfoPopupUI.h"

SCREEN(ClubCPInfoPopupUI, Screen)
SCREEN_PATH(ClubCPInfoPopupUI, "UI/Prefabs/club/ClubCPInfoPopupUI")
