/*
 * Shows the founded team with its stadium, logo, name and players, then leads on to the tutorial.
 * OnCreate reads everything from UserData, so TeamSettingUI fills that in before it opens this
 * screen. A sequence then adds the players one at a time. The button and the back key both end in
 * CloseCall, which lets only the first of them through.
 */
#include "ui/founding/TeamSettingResultUI.h"

#include "app/common/Emblems.h"
#include "app/lobby/EnterMatch.h"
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

namespace {

// The order of the loops decides who stands where: places 0 to 8 are the batters, 9 to 11 the
// starters and 12 to 14 the relievers. The total must not exceed the size of charUIs, whose at()
// throws beyond its end.
std::vector<Ref<UserPlayerData>> PlayersOfThePhotograph(const UserTeamData& team) {
  std::vector<Ref<UserPlayerData>> players;
  for (int order = 0; order < 9; ++order) players.push_back(team.GetHitterData(order));
  for (int order = 0; order < 3; ++order) players.push_back(team.CurrentStartPitcherFromOrder(order));
  for (int order = 0; order < 3; ++order) players.push_back(team.CurrentRelayPitcherFromOrder(order));
  return players;
}

}  // namespace

SCREEN(TeamSettingCharUI, Screen, WIDGETS(modelView, lb_Name))

void TeamSettingCharUI::SetChar(const Ref<UserPlayerData>& player, int idx) {
  object->Show();
  lb_Name->text = player->name();
  // Each figure gets a model slot of its own, from 1 for the first to 15 for the last.
  modelView->Init(idx + 1);
  modelView->ModelSet(player);
  modelView->GetCharacterManager()->SetLobbyAni("LobbyMotion");
}

SCREEN(TeamSettingResultUI, Screen,
  WIDGETS(tx_Stadium, tx_Logo, lb_TeamName, charUIs)
  SETTINGS(entryDelay)
  EVENTS(BackClk))
SCREEN_PATH(TeamSettingResultUI, "UI/Prefabs/founding/TeamSettingResult")

void TeamSettingResultUI::OnCreate() {
  const Ref<UserData> user = UserData::Instance();
  tx_Stadium->picture =
      Common::GetStadiumBack(*Tables().stadiumBasicTable.GetDataFromBasicID(user->HomeBasicStadiumID));
  tx_Logo->picture = Common::GetLogoTexture(user->EquippedUniformID);
  lb_TeamName->text = user->NickName;
  Start(Co_LineUp());
}

// One after the other, for fifteen figures are too much work for one frame.
Sequence TeamSettingResultUI::Co_LineUp() {
  const std::vector<Ref<UserPlayerData>> players = PlayersOfThePhotograph(*UserData::Instance()->team);
  for (int idx = 0; idx < std::ssize(players); ++idx) {
    // The wait comes before each player, the first included: with a delay of 0.1 the last one
    // appears after about 1.5 seconds.
    co_await Seconds(entryDelay);
    charUIs.at(idx)->SetChar(players[idx], idx);
  }
}

bool TeamSettingResultUI::OnBackKey() {
  CloseCall(false);
  return true;
}

// It stays until the scene goes, so that the page beneath is not seen again.
void TeamSettingResultUI::CloseCall(bool sound) {
  if (isClk) return;
  // Stays set for good, since the screen remains up and another tap would enter the tutorial a
  // second time.
  isClk = true;
  if (sound) AudioManager::Instance()->PlayUINormalClk();
  EnterTutorial();
}
