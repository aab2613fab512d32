/*
 * Sets a line-up player on the left against a possible replacement on the right and carries out
 * what the panels' buttons ask for. The panels and the list are borrowed from the lobby on
 * creation and returned on destruction. Opened for a line-up player, the right side switches
 * between the list and one card; opened for a replacement, tabs choose who on the left would go.
 * The buttons act on leftData and rightData. An exchange sends changed copies of the deck's orders
 * to the server, except on the club's roster, which is changed directly.
 */
#include "ui/players/PlayerChangePop.h"

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/LineUpMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/founding/NicknamePopupUI.h"
#include "ui/growth/GrowthPop.h"
#include "ui/players/PlayerListUI.h"
#include "ui/wardrobe/CostumePopup.h"

namespace {

Ref<UserDeckInfo> CurrentDeck() { return UserData::Instance()->team->GetCurrentDeck(); }

// A lent panel may still carry the placement from its last host, so it is reset under the new
// parent before it shows.
void PutInto(const Ref<SceneObject>& parent, const Ref<SceneObject>& lent) {
  lent->SetParent(parent, SceneObject::Placement::KeepLocal);
  lent->ResetPlacement();
  lent->Show();
}

// Works on a copy, so the deck itself stays as it is: {1, 2, 3} with 2 replaced by 9 returns {1,
// 9, 3}. An id that does not occur changes nothing.
template <size_t N>
std::array<int, N> Replaced(std::array<int, N> ids, int old, int replacement) {
  std::ranges::replace(ids, old, replacement);
  return ids;
}

}  // namespace

SCREEN(PlayerChangePop, Screen, WIDGETS(leftInfoParent, rightInfoParent, rightListParent))
SCREEN_PATH(PlayerChangePop, "UI/Prefabs/players/PlayerChangePopUpUI")

void PlayerChangePop::OnCreate() {
  // The SetPop methods use the borrowed panels at once, so this has to run before them.
  const Ref<LobbyController> lobby = LobbyController::Instance();
  leftInfo = lobby->GetPlayerInfoUI(true);
  rightInfo = lobby->GetPlayerInfoUI(false);
  rightList = lobby->GetPlayerListUI();
  for (const auto& [parent, panel] : {std::pair{leftInfoParent, leftInfo}, std::pair{rightInfoParent, rightInfo}}) {
    PutInto(parent, panel->object);
    panel->SetScaleAni(true);
    panel->ScrollInit();
    panel->SetCallBack({this, &PlayerChangePop::OnPanelButton});
  }
  PutInto(rightListParent, rightList->object);
  rightList->SetScaleAni(true);
  rightList->SetCloseBtn(true, {this, &PlayerChangePop::ClosePop});
  rightList->SetCallBack({this, &PlayerChangePop::PlayerCardListClk});
}

void PlayerChangePop::OnDestroy() {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // Without a lobby there is nobody to return the panels to.
  if (!lobby) return;
  lobby->ReturenPlayerInfoUI(true);
  lobby->ReturenPlayerInfoUI(false);
  lobby->ReturenPlayerListUI();
}

void PlayerChangePop::SetPopList(const Ref<UserPlayerData>& player) {
  // Has to be set before ShowList, which looks for candidates by this card.
  leftData = player;
  leftInfo->SetInfo(player, E_UIPOS::LEFT, isConfrontation);
  leftInfo->SetPositionTapOff();
  leftInfo->SetCloseBtn(false);
  ShowList(true);
}

void PlayerChangePop::SetPopListConfrontation(const Ref<UserPlayerData>& player, Action<> closed) {
  // Comes before SetPopList, which passes the flag to the panels and chooses the source of the
  // candidates by it.
  isConfrontation = true;
  closeCallback = std::move(closed);
  SetPopList(player);
}

