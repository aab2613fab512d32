/*
 * Takes a finished league match from its result to one of three exits. SetGameEnd lays out both
 * cards and the stakes, and the winAni sequence then reveals the verdict, the prizes and the
 * buttons in timed steps. Clicks and server messages meet in road: the regame and exit buttons can
 * set it only from None, and once it is NextMatch or Rewards a late message gets no further than
 * the base class. The way to the lobby is a chain, CheckOut, ShowXp, ShowGold and GoLobby, in
 * which each step passes the next one on as a callback or calls it directly.
 */
#include "ui/ending/BattleGameEndUI.h"

#include "app/common/Emblems.h"
#include "app/global/LiveBattle.h"
#include "app/lobby/Entries.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/hud/emoticons/EmoticonUI.h"
#include "match/link/BattleSession.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/battle/SessionMessages.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "ui/ending/ClassPromoteUI.h"
#include "ui/ending/ContentsOpenAlert.h"
#include "ui/ending/DoubleGoldPopupUI.h"
#include "ui/ending/GameEndPlayerXpEffect.h"
#include "ui/ending/MatchPrizes.h"
#include "ui/pairing/BattleMatchGains.h"
#include "ui/pairing/BattleMatchRewardMoney.h"
#include "ui/pairing/BattleMatchUser.h"
#include "ui/pairing/MatchFacts.h"
#include "ui/pairing/SuperSurvivalWinningUI.h"

namespace {

using CardState = BattleMatchUser::State;

// The sound belongs to the player's own card. It views a string literal, so the struct can be
// returned and copied freely.
struct CardsVerdict {
  CardState mine, theirs;
  std::string_view sound;
};

// The order of the tests matters. IsAllLose comes first, so both cards show Lose whatever
// m_winHomeAway holds, and None must be ruled out before the sides are compared. With the player
// at home and an away win, the first three tests fail and the last line gives Lose for the player
// and Win for the opponent.
CardsVerdict CardsVerdictOn(const PlayData& match) {
  using enum CardState;
  if (match.IsAllLose) return {Lose, Lose, "KX_SFX_08_LOSE"};
  if (match.m_winHomeAway == HomeAway::None) return {Draw, Draw, "KX_SFX_08_DRAW"};
  if (match.m_winHomeAway == match.m_myHomeAway) return {Win, Lose, "KX_SFX_08_WIN"};
  return {Lose, Win, "KX_SFX_08_LOSE"};
}

// A step's screen also goes with the scene, as after a lost connection. What was to follow it is then kept for later.
bool IsSceneOnItsWayOut() { return Scenes::Current().IsEnding() || !ControllerManager::Instance()->IsSceneLoad(); }

}  // namespace

SCREEN(BattleGameEndUI, BattleMatchUI,
  WIDGETS(btnRematch, btnRegame, btnGameOut, btnRematchMask, getBox, quickDeliveryGauge, myReward, contentsOpenAlert)
  EVENTS(OnClickRematch, OnClickRegame, OnClickGameOut))
SCREEN_PATH(BattleGameEndUI, "UI/Prefabs/ending/BattleGameEndUI")

// The result.

void BattleGameEndUI::SetGameEnd() {
  const ZezBattle::GameEndResult& result = LeagueResult();
  // The mask is more than a picture: OnClickRematch refuses while it is active.
  btnRematchMask->SetActive(!result.IsRematchable);
  // Starting this before the cards are set up is fine, because the sequence begins with a wait of
  // one second.
  Restart(winAni, WinAni());

  Game().GetMyTeam()->IsNationalPlayer = result.IsNationalPlayer;
  Game().GetOpponentTeam()->IsNationalPlayer = result.OtherIsNationalPlayer;
  for (const Ref<BattleMatchUser>& card : matchUser) card->Init();
  // Card 0 is the player's and card 1 the opponent's throughout. Both stay Idle, giving nothing
  // away, until ShowVerdict.
  matchUser[0]->ChangeState(CardState::Idle, Game().GetMyTeam(), true);
  matchUser[1]->ChangeState(CardState::Idle, Game().GetOpponentTeam(), false);
  matchUser[0]->SetWinningStreak(result.PreContinuousWinLose, result.PostContinuousWinLose);
  matchUser[1]->SetWinningStreak(result.OtherPreContinuousWinLose, result.OtherPostContinuousWinLose);
  ShowStakesAsTheyWere();
  contentsOpenAlert->Setting(UserData::Instance()->record->GameCount());
}

