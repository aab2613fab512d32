// The batting order with its fielders, and the pitching staff, as the player sets them.
#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "protocol/player/LineUpMessages.h"

namespace LocalServer {
namespace {

// Refuses one that no match could be played with. The designated hitter may be any batter.
void SetPlaces(Call& call, List<int32_t>& places, const List<int32_t>& wanted, PositionType (*positionOf)(int place)) {
  if (wanted.size() != places.size()) Refuse(Result::InvalidParameter);
  const auto travels = call.account->Kept<Travels>();
  for (int place = 0; place < wanted.Count(); ++place) {
    const int32_t id = wanted[place];
    if (!call.account->Kept<Collection>()->Find(id)) Refuse(Result::PlayerNotOwned);
    const CardFacts card = FactsOf(id);
    const PositionType position = positionOf(place);
    const bool suits = position == PositionType::DH ? card.type == ItemType::Batter : card.position == position;
    if (!suits || travels->Has(id) || std::ranges::count(wanted, id) > 1) Refuse(Result::InvalidParameter);
  }
  places = wanted.Clone();
}

int32_t NameCaptain(LineUp& lineUp, int32_t deckIndex, int32_t proposed) {
  if (deckIndex != 0 || !lineUp.Has(proposed)) Refuse(Result::InvalidParameter);
  return lineUp.Captain = proposed;
}

void ChangeBatters(Call& call, const BatterLineUpChangeReq& request, BatterLineUpChangeRes& answer) {
  const auto lineUp = call.account->Kept<LineUp>();
  SetPlaces(call, lineUp->Fielders, request.DefenderIds,
            [](int place) { return PositionType(+PositionType::C + place); });
  if (!std::ranges::is_permutation(request.BatterIds, request.DefenderIds)) Refuse(Result::InvalidParameter);
  lineUp->BattingOrder = request.BatterIds.Clone();
  answer.CaptainBasicId = NameCaptain(*lineUp, request.DeckIndex, request.CaptainBasicId);
  answer.Success = true;
}

void ChangePitchers(Call& call, const PitcherLineUpChangeReq& request, PitcherLineUpChangeRes& answer) {
  const auto lineUp = call.account->Kept<LineUp>();
  SetPlaces(call, lineUp->Starters, request.StartingPitcherIds, [](int) { return PositionType::SP; });
  SetPlaces(call, lineUp->Relievers, request.RelayPitcherIds, [](int) { return PositionType::RP; });
  answer.CaptainBasicId = NameCaptain(*lineUp, request.DeckIndex, request.CaptainBasicId);
  answer.Success = true;
}

SERVE(ChangeBatters, ChangePitchers)

}  // namespace
}  // namespace LocalServer
