#include "ui/clubmates/ClubBoardPopupUI.h"

SCREEN(ClubBoardPopupUI, Screen)
SCREEN_PATH(ClubBoardPopupUI, "UI/Prefabs/clubmates/ClubBoardPopupUI")

void ClubBoardPopupUI::SetData(const ZezGame::ClubBoardGetRes&) {}
