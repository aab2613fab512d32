#include "ui/clubsearch/ClubJoinMakePopupUI.h"

SCREEN(ClubJoinMakePopupUI, Screen)
SCREEN_PATH(ClubJoinMakePopupUI, "UI/Prefabs/clubsearch/ClubJoinMakePopupUI")
