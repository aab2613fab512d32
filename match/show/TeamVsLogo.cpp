#include "match/show/TeamVsLogo.h"

#include "app/common/Emblems.h"
#include "app/common/Flags.h"
#include "app/common/Grades.h"
#include "core/common/Chance.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/PhotoUI.h"

namespace {

// Where only one side will bat, the other sends its pitcher.
Ref<UserPlayerData> PlayerOnShow(HomeAway side) {
  const BattleTeamData& team = *Game().GetTeam(side);
  const bool isOneHalf = Game().GameMode == GameMode::Pom || Game().GameMode == GameMode::STMode;
  if (isOneHalf && side == Game().GetHomeAwayDefence()) return team.GetCurrentPitcher();
  return team.GetHitterData(Game().m_data.m_currentBatterIndex[side]);
}

}  // namespace

SCREEN(TeamVsLogo, Screen,
  WIDGETS(character, hitterName, hitNum, playerType, ovr, me)
  OPTIONAL(photo, nickname, ClubName, logo, ClubNation, stadiumBg, hitterGrade))

void TeamVsLogo::Setting(HomeAway side) {
  const BattleTeamData& team = *Game().GetTeam(side);
  const Ref<UserPlayerData> player = PlayerOnShow(side);
  me->SetActive(side == Game().m_data.m_myHomeAway);
  ShowTeam(team);

  Common::SetOvrNumberUI(ovr, player->OVR());
  hitterName->text = player->name();
  hitNum->text =
      player->IsPitcher() ? ToText(DefencePosition::P) : ToText(Game().m_data.m_currentBatterIndex[side] + 1);
  playerType->text = TextOf(player->IsPitcher() ? SysMessageType::Management_Pitcher : SysMessageType::Ingame_Hitter);
  if (hitterGrade) hitterGrade->color = Common::GetRarityColor(player->rarity);

  character->Init(side == HomeAway::Away ? UIModelView::E_DEPTH::DEPTH1 : UIModelView::E_DEPTH::DEPTH2);
  character->ModelSet(player, team.currentUniform->UniformBasicId, side);
  character->GetCharacterManager()->SetLobbyAni("Idle");
  Start(Co_Pose());
}

void TeamVsLogo::ShowTeam(const BattleTeamData& team) {
  if (photo) photo->Setting(team);
  if (logo) logo->picture = Common::GetLogoTexture(team.CurrentLogoID);
  if (nickname) nickname->text = team.nickname;
  if (ClubName) ClubName->text = team.clubName;
  if (ClubNation) ClubNation->picture = CountriesFlags::LoadFlagTexture(team.clubCountry);
  if (stadiumBg) {
    const int stadium = Game().m_data.m_currentStadium->StadiumBasicId;
    stadiumBg->picture = Common::GetStadiumBack(*Tables().stadiumBasicTable.GetDataFromBasicID(stadium));
  }
}

Sequence TeamVsLogo::Co_Pose() {
  constexpr float Soonest = 0.5f, Latest = 1.5f;
  co_await Seconds(Common::Rand(Soonest, Latest));
  character->GetCharacterManager()->SetLobbyAni("Lobby_Growup_Success_01");
}

void TeamVsLogo::OnHide() {
  if (const Ref<SceneObject> model = character->GetModelObj()) model->Destroy();
}