void PlayerChangePop::SetPopTarget(const Ref<UserPlayerData>& target) {
  // GetLeftDataFromTarget reads rightData, so it is set first. The left side starts with place 0.
  rightData = target;
  leftData = GetLeftDataFromTarget(0);
  rightList->object->Hide();
  ShowBoth();
  leftInfo->SetCloseBtn(false);
  leftInfo->SetPositionTap(*target, {this, &PlayerChangePop::PositionTapClk}, true);
  rightInfo->SetCloseBtn(true, {this, &PlayerChangePop::ClosePop});
  rightInfo->SetPositionTapOff();
}

void PlayerChangePop::ShowList(bool init) {
  rightInfo->SetScaleAni(false);
  rightInfo->object->Hide();
  rightList->object->Show();
  rightList->SetConfrontation(isConfrontation);
  const auto candidates = isConfrontation
                              ? ConfrontationTeamManager::GetChangeAblePlayers(*leftData)
                              : UserData::Instance()->GetChangeAblePlayers(*leftData, *CurrentDeck(), false);
  // `init` is true on opening and false on the way back from a single card.
  rightList->SetCardList(List<Ref<UserPlayerData>>::From(candidates), init);
}

void PlayerChangePop::ShowBoth() {
  leftInfo->SetInfo(leftData, E_UIPOS::LEFT, isConfrontation);
  // While the list is open there is no second card, yet a change to the left one still ends up
  // here.
  if (rightData) rightInfo->SetInfo(rightData, E_UIPOS::RIGHT, isConfrontation);
}

// A batter can take the place of whoever fields there, or of the designated hitter.
Ref<UserPlayerData> PlayerChangePop::GetLeftDataFromTarget(int place) const {
  // For a batter, place 0 means the card's own position and any other the designated hitter. For a
  // pitcher, it is the place in the relay order for an RP and in the starting order for the rest.
  const Ref<UserTeamData> team = UserData::Instance()->team;
  if (!rightData->IsPitcher()) {
    return team->CurrentHitterDefence(place == 0 ? rightData->cardPosition : DefencePosition::DH);
  }
  if (rightData->positionType == PositionType::RP) return team->CurrentRelayPitcherFromOrder(place);
  return team->CurrentStartPitcherFromOrder(place);
}

void PlayerChangePop::PositionTapClk(int place) {
  leftData = GetLeftDataFromTarget(place);
  leftInfo->SetInfo(leftData, E_UIPOS::LEFT);
}

void PlayerChangePop::PlayerCardListClk(const Ref<UserPlayerData>& player) {
  AudioManager::Instance()->PlayUINormalClk();
  rightList->object->Hide();
  rightData = player;
  rightInfo->object->Show();
  rightInfo->SetScaleAni(true);
  rightInfo->ScrollInit();
  rightInfo->SetInfo(player, E_UIPOS::RIGHT, isConfrontation);
  rightInfo->SetPositionTapOff();
  // Closing the card leads back to the list here, whereas in SetPopTarget, which has no list, it
  // closes the whole popup.
  rightInfo->SetCloseBtn(true, {this, &PlayerChangePop::InfoUIChangeToListUI});
}

void PlayerChangePop::InfoUIChangeToListUI() {
  AudioManager::Instance()->PlayUINormalClk();
  // Cleared so that ShowBoth does not fill the panel that ShowList hides.
  rightData = {};
  ShowList(false);
}

void PlayerChangePop::OnPanelButton(E_BUTTON button, E_UIPOS pos) {
  AudioManager::Instance()->PlayUIConfirmClk();
  const Ref<UserPlayerData> card = pos == E_UIPOS::LEFT ? leftData : rightData;
  // ShowBoth takes no card: both sides are redrawn from their fields, whichever one was changed.
  const Action<Ref<UserPlayerData>> changed{this, &PlayerChangePop::ShowBoth};
  switch (button) {
    case E_BUTTON::CHANGE: return ChangeClk();
    case E_BUTTON::GROWTH: return Open<GrowthPop>()->SetPopup(card, changed);
    case E_BUTTON::CAPTAIN: return RequestCaptainChange(card->basicId);
    case E_BUTTON::NICKNAME: NicknamePopupUI::PlayerNickPop(card, changed); return;
    case E_BUTTON::COSTUME: return Open<CostumePopup>()->SetPopup(card, changed);
  }
}

