#include "ui/clubmates/ClubAttendancePopupUI.h"

SCREEN(ClubAttendancePopupUI, Screen)
SCREEN_PATH(ClubAttendancePopupUI, "UI/Prefabs/clubmates/ClubAttendancePopupUI")

void ClubAttendancePopupUI::UpdateList(const List<Ref<Zez::ClubMember>>&) {}
