/*
 * Sets up the card list for a slot abroad and shows the least rating that the chosen team accepts.
 */
#include "ui/worldleague/WorldLeaguePlayerChangePopupUI.h"

#include "app/global/WorldLeagueChoice.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/players/PlayerListUI.h"
#include "ui/worldleague/Abroad.h"

SCREEN(WorldLeaguePlayerChangePopupUI, Screen, WIDGETS(limitOvr, listUI))
SCREEN_PATH(WorldLeaguePlayerChangePopupUI, "UI/Prefabs/worldleague/WorldLeaguePlayerChangePopUpUI")

void WorldLeaguePlayerChangePopupUI::OnCreate() {
  // A team must have been chosen before this screen is created, because its id is read at once.
  const int team = WorldLeagueChoice::Current().SelectWorldLeagueTeam->info->TeamId;
  limitOvr->text = Format("{0} {1}", TextOf(SysMessageType::Management_Own_Sort_1), Abroad::TeamRow(team)->RequireOvr);
  listUI->SetConfrontation(false);
}
