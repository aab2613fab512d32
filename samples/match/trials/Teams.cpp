/*
 * Fills and evens out teams for trials. DrawCards puts random cards into a team and its current
 * deck, where the deck holds the ids that Sign returns for the cards it adds. RateCards works on
 * the cards already in a team, and gives each a bonus that brings its stats to the wanted rating.
 */
#include "samples/match/trials/Teams.h"

#include "model/team/BattleTeamData.h"
#include "protocol/records/PlayerStatus.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/SkillTables.h"

namespace {

// What is taken leaves the list, so that no second draw can meet it. The list must not be empty.
template <class T>
T TakeAny(List<T>& from, Random& lot) {
  const int index = lot.Range(0, from.Count());
  T taken = from[index];
  from.RemoveAt(index);
  return taken;
}

int DrawSkill(const UserPlayerData& card, int slot, Random& lot) {
  // The kind is drawn first and then one of its grades, so a kind with many grades comes up no
  // more often than one with few.
  auto kinds = Tables().skillBasicTable.GetSkillListFromSlotID(SkillBasicTable::GetSlotID(card.GetPlayerType(), slot));
  auto grades = Tables().skillTable.All(&QuintaroTable::Skill::SkillBasicId, TakeAny(kinds, lot)->SkillBasicId);
  return TakeAny(grades, lot)->SkillId;
}

// It gives the card's id.
int Sign(BattleTeamData& team, int basicId, Random& lot) {
  const Ref<UserPlayerData> card = SampleCard(basicId, {.level = lot.Range(1, CommonDefine::LEVELMAX + 1)});
  card->UniqueSkillActive = true;
  card->playerSkillList = {DrawSkill(*card, 0, lot), DrawSkill(*card, 1, lot)};
  // Empty for a batter, who has no pitches to count.
  if (const auto pitcher = card.As<UserPitcherData>())
    pitcher->pitchAbleCount = lot.Range(1, pitcher->GetBallCountMax() + 1);
  team.Add(card);
  return basicId;
}

}  // namespace

void RateCards(BattleTeamData& team, const Trial::Cards& cards) {
  using enum StatusType;
  for (const Ref<UserPlayerData>& card : team.AllPlayers()) {
    // What is missing between the wanted rating and the card's own stat with its equipment: for
    // 50, with 38 and 5, that is 7. It is negative for a card that is better than wanted.
    const auto lack = [&](StatusType stat) {
      const bool isSpecial = std::ranges::count(cards.specials, stat) > 0;
      return (isSpecial ? cards.specialRating : cards.rating) - card->GetStat(stat, E_STATFLAG::DEFAULT) -
             card->GetStat(stat, E_STATFLAG::EQUIP);
    };
    if (const auto pitcher = card.As<UserPitcherData>()) {
      pitcher->pitchAbleCount = pitcher->GetBallCountMax();
      pitcher->bonusStats = New<Zez::PitcherStatus>(lack(Control), lack(BallPower), lack(BallVelocity), lack(BallAngle),
                                                    lack(PitcherDefence));
    } else {
      card->SetBonusStatus(
          New<Zez::BatterStatus>(lack(Power), lack(Contact), lack(Agility), lack(BatterDefence), lack(Throwing)));
    }
  }
}

void DrawCards(BattleTeamData& team, Random& lot) {
  auto batters = Tables().batterBasicTable.All();
  auto pitchers = Tables().pitcherBasicTable.All();
  UserDeckInfo& deck = *team.GetCurrentDeck();
  // One id goes to both lists. The first batter stands at index 1 of defencePos, and index 0 is
  // left as it was.
  for (int order = 0; order < std::ssize(deck.battingOrder); ++order)
    deck.defencePos[order + 1] = deck.battingOrder[order] = Sign(team, TakeAny(batters, lot)->BatterBasicId, lot);
  for (int& starter : deck.pitcherOrderID) starter = Sign(team, TakeAny(pitchers, lot)->PitcherBasicId, lot);
  // Draws from what the starters have left, so nobody is both starter and reliever.
  for (int& reliever : deck.pitcherRelayID) reliever = Sign(team, TakeAny(pitchers, lot)->PitcherBasicId, lot);
  deck.CaptainPlayerBasicID = deck.battingOrder[0];
  // Comes after the starters are set, as it asks the deck for one of them.
  team.currentPitcherId = deck.GetStartingPitcherBasicID();
}
