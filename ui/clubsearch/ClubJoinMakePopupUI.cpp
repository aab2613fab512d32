#include "ui/clubsearch/ClubJoinMakePopupUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "ui/clubsearch/ClubMakePopupUI.h"
#include "ui/clubsearch/ClubSearchPopupUI.h"

SCREEN(ClubJoinMakePopupUI, Screen, EVENTS(OnClickMake, OnClickJoin))
SCREEN_PATH(ClubJoinMakePopupUI, "UI/Prefabs/clubsearch/ClubJoinMakePopupUI")

void ClubJoinMakePopupUI::OnClickMake() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubMakePopupUI>();
}

void ClubJoinMakePopupUI::OnClickJoin() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubSearchPopupUI>();
}
