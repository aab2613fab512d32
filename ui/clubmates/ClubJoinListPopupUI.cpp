#include "ui/clubmates/ClubJoinListPopupUI.h"

SCREEN(ClubJoinListPopupUI, Screen)
SCREEN_PATH(ClubJoinListPopupUI, "UI/Prefabs/clubmates/ClubJoinListPopupUI")

void ClubJoinListPopupUI::UpdateList(const List<Ref<Zez::ClubApplicant>>&, Action<>) {}
