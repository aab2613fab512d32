#include "ui/clubmates/ClubPopupMemberUI.h"

SCREEN(ClubPopupMemberUI, Screen)
SCREEN_PATH(ClubPopupMemberUI, "UI/Prefabs/clubmates/ClubPopupMemberUI")

void ClubPopupMemberUI::UpdateList(const List<Ref<Zez::ClubMember>>&) {}
