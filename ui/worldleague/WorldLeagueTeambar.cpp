/*
 * Writes the same team into both forms of the bar, so that either can be shown without filling it
 * again.
 */
#include "ui/worldleague/WorldLeagueTeambar.h"

#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "ui/worldleague/Abroad.h"

SCREEN(WorldLeagueTeambar, Screen, WIDGETS(on, off))
SCREEN_PATH(WorldLeagueTeambar, "UI/Prefabs/worldleague/WorldLeagueTeambar")

void WorldLeagueTeambar::WorldLeagueTeambarInfo::Fill(Layout& layout) {
  // The two widgets for the change may be absent from a form, so Setting tests each before use.
  WIDGETS(teamName, defaultOvr, logo)
  OPTIONAL(changeOvr, changeOvrObject)
}

void WorldLeagueTeambar::Setting(const WorldLeagueTeamData& team) {
  on.Setting(team);
  off.Setting(team);
}

void WorldLeagueTeambar::WorldLeagueTeambarInfo::Setting(const WorldLeagueTeamData& team) const {
  teamName->text = Abroad::TeamName(team.info->TeamId);
  defaultOvr->text = ToText(team.defaultOvr);
  Abroad::ShowLogo(team.info->TeamId, logo);
  if (!changeOvr) return;
  // Only a gain counts: a default of 80 and a deck of 83 show 3, while a deck of 77 gives 0 and
  // hides changeOvrObject.
  const int change = std::max(team.CurrentDeckOvr() - team.defaultOvr, 0);
  changeOvr->text = ToText(change);
  if (changeOvrObject) changeOvrObject->SetActive(change > 0);
}
