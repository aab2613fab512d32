#include "match/hud/calls/Homerun.h"

#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Grades.h"
#include "core/common/Maths.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"

SCREEN(HomerunText, Screen, WIDGETS(distance))
SCREEN(HomerunBatter, Screen, WIDGETS(obj, playerTexture, teamLogo, position, playerName, ovr, blue, red))

void HomerunText::OnShow() { distance->text = ToText(Common::MeterToFeet(TheFlight().m_distance, 2)); }

// It is filled at once: a second later the next batter may be up.
Sequence HomerunBatter::Co_Show() {
  obj->Hide();
  const GameManager& game = Game();
  const BattleTeamData& team = *game.GetAttackTeam();
  const UserBatterData& batter = *game.GetNowHitter();
  playerTexture->Load("Texture/CardThumbnail/" + batter.playerTexture);
  teamLogo->picture = Common::GetLogoTexture(team.CurrentLogoID);
  position->text = ToText(team.CurrentDefencePosFromBatOrder(game.GetNowHitterIndex()));
  playerName->text = batter.name();
  Common::SetOvrNumberUI(ovr, batter.OVR());
  blue->SetActive(game.GetHomeAwayAttack() == HomeAway::Away);
  red->SetActive(game.GetHomeAwayAttack() == HomeAway::Home);

  co_await Seconds(1);
  obj->Show();
}
