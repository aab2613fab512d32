// Changes of the current line-up. The phone's deck follows only when the server has agreed.
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Format.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/LineUpMessages.h"
#include "tables/SysMessageTable.h"

using namespace ZezGame;

namespace {

// A captain who is of that kind and leaves the line-up hands over to the best who stay.
int CaptainAmong(std::span<const int> ids, PlayerType kind) {
  // Answers the captain to send with a changed line-up. He stays when the team has no data for
  // him, when he is of the other kind, or when ids still holds him.
  const UserTeamData& team = *UserData::Instance()->team;
  const int captainId = team.GetCurrentDeck()->CaptainPlayerBasicID;
  const Ref<UserPlayerData> captain = team.GetPlayerData(captainId);
  if (!captain || captain->GetPlayerType() != kind || std::ranges::count(ids, captainId) > 0) return captainId;
  // Reached only by a captain of this kind who is missing from ids. If he is pitcher 7 and the new
  // pitchers are 1 to 6, the best of those six takes over; a batter as captain would have stayed.
  return team.GetBestOvr(ids)->basicId;
}

}  // namespace

void LobbyController::RequestPitcherLineUpChange(std::array<int, 3> start, std::array<int, 3> relay, Action<> call) {
  const Ref<UserDeckInfo> deck = UserData::Instance()->team->GetCurrentDeck();
  // A copy, so the live deck keeps its old pitchers until the server agrees, and both can be
  // compared through Pitchers().
  UserDeckInfo wanted = *deck;
  wanted.pitcherOrderID = start;
  wanted.pitcherRelayID = relay;
  // With nothing to change, no request goes out and call does not run.
  if (wanted.Pitchers() == deck->Pitchers()) return;

  const auto message = New<PitcherLineUpChangeReq>();
  message->DeckIndex = deck->number;
  message->StartingPitcherIds = List<int32_t>::From(start);
  message->RelayPitcherIds = List<int32_t>::From(relay);
  message->CaptainBasicId = CaptainAmong(wanted.Pitchers(), PlayerType::Pitcher);
  // The deck is captured along with the ids, so the answer changes the deck that was asked about,
  // even if another has become current meanwhile.
  auto answered = [=, this, call = Pending(call)](Ref<PitcherLineUpChangeRes> answer) {
    if (!answer->Success) return;
    deck->pitcherOrderID = start;
    deck->pitcherRelayID = relay;
    // The captain comes from the answer, not from the proposal that was sent.
    OnLineUpChanged(*deck, answer->CaptainBasicId);
    call();
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}

void LobbyController::RequestBatterLineUpChange(std::array<int, 9> order, std::array<int, 9> defence, Action<> call) {
  const Ref<UserDeckInfo> deck = UserData::Instance()->team->GetCurrentDeck();
  if (order == deck->battingOrder && std::ranges::equal(defence, deck->DefencePosCopyToServer())) return;
  // Both lists must hold the same nine ids, in whatever order. A player who bats but has no place
  // in the field stops the change here, before anything is sent.
  if (!std::ranges::is_permutation(order, defence)) return Log::Error("덱 불일치");  // "The deck does not match"

  const auto message = New<BatterLineUpChangeReq>();
  message->DeckIndex = deck->number;
  message->BatterIds = List<int32_t>::From(order);
  message->DefenderIds = List<int32_t>::From(defence);
  message->CaptainBasicId = CaptainAmong(order, PlayerType::Batter);
  auto answered = [=, this, call = Pending(call)](Ref<BatterLineUpChangeRes> answer) {
    if (!answer->Success) return;
    deck->battingOrder = order;
    // The nine ids fill the slots from C onwards; entries before C keep their values.
    std::ranges::copy(defence, deck->defencePos.begin() + +DefencePosition::C);
    OnLineUpChanged(*deck, answer->CaptainBasicId);
    call();
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}

// Both answers end here, after the new ids are in the deck. The popup comes only with a new
// captain, but deckUpdate is notified either way.
void LobbyController::OnLineUpChanged(UserDeckInfo& deck, int captain) {
  if (deck.CaptainPlayerBasicID != captain) {
    deck.CaptainPlayerBasicID = captain;
    const std::string name = UserData::Instance()->team->GetPlayerData(captain)->name();
    CreateDefaultPopup({.title = TextOf(SysMessageType::Card_Captain),
                        .text = Format(TextOf(SysMessageType::Card_CaptainInfo), name)});
  }
  deckUpdate.Notify();
}
