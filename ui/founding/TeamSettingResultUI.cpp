#include "ui/founding/TeamSettingResultUI.h"

#include "app/common/Emblems.h"
#include "app/lobby/EnterTutorial.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/UserTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "ui/cards/UIModelView.h"

SCREEN(TeamSettingCharUI, Screen, WIDGETS(modelView, lb_Name))

void TeamSettingCharUI::SetChar(const Ref<UserPlayerData>& player, int idx) {
  lb_Name->text = player->name();
  modelView->Init(idx + 1);
  modelView->ModelSet(player);
  modelView->GetCharacterManager()->SetLobbyAni("LobbyMotion");
}

SCREEN(TeamSettingResultUI, Screen,
  WIDGETS(tx_Stadium, tx_Logo, lb_TeamName, batters, starters, relievers)
  EVENTS(BackClk))
SCREEN_PATH(TeamSettingResultUI, "UI/Prefabs/founding/TeamSettingResult")

void TeamSettingResultUI::OnCreate() {
  const Ref<UserData> user = UserData::Instance();
  tx_Stadium->picture =
      Common::GetStadiumBack(*Tables().stadiumBasicTable.GetDataFromBasicID(user->HomeBasicStadiumID));
  tx_Logo->picture = Common::GetLogoTexture(user->EquippedUniformID);
  lb_TeamName->text = user->NickName;

  const UserTeamData& team = *user->team;
  int idx = 0;
  for (int i = 0; i < std::ssize(batters); ++i) batters[i]->SetChar(team.GetHitterData(i), idx++);
  for (int i = 0; i < std::ssize(starters); ++i) starters[i]->SetChar(team.CurrentStartPitcherFromOrder(i), idx++);
  for (int i = 0; i < std::ssize(relievers); ++i) relievers[i]->SetChar(team.CurrentRelayPitcherFromOrder(i), idx++);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_ClassUp");
}

bool TeamSettingResultUI::OnBackKey() {
  CloseCall(false);
  return true;
}

// It stays until the scene goes, so that the page beneath is not seen again.
void TeamSettingResultUI::CloseCall(bool sound) {
  if (std::exchange(isClk, true)) return;
  if (sound) AudioManager::Instance()->PlayUINormalClk();
  EnterTutorial();
}
