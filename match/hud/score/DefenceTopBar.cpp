/*
 * Writes both sides' names and flags once, when the bar is created, so the match's teams must be
 * known by then.
 */
#include "match/hud/score/DefenceTopBar.h"

#include "app/common/Flags.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/TeamNames.h"

SCREEN(DefenceTopBar, Screen, WIDGETS(away, home))

void DefenceTopBar::Side::Fill(Layout& layout) { WIDGETS(teamName, flag, club) }

void DefenceTopBar::OnCreate() {
  away.Set(*Game().GetAwayTeam());
  home.Set(*Game().GetHomeTeam());
}

void DefenceTopBar::Side::Set(const BattleTeamData& team) {
  teamName->text = ShownName(team);
  flag->picture = CountriesFlags::LoadFlagTexture(ShownCountry(team));
  // Exactly one of flag and club is active for a side.
  flag->object->SetActive(!team.isClubCooperationBot);
  club->SetActive(team.isClubCooperationBot);
}
