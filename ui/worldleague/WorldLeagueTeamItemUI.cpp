/*
 * Fills a team's marker with its logo, its overall number and an icon for each position it
 * requires. The list of required positions decides the rest: when it is empty, the help object and
 * the icon strip are hidden and a tap opens the line-up, otherwise a tap opens the info window.
 */
#include "ui/worldleague/WorldLeagueTeamItemUI.h"

#include "app/common/Cards.h"
#include "app/common/Grades.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeageTeamlineup.h"
#include "ui/worldleague/WorldLeagueInfoUI.h"

namespace {

constexpr int IconWidth = 88, BackMargin = 24;

}  // namespace

SCREEN(WorldLeagueTeamItemUI, Screen,
  WIDGETS(grid, defencePos, defencePosBG, help, teamOvr, teamIcon)
  EVENTS(OnClickBtn))

void WorldLeagueTeamItemUI::Setting(const Ref<WorldLeagueTeamData>& shown) {
  team = shown;
  const List<Zez::PositionType>& needed = team->info->RequiredPositions;
  Abroad::ShowLogo(team->info->TeamId, teamIcon);
  Common::SetOvrNumberUI(teamOvr, team->defaultOvr);
  help->SetActive(!needed.empty());
  // The loop runs over the icon widgets, so those beyond the needed positions are switched off
  // when the marker is filled again.
  for (int i = 0; i < std::ssize(defencePos); ++i) {
    defencePos[i]->object->SetActive(i < needed.Count());
    if (i < needed.Count()) defencePos[i]->image = Common::GetPositionIcon(PositionType(+needed[i]));
  }
  defencePosBG->object->SetActive(!needed.empty());
  // Two needed positions give 88 * 2 + 24 = 200.
  defencePosBG->size.x = IconWidth * needed.Count() + BackMargin;
  grid->Reposition();
}

void WorldLeagueTeamItemUI::OnClickBtn() {
  if (team->info->RequiredPositions.empty()) {
    Open<WorldLeageTeamlineup>()->Setting(*team);
  } else {
    Open<WorldLeagueInfoUI>()->Setting(team);
  }
  AudioManager::Instance()->PlayUINormalClk();
}