void BattleGameEndUI::ShowStakesAsTheyWere() {
  using enum SysMessageType;
  const ZezBattle::GameEndResult& result = LeagueResult();
  // The class from before the match is used, since the account may hold a new one by now. Its id
  // must have a row in the table, as the pointer is followed unchecked.
  const QuintaroTable::Class& before = *Tables().classTable.Get(+result.PreClassId);
  const bool drawn = Game().m_data.m_winHomeAway == HomeAway::None;
  classEmblem->picture = Common::GetClassEmblem(before);
  // Only a draw shows DefeatGold. A loss still shows WinGold, the sum that was at stake.
  rewardMoney->Init(drawn ? before.DefeatGold : before.WinGold, TextOf(drawn ? Crestmak_GoldReward : Crestmak_WinGold));

  const Ref<Zez::RewardEventData> event = result.RewardEventData;
  rewardEvent->SetActive(bool(event));
  // An event of type Box still switches the panel on, but the icon keeps the picture it had.
  if (event && event->EventType != Zez::RewardEventType::Box) rewardEventIcon->Load("Texture/Event/" + event->Resource);

  const Ref<SuperSurvivalData> survival = UserData::Instance()->superSurvivalData;
  if (UserData::SuperSurvivalPlaying.Get() && survival && survival->Info) superSurvivalMatchWinningUI->Setting();
}

void BattleGameEndUI::OnStart() {
  using enum SysMessageType;
  InGame().StopAll();
  BattleMatchUI::OnStart();
  emoticonUI->Setting(EmoticonAnimation::ArrowDirection::Bottom);
  const ZezBattle::GameEndResult& result = LeagueResult();
  if (result.IsUnearnedWin) {
    // The flag does not tell who won, so the winner's side is compared with the player's to choose
    // between the two texts.
    const bool won = result.WinTeam == Game().m_data.m_myHomeAway;
    CreateDefaultPopup({.text = TextOf(won ? Network_WinByDefault : Network_LoseByDefault)});
  }
  if (result.SuperSurvivalEnded) CreateDefaultPopup({.text = TextOf(Event_SuperSurvival_EventEnd)});
}

// The verdict falls at 1 second, the gauge starts at 2.3 and the buttons come at 3. If the
// sequence is stopped earlier, the remaining steps do not happen, which HideResult relies on.
Sequence BattleGameEndUI::WinAni() {
  constexpr float BeforeVerdict = 1, BeforeTicket = 1.3f, TicketSeconds = 0.7f;
  co_await Seconds(BeforeVerdict);
  ShowVerdict();
  co_await Seconds(BeforeTicket);
  quickDeliveryGauge->AniStart(TicketSeconds);
  co_await Seconds(TicketSeconds);
  btnRematch->Show();
  btnRegame->Show();
  // Checked again at the end because ShowVerdict gives the opponent's card a result state, and so
  // wipes out an Out that a GameOutA set during the first second.
  if (!LiveBattle::Current().battleExistOpponent) ShowOpponentOut();
}

void BattleGameEndUI::ShowVerdict() {
  const CardsVerdict verdict = CardsVerdictOn(Game().m_data);
  matchUser[0]->ChangeState(verdict.mine, Game().GetMyTeam(), true);
  matchUser[1]->ChangeState(verdict.theirs, Game().GetOpponentTeam(), false);
  PlayEffect(verdict.sound);
  // The cards are passed on only after their states have changed to the verdict.
  rewardMoney->Reward(matchUser);
  getBox->Setting();
  quickDeliveryGauge->Setting();
  myReward->Setting();
}

void BattleGameEndUI::ShowOpponentOut() {
  btnRematchMask->Show();
  // Both WinAni and a GameOutA can lead here, so the state is tested to keep the card from
  // entering Out twice.
  if (matchUser[1]->state != CardState::Out) matchUser[1]->ChangeState(CardState::Out, Game().GetOpponentTeam(), false);
}

void BattleGameEndUI::HideResult() {
  road = Road::NextMatch;
  // Without this stop, a rematch agreed before the third second would have its screen overlaid by
  // the buttons that WinAni shows last.
  winAni.Stop();
  for (const auto& part : {btnRematch, btnRegame, btnGameOut, myReward->object, contentsOpenAlert->object})
    part->Hide();
  getBox->SetVisible(false);
  quickDeliveryGauge->Hide();
}

void BattleGameEndUI::OnProcess(Ref<ZezBattle::Protocol> message) {
  BattleMatchUI::OnProcess(message);
  // The base class has had the message by now. From here on the match is over for this screen, so
  // a late request or departure must not touch the cards.
  if (road == Road::NextMatch || road == Road::Rewards) return;
  const int64_t me = UserData::Instance()->Suid;
  if (const auto asked = message.As<ZezBattle::RematchA>()) {
    OnRematchAsked(asked->Suid == me);
  } else if (const auto match = message.As<ZezBattle::RematchAll>()) {
    OnRematchAll(*match);
  } else if (const auto out = message.As<ZezBattle::GameOutA>()) {
    // The player's own GameOutA answers the GameOutQ sent by LeaveTheBattle, and it is what moves
    // the chosen road on.
    if (out->Suid == me) return OnLetGo();
    if (road != Road::Regame) ShowOpponentOut();
  }
}

// A rematch.

void BattleGameEndUI::OnClickRematch() {
  // Asking for a rematch leaves road at None, so the player can still pick another exit while
  // waiting. The mask shown below is what stops a second RematchQ.
  if (road != Road::None || btnRematchMask->IsActive() || !Common::GamePlayAbleCheck()) return;
  btnRematchMask->Show();
  contentsOpenAlert->object->Hide();  // The player's speech takes its place.
  Link().tcpClient->Send<ZezBattle::RematchQ>();
}

