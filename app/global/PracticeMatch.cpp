// The lobby's practice match.
#include "app/global/Global.h"
#include "core/common/Chance.h"
#include "model/account/UserData.h"
#include "model/match/GameManager.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

void Global::TestSingleTeamSetting() {
  constexpr int PracticeStadiums = 8, PracticeUniforms = 3;
  const UserData& user = *UserData::Instance();
  GameManager& game = *GameManager::Instance();
  // The + 1 relies on Rand leaving out its upper bound: stadiums 1 to 8 here, uniforms 1 to 3
  // below.
  game.m_data.m_currentStadium = Tables().stadiumResourceTable.Get(Common::Rand(1, PracticeStadiums + 1));

  // Two team objects are built from the same user, so the opponent's uniform and nickname can be
  // set on its own object. Only the player's side wears the equipped uniform.
  const Ref<BattleTeamData> mine = BattleTeamData::Of(user), other = BattleTeamData::Of(user);
  const HomeAway mySide = Common::RandRatio(50) ? HomeAway::Home : HomeAway::Away;
  mine->TestInit(user.EquippedUniformID);
  other->TestInit(Common::Rand(1, PracticeUniforms + 1));
  other->nickname = "CPU";
  game.SetLastInning(mySide, mine, other);
  game.SetRunners(true, true, true);
}
