/*
 * Supplies a lineup display with the current deck's defenders, in the order that
 * DefencePosCopyToServer gives them.
 */
#include "ui/formations/DefenceLineupRender.h"

#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"

KNOWN_TO_LAYOUTS(DefenceLineupRender)
SCREEN_PATH(DefenceLineupRender, "UI/Prefabs/formations/DefenceLineupRender")

std::vector<int> DefenceLineupRender::Players() const {
  return UserData::Instance()->team->GetCurrentDeck()->DefencePosCopyToServer().ToVector();
}
