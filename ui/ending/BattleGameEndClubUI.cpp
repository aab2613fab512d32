/*
 * Shows how a club match ended and leads on to another match or to the lobby. SetGameEnd, called
 * from outside, fills the screen and starts WinAni, which plays the verdict and then brings the
 * rematch button. Both buttons note the choice in regameClick and ask the server to let the player
 * out. Its answer reaches OnProcess, and OnLetGo disconnects and follows the choice. With the link
 * already lost, the question is skipped.
 */
#include "ui/ending/BattleGameEndClubUI.h"

#include "app/global/LobbyHandover.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "match/control/Feel.h"
#include "match/link/BattleNetwork.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/CommonItemUI.h"
#include "ui/pairing/BattleMatchClubUI.h"

namespace {

BattleSession& Link() { return *BattleNetworkClub::Instance(); }
// Reads the match's end message, so it may be asked only once that has arrived.
const ZezClubBattle::GameEndResult& ClubResult() { return *Game().m_data.gameEndClub->GameEndResult; }

}  // namespace

SCREEN(BattleGameEndClubUI, Screen,
  WIDGETS(btnRegame, btnGameOut, winAni, modelView, RewardItem, RewardGrid, CpItem, CpCount)
  EVENTS(OnClickRegame, OnClickGameOut))
SCREEN_PATH(BattleGameEndClubUI, "UI/Prefabs/ending/ClubMatchResult")

void BattleGameEndClubUI::OnShow() {
  // Kept, so that OnHide unsubscribes from this very client even if the session has another by
  // then.
  heard = Link().tcpClient;
  heard->Processing.Add({this, &BattleGameEndClubUI::OnProcess});
}

void BattleGameEndClubUI::OnHide() {
  // The exchange empties heard, so a second hide finds nothing to remove.
  if (heard) std::exchange(heard, {})->Processing.Remove({this, &BattleGameEndClubUI::OnProcess});
}

void BattleGameEndClubUI::OnStart() {
  Cameras().CameraSet(VirCamType::Effect_STModeResult);
  // The popup is for matches decided by default; a played one goes without.
  if (!ClubResult().IsUnearnedWin) return;
  const bool won = ClubResult().WinTeam == Game().m_data.m_myHomeAway;
  CreateDefaultPopup(
      {.text = TextOf(won ? SysMessageType::Network_WinByDefault : SysMessageType::Network_LoseByDefault)});
}

void BattleGameEndClubUI::SetGameEnd() {
  ShowPlayer();
  btnGameOut->Show();
  CpItem->SetActive(ClubResult().ClubPoint >= 1);
  CpCount->text = Format("x{0}", ClubResult().ClubPoint);
  for (const Ref<Zez::Item>& reward : ClubResult().Rewards)
    Make(RewardItem, RewardGrid->object)->GetBelow<CommonItemUI>()->SetItem(*reward);
  RewardGrid->Reposition();
  Start(WinAni());
}

void BattleGameEndClubUI::ShowPlayer() {
  const BattleTeamData& team = *Game().GetMyTeam();
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(team.GetBestOvrPlayer(), team.currentUniform->UniformBasicId, Game().m_data.m_myHomeAway);
  modelView->GetCharacterManager()->SetLobbyAni("Idle");
}

// The rematch button comes back after 1 + 2 = 3 seconds, while the exit is left as SetGameEnd
// showed it.
Sequence BattleGameEndClubUI::WinAni() {
  constexpr float BeforeVerdict = 1, VerdictSeconds = 2;
  btnRegame->Hide();
  co_await Seconds(BeforeVerdict);
  ShowVerdict();
  co_await Seconds(VerdictSeconds);
  btnRegame->Show();
}

void BattleGameEndClubUI::ShowVerdict() {
  const PlayData& match = Game().m_data;
  // With IsAllLose set, the match counts as drawn here: the Draw animation plays, but with the
  // lose sound, and the player's figure fails as in any match not won.
  const bool isDrawn = match.IsAllLose || match.m_winHomeAway == HomeAway::None;
  const bool hasWon = !isDrawn && match.m_winHomeAway == match.m_myHomeAway;
  const Ref<CharacterManager> player = modelView->GetCharacterManager();
  if (hasWon) {
    player->SuccessAniStart();
  } else {
    player->FailAniStart();
  }
  winAni->Play(hasWon ? "GameResultWin" : isDrawn ? "GameResultDraw" : "GameResultDefeat");
  PlayEffect(hasWon ? "KX_SFX_08_WIN" : isDrawn && !match.IsAllLose ? "KX_SFX_08_DRAW" : "KX_SFX_08_LOSE");
}

void BattleGameEndClubUI::OnProcess(Ref<ZezBattle::Protocol> message) {
  const auto out = message.As<ZezBattle::GameOutA>();
  // Others may leave as well; the player's own Suid marks the answer that counts.
  if (out && out->Suid == UserData::Instance()->Suid) OnLetGo();
}

void BattleGameEndClubUI::OnClickRegame() {
  regameClick = true;
  LeaveTheBattle();
}

void BattleGameEndClubUI::OnClickGameOut() {
  regameClick = false;
  LeaveTheBattle();
}

bool BattleGameEndClubUI::OnBackKey() {
  // While the exit button is hidden, the key does nothing.
  if (btnGameOut->IsActive()) OnClickGameOut();
  return true;
}

// Once the battle has been left, or lost, nobody answers there.
void BattleGameEndClubUI::LeaveTheBattle() {
  AudioManager::Instance()->PlayUINormalClk();
  if (Link().tcpClient->GetDisconnect()) return OnLetGo();
  Link().tcpClient->Send<ZezBattle::GameOutQ>();
}

void BattleGameEndClubUI::OnLetGo() {
  Link().Disconnect();
  // False unless the rematch was the last button pressed, so being let go without a press leads to
  // the lobby.
  if (regameClick) {
    GoMatch();
  } else {
    GoLobby();
  }
}

// A match that was joined again from the title has come without the club's team.
void BattleGameEndClubUI::GoMatch() {
  if (*ConfrontationTeamManager::team) return SearchAgain();
  const auto answered = [this](Ref<ZezGame::ConfrontationInfoRes> answer) {
    // The club's team has to be filled in before the search starts. If the request fails, the
    // player goes to the lobby instead.
    ConfrontationTeamManager::Init(*answer->Info);
    SearchAgain();
  };
  Quintaro2WebClient::Request(New<ZezGame::ConfrontationInfoReq>(), true, {this, answered},
                              {this, &BattleGameEndClubUI::GoLobby});
}

void BattleGameEndClubUI::SearchAgain() {
  object->Destroy();
  // ClubResult reads the match's data and not this screen's, so it still answers after Destroy.
  Open<BattleMatchClubUI>()->SetMatching(ClubResult().MyClubRank);
}

void BattleGameEndClubUI::GoLobby() {
  Link().Disconnect();
  // A note for the lobby, so it is written before the state changes.
  LobbyHandover::Current().homeEnterPopup = HomeEnterPopup::ClubBattle;
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}
