#include "ui/clubsearch/ClubDetailPopupUI.h"

SCREEN(ClubDetailPopupUI, Screen)
SCREEN_PATH(ClubDetailPopupUI, "UI/Prefabs/clubsearch/ClubDetailPopupUI")

void ClubDetailPopupUI::RequestClubInfo(int64_t, bool) {}
void ClubDetailPopupUI::SetClubInfo(const Zez::ClubInfo&, bool) {}
