#include "ui/clubsearch/ClubSearchPopupUI.h"

SCREEN(ClubSearchPopupUI, Screen)
SCREEN_PATH(ClubSearchPopupUI, "UI/Prefabs/clubsearch/ClubSearchPopupUI")