void BattleGameEndUI::OnRematchAsked(bool byMe) {
  // A request from an opponent who has already gone is dropped, while the player's own is still
  // shown.
  if (!byMe && !LiveBattle::Current().battleExistOpponent) return;
  // The card of whoever asked is given the other card's GetRematch, so the two sides can be shown
  // in relation to each other.
  matchUser[byMe ? 0 : 1]->Rematch(matchUser[byMe ? 1 : 0]->GetRematch());
}

// It holds even if the player has since asked to go: the server had paired the two before it heard of that.
void BattleGameEndUI::OnRematchAll(const ZezBattle::RematchAll& match) {
  ZezBattle::BattleClient& client = *Link().tcpClient;
  ZezBattle::MatchTerms terms;
  // The rematch is played over the same connection, so its id and key come from the client and
  // only the teams and the status option from the message.
  terms.BattleId = client.battleId;
  terms.BattleKey = client.battleKey;
  terms.IsAiMatch = Game().IsAiPlay;
  terms.BattleStatusOption = match.BattleStatusOption;
  terms.HomeTeam = match.HomeTeam;
  terms.AwayTeam = match.AwayTeam;
  // If the match is not taken, nothing has changed yet and the result stays on screen.
  if (!Link().TakeMatch(terms)) return;
  client.isGameEnd = false;
  // This must come before MatchComplete: it stops winAni and moves road to NextMatch, so nothing
  // of the old result can come back over the new pairing.
  HideResult();
  MatchComplete(true);
  ShowStakes();
}

// Leaving the opponent, for another or for the lobby.

void BattleGameEndUI::OnClickRegame() {
  if (road == Road::None && Common::GamePlayAbleCheck()) LeaveTheBattle(Road::Regame);
}

bool BattleGameEndUI::OnBackKey() {
  // The base class has first claim on the key. Otherwise it acts as the exit button, but only
  // while that button is active.
  if (!BattleMatchUI::OnBackKey() && btnGameOut->IsActive()) OnClickGameOut();
  return true;
}

void BattleGameEndUI::LeaveTheBattle(Road chosen) {
  // The first choice stands. A second click while the server's answer is awaited changes nothing.
  if (road != Road::None) return;
  road = chosen;
  // After a failure on the road to the lobby, the battle has been left already.
  if (Link().tcpClient->GetDisconnect()) return OnLetGo();
  Link().tcpClient->Send<ZezBattle::GameOutQ>();
}

void BattleGameEndUI::OnLetGo() {
  // Every road but Regame ends in the lobby, and CheckOut closes the connection itself.
  if (road != Road::Regame) return CheckOut();
  Link().Disconnect();
  SetMatching();
}

void BattleGameEndUI::SetMatching() {
  HideResult();
  BattleMatchUI::SetMatching();
}

// The road to the lobby.

void BattleGameEndUI::CheckOut() {
  // A second call must not send the request again or open the reward screens twice.
  if (road == Road::Rewards) return;
  road = Road::Rewards;
  Link().Disconnect();
  btnRematchMask->Show();
  // If the request fails, road returns to None and the player can choose again. The connection is
  // closed by then, so LeaveTheBattle goes straight to OnLetGo.
  Quintaro2WebClient::Request(New<ZezGame::DoubleGoldCheckReq>(), true, {this, &BattleGameEndUI::ShowXp},
                              {this, [this] { road = Road::None; }});
}

void BattleGameEndUI::ShowXp(Ref<ZezGame::DoubleGoldCheckRes> rewards) {
  if (rewards->PlayerXps.empty()) return ShowGold(*rewards);
  // The lambda holds its own Ref to the answer, which keeps it alive until the XP screen ends and
  // ShowGold reads it.
  Open<GameEndPlayerXpEffect>()->Setting(*rewards, {this, [this, rewards] { ShowGold(*rewards); }});
}

void BattleGameEndUI::ShowGold(const ZezGame::DoubleGoldCheckRes& rewards) {
  if (IsSceneOnItsWayOut()) return;
  if (!rewards.NeedToPopUp) return GoLobby();
  Open<DoubleGoldPopupUI>()->Setting(rewards, {this, &BattleGameEndUI::GoLobby});
}

void BattleGameEndUI::GoLobby() {
  if (IsSceneOnItsWayOut()) return;
  const int classId = UserData::Instance()->ClassId;
  // This can run twice on one way out. With a saved best of 4 and a class of 5, the first pass
  // saves 5 and opens the promotion; its tap comes back here, 5 is no longer below 5, and the
  // lobby opens. Saving before opening is what ends the loop.
  if (UserData::SaveBestClass.Get() >= classId) return BattleMatchUI::GoLobby();
  UserData::SaveBestClass.Set(classId);
  Open<ClassPromoteUI>()->Setting({this, &BattleGameEndUI::GoLobby});
}