void PlayerChangePop::ChangeClk() {
  // The club's roster comes first, as it needs neither a request nor the check for rest. The two
  // requests close the popup through their callback, so it stays open until then.
  if (isConfrontation) {
    ConfrontationTeamManager::ChangePlayer(*leftData, *rightData);
    ClosePop();
  } else if (!leftData->IsPitcher()) {
    RequestBatterLineUpChange();
  } else if (PitcherChangeAbleCheck()) {
    RequestPitcherLineUpChange();
  } else {
    CreateDefaultPopup({.title = TextOf(SysMessageType::Management_Pitcher_LimitedPop),
                        .text = TextOf(SysMessageType::Management_Pitcher_LimitedPopInfo2)});
  }
}

// Who starts the next game must be rested.
bool PlayerChangePop::PitcherChangeAbleCheck() const {
  // Only taking out the next starter calls for a rested newcomer; any other pitcher can be
  // replaced regardless. The cast relies on ChangeClk, which comes here only with a pitcher on the
  // left.
  return leftData->basicId != CurrentDeck()->GetStartingPitcherBasicID() ||
         rightData.As<UserPitcherData>()->StartAbleFromBallCount();
}

void PlayerChangePop::RequestBatterLineUpChange() {
  const Ref<UserDeckInfo> deck = CurrentDeck();
  // The copy does not check the size, so the deck's list must not be longer than BATTERODERMAX. A
  // shorter one leaves zeros at the end.
  std::array<int, CommonDefine::BATTERODERMAX> defence{};
  std::ranges::copy(deck->DefencePosCopyToServer(), defence.begin());
  // The id is replaced in both orders, so the newcomer takes over the batting place together with
  // the fielding position.
  LobbyController::Instance()->RequestBatterLineUpChange(
      Replaced(deck->battingOrder, leftData->basicId, rightData->basicId),
      Replaced(defence, leftData->basicId, rightData->basicId), {this, &PlayerChangePop::ClosePop});
}

void PlayerChangePop::RequestPitcherLineUpChange() {
  const Ref<UserDeckInfo> deck = CurrentDeck();
  // Both orders are sent together; one that does not hold the outgoing pitcher goes unchanged.
  LobbyController::Instance()->RequestPitcherLineUpChange(
      Replaced(deck->pitcherOrderID, leftData->basicId, rightData->basicId),
      Replaced(deck->pitcherRelayID, leftData->basicId, rightData->basicId), {this, &PlayerChangePop::ClosePop});
}

void PlayerChangePop::RequestCaptainChange(int basicId) {
  // Whoever is captain already causes no request.
  if (CurrentDeck()->CaptainPlayerBasicID == basicId) return;
  const auto message = New<ZezGame::CaptainChangeReq>();
  message->CaptainBasicId = basicId;
  Quintaro2WebClient::Request(message, true, {this, &PlayerChangePop::RcvCaptainChange});
}

void PlayerChangePop::RcvCaptainChange(Ref<ZezGame::CaptainChangeRes> answer) {
  // Written before the lobby is looked up, so the deck is up to date even when there is no lobby
  // to notify.
  CurrentDeck()->CaptainPlayerBasicID = answer->CaptainBasicId;
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->deckUpdate.Notify();
  // The popup may have been closed while the request was under way, and its panels are then left
  // alone.
  if (object) ShowBoth();
  const auto captain = UserData::Instance()->team->GetPlayerData(answer->CaptainBasicId);
  CreateDefaultPopup({.title = TextOf(SysMessageType::Card_Captain),
                      .text = Format(TextOf(SysMessageType::Card_CaptainInfo), captain->name())});
}

// Serves the close buttons and the answers to both line-up requests alike.
void PlayerChangePop::ClosePop() {
  AudioManager::Instance()->PlayUINormalClk();
  closeCallback();
  object->Destroy();
}
