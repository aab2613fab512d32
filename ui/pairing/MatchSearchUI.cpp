/*
 * Carries a search from the connection request to the entry into the match. OnShow puts a listener
 * on the session's client, StartSearch resets both cards and asks for a connection, and OnProcess
 * answers what the server sends. A match taken ends the searching at once, but its presentation
 * waits until the opponent's photo scroll has come to rest and calls MatchComplete. That starts
 * the timed greeting and taunt, after which GoInGame runs. `isSearching` guards the whole: without
 * it, messages are dropped.
 */
#include "ui/pairing/MatchSearchUI.h"

#include "app/global/GameMusic.h"
#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/control/Feel.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "match/link/BattleSession.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/SessionMessages.h"
#include "ui/pairing/BattleMatchUser.h"

namespace {

constexpr float GreetingSeconds = 0.5f, TauntSeconds = 2.5f;

}  // namespace

void MatchSearchUI::Fill(Layout& layout) {
  Screen::Fill(layout);
  WIDGETS(matchUser, btnTryLeave, tip, versus, emoticonUI)
  EVENTS(OnClickTryLeave)
}

BattleSession& MatchSearchUI::Link() const { return *BattleSession::Of(mode); }

bool MatchSearchUI::IsOverAMatch() { return ControllerManager::Instance()->currentState == GameState::InGame; }

void MatchSearchUI::OnShow() {
  // The session gets both callbacks so that the listener can be moved between clients; the direct
  // call below covers the client that is there now.
  Link().resetOnProcess = {this, &MatchSearchUI::ResetOnProcess};
  Link().addOnProcess = {this, &MatchSearchUI::AddOnProcess};
  AddOnProcess();
}

void MatchSearchUI::OnStart() {
  if (IsOverAMatch()) Cameras().CameraSet(VirCamType::Hitter_Stand);
}

void MatchSearchUI::AddOnProcess() {
  // The client itself is remembered, so that ResetOnProcess takes the listener off this one even
  // if the session holds another by then.
  heard = Link().tcpClient;
  heard->Processing.Add({this, &MatchSearchUI::OnProcess});
}

void MatchSearchUI::ResetOnProcess() {
  if (heard) std::exchange(heard, {})->Processing.Remove({this, &MatchSearchUI::OnProcess});
}

void MatchSearchUI::StartSearch(const Ref<BattleTeamData>& mine) {
  // Set before the connection is requested, because OnProcess drops whatever arrives while it is
  // false.
  isSearching = true;
  btnTryLeave->Show();
  Link().RequestConnection();
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = mode;
  GameMusic::PlayMatchBgm();

  // Init clears the flags of an earlier scroll and has to run before PhotoScrollStart.
  for (const Ref<BattleMatchUser>& card : matchUser) card->Init();
  matchUser[0]->ChangeState(BattleMatchUser::State::Idle, mine, true);
  matchUser[1]->ChangeState(BattleMatchUser::State::None, {}, false);
  matchUser[1]->PhotoScrollStart();
  versus->object->Show();
  versus->Play("Searching");
  tip->Show();
  emoticonUI->Show(false);
}

void MatchSearchUI::OnProcess(Ref<ZezBattle::Protocol> message) {
  if (!isSearching) return;
  if (const auto keys = message.As<ZezBattle::AuthA>()) {
    Link().TakeKeys(*keys);
    matchUser[1]->SetPhotoList();
  } else if (const auto match = message.As<ZezBattle::BattleMatch>()) {
    OnBattleMatch(*match);
  } else if (const auto leave = message.As<ZezBattle::TryLeaveA>(); leave && leave->IsOk) {
    GiveUpSearch();
  }
}

void MatchSearchUI::OnBattleMatch(const ZezBattle::BattleMatch& match) {
  // A match that the session does not take leaves the search running, with the button still there.
  if (!Link().TakeMatch(match)) return;
  isSearching = false;
  BattleSession::TakeDifficulty(match);
  btnTryLeave->Hide();
  // The card calls MatchComplete after its closing clip; the session must have set the opponent's
  // team by now.
  matchUser[1]->PhotoScrollSelectAni(Game().GetOpponentTeam(), {this, &MatchSearchUI::MatchComplete});
}

void MatchSearchUI::MatchComplete(bool rematch) {
  Vibrate(Phone::Impact::Heavy);
  PlayEffect("Effect_MatchComplete");
  tip->Hide();
  versus->object->Show();
  versus->Play("Paired");
  Restart(presentation, MatchCompleteAni());
  if (!rematch) emoticonUI->Setting(EmoticonAnimation::ArrowDirection::Bottom);
}

Sequence MatchSearchUI::MatchCompleteAni() {
  // The server is waiting: a side that cannot be shown must not keep the player from the match.
  const auto show = [this](BattleMatchUser::State state) {
    // Each card has its own guard, so trouble with the player's does not keep the opponent's from
    // being shown.
    Guard([&] { matchUser[0]->ChangeState(state, Game().GetMyTeam(), true); });
    Guard([&] { matchUser[1]->ChangeState(state, Game().GetOpponentTeam(), false); });
  };
  show(BattleMatchUser::State::Idle);
  co_await Seconds(GreetingSeconds);
  show(BattleMatchUser::State::Ready);
  co_await Seconds(TauntSeconds);
  GoInGame();
}

void MatchSearchUI::GoInGame() {
  // With the failure popup up, the screen stays where it is. Otherwise the session enters from the
  // lobby, while a search over a match reloads the scene.
  if (Link().networkfailPopup) return;
  if (!IsOverAMatch()) return Link().GoInGame();
  ControllerManager::Instance()->ReLoadScene();
  GameMusic::PlayMatchBgm();
}

void MatchSearchUI::OnClickTryLeave() {
  // No battle server was to be had, or it has let the player go: nobody is left to ask.
  if (!isSearching || Link().tcpClient->GetDisconnect()) return GiveUpSearch();
  // The search goes on until OnProcess gets an answer with IsOk; a refusal changes nothing.
  Link().tcpClient->Send<ZezBattle::TryLeaveQ>();
}

// After a match the screen stays, below the rewards.
void MatchSearchUI::GiveUpSearch() {
  isSearching = false;
  matchUser[1]->PhotoScrollStop();
  versus->object->Hide();
  tip->Hide();
  CheckOut();
}

bool MatchSearchUI::OnBackKey() {
  // The key follows the button: once a match has been taken the button is hidden, and the key is
  // not used here.
  if (!btnTryLeave->IsActive()) return false;
  OnClickTryLeave();
  return true;
}

void MatchSearchUI::GoLobby() {
  Link().Disconnect();
  // Over a match the whole game state changes; from the lobby it is enough to remove this screen
  // and bring back the music that StartSearch replaced.
  if (IsOverAMatch()) return ControllerManager::Instance()->ChangeState(GameState::Lobby);
  object->Destroy();
  LobbyController::Instance()->PlayLobbyBGM();
}
