#include "localserver/features/player/LineUp.h"

#include "engine/base/Records.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"

namespace LocalServer {

bool LineUp::Has(int32_t cardId) const {
  return BattingOrder.Contains(cardId) || Starters.Contains(cardId) || Relievers.Contains(cardId);
}

void LineUp::BringIn(int32_t cardId) {
  if (Has(cardId)) return;
  const CardFacts card = FactsOf(cardId);
  if (card.type == ItemType::Batter) {
    const int32_t replaced = std::exchange(Fielders[+card.position - +PositionType::C], cardId);
    std::ranges::replace(BattingOrder, replaced, cardId);
  } else {
    List<int32_t>& staff = card.position == PositionType::SP ? Starters : Relievers;
    staff.RemoveAt(staff.size() - 1);
    staff.Insert(0, cardId);
  }
  if (!Has(Captain)) Captain = cardId;
}

Ref<Deck> DeckOf(Account& account) {
  const auto lineUp = account.Kept<LineUp>();
  const auto collection = account.Kept<Collection>();
  auto entries = [&](const List<int32_t>& cards) {
    auto listed = List<Ref<BasicIdLevel>>::Empty();
    for (const int32_t id : cards) listed.Add(New<BasicIdLevel>(id, collection->Find(id)->Level));
    return listed;
  };
  return New<Deck>(Deck{.CurrentPitcherIndex = lineUp->NextStarter,
                        .BatterIds = entries(lineUp->BattingOrder),
                        .DefenderIds = entries(lineUp->Fielders),
                        .StartingPitcherIds = entries(lineUp->Starters),
                        .RelayPitcherIds = entries(lineUp->Relievers),
                        .CaptainBasicId = lineUp->Captain});
}

Ref<Team> TeamOf(Account& account) {
  const Collection cards = Clone(*account.Kept<Collection>());
  return New<Team>(Team{.Decks = {DeckOf(account)}, .Batters = cards.Batters, .Pitchers = cards.Pitchers});
}

Ref<BattleTeam> LinedUpTeamOf(Account& account) {
  const auto lineUp = account.Kept<LineUp>();
  const auto collection = account.Kept<Collection>();
  const auto isLinedUp = [&](const auto& card) { return lineUp->Has(card->BasicId); };
  return New<BattleTeam>(Clone(BattleTeam{.Deck = DeckOf(account),
                                          .Batters = collection->Batters.FindAll(isLinedUp),
                                          .Pitchers = collection->Pitchers.FindAll(isLinedUp)}));
}

List<Ref<BasicIdLevel>> ShiftEntries(const List<int32_t>& shifts) {
  constexpr int OnlyLevel = 1;
  auto entries = List<Ref<BasicIdLevel>>::Empty();
  for (const int32_t id : shifts) entries.Add(id == 0 ? nullptr : New<BasicIdLevel>(id, OnlyLevel));
  return entries;
}

}  // namespace LocalServer
