/*
 * Writes one team's season record into one of two looks, index 0 for the player's own team and 1
 * for an opponent, and shows only that look.
 */
#include "ui/worldleague/WorldLeagueTeamResultItemUI.h"

#include "core/common/Maths.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "ui/worldleague/Abroad.h"

SCREEN(WorldLeagueTeamResultItemUI, Screen, WIDGETS(me, opp, rank, logo, teamName, win, draw, lose, winRate))

void WorldLeagueTeamResultItemUI::Setting(const Zez::WorldLeagueTeamResult& result, bool my) {
  me->SetActive(my);
  opp->SetActive(!my);
  const int look = my ? 0 : 1;
  // Draws don't count: 3 wins, 1 draw and 2 losses give 0.6. Without a win the rate is 0, which
  // also avoids 0 / 0.
  const float rate = result.Win < 1 ? 0 : float(result.Win) / float(result.Win + result.Lose);
  rank[look]->text = ToText(result.Rank);
  Abroad::ShowLogo(result.TeamId, logo[look]);
  teamName[look]->text = Abroad::TeamName(result.TeamId);
  win[look]->text = ToText(result.Win);
  draw[look]->text = ToText(result.Draw);
  lose[look]->text = ToText(result.Lose);
  // Rounded down, so 2 wins and 1 loss show 0.666.
  winRate[look]->text = Format("{0:0.000}", Common::Floor(rate, 3));
}
